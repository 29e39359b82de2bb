/*
 * Passes script calls on to a LogicBoss, whose own methods do the work and give the answers. Move
 * and SayPhrase return nothing, so IsStopped and HasFinishedPhrase are there for a script to ask
 * about the result.
 */
namespace NightShift.Game;

// Commands for the boss.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Boss, IgnoredByOthers = true)]
    public static void Move(LogicBoss target, LogicInGame place) => target.Move(place);

    [For(InGameType.Boss, IgnoredByOthers = true)]
    public static bool IsStopped(LogicBoss target) => target.IsStopped();

    /// <summary>
    /// Unlike the other boss commands this one does not set IgnoredByOthers; LogicFurax has a Stop
    /// of its own too.
    /// </summary>
    [For(InGameType.Boss)]
    public static void Stop(LogicBoss target) => target.Stop();

    [For(InGameType.Boss, IgnoredByOthers = true)]
    public static void ShowFlames(LogicBoss target) => target.ShowFlames();

    [For(InGameType.Boss, IgnoredByOthers = true)]
    public static void SayPhrase(LogicBoss target, int phrase) => target.SayPhrase(phrase);

    [For(InGameType.Boss, IgnoredByOthers = true)]
    public static bool HasFinishedPhrase(LogicBoss target) => target.HasFinishedPhrase();
}
