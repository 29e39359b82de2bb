using System.Runtime.InteropServices;

namespace NightShift.Game;

// Scripts never block: a wait that is not over asks for its line to run again in the next frame.
public partial class LuaModule
{
    /// <summary>Seconds after a beat in which another tap does not skip the next one.</summary>
    private const float NotSkipTime = 0.5f;

    private static readonly Dictionary<string, string> sLabels = [];

    /// <summary>Never emptied: they outlive resets and levels.</summary>
    private readonly Dictionary<string, int> mCounters = [];

    private float mTimeSinceLastSkiptimeSinceFrameStart;

    /// <summary>Opens a beat.</summary>
    public void FrameStart()
    {
        var cutscene = mCurrentCutsceneExecuting!;
        mGameManager.mScreenFade.CancelSkip();
        StopFxOfBeat(cutscene);
        cutscene.lastWaitTime = cutscene.frameStartTime = cutscene.currentTime;
        mSkipTimeSinceFrameStart = false;
        if (cutscene.UsesSkipButton)
            mSkipTime = false;
        mHasToSetVoiceTime = false;
        cutscene.mSkippedTime = 0;
        SetDelaysTo0();
    }

    /// <summary>Counts from the end of the last such wait, so that waits in a row keep a rhythm.</summary>
    public void WaitTime(float aTime) => WaitUnless(IsOver(aTime));

    /// <summary>Counts from when its line is reached.</summary>
    public void WaitTimeNow(float aTime)
    {
        var cutscene = mCurrentCutsceneExecuting!;
        if (!cutscene.hasSetTimeNow)
            cutscene.lastWaitTime = cutscene.currentTime;
        cutscene.hasSetTimeNow = !IsOver(aTime);
        WaitUnless(!cutscene.hasSetTimeNow);
    }

    public void WaitTimeOrCondition(float aTime, bool aCondition)
    {
        var isOver = aCondition || IsOver(aTime);
        mCurrentCutsceneExecuting!.mIsWaitingCondition = !isOver;
        WaitUnless(isOver);
    }

    /// <summary>No skip ends this one.</summary>
    public void WaitCondition(bool aCondition)
    {
        mChangeCutsceneAndRepeatLastInstruction |= !aCondition;
        mCurrentCutsceneExecuting!.mIsWaitingCondition = !aCondition;
    }

    public void WaitOneFrame()
    {
        if (IsSkippingToVideoEnd(mCurrentCutsceneExecuting))
            return;
        mCurrentCutsceneExecuting!.flagWaitFrame = true;
        mChangeCutscene = true;
    }

    /// <summary>The end of a beat. When the player skips, the voice moves on with the text.</summary>
    public void WaitTimeSinceFrameStart(float aTime)
    {
        var cutscene = mCurrentCutsceneExecuting!;
        var ownsVoice = cutscene == mCutscenePlayingVoice;
        if (ownsVoice && mTimeSinceLastSkiptimeSinceFrameStart < NotSkipTime && (mHudSkipCutscene?.TimeSinceLastSkipIsOver() ?? true))
            mSkipTimeSinceFrameStart = false;
        var end = cutscene.frameStartTime + aTime - cutscene.mSkippedTime;
        if (cutscene.currentTime >= end || mSkipTimeSinceFrameStart || IsSkippingPlayingVideo() || HasVideoLeftVoice())
        {
            if (ownsVoice)
                EndBeatOfVoice(cutscene, aTime);
            if (mSkipTimeSinceFrameStart)
                SkipToEndOfBeat(cutscene, end);
        }
        else
            mChangeCutsceneAndRepeatLastInstruction = true;
        mSkipTimeSinceFrameStart = false;
    }

    public void GoToLabel(string aLabel)
    {
        var cutscene = mCurrentCutsceneExecuting!;
        cutscene.actualInstruction = cutscene.GetLabelLine(GetLabelText(aLabel));
        mChangeCutscene |= !IsSkippingToVideoEnd(cutscene);
    }

    public void GoToLabelIf(string aLabel, bool aCondition)
    {
        if (aCondition)
            GoToLabel(aLabel);
    }

