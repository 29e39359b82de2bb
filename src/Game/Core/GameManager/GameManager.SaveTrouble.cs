namespace NightShift.Game;

// Saves fail in the middle of level changes, where nothing can be shown. So the player is told at the next quiet moment.
public partial class GameManager
{
    private bool mHasToldOfFailedSave;

    private void UpdateSaveTrouble()
    {
        if (mDataSaveManager.HasLostProfile && IsQuietMainMenu())
            TellOfLostProfile();
        else if (mDataSaveManager.HasLostSettings && IsQuietMainMenu())
            TellOfLostSettings();
        else if (mDataSaveManager.HasFailedToSave && !mHasToldOfFailedSave && IsQuietMoment())
            TellOfFailedSave();
    }

    private void TellOfLostProfile()
    {
        mDataSaveManager.HasLostProfile = false;
        TellOfLoss("ProfileLost");
    }

    private void TellOfLostSettings()
    {
        mDataSaveManager.HasLostSettings = false;
        TellOfLoss("SettingsLost");
    }

    private void TellOfLoss(string textId)
    {
        StartGameStateConfirmation(static () => { }, "Confirmation", textId, aMustUnstack: true, aConfirmationCancel: null, aIsSkipVideo: false);
        mHudManager.DeactivateHudElement("ButtonAccept");
        mHudManager.DeactivateHudElement("ButtonCancel");
        mHudManager.ActivateHudElement("ButtonUnderstood");
        mHudManager.SetFocus(mHudManager.GetHudElement("ButtonUnderstood"), true);
        mDataSaveManager.SaveGame();
    }

    private void TellOfFailedSave()
    {
        mHasToldOfFailedSave = true;
        if (GetCurrentGameState() == GameState.Playing)
            DoGameAction(EGameAction.Pause);
        mGameStateModule.SetNextConfirmationStateIsSureOrLater();
        StartGameStateConfirmation(SaveAgain, "Confirmation", "SaveFailed", aMustUnstack: true, aConfirmationCancel: null, aIsSkipVideo: false);
    }

    private bool IsQuietMainMenu() => GetCurrentGameState() == GameState.MainMenu && IsQuietMoment();

    private bool IsQuietMoment() =>
        IsNotResetingOrLoadingNextLevel() && !mIsDoingFadeToGame && GetHasGameStateAtThisLevel(GameState.Confirmation)
        && GetCurrentGameState() switch
        {
            GameState.MainMenu or GameState.Options or GameState.PauseLogros => true,
            GameState.Playing => mTimeSinceDisableControl >= 1 && mCanControlMainPlayer && !mGamePaused && !IsVideoPlaying()
                && GetHasGameStateAtThisLevel(GameState.PauseLogros),
            _ => false,
        };

    // Who asks for another try has to hear how it went.
    private void SaveAgain()
    {
        mHasToldOfFailedSave = false;
        mDataSaveManager.SaveGame();
    }
}
