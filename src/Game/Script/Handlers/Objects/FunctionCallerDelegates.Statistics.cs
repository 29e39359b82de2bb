/*
 * Answers script questions about play time, progress and deaths, mostly from the StatsModule
 * singleton. None of these methods has a parameter beyond the command's arguments, so they run
 * without an addressed object.
 */
namespace NightShift.Game;

// Questions about the player's record, and about the game itself.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// The only one here that changes something; it goes to the save data, not to the statistics.
    /// </summary>
    public static void UpdateStartDate() => DataSaveManager.GetInstance().UpdateStartDate();

    public static bool IsLevelCompleted(int level) => StatsModule.GetInstance().IsLevelCompleted(level);

    public static bool IsPercentageDone(int percentage) => StatsModule.GetInstance().IsPercentageDone(percentage);

    public static string GetPlayTime() => StatsModule.GetInstance().GetPlayTime();

    public static int GetInternDeaths() => StatsModule.GetInstance().GetInternDeaths();

    public static int GetSagittaDeaths() => StatsModule.GetInstance().GetSagittaDeaths();

    public static int GetOsculumDeaths() => StatsModule.GetInstance().GetOsculumDeaths();

    public static int GetFuraxDeaths() => StatsModule.GetInstance().GetFuraxDeaths();

    public static int GetSoldierDeaths() => StatsModule.GetInstance().GetSoldierDeaths();

    public static bool IsInShowCase() => StatsModule.GetInstance().IsInShowCase();

    /// <summary>
    /// A constant: a script branch that depends on it never runs.
    /// </summary>
    public static bool IsNintendoSwitch() => false;

    public static bool IsSteam() => GameManager.IsSteam;

    public static bool IsDLC() => GameManager.IsDLC;
}
