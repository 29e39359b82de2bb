namespace NightShift.Game;

/// <summary>Asks, saves and ends the program.</summary>
public class HudMenuQuitButton : HudSpriteButton
{
    public override void DoButtonAction() =>
        mGameManager.StartGameStateConfirmation(mGameManager.SaveAndQuit, "Confirmation", "Quit", true, null, false);
}
