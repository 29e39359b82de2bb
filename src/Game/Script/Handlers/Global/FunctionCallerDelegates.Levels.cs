/*
 * Moves the game between checkpoints, levels, cutscene and play, mostly by handing the call to
 * mGameManager. Loading and resetting are started by one command and followed by polling
 * HasFinishedLoadingLevel or HasFinishedFade. Pausing without the menu also changes
 * mLuaModule.mIgnorePause, which is shared with the script flow commands.
 */
namespace NightShift.Game;

// Checkpoints, deaths, levels, screens and pauses.
public static partial class FunctionCallerDelegates
{
    public static void SetCheckpoint(LogicInGame place, string script) => mGameManager.SetCheckpoint(place, script);

    public static void ReturnToLastCheckpoint() => mGameManager.ReturnToLastCheckpoint();

    public static void SetResetLevelExtraTime(float seconds) => mGameManager.SetResetLevelExtraTime(seconds);

    public static void BlockResetLevel() => mGameManager.BlockResetLevel();

    public static void UnblockResetLevel() => mGameManager.UnblockResetLevel();

    public static void UnDie() => mGameManager.UnDie();

    public static void CancelCheckpointElevator() => mGameManager.CancelCheckpointElevator();

    public static void CheckpointElevatorUp() => mGameManager.CheckpointElevatorUp();

    public static void CheckpointElevatorDown() => mGameManager.CheckpointElevatorDown();

    public static void CheckpointElevatorLeft() => mGameManager.CheckpointElevatorLeft();

    public static void CheckpointElevatorRight() => mGameManager.CheckpointElevatorRight();

    public static void CancelCheckpointNotification() => mGameManager.CancelCheckpointNotification();

    /// <summary>
    /// Answers an object of the level, not coordinates, and may be null. GetPosition turns it into
    /// a point, so test for null before passing it on.
    /// </summary>
    public static LogicInGame? GetLastDeadVavovePosition() => mGameManager.GetLastDeadVavovePosition();

    public static void SaveAranea() => mGameManager.SaveAranea();

    public static void LoadNextLevel() => mGameManager.LoadNextLevel();

    public static void LoadNextLevelAlternative() => mGameManager.LoadNextLevelAlternative();

    public static void LoadLevel(string level) => mGameManager.LoadLevelLUA(level);

    public static bool HasFinishedLoadingLevel() => mGameManager.HasFinishedLoadingLevel();

    /// <summary>
    /// Reports that no level reset or load is under way. It does not ask about fades started with
    /// DoFadeOutEffect or DoFadeInEffect.
    /// </summary>
    public static bool HasFinishedFade() => mGameManager.IsNotResetingOrLoadingNextLevel();

    public static void SetGameStatePlaying() => mGameManager.SetGameStatePlaying();

    public static void SetGameStateCutscene() => mGameManager.SetGameStateCutscene();

    /// <summary>
    /// The flag is set before the game pauses, so that scripts are already exempt when the pause
    /// begins. Otherwise the script that paused the game could be held too and not reach
    /// UnPauseWithoutMenu.
    /// </summary>
    public static void PauseWithoutMenu()
    {
        mLuaModule.mIgnorePause = true;
        mGameManager.PauseWithoutMenu(false);
    }

    /// <summary>
    /// Clears the flag without regard to who set it, so an exemption from
    /// LUAScriptsStartIgnorePause ends here too.
    /// </summary>
    public static void UnPauseWithoutMenu()
    {
        mLuaModule.mIgnorePause = false;
        mGameManager.UnPauseWithoutMenu();
    }

    public static void ShowTimeMessage() => mGameManager.ShowTimeMessage();

    public static void HideTimeMessage() => mGameManager.HideTimeMessage();

    public static void StartHidePause() => mLuaModule.StartHidePause();

    public static void ForceHidePause() => mLuaModule.ForceHidePause();

    public static void EndHidePause() => mLuaModule.EndHidePause();
}
