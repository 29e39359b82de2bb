namespace NightShift.Game;

/// <summary>Opens another screen.</summary>
public class HudChangeGameStateButton : HudSpriteButton
{
    public GameState mGameState;

    public override void DoButtonAction() => mGameManager.SetGameState(mGameState);
}
