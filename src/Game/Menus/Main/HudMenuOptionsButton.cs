namespace NightShift.Game;

/// <summary>Opens the options from the main menu.</summary>
public class HudMenuOptionsButton : HudSpriteButton
{
    public override void DoButtonAction() => mGameManager.SetGameState(GameState.Options);
}