    /// <summary>The line of a label, which callers may name with or without its dashes.</summary>
    public static string GetLabelText(string aLabel)
    {
        if (aLabel.StartsWith("--", StringComparison.Ordinal))
            return aLabel;
        if (!sLabels.TryGetValue(aLabel, out var text))
            sLabels[aLabel] = text = "--" + aLabel;
        return text;
    }

    public void SetLabelToReturnIfModeChange(string aLabel) => mCurrentCutsceneExecuting!.mLabelToReturnIfChangeMode = aLabel;

    public void EndLabelToReturnIfModeChange() => mCurrentCutsceneExecuting!.mLabelToReturnIfChangeMode = "";

    /// <summary>The game is steered in another way than before: hints may have to be told anew.</summary>
    public void OnSwitchModeChange()
    {
        for (var i = mCutscenes.Count - 1; i >= 0; i--)
            mCutscenes[i].OnSwitchModeChange();
    }

    public void UpdateResolution() => OnSwitchModeChange();

    public void ResetCount(string aID) => mCounters[aID] = 0;

    public void Count(string aID) => CollectionsMarshal.GetValueRefOrAddDefault(mCounters, aID, out _)++;

    /// <summary>-1 for one that was never counted.</summary>
    public int GetCount(string aID) => mCounters.GetValueOrDefault(aID, -1);

    /// <summary>Goes on when video and voice are ready.</summary>
    public void ForceSynAllStreaming()
    {
        if (IsSkippingToVideoEnd(mCurrentCutsceneExecuting))
            return;
        mGameManager.SetNeedsToSyncStreaming(true);
        mChangeCutscene = true;
    }

    private bool IsOver(float seconds) =>
        mCurrentCutsceneExecuting!.currentTime >= mCurrentCutsceneExecuting.lastWaitTime + seconds || SkipConditions();

    private bool SkipConditions() =>
        IsSkippingPlayingVideo() || (mSkipTime && mCurrentCutsceneExecuting!.UsesSkipButton);

    private bool IsSkippingPlayingVideo() => IsSkippingToVideoEnd(mCurrentCutsceneExecuting) && mGameManager.IsVideoPlaying();

    private void WaitUnless(bool isOver)
    {
        var cutscene = mCurrentCutsceneExecuting!;
        if (isOver)
            cutscene.lastWaitTime = cutscene.currentTime;
        else
            mChangeCutsceneAndRepeatLastInstruction = true;
        if (cutscene.UsesSkipButton)
            mSkipTime = false;
    }

    /// <summary>With voices that come with the video: it speaks another line by now.</summary>
    private bool HasVideoLeftVoice()
    {
        if (!mIgnorePlayVoice || !mGameManager.IsVideoPlaying())
            return false;
        var isPlaying = mLastVoicePlayed == mGameManager.mHudVideoPlayer!.GetCurrentVoiceToPlayAtTime();
        if (!mPlayedCurrentFrameVoice)
            mPlayedCurrentFrameVoice = isPlaying;
        return mPlayedCurrentFrameVoice && !isPlaying;
    }

    private void EndBeatOfVoice(Cutscene cutscene, float seconds)
    {
        if (!mIgnorePlayVoice && cutscene.mVoiceTimeToSkipAfterEndFrame > 0)
            mAudioManager.SkipVoiceTime(cutscene.mVoiceTimeToSkipAfterEndFrame);
        cutscene.mVoiceTimeToSkipAfterEndFrame = 0;
        mNextSkipVoiceTime += seconds;
        if (mHasToSetVoiceTime && !mIgnorePlayVoice)
            mAudioManager.SetVoiceTime(mNextSkipVoiceTime);
        mHasToSetVoiceTime = false;
        mTimeSinceLastSkiptimeSinceFrameStart = 0;
    }

    private void SkipToEndOfBeat(Cutscene cutscene, float end)
    {
        cutscene.currentTime = end;
        if (mGameManager.IsNotResetingOrLoadingNextLevel())
            mGameManager.mScreenFade.ForceSkip();
    }
}
