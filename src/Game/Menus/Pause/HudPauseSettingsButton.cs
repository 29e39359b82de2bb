namespace NightShift.Game;

/// <summary>Opens the options from the pause menu.</summary>
public class HudPauseSettingsButton : HudButtonWithOwnCaption
{
    public override void DoButtonAction() => mGameManager.SetGameState(GameState.Options);
}
