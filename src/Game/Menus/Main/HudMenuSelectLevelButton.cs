namespace NightShift.Game;

/// <summary>Opens the list of levels.</summary>
public class HudMenuSelectLevelButton : HudSpriteButton
{
    public override void DoButtonAction() => mGameManager.SetGameState(GameState.SelectLevel);
}
