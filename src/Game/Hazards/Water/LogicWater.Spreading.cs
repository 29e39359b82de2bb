/*
 * Lets water flow into the tiles beside it. mSpread holds the directions still to be tried;
 * TryCreateNewWater sorts each tile into closed door, room for water or neither, and FlowInto or
 * WetClosedDoor calls CreateNewWater with the same sea gates. New water is taken from the pool and
 * listed under its tile. During the frames of a level reset each new water is filled at once
 * instead of over time.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// From tile to tile.
public partial class LogicWater
{
    private const float WallTestRadius = 50;

    private Spread mSpread = null!;
    private bool mIsTileMapBorder;

    /// <summary>The water of that tile, started anew. Just after a reset all that it can reach is full when this returns.</summary>
    /// <param name="aIsClosedDoor">Such water does not spread.</param>
    public static LogicWater? CreateNewWater(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWater, Tile t, List<LogicSeaGate>? aSeaGates, bool aIsClosedDoor)
    {
        // Water already listed for the tile is started again; only without it is the pool asked,
        // and an empty pool gives null.
        if ((GetWaterInTile(t) ?? TakeFromPool(aPosition, t)) is not { } water)
            return null;
        var game = water.mGameManager;
        // The reset comes first, so that the gates, sprite and parameters set below are not undone
        // by it.
        game.ResetGameObject(water);
        game.SubscribeToDoorChanges(water);
        TryConnectToSeaGates(water, aSeaGates);
        water.SetOverSpriteEnabled(water.NeedsToEnableOverSprite(t));
        water.SetWaterParams(aStartOrientation, aIsStartWater);
        water.RandomizeSize();
        water.InitIsEnterWaterUpOrOverDoor();
        water.StartExpandWater();
        // A closed door is asked about first, so water in one is not filled even during a reset.
        if (aIsClosedDoor)
            water.StopCreateWater();
        else if (game.IsResetLevelCutsceneFrames())
            water.FillAtOnce();
        return water;
    }

    public static LogicWaterTongue? GetWaterTongue(Tile? aTile) => LogicWaterTonguePart.sWaterTonguePartInstances.At(aTile)?.GetTongue();

    public bool GetIsTileMapBorder() => mIsTileMapBorder;

    public void SetIsTileMapBorder(bool aIsBorder) => mIsTileMapBorder = aIsBorder;

    public void StopCreateWater() => mSpread.Clear();

    public void ResetTryCreateNewWater(bool aUp, bool aDown, bool aLeft, bool aRight) => mSpread.Add(aUp, aDown, aLeft, aRight);

    public void TryCreateNewWaterInAllDirections() => mSpread.TryPending();

    public bool WaterTongueEnded() =>
        IsCalm(GetCurrentTile()) && IsCalm(tUp) && IsCalm(tDown) && IsCalm(tLeft) && IsCalm(tRight);

    /// <summary>
    /// A tile with no tongue counts as calm.
    /// </summary>
    private static bool IsCalm(Tile? tile) => GetWaterTongue(tile)?.HasEnded() ?? true;

    private static LogicWater? TakeFromPool(Vector3 position, Tile tile)
    {
        if (sWaterPool?.Take<LogicWater>() is not { } water)
            return null;
        // Listed at once, so that a later look at this tile finds this water and takes no second
        // from the pool.
        sWaterInstances[tile] = water;
        water.SetIsTileMapBorder(Spread.IsOnFarBorder(tile));
        water.SetInitialPosition(position.ToVector2());
        return water;
    }

    private void FillAtOnce()
    {
        // Does the work of a frame on the spot. Water that spreads meanwhile comes through
        // CreateNewWater and is filled in the same way.
        UpdateComponent();
        LateUpdateComponent();
        StartWater();
        RemoveFromSyncronizer();
    }

    /// <summary>
    /// Spreading waits while the gates are being tested or a tongue on its tile or the four beside
    /// it is still moving.
    /// </summary>
    private bool CanSpread() => mSpread.IsPending && !mIsTileMapBorder && !mSeaGates.IsTesting && WaterTongueEnded();

    private void TryCreateNewWater(int x, int y)
    {
        if (Beside(x, y) is not { } tile || !tile.CanBeWater())
            return;
        var facing = Spread.FacingOf(x, y);
        // A door comes before the question of room. A shut one gets its own water even where the
        // floor could not take any.
        if (mTileZonesController.GetDoor(tile) is { mIsFunctionActivated: false } door)
            WetClosedDoor(tile, door, facing);
        else if (HasRoomForWater(tile))
            FlowInto(tile, facing);
    }

    private bool HasRoomForWater(Tile tile) => IsOpenToWater(tile) || StandsInTheWater(tile);

    private static bool IsOpenToWater(Tile tile) =>
        tile.IsWalkable(false, true, false, true) || tile.mSpecialTileOptions == SpecialTileOptions.BlockedByVermisInLove;

    /// <summary>Solid things that water runs round.</summary>
    private bool StandsInTheWater(Tile tile) => mTileZonesController.IsFallingPart(tile) || mTileZonesController.IsTerminalNotDown(tile);

    private void FlowInto(Tile tile, Orientation8 facing)
    {
        var water = GetWaterInTile(tile);
        var centre = tile.mCenterWorldPositon.ToVector3();
        // Water already there is only told of the gates, not started anew. Otherwise the wall test
        // comes last, and it counts only for a tile with no water, off the far border and without
        // a solid thing standing in it.
        if (water != null && water.IsWaterNow())
            TryConnectToSeaGates(water, GetConnectedSeagates());
        else if (water != null || Spread.IsOnFarBorder(tile) || StandsInTheWater(tile)
            || !mGameManager.CheckSphere(tile, centre, WallTestRadius, mGameManager.LayerMaskWalls))
            water = CreateNewWater(centre, facing, false, tile, GetConnectedSeagates(), false);
        // Null means a wall or an empty pool stopped it, so there is nothing to pass the current
        // to.
        if (water != null)
            PassShockOn(water);
    }

    /// <summary>A closed door gets water of its own, which is there to hear that it opens.</summary>
    private void WetClosedDoor(Tile tile, LogicDoorBase door, Orientation8 facing)
    {
        // Read before CreateNewWater, which starts the tile's water anew. A tile not yet listed as
        // water counts as dry.
        var level = sWaterInstances.Has(tile) ? tile.mFloodedPerc : 0;
        if (CreateNewWater(tile.mCenterWorldPositon.ToVector3(), facing, false, tile, GetConnectedSeagates(), true) is not { } water)
            return;
        var isEnergyDoor = door.mType == InGameType.EnergyDoor;
        // A system door that faces up or down keeps its level; an energy door facing so does only
        // if the tile at y - 1 is flooded.
        var keepsLevel = FacesUpOrDown(door)
            && (door.mType == InGameType.SystemDoor || (isEnergyDoor && IsFlooded(mTilemapModule.GetTile(tile, 0, -1))));
        if (keepsLevel)
        {
            water.SetFloodedGraphics(level);
            // A doorway that was full has nothing left to rise, so it goes idle.
            if (Maths.Approximately(level, 1))
                water.GoToIdle();
        }
        else if (!isEnergyDoor)
        {
            // Other doors have their water ended here, while an energy door that keeps no level is
            // left as it was created.
            water.ForceEndWater();
        }
    }
}
