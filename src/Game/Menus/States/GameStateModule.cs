using System.Xml;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Which screen or mode the game is in. Some screens open over another one, which then waits below them on a stack.
/// What each shows stands in content/XML/gameStates.xml.
/// </summary>
public sealed partial class GameStateModule
{
    /// <summary>An answer to a question.</summary>
    public delegate void DConfirmation();

    private static GameStateModule? sInstance;

    private readonly Dictionary<GameState, GameStateClass> mGameStates = [];
    private readonly Stack<GameState> mStatesStack = [];
    private readonly List<GameStateClass> mStatesToLoad = [];

    /// <summary>By name. Elements outlive their scene when another one shows them too.</summary>
    private readonly Dictionary<string, HudElement> mHUDElementsInstantiated = [];

    private readonly HudManager mHudManager = HudManager.GetInstance();
    private GameManager mGameManager = null!;
    private GameStateClass? mCurrentGameStateClass;
    private XmlNodeList? lHudElementsList;
    private SceneObject? lHudContainer;

    public GameState mCurrentGameState;
    public GameState mLevelStartingState;

    public static GameStateModule GetInstance() => sInstance ??= new GameStateModule();

    public void Initialize()
    {
        mStatesToLoad.Clear();
        mStackedHudElements.Clear();
        mSelectedHudElementBeforeStack.Clear();
        mHUDElementsInstantiated.Clear();
        mStatesStack.Clear();
        mCurrentGameState = default;
        mGameManager = GameManager.GetInstance();
        mCurrentGameStateClass = null;
        mNextConfirmationStateIsSureOrLater = false;
    }

    public void SetInitialGameState(GameState newGameState) => mLevelStartingState = newGameState;

    /// <summary>Makes the states that the scene offers; their elements follow over the next frames.</summary>
    public void Load(List<GameState> statesInScene)
    {
        mCurrentGameStateClass = null;
        mGameStates.Clear();
        mGameStates[GameState.Reset] = new GameStateClass();
        mStatesToLoad.Clear();
        if (Resources.ReadText("XML/gameStates.xml") is not { } text)
        {
            Log.Error("[ GAMEDATALOADERMODULE ] : LoadGameStates() : Could not find gameStates.xml");
            return;
        }
        var document = new XmlDocument { XmlResolver = null };
        document.LoadXml(text);
        lHudElementsList = document.GetElementsByTagName("gameState");
        lHudContainer = World.Find(HudManager.ContainerName);
        foreach (var type in statesInScene.Distinct())
        {
            var state = Create(type);
            state.mStateType = type;
            state.Name = type.ToString();
            mStatesToLoad.Add(state);
            mGameStates[type] = state;
        }
        mGameManager.ObtainVideoPlayer();
    }

    private static GameStateClass Create(GameState type) => type switch
    {
        GameState.Playing => new GameStatePlaying(),
        GameState.MainMenu => new GameStateMainMenu(),
        GameState.SelectLevel => new GameStateSelectLevel(),
        GameState.PauseLogros => new GameStatePauseLogros(),
        GameState.PauseDMA => new GameStatePauseDMA(),
        GameState.SelectProfile => new GameStateSelectProfile(),
        GameState.InitLogos => new GameStateBase<LogicInitController>(),
        GameState.OptionsSound => new GameStateOptionsSound(),
        GameState.OptionsGraphics => new GameStateOptionsGraphics(),
        GameState.OptionsControl => new GameStateOptionsControl(),
        GameState.OptionsLanguage => new GameStateOptionsLanguage(),
        GameState.ParvusSplasherMinigame => new GameStateParvusSplasherMinigame(),
        GameState.SwitchCenterCursor => new GameStateSwitchCenterCursor(),
        GameState.SwitchRemoveJoycons => new GamestateSwitchRemoveJoycons(),
        GameState.SwitchControlHandheld or GameState.SwitchControlTV or GameState.SwitchControlProController => new GameStateSwitchControl(),
        _ => new GameStateClass(),
    };

