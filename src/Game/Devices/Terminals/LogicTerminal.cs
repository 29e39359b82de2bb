namespace NightShift.Game;

/// <summary>A terminal with its puzzle.</summary>
[Placeholder]
public partial class LogicTerminal : LogicConnectable
{
    public static bool mHasActivatedTerminalWithItsHudThisLevel;
    public static bool mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel;

    public bool mVavoveHasTurnedAfterConnect;

    public HudElement? GetPuzzleBackground() => null;

    public void ForceStartPuzzleState() { }

    public bool mHasToEndPuzzle;

    public bool IsDoingPuzzle() => false;

    public bool IsShocked() => false;

    public bool IsCrashedOrNotAvailable() => false;

    public bool VavoveIsInFrontAndNotDoingPuzzle() => false;

    public bool VavoveIsInValidTileForPressA() => false;

    public bool IsActivatedOnReach() => false;

    /// <summary>Sends the intern there; the terminal works when it arrives.</summary>
    public void SetActivateWhenReached(bool aIsPressed) { }

    public void SetHasTurnedAfterConnect() => mVavoveHasTurnedAfterConnect = true;

    public void CancelHasTurnedAfterConnect() => mVavoveHasTurnedAfterConnect = false;

    public void ShowButton() { }

    public void HideButton() { }

    public void TryMovePuzzlePiece(Orientation8 aDirection) { }
}
