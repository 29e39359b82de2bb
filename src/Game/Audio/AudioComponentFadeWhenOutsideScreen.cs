using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The sound of one level object: it fades out while the object is off the screen or the level keeps silent.</summary>
public class AudioComponentFadeWhenOutsideScreen : AudioComponentAudioSource
{
    /// <summary>A sound that has faded out by itself comes back once its object was off the screen.</summary>
    public bool mResetFadeOutAfterTimeWhenOutsideScreen;

    /// <summary>Heard wherever its object is.</summary>
    public bool mIgnoreObjectPosition;

    /// <summary>Stays audible while the game fades back in after a reset.</summary>
    public bool mCanPlayOnResetFade;

    /// <summary>Units beyond the edge of the screen at which it is still heard, when the usual ones do not suit.</summary>
    public bool mCustomBorders;
    public float mCustomBordersAmount = 1000;

    protected bool mForceFadeOut;
    protected LogicInGame? mLogicInGame;
    private CameraManager mCameraManager = null!;
    private bool mWasOutSideScreen;
    private float mBorders = 88;

    public override void Initialize()
    {
        mCameraManager = CameraManager.GetInstance();
        if (mLogicInGame == null)
            mLogicInGame = Owner.Parent?.GetComponent<LogicInGame>();
        if (mCustomBorders)
            mBorders = mCustomBordersAmount;
        base.Initialize();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mForceFadeOut = false;
        mWasOutSideScreen = true;
        if (IsLoop())
            fadePerc = mMinFadeVolume;
    }

    public override void Play()
    {
        base.Play();
        mForceFadeOut = false;
    }

    public override bool HasToBlockFadeOutOutWhenSideScreen() => IsInsideScreen();

    public override void UpdateVolume()
    {
        if (source is not null && IsPlaying())
            UpdateFadeWhenOutsideScreen();
        DoFades();
    }

    public override void SetRecentlyPlayed()
    {
        // A sound that nobody hears must not keep an audible one from starting.
        if (IsInsideScreenAllConditions())
            base.SetRecentlyPlayed();
    }

    public override void SetInitialFadePerc() => fadePerc = IsInsideScreenAllConditions() ? 1 : mMinFadeVolume;

    public override void ResetFadeOutAfterTime()
    {
        if (!mUseFadeOutAfterTime)
            return;
        mWasOutSideScreen = true;
        InitFadeOutAfterTime();
    }

    public override bool CanPlay()
    {
        if (source is null || (!source.Loop && !mAudioManager.NotRecentlyPlayed(source.Clip, this)))
            return false;
        return IsLoop() || IsInsideScreen() || mMinFadeVolume > 0;
    }

    /// <summary>For a sound that is not right below the object it belongs to.</summary>
    public void SetLogicInGame(LogicInGame aLogicInGame) => mLogicInGame = aLogicInGame;

    public bool IsInsideScreen() =>
        mIgnoreObjectPosition || (mLogicInGame != null
            && mCameraManager.IsInsideCameraZone(mLogicInGame!.GetPosition().ToVector2(), mBorders, mBorders));

    /// <summary>On the screen, and nothing silences the level.</summary>
    public bool IsInsideScreenAllConditions()
    {
        if (mAudioManager.mIsFadingOutAllFx || mGameManager.mIsLoadingLevel || mGameManager.IsGamePausedAndInMenu())
            return false;
        if ((mGameManager.mIsDoingFadeToGame && !mCanPlayOnResetFade) || mGameManager.mDoingResetFadeOut
            || mGameManager.IsDoingChapterTitleIntro() || mGameManager.IsVideoPlayingThatMutesFX())
            return false;
        return IsInsideScreen();
    }

    /// <summary>Fades out whatever the screen shows, until the next play.</summary>
    public void ForceFadeOut() => mForceFadeOut = true;

    public void CancelForceFadeOut() => mForceFadeOut = mHasDoneFadeOutAfterTime = false;

    private void UpdateFadeWhenOutsideScreen()
    {
        var isAudible = IsInsideScreenAllConditions();
        if (mForceFadeOut)
        {
            FadeOut();
        }
        else if (isAudible)
        {
            var hasFadedByItself = mUseFadeOutAfterTime && mHasDoneFadeOutAfterTime;
            if (!hasFadedByItself || mWasOutSideScreen)
            {
                if (mResetFadeOutAfterTimeWhenOutsideScreen)
                    mHasDoneFadeOutAfterTime = false;
                FadeIn();
            }
        }
        else if (mAudioManager.AllRecentlyPlayedAreOutSideScreen(source!.Clip))
        {
            FadeOut();
        }
        mWasOutSideScreen = mResetFadeOutAfterTimeWhenOutsideScreen && !isAudible;
    }
}
