using System.Numerics;

namespace NightShift.Game;

/// <summary>Follows the button of the device that a controller would press.</summary>
public class HudSwitchCurrentConnectable : HudSprite
{
    private HudElement? mConnectableToFollow;

    public void SetConnectableToFollow(HudElement? aConnectable)
    {
        Hide();
        mConnectableToFollow = aConnectable;
        if (mConnectableToFollow != null)
            mConnectableToFollow.StartIsCurrentConnectable();
    }

    public void Hide()
    {
        if (mConnectableToFollow != null)
            mConnectableToFollow.EndIsCurrentConnectable();
        mConnectableToFollow = null;
        mSprite.Disable();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Hide();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        if (mConnectableToFollow == null)
            return;
        var followed = mConnectableToFollow.GetCurrentConnectablePosition();
        Transform.Position = new Vector3(followed.X, followed.Y, Transform.Position.Z);
    }
}
