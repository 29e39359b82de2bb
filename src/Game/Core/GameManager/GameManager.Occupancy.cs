using System.Numerics;
using System.Runtime.InteropServices;
using NightShift.Engine;

namespace NightShift.Game;

// Which tiles something stands on. Whoever looks for others on an empty tile need not ask the physics.
public partial class GameManager
{
    /// <summary>How many objects stand on a tile; free tiles are not in it.</summary>
    public readonly Dictionary<Tile, int> mTilesOccupied = [];

    private readonly List<LogicInGame> mLogicInGamesThatOccupyTiles = [];

    /// <summary>For each of these objects, the tiles it was counted on last.</summary>
    private readonly List<List<Tile>> mLastTilesOccupied = [];

    private readonly HashSet<LogicInGame> mObjectsThatOccupyTiles = [];

    public bool IsTileOccupied(Tile t) => mTilesOccupied.ContainsKey(t);

    /// <summary>Something of these layers is within the circle. Only asked in earnest when the tile is taken, or none is given.</summary>
    public bool CheckSphere(Tile? t, Vector3 aPosition, float aRadium, int aLayer) =>
        (t is null || IsTileOccupied(t)) && Physics.OverlapsSphere(aPosition, aRadium, aLayer);

    public void SetupObjectsThatOccupyTiles()
    {
        ForgetOccupiedTiles();
        foreach (var logic in World.FindAll<LogicInGame>())
            AddObjectThatOccupyTiles(logic);
        foreach (var logic in mDeactivatedByGameEvents)
            AddObjectThatOccupyTiles(logic);
        // What was killed before the fresh start is about to return.
        LogicManager.GetInstance().ForEachMaintained<LogicInGame>(AddObjectThatOccupyTiles);
    }

    public void AddObjectThatOccupyTiles(LogicInGame aObject)
    {
        if (aObject.DoesNotNeedPhysics || aObject.mIgnoreOccupyTiles || !mObjectsThatOccupyTiles.Add(aObject))
            return;
        var occupied = new List<Tile>();
        mLogicInGamesThatOccupyTiles.Add(aObject);
        mLastTilesOccupied.Add(occupied);
        if (aObject.mTileOccupyMode == TileOccupyMode.Multiple)
        {
            foreach (var tile in aObject.GetOccupiedTileList() ?? [])
                Add(tile);
        }
        else
            Add(TilemapModule.GetInstance().GetTile(aObject.GetPosition().ToVector2()));

        void Add(Tile? tile)
        {
            if (tile is not null)
            {
                occupied.Add(tile);
                Occupy(tile);
            }
            else if (!aObject.IsInsideVoid() && TilemapModule.GetInstance().GetTileMapGame() is not null)
                Log.Warning($" ERROR OBJECT OUTSIDE TILEMAP {aObject.Name}");
        }
    }

    /// <summary>Follows the objects that moved, came or went.</summary>
    public void UpdateCheckSphereTilesDictionary()
    {
        for (var i = 0; i < mLogicInGamesThatOccupyTiles.Count; i++)
        {
            var logic = mLogicInGamesThatOccupyTiles[i];
            if (logic.mIgnoreOccupyTiles)
                continue;
            var last = mLastTilesOccupied[i];
            if (!logic.IsEnabled())
                ReleaseAll(last);
            else if (logic.mTileOccupyMode == TileOccupyMode.One)
                Follow(last, logic.GetCurrentTile());
            else if (logic.GetOccupiedTileList() is { } tiles)
                Follow(last, tiles);
        }
    }

    private void ForgetOccupiedTiles()
    {
        mTilesOccupied.Clear();
        mLogicInGamesThatOccupyTiles.Clear();
        mLastTilesOccupied.Clear();
        mObjectsThatOccupyTiles.Clear();
    }

    private void Follow(List<Tile> last, Tile? tile)
    {
        if (tile is null || (last.Count == 1 && last[0] == tile))
            return;
        Occupy(tile);
        ReleaseAll(last);
        last.Add(tile);
    }

    private void Follow(List<Tile> last, List<Tile> tiles)
    {
        foreach (var tile in tiles)
        {
            if (!last.Remove(tile))
                Occupy(tile);
        }
        ReleaseAll(last);
        last.AddRange(tiles);
    }

    private void Occupy(Tile tile) => CollectionsMarshal.GetValueRefOrAddDefault(mTilesOccupied, tile, out _)++;

    private void ReleaseAll(List<Tile> tiles)
    {
        foreach (var tile in tiles)
        {
            if (--CollectionsMarshal.GetValueRefOrAddDefault(mTilesOccupied, tile, out _) <= 0)
                mTilesOccupied.Remove(tile);
        }
        tiles.Clear();
    }
}
