namespace NightShift.Game;

/// <summary>A minute of squashing insects.</summary>
[Placeholder]
public class GameStateParvusSplasherMinigame : GameStateClass
{
    public void Exit() { }
}
