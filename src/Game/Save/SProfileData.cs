using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One player's game.</summary>
public sealed class SProfileData
{
    /// <summary>The slot holds a profile; a slot that never did is shown as empty.</summary>
    public bool Valid;

    public string LastLevelPlayed = "";
    public int MaxChapter = 1;
    public int MaxLevel = 1;
    public DateTime StartDate = Time.Date;
    public int ParvusPoints;

    /// <summary>In hours.</summary>
    public float PlayTime;

    public int InternDeaths;
    public int SagittaDeaths;
    public int OsculumDeaths;
    public int FuraxDeaths;
    public int SoldierDeaths;

    /// <summary>Achievements by level name, "_" and id.</summary>
    public Dictionary<string, bool> LogrosStatus = [];

    public SOptionsData Options;

    /// <summary>What happened in the story and is remembered for good.</summary>
    public HashSet<string> Events = [];
}
