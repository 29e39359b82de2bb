using NightShift.Engine;

namespace NightShift.Game;

// Songs: loaded one at a time, played one at a time. See DefaultSongs.cs for which level has which.
public partial class AudioManager
{
    private const string SongTemplates = "Songs/SongPrefab-";

    /// <summary>Songs fade when the game is paused.</summary>
    public bool mDoSongsPauseFade = true;

    private readonly Dictionary<string, AudioComponentSong> mSongs = [];

    /// <summary>Songs whose sound is not there yet, the most urgent first.</summary>
    private readonly List<AudioComponentSong> mLoadingSongList = [];

    private AudioComponentSong? mCurrentLoadingSong;
    private string mDefaultLevelSong = "";
    private string mCurrentSongPlaying = "";
    private string mSongToUnPauseWhenReset = "";
    private bool mHasToPlayLevelSong;
    private bool mHasToPlayLevelSongOnceReseted;
    private bool mHasResetedLevel;

    /// <summary>Creates the song and queues its sound. The name may also be the path of its template.</summary>
    public void LoadSong(string aSong, int aPriority)
    {
        var name = GetSongName(aSong);
        if (mSongs.ContainsKey(name) || Resources.LoadTemplate(SongTemplates + name) is not { } template)
            return;
        var created = mGameManager.CreateGameObject(template, "SongPrefab-" + name, default, default, true);
        if (created.GetComponent<AudioComponentSong>() is not { } song)
        {
            Log.Error($"[ AUDIOMANAGER ] : the template of song {name} holds no song");
            return;
        }
        song.SetLoadingPriority(aPriority);
        song.StartLoadingSong();
        mSongs.Add(name, song);
    }

    /// <summary>False for a song that is not there.</summary>
    public bool UnLoadSong(string aSong)
    {
        if (!mSongs.Remove(aSong, out var song))
            return false;
        song.UnloadData();
        mLoadingSongList.Remove(song);
        if (ReferenceEquals(mCurrentLoadingSong, song))
            StartNextSong();
        if (song.GetComponent<LogicComponent>() is { } logic)
            mGameManager.DestroyGameObject(logic);
        else
            song.Owner.Destroy();
        return true;
    }

    public void AddToLoadingList(AudioComponentSong aSong)
    {
        if (aSong.SongIsLoaded())
            return;
        if (mLoadingSongList.Count == 0)
            StartLoadSong(aSong);
        if (mLoadingSongList.Contains(aSong))
            return;
        mLoadingSongList.Add(aSong);
        mLoadingSongList.Sort(static (a, b) => b.GetLoadingPriority().CompareTo(a.GetLoadingPriority()));
    }

    public void StartLoadSong(AudioComponentSong aSong)
    {
        aSong.LoadData();
        mCurrentLoadingSong = aSong;
    }

    /// <summary>First thing of every frame: goes on to the next song when one is there.</summary>
    public void UpdateLoadingList()
    {
        if (mCurrentLoadingSong is not { } loading || mLoadingSongList.Count == 0 || !loading.SongIsLoaded())
            return;
        mLoadingSongList.Remove(loading);
        StartNextSong();
    }

    /// <summary>While this is false for priority 1, the game waits: a level begins with its music.</summary>
    public bool AllPrioritySongsAreLoaded(int aPriority)
    {
        mCurrentLoadingSong?.LoadData();
        return mLoadingSongList.Count == 0 || mLoadingSongList[0].GetLoadingPriority() < aPriority;
    }

    public bool AllSongsAreLoaded() => mLoadingSongList.Count == 0;

    public bool CurrentSongIsLoaded() => !mSongs.TryGetValue(mCurrentSongPlaying, out var song) || song.SongIsLoaded();

    public bool HasFinishedLoadingSong() =>
        mCurrentSongPlaying == "" || (mSongs.TryGetValue(mCurrentSongPlaying, out var song) && song.SongIsLoaded());

    public string GetDefaultSong(string aScene) => DefaultSongs.Find(aScene, GameManager.GetLevelChapter, GameManager.GetLevelNumber);

    public string GetDefaultLevelSong() => GetDefaultSong(mGameManager.mCurrentLevelName);

    public void PlaySong(string aSong)
    {
        mHasToPlayLevelSong = false;
        if (aSong != mCurrentSongPlaying)
            PlaySongAtTime(aSong, 0);
    }

