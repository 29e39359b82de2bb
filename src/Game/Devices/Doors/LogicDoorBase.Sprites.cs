/*
 * Chooses and plays what a door and its info light show. SetDoorAnimation takes the name of a
 * wanted look, LookFor turns it into the animations to play, and Powered and Unpowered put a fade
 * between them where the last look calls for one. The request and what was really played are
 * remembered apart: the first stops repeats, the second decides on fades. SetNewOrientation
 * chooses which of the three sprites are shown. FindSprites has to run before anything is played,
 * and ForgetAnimation clears the memory on a level reset.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A door seen from the front is one sprite, "X"; seen edge on it is two, "Up" behind whoever passes and "Down" before
// him. All three play the same, and the door is timed by "Up", shown or not.
public partial class LogicDoorBase
{
    protected GraphicsSprite mSpriteUp = null!;
    protected GraphicsSprite mSpriteDown = null!;
    protected GraphicsSprite mSpriteX = null!;
    /// <summary>
    /// Empty until FindSprites has run, which SetRotationFromOrientation uses to tell whether there
    /// is anything to turn.
    /// </summary>
    protected GraphicsSprite[] mSprites = [];

    /// <summary>What was asked for last.</summary>
    protected string mLastAnimation = "";

    /// <summary>What was played for it.</summary>
    protected string mLastAnimationReal = "";
    /// <summary>
    /// The direction really played. A fade sets its own, so this may differ from
    /// mLastRequestWasReversed, which only serves to spot a repeated request.
    /// </summary>
    private bool mLastAnimationWasReversed;
    private bool mLastRequestWasReversed;
    private Transform mGraphicsParentUp = null!;
    private Vector3 mInitialParentUpLocalPosition;

    /// <summary>What the sprites and the info light play.</summary>
    private readonly record struct Look(string Door, string Light, bool? IsReversed = null, bool IsLightReversed = false);

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        base.SetRotationFromOrientation(aOrientation, aGraphics, aPhysics);
        if (mSprites.Length > 0)
            SetNewOrientation(aOrientation);
        foreach (var sprite in mSprites)
            TurnScalerOf(sprite);
    }

    public virtual void SetNewOrientation(Orientation8 aOrientation)
    {
        mGraphicsParentUp.LocalPosition = mInitialParentUpLocalPosition;
        TurnScalerOf(mSpriteUp);
        // Default, and whatever is numbered after it, names no side to show: the sprites stay
        // shown or hidden as they were, though the upper parent has already been put back.
        if (aOrientation >= Orientation8.Default)
            return;
        Show(mSpriteUp, IsSide(aOrientation));
        Show(mSpriteDown, IsSide(aOrientation));
        Show(mSpriteX, !IsSide(aOrientation));
    }

    public virtual void SetSpriteSize(string aAnimation) { }

    public virtual void SetInfoLightAnimation(
        string animation, int aFrame, Orientation8 orientation, bool loopReverse, SpriteNamesOrientationMode spriteNamesOrientationMode)
    {
    }

    protected static void Show(GraphicsSprite? sprite, bool isShown)
    {
        if (isShown)
            sprite?.Enable();
        else
            sprite?.Disable();
    }

    /// <summary>
    /// The scaler is the direct parent of the sprite, as the paths in FindSprites have it. A
    /// missing sprite is passed over.
    /// </summary>
    protected void TurnScalerOf(GraphicsSprite? sprite) =>
        sprite?.Transform.Parent!.LocalAngles = new Vector3(0, 0, mGraphicsOrientationOffsetAngle);

    /// <summary>Between the looks with and without power it fades, unless told not to turn a fade round.</summary>
    protected void SetDoorAnimation(string aAnimation, bool aReversed = false, bool aFadeIn = true)
    {
        // Closing is opening backwards, and may follow it directly.
        if (aAnimation == mLastAnimation && aReversed == mLastRequestWasReversed)
            return;
        (mLastAnimation, mLastRequestWasReversed) = (aAnimation, aReversed);
        // Has to come before the next line, because LookFor reads the look played last, which that
        // line overwrites.
        var look = LookFor(aAnimation, aFadeIn);
        (mLastAnimationReal, mLastAnimationWasReversed) = (look.Door, look.IsReversed ?? aReversed);
        // Gets the animation really played, not the one asked for, so a size can fit a fade as
        // well.
        SetSpriteSize(look.Door);
        // Only two drawings are asked for: up and right share the right one, everything else takes
        // the left one.
        var side = InitialOrientation is Orientation8.Up or Orientation8.Right ? Orientation8.Right : Orientation8.Left;
        // The special doors are drawn the other way round, from open to shut.
        var isBackwards = mLastAnimationWasReversed != (mType != InGameType.Door);
        // For InGameType.Door the direction passes unchanged. For another type it is flipped: a
        // forward look gives false != true, so it runs backwards. The info light below is not
        // flipped by type.
        foreach (var sprite in mSprites)
            sprite.SetAnimation(look.Door, side, isBackwards, SpriteNamesOrientationMode.NoInfixButOrientate);
        SetInfoLightAnimation(look.Light, -1, side, look.IsLightReversed, SpriteNamesOrientationMode.NoInfixButOrientate);
        if (!IsSideways)
            return;
        // The sprite behind is hidden only for "DestroyOpen", and the next other look brings it
        // back. Doors seen from the front never get here, so that their sideways sprites stay
        // hidden.
        Show(mSpriteUp, look.Door != "DestroyOpen");
        Show(mSpriteDown, true);
    }

    protected bool IsAnimationDone() => mSpriteUp.IsAnimationDone();

    protected string GetCurrentAnimation() => mSpriteUp.GetCurrentAnimation();

    protected int GetCurrentFrame() => mSpriteUp.GetCurrentFrame();

    protected int GetNumberOfFrames() => mSpriteUp.GetNumberOfFrames();

    /// <summary>
    /// All three are set, though only "Up" is read back, so that they stay in step whichever is
    /// shown.
    /// </summary>
    protected void SetCurrentFrame(int aFrame)
    {
        foreach (var sprite in mSprites)
            sprite.SetCurrentFrame(aFrame);
    }

    protected void SetCurrentFrameAndDontMove(int aFrame)
    {
        SetCurrentFrame(aFrame);
        foreach (var sprite in mSprites)
            sprite.PauseAnim();
    }

    /// <summary>"OpenIdle" or "ClosedIdle".</summary>
    protected static string LookName(bool isOpen, string look) => SpriteNames.Get(isOpen ? "Open" : "Closed", look);

    /// <summary>
    /// Several requests share one look, and a name not listed is played as it is, with the light
    /// connected. A signal changes only the light, which then shows the move to come:
    /// "OpenSignalActivated" keeps the door's open look, or its fade, and lights "Closing".
    /// </summary>
    private Look LookFor(string request, bool mayTurnFade) => request switch
    {
        "Opening" or "OpeningRemote" or "OpeningConnected" => new("OpeningConnected", "Connected"),
        "Open" => new("OpenConnected", "Connected"),
        "Closed" => new("ClosedConnected", "Connected"),
        "OpenConnected" or "OpenRemote" => Powered(true, mayTurnFade),
        "ClosedConnected" or "ClosedRemote" => Powered(false, mayTurnFade),
        "OpenDisconnected" => Unpowered(true, mayTurnFade),
        "ClosedDisconnected" => Unpowered(false, mayTurnFade),
        "OpenSignalActivated" or "OpenRemoteSignalActivated" => Powered(true, mayTurnFade) with { Light = "Closing" },
        "ClosedSignalActivated" or "ClosedRemoteSignalActivated" => Powered(false, mayTurnFade) with { Light = "Opening" },
        "DestroyFromOpenConnected" or "DestroyFromOpenDisconnected" => new("DestroyFromOpen", "Disconnected"),
        "DestroyFromClosedConnected" or "DestroyFromClosedDisconnected" => new("DestroyFromClosed", "Disconnected"),
        "Destroyed" => new("DestroyOpen", "Disconnected"),
        "UltorDestroy" => new(request, "Disconnected"),
        _ => new(request, "Connected"),
    };

    /// <summary>
    /// After "OpenDisconnected" the open door plays its fade forwards. If that fade was last played
    /// backwards, it is turned round, but only when mayTurnFade allows; otherwise the door goes
    /// straight to its connected look. The fade fixes IsReversed itself, so the caller's aReversed
    /// has no say in it.
    /// </summary>
    private Look Powered(bool isOpen, bool mayTurnFade)
    {
        var fade = LookName(isOpen, "FadeIn");
        var isFadingOut = mLastAnimationReal == fade && mLastAnimationWasReversed;
        return mLastAnimationReal == LookName(isOpen, "Disconnected") || (mayTurnFade && isFadingOut)
            ? new(fade, "FadeIn", IsReversed: false)
            : new(LookName(isOpen, "Connected"), "Connected");
    }

    /// <summary>
    /// The mirror of Powered: after "ClosedConnected" the same fade runs backwards, for door and
    /// light alike. SetDoorAnimation stores the fade's name as the look played, so a door that has
    /// faded in is caught by isFadingIn, not by the comparison with the connected look.
    /// </summary>
    private Look Unpowered(bool isOpen, bool mayTurnFade)
    {
        var fade = LookName(isOpen, "FadeIn");
        var isFadingIn = mLastAnimationReal == fade && !mLastAnimationWasReversed;
        return mLastAnimationReal == LookName(isOpen, "Connected") || (mayTurnFade && isFadingIn)
            ? new(fade, "FadeIn", IsReversed: true, IsLightReversed: true)
            : new(LookName(isOpen, "Disconnected"), "Disconnected");
    }

    private void FindSprites()
    {
        mSpriteUp = Part<GraphicsSprite>("GraphicsParentSpriteUp/GraphicsScaler/Sprite");
        mSpriteDown = Part<GraphicsSprite>("GraphicsParentSpriteDown/GraphicsScaler/Sprite");
        mSpriteX = Part<GraphicsSprite>("GraphicsParentSpriteX/GraphicsScaler/Sprite");
        mSprites = [mSpriteUp, mSpriteDown, mSpriteX];
        mGraphicsParentUp = Owner.FindChild("GraphicsParentSpriteUp")!.Transform;
        // Remembered before anything moves the parent, as SetNewOrientation puts it back here on
        // each turn.
        mInitialParentUpLocalPosition = mGraphicsParentUp.LocalPosition;
    }

    /// <summary>
    /// Drops the last request, so that the same one plays again after a reset, and the last look,
    /// so that no fade starts from a look of the run before.
    /// </summary>
    private void ForgetAnimation()
    {
        mLastAnimation = mLastAnimationReal = "";
        mLastAnimationWasReversed = false;
    }
}
