using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A small grid with managers, drawn as text, and characters that walk on it.</summary>
public abstract class WalkingFixture : IDisposable
{
    protected const float Tile = 166;

    protected static GameManager Manager => GameManager.GetInstance();

    protected static GameConstants Constants => GameConstants.GetInstance();

    protected static PathfindingModule Search => PathfindingModule.GetInstance();

    protected static TilemapModule Grid => TilemapModule.GetInstance();

    protected WalkingFixture()
    {
        GameSetup.Forget();
        var root = new SceneObject("Managers");
        root.AddComponent<AudioManager>();
        root.AddComponent<GraphicsManager>();
        var settings = root.AddComponent<GameManager>().Debugging.DebuggingPathfind;
        settings.Pathfind_UseSmooth = false;
        settings.Pathfind_IgnoreDiagonalPaths = true;
        root.SendMessage("ComputeLayerMasks");
        root.AddComponent<PhysicsManager>().Initialize();
        root.AddComponent<LogicManager>().Initialize();
        root.AddComponent<Frames>();

        Constants.Default_number_of_directions = 16;
        Constants.Gameplay_ReferenceVelocityMovement = 400;
        Constants.Pathfind_TimeToRecalculate = 0.5f;
        Constants.Pathfind_TimeToCheckIfIntermediate = 1;
        Constants.Pathfind_MaxNodesCheckedPerFrame = 200;
        Constants.Pathfind_MaxNodesOpenedPerSearch = 2000;
        Constants.Pathfind_NodesIncrementCountIfUnreachable = 500;
        Constants.Pathfind_NodesIncrementTimesIfUnreachable = 3;
        Constants.Pathfind_LoopLimitToCalculateValidPosition = 5;
        Constants.Pathfind_DistanceToAssumeNearPersistentTarget = 166;
        Constants.Pathfind_DistanceToRefollowTarget = 332;
        Constants.Pathfind_TimeToCheckRefollowTarget = 0.5f;
    }

    public void Dispose()
    {
        GameSetup.Forget();
        GC.SuppressFinalize(this);
    }

    /// <summary># is wall; the first line is the top row.</summary>
    protected static void Draw(params string[] rows)
    {
        var map = new SceneObject("TileMap").AddComponent<TileMapGame>();
        map.tileSize = new Vector2(Tile);
        map.tileMapSize = new Vector2(rows[0].Length, rows.Length);
        (map.tileMapSizeX, map.tileMapSizeY) = (rows[0].Length, rows.Length);
        map.TileList = new Tile[rows[0].Length * rows.Length];
        for (var i = 0; i < map.TileList.Length; i++)
        {
            var (y, x) = Math.DivRem(i, rows[0].Length);
            var kind = rows[rows.Length - 1 - y][x] == '#' ? ETileInformation.WALL : ETileInformation.WALKABLE;
            map.TileList[i] = new Tile(map, x, y, kind, 0, 0, 0);
            if (kind == ETileInformation.WALL)
                PlaceWall(x, y);
        }
        Grid.OnStartLevel();
        Search.Initialize(Manager, Constants, Grid);
        Search.OnStartLevel();
        Search.PreResetLevel();
    }

    protected static BoxCollider PlaceWall(int x, int y)
    {
        var wall = new SceneObject("Wall") { Layer = Layers.Find("Wall") };
        wall.Transform.Position = CenterOf(x, y);
        var box = wall.AddComponent<BoxCollider>();
        box.Size = new Vector3(Tile, Tile, 32);
        return box;
    }

    protected static Vector3 CenterOf(int x, int y) => new((x + 0.5f) * Tile, (y + 0.5f) * Tile, 0);

    protected static Tile TileAt(int x, int y) => Grid.GetTile(new TilePos(x, y))!;

    /// <summary>A character with the parts that real ones have.</summary>
    protected static Walker PlaceWalker(int x, int y, string name = "Walker")
    {
        var walker = new SceneObject(name);
        walker.Transform.Position = CenterOf(x, y);
        _ = new SceneObject("GraphicsParent", walker);
        var physics = new SceneObject("PhysicsParent", walker) { Layer = Layers.Find("Character") };
        physics.AddComponent<Body>();
        physics.AddComponent<SphereCollider>().Radius = 50;
        physics.AddComponent<PhysicsMovableGuided>();
        physics.AddComponent<Engine3dPhysicsCollisionDetectorWrapper>();
        physics.AddComponent<PhysicsTileSync>();
        return Start(walker.AddComponent<Walker>());
    }

    /// <summary>Takes an object through the steps of a level start.</summary>
    protected static T Start<T>(T logic) where T : LogicInGame
    {
        logic.InitializeComponentsLists();
        logic.CallInitializeAndChildrenComponents();
        logic.CallOnStartLevelAndChildrenComponents();
        logic.CallResetToInitialStateAndChildrenComponents();
        GameObjectModule.GetInstance().ResetGameObject(logic);
        Manager.AddObjectThatOccupyTiles(logic);
        return logic;
    }

    protected static void Run(float seconds, Action? eachFrame = null, float frame = 1f / 60)
    {
        for (var time = 0f; time < seconds; time += frame)
        {
            GameLoop.RunFrame(frame);
            eachFrame?.Invoke();
        }
    }

    /// <summary>Goes wherever its path leads.</summary>
    protected sealed class Walker : LogicInGame
    {
        protected override StatePair UpdateState(ref bool rHasToForceNewState)
        {
            ProcessPathfind();
            return currentState;
        }
    }

    /// <summary>Calls the managers as the root of a scene does.</summary>
    private sealed class Frames : Component
    {
        protected override void OnFixedStep() => PhysicsManager.GetInstance().FixedUpdateManager();

        protected override void OnFrame()
        {
            Manager.UpdateCheckSphereTilesDictionary();
            Search.UpdatePathfinding(Time.Delta);
            LogicManager.GetInstance().UpdateComponentsList();
            PhysicsManager.GetInstance().UpdateComponentsList();
            LogicManager.GetInstance().UpdateManager();
            PhysicsManager.GetInstance().UpdateManager();
        }

        protected override void OnLateFrame()
        {
            LogicManager.GetInstance().LateUpdateManager();
            PhysicsManager.GetInstance().LateUpdateManager();
        }
    }
}
