/*
 * Shows the sensor's direction, kind and state. FindSprites collects an upright and a sideways
 * set, SetNewOrientation enables the one that fits, ShowSymbol picks human or alien, and Show puts
 * the state's animation on both sets. FindSprites has to run before the other three, for the
 * symbols are null and the sets empty until then.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Two bodies and a symbol for each way it can face. Its button only tells its colour and whether it is armed.
public partial class LogicDetectorSwitchSensor
{
    /// <summary>Facing sideways, it is drawn a little further up.</summary>
    public bool IsCantonadaX;

    private GraphicsSprite[] mUprightBodies = [];
    private GraphicsSprite[] mSidewaysBodies = [];
    private GraphicsSprite mSpriteSymbolUp = null!;
    private GraphicsSprite mSpriteSymbolX = null!;
    private HudElementConnectableButton? mHudElement;

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Done after the base call, so that the set for the other direction ends up hidden
        // whatever the reset did to the sprites.
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, mPhysicsParent);
        ShowSymbol(mSpriteSymbolUp, -4);
        ShowSymbol(mSpriteSymbolX, -10.5f);
        mHudElement?.SetForceNotTouchable(true);
        mHudElement?.RecalculateTransforms();
    }

    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (mManualHudPosition)
            return;
        var isBeside = InitialOrientation is Orientation8.Right or Orientation8.Left or Orientation8.Default;
        aHudElement.Transform.LocalPosition = isBeside ? new Vector3(170, 85, 0) : new Vector3(0, 248, 0);
    }

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        base.SetRotationFromOrientation(aOrientation, aGraphics, aPhysics);
        // Until FindSprites has run there are no bodies and the symbols are null, so a call that
        // comes earlier, during the base Initialize, must stop here.
        if (mUprightBodies.Length > 0)
            SetNewOrientation(aOrientation);
    }

    public virtual void SetNewOrientation(Orientation8 aOrientation)
    {
        // Default keeps whichever set is showing.
        if (aOrientation == Orientation8.Default)
            return;
        var isSideways = aOrientation is Orientation8.Right or Orientation8.Left;
        foreach (var body in mUprightBodies)
            body.SetEnabled(!isSideways);
        foreach (var body in mSidewaysBodies)
            body.SetEnabled(isSideways);
        mSpriteSymbolUp.SetEnabled(!isSideways);
        mSpriteSymbolX.SetEnabled(isSideways);
    }

    private void ShiftInCorner()
    {
        if (!IsCantonadaX)
            return;
        // Only the sideways parts move. The 40 is subtracted from the present offset, so a second
        // call would shift them again.
        foreach (var parent in (ReadOnlySpan<string>)["SpriteX", "SpriteXOver", "SymbolX"])
            Part<GraphicsTileSync>("GraphicsParent" + parent).Offset.Y -= 40;
    }

    private void FindSprites()
    {
        mUprightBodies = [Body("SpriteUp"), Body("SpriteDown")];
        mSidewaysBodies = [Body("SpriteX"), Body("SpriteXOver")];
        mSpriteSymbolUp = Find("SymbolUp");
        mSpriteSymbolX = Find("SymbolX");
        mHudElement = GetComponentInChildren<HudElementConnectableButton>(includeInactive: true);

        GraphicsSprite Find(string parent) => Part<GraphicsSprite>($"GraphicsParent{parent}/GraphicsScaler/Sprite");

        GraphicsSprite Body(string parent)
        {
            var body = Find(parent);
            // Only the bodies get this angle; the symbols keep theirs.
            body.Owner.Parent!.Transform.LocalAngles = new Vector3(0, 0, mGraphicsOrientationOffsetAngle);
            return body;
        }
    }

    private void ShowSymbol(GraphicsSprite symbol, float offsetOfHuman)
    {
        symbol.SetOffset(new Vector3(IsHumanSensor() ? offsetOfHuman : 0, 0, 0));
        symbol.SetAnimation(IsHumanSensor() ? "Human" : "Alien");
    }

    private void Show(string animation, string button)
    {
        // The hidden set is kept in step, so a later change of direction needs no new animation.
        foreach (var body in mUprightBodies)
            body.SetAnimation(animation);
        foreach (var body in mSidewaysBodies)
            body.SetAnimation(animation);
        mHudElement?.SetButtonAnimation(button);
    }
}
