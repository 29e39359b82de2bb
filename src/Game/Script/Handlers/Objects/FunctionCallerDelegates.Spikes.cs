namespace NightShift.Game;

// Commands for spike traps.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Pincho)]
    public static void ForceCrash(LogicPincho target) => target.ForceCrash();
}
