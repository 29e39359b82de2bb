using System.Numerics;

namespace NightShift.Game;

// The mask, the wisp that escapes it while it is shut, and its button.
public partial class LogicGasFountain
{
    /// <summary>Its button is no farther away than this.</summary>
    public float mButtonReach = float.MaxValue;

    private WallBody mBody = null!;
    private GraphicsSprite mSpriteGas = null!;
    private HudElementConnectableButton? mHudElement;

    public override HudElementConnectableButton? GetHudElement() => mHudElement;

    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (mManualHudPosition)
            return;
        var place = InitialOrientation switch
        {
            Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => new Vector3(-9, -248, 0),
            Orientation8.Right => new Vector3(-255, 33, 0),
            Orientation8.Left => new Vector3(269, 33, 0),
            _ => new Vector3(0, 316, 0),
        };
        aHudElement.Transform.LocalPosition = place * MathF.Min(1, mButtonReach / place.Length());
    }

    public override void OnInfraredDisabled() => SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);

    public void SetGasFountainAnimation(string aAnimation) => mBody.Play(aAnimation);

    public void SetHudButtonAnimation(string aAnimation)
    {
        if (mStartsDisconnected && mConnectableColor == ConnectableColor.NONE)
            aAnimation = "ClosedRemote";
        var isBinary = mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate;
        var look = aAnimation switch
        {
            "OpenDisconnected" or "ClosedDisconnected" => isBinary ? "BinaryDisconnected" : "PressDisconnected",
            "OpenRemote" or "ClosedRemote" => isBinary ? "BinaryRemote" : "PressRemote",
            "OpenIdle" => isBinary ? "BinaryOn" : "PressOn",
            "ClosedIdle" => isBinary ? "BinaryOff" : "PressOff",
            _ => null,
        };
        if (look is not null)
            mHudElement?.SetButtonAnimation(look);
    }

    private void PlaceParts()
    {
        mBody = new WallBody(this, Part<GraphicsSprite>(WallBody.UpperPath), Part<GraphicsSprite>(WallBody.LowerPath));
        mBody.SetSizes(new Vector2(318, 384), new Vector2(318, 411), new Vector2(353, 288), 412);
        mSpriteGas = Part<GraphicsSprite>("GraphicsParentUnder/GraphicsScaler/SpriteGas");
        mSpriteGas.SetSize(103, 166);
        mHudElement = OptionalPart<HudElementConnectableButton>("HudElement");
        mGasInitNode = Part<Node>().Transform;
        switch (InitialOrientation)
        {
            case Orientation8.Up: Place(Vector3.UnitY, new Vector2(0, -25), new Vector3(0, 166, 0.002f)); break;
            case Orientation8.Right: Place(Vector3.UnitX, new Vector2(-90, 0), new Vector3(75, 20, 0.002f)); break;
            case Orientation8.Down: Place(-Vector3.UnitY, new Vector2(0, 110), new Vector3(2, 10, 0)); break;
            case Orientation8.Left: Place(-Vector3.UnitX, new Vector2(-90, 0), new Vector3(-75, 20, 0.002f)); break;
        }
    }

    private void Place(Vector3 forward, Vector2 body, Vector3 wisp)
    {
        mGasInitNode.Position = mGraphicsParent.Position + 166 * forward;
        mBody.Place(body, 1);
        mSpriteGas.SetOffset(wisp);
    }
}
