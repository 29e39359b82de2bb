/*
 * Keeps a patch of heat burning two tiles from the creature, on the far side of its wall, and
 * hands it on from zone to zone. UpdateAraneaHeat starts and ends heat as it walks, while
 * OnDoorChange spreads it through an opened door or cuts it off behind a closed one. Both judge by
 * mLastHeatPosition, the tile where the present heat began; while that is null, doors change
 * nothing.
 */
using NightShift.Engine;

namespace NightShift.Game;

// In infrared, the rooms behind the wall that it holds glow.
public partial class LogicAranea
{
    private const float TimeHeatLingers = 0.6f;

    private Tile? mLastHeatPosition;
    private float mTimeWithoutValidTile;

    private bool LeavesHeat => mTileZoneController.HasToManageAraneaHeat() && mGameManager.mAraneaHeatMode == AraneaHeatMode.AraneaZone;

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is not (InGameType.Door or InGameType.SystemDoor) || mLastHeatPosition is null)
            return;
        if (aIsOpen)
        {
            if (IsInHeatedZone(aTile))
                LogicAraneaHeat.TryCreateNewAraneaHeat(aTile, 0, 0, lResetExpansionIfAlreadyCreated: true);
            return;
        }
        // The sides that are no longer in or linked to the heated zone go cold; the side that
        // still holds the heat source keeps it.
        foreach (var (x, y) in Sides.RightLeftUpDown)
        {
            if (mTilemapModule.GetTile(aTile, x, y) is { } near && IsFloorOrVoid(near) && !IsInHeatedZone(near))
                HeatOn(near)?.EndHeat();
        }
        HeatOn(aTile)?.EndHeatWithoutRec();
    }

    private static LogicAraneaHeat? HeatOn(Tile? tile) => LogicAraneaHeat.sAraneaHeatInstances.At(tile);

    private static bool IsFloorOrVoid(Tile tile) => tile.IsWalkable(false, false, true, false);

    private bool IsInHeatedZone(Tile tile) =>
        mLastHeatPosition is not null && mTileZoneController.AreSameZonesOrLinked(tile, mLastHeatPosition);

    private void ResetHeat()
    {
        mTimeWithoutValidTile = 0;
        if (LeavesHeat)
            mGameManager.SubscribeToDoorChanges(this);
    }

    private void UpdateAraneaHeat()
    {
        if (!LeavesHeat || IsTurn(mCurrentMovement) || mCurrentMovement == AraneaMovement.IdleWhileEndingLastMovement
            || (mLastHeatPosition is not null && mLastHeatPosition == GetCurrentTile()))
            return;
        if (Stance[0, 2] is { } behind && IsFloorOrVoid(behind))
        {
            // Inside one zone the first tile stays the reference, so walking along a room starts
            // no second heat.
            if (!IsInHeatedZone(behind))
            {
                LogicAraneaHeat.TryCreateNewAraneaHeat(behind);
                MoveHeatTo(behind);
            }
            mTimeWithoutValidTile = 0;
        }
        else if ((mTimeWithoutValidTile += Time.Delta) > TimeHeatLingers)
        {
            MoveHeatTo(null);
            // Any value above 0.6 would do: the time stays over the limit without growing, until a
            // valid tile sets it back to 0.
            mTimeWithoutValidTile = 1;
        }
    }

    private void MoveHeatTo(Tile? tile)
    {
        // The old heat has to be ended before the field is overwritten, as the field is the only
        // way to find it.
        HeatOn(mLastHeatPosition)?.EndHeat();
        mLastHeatPosition = tile;
    }
}
