namespace NightShift.Game;

/// <summary>A text that opens the achievements.</summary>
public class HudDMAPauseLogros : HudActingTextButton
{
    protected override void Act() => mGameManager.SetGameState(GameState.PauseLogros);
}
