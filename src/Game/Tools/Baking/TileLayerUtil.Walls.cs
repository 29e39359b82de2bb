/*
 * Rebuilds the walls of one group, for the main layers or for one level of paintings. RedrawWalls
 * drops the group's old holder, lets FindRuns gather the cells into diagonal runs and JoinRuns
 * merge those that start at the same height and row, then bakes a mesh for each run that is left.
 * On the way FindRuns writes options of the floor into the wall tiles, so a redraw changes tile
 * data as well as meshes.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Walls. A cell one row up and one layer up lies at the same depth, so a wall is a run of cells, and runs of one depth are a mesh.
public static partial class TileLayerUtil
{
    /// <summary>A run of wall cells, or several at one depth. Item i of each list belongs to cell i.</summary>
    public sealed class CMergeInfo
    {
        /// <summary>Height of the first cell.</summary>
        public int LayerBegin;

        public readonly List<Vector2> Positions = [];
        public readonly List<TileInstance> Tiles = [];
        public readonly List<PavekTile?> Paveks = [];
        public readonly List<int> Layers = [];

        public CMergeInfo(Vector2 aPosition, TileInstance aTile, PavekTile? aPavek, int aLayerBegin) =>
            Init(aPosition, aTile, aPavek, aLayerBegin);

        /// <summary>
        /// Adds the first cell right after clearing, so a run is never empty here and JoinRuns can
        /// read Positions[0] without a check.
        /// </summary>
        public void Init(Vector2 aPosition, TileInstance aTile, PavekTile? aPavek, int aLayerBegin)
        {
            Positions.Clear();
            Tiles.Clear();
            Paveks.Clear();
            Layers.Clear();
            LayerBegin = aLayerBegin;
            Add(aPosition, aTile, aPavek, aLayerBegin);
        }

        public void Add(Vector2 position, TileInstance tile, PavekTile? pavek, int layer)
        {
            Positions.Add(position);
            Tiles.Add(tile);
            Paveks.Add(pavek);
            Layers.Add(layer);
        }
    }

    private static void RedrawWalls(TileMap map, SceneObject container, GroupPos group, int? paintings)
    {
        var name = $"Group{group.x}_{group.y}";
        container.FindChild(name)?.Destroy();
        var holder = NewChild(container, name);
        var slices = FindRuns(map, group, paintings);
        JoinRuns(slices);
        for (var k = 0; k < slices.Count; k++)
        {
            var slice = slices[k];
            var cells = new List<CellEntry>();
            for (var i = 0; i < slice.Tiles.Count; i++)
            {
                var (x, y) = ((int)slice.Positions[i].X, (int)slice.Positions[i].Y);
                // A row up adds one step and a layer up takes one away, which gives a whole run
                // one depth. With 4 height layers, row 5 on layer 1 is 4 - 1 - 1 + 5 = 7 steps,
                // and row 6 on layer 2 is 7 as well.
                var depth = map.tileHeight * (map.numberOfHeightLayers - 1 - slice.Layers[i] + y);
                cells.Add(new(x, y, DepthOfPaintings(map, paintings) + depth, slice.Tiles[i]));
            }
            var shown = NewSurface(holder, $"group_{group.x}_{group.y}_{k}_NoOverlay", map.materialNoOverlay);
            // As if groups were one row high; the cells are placed to match.
            shown.Transform.LocalPosition = new(map.groupSize.X * map.tileSizeOutput.X * group.x, map.tileSizeOutput.Y * group.y, 0);
            ConstructGroup(map, shown, group.x, group.y, cells, GiveNewMesh(shown), 1);
        }
    }

    private static List<CMergeInfo> FindRuns(TileMap map, GroupPos group, int? paintings)
    {
        var (left, bottom, width, height) = CellsOf(map, group);
        var runs = new List<CMergeInfo>();
        var runAt = new CMergeInfo?[width, height, map.numberOfHeightLayers];
        // Goes upwards because a cell looks for its run one layer below, which has to be filled in
        // by then. Layer 0 is left out, so its slots stay null and a cell on layer 1 starts a new
        // run.
        for (var j = 1; j < map.numberOfHeightLayers; j++)
        {
            var layer = paintings is { } level ? map.GetPaintingsLayer(j, level) : map.GetLayer(j);
            for (var column = 0; column < width; column++)
            {
                for (var row = 0; row < height; row++)
                {
                    var (x, y) = (left + column, bottom + row);
                    if (layer.GetTileData(x, y) is not { } cell)
                        continue;
                    // Comes before the test for Empty, so empty wall cells take the options too.
                    // The floor is that of the main layers even when paintings are drawn.
                    TakeOptionsOfFloor(map.GetLayer(0).GetTileData(x, y), cell);
                    if (cell.id == TileInstance.Empty)
                        continue;
                    // The lowest row does not look below the group, so a run never crosses into
                    // the next one.
                    var run = row > 0 ? runAt[column, row - 1, j - 1] : null;
                    if (run is null)
                        runs.Add(run = new(new(x, y), cell, layer.GetPavek(x, y), j));
                    else
                        run.Add(new(x, y), cell, layer.GetPavek(x, y), j);
                    runAt[column, row, j] = run;
                }
            }
        }
        return runs;
    }

    private static void TakeOptionsOfFloor(TileInstance? floor, TileInstance wall)
    {
        if (floor is null)
            return;
        // Special options pass over only beside something breakable and otherwise leave the wall's
        // own alone, while the water options below are overwritten even by None.
        if (IsAtBreakableWall(floor.specialOptions))
            wall.specialOptions = floor.specialOptions;
        wall.waterTileOptions = floor.waterTileOptions;
    }

    // The run that is taken in always comes earlier in the list, so the next turn looks at the grown run again.
    private static void JoinRuns(List<CMergeInfo> runs)
    {
        for (var i = runs.Count - 1; i >= 0; i--)
        {
            var run = runs[i];
            // The same first row and height mean the same depth. Runs of one depth that start at
            // different heights do not match and keep separate meshes.
            var twin = runs.Find(other => other != run && other.LayerBegin == run.LayerBegin && other.Positions[0].Y == run.Positions[0].Y);
            if (twin is null)
                continue;
            for (var k = 0; k < twin.Tiles.Count; k++)
                run.Add(twin.Positions[k], twin.Tiles[k], twin.Paveks[k], twin.Layers[k]);
            // Moves the grown run down one index. Of three alike, A, B and C, C takes in A and
            // lands on index 1, where the next turn lets it take in B.
            runs.Remove(twin);
        }
    }

    private static bool IsAtBreakableWall(SpecialTileOptions option) => option
        is SpecialTileOptions.AraneaBreakable or SpecialTileOptions.NearBreakableVoid
        or SpecialTileOptions.NearBreakableWall or SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid;
}