    public void PlaySongFadeIn(string aSong)
    {
        mHasToPlayLevelSong = false;
        if (aSong != mCurrentSongPlaying)
            PlaySongFadeInAtTime(aSong, 0);
    }

    /// <summary>Also starts the current song anew. A song that is not there stops the music.</summary>
    public void PlaySongAtTime(string aSong, float aStartTime)
    {
        mHasToPlayLevelSong = false;
        StopSong();
        StartSong(aSong, aStartTime, false);
    }

    /// <summary>A song that is not there leaves the music as it is.</summary>
    public void PlaySongFadeInAtTime(string aSong, float aStartTime)
    {
        mHasToPlayLevelSong = false;
        if (!mSongs.ContainsKey(aSong))
            return;
        StopSong();
        StartSong(aSong, aStartTime, true);
    }

    public void StopSong()
    {
        CurrentSong?.Stop();
        mCurrentSongPlaying = "";
    }

    public void PauseSong() => CurrentSong?.Pause();

    public void ContinueSong() => CurrentSong?.Unpause();

    public void FadeOutSong()
    {
        CurrentSong?.Unpause();
        CurrentSong?.FadeOut();
        mCurrentSongPlaying = "";
    }

    public void FadeOutSongSlow()
    {
        CurrentSong?.FadeOutSlow();
        mCurrentSongPlaying = "";
    }

    public bool SongIsFadingIn() => CurrentSong?.IsFadingIn() ?? false;

    public bool SongIsFadingOut() => CurrentSong?.IsFadingOut() ?? false;

    public string GetCurrentSongPlaying() => mCurrentSongPlaying;

    public void DoFadeOutIfSongChangesNextLevel(string aNextLevel)
    {
        if (GetDefaultSong(aNextLevel) != mCurrentSongPlaying)
            FadeOutSong();
    }

    /// <summary>
    /// The song stays paused through the coming reset and goes on after it. What a scene has made of the music goes with the scene.
    /// </summary>
    public void SetPauseSongAndUnPauseWhenReseted()
    {
        mHasToPlayLevelSongOnceReseted = true;
        mHasResetedLevel = false;
        mSongToUnPauseWhenReset = mCurrentSongPlaying;
        CurrentSong?.SetDoNotUnPause(true);
    }

    private AudioComponentSong? CurrentSong => mSongs.GetValueOrDefault(mCurrentSongPlaying);

    private static string GetSongName(string aSong)
    {
        var prefix = aSong.LastIndexOf("SongPrefab-", StringComparison.Ordinal);
        return prefix < 0 ? aSong : Path.ChangeExtension(aSong[(prefix + "SongPrefab-".Length)..], null);
    }

    private void StartSong(string aSong, float aStartTime, bool aFadeIn)
    {
        if (!mSongs.TryGetValue(aSong, out var song))
            return;
        song.SetRelativeVolume(Math.Clamp(GetRealMusicVolume(), 0, 1));
        song.PlayAtStartTime(null, aFadeIn, aStartTime);
        mCurrentSongPlaying = aSong;
    }

    private void StartNextSong()
    {
        mCurrentLoadingSong = null;
        if (mLoadingSongList.Count > 0)
            StartLoadSong(mLoadingSongList[0]);
    }

    private void ArmLevelSong()
    {
        mDefaultLevelSong = GetDefaultLevelSong();
        LoadSong(mDefaultLevelSong, 1);
        mHasToPlayLevelSong = true;
    }

    private void UnloadSongsExcept(string aSong)
    {
        foreach (var name in mSongs.Keys.Where(name => name != aSong).ToArray())
            UnLoadSong(name);
    }

    private void ResumeSongAfterReset()
    {
        if (!mHasResetedLevel || !mHasToPlayLevelSongOnceReseted || mGameManager.IsResetLevelCutsceneFrames())
            return;
        mHasToPlayLevelSongOnceReseted = false;
        mSongs.GetValueOrDefault(mSongToUnPauseWhenReset)?.SetDoNotUnPause(false);
        // Otherwise a script has already chosen another.
        if (mSongToUnPauseWhenReset == mCurrentSongPlaying)
        {
            PlaySong(mDefaultLevelSong);
            ContinueSong();
        }
        mSongToUnPauseWhenReset = "";
    }
}
