namespace NightShift.Game;

// Commands for the scene at the end of a level, and for items.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.LogroCutscene)]
    public static void Activate(LogicLogroCutscene target) => target.Activate();

    [For(InGameType.LogroCutscene)]
    public static bool HasFinished(LogicLogroCutscene target) => target.HasFinished();

    [For(InGameType.Item, IgnoredByOthers = true)]
    public static bool HasGotItem(LogicItem target) => target.HasGotItem();

    public static bool TotalLogros(int tier) => LogrosModule.GetInstance().TotalLogros(tier);
}
