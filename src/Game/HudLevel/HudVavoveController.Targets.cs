using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Which tile a tap means: the one below the finger, or the neighbour it leans towards.
public partial class HudVavoveController
{
    private readonly HashSet<Tile> mTilesBlockedForWalking = [];
    private TilemapModule mTilemapModule = null!;
    private List<LogicFire> mFires = [];
    private List<LogicRandomGuy> mRandomGuys = [];
    private LogicVermis? mVermis;
    private List<LogicLevelExit> mExits = [];

    /// <summary>A script lets the player walk only here.</summary>
    private Tile? mAllBlockedUnlessThisTile;

    /// <summary>Taps on it and around it walk to where the object stands now; all others are refused.</summary>
    public void BlockWalkUnlessThisTile(LogicInGame aLogic) => mAllBlockedUnlessThisTile = aLogic.GetCurrentTile();

    public void EndBlockWalkUnlessThisTile() => mAllBlockedUnlessThisTile = null;

    public void AddTileBlockedForWalking(Tile aTile) => mTilesBlockedForWalking.Add(aTile);

    public void RemoveTileBlockedForWalking(Tile aTile) => mTilesBlockedForWalking.Remove(aTile);

    private void FindBlockers()
    {
        // Also those who are away now: the next version of the level may bring them back.
        mFires = LogicManager.GetInstance().FindAllInLevel<LogicFire>();
        mRandomGuys = LogicManager.GetInstance().FindAllInLevel<LogicRandomGuy>();
        mVermis = World.FindFirst<LogicVermis>(includeInactive: true);
        mExits = World.FindAll<LogicLevelExit>();
    }

    private Tile? GetTargetTile(Vector2 aClickPosition, ETouchId aTouchId)
    {
        var place = mHudManager.TouchToWorld(aClickPosition, aTouchId);
        var tapped = mTilemapModule.GetTileAndCheckPosition(place);
        if (mAllBlockedUnlessThisTile is { } allowed)
        {
            if (tapped is not null && Math.Abs(tapped.mPosX - allowed.mPosX) <= 1 && Math.Abs(tapped.mPosY - allowed.mPosY) <= 1)
                return allowed;
            ShowCantControl(aTouchId);
            return null;
        }
        if (tapped is null)
            return null;
        if (!tapped.mIsClickable || TileIsBlockedForClick(tapped))
        {
            if (mExits.Find(exit => exit.HasSignOrCabinAt(place)) is { } meant)
                return meant.GetCurrentTile();
            if (mGameManager.GetNearestTileIfClickedNonWalkable)
                tapped = GetNearestNeighbour(tapped, mTilemapModule.GetTileRelativePositionToCenter(place, tapped));
        }
        return tapped is null ? null : GetExitBehindDoor(tapped) ?? tapped;
    }

    /// <summary>The open doors of a lift are as good as the lift: nobody wants to wait between them.</summary>
    private Tile? GetExitBehindDoor(Tile tile)
    {
        if (TileZonesController.GetInstance().GetDoor(tile) is not LogicDoor door || !door.IsOpenOrOpening())
            return null;
        return mExits.ConvertAll(static exit => exit.GetCurrentTile()).Find(exit => exit is not null && mTilemapModule.IsNextToTile(exit, tile));
    }

    // The side that the finger is nearest to, then the other ones beside it. The far side is the last resort, fit or not.
    private Tile? GetNearestNeighbour(Tile tapped, Vector2 offset)
    {
        var (x, y) = (offset.X > 0 ? 1 : -1, offset.Y > 0 ? 1 : -1);
        var isVertical = MathF.Abs(offset.Y) >= MathF.Abs(offset.X);
        ReadOnlySpan<(int X, int Y)> sides = isVertical ? [(0, y), (x, 0), (-x, 0)] : [(x, 0), (0, y), (0, -y)];
        foreach (var side in sides)
        {
            var neighbour = mTilemapModule.GetTile(tapped, side.X, side.Y);
            if (!CantGoToTile(neighbour))
                return neighbour;
        }
        return isVertical ? mTilemapModule.GetTile(tapped, 0, -y) : mTilemapModule.GetTile(tapped, -x, 0);
    }

    private bool CantGoToTile([System.Diagnostics.CodeAnalysis.NotNullWhen(false)] Tile? tile) =>
        tile is null || !tile.mIsClickable || TileIsBlockedForClick(tile) || !HasFloor(tile);

    private bool TileIsBlockedForClick(Tile tile) =>
        mTilesBlockedForWalking.Contains(tile)
        || mFires.Exists(fire => ReferenceEquals(fire.GetBlockingTile(), tile))
        || mRandomGuys.Exists(guy => ReferenceEquals(guy.GetBlockingTile(), tile))
        || (mVermis != null && mVermis.CantGoToTileVermis(tile));

    /// <summary>Floor that has just flown away still counts for a moment: the tap was meant for it.</summary>
    private static bool HasFloor(Tile tile) => !tile.IsVoid(false) ||
        (LogicVoidTile.sVoidTileInstances.TryGetValue(tile, out var voidTile) && voidTile.IsStillClickable());
}
