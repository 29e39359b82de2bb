using NightShift.Engine;

namespace NightShift.Game;

// Saves fail in the middle of level changes, where nothing can be shown. So the player is told at the next quiet moment,
// and once more before he quits.
public partial class GameManager
{
    private bool mHasToldOfFailedSave;
    private bool mWantsToQuit;
    private bool mIsAskingToQuit;

    /// <summary>Ends the program, unless the game cannot be saved: then the player is asked whether to try again.</summary>
    public void SaveAndQuit()
    {
        mDataSaveManager.SaveGame();
        mWantsToQuit = mDataSaveManager.HasFailedToSave;
        if (!mWantsToQuit)
            App.Quit();
    }

    /// <summary>The player closes the window. Who does so a second time, instead of answering, has his way.</summary>
    public bool MayClose()
    {
        // The first scene has nothing to save yet.
        if (mWantsToQuit || mIsAskingToQuit || mDataSaveManager is not { HasFailedToSave: true }
            || !mManagerController.GetLevelGameStates().Contains(GameState.Confirmation))
            return true;
        SaveAndQuit();
        return false;
    }

    /// <summary>The system ends the program and leaves no time for questions, but perhaps the disk has room again.</summary>
    private void SaveAtLast()
    {
        if (mDataSaveManager is { HasFailedToSave: true })
            mDataSaveManager.SaveGame();
    }

    private void UpdateSaveTrouble()
    {
        // Another failure after a save that worked is news.
        mHasToldOfFailedSave &= mDataSaveManager.HasFailedToSave;
        // Whoever has left that question, by whatever way, is asked again.
        mIsAskingToQuit &= GetCurrentGameState() == GameState.Confirmation;
        if (mWantsToQuit)
            AskBeforeQuitting();
        else if (mDataSaveManager.HasLostProfile && IsQuietMainMenu())
            TellOfLostProfile();
        else if (mDataSaveManager.HasLostSettings && IsQuietMainMenu())
            TellOfLostSettings();
        else if (mDataSaveManager.HasFailedToSave && !mHasToldOfFailedSave && IsQuietMoment())
            TellOfFailedSave();
    }

    private void AskBeforeQuitting()
    {
        if (!IsNotResetingOrLoadingNextLevel())
            return;
        if (IsDirectoryFilmLarge() || GetCurrentGameState() is GameState.SkipVideo or GameState.Confirmation or GameState.SelectProfile)
        {
            // What would lie over the question, or be taken for it, goes first. So does the screen whose questions start on "No".
            GoBack();
            return;
        }
        if (GetCurrentGameState() is GameState.Playing or GameState.Cutscene)
            GoBack();
        mWantsToQuit = false;
        mIsAskingToQuit = mHasToldOfFailedSave = true;
        StartGameStateConfirmation(SaveAndQuit, "Confirmation", "QuitUnsaved", aMustUnstack: true, App.Quit, aIsSkipVideo: false);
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