    /// <summary>Gives each state its part of the file.</summary>
    public void SetupStateNodes()
    {
        if (lHudElementsList is null)
            return;
        foreach (XmlNode element in lHudElementsList)
        {
            foreach (var state in mStatesToLoad)
            {
                if (state.Name == element.FirstChild?.InnerText)
                    state.mNodeList = element.ChildNodes;
            }
        }
        foreach (var state in mStatesToLoad)
        {
            if (state.mNodeList is null)
                Log.Error($"XML/gameStates.xml says nothing of {state.Name}");
        }
    }

    /// <summary>A few elements a frame, so that no single frame has to make them all.</summary>
    public void TryLoadState()
    {
        if (mStatesToLoad.Count == 0)
        {
            lHudElementsList = null;
            mGameManager.mManagerController.LoadingInstruction = 105;
            return;
        }
        var state = mStatesToLoad[0];
        if (!state.Load(mHUDElementsInstantiated, lHudContainer))
            return;
        state.mNodeList = null;
        mStatesToLoad.RemoveAt(0);
    }

    public void OnStartLevel()
    {
        foreach (var state in mGameStates.Values.ToArray())
            state.OnStartLevel();
        StartGameState(mLevelStartingState);
        SetInitialFocusedElement(mLevelStartingState);
    }

    /// <summary>Whoever closes the window from within the options has left them too.</summary>
    public void OnApplicationQuitControl()
    {
        if (mCurrentGameStateClass is GameStateBase<LogicOptionsController> options)
            options.FinishState();
    }

    public void UpdateGameStateModule() => mCurrentGameStateClass?.UpdateState();

    public void UpdateResolution()
    {
        if (mGameStates.TryGetValue(mCurrentGameState, out var state))
            state.UpdateResolution();
    }

    private void StartGameState(GameState gameState)
    {
        if (!mGameStates.TryGetValue(gameState, out var state))
        {
            mCurrentGameStateClass = null;
            return;
        }
        mCurrentGameState = gameState;
        mCurrentGameStateClass = state;
        state.StartState();
        mStatesStack.Push(gameState);
        if (mGameStates.ContainsKey(GameState.MainMenu))
            mGameManager.DeleteAllCameraMessages();
    }

    private void EndGameState(GameState gameState, GameState nextState, bool aIsUnstacking)
    {
        if (!mGameStates.TryGetValue(gameState, out var state) || !mGameStates.TryGetValue(nextState, out var next))
            return;
        if (next.IsStacked() && aIsUnstacking)
        {
            UnStackOnStateHudElements();
            state.FinishState();
        }
        else if (next.IsStacked())
        {
            StackCurrentStateHudElements();
            if (next.Focus())
                state.SuspendState();
            if (next.Hide())
                state.HideState();
        }
        else
        {
            UnStackAllHudElementsAndClear();
            state.FinishState();
            mStatesStack.TryPop(out _);
            while (!aIsUnstacking && state.IsStacked() && mStatesStack.TryPop(out var below))
                mGameStates[below].FinishState();
        }
    }

    public void SetGameState(GameState newGameState)
    {
        if (newGameState == mCurrentGameState)
            return;
        if (IsSwitchState(newGameState) && IsSwitchState())
            LeaveSwitchState();
        var previous = mCurrentGameState;
        EndGameState(previous, newGameState, false);
        StartGameState(newGameState);
        SetInitialFocusedElement(previous);
    }

    /// <summary>The help screens for controllers do not follow each other directly.</summary>
    public void LeaveSwitchState()
    {
        if (mGameStates.TryGetValue(GameState.SwitchControlTV, out var help) && help.IsStacked())
        {
            mGameManager.UnstackGameState();
        }
        else if (mGameManager.mCurrentLevelName is "Init" or "InitLanguage")
        {
            mGameManager.SetGameState(mGameManager.mCurrentLevelName == "Init" ? GameState.InitLogos : GameState.InitLanguage);
            mGameManager.UpdateManager();
        }
        else if (mGameManager.mCurrentLevelName == "Menu")
        {
            mGameManager.SetGameState(GameState.ParvusSplasherMinigame);
        }
        else
        {
            mGameManager.SavePlayingState();
            mGameManager.SetGameState(GameState.Playing);
            mGameManager.RestorePlayingState();
        }
        GraphicsManager.GetInstance().UpdateManager();
    }

