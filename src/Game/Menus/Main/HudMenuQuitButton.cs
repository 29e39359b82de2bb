using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Asks, saves and ends the program.</summary>
public class HudMenuQuitButton : HudSpriteButton
{
    public override void DoButtonAction() =>
        mGameManager.StartGameStateConfirmation(Quit, "Confirmation", "Quit", true, null, false);

    private static void Quit()
    {
        DataSaveManager.GetInstance().SaveGame();
        App.Quit();
    }
}
