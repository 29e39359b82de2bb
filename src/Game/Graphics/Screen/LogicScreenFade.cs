/*
 * Runs colour and video fades as a state machine. SetTransition stores the mode, the callbacks and
 * the look; the Idle state turns the mode into a fade through StartByMode, and StartNewTransition
 * leads back to Idle. A colour fade changes mCurrentAlpha step by step, while a video fade waits
 * for points in the video's time. At each end a callback runs, and it may itself set the next
 * transition, which the colour fades check for before they choose their next state.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Covers the screen with a colour and uncovers it again, or lets a short video cover it. Every level start, reset and
/// change goes through it: its starter is told when nothing of the level shows, and when all of it is back.
/// </summary>
public class LogicScreenFade : LogicScreenEffect
{
    public enum EFadeMode
    {
        FADE_TO_BLACK,
        FADE_TO_GAME,
        FADE_TO_BLACK_AND_FADE_TO_GAME,
        VIDEO_FADE_TO_BLACK,
        VIDEO_FADE_TO_GAME,
        NONE,
    }

    public sealed class LogicHudScreenFadeInOutState : LogicState
    {
        public const int FadeIn = 2;
        public const int FadeOut = 3;
        public const int Finished = 4;
        public const int VideoFadeIn = 5;
        public const int VideoFadeOut = 6;
    }

    private const int FramesToPause = 4;

    public EFadeMode mFadeMode = EFadeMode.NONE;
    private Action? mDelegateOnFullBlack;
    private Action? mDelegateOnFullGame;

    /// <summary>How much the plane covers, from 0 to 1.</summary>
    private float mCurrentAlpha;
    /// <summary>
    /// Seconds for one way, so FADE_TO_BLACK_AND_FADE_TO_GAME takes about twice as long.
    /// </summary>
    private float mDuration;

    /// <summary>While above 0 the fade stands still and this counts down.</summary>
    public float mSkipTime;
    private bool mHasSkipped;
    private Color mColor;
    private float mPauseVideoTime;
    private int mFramesPaused;
    /// <summary>
    /// Counts the calls of SetTransition, so that a fade can tell whether its callback made one.
    /// </summary>
    private int mTransitions;
    public string mVideoName = "";

    public override void Initialize()
    {
        base.Initialize();
        mSkipTime = 0;
        mFadeMode = EFadeMode.NONE;
        mHasSkipped = false;
        mHUDZOrder = GraphicsZ.MENU_LOADING_SCREEN;
        mVideoName = "";
    }

    public void SetTransition(
        EFadeMode aMode,
        float aDuration,
        Action? aOnFullBlack,
        Action? aOnFullGame,
        Color aColor,
        string aVideoName = "")
    {
        mTransitions++;
        mHUDZOrder = GraphicsZ.MENU_LOADING_SCREEN;
        mDelegateOnFullBlack = aOnFullBlack;
        mDelegateOnFullGame = aOnFullGame;
        mFadeMode = aMode;
        mVideoName = aVideoName;
        if (IsVideoFade())
        {
            // The video does the covering, so the plane is hidden, and duration, colour and skip
            // time keep their old values.
            myRenderer.Enabled = false;
        }
        else
        {
            myRenderer.Enabled = true;
            mSkipTime = 0;
            mDuration = aDuration;
            mColor = aColor;
            // A fade to the game starts fully covered, or the level would flash up before the
            // first step.
            SetCoverage(aMode == EFadeMode.FADE_TO_GAME ? 1 : 0);
            // Both updates run at once, so the transition needn't wait for the next frame to
            // begin.
            UpdateComponent();
            LateUpdateComponent();
        }
        // A skip still pending, as when ForceSkip's own callback lands here, is applied to this
        // transition too. The flag is cleared afterwards even if ForceSkip refused.
        if (!mHasSkipped)
            return;
        ForceSkip();
        mHasSkipped = false;
    }

    public void StartNewTransition() => SetNewState(To(LogicState.Idle));

    /// <summary>Ends a colour fade at once. Fades of a reset or a level change go their way.</summary>
    public void ForceSkip()
    {
        if (IsVideoState() || mGameManager.mIsResetingLevel || mGameManager.mIsLoadingLevel || mGameManager.mIsDoingFadeToGame)
            return;
        // Set before the callbacks below, so that a transition they start is skipped as well.
        mHasSkipped = true;
        if (mFadeMode == EFadeMode.FADE_TO_BLACK_AND_FADE_TO_GAME)
        {
            // In this mode the plane is just uncovered; neither callback is invoked.
            SetCoverage(0);
        }
        else if (SubState == LogicHudScreenFadeInOutState.FadeOut)
        {
            SetCoverage(0);
            mDelegateOnFullGame?.Invoke();
        }
        else if (SubState == LogicHudScreenFadeInOutState.FadeIn)
        {
            SetCoverage(1);
            mDelegateOnFullBlack?.Invoke();
        }
        // Without NONE, Idle would start the same fade again through StartByMode.
        mFadeMode = EFadeMode.NONE;
        SetNewState(To(LogicState.Idle));
    }

    public void CancelSkip() => mHasSkipped = false;

    public void SetSkipTime(float aTime) => mSkipTime = aTime;

    public float GetSkipTime() => mSkipTime;

    /// <summary>Behind the dialogs, until the next transition.</summary>
    public void SetZOrderDialogs() => mHUDZOrder = GraphicsZ.HUD_1;

    public bool IsZOrderForVideos() => mHUDZOrder == GraphicsZ.HUD_1;

    public void HideBlackFade() => Disable();

    /// <summary>
    /// Colour fades only: video steps don't count, but Finished does, where the plane may still
    /// cover the screen.
    /// </summary>
    public bool IsActive() =>
        SubState is LogicHudScreenFadeInOutState.FadeIn or LogicHudScreenFadeInOutState.FadeOut
            or LogicHudScreenFadeInOutState.Finished;

    public bool IsWhite() => IsActive() && mColor == Color.White;

    public EFadeMode GetLastFadeMode() => mFadeMode;

    public string GetLastVideoName() => mVideoName;

    public float GetVideoStartTime(string aVideo) => aVideo == "InterferenceReset" ? 0.2f : 0;

    /// <summary>The video's time at which a step of a video fade ends.</summary>
    public float GetVideoPauseTime(EFadeMode aMode, string aVideo) => (aVideo, aMode) switch
    {
        ("BabasReset", EFadeMode.VIDEO_FADE_TO_BLACK) => 1.9f,
        ("BabasReset", EFadeMode.VIDEO_FADE_TO_GAME) => 2.773f,
        ("InterferenceReset", EFadeMode.VIDEO_FADE_TO_BLACK) => 1.401f,
        ("InterferenceReset", EFadeMode.VIDEO_FADE_TO_GAME) => 2.669f,
        _ => 1,
    };

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        // Activation in the base class switches the plane on, so it is hidden again after each
        // update while a video mode is set.
        if (IsVideoFade())
            myRenderer.Enabled = false;
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        // Only the two colour steps are sub-states, entered with ToSub; the rest are entered with
        // To. UpdateState and ChangeState both go by the sub-state alone.
        AddSubStates(LogicHudScreenFadeInOutState.FadeIn, LogicHudScreenFadeInOutState.FadeOut);
        AddStates(
            LogicHudScreenFadeInOutState.Finished, LogicHudScreenFadeInOutState.VideoFadeIn,
            LogicHudScreenFadeInOutState.VideoFadeOut);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // A frame that took too long is left out, or a single large step could carry the fade to
        // its end unseen.
        if (Time.Delta > mGameManager.MaxDeltaTimeForUpdates || mGameManager.IsResetLevelCutsceneFrames())
            return currentState;
        // The frame in which the wait reaches 0 still counts as waiting; the fade moves on in the
        // next one.
        if (mSkipTime > 0)
        {
            mSkipTime = MathF.Max(0, mSkipTime - Time.Delta);
            return currentState;
        }
        return SubState switch
        {
            LogicState.Idle => StartByMode(),
            LogicHudScreenFadeInOutState.FadeIn => UpdateFadeIn(),
            LogicHudScreenFadeInOutState.FadeOut => UpdateFadeOut(),
            LogicHudScreenFadeInOutState.VideoFadeIn => UpdateVideoFadeIn(),
            LogicHudScreenFadeInOutState.VideoFadeOut => UpdateVideoFadeOut(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: myRenderer.Enabled = false; break;
            case LogicHudScreenFadeInOutState.FadeIn: EnterFade(coverage: 0); break;
            case LogicHudScreenFadeInOutState.FadeOut: EnterFade(coverage: 1); break;
            // After a fade to black the coverage is 1, so the plane stays on until something else
            // changes it.
            case LogicHudScreenFadeInOutState.Finished: myRenderer.Enabled = mCurrentAlpha > 0; break;
            case LogicHudScreenFadeInOutState.VideoFadeIn: EnterVideoFade(isStart: true); break;
            case LogicHudScreenFadeInOutState.VideoFadeOut: EnterVideoFade(isStart: false); break;
        }
    }

    private void EnterIdle()
    {
        mHasSkipped = false;
        myRenderer.Enabled = false;
    }

    private StatePair StartByMode() => mFadeMode switch
    {
        EFadeMode.FADE_TO_BLACK or EFadeMode.FADE_TO_BLACK_AND_FADE_TO_GAME => ToSub(LogicHudScreenFadeInOutState.FadeIn),
        EFadeMode.FADE_TO_GAME => ToSub(LogicHudScreenFadeInOutState.FadeOut),
        EFadeMode.VIDEO_FADE_TO_BLACK => To(LogicHudScreenFadeInOutState.VideoFadeIn),
        EFadeMode.VIDEO_FADE_TO_GAME => To(LogicHudScreenFadeInOutState.VideoFadeOut),
        _ => To(LogicState.Idle),
    };

    private void EnterFade(float coverage)
    {
        myRenderer.Enabled = true;
        SetCoverage(coverage);
    }

    private StatePair UpdateFadeIn()
    {
        // The unclamped sum decides the end, the clamped one is drawn. With a duration of 1 and
        // frames of 0.25 the coverage reaches 1 in the fourth step and, as exactly 1 isn't past
        // the end, the callback comes in the fifth. A duration of 0 gives a step of 2, which ends
        // the fade at once.
        var coverage = mCurrentAlpha + GetStep();
        SetCoverage(MathF.Min(1, coverage));
        if (coverage <= 1)
            return currentState;
        // If the callback began another transition, its state must be kept; returning Finished or
        // FadeOut here would override it.
        if (TellAndCheckForNewTransition(mDelegateOnFullBlack))
            return GetStateOfNewTransition();
        return mFadeMode == EFadeMode.FADE_TO_BLACK
            ? To(LogicHudScreenFadeInOutState.Finished)
            : ToSub(LogicHudScreenFadeInOutState.FadeOut);
    }

    private StatePair UpdateFadeOut()
    {
        var coverage = mCurrentAlpha - GetStep();
        SetCoverage(MathF.Max(0, coverage));
        if (coverage >= 0)
            return currentState;
        // Deactivated hides the plane, unless the callback has already asked for the next fade.
        return TellAndCheckForNewTransition(mDelegateOnFullGame) ? GetStateOfNewTransition() : Deactivated;
    }

    // Whoever is told may start the next transition, the way back after a reset above all.
    private bool TellAndCheckForNewTransition(Action? told)
    {
        // A count also notices a new transition with the same mode and callbacks as the old one.
        var before = mTransitions;
        told?.Invoke();
        return mTransitions != before;
    }

    // A transition that began in a frame which doesn't count still waits for its first step.
    private StatePair GetStateOfNewTransition() => SubState == LogicState.Idle ? StartByMode() : currentState;

    private void EnterVideoFade(bool isStart)
    {
        // Goes by mFadeMode, not by isStart. For "BabasReset" the second step ends at 2.773 only
        // if VIDEO_FADE_TO_GAME has been set by then, for instance by the full-black callback;
        // otherwise 1.9 stays.
        mPauseVideoTime = GetVideoPauseTime(mFadeMode, mVideoName);
        if (isStart)
            StartVideo();
        else
            mGameManager.UnPauseVideo();
        mGameManager.SetVideoResetZOrder();
    }

    private StatePair UpdateVideoFadeIn()
    {
        var video = mGameManager.mHudVideoPlayer;
        if (video != null)
        {
            // Waits while the video loads, then until it reaches the pause time. A video that has
            // stopped playing doesn't hold up the fade.
            if (!video.HasFinishedLoadingVideo() || (video.IsVideoPlaying() && video.GetVideoCurrentTime() < mPauseVideoTime))
                return currentState;
            // Only the first update past that point pauses the video; the following ones just
            // count.
            if (mFramesPaused == 0)
                mGameManager.PauseVideo();
        }
        // The still picture is on the screen before the level behind it jumps.
        if (++mFramesPaused < FramesToPause)
            return currentState;
        mDelegateOnFullBlack?.Invoke();
        return To(LogicHudScreenFadeInOutState.VideoFadeOut);
    }

    private StatePair UpdateVideoFadeOut()
    {
        var video = mGameManager.mHudVideoPlayer;
        // Without a video player the step ends at its first update, so the starter is still told.
        if (video != null && (!video.HasFinishedLoadingVideo() || (video.IsVideoPlaying() && video.GetVideoCurrentTime() < mPauseVideoTime)))
            return currentState;
        // Told before the video is stopped, so the callback runs before StopVideo takes the
        // picture away.
        mDelegateOnFullGame?.Invoke();
        mGameManager.StopVideo();
        return Deactivated;
    }

    private void StartVideo()
    {
        mGameManager.PlayVideo(mVideoName, GetVideoStartTime(mVideoName), false);
        if (mGameManager.mHudVideoPlayer != null)
            mGameManager.mHudVideoPlayer.SetChromaColor(mVideoName);
        // Has to start from 0 for each video, or the next one would be neither paused nor held.
        mFramesPaused = 0;
        if (mVideoName is "BabasReset" or "InterferenceReset")
            AudioManager.GetInstance().PlayFx("Fx" + mVideoName);
    }

    // No time at all means: with the next step.
    private float GetStep() => mDuration <= 0 ? 2 : Time.Delta / mDuration;

    private bool IsVideoFade() => mFadeMode is EFadeMode.VIDEO_FADE_TO_BLACK or EFadeMode.VIDEO_FADE_TO_GAME;

    private bool IsVideoState() =>
        SubState is LogicHudScreenFadeInOutState.VideoFadeIn or LogicHudScreenFadeInOutState.VideoFadeOut;

    private void SetCoverage(float coverage)
    {
        mCurrentAlpha = coverage;
        // Coverage scales the colour's own alpha: a colour with alpha 0.5 reaches 0.5 at full
        // coverage.
        myRenderer.Material.Color = mColor with { A = mColor.A * coverage };
    }
}
