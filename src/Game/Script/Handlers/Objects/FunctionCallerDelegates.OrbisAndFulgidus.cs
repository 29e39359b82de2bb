namespace NightShift.Game;

// Questions for the fish that is a ball, and for the electric one.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Orbis)]
    public static bool IsFish(LogicOrbis target) => target.IsFish();

    [For(InGameType.Orbis)]
    public static bool IsInBall(LogicOrbis target) => target.IsInBall();

    [For(InGameType.Fulgidus)]
    public static bool IsShocked(LogicFulgidus target) => target.IsShocked();

    [For(InGameType.Fulgidus)]
    public static bool IsFollowing(LogicFulgidus target, LogicInGame other) => target.IsFollowing(other);
}