    /// <summary>Closes the screen on top and starts the one below it again.</summary>
    public GameState UnStackState()
    {
        if (mStatesStack.Count < 2)
            return mCurrentGameState;
        var gameState = mStatesStack.Pop();
        var nextState = mStatesStack.Peek();
        EndGameState(gameState, nextState, true);
        if (mStatesStack.Count > 0 && mGameStates[nextState].IsStacked())
            mStatesStack.Pop();
        StartGameState(nextState);
        SetInitialFocusedElement(nextState);
        return nextState;
    }

    /// <summary>After a reset, and when another kind of controller is used.</summary>
    public void ReloadState()
    {
        var focused = mHudManager.GetFocusedElement();
        if (mCurrentGameStateClass is { } state && state.IsStacked())
        {
            state.StartState();
        }
        else
        {
            EndGameState(mCurrentGameState, mCurrentGameState, false);
            StartGameState(mCurrentGameState);
        }
        if (focused == null)
            return;
        mHudManager.SetFocusedElementToNull();
        mHudManager.SetFocus(focused, true);
    }

    public void ResetLevel()
    {
        EndGameState(mCurrentGameState, mLevelStartingState, false);
        StartGameState(mLevelStartingState);
        SetInitialFocusedElement(mLevelStartingState);
    }

    public void OnEndLevel()
    {
        mStackedHudElements.Clear();
        mSelectedHudElementBeforeStack.Clear();
        EndGameState(mCurrentGameState, GameState.None, false);
        foreach (var (type, state) in mGameStates)
        {
            state.OnEndLevel();
            if (!IsKept(type))
                DestroyElements(state);
        }
        mCurrentGameStateClass = null;
        mGameStates.Clear();
        mStatesStack.Clear();
    }

    private void DestroyElements(GameStateClass state)
    {
        foreach (var element in state.mHudElements)
        {
            if (element.IsDestroyed)
                continue;
            mHUDElementsInstantiated.Remove(element.Name);
            mHudManager.RemoveHudElement(element);
            mGameManager.DestroyGameObject(element);
        }
    }

    /// <summary>These screens are the same in every scene and stay in memory.</summary>
    private static bool IsKept(GameState type) => type
        is GameState.Playing or GameState.SelectLevel or GameState.PauseLogros or GameState.Options or GameState.OptionsGraphics
        or GameState.OptionsLanguage or GameState.PauseDMA or GameState.Confirmation or GameState.OptionsSound
        or GameState.OptionsControl or GameState.SkipVideo || IsSwitchState(type);

    public GameState GetCurrentGameState() => mCurrentGameState;

    public bool GetHasGameStateAtThisLevel(GameState aState) => mGameStates.ContainsKey(aState);

    /// <summary>A help screen for a controller is open.</summary>
    public bool IsSwitchState() => IsSwitchState(mCurrentGameState);

    public static bool IsSwitchState(GameState aState) =>
        aState is >= GameState.SwitchCenterCursor and <= GameState.SwitchControlProController;

    public bool IsMenuState() => mCurrentGameState is GameState.MainMenu or GameState.Settings or GameState.InitLanguage
        or GameState.SelectProfile || (IsKept(mCurrentGameState) && mCurrentGameState != GameState.Playing);

    public void SetSwitchStatesAreStacked(bool aStacked)
    {
        foreach (var (type, state) in mGameStates)
        {
            if (IsSwitchState(type))
                state.SetStacked(aStacked);
        }
    }

    public GameStateSelectLevel? GetGameStateSelectLevel() => Find<GameStateSelectLevel>(GameState.SelectLevel);

    public GameStateSelectProfile? GetGameStateSelectProfile() => Find<GameStateSelectProfile>(GameState.SelectProfile);

    /// <summary>An achievement has been saved: the list in the pause menu is made anew.</summary>
    public void UpdateLogros() => Find<GameStateClass>(GameState.PauseLogros)?.OnStartLevel();

    public void ShowTimeMessage() => Find<GameStateMainMenu>(GameState.MainMenu)?.ShowTimeMessage();

    public void HideTimeMessage() => Find<GameStateMainMenu>(GameState.MainMenu)?.HideTimeMessage();

    private T? Find<T>(GameState type) where T : GameStateClass => mGameStates.GetValueOrDefault(type) as T;
}
