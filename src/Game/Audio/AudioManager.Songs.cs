namespace NightShift.Game;

// Songs.
public partial class AudioManager
{
    public void LoadSong(string aSong, int aPriority) { }
    public bool UnLoadSong(string aSong) => false;
    public void UpdateLoadingList() { }
    public bool AllPrioritySongsAreLoaded(int aPriority) => true;
    public bool AllSongsAreLoaded() => true;
    public bool CurrentSongIsLoaded() => true;
    public bool HasFinishedLoadingSong() => true;
    public string GetDefaultSong(string aScene) => "";
    public string GetDefaultLevelSong() => "";
    public void PlaySong(string aSong) { }
    public void PlaySongAtTime(string aSong, float aStartTime) { }
    public void PlaySongFadeIn(string aSong) { }
    public void PlaySongFadeInAtTime(string aSong, float aStartTime) { }
    public void StopSong() { }
    public void PauseSong() { }
    public void ContinueSong() { }
    public void FadeOutSong() { }
    public void FadeOutSongSlow() { }
    public bool SongIsFadingIn() => false;
    public bool SongIsFadingOut() => false;
    public string GetCurrentSongPlaying() => "";
    public void DoFadeOutIfSongChangesNextLevel(string aNextLevel) { }
    public void SetPauseSongAndUnPauseWhenReseted() { }
}
