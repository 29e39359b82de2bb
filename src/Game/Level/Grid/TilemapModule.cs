using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Answers every question about the current level's grid. Off the grid the answer is always none.
/// Lists it hands out are its own and hold until the next call of the same kind.
/// </summary>
public sealed partial class TilemapModule
{
    /// <summary>Depth that counts where a scene has no grid, as in the menu.</summary>
    private const float ReferenceZWithoutGrid = -1000;

    private static TilemapModule? mInstance;

    private TileMapGame? mTileMapGame;
    private int mTotalCanBeTurnedIntoVoidCount;
    private int mTotalBreakableCount;
    private int mTotalCanBeWaterCount;
    private float mReferenceZ = ReferenceZWithoutGrid;

    private TilemapModule() { }

    public static TilemapModule GetInstance() => mInstance ??= new TilemapModule();

    public void OnStartLevel()
    {
        mTileMapGame = World.FindFirst<TileMapGame>();
        mTotalCanBeTurnedIntoVoidCount = 0;
        mTotalBreakableCount = 0;
        mTotalCanBeWaterCount = 0;
        mReferenceZ = ReferenceZWithoutGrid;
        if (mTileMapGame is null)
            return;

        mTileMapGame.InitTileMap(true);
        mReferenceZ = mTileMapGame.mReferenceZ;
        foreach (var tile in mTileMapGame.TileList)
        {
            if (tile.CanBeTurnedIntoVoid())
                mTotalCanBeTurnedIntoVoidCount++;
            if (tile.CanBeBreaked())
                mTotalBreakableCount++;
            if (tile.CanBeWater())
                mTotalCanBeWaterCount++;
        }
    }

    public void ResetToInitialLevelState() => mBFSPathfindBusy = false;

    /// <summary>Every reset starts dry.</summary>
    public void PreResetLevel()
    {
        if (mTileMapGame == null)
            return;
        foreach (var tile in mTileMapGame.TileList)
            tile.SetFloodedGraphics(0);
        // The halves of a corridor follow their neighbours, which are all dry only now.
        foreach (var tile in mTileMapGame.TileList)
            tile.RecheckPasilloFlooded();
    }

    public void Pause() { }

    public void Unpause() { }

    public void OnApplicationQuitControl() { }

    public TileMapGame? GetTileMapGame() => mTileMapGame == null ? null : mTileMapGame;

    public float GetReferenceZ() => mReferenceZ;

    public int GetTotalCanBeTurnedIntoVoidTiles() => mTotalCanBeTurnedIntoVoidCount;

    public int GetTotalBreakableTiles() => mTotalBreakableCount;

    public int GetTotalCanBeTurnedIntoWaterCount() => mTotalCanBeWaterCount;

    /// <summary>Just in front of the deepest floor.</summary>
    public float CalculateZShadow(TileMapGame aTileMap) =>
        aTileMap.tileHeight * (aTileMap.tileMapSize.Y + aTileMap.numberOfHeightLayers - 1) - 10;

    /// <summary>The grid an object belongs to: that of its root, else the nearest one in the scene.</summary>
    public TileMapGame? GetObjectTileMapGame(SceneObject aObject)
    {
        if (aObject.Parent is not null && aObject.Root.GetComponent<TileMapGame>() is { } own)
            return own;
        TileMapGame? nearest = null;
        var least = float.PositiveInfinity;
        foreach (var tileMap in World.FindAll<TileMapGame>())
        {
            var distance = tileMap.GetBounds().GetPointToQuadDistance(aObject.Transform.Position.ToVector2());
            if (nearest is not null && distance >= least)
                continue;
            nearest = tileMap;
            least = distance;
        }
        return nearest;
    }
}
