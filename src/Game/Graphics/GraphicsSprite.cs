using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One animated sprite. Its object asks for a logical animation ("Walk") and a facing every frame;
/// the sprite finds the drawn animation, its mirroring and size, and plays the turns in between.
/// Followers do the same on sprites of their own.
/// </summary>
public partial class GraphicsSprite : GraphicsComponent
{
    /// <summary>The last animation has ended, or there is none of that name.</summary>
    public bool animationDone;

    public bool playAnimOnStart;

    /// <summary>Played at every reset if <see cref="playAnimOnStart"/>.</summary>
    public string defaultAnimation = "";

    /// <summary>Facing of the default animation.</summary>
    public Orientation8 mOrientation = Orientation8.Default;

    public bool pauseSpriteOnPause = true;

    /// <summary>The side view is drawn facing right.</summary>
    public bool defaultSpritesSidesDirectionIsRight = true;

    public bool defaultSpritesVerticalDirectionIsUp = true;

    /// <summary>Mirroring the picture mirrors its offset too.</summary>
    public bool includeOffsetWhenTurningX = true;
    public bool includeOffsetWhenTurningY = true;

    public GraphicsSprite[] mSpritesToFollow = [];
    public bool mExcludeTruncateFromFollow;

    public bool mIsDoingTurnAnimation;

    private bool mIgnoreReset;
    private bool mIsPausedByCode;

    public override void Initialize()
    {
        foreach (var follower in mSpritesToFollow)
        {
            follower.mIsFollower = true;
            if (!follower.IsInitialized())
                follower.Initialize();
        }
        mIgnoreReset = false;
        mAllowInvertedXOnUpDownForTurns = false;
        mIsPausedByCode = false;
        mLastOrientation = Orientation8.Default;
        base.Initialize();
        mSpecialTurnSizes = null;
        mTurnDownAnimationHasMiddleFrame = false;
        mLogicToUpdateAnimationOrientation = null;
        mSpriteNotifications.Clear();
        mStringToRemoveForTurns = "";
        InitializeDrawing();
    }

    public override void PreResetLevel()
    {
        if (mIgnoreReset)
        {
            // A restart from the menu ends its pause only later, when the sprite no longer listens.
            base.Unpause();
            if (!mIsPausedByCode)
                ResumeAnim();
            else
                Log.Info($"{Name} {GetComponentInParent<LogicComponent>()?.Name} {GetCurrentAnimation()}");
            return;
        }
        mIsPausedByCode = false;
        mLastOrientation = Orientation8.Default;
        base.PreResetLevel();
        animationDone = false;
        mIsDoingTurnAnimation = false;
        mHasToDoTurnDownPart2 = false;
        mSpriteTurnMode = SpriteTurnMode.Random;
        ForceEndAnimation();
    }

    public override void ResetLevel()
    {
        if (mIgnoreReset)
            return;
        base.ResetLevel();
        if (playAnimOnStart)
            SetAnimation(defaultAnimation, -1, mOrientation, false, SpriteNamesOrientationMode.NoInfixButOrientate, null);
        mLastInvertedX = false;
        mLastInvertedY = false;
    }

    public override void Enable()
    {
        if (IsKeptThroughReset())
            return;
        ShowParts();
        base.Enable();
        foreach (var follower in mSpritesToFollow)
            follower.Enable();
        Unpause();
    }

    public override void Disable()
    {
        if (IsKeptThroughReset())
            return;
        HideParts();
        base.Disable();
        foreach (var follower in mSpritesToFollow)
            follower.Disable();
    }

    public override void MakeInvisible()
    {
        base.MakeInvisible();
        if (myRenderer != null)
            myRenderer.Enabled = false;
    }

    public override void Pause()
    {
        if (IsKeptThroughReset())
            return;
        base.Pause();
        if (pauseSpriteOnPause && mDrawing is not null)
        {
            // Frozen by its layer, not by its owner: it goes on when the layer does.
            var wasPausedByCode = mIsPausedByCode;
            PauseAnim();
            mIsPausedByCode = wasPausedByCode;
            SetPartsPausedByCode(wasPausedByCode);
        }
        foreach (var follower in mSpritesToFollow)
            follower.Pause();
    }

    public override void Unpause()
    {
        if (IsKeptThroughReset())
            return;
        base.Unpause();
        if (pauseSpriteOnPause && !mIsPausedByCode && mDrawing is not null)
            ResumeAnim();
        foreach (var follower in mSpritesToFollow)
            follower.Unpause();
    }

    public void PauseAnim()
    {
        mIsPausedByCode = true;
        mDrawing?.Pause();
        SetPartsPausedByCode(true);
        foreach (var follower in mSpritesToFollow)
            follower.PauseAnim();
    }

    public void ResumeAnim()
    {
        mIsPausedByCode = false;
        SetPartsPausedByCode(false);
        mDrawing?.Unpause();
        foreach (var follower in mSpritesToFollow)
            follower.ResumeAnim();
    }

    public void SetPausedByCode(bool aPaused)
    {
        mIsPausedByCode = aPaused;
        foreach (var follower in mSpritesToFollow)
            follower.SetPausedByCode(aPaused);
    }

    /// <summary>Keeps playing through level resets.</summary>
    public void SetIgnoreReset(bool aIsKept = true)
    {
        mIgnoreReset = aIsKept;
        foreach (var part in subSpritesGraphicsSprite)
            part.SetIgnoreReset(aIsKept);
        foreach (var follower in mSpritesToFollow)
            follower.SetIgnoreReset(aIsKept);
    }

    private bool IsKeptThroughReset() => mIgnoreReset && mGameManager != null && mGameManager.mIsResetingLevel;
}
