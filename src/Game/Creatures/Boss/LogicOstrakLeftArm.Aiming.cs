using NightShift.Engine;

namespace NightShift.Game;

// Where it strikes.
public partial class LogicOstrakLeftArm
{
    private const float FreeRadius = 50;

    /// <summary>Columns and rows that it may be away from the intern.</summary>
    public int mAttackRange = 3;

    private readonly List<Tile> adjacentTiles = [];
    private TileZonesController mTileZoneController = null!;
    private int mLayerMaskForSelectTile;

    /// <summary>All heads, then all segments.</summary>
    private List<LogicInGame> mVermisToCheckTiles = [];

    /// <summary>Which of them <see cref="HoldsWorm"/> found last; -1 for none.</summary>
    private int mVermisTile = -1;

    /// <summary>Any tile in range that it can strike, but never the last of several, counted column by column.</summary>
    public Tile? GetAttackTile(Tile originTile, int maxTilesDist)
    {
        adjacentTiles.Clear();
        for (var dx = -maxTilesDist; dx <= maxTilesDist; dx++)
        {
            for (var dy = -maxTilesDist; dy <= maxTilesDist; dy++)
            {
                if (mTilemapModule.GetTile(originTile, dx, dy) is { } tile && IsPlainFloor(tile) && CanStrike(tile))
                    adjacentTiles.Add(tile);
            }
        }
        return adjacentTiles.Count == 0 ? null : adjacentTiles[Dice.Range(0, adjacentTiles.Count - 1)];
    }

    private void FindWorms() =>
        mVermisToCheckTiles = [.. World.FindAll<LogicVermis>(true), .. World.FindAll<LogicVermisTail>(true)];

    private bool IsPlainFloor(Tile tile) =>
        tile.IsWalkable() && tile.GetSpecialTileOptions() != SpecialTileOptions.WalkableNotClickable
        && !mTileZoneController.IsDoorTile(tile) && !mTileZoneController.IsTerminalTile(tile);

    private bool CanStrike(Tile tile) =>
        (mGameManager.mVavove != null && ReferenceEquals(mGameManager.mVavove.GetCurrentTile(), tile)) || HoldsWorm(tile)
        || !mGameManager.CheckSphere(tile, tile.GetTileCenterWorldPosition().ToVector3(), FreeRadius, mLayerMaskForSelectTile);

    private bool HoldsWorm(Tile? tile)
    {
        for (mVermisTile = 0; mVermisTile < mVermisToCheckTiles.Count; mVermisTile++)
        {
            if (ReferenceEquals(mVermisToCheckTiles[mVermisTile].GetCurrentTile(), tile))
                return true;
        }
        mVermisTile = -1;
        return false;
    }

    private bool AreWormsDying() => mVermisToCheckTiles.Exists(static piece => piece.IsDead() || piece.MultiExplosionStarted());
}
