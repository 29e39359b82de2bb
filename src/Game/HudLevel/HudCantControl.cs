using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The sign that a touch was refused because the player has no control now. During a video the same touch offers to
/// skip it instead.
/// </summary>
public class HudCantControl : HudControlSign
{
    /// <summary>Touches just after control was taken were meant for what was there before.</summary>
    private const float SecondsOfGrace = 0.5f;
    private const string SkipButton = "HudSkipCutscene";

    /// <summary>Seconds.</summary>
    public float mShowTime = 2.5f;

    private float mCurrentTime;
    private float mIgnoreTime;
    private bool mHasKeyUpAfterShowSkip;
    private bool mTriedShowThisFrame;
    private bool mDoNotShowDueToTempDisable;
    private LuaModule mLuaModule = null!;
    private HudCutsceneSign? mCutsceneSign;
    private HudCheckpointSign? mCheckpointReachedSign;
    private HudSkipCutscene? mSkipCutscene;
    private LogicCursor? mLogicCursor;
    private HudPause? mHudPause;

    public override void Initialize()
    {
        mLuaModule = LuaModule.GetInstance();
        base.Initialize();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTime = mShowTime;
        mHasKeyUpAfterShowSkip = true;
        mTriedShowThisFrame = mDoNotShowDueToTempDisable = false;
        FindOthers();
    }

    public override void Pause()
    {
        base.Pause();
        SetRendererEnabled(false);
        mCurrentTime = mShowTime;
    }

    /// <summary>Nothing shows it during the next second.</summary>
    public void IgnoreCantControlNextDuringASecond() => mIgnoreTime = 1;

    /// <summary>Elements that are disabled for a while refuse touches silently.</summary>
    public void DoNotShowDueToTempDisable() => mDoNotShowDueToTempDisable = true;

    public void EndDoNotShowDueToTempDisable() => mDoNotShowDueToTempDisable = false;

    public bool IsDoNotShowDueToTempDisable() => mDoNotShowDueToTempDisable;

    /// <summary>If it shows, it stays for its whole time again.</summary>
    public void SetTimeToZero() => mCurrentTime = 0;

    public void ForceBlockSkip()
    {
        FindOthers();
        if (mSkipCutscene != null)
            mSkipCutscene.ForceBlockSkip();
    }

    /// <summary>Tells that a touch was refused. A pointer also changes its own shape, unless it is to be ignored.</summary>
    public void Show(bool aIgnoreCursor)
    {
        if (!CanShow())
            return;
        mTriedShowThisFrame = true;
        if (mHudManager.IsHudElementActive("HudClickedAnything"))
            return;
        FindOthers();
        if (CanOfferSkip())
            OfferSkip();
        else if (!mLuaModule.mSkipButtonHiddenEvenIfTouched && mHasKeyUpAfterShowSkip)
            ShowSign(aIgnoreCursor);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mIgnoreTime = MathF.Max(0, mIgnoreTime - Time.Delta);
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mShowTime || mGameManager.mHudLoadingSign.IsActive())
        {
            SetRendererEnabled(false);
            mCurrentTime = mShowTime;
        }
        UpdateSignOrder();
        return currentState;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mHasKeyUpAfterShowSkip |= !mTriedShowThisFrame && !mHudManager.mHasBeenPressed;
        mTriedShowThisFrame = false;
        if (mLogicCursor != null && mLogicCursor.mHideHud)
            SetRendererEnabled(false);
    }

    private bool CanShow()
    {
        if (mGameManager.mTimeSinceDisableControl <= SecondsOfGrace || mIgnoreTime > 0)
            return false;
        if (mGameManager.mVavove is { IsDestroyed: false } intern && intern.IsDead())
            return false;
        return !mDoNotShowDueToTempDisable || (mLuaModule.mForceHideVavoveOutOfScreen && mHudManager.mHudDisabled);
    }

    private bool CanOfferSkip() => !mHudManager.IsHudElementActive(SkipButton) && mGameManager.IsVideoPlaying()
        && !mLuaModule.mSkipButtonHiddenEvenIfTouched && mGameManager.IsNotResetingOrLoadingNextLevel();

    private void OfferSkip()
    {
        mHudManager.ActivateHudElement(SkipButton);
        if (mHudManager.GetHudElement<HudSkipCutscene>(SkipButton) is not { } skip)
            return;
        mSkipCutscene = skip;
        if (!mLuaModule.mIgnoreSkipUntilVideoEnd && !IsCreditsVideo())
        {
            mHudManager.DeactivateHudElement(skip);
            skip.ShowConfirmation();
            return;
        }
        skip.DoShowAnimation();
        mHasKeyUpAfterShowSkip = false;
        if (mHudPause != null)
            mHudPause.EndHidePause();
    }

    private bool IsCreditsVideo() => mGameManager.mHudVideoPlayer is { IsDestroyed: false } player
        && player.IsDontStopVideoAtEnd() && player.mVideoName.Contains("FIN_Y_CREDITOS");

    private void ShowSign(bool aIgnoreCursor)
    {
        mCurrentTime = 0;
        SetRendererEnabled(true);
        if (!aIgnoreCursor && mLogicCursor != null)
            mLogicCursor.ForceCantClick();
        if (mCutsceneSign != null)
            mCutsceneSign.Hide(mShowTime);
        if (mCheckpointReachedSign != null)
            mCheckpointReachedSign.Hide();
    }

    private void FindOthers()
    {
        mCutsceneSign = World.FindFirst<HudCutsceneSign>();
        mCheckpointReachedSign = World.FindFirst<HudCheckpointSign>();
        mSkipCutscene = World.FindFirst<HudSkipCutscene>();
        mLogicCursor = World.FindFirst<LogicCursor>();
        mHudPause = World.FindFirst<HudPause>();
    }
}
