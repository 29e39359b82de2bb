namespace NightShift.Game;

/// <summary>A tap on it counts as the key press that the screens for setting up a controller wait for.</summary>
public class HudSwitchMark : HudSprite
{
    private bool mHasTouchDownReal;

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        mHasTouchDownReal = false;
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mHasTouchDownReal && mHasTouchUp)
        {
            mGameManager.mHasPressedAnyKey = true;
            mGameManager.mHasRemovedJoyconsOrIsHandheld = true;
            mGameManager.mHasPressedCenterJoyconKey = true;
            mHasTouchDownReal = false;
        }
        mHasTouchDownReal |= mHasTouchDown;
    }
}
