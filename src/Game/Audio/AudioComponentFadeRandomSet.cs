/*
 * Swaps the source's clip for a random one from its list just before the inherited start, but
 * leaves it alone while a loop that must not restart is playing.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A loop that picks one of several clips each time it starts.</summary>
public class AudioComponentFadeRandomSet : AudioComponentFadeWhenOutsideScreen
{
    public List<AudioClip> mAudioClips = [];

    public override void Initialize()
    {
        base.Initialize();
        foreach (var clip in mAudioClips)
            mAudioManager.AddClipToRecentlyPlayedDictionary(clip);
    }

    public override void Play()
    {
        // With an empty list the source keeps its own clip.
        if (source is { IsAlive: true } && mAudioClips.Count > 0 && !(IsPlaying() && mDontPlayIfLoopIsAlreadyPlaying))
        {
            source.Time = 0;
            source.Clip = mAudioClips[Dice.Range(0, mAudioClips.Count)];
        }
        base.Play();
    }

    public override bool IsLoop() => true;
}
