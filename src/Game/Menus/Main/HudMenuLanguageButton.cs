namespace NightShift.Game;

/// <summary>Opens the list of languages.</summary>
public class HudMenuLanguageButton : HudSpriteButton
{
    public override void DoButtonAction() => mGameManager.SetGameState(GameState.OptionsLanguage);
}
