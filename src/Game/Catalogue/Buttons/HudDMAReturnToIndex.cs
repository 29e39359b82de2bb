namespace NightShift.Game;

/// <summary>A text that opens the catalogue.</summary>
public class HudDMAReturnToIndex : HudActingTextButton
{
    protected override void Act() => mGameManager.SetGameState(GameState.PauseDMA);
}
