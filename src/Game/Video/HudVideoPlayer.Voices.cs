using NightShift.Engine;

namespace NightShift.Game;

// Voices that start at a time of the video.
public partial class HudVideoPlayer
{
    public string mCurrentVoiceToPlayAtTime = "";

    private readonly List<VoiceInfo> mVoicesToPlayAtVideoTime = [];

    /// <summary>Clips given several times in a row are one long speech: each goes on where the first would be by then.</summary>
    public void PlayVoiceAtVideoTime(AudioClip aClip, float aTime, string aPath)
    {
        var first = mVoicesToPlayAtVideoTime.Count;
        while (first > 0 && mVoicesToPlayAtVideoTime[first - 1].aClip == aClip)
            first--;
        var skip = first < mVoicesToPlayAtVideoTime.Count ? aTime - mVoicesToPlayAtVideoTime[first].aTime : 0;
        mVoicesToPlayAtVideoTime.Add(new VoiceInfo(aClip, aTime, skip, aPath));
    }

    public void ClearVoices() => mVoicesToPlayAtVideoTime.Clear();

    public string GetCurrentVoiceToPlayAtTime() => mCurrentVoiceToPlayAtTime;

    private void PlayDueVoices()
    {
        if (mGameManager.mGamePaused || !mVideoIsPlaying || mVideoName == "")
            return;
        var now = GetVideoCurrentTime();
        while (mVoicesToPlayAtVideoTime.Count > 0 && mVoicesToPlayAtVideoTime[0].aTime <= now)
        {
            var voice = mVoicesToPlayAtVideoTime[0];
            mVoicesToPlayAtVideoTime.RemoveAt(0);
            mGameManager.mAudioManager.PlayVoice(voice.aClip, now - voice.aTime + voice.aSkipTime, 0);
            mCurrentVoiceToPlayAtTime = voice.aPath;
        }
    }

    private readonly record struct VoiceInfo(AudioClip aClip, float aTime, float aSkipTime, string aPath);
}
