using NightShift.Engine;

namespace NightShift.Game;

// Keeps one clip from being started by a whole crowd in the same moment.
public partial class AudioManager
{
    /// <summary>Seconds before a clip may start again, whoever asks.</summary>
    public float minTimeBetweenClips = 0.2f;

    private readonly Dictionary<AudioClip, string> mClipNames = [];
    private readonly Dictionary<string, ClipInfo> mRecentlyPlayedClipDictionary = [];
    private readonly List<ClipInfo> mRecentlyPlayedClipList = [];

    public void AddClipName(AudioClip aClip, string aName) => mClipNames.TryAdd(aClip, aName);

    /// <summary>False without a clip.</summary>
    public bool AddClipToRecentlyPlayedDictionary(AudioClip? aClip)
    {
        if (aClip is null)
            return false;
        AddClipName(aClip, aClip.Name);
        if (!mRecentlyPlayedClipDictionary.ContainsKey(aClip.Name))
        {
            // It has not sounded yet, so nothing keeps it from starting at once.
            var info = new ClipInfo(aClip.Name, aClip, minTimeBetweenClips);
            mRecentlyPlayedClipDictionary.Add(aClip.Name, info);
            mRecentlyPlayedClipList.Add(info);
        }
        return true;
    }

    public void SetRecentlyPlayedClip(AudioClip? aClip, AudioComponent aComponent)
    {
        if (FindClipInfo(aClip) is not { } info)
            return;
        info.RecentlyPlayedTime = 0;
        info.AudioComponentWhoPlayedSound = aComponent;
        for (var i = 0; i < info.TriedToPlayButCouldnt.Length && info.TriedToPlayButCouldnt[i] is not null; i++)
            info.TriedToPlayButCouldnt[i] = null;
    }

    /// <summary>Whether the clip may start now. Who is refused is remembered.</summary>
    public bool NotRecentlyPlayed(AudioClip? aClip, AudioComponent aComponent)
    {
        if (aClip is null)
            return false;
        if (FindClipInfo(aClip) is not { } info || info.RecentlyPlayedTime >= minTimeBetweenClips)
            return true;
        var free = Array.IndexOf(info.TriedToPlayButCouldnt, null);
        if (free >= 0)
            info.TriedToPlayButCouldnt[free] = aComponent;
        return false;
    }

    /// <summary>None of those that were refused the clip is on the screen, so nobody misses it.</summary>
    public bool AllRecentlyPlayedAreOutSideScreen(AudioClip? aClip)
    {
        if (FindClipInfo(aClip) is not { } info)
            return true;
        foreach (var refused in info.TriedToPlayButCouldnt)
        {
            if (refused is null)
                break;
            if (!refused.IsDestroyed && refused.HasToBlockFadeOutOutWhenSideScreen())
                return false;
        }
        return true;
    }

    private ClipInfo? FindClipInfo(AudioClip? aClip) =>
        aClip is not null && mClipNames.TryGetValue(aClip, out var name) ? mRecentlyPlayedClipDictionary.GetValueOrDefault(name) : null;

    private void UpdateRecentlyPlayed()
    {
        foreach (var info in mRecentlyPlayedClipList)
        {
            if (info.RecentlyPlayedTime <= minTimeBetweenClips)
                info.RecentlyPlayedTime += Time.Delta;
        }
    }

    private void ForgetRecentlyPlayed()
    {
        foreach (var info in mRecentlyPlayedClipList)
            info.RecentlyPlayedTime = minTimeBetweenClips;
    }

    private void ClearRecentlyPlayed()
    {
        mRecentlyPlayedClipList.Clear();
        mRecentlyPlayedClipDictionary.Clear();
        mClipNames.Clear();
    }
}
