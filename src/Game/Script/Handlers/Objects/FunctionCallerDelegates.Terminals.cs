/*
 * Lets scripts operate terminals, force their state and ask about their puzzles. Most methods only
 * forward to the addressed terminal; the two that use it also play the button sound. The last two
 * address nobody and change a setting of the HUD. Holding, the click permission and the HUD
 * setting are each opened by one command and closed by another, so a script that is cut short
 * between them leaves them open.
 */
namespace NightShift.Game;

// Commands for terminals and their puzzles.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// The sound is played here, not left to the script, and follows once the terminal has taken
    /// the use.
    /// </summary>
    [For(InGameType.Terminal)]
    public static void UseTerminal(LogicTerminal target)
    {
        target.UseTerminal();
        mAudioManager.PlayFx("FxButton");
    }

    /// <summary>
    /// Begins a hold that EndUseTerminalAndHold ends; only the beginning plays the sound here.
    /// </summary>
    [For(InGameType.Terminal)]
    public static void UseTerminalAndHold(LogicTerminal target)
    {
        target.UseTerminalAndHold();
        mAudioManager.PlayFx("FxButton");
    }

    [For(InGameType.Terminal)]
    public static void EndUseTerminalAndHold(LogicTerminal target) => target.EndUseTerminalAndHold();

    /// <summary>
    /// Stays tied to the addressed terminal, so the cancelling command has to address the same one.
    /// </summary>
    [For(InGameType.Terminal)]
    public static void AllowHudElementClickEvenIfControlDisabled(LogicTerminal target) =>
        target.AllowHudElementClickEvenIfControlDisabled();

    [For(InGameType.Terminal)]
    public static void CancelAllowHudElementClickEvenIfControlDisabled(LogicTerminal target) =>
        target.CancelAllowHudElementClickEvenIfControlDisabled();

    [For(InGameType.Terminal)]
    public static void SetActive(LogicTerminal target) => target.SetActive();

    [For(InGameType.Terminal)]
    public static void SetNotActive(LogicTerminal target) => target.SetNotActive();

    [For(InGameType.Terminal)]
    public static void SetSpoiled(LogicTerminal target) => target.SetSpoiled();

    [For(InGameType.Terminal)]
    public static void ForcePuzzleSolved(LogicTerminal target) => target.ForcePuzzleSolved();

    [For(InGameType.Terminal)]
    public static void Crash(LogicTerminal target) => target.Crash();

    /// <summary>
    /// Spike traps have a ForceCrash too; the addressed object's class decides which one runs.
    /// </summary>
    [For(InGameType.Terminal)]
    public static void ForceCrash(LogicTerminal target) => target.ForceCrash();

    [For(InGameType.Terminal)]
    public static void ShowSmoke(LogicTerminal target) => target.ShowSmoke();

    [For(InGameType.Terminal)]
    public static void HideSmoke(LogicTerminal target) => target.HideSmoke();

    [For(InGameType.Terminal)]
    public static bool IsConnected(LogicTerminal target) => target.IsConnected();

    [For(InGameType.Terminal)]
    public static bool HasSolvedPuzzle(LogicTerminal target) => target.HasSolvedPuzzle();

    [For(InGameType.Terminal)]
    public static bool IsHiddenPuzzleSolved(LogicTerminal target) => target.IsHiddenPuzzleSolved();

    [For(InGameType.Terminal)]
    public static bool IsDestroyed(LogicTerminal target) => target.IsDestroyed();

    /// <summary>
    /// Here the terminal is the target and the thing is argument 0.
    /// </summary>
    [For(InGameType.Terminal)]
    public static bool IsInValidTile(LogicTerminal target, LogicInGame thing) => target.IsInValidTile(thing);

    [For(InGameType.Terminal)]
    public static bool NumberOfMovementsUnderOrEqual(LogicTerminal target, int moves) => target.NumberOfMovementsUnderOrEqual(moves);

    /// <summary>
    /// Takes no target: the flag belongs to the HUD manager and holds whatever terminal is in use,
    /// until the End command clears it.
    /// </summary>
    public static void StartAvoidIgnoreTerminalWhenControllingFire() =>
        HudManager.GetInstance().SetAvoidIgnoreTerminalWhenControllingFire(true);

    public static void EndAvoidIgnoreTerminalWhenControllingFire() =>
        HudManager.GetInstance().SetAvoidIgnoreTerminalWhenControllingFire(false);
}
