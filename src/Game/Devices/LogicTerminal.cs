/*
 * Keeps two static flags that all terminals share, and so outlive any one of them, beside one flag
 * for each terminal.
 */
namespace NightShift.Game;

/// <summary>A terminal with its puzzle.</summary>
public partial class LogicTerminal : LogicConnectable
{
    public static bool mHasActivatedTerminalWithItsHudThisLevel;
    public static bool mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel;

    public bool mVavoveHasTurnedAfterConnect;

    public HudElement? GetPuzzleBackground() => null;

    public void ForceStartPuzzleState() { }
}
