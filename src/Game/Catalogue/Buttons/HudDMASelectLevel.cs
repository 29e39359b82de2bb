namespace NightShift.Game;

/// <summary>A text that opens the list of levels.</summary>
public class HudDMASelectLevel : HudActingTextButton
{
    protected override void Act() => mGameManager.SetGameState(GameState.SelectLevel);
}
