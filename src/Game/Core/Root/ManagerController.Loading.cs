/*
 * Brings a scene up through the counter LoadingInstruction, of which RunLoadingStep handles one
 * value a frame while it is below 300. Step 0 finds or makes the managers, 21 to 49 initialize a
 * new game manager, 50 makes new managers persistent, 100 to 199 start the level, and from 200 on
 * the first reset completes the loading. Some steps set the next number themselves; others repeat
 * until the game manager's calls have moved it on. mCreatedManagers keeps managers that outlived
 * an earlier scene from being initialized twice.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The steps that bring a scene up.
public partial class ManagerController
{
    /// <summary>
    /// Holds what this root made itself. It stays empty in a scene that finds all its managers
    /// alive.
    /// </summary>
    private readonly List<BasicManager> mCreatedManagers = [];
    private SpritePump? mSpritePump;

    /// <summary>
    /// The cases are tested from top to bottom, so the ranges depend on their order: 50 is caught
    /// before "&lt; 100", and 200 goes to the default as soon as no texture is coming.
    /// </summary>
    private void RunLoadingStep()
    {
        switch (LoadingInstruction)
        {
            case 0:
                ObtainManagers();
                LoadingInstruction = 21;
                break;
            case < 50:
                // A new game manager is initialized over several frames: nothing here raises the
                // counter, so Initialize is called again until it has changed. One that was found
                // skips straight to 50.
                if (mCreatedManagers.Contains(mGameManager!))
                    mGameManager!.Initialize();
                else
                    LoadingInstruction = 50;
                break;
            case 50:
                KeepManagers();
                LoadingInstruction = 100;
                break;
            // Nothing happens between 51 and 99; the step before jumps from 50 to 100.
            case < 100:
                break;
            case < 200:
                StartLevel();
                // OnCreated switched this off. It comes on with the first start step, while
                // OnFixedStep still holds the managers back until loading is complete.
                Physics.AutoSimulation = true;
                break;
            // Behind the black screen the large pictures are read. Who reads them needs the processor.
            case >= 200 when TextureFiles.AreComing():
                Thread.Sleep(1);
                break;
            default:
                // The counter and the flag are set after the reset, so during it the level still
                // counts as not loaded.
                ResetToInitialLevelState();
                LoadingInstruction = MaxLoadingInstruction;
                LevelIsLoaded = true;
                break;
        }
    }

    /// <summary>Finds the managers, or makes them in the first scene of the run.</summary>
    private void ObtainManagers()
    {
        var camera = Obtain<CameraManager>(mCameraManagerPrefab);
        var audio = Obtain<AudioManager>(mAudioManagerPrefab);
        var graphics = Obtain<GraphicsManager>(mGraphicsManagerPrefab);
        var input = Obtain<InputManager>(mInputManagerPrefab);
        var physics = Obtain<PhysicsManager>(mPhysicsManagerPrefab);
        var logic = Obtain<LogicManager>(mLogicManagerPrefab);
        mGameManager = Obtain<GameManager>(mGameManagerPrefab);
        mGameManager.SetManagerController(this);
        mGameManager.SetCurrentLevelName(Scenes.ActiveName);
        mPerformanceProfiler = Obtain<PerformanceProfiler>(mPerformanceProfilerPrefab);
        mSpritePump = World.FindFirst<SpritePump>() ?? Make<SpritePump>(mSpritePumpPrefab);

        // The fields are filled one by one, each just before its manager is initialized. While the
        // camera initializes, the getters for audio, graphics, input, physics and logic still
        // answer null on this root.
        mCameraManager = camera;
        camera.SetCameraZ();
        InitializeIfNew(camera);
        InitializeIfNew(mAudioManager = audio);
        InitializeIfNew(mGraphicsManager = graphics);
        InitializeIfNew(mInputManager = input);
        InitializeIfNew(mPhysicsManager = physics);
        InitializeIfNew(mLogicManager = logic);
        // Only the groundwork of a new game manager is laid here; its Initialize follows from step
        // 21. The fade to black below is for old and new alike, and so comes after the fade has
        // been set up.
        if (mCreatedManagers.Contains(mGameManager))
        {
            mGameManager.InitGameObjectModule();
            mGameManager.InitScreenFadeAndLoadingSign();
        }
        mGameManager.SetScreenFadeoToBlack();
    }

    /// <summary>
    /// A manager found in the world is returned as it is; only one made here enters the list and is
    /// later initialized and kept.
    /// </summary>
    private T Obtain<T>(Template? template) where T : BasicManager, new()
    {
        if (World.FindFirst<T>() is { } existing)
            return existing;
        var created = Make<T>(template);
        mCreatedManagers.Add(created);
        return created;
    }

    /// <summary>A manager without a template, or with one that lacks it, has the values it has in code.</summary>
    private static T Make<T>(Template? template) where T : Component, new() =>
        template?.Create(Vector3.Zero).GetComponentInChildren<T>(includeInactive: true) ??
        new SceneObject(typeof(T).Name).AddComponent<T>();

    private void InitializeIfNew(BasicManager manager)
    {
        if (mCreatedManagers.Contains(manager))
            manager.Initialize();
    }

    private void KeepManagers()
    {
        // The profiler was left out in ObtainManagers, so it gets its initialization here.
        InitializeIfNew(mPerformanceProfiler!);
        foreach (var manager in mCreatedManagers)
            mGameManager!.MakePersistent(manager.Owner);
        // The sprite pump was not made through Obtain and is missing from the list, so its own
        // flag tells whether it must still be kept.
        if (!mSpritePump!.Owner.IsPersistent)
            mGameManager!.MakePersistent(mSpritePump.Owner);
    }

    /// <summary>
    /// Camera, components, game manager and graphics start in that order, at 100, 109, 110 to 190
    /// and 191.
    /// </summary>
    private void StartLevel()
    {
        switch (LoadingInstruction)
        {
            case 100:
                mGameManager!.DebugTime();
                mGameManager.SetInitialGameState(startingGameState);
                mCameraManager!.OnStartLevel();
                LoadingInstruction = 101;
                break;
            case < 109:
                mGameManager!.GameStateModuleStartLevel();
                // If the call above has just brought the counter to 109, the components start in
                // the same frame instead of the next.
                if (LoadingInstruction == 109)
                    StartComponents();
                break;
            case 109:
                StartComponents();
                break;
            case <= 190:
                // Repeated each frame without raising the counter here; the graphics get their
                // turn when it reaches 191.
                mGameManager!.OnStartLevel();
                break;
            case 191:
                mGraphicsManager!.OnStartLevel();
                UpdateComponentsListForAllManagers();
                mGameManager!.DebugTime();
                LoadingInstruction = 200;
                break;
        }
    }

    /// <summary>All components of the scene become known to their managers.</summary>
    private void StartComponents()
    {
        mGameManager!.InitLevelFlagsList();
        mGraphicsManager!.ClearGraphicsObjects();
        TilemapModule.GetInstance().OnStartLevel();
        // All four searches come before the first OnStartLevel below, so a manager starting the
        // level finds the components of the others already registered.
        mAudioManager!.FindComponentsAndInitializeThem();
        mGraphicsManager.FindComponentsAndInitializeThem();
        mPhysicsManager!.FindComponentsAndInitializeThem();
        mLogicManager!.FindComponentsAndInitializeThem();
        UpdateComponentsListForAllManagers();
        mGraphicsManager.ClearGraphicsObjects();
        mAudioManager.OnStartLevel();
        mInputManager!.OnStartLevel();
        mPhysicsManager.OnStartLevel();
        mLogicManager.OnStartLevel();
        // Moves past 109, which keeps the components from being started a second time.
        LoadingInstruction = 110;
    }
}
