using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Counts time and deaths of the scene that is on; at its end they join the profile's totals.</summary>
public sealed class StatsModule
{
    private static StatsModule? sInstance;

    private DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();
    private float mCounter;
    private int mInternDeaths;
    private int mSagittaDeaths;
    private int mOsculumDeaths;
    private int mFuraxDeaths;
    private int mSoldierDeaths;

    public static StatsModule GetInstance() => sInstance ??= new StatsModule();

    public void Initialize() => mDataSaveManager = DataSaveManager.GetInstance();

    public void OnStartLevel()
    {
        mCounter = 0;
        mInternDeaths = mSagittaDeaths = mOsculumDeaths = mFuraxDeaths = mSoldierDeaths = 0;
    }

    /// <summary>A reset is part of the scene: nothing is forgotten.</summary>
    public void ResetLevel() { }

    public void Update() => mCounter += Time.Delta;

    public void OnEndLevel()
    {
        mDataSaveManager.AddPlayTime(mCounter);
        mDataSaveManager.AddInternDeaths(mInternDeaths);
        mDataSaveManager.AddSagittaDeaths(mSagittaDeaths);
        mDataSaveManager.AddOsculumDeaths(mOsculumDeaths);
        mDataSaveManager.AddFuraxDeaths(mFuraxDeaths);
        mDataSaveManager.AddSoldierDeaths(mSoldierDeaths);
    }

    /// <summary>The level is won: what is told after it counts it too.</summary>
    public void Book()
    {
        OnEndLevel();
        OnStartLevel();
    }

    /// <summary>Seconds since the scene started, or since it was won.</summary>
    public float GetCurrentCounter() => mCounter;

    public void AddInternDeath() => mInternDeaths++;

    public void AddSagittaDeath() => mSagittaDeaths++;

    public void AddOsculumDeath() => mOsculumDeaths++;

    public void AddFuraxDeath() => mFuraxDeaths++;

    public void AddSoldierDeath() => mSoldierDeaths++;

    // The totals know nothing of the scene that is on.

    public int GetInternDeaths() => mDataSaveManager.GetInternDeaths();

    public int GetSagittaDeaths() => mDataSaveManager.GetSagittaDeaths();

    public int GetOsculumDeaths() => mDataSaveManager.GetOsculumDeaths();

    public int GetFuraxDeaths() => mDataSaveManager.GetFuraxDeaths();

    public int GetSoldierDeaths() => mDataSaveManager.GetSoldierDeaths();

    /// <summary>"01:30" after an hour and a half.</summary>
    public string GetPlayTime() => $"{(int)PlayTime.TotalHours:00}:{PlayTime.Minutes:00}";

    public string GetPlayHours() => Text((int)PlayTime.TotalHours);

    public string GetPlayMinutes() => Text(PlayTime.Minutes);

    private TimeSpan PlayTime => TimeSpan.FromMilliseconds(Math.Round(mDataSaveManager.GetPlayTime() * 3_600_000.0));

    /// <summary>Levels are counted through all chapters here.</summary>
    public bool IsLevelCompleted(int aLevel)
    {
        if (DataSaveManager.IsAllUnlocked)
            return true;
        var chapter = mDataSaveManager.GetMaxChapter();
        var reached = mDataSaveManager.GetMaxLevel();
        if (!GameManager.IsDLC)
            return aLevel < reached + 20 * (chapter - 1);
        var offset = (chapter - 5) switch { 2 => 18, 3 => 36, _ => 0 };
        return mDataSaveManager.IsGameCompleted() || aLevel < reached + offset;
    }

    public bool IsPercentageDone(int aPercentage) =>
        DataSaveManager.IsAllUnlocked || mDataSaveManager.GetPercentage() >= aPercentage;

    public bool IsInShowCase() => GameManager.GetInstance()?.mIsOnShowCaseMode == true;

    /// <summary>What dialogs put in the place of a tag.</summary>
    public string GetDataByTag(string lTagData)
    {
        var start = mDataSaveManager.GetStartDate();
        return lTagData switch
        {
            "StartYear" => Text(start.Year),
            // The story plays far from now; how far depends on IsDLC, not on the tag.
            "StartYearPlus1000" or "StartYearPlus6000" => Text(start.Year + (GameManager.IsDLC ? 6000 : 1000)),
            "StartMonth" => Text(start.Month),
            "StartMonthName" => start.ToString("MMMM", Culture).ToLower(Culture),
            "StartDay" => Text(start.Day),
            "StartClock" => start.ToString("HH:mm", Culture),
            "PlayTime" => GetPlayTime(),
            "PlayHours" => GetPlayHours(),
            "PlayMinutes" => GetPlayMinutes(),
            "InternDeaths" => Text(GetInternDeaths()),
            "SagittaDeaths" => Text(GetSagittaDeaths()),
            "OsculumDeaths" => Text(GetOsculumDeaths()),
            "FuraxDeaths" => Text(GetFuraxDeaths()),
            "SoldierDeaths" => Text(GetSoldierDeaths()),
            _ => "",
        };
    }

    private static CultureInfo Culture => TextModule.GetInstance().GetSelectedLanguageCulture();

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
