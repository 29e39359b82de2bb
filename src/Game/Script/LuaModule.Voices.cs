using NightShift.Engine;

namespace NightShift.Game;

// Spoken lines, kept in step with the beats of their script, and the sounds within a beat.
public partial class LuaModule
{
    private const string VoicesFolder = "Assets/Resources/VoicesProfessorOstrakBrakkis/";

    private Cutscene? mCutscenePlayingVoice;

    /// <summary>Scripts stay silent: the video brings the voices.</summary>
    private bool mIgnorePlayVoice;
    private bool mPlayedCurrentFrameVoice;

    /// <summary>The voice is to move to the end of the beat when the beat ends.</summary>
    private bool mHasToSetVoiceTime;

    /// <summary>Where in the voice the next beat begins.</summary>
    private float mNextSkipVoiceTime;

    /// <summary>Path of the last voice that a script named, without its ending.</summary>
    private string mLastVoicePlayed = "";

    private float mCurrentVoiceStartOffset;
    private float mCurrentVoiceEndOffset;

    public float GetVoiceStartOffset() => mCurrentVoiceStartOffset;

    public float GetVoiceEndOffset() => mCurrentVoiceEndOffset;

    public void PlayVoice(string aVoice, float aStartOffset = 0, float aEndOffset = 0)
    {
        mPlayedCurrentFrameVoice = false;
        mLastVoicePlayed = WithoutEnding(aVoice);
        if (mIgnorePlayVoice || IsSkippingToVideoEnd(mCurrentCutsceneExecuting) || GetVoiceClip(aVoice) is not { } clip)
            return;
        (mCurrentVoiceStartOffset, mCurrentVoiceEndOffset) = (aStartOffset, aEndOffset);
        mAudioManager.PlayVoice(clip, aStartOffset, aEndOffset);
        mNextSkipVoiceTime = 0;
        mCutscenePlayingVoice = mCurrentCutsceneExecuting;
        mChangeCutscene |= mAudioManager.mWaitForVoiceLoading;
    }

    /// <summary>Leaves out so many seconds now, and so many when the beat ends.</summary>
    public void SetCurrentVoiceOffset(float aStartOffset, float aEndOffset)
    {
        if (mIgnorePlayVoice || IsSkippingToVideoEnd(mCurrentCutsceneExecuting))
            return;
        (mCurrentVoiceStartOffset, mCurrentVoiceEndOffset) = (aStartOffset, aEndOffset);
        mAudioManager.SkipVoiceTime(aStartOffset);
        mCurrentCutsceneExecuting!.mVoiceTimeToSkipAfterEndFrame = aEndOffset;
        mChangeCutscene |= mAudioManager.mWaitForVoiceLoading;
    }

    public void PlayVoiceAtVideoTime(string aName, float aVideoTime)
    {
        var path = VoicesFolder + aName;
        if (!IsSkippingToVideoEnd(mCurrentCutsceneExecuting) && mGameManager.mHudVideoPlayer != null && GetVoiceClip(path) is { } clip)
            mGameManager.mHudVideoPlayer.PlayVoiceAtVideoTime(clip, aVideoTime, path);
    }

    public AudioClip? GetVoiceClip(string aVoice) =>
        Load(mAudioClipResources, GetCorrectResourcePath(WithoutEnding(aVoice)), AudioClip.Load);

    public void StartIgnoreCutscenePlayVoice() => mIgnorePlayVoice = true;

    public void EndIgnoreCutscenePlayVoice() => mIgnorePlayVoice = false;

    /// <summary>The player has turned a page before its time.</summary>
    public void SetVoiceTimeFromSplitText(float aExtraTime)
    {
        if (!mIgnorePlayVoice)
            mAudioManager.SetVoiceTime(mNextSkipVoiceTime + aExtraTime);
    }

    /// <summary>The beat ends so much earlier.</summary>
    public void AddSkippedSplitTextTimeToVoiceCutscene(float aSkippedTime)
    {
        if (mCutscenePlayingVoice is not { } cutscene)
            return;
        cutscene.frameStartTime = cutscene.currentTime;
        cutscene.mSkippedTime = aSkippedTime;
    }

    public void PlayFxAtTime(string aFx, float aTime)
    {
        if (IsSkippingToVideoEnd(mCurrentCutsceneExecuting))
            return;
        // Those still to come stay in the order of their times, in whatever order the script names them.
        var sounds = mCurrentCutsceneExecuting!.mFxToPlayInfo;
        var place = sounds.Count;
        while (place > mCurrentCutsceneExecuting.mCurrentFxToPlay && sounds[place - 1].mTime > aTime)
            place--;
        sounds.Insert(place, new Cutscene.FxToPlayInfo(aFx, aTime));
    }

    public void IgnoreStopFXOnEndFrame() => mCurrentCutsceneExecuting!.mIgnoreStopFx = true;

    private void PlayFxThatAreDue(Cutscene cutscene)
    {
        var time = cutscene.currentTime - cutscene.frameStartTime;
        for (; cutscene.mCurrentFxToPlay < cutscene.mFxToPlayInfo.Count; cutscene.mCurrentFxToPlay++)
        {
            var fx = cutscene.mFxToPlayInfo[cutscene.mCurrentFxToPlay];
            if (fx.mTime > time)
                return;
            mAudioManager.PlayFx(fx.mFxName);
        }
    }

    private void StopFxOfBeat(Cutscene cutscene)
    {
        if (!cutscene.mIgnoreStopFx)
        {
            foreach (var fx in cutscene.mFxToPlayInfo)
                mAudioManager.StopFx(fx.mFxName);
        }
        cutscene.mFxToPlayInfo.Clear();
        cutscene.mCurrentFxToPlay = 0;
    }

    private static string WithoutEnding(string path) => path.Replace(".wav", "").Replace(".mp3", "");
}
