namespace NightShift.Game;

/// <summary>Opens the options from the pause menu.</summary>
public class HudPauseSettingsButton : HudSpriteButton
{
    public override void Initialize()
    {
        manipulateButtonName = false;
        base.Initialize();
    }

    public override void DoButtonAction() => mGameManager.SetGameState(GameState.Options);
}
