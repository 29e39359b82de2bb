namespace NightShift.Game;

// How players hurry a scene along: a tap on the text, the skip button, or the end of a whole video.
public partial class LuaModule
{
    private const string SkipButton = "HudSkipCutscene";
    private const string ConfirmationBackground = "HudMainBackgroundConfirmation";
    private const string CreditsScript = "NivellCredits-Credits";

    /// <summary>A touch does not bring up the skip button.</summary>
    public bool mSkipButtonHiddenEvenIfTouched;

    /// <summary>The button never offers to skip the whole video.</summary>
    public bool mIgnoreSkipUntilVideoEnd;

    /// <summary>The script of the video runs through to the video's end.</summary>
    public bool mSkipUntilVideoEnd;

    /// <summary>The rest of this beat is to be skipped.</summary>
    private bool mSkipTimeSinceFrameStart;

    /// <summary>The plain waits of this frame are to be skipped.</summary>
    private bool mSkipTime;
    private bool mHasToSetSkipVideoTime;
    private bool mIgnoreStopVideo;
    private bool mSkipWasAddedWhenStartedSkipUntilVideoEnd;
    private int mTotalCutscenesUsingSkipButton;
    private Cutscene? mCutscenePlayingVideo;
    private HudSkipCutscene? mHudSkipCutscene;
    private HudPause? mHudPause;

    /// <summary>A tap on a text: on to the next beat.</summary>
    public void SkipText()
    {
        if (!IsHudTextActive())
            return;
        mHasToSetVoiceTime |= mCutscenePlayingVoice is not null;
        SetSkipTimeSinceFrameStart();
    }

    public void SetSkipTimeSinceFrameStart()
    {
        if (mDialogMode == DialogMode.Credits)
            SkipCredits();
        else
            mSkipTimeSinceFrameStart = true;
    }

    /// <summary>The skip button was pressed.</summary>
    public void SkipTime()
    {
        mSkipTime = true;
        mHasToSetSkipVideoTime = mGameManager.IsVideoPlaying();
        // Over a still picture too: else each press would only pile the next block of the credits on the last.
        var areCreditsRolling = mDialogMode == DialogMode.Credits && !HasFinishedCutscene(CreditsScript);
        if ((mHasToSetSkipVideoTime && !IsHudTextActive()) || areCreditsRolling)
            SetSkipTimeSinceFrameStart();
        if (mIgnorePlayVoice)
            mAudioManager.StopVoice();
    }

    public void SkipCameraMovement() => mCameraManager.SkipCameraMovement();

    public void ResetSkipTime() => mSkipTime = mSkipTimeSinceFrameStart = false;

    /// <summary>The video belongs to this script.</summary>
    public void PlayVideo(string aVideo, float aTimeToSetWhenVideoStarts)
    {
        mCutscenePlayingVideo = mCurrentCutsceneExecuting;
        mGameManager.PlayVideo(aVideo, aTimeToSetWhenVideoStarts, false);
    }

    public void StopVideo()
    {
        if (mCutscenePlayingVideo == mCurrentCutsceneExecuting && !mIgnoreStopVideo)
        {
            mGameManager.StopVideo();
            mCutscenePlayingVideo = null;
        }
        if (!mSkipUntilVideoEnd)
            return;
        SetDelaysTo0();
        mChangeCutscene = true;
    }

    public void SetIgnoreStopVideo(bool aIgnore) => mIgnoreStopVideo = aIgnore;

    public void SetVideoTimeIfSkipped(float aTime)
    {
        if (mHasToSetSkipVideoTime && !IsSkippingToVideoEnd(mCurrentCutsceneExecuting))
        {
            mGameManager.SetNeedsToSyncStreaming(true);
            mGameManager.SetVideoTime(aTime);
        }
        mHasToSetSkipVideoTime = false;
    }

    public void CancelSkipVideoTime() => mHasToSetSkipVideoTime = false;

    /// <summary>The video was moved to another time: nothing to do about it.</summary>
    public void CancelSkipVideo() { }

    public void ShowVideoSkipConfirmation() => mHudSkipCutscene?.ShowConfirmation();

    public void SkipUntilVideoEnd()
    {
        mSkipUntilVideoEnd = true;
        mSkipWasAddedWhenStartedSkipUntilVideoEnd = mTotalCutscenesUsingSkipButton > 0 && IsHudTextActive();
        mGameManager.mHudVideoPlayer?.ClearVoices();
        mGameManager.DeleteAllCameraMessages();
        mAudioManager.StopVoice();
    }

    public void CancelSkipUntilVideoEnd()
    {
        if (!mSkipUntilVideoEnd)
            return;
        mSkipUntilVideoEnd = false;
        mSkipWasAddedWhenStartedSkipUntilVideoEnd = true;
        mGameManager.DeleteAllCameraMessages();
        mHudManager.DeactivateHudElement(ConfirmationBackground);
    }

