/*
 * Reads and changes single fields of the record that Current picks by the selected slot. The
 * getters fall back to a fixed or current value where Current is null, which is the case while the
 * slot is Global. The setters go through Change and touch only the record in memory, so a new
 * value reaches the file with the next SaveGame; SetParvusPoints calls that itself. Play time is
 * kept in hours but handed in as seconds.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The selected profile's fields. Without a profile the getters answer something harmless and the setters do nothing.
public sealed partial class DataSaveManager
{
    /// <summary>A level that can be loaded, whatever the file said.</summary>
    public string GetLastLevelPlayed() =>
        Current is { } profile && GameManager.GetLevelChapter(profile.LastLevelPlayed) >= 0 ? profile.LastLevelPlayed : mFirstLevelName;

    /// <summary>
    /// A level name that the lookup does not know gives its negative number here, unlike
    /// GetLastLevelPlayed, which then names the first level.
    /// </summary>
    public int GetLastLevelChapter() => Current is { } profile ? GameManager.GetLevelChapter(profile.LastLevelPlayed) : 1;

    public int GetMaxChapter() => Current?.MaxChapter ?? 1;

    public int GetMaxLevel() => Current?.MaxLevel ?? 1;

    public float GetMusicVolume() => Current?.Options.Music ?? 1;

    public float GetEffectsVolume() => Current?.Options.Effects ?? 1;

    public float GetVoicesVolume() => Current?.Options.Voices ?? 1;

    /// <summary>
    /// Only stores the number, unclamped; ApplyOptionsCurrentProfile limits it to 0 to 1 and hands
    /// it to the audio.
    /// </summary>
    public void SetMusicVolume(float volume) => Change(profile => profile.Options.Music = volume);

    public void SetEffectsVolume(float volume) => Change(profile => profile.Options.Effects = volume);

    public void SetVoicesVolume(float volume) => Change(profile => profile.Options.Voices = volume);

    public void SetTVDistance(float distance) => Change(profile => profile.Options.TVDistance = distance);

    public int GetParvusPoints() => Current?.ParvusPoints ?? 0;

    /// <summary>The minigame's high score; saved at once.</summary>
    public void SetParvusPoints(int points)
    {
        // Replaces the old score even with a lower one, so comparing is up to the caller.
        Change(profile => profile.ParvusPoints = points);
        SaveGame();
    }

    public DateTime GetStartDate() => Current?.StartDate ?? Time.Date;

    public void UpdateStartDate() => Change(profile => profile.StartDate = Time.Date);

    /// <summary>In hours.</summary>
    public float GetPlayTime() => Current?.PlayTime ?? 0;

    public void AddPlayTime(float aSeconds) => Change(profile => profile.PlayTime += ToHours(aSeconds));

    public void SetPlayTime(float aSeconds) => Change(profile => profile.PlayTime = ToHours(aSeconds));

    public int GetInternDeaths() => Current?.InternDeaths ?? 0;

    public int GetSagittaDeaths() => Current?.SagittaDeaths ?? 0;

    public int GetOsculumDeaths() => Current?.OsculumDeaths ?? 0;

    public int GetFuraxDeaths() => Current?.FuraxDeaths ?? 0;

    public int GetSoldierDeaths() => Current?.SoldierDeaths ?? 0;

    public void AddInternDeaths(int deaths) => Change(profile => profile.InternDeaths += deaths);

    public void AddSagittaDeaths(int deaths) => Change(profile => profile.SagittaDeaths += deaths);

    public void AddOsculumDeaths(int deaths) => Change(profile => profile.OsculumDeaths += deaths);

    public void AddFuraxDeaths(int deaths) => Change(profile => profile.FuraxDeaths += deaths);

    public void AddSoldierDeaths(int deaths) => Change(profile => profile.SoldierDeaths += deaths);

    public void SetInternDeaths(int deaths) => Change(profile => profile.InternDeaths = deaths);

    public void SetSagittaDeaths(int deaths) => Change(profile => profile.SagittaDeaths = deaths);

    /// <summary>
    /// Hands over the record held in mData, not a copy, so later reads see the change at once.
    /// </summary>
    private void Change(Action<SProfileData> change)
    {
        if (Current is { } profile)
            change(profile);
    }

    /// <summary>
    /// Rounds to whole milliseconds first: 1800 seconds give 0.5, while 0.0004 seconds give 0.
    /// </summary>
    private static float ToHours(float seconds) => (float)TimeSpan.FromMilliseconds(Math.Round(seconds * 1000.0)).TotalHours;
}
