namespace NightShift.Game;

/// <summary>A missile.</summary>
[Placeholder]
public partial class LogicMissile : LogicInGame
{
    public static int mMissileLaunchCount;
    public static int mMissileLaunchCountAtReset;
}