    /// <summary>The button shows as long as any script wants it and the player has no control.</summary>
    public void AddSkipButton()
    {
        var cutscene = mCurrentCutsceneExecuting!;
        if (IsSkippingToVideoEnd(cutscene) && !mSkipWasAddedWhenStartedSkipUntilVideoEnd)
            return;
        var isNew = !cutscene.mHasAddedSkipButton;
        if (!cutscene.UsesSkipButton)
            mTotalCutscenesUsingSkipButton++;
        cutscene.mHasAddedSkipButton = true;
        if (ConditionsToHideSkipWhenCanControl())
            RemoveSkipButton();
        else if (isNew)
            DoShowAnimationIfNotAdded(SkipButton);
    }

    /// <summary>The button shows once the player touches the screen.</summary>
    public void AddSkipButtonIfClicked()
    {
        RemoveSkipButton();
        if (!mSkipButtonHiddenEvenIfTouched && mHudCutsceneDialogsText != null && mHudCutsceneDialogsText.IsEnabled() &&
            mHudManager.IsHudElementActive("HudCutsceneDialogsText"))
            EndHidePause();
        mTotalCutscenesUsingSkipButton++;
        mCurrentCutsceneExecuting!.mHasAddedSkipButtonIfClicked = true;
    }

    public void RemoveSkipButton()
    {
        if (mCurrentCutsceneExecuting is not { UsesSkipButton: true } cutscene)
            return;
        cutscene.mHasAddedSkipButton = cutscene.mHasAddedSkipButtonIfClicked = false;
        if (--mTotalCutscenesUsingSkipButton < 1 && mHudManager.IsHudElementActive(SkipButton))
            ForceHideSkip();
    }

    public void ForceHideSkip()
    {
        mHudSkipCutscene?.DoHideAnimation();
        mHudSkipCutscene?.EndDelay();
    }

    public bool IsSkipEnabled() => mHudSkipCutscene != null && mHudSkipCutscene.IsEnabled() && !mHudSkipCutscene.IsDoingHideAnimation();

    public bool ConditionsToHideSkipWhenCanControl() => mGameManager.mCanControlMainPlayer ||
        (mGameManager.mVavove != null && mGameManager.mVavove.IsDead() && !mGameManager.mResetLevelBlocked);

    public void StartSkipButtonNotShownEvenIfTouch()
    {
        mSkipButtonHiddenEvenIfTouched = true;
        StartHidePause();
    }

    public void EndSkipButtonNotShownEvenIfTouch() => mSkipButtonHiddenEvenIfTouched = false;

    public void StartHidePause()
    {
        if (IsPauseActive(out var pause) && (mHudSkipCutscene == null || !mHudSkipCutscene.IsEnabled() ||
            (mHudSkipCutscene.IsDoingHideAnimation() && !mHudSkipCutscene.IsHideDelayed())))
            pause.HidePause();
    }

    public void EndHidePause()
    {
        if (IsPauseActive(out var pause) && pause.isHidden)
            pause.EndHidePause();
    }

    public void ForceHidePause()
    {
        if (!IsPauseActive(out var pause))
            return;
        pause.ForceHidePause();
        mGameManager.mCursor.IgnorePauseHiddenForCursor();
    }

    private bool IsPauseActive([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out HudPause? pause)
    {
        pause = mHudPause;
        return pause != null && mHudManager.IsHudElementActive(pause.Name);
    }

    private bool IsSkippingToVideoEnd(Cutscene? cutscene) => mSkipUntilVideoEnd && cutscene is not null && cutscene == mCutscenePlayingVideo;

    /// <summary>Shows an element, or turns it back on its way out.</summary>
    private void DoShowAnimationIfNotAdded(string element)
    {
        if (mHudManager.IsHudElementActive(element))
        {
            mHudManager.GetHudElement(element)!.CancelHide();
            return;
        }
        mHudManager.ActivateHudElement(element);
        mHudManager.GetHudElement(element)?.DoShowAnimation();
    }

    /// <summary>Boxes that wait for another line before they slide away wait no longer.</summary>
    private void SetDelaysTo0()
    {
        if (mCurrentCutsceneExecuting is { UsesSkipButton: true })
            mHudSkipCutscene?.EndDelay();
        if (mCutsceneUsingDialog is not null && mCutsceneUsingDialog != mCurrentCutsceneExecuting)
            return;
        mHudCutsceneDialogsText?.EndDelay();
        mHudCutsceneTutorialsText?.EndDelay();
        mHudCutsceneAchievementUnlockedText?.EndDelay();
        mHudCutsceneDialogsPicture?.EndDelay();
        mHudSkipCutscene?.EndDelay();
    }

    private void SkipCredits()
    {
        DisableAllCredits();
        StopLUA(CreditsScript);
        StartLUA(CreditsScript + "End");
        mSkipTime = mHasToSetSkipVideoTime = false;
        mHudManager.DeactivateHudElement(SkipButton);
        StartHidePause();
    }
}
