/*
 * Passes script commands for swarms on to the addressed LogicParvus. The [For] mark and the class
 * of the first parameter decide which objects a command fits; CommandHandlers finds the methods by
 * name.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Commands for swarms.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Parvus)]
    public static void BlockDisperse(LogicParvus target) => target.BlockDisperse();

    [For(InGameType.Parvus)]
    public static void ForceIdle(LogicParvus target) => target.ForceIdle();

    [For(InGameType.Parvus)]
    public static void Disperse(LogicParvus target) => target.Disperse();

    [For(InGameType.Parvus)]
    public static bool IsInIdle(LogicParvus target) => target.IsInIdle();

    [For(InGameType.Parvus)]
    public static bool IsExcited(LogicParvus target) => target.IsExcited();

    [For(InGameType.Parvus)]
    public static bool CanSee(LogicParvus target, LogicInGame whom) => target.CanSee(whom);

    [For(InGameType.Parvus)]
    public static bool HasAnyObstacle(LogicParvus target, LogicInGame place)
    {
        // The error is logged and flagged, but the call goes on: the swarm is still asked, and its
        // answer is returned.
        if (place.mType != InGameType.Node)
        {
            Log.Error(" Error Function  HasAnyObstacle Only works with node parameter");
            mFunctionCaller.SetError();
        }
        return target.HasAnyObstacle(place);
    }

    /// <summary>
    /// Has no target parameter, so it runs without an addressed object and goes through the game
    /// manager.
    /// </summary>
    public static void DisperseParvus() => mGameManager.DisperseParvusSlow();
}
