/*
 * Measures path search in a random maze, first alone and then as part of whole frames. Run builds
 * the managers, digs the maze, starts the tile map and search modules on it and then places the
 * walkers. In the first measurement it drives the search by hand; in the second GameLoop.RunFrame
 * does so through Frames, which calls the managers in a fixed order. Dice is seeded once, and the
 * maze, the walkers' places and their goals all draw from it, so a draw added early changes
 * everything after it.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A maze of 60 × 40 tiles: one search from corner to corner, then a crowd that never stops walking.</summary>
internal static class PathBench
{
    /// <summary>
    /// Both sizes are odd, so that cells on odd coordinates, 1 to 59 across and 1 to 39 down, leave
    /// a wall one tile thick around the maze.
    /// </summary>
    private const int Columns = 61;
    private const int Rows = 41;
    private const float TileSize = 166;

    public static void Run()
    {
        GameSetup.Forget();
        Dice.Seed(1);
        var manager = CreateManagers();
        var map = DrawMaze();
        var search = PathfindingModule.GetInstance();
        TilemapModule.GetInstance().OnStartLevel();
        search.Initialize(manager, GameConstants.GetInstance(), TilemapModule.GetInstance());
        search.OnStartLevel();
        search.PreResetLevel();

        var scout = PlaceWalker(manager, map.GetTile(1, 1)!);
        var path = new KM_Path(scout);
        // Tile 59,39 has odd coordinates and so is a cell of the maze, which the digging reaches
        // from 1,1.
        var goal = map.GetTile(Columns - 2, Rows - 2)!;
        Measure.Print("search from corner to corner of a maze", 1, 200, () =>
        {
            path.FindPathfind(goal);
            // One search may take several updates, so the loop runs until the path reports an end,
            // and the time covers the whole search.
            while (path.IsSearchingPathfind())
                search.UpdatePathfinding(0.016f);
        });
        Console.WriteLine($"     ({path.mTilesPath.Count} tiles)");

        var walkers = new Walker[100];
        for (var i = 0; i < walkers.Length; i++)
            walkers[i] = PlaceWalker(manager, PickFloor(map));
        Measure.Print("frame with 100 walkers that re-plan", 2, 600, () =>
        {
            foreach (var walker in walkers)
            {
                // A walker gets a new random goal as soon as its last path is finished, so
                // searches keep coming in while the others walk.
                if (walker.HasFinishedPathfind())
                    walker.SearchPathfind(PickFloor(map));
            }
            GameLoop.RunFrame(1f / 60);
        });
        search.OnEndLevel();
        GameSetup.Forget();
    }

    private static GameManager CreateManagers()
    {
        var root = new SceneObject("Managers");
        root.AddComponent<AudioManager>();
        root.AddComponent<GraphicsManager>();
        var manager = root.AddComponent<GameManager>();
        // These switches and the constants below are set before Run hands the manager and the
        // constants to the search module.
        manager.Debugging.DebuggingPathfind.Pathfind_UseSmooth = false;
        manager.Debugging.DebuggingPathfind.Pathfind_IgnoreDiagonalPaths = true;
        root.AddComponent<PhysicsManager>().Initialize();
        root.AddComponent<LogicManager>().Initialize();
        root.AddComponent<Frames>();
        var constants = GameConstants.GetInstance();
        constants.Default_number_of_directions = 16;
        constants.Pathfind_MaxNodesOpenedPerSearch = 3000;
        return manager;
    }

    /// <summary>Corridors dug from cell to cell, and some walls broken through, as levels have rounds.</summary>
    private static TileMapGame DrawMaze()
    {
        var isFloor = new bool[Columns, Rows];
        var open = new Stack<(int X, int Y)>([(1, 1)]);
        isFloor[1, 1] = true;
        // The stack holds the way back to the start. A cell with no undug neighbour is popped, and
        // digging goes on from the one before it; when the stack is empty, all 600 cells are
        // connected.
        while (open.TryPeek(out var cell))
        {
            // Steps of two keep both coordinates odd, and the limits keep the outer wall whole.
            var ways = new[] { (X: 2, Y: 0), (X: -2, Y: 0), (X: 0, Y: 2), (X: 0, Y: -2) }
                .Select(step => (X: cell.X + step.X, Y: cell.Y + step.Y))
                .Where(c => c.X > 0 && c.Y > 0 && c.X < Columns - 1 && c.Y < Rows - 1 && !isFloor[c.X, c.Y])
                .ToArray();
            if (ways.Length == 0)
            {
                open.Pop();
                continue;
            }
            var next = ways[Dice.Range(0, ways.Length)];
            isFloor[next.X, next.Y] = true;
            // The tile between two cells is their mean: going from 1,1 to 3,1 opens 2,1.
            isFloor[(cell.X + next.X) / 2, (cell.Y + next.Y) / 2] = true;
            open.Push(next);
        }
        // Some draws hit tiles that are floor already, so at most 150 walls fall. They open second
        // routes, where the digging alone leaves a single one between any two cells.
        for (var i = 0; i < 150; i++)
            isFloor[Dice.Range(1, Columns - 1), Dice.Range(1, Rows - 1)] = true;

        var map = new SceneObject("TileMap").AddComponent<TileMapGame>();
        map.tileSize = new Vector2(TileSize);
        map.tileMapSize = new Vector2(Columns, Rows);
        (map.tileMapSizeX, map.tileMapSizeY) = (Columns, Rows);
        map.TileList = new Tile[Columns * Rows];
        for (var i = 0; i < map.TileList.Length; i++)
        {
            // Tiles are stored row by row: index 62 is 1 * 61 + 1, so y = 1 and x = 1.
            var (y, x) = Math.DivRem(i, Columns);
            map.TileList[i] = new Tile(
                map, x, y, isFloor[x, y] ? ETileInformation.WALKABLE : ETileInformation.WALL, 0, 0, 0);
            if (isFloor[x, y])
                continue;
            var wall = new SceneObject("Wall") { Layer = Layers.Find("Wall") };
            // A collider sits at the middle of its tile, so column 1 gives 1.5 * 166 = 249.
            wall.Transform.Position = new Vector3((x + 0.5f) * TileSize, (y + 0.5f) * TileSize, 0);
            wall.AddComponent<BoxCollider>().Size = new Vector3(TileSize, TileSize, 32);
        }
        return map;
    }

    private static Tile PickFloor(TileMapGame map)
    {
        // Draws until a tile is walkable, which ends only because the map has floor. Digging alone
        // opens 600 cells and 599 links, 1,199 of 2,501 tiles, so about every second draw
        // succeeds.
        while (true)
        {
            var tile = map.TileList[Dice.Range(0, map.TileList.Length)];
            if (tile.IsWalkable())
                return tile;
        }
    }

    private static Walker PlaceWalker(GameManager manager, Tile tile)
    {
        var walker = new SceneObject("Walker");
        walker.Transform.Position = tile.GetTileCenterWorldPosition().ToVector3();
        _ = new SceneObject("GraphicsParent", walker);
        var physics = new SceneObject("PhysicsParent", walker) { Layer = Layers.Find("Character") };
        physics.AddComponent<Body>();
        // A diameter of 100 leaves room in a corridor 166 wide.
        physics.AddComponent<SphereCollider>().Radius = 50;
        physics.AddComponent<PhysicsMovableGuided>();
        physics.AddComponent<Engine3dPhysicsCollisionDetectorWrapper>();
        physics.AddComponent<PhysicsTileSync>();
        var logic = walker.AddComponent<Walker>();
        // Children and components are all in place by now, as the lists are gathered first, then
        // initialized, then reset. The walker is registered as occupying tiles only after that.
        logic.InitializeComponentsLists();
        logic.CallInitializeAndChildrenComponents();
        logic.CallResetToInitialStateAndChildrenComponents();
        GameObjectModule.GetInstance().ResetGameObject(logic);
        manager.AddObjectThatOccupyTiles(logic);
        return logic;
    }

    /// <summary>
    /// Follows its path at each update and stays in the same state, so that the frames measure
    /// walking and planning without other behaviour.
    /// </summary>
    private sealed class Walker : LogicInGame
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
            // Searches advance before the logic update, so a path finished here can be walked in
            // the same frame. Logic comes before physics, here and in the late frame.
            GameManager.GetInstance().UpdateCheckSphereTilesDictionary();
            PathfindingModule.GetInstance().UpdatePathfinding(Time.Delta);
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
