using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Gets a freshly loaded scene ready for play: one stage a frame, chosen by the root controller's counter.
public partial class GameManager
{
    private LogicElevator? mResetElevator;

    /// <summary>Where the intern last died.</summary>
    public Node? mLastDeadVavovePosition;

    /// <summary>Parent of what is made for the HUD.</summary>
    public SceneObject? lHudContainer;

    private Vector3 mRealVavoveInitialPosition;
    private List<NodeTileTypeChanger> mTileTypeChangers = [];

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        ref var stage = ref mManagerController.LoadingInstruction;
        switch (stage)
        {
            case 110:
                StartModules();
                stage = 112;
                return;
            case > 110 and < 130:
                mLuaModule.OnStartLevel();
                return;
            case 130:
                FindLevelObjects();
                break;
            case 131:
                CreateResetObjects();
                break;
            case >= 132 and < 140 or 148 or 149:
                CreatePools(stage);
                if (stage == 149)
                    StartHazardsAndResources();
                break;
            case >= 140 and < 148:
                if (stage == 140)
                    ForgetWaterRenderers();
                if (LevelContainsWater())
                    InitWaterRenderers(stage - 140, WaterRendererSlices);
                break;
            case >= 150 and < 190:
                textModule.LoadLevelTextPacks(mManagerController.mLevelGameStates);
                return;
            case 190:
                mHudManager.AddHudElement(mHudLoadingSign);
                mCursor.InitRenderersForHidingHud();
                break;
            default:
                return;
        }
        stage++;
    }

    private void StartModules()
    {
        mLogicsThatAllowCursor.Clear();
        CollectGarbage();
        mHudElementToScrollTo = null;
        mForcedScrollAmount = 0;
        mTileTypeChangers = World.FindAll<NodeTileTypeChanger>();
        mGameObjectModule.OnStartLevel();
        App.VSync = true;
        CreateShowCaseModeLevelSelectors();
        mPathfindingModule.OnStartLevel();
        mHudManager.OnStartLevel();
        mTileZonesController.SetupDoorTilesOnStartLevel();
        mAlienZoneModule.OnStartLevel();
        mLogrosModule.OnStartLevel();
        UpdateLogros();
        mWaterExpandSynchronizerModule.OnStartLevel();
        mStatsModule.OnStartLevel();
        foreach (var flags in World.FindAll<ChallengeFlags>())
            AddObjectWithLevelFlags(flags);
        ResetFadeToGame();
        mHasToResetLevelToInitialPosition = mHasToSortDoorChanges = false;
        mLogroCutscene.Init();
        mVavove = World.FindFirst<LogicVavove>();
        if (mVavove is not null)
            mRealVavoveInitialPosition = mVavove.GetPosition();
        Precompiler.Start(typeof(GameManager).Assembly);
    }

    /// <summary>The lift that brings the intern back after a reset to a checkpoint, and the mark of the last death.</summary>
    private void CreateResetObjects()
    {
        var corner = mTilemapModule.GetTileMapGame()?.GetTile(0, 0)?.GetTileCenterWorldPosition() ?? Vector2.Zero;
        mResetElevator = CreateLevelObject<LogicElevator>(
            IsDLC ? "GameElements/ElevatorClon" : "GameElements/Elevator", corner.ToVector3());
        if (mResetElevator is not null)
            mResetElevator.Name = "ResetElevator";
        mLastDeadVavovePosition = CreateLevelObject<Node>("Utils/Node", Vector3.Zero);
        mDefaultWebTiles.Clear();
        mDefaultBrokenTiles.Clear();
        mDefaultBrokenByAraneaDoors.Clear();
        LogicFurax.sFuraxCoordinatedDoorTilesExcluded.Clear();
    }

    private T? CreateLevelObject<T>(string path, Vector3 position) where T : LogicComponent
    {
        var created = Resources.LoadTemplate(path) is { } template
            ? CreateDeactivatedGameObject(template, "", position, Vector3.Zero, isPersistent: false).GetComponent<T>()
            : null;
        if (created is null)
            Log.Error($"[ GAME MANAGER ] : there is no {typeof(T).Name} in the template '{path}'");
        return created;
    }

    private void StartHazardsAndResources()
    {
        mVoidController.OnStartLevel();
        mGameDataLoaderModule.OnStartLevel();
    }

    private static void ForgetWaterRenderers()
    {
        LogicWater.sWaterRenderers.Clear();
        LogicWater.sWaterRenderersLEFT.Clear();
        LogicWater.sWaterRenderersRIGHT.Clear();
    }

    /// <summary>While nobody sees it: a good moment, but not worth a long wait.</summary>
    private static void CollectGarbage() => GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
}
