/*
 * Remembers the current game state and answers questions about it. SetGameState changes it at
 * once, without asking whether the scene has that state, while a level start and a level reset
 * both return to mLevelStartingState, which must therefore be set beforehand. Load replaces the
 * set of states that GetHasGameStateAtThisLevel consults.
 */
namespace NightShift.Game;

/// <summary>Which screen or mode the game is in.</summary>
public partial class GameStateModule
{
    private static GameStateModule? mInstance;

    public static GameStateModule GetInstance() => mInstance ??= new GameStateModule();

    public delegate void DConfirmation();

    public GameState mCurrentGameState;
    public GameState mLevelStartingState;

    private readonly HashSet<GameState> mStatesInScene = [];

    public void Initialize() { }

    public void Load(List<GameState> statesInScene)
    {
        mStatesInScene.Clear();
        mStatesInScene.UnionWith(statesInScene);
        // Present whatever the scene lists, so GetHasGameStateAtThisLevel says yes to it after
        // every Load.
        mStatesInScene.Add(GameState.Reset);
    }

    public void SetupStateNodes() { }

    public void TryLoadState() => GameManager.GetInstance().mManagerController.LoadingInstruction = 105;

    public void OnStartLevel() => mCurrentGameState = mLevelStartingState;

    public void UpdateGameStateModule() { }

    public void OnEndLevel() { }

    public void ResetLevel() => mCurrentGameState = mLevelStartingState;

    public void ReloadState() { }

    public void SetGameState(GameState newGameState) => mCurrentGameState = newGameState;

    public GameState UnStackState() => mCurrentGameState;

    public bool GetHasGameStateAtThisLevel(GameState aState) => mStatesInScene.Contains(aState);

    public bool IsMenuState() => mCurrentGameState is GameState.MainMenu;

    /// <summary>
    /// Compares by the order of the enum: a switch state counts only if it is declared between
    /// these two, and reordering GameState can change the answer.
    /// </summary>
    public bool IsSwitchState() => mCurrentGameState is >= GameState.SwitchCenterCursor and <= GameState.SwitchControlProController;

    public void SetSwitchStatesAreStacked(bool aStacked) { }

    public void StartConfirmation(bool aIsSkipVideo, DConfirmation aConfirmation, bool aMustUnstack, DConfirmation? aConfirmationCancel) { }

    public void CancelConfirmation() { }

    public void ExecuteConfirmation() { }

    public void SetNextConfirmationStateIsSureOrLater() { }

    public void ResetInitialFocus() { }

    public void ShowTimeMessage() { }

    public void HideTimeMessage() { }

    public void UpdateLogros() { }

    public void UpdateResolution() { }

    public GameStateSelectLevel? GetGameStateSelectLevel() => null;
}
