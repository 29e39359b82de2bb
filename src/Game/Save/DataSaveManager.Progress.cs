namespace NightShift.Game;

// What happened in the story, the achievements, and how much of the game is done.
public sealed partial class DataSaveManager
{
    private const string NormalEnd = "NormalEnd";
    private const string RealEnd = "RealEnd";

    private readonly HashSet<string> mCurrentLevelEvents = [];

    /// <summary>For the rest of the level. True when it is news.</summary>
    public bool SetGameEventHappened(string aEvent) => mCurrentLevelEvents.Add(aEvent);

    /// <summary>For good. True when it is news.</summary>
    public bool SetGameEventPersistentHappened(string aEvent) => Current?.Events.Add(aEvent) == true;

    public bool GameEventHappened(string aEvent) =>
        mCurrentLevelEvents.Contains(aEvent) || Current?.Events.Contains(aEvent) == true;

    /// <summary>Forgets what is remembered for good, else what the level remembers; never both at once.</summary>
    public bool RemoveGameEventHappened(string aEvent) =>
        Current?.Events.Remove(aEvent) == true || mCurrentLevelEvents.Remove(aEvent);

    public void ClearAllGameData() => mCurrentLevelEvents.Clear();

    public void UnlockLogro(string aId) => Change(profile => profile.LogrosStatus[aId] = true);

    public bool IsLogroUnlock(string aId) => Current?.LogrosStatus.GetValueOrDefault(aId) == true;

    /// <summary>Every level may be tried at any time.</summary>
    public bool IsLevelUnlocked(int aChapter, int aLevel) => true;

    public bool IsLevelCompleted(int aChapter, int aLevel) =>
        aChapter < GetMaxChapter() || (aChapter == GetMaxChapter() && aLevel < GetMaxLevel());

    public bool IsGameCompleted() => GetPercentageWithoutExtras() >= 100;

    /// <summary>How much of the story is done.</summary>
    public float GetPercentageWithoutExtras(int aMaxChapter, int aMaxLevel, bool aNormalEnd)
    {
        var chapter = GameManager.IsDLC ? aMaxChapter - 5 : aMaxChapter;
        var done = mLevelPercInc * (Math.Min(HighestLevelNumber, aMaxLevel) - 1) + mChapterPercInc * (chapter - 1);
        // The last level counts only once the end has been seen.
        var lastStep = GameManager.IsDLC ? 2.5f : 1;
        var isLastLevel = MathF.Abs(done - (100 - lastStep)) <= 0.000001f * 100;
        return aNormalEnd && isLastLevel ? done + lastStep : done;
    }

    /// <summary>How many of the achievements are known.</summary>
    public float GetPercentageOfExtras(int aLogrosCount, int aNumLogros) =>
        aNumLogros < 1 ? 0 : aLogrosCount / (float)aNumLogros * 100;

    /// <summary>Up to 100, and 101 for whoever saw the real end as well.</summary>
    public int GetPercentage(int aMaxChapter, int aMaxLevel, int aLogrosCount, int aNumLogros, bool aNormalEnd, bool aRealEnd)
    {
        var done = (int)MathF.Floor(
            GetPercentageOfExtras(aLogrosCount, aNumLogros) * 0.5f + GetPercentageWithoutExtras(aMaxChapter, aMaxLevel, aNormalEnd) * 0.5f);
        return done == 100 && aRealEnd ? 101 : done;
    }

    public float GetPercentageWithoutExtras()
    {
        if (IsAllUnlocked)
            return 100;
        return Current is { } profile
            ? GetPercentageWithoutExtras(profile.MaxChapter, profile.MaxLevel, GameEventHappened(NormalEnd))
            : 0;
    }

    public float GetPercentageOfExtras() =>
        Current is { } profile ? GetPercentageOfExtras(profile.LogrosStatus.Count, LogrosModule.GetInstance().mNumLogros) : 0;

    public int GetPercentage()
    {
        if (IsAllUnlocked)
            return 101;
        return Current is { Valid: true } profile
            ? GetPercentage(
                profile.MaxChapter, profile.MaxLevel, profile.LogrosStatus.Count, LogrosModule.GetInstance().mNumLogros,
                GameEventHappened(NormalEnd), GameEventHappened(RealEnd))
            : 0;
    }

    public float GetPercentageWithoutExtras(int aProfileNum)
    {
        var profile = mData[aProfileNum];
        return GetPercentageWithoutExtras(profile.MaxChapter, profile.MaxLevel, profile.Events.Contains(NormalEnd));
    }

    public float GetPercentageOfExtras(int aProfileNum) =>
        GetPercentageOfExtras(mData[aProfileNum].LogrosStatus.Count, LogrosModule.GetInstance().mNumLogros);

    /// <summary>For the list of profiles. Here the real end counts before rounding, so it may show one more than the selected profile's.</summary>
    public int GetPercentage(int aProfileNum)
    {
        var profile = mData[aProfileNum];
        if (!profile.Valid)
            return 0;
        var realEnd = profile.Events.Contains(RealEnd) ? 1 : 0;
        return (int)MathF.Floor(GetPercentageOfExtras(aProfileNum) * 0.5f + GetPercentageWithoutExtras(aProfileNum) * 0.5f + realEnd);
    }

    // A file from elsewhere may name levels that this game lacks: then the last one before them counts.
    private static void KeepToTable(SProfileData profile)
    {
        var places = GameDataLoaderModule.GetInstance().GetLevelInfoData().Values
            .Select(static level => (level.mChapter, level.mLevelNumber)).Order().ToList();
        if (places.Count == 0)
            return;
        var reached = places.FindLastIndex(place => place.CompareTo((profile.MaxChapter, profile.MaxLevel)) <= 0);
        (profile.MaxChapter, profile.MaxLevel) = places[Math.Max(0, reached)];
        if (GameManager.GetLevelChapter(profile.LastLevelPlayed) < 0)
            profile.LastLevelPlayed = GameManager.GetLevelName(profile.MaxChapter, profile.MaxLevel, -1);
    }

    /// <summary>The setting for those who test the end of the game.</summary>
    internal static bool IsAllUnlocked => GameManager.GetInstance()?.ForceAllDMAToUnlockText == 3;
}
