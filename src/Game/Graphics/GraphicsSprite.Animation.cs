/*
 * Turns a request, made of a name, a facing and a mode, into one drawn animation with its
 * mirroring. All overloads end in the longest SetAnimation, which passes the request to the
 * followers, drops it if nothing has changed, remembers it, and lets Choose find the name and Play
 * start it. The mLast fields hold the request as it was made, not the name that was drawn, because
 * both the comparison and the following of a facing need it. LateUpdateComponent repeats the
 * remembered request when the followed object has turned. ForceEndAnimation wipes the memory.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Which drawn animation answers a request.
public partial class GraphicsSprite
{
    /// <summary>
    /// Default stands for no facing yet. As long as it is Default, LateUpdateComponent does not
    /// follow anybody.
    /// </summary>
    private Orientation8 mLastOrientation = Orientation8.Default;
    private bool mLastInvertedX;
    private bool mLastInvertedY;
    private SpriteNamesOrientationMode mAnimationOrientationMode;
    public string mLastAnimation = "";
    /// <summary>
    /// The frame asked for, not the one on show; -1 if none was asked for. It takes part in the
    /// comparison, so the same animation with another frame is a new request.
    /// </summary>
    private int mLastFrame = -1;
    public bool mLastLoopReverse;
    /// <summary>
    /// The name ReportMissing reported last. Only this one is remembered, so two missing names that
    /// take turns are reported each time.
    /// </summary>
    private string mLastMissing = "";
    /// <summary>
    /// While true, ReportMissing stays silent for this sprite.
    /// </summary>
    private bool mIsFollower;

    /// <summary>Its facing is followed between requests.</summary>
    private LogicInGame? mLogicToUpdateAnimationOrientation;

    /// <summary>An animation on its way to the sprite.</summary>
    private ref struct Choice
    {
        public string Name;
        public bool MirrorX;
        public bool MirrorY;
        public bool Reverse;
        public int Frame;

        /// <summary>It already plays, perhaps backwards, and is left alone.</summary>
        public bool GoesOn;
    }

    /// <summary>
    /// Mode None uses the name as it stands, without mirroring, and with no object to follow it
    /// also ends any following.
    /// </summary>
    public void SetAnimation(string animation) =>
        SetAnimation(animation, -1, Orientation8.Default, false, SpriteNamesOrientationMode.None, null);

    public void SetAnimation(string animation, bool loopReverse) =>
        SetAnimation(animation, -1, Orientation8.Default, loopReverse, SpriteNamesOrientationMode.None, null);

    public void SetAnimation(string animation, int aFrame) =>
        SetAnimation(animation, aFrame, Orientation8.Default, false, SpriteNamesOrientationMode.None, null);

    /// <summary>
    /// Keeps the name and only mirrors it by side, for animations drawn once for both sides.
    /// </summary>
    public void SetAnimation(string animation, Orientation8 orientation) =>
        SetAnimation(animation, -1, orientation, false, SpriteNamesOrientationMode.NoInfixButOrientate, null);

    public void SetAnimation(
        string animation, Orientation8 orientation, SpriteNamesOrientationMode mode, LogicInGame? logicToUpdateOrientation = null) =>
        SetAnimation(animation, -1, orientation, false, mode, logicToUpdateOrientation);

    public void SetAnimation(
        string animation, Orientation8 orientation, bool loopReverse, SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.None) =>
        SetAnimation(animation, -1, orientation, loopReverse, mode, null);

    /// <summary>A request that changes nothing is ignored. A frame of -1 leaves the animation at its start.</summary>
    public void SetAnimation(
        string animation,
        int aFrame,
        Orientation8 orientation,
        bool loopReverse,
        SpriteNamesOrientationMode mode = SpriteNamesOrientationMode.None,
        LogicInGame? logicToUpdateOrientation = null)
    {
        // Comes before the early return, because each follower compares with its own memory. It
        // gets the raw request, not the finished choice, so it picks name and mirroring by the
        // directions its own art is drawn in.
        foreach (var follower in mSpritesToFollow)
            follower.SetAnimation(animation, aFrame, orientation, loopReverse, mode, logicToUpdateOrientation);
        // With no facing known, the first one asked for counts as already held, so it is not taken
        // for a change of direction.
        if (mLastOrientation == Orientation8.Default)
            mLastOrientation = orientation;
        // Forgetting a finished animation lets the same request start it again. Play also sets
        // animationDone when a name is missing, so such a request is tried again each time.
        if (animationDone)
            mLastAnimation = "";
        // During a turn the request is let through even if it is the same, so that the choice is
        // made anew while the turn is under way.
        if (animation == mLastAnimation && aFrame == mLastFrame && orientation == mLastOrientation
            && loopReverse == mLastLoopReverse && mode == mAnimationOrientationMode
            && ReferenceEquals(logicToUpdateOrientation, mLogicToUpdateAnimationOrientation) && !mIsDoingTurnAnimation)
            return;

        mLogicToUpdateAnimationOrientation = logicToUpdateOrientation;
        mLastAnimation = animation;
        mLastLoopReverse = loopReverse;
        mLastFrame = aFrame;
        mAnimationOrientationMode = mode;
        // Only a request that gets this far ends the hold of SetCurrentFrameAndDontMove. A
        // repeated one has returned above and leaves the frame held.
        mIsPausedByCode = false;
        // Modes below XUpDownAndTurns180 break off a turn. The comparison rests on the order of
        // the enum, so a new mode must be put on the right side of that value.
        mIsDoingTurnAnimation &= mode >= SpriteNamesOrientationMode.XUpDownAndTurns180;

        var choice = new Choice { Name = animation, Reverse = loopReverse, Frame = aFrame };
        // Until Choose and Play are through, mLastOrientation and the two mLastInverted fields
        // still describe the request before. Writing them earlier would lose the facing the sprite
        // comes from.
        Choose(ref choice, orientation, mode);
        Play(in choice);
        mLastOrientation = orientation;
        mLastInvertedX = choice.MirrorX;
        mLastInvertedY = choice.MirrorY;
    }

    /// <summary>Stops and forgets, so that the next request counts whatever it is.</summary>
    public void ForceEndAnimation()
    {
        // Stopping alone would not do: with the old name still remembered, the same request could
        // be ignored and LateUpdateComponent could start the animation again.
        mDrawing?.Stop();
        mLastOrientation = Orientation8.Default;
        mLastLoopReverse = false;
        mAnimationOrientationMode = SpriteNamesOrientationMode.None;
        mLastAnimation = "";
        mLastFrame = -1;
        mLogicToUpdateAnimationOrientation = null;
        mIsDoingTurnAnimation = false;
        foreach (var follower in mSpritesToFollow)
            follower.ForceEndAnimation();
    }

    /// <summary>The next one in the atlas, and the first after the last.</summary>
    public void SetNextAnimation()
    {
        if (mDrawing?.NextName is { } next)
            SetAnimation(next);
        foreach (var follower in mSpritesToFollow)
            follower.SetNextAnimation();
    }

    /// <summary>The drawn animation's name, facing and all.</summary>
    public string GetCurrentAnimation() => mDrawing?.CurrentName ?? "";

    /// <summary>
    /// False as long as there is no mDrawing, just as for a name that is not there.
    /// </summary>
    public bool ExistAnimation(string aAnimation) => mDrawing?.Has(aAnimation) ?? false;

    public bool HasAnimation(string aAnimation) => ExistAnimation(aAnimation);

    public bool ExistAnimationStartingWith(string aAnimation) => mDrawing?.HasStartingWith(aAnimation) ?? false;

    public bool IsAnimationDone() => animationDone;

    public bool IsDoingTurnAnimation() => mIsDoingTurnAnimation;

    public Orientation8 GetDirection() => mLastOrientation;

    /// <summary>The animation as it was last asked for, without a facing.</summary>
    public string GetLastAnimationWithInfix() => mLastAnimation;

    public bool LastLoopReverse() => mLastLoopReverse;

    public string GetAnimationX(string aAnimation) => SpriteNames.Get(aAnimation, "X");

    public string GetAnimationUp(string aAnimation) => SpriteNames.Get(aAnimation, "Up");

    public string GetAnimationDown(string aAnimation) => SpriteNames.Get(aAnimation, "Down");

    public string GetAnimationY(string aAnimation) => SpriteNames.Get(aAnimation, "Y");

    public string GetAnimationRight(string aAnimation) => SpriteNames.Get(aAnimation, "Right");

    public string GetAnimationLeft(string aAnimation) => SpriteNames.Get(aAnimation, "Left");

    public string GetAnimationTurnDown(string aAnimation) => SpriteNames.Get(aAnimation, "TurnDown");

    public string GetAnimationTurnX(string aAnimation) => SpriteNames.Get(aAnimation, "TurnX");

    public string GetAnimationTurnDR(string aAnimation) => SpriteNames.Get(aAnimation, "TurnDR");

    public string GetAnimationTurnRD(string aAnimation) => SpriteNames.Get(aAnimation, "TurnRD");

    public string GetAnimationTurnUR(string aAnimation) => SpriteNames.Get(aAnimation, "TurnUR");

    public string GetAnimationTurnRU(string aAnimation) => SpriteNames.Get(aAnimation, "TurnRU");

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // Following needs a remembered name, an object to follow and a known facing.
        var followed = mLogicToUpdateAnimationOrientation;
        if (mLastAnimation.Length == 0 || followed == null || mLastOrientation == Orientation8.Default)
            return;
        var facing = followed.GetOrientation8();
        // The turn part is taken out of the remembered name, so that the request starts from the
        // plain one. Frame, direction of play and mode are passed on unchanged, and only the
        // facing is new.
        if (facing != mLastOrientation)
            SetAnimation(
                SpriteNames.Without(mLastAnimation, mStringToRemoveForTurns), mLastFrame, facing, mLastLoopReverse,
                mAnimationOrientationMode, followed);
    }

    /// <summary>
    /// Fills in name and mirroring for a facing. Mode None touches neither, nor the orientation
    /// size.
    /// </summary>
    private void Choose(ref Choice choice, Orientation8 orientation, SpriteNamesOrientationMode mode)
    {
        switch (mode)
        {
            case SpriteNamesOrientationMode.None:
                break;
            // Each side has its own drawing, so nothing is mirrored. With both default directions
            // true, Up asks for the infix "Up" and UpRight for "Left".
            case SpriteNamesOrientationMode.UpDownLeftRight:
                choice.Name = SpriteNames.Get(choice.Name, GetOrientationInfixUpDownLeftRight(orientation));
                SetOrientationSize(orientation);
                break;
            // Two drawings serve all facings. With art drawn upwards, Down takes "Y" mirrored
            // vertically and Up takes "Y" as it is. Diagonals and Default take "X".
            case SpriteNamesOrientationMode.XY:
                choice.Name = SpriteNames.Get(choice.Name, orientation is Orientation8.Up or Orientation8.Down ? "Y" : "X");
                choice.MirrorX = IsMirroredBySide(orientation);
                choice.MirrorY = orientation == (defaultSpritesVerticalDirectionIsUp ? Orientation8.Down : Orientation8.Up);
                SetOrientationSize(orientation);
                break;
            case SpriteNamesOrientationMode.XUpDown:
                choice.Name = SpriteNames.Get(choice.Name, GetOrientationInfixXUpDown(orientation));
                choice.MirrorX = IsMirroredBySide(orientation);
                SetOrientationSize(orientation);
                break;
            case SpriteNamesOrientationMode.NoInfixButOrientate:
                choice.MirrorX = IsMirroredBySide(orientation);
                SetOrientationSize(orientation);
                break;
            // Every mode not named above ends up here, so a new mode without turns needs its own
            // case.
            default:
                ChooseWithTurns(ref choice, orientation, mode);
                break;
        }
    }

    private void Play(in Choice choice)
    {
        // A missing animation leaves the sprite showing what it showed. Marking it done keeps
        // callers that wait for the end from waiting forever.
        if (mDrawing is null || !mDrawing.Has(choice.Name))
        {
            animationDone = true;
            if (compositeSprite != null)
                Log.Warning(
                    $"[ GRAPHICS SPRITE ] - SetAnimation() - {Name} - animation : {choice.Name} does not exist. - name : {Name}");
            else
                ReportMissing(choice.Name);
            return;
        }
        UpdateOffset(choice.MirrorX, choice.MirrorY);
        animationDone = false;
        // Changes the mirroring alone, as starting the animation again would throw it back to its
        // first frame.
        if (choice.GoesOn)
            mDrawing.SetMirroring(choice.MirrorX, choice.MirrorY);
        else if (choice.Reverse)
            mDrawing.PlayReversed(choice.Name, choice.MirrorX, choice.MirrorY);
        else
            mDrawing.Play(choice.Name, choice.MirrorX, choice.MirrorY);
        // Comes after the start, because SetCurrentFrame counts the frames of the animation now
        // playing, and mLastLoopReverse already holds the new direction.
        if (choice.Frame != -1)
            SetCurrentFrame(choice.Frame);
    }

    // A turn that is not drawn is left out, and a follower joins in only where it has something to show.
    private void ReportMissing(string name)
    {
        // Without a sprite or its atlas there is nothing to report to, and an empty name asks for
        // nothing.
        if (mIsDoingTurnAnimation || mIsFollower || name.Length == 0 || name == mLastMissing || sprite == null || sprite.Atlas is null)
            return;
        // The request comes again in every frame.
        mLastMissing = name;
        sprite.ReportMissing(name);
    }

    /// <summary>
    /// Art drawn downwards swaps the two vertical names, so Up gives "Down". Default gives "Right",
    /// while the real sides and diagonals share "X".
    /// </summary>
    private string GetOrientationInfixXUpDown(Orientation8 orientation) => orientation switch
    {
        Orientation8.Up => defaultSpritesVerticalDirectionIsUp ? "Up" : "Down",
        Orientation8.Down => defaultSpritesVerticalDirectionIsUp ? "Down" : "Up",
        Orientation8.Default => "Right",
        _ => "X",
    };

    // Art drawn facing right bears the other side's name.
    private string GetOrientationInfixUpDownLeftRight(Orientation8 orientation) => orientation switch
    {
        Orientation8.Up => defaultSpritesVerticalDirectionIsUp ? "Up" : "Down",
        Orientation8.Down => defaultSpritesVerticalDirectionIsUp ? "Down" : "Up",
        Orientation8.Default => "",
        _ => IsRightSide(orientation) == defaultSpritesSidesDirectionIsRight ? "Left" : "Right",
    };

    /// <summary>
    /// With art drawn facing right, Left, UpLeft and DownLeft are mirrored and the right side is
    /// not. Up, Down and Default are not mirrored in either case.
    /// </summary>
    private bool IsMirroredBySide(Orientation8 orientation) => orientation
        is not (Orientation8.Up or Orientation8.Down or Orientation8.Default)
        && IsRightSide(orientation) != defaultSpritesSidesDirectionIsRight;

    private static bool IsRightSide(Orientation8 orientation) =>
        orientation is Orientation8.UpRight or Orientation8.Right or Orientation8.DownRight;
}
