namespace NightShift.Game;

/// <summary>What one gamepad steers. Here a pad steers nothing of its own.</summary>
public class GamePadPlayer
{
    private LogicInGame? mWhoToControl;

    public GamePadPlayer(int aGamePadNumber) { }

    public void SetWhoToControl(LogicInGame? aWhoToControl) { }

    public LogicInGame? GetWhoToControl() => mWhoToControl;

    public void ResetWhoToControl() => mWhoToControl = null;

    public void UpdateGamePadPosition() { }

    public void DoGameAction(EGameAction aAction) { }
}
