using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The root of every scene. It brings the scene up in numbered steps, one a frame, and from then on drives all
/// managers in fixed orders. The managers outlive the scene: the next root finds them.
/// </summary>
public partial class ManagerController : Component
{
    /// <summary>A step counter that has come this far means: loaded.</summary>
    public const int MaxLoadingInstruction = 100000;

    public static bool LevelIsLoaded;

    /// <summary>What the managers are made from when there are none yet.</summary>
    public Template? mInputManagerPrefab;
    public Template? mCameraManagerPrefab;
    public Template? mPhysicsManagerPrefab;
    public Template? mLogicManagerPrefab;
    public Template? mGameManagerPrefab;
    public Template? mAudioManagerPrefab;
    public Template? mGraphicsManagerPrefab;
    public Template? mPerformanceProfilerPrefab;
    public Template? mSpritePumpPrefab;

    /// <summary>For a room that rolls the credits; the last level has them anyway.</summary>
    public bool HasCredits;

    /// <summary>The game state the scene starts in.</summary>
    public GameState startingGameState;

    /// <summary>The game states that the scene offers.</summary>
    public List<GameState> mLevelGameStates = [];

    /// <summary>How many copies are made ahead; -1 lets the level's tiles decide.</summary>
    public int mGasInstancesNumber = -1;
    public int mWaterInstancesNumber = -1;
    public int mAraneaHeatInstancesNumber = -1;

    /// <summary>Pools of which this level needs more than its tiles and things suggest.</summary>
    public List<PoolSize> LargerPools = [];

    /// <summary>Entries of the catalogue that help with this level.</summary>
    public string[] mLevelDMAHintsIds = [];

    /// <summary>A start-up scene: no scripts, no sound.</summary>
    public bool IsLogosScene;

    /// <summary>The scene in which the language is chosen; it has sound.</summary>
    public bool IsInitLanguage;

    /// <summary>The loading step to run next.</summary>
    public int LoadingInstruction;

    public bool LevelHasInfrared;

    private InputManager? mInputManager;
    private CameraManager? mCameraManager;
    private PhysicsManager? mPhysicsManager;
    private LogicManager? mLogicManager;
    private GameManager? mGameManager;
    private AudioManager? mAudioManager;
    private GraphicsManager? mGraphicsManager;
    private PerformanceProfiler? mPerformanceProfiler;

    public bool IsLevelLoaded() => LoadingInstruction >= MaxLoadingInstruction;

    public List<GameState> GetLevelGameStates() => mLevelGameStates;

    public InputManager? GetInputManager() => mInputManager;

    public CameraManager? GetCameraManager() => mCameraManager;

    public PhysicsManager? GetPhysicsManager() => mPhysicsManager;

    public LogicManager? GetLogicManager() => mLogicManager;

    public GameManager? GetGameManager() => mGameManager;

    public AudioManager? GetAudioManager() => mAudioManager;

    public GraphicsManager? GetGraphicsManager() => mGraphicsManager;

    public PerformanceProfiler? GetPerformanceProfiler() => mPerformanceProfiler;

    public void LoadData() => GameDataLoaderModule.GetInstance().LoadData();

    /// <summary>For developers.</summary>
    public string GetMemoryUsed() => $"{GC.GetTotalMemory(forceFullCollection: false) / 1048576f} mb";

    /// <summary>For developers: which pictures take much memory.</summary>
    public void PrintTextureSize()
    {
        var pages = Resources.Loaded<SpriteAtlas>().SelectMany(atlas => atlas.Pages).OfType<Texture>();
        foreach (var texture in Resources.Loaded<Texture>().Union(pages))
        {
            var size = texture.Width * texture.Height * 4 / 2097152f;
            if (size > 0.09f)
                Log.Info($"Texture object {texture.Name} using: {size}MBytes");
        }
    }

    protected override void OnCreated()
    {
        LevelHasInfrared = World.FindFirst<LogicInfrared>() is not null;
        LevelIsLoaded = false;
        LoadingInstruction = 0;
        Physics.AutoSimulation = false;
        mGameManager = World.FindFirst<GameManager>();
        if (mGameManager is null)
            App.IsCursorVisible = false;
        else
            mGameManager.DebugTime();
        Offer(startingGameState);
        if (startingGameState == GameState.Playing)
        {
            Offer(GameState.SelectLevel);
            Offer(GameState.Options);
            Offer(GameState.OptionsLanguage);
            Offer(GameState.OptionsSound);
            Offer(GameState.OptionsGraphics);
            Offer(GameState.OptionsControl);
            Offer(GameState.SkipVideo);
        }
        LoadData();
        // The host need not wait for the screen between loading steps.
        App.IsBusy = static () => !LevelIsLoaded;
        App.IsDeaf = static () => GameManager.GetInstance()?.IsNotResetingOrLoadingNextLevel() == false;
        App.MayClose = static () => GameManager.GetInstance()?.MayClose() != false;
        App.EndScene = static () => GameManager.GetInstance()?.EndLevel();
    }

    protected override void OnFrame()
    {
        mGameManager = GameManager.GetInstance();
        if (LoadingInstruction < 300)
            RunLoadingStep();
        else
            UpdateManagers();
    }

    protected override void OnLateFrame()
    {
        if (IsLevelLoaded())
            LateUpdateManagers();
        else if (mGameManager is { mScreenFade: { } fade, mHudLoadingSign: { } sign })
        {
            fade.UpdateSizeAndPosition();
            sign.LateUpdateComponent();
        }
    }

    protected override void OnApplicationQuit()
    {
        mGameManager?.OnApplicationQuitControl();
        mCameraManager?.OnApplicationQuitControl();
        mPhysicsManager?.OnApplicationQuitControl();
        mInputManager?.OnApplicationQuitControl();
        mLogicManager?.OnApplicationQuitControl();
        mAudioManager?.OnApplicationQuitControl();
        mGraphicsManager?.OnApplicationQuitControl();
    }

    private void Offer(GameState state)
    {
        if (!mLevelGameStates.Contains(state))
            mLevelGameStates.Add(state);
    }
}
