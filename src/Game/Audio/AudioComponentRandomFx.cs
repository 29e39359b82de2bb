/*
 * Registers its clips with the manager's start limiter in Initialize, then puts a random one into
 * the source before the inherited Play decides the rest.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Plays one of several clips, drawn anew each time.</summary>
public class AudioComponentRandomFx : AudioComponentFadeWhenOutsideScreen
{
    public List<AudioClip> mClips = [];

    public override void Initialize()
    {
        base.Initialize();
        foreach (var clip in mClips)
            mAudioManager.AddClipToRecentlyPlayedDictionary(clip);
    }

    public override void Play()
    {
        // With a dead source or an empty list the clip stays as it is.
        if (source is { IsAlive: true } && mClips.Count > 0)
        {
            source.Time = 0;
            source.Clip = mClips[Dice.Range(0, mClips.Count)];
        }
        base.Play();
    }
}
