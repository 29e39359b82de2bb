using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What happens once in a run, one stage a frame, and the game states of each scene.
public partial class GameManager
{
    public CameraManager mCameraManager = null!;
    public GraphicsManager mGraphicsManager = null!;
    public AudioManager mAudioManager = null!;
    public InputManager mInputManager = null!;
    public HudManager mHudManager = null!;
    public GameConstants mGameConstants = null!;
    public GameDataLoaderModule mGameDataLoaderModule = null!;
    public TextModule textModule = null!;
    public DataSaveManager mDataSaveManager = null!;
    public StatsModule mStatsModule = null!;
    public LuaModule mLuaModule = null!;
    public TilemapModule mTilemapModule = null!;
    public TileZonesController mTileZonesController = null!;
    public PathfindingModule mPathfindingModule = null!;
    public VoidController mVoidController = null!;
    public WaterExpandSynchronizerModule mWaterExpandSynchronizerModule = null!;
    public GameStateModule mGameStateModule = null!;
    public DMAController mDMAController = null!;
    public LogrosModule mLogrosModule = null!;
    public AlienZoneModule mAlienZoneModule = null!;

    public MapControllerMode MapControllerMode;

    /// <summary>The quad on which pictures of controllers are drawn.</summary>
    private SceneObject? mSwitchQuadCast;
    public LogicCursor mCursor = null!;
    public LogicLogroCutscene mLogroCutscene = null!;

    public void InitGameObjectModule()
    {
        mGameObjectModule = GameObjectModule.GetInstance();
        mGameObjectModule.Initialize();
    }

    public void InitScreenFadeAndLoadingSign()
    {
        mScreenFade = CreateStartUpObject<LogicScreenFade>("GUI/HUD/Props/ScreenFade", isActive: false);
        mHudLoadingSign = CreateStartUpObject<HudLoadingSign>("GUI/HUD/HudLoadingSign", isActive: true);
    }

    /// <summary>One stage of the start, chosen by the root controller's counter.</summary>
    public override void Initialize()
    {
        ref var stage = ref mManagerController.LoadingInstruction;
        switch (stage)
        {
            case 21:
                InitializeData();
                break;
            case 22:
                textModule = TextModule.GetInstance();
                textModule.Initialize();
                break;
            case 23:
                mDataSaveManager = DataSaveManager.GetInstance();
                mDataSaveManager.Initialize();
                break;
            case 24:
                mHudManager = HudManager.GetInstance();
                mAudioManager = AudioManager.GetInstance();
                mCameraManager = CameraManager.GetInstance();
                mInputManager = InputManager.GetInstance();
                mGraphicsManager = GraphicsManager.GetInstance();
                if (IsDebugging)
                    Array.ForEach(EventsToAutoUnlock, SetGameEventHappened);
                break;
            case 25:
                mLuaModule = LuaModule.GetInstance();
                mLuaModule.Initialize();
                break;
            case 26:
                mCanControlMainPlayer = true;
                mTilemapModule = TilemapModule.GetInstance();
                break;
            case 27:
                mPathfindingModule = PathfindingModule.GetInstance();
                mPathfindingModule.Initialize(this, mGameConstants, mTilemapModule);
                break;
            case 28:
                mVoidController = VoidController.GetInstance();
                mVoidController.Initialize();
                break;
            case 29:
                mTileZonesController = TileZonesController.GetInstance();
                mTileZonesController.Initialize();
                break;
            case 30:
                mGameStateModule = GameStateModule.GetInstance();
                mGameStateModule.Initialize();
                break;
            case 31:
                mDMAController = DMAController.GetInstance();
                mDMAController.Initialize();
                break;
            case 32:
                mAlienZoneModule = AlienZoneModule.GetInstance();
                mAlienZoneModule.Initialize();
                mWaterExpandSynchronizerModule = WaterExpandSynchronizerModule.GetInstance();
                mWaterExpandSynchronizerModule.Initialize();
                break;
            case 33:
                mLogrosModule = LogrosModule.GetInstance();
                mLogrosModule.Initialize();
                break;
            case 34:
                mStatsModule = StatsModule.GetInstance();
                mStatsModule.Initialize();
                break;
            case 35:
                mKillCount.Clear();
                break;
            case 36:
                CreateStartUpObjects();
                break;
            case 37:
                App.IsCursorVisible = false;
                mComesFromChangeLevel = false;
                mIsLoadingLevel = mIsResetingLevel = mIsDoingFadeToGame = false;
                InitializeButtonsSize();
                break;
            case 38:
                InitializeStaticStuff();
                break;
            case 39:
                mLastLevelWasAlternative = mResetLevelBlocked = false;
                mHasToActivateCountdownHudElementOnInitPlayingState = mUpdateCameraWhenPaused = false;
                mCutSceneToExecuteWhenResetLevel = "";
                StartDragTutorial();
                StartMoveTutorial();
                LogicVermis.InitAnimationsDurationDictionary();
                break;
            case 40:
                CalculateMetallicFloorMap();
                break;
            case 41:
                mIsLoadingCutsceneVideo = false;
                mInputManager.ForceOnTvDistanceChanged();
                stage = 50;
                return;
            default:
                return;
        }
        stage++;
    }

