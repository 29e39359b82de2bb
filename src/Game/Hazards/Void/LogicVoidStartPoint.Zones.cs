namespace NightShift.Game;

// Which zones a breach draws the air from. One in a wall belongs to no zone itself, so it tells its neighbours'.
public partial class LogicVoidStartPoint
{
    private LogicBreakableTile? Wall => LogicBreakableTile.sBreakableTileInstances.At(mVoidStartPointTile);

    /// <summary>The wall has just been broken: space, or the void of the room on one side, comes through.</summary>
    public void OpenDueToWallBreak()
    {
        if (mTilemapModule.GetNearTileHasVoid(mVoidStartPointTile, true) is { } space)
        {
            Open();
            VoidTileOn(space)?.ConnectToVoidStartPoint();
            foreach (var (x, y) in Sides.UpDownRightLeft)
                VoidTileOn(Beside(x, y))?.ConnectToVoidStartPointFollowingPath(null, this);
        }
        else if (mTilemapModule.GetNearTileHasVoid(mVoidStartPointTile, false) is { } torn)
        {
            Open();
            var beyond = Beside(mVoidStartPointTile!.mPosX - torn.mPosX, mVoidStartPointTile.mPosY - torn.mPosY);
            VoidTileOn(beyond)?.ConnectToVoidStartPointFollowingPath(VoidTileOn(torn)?.GetPath());
            mTileZoneController.SetZonesLinked(true, torn, beyond);
        }
        AddStartPointFromTileZoneControlled();
    }

    /// <summary>The wall was broken before the reset and is so again; the void comes with the instant expansion.</summary>
    public void OpenOnResetLevelAraneaStuff()
    {
        Open();
        AddStartPointFromTileZoneControlled();
        var torn = mTilemapModule.GetNearTileHasVoid(mVoidStartPointTile, false);
        foreach (var (x, y) in Sides.UpDownRightLeft)
        {
            if (Beside(x, y) is { } near && (near == torn || near.IsWalkable()))
                mTileZoneController.SetZonesLinked(true, near, Beside(-x, -y));
        }
        mTileZoneController.UpdateVoidStartPoints();
    }

    private void UpdateConnectedToVoid(bool aIsOpen)
    {
        if (mVoidStartPointTile is null)
            return;
        mIsOpenAndNextToOutsideShip = aIsOpen && mTilemapModule.NearTileHasVoid(mVoidStartPointTile, true);
        // One that was used before passes through its old place at every reset, where the wall may have a new one by now.
        var isReplaced = sVoidStartPointInstances.At(mVoidStartPointTile) is { } present && present != this;
        if (!isReplaced && (mIsOpenAndNextToOutsideShip || Wall?.IsBroken() == true))
            AddStartPointFromTileZoneControlled();
        else
            RemoveStartPointFromTileZoneControlled();
    }

    private void AddStartPointFromTileZoneControlled()
    {
        foreach (var tile in ZoneTiles())
            mTileZoneController.AddConnectedVoidStartPoint(this, tile, true);
    }

    private void RemoveStartPointFromTileZoneControlled()
    {
        if (Wall is not null && !mVoidController.HasDoneInstaExpand())
            return;
        foreach (var tile in ZoneTiles())
            mTileZoneController.RemoveConnectedVoidStartPoint(this, tile, true);
    }

    private IEnumerable<Tile> ZoneTiles() => Wall is null
        ? [mVoidStartPointTile!]
        : Sides.RightLeftUpDown.Select(side => Beside(side.x, side.y)).OfType<Tile>().Where(IsATileZone);

    private static bool IsATileZone(Tile t) => t.IsWalkable() || t.IsTemporaryVoid();

    private Tile? Beside(int x, int y) => mTilemapModule.GetTile(mVoidStartPointTile, x, y);
}