    /// <summary>Makes the game's screens for the scene: stages 101 to 105.</summary>
    public void GameStateModuleStartLevel()
    {
        ref var stage = ref mManagerController.LoadingInstruction;
        switch (stage)
        {
            case 101:
                mSpriteFacesToUpdate.Clear();
                SetNeedsToSyncStreaming(false);
                mIsMenuLevel = mCurrentLevelName is "Menu" or "Init" or "InitLanguage" ||
                    mManagerController.startingGameState is GameState.MainMenu or GameState.Settings;
                ShortenLevelHints();
                ObtainVideoPlayer();
                stage = 102;
                break;
            case 102:
                mGameStateModule.Load(mManagerController.mLevelGameStates);
                stage = 103;
                break;
            case 103:
                mGameStateModule.SetupStateNodes();
                stage = 104;
                break;
            case 104:
                mGameStateModule.TryLoadState();
                break;
            case 105:
                ObtainVideoPlayer();
                mGameStateModule.OnStartLevel();
                stage = 109;
                break;
        }
    }

    public void SetCurrentLevelStates(List<GameState> currentLevelStates) => mGameStateModule.Load(currentLevelStates);

    public GameStateSelectLevel? GetGameStateSelectLevel() => mGameStateModule.GetGameStateSelectLevel();

    private void InitializeData()
    {
        mHasDoneCenterCursorFirstTime = mHasDoneRemoveJoyCons = false;
        mApplicationIsFocused = true;
        SetNeedsToSyncStreaming(false);
        mComesFromNivellBoss1 = mComesFromNivellSalaNucli = false;
        mHasTodoResetElevatorAnimationAfterWait = mHasTodoResetElevatorAnimation = false;
        mIsReturningFromGame = mPausedSongBeforePause = false;
        mResetMode = ResetMode.FadeBlack;
        MapControllerMode = MapControllerModeMobile;
        mIsOnShowCaseMode = mIsOnShowCaseModeDefault;
        SetGodMode(General.GodMode);
        mHasShownYMessageOnce = 2;
        mHasToFocusTabNextFrame = 0;
        App.TargetFrameRate = mTargetFrameRate;
        mResetLevelExtraTime = defaultDieResetLevelExtraTime;
        mVoidTileCenterAproximationSpeed *= 100;
        mLevelStateFlags = IsDebugging && ForceChallenge ? LevelMode.CHALLENGE : LevelMode.REGULAR;
        foreach (var layer in Enum.GetValues<BasicComponent.ELayer>())
            mLayersState[layer] = false;
        mGameDataLoaderModule = GameDataLoaderModule.GetInstance();
        mGameConstants = GameConstants.GetInstance();
        if (World.Find("HudContainer") is null)
            MakePersistent(new SceneObject("HudContainer"));
    }

    private void CreateStartUpObjects()
    {
        if (Resources.LoadTemplate("QuadCastSwitch") is { } quad)
            mSwitchQuadCast = CreateGameObject(quad, "", Vector3.Zero, Vector3.Zero, isPersistent: true);
        mCursor = CreateStartUpObject<LogicCursor>("GUI/Cursor/GameCursor", isActive: true);
        mScreenFlash = CreateStartUpObject<LogicScreenFlash>("GUI/HUD/Props/ScreenFlash", isActive: false);
        mScreenAlarm = CreateStartUpObject<LogicScreenAlarm>("GUI/HUD/Props/ScreenAlarm", isActive: false);
        mBlackForVideos = CreateStartUpObject<LogicBlackForVideos>("GUI/HUD/Props/ScreenBlackForVideos", isActive: false);
        mLogroCutscene = CreateStartUpObject<LogicLogroCutscene>("GameElements/LogroCutscene", isActive: true);
    }

    /// <summary>
    /// An object the whole run needs. Without its template the game goes on with a bare one: it works, but nothing shows.
    /// </summary>
    private T CreateStartUpObject<T>(string path, bool isActive) where T : LogicComponent, new()
    {
        if (Resources.LoadTemplate(path) is { } template)
        {
            var created = isActive
                ? mGameObjectModule.CreateGameObject(template, isPersistent: true)
                : mGameObjectModule.CreateDeactivatedGameObject(template, isPersistent: true);
            if (created.GetComponentInChildren<T>(includeInactive: true) is { } component)
                return component;
        }
        Log.Error($"[ GAME MANAGER ] : there is no {typeof(T).Name} in the template '{path}'");
        var bare = new SceneObject(path[(path.LastIndexOf('/') + 1)..]);
        var logic = bare.AddComponent<T>();
        mGameObjectModule.Adopt(bare, isPersistent: true, isActive);
        return logic;
    }

    /// <summary>Hints that differ only in their last letter are hints at the same page.</summary>
    private void ShortenLevelHints()
    {
        var hints = mManagerController.mLevelDMAHintsIds;
        for (var i = 0; i < hints.Length; i++)
        {
            if (hints[i].Length >= 4 && hints[i][^2..] is "_A" or "_B" or "_C")
                hints[i] = hints[i][..^2];
        }
    }

    public void ObtainVideoPlayer()
    {
        if (mHudManager.GetHudElement<HudVideoPlayer>("HudVideoPlayer") is { } player)
            mHudVideoPlayer = player;
    }
}
