/*
 * Makes water answer the doors on and beside its tile, and wets or dries the walls that hold them.
 * OnDoorChange leads to OnDoorOpened, which may fetch sea gates from the neighbours and spread on
 * through TryExpandWaterOnThisDoorTile, or to OnDoorClosed, which tests the gates again and stops
 * the spread out of a doorway. OnMyDoorIsInsideWater and OnMyDoorIsOutsideWater only set flags and
 * a clock; UpdateFloodLaterals and UpdateDefloodLaterals then move the wall levels a little with
 * each call. Both directions share that clock, so starting one cancels the other.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Doors on its tile and beside it, and the walls that hold them.
public partial class LogicWater
{
    /// <summary>
    /// Wetting is chosen wall by wall, while drying has one flag for both.
    /// </summary>
    private bool mHasToFloodLateralsLEFT;
    private bool mHasToFloodLateralsRIGHT;
    private bool mHasToDefloodLaterals;

    /// <summary>One clock for both walls.</summary>
    private float mCurrentTimeToFloodLaterals;

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (!IsEnabled() || GetCurrentTile() is not { } own)
            return;
        if (aIsOpen)
            OnDoorOpened(aTile, own);
        else
            OnDoorClosed(aTile, own, aIsForced);
    }

    /// <summary>It lies in a doorway with no water on any side.</summary>
    public bool IsIsolatedDoor() =>
        mDoor != null && IsNotWaterNow(tUp) && IsNotWaterNow(tDown) && IsNotWaterNow(tLeft) && IsNotWaterNow(tRight);

    /// <summary>
    /// A null tile must have no active water: that ends the test before the tile itself is asked.
    /// </summary>
    public static bool IsNotWaterNow(Tile? aTile) => ActiveWaterIn(aTile) == null || !aTile!.IsWalkable() || !aTile.CanBeWater();

    public int HasNearTileFlooded() => CountSides(static (_, tile) => IsFlooded(tile));

    public bool NearTilesAreOnSyncronizer() => CountSides(static (water, tile) => water.mExpandSynchronizer.HasTile(tile)) >= 2;

    public bool ThereIsEnergyDoorActivated() => mDoor is { mType: InGameType.EnergyDoor, mIsFunctionActivated: true };

    /// <summary>
    /// An energy door in its tile rules it out, and another door must be open or opening. With or
    /// without a door, some gate must feed it.
    /// </summary>
    public bool HasToRestartTileFlood() =>
        (mDoor == null || (mDoor.mType != InGameType.EnergyDoor && mDoor.IsOpenOrOpeningBase())) && IsConnectedToSeaGate();

    public void TryExpandWaterOnThisDoorTile(Tile aDoorTile)
    {
        if (IsIsolatedDoor())
            return;
        foreach (var side in (ReadOnlySpan<Tile?>)[tUp, tDown, tLeft, tRight])
        {
            // The water in the doorway may not have heard yet what feeds it now, and that in a shut one feeds nobody.
            if (side != aDoorTile && !IsShut(side))
                TryConnectSeaGatesFromTile(side);
        }
        // While its tile still waits in the synchronizer, the full start below is left out.
        if (mExpandSynchronizer.HasTile(GetCurrentTile()))
        {
            ExpandWhileWaiting();
            return;
        }
        StartExpandWater();
        TryCreateNewWaterInAllDirections();
        StartWater();
        RemoveFromSyncronizer();
        // The fade clock is put at its full time, and ShowDoorway sets the level to 0 or 1 in one
        // step. Just after a reset that step is skipped.
        mCurrentTime = WaterTimeToFade;
        if (!IsJustAfterReset)
            ShowDoorway(aDoorTile);
        if (NearTilesAreOnSyncronizer())
            StartExpandWater();
    }

    public void OnMyDoorIsInsideWater()
    {
        // A wall is wetted only if the tile below it is solid too or already flooded.
        var wetsRight = IsSolid(tRight) && (IsSolid(tDownRight) || IsFlooded(tDownRight));
        var wetsLeft = IsSolid(tLeft) && (IsSolid(tDownLeft) || IsFlooded(tDownLeft));
        if (!wetsRight && !wetsLeft)
            return;
        mHasToFloodLateralsRIGHT |= wetsRight;
        mHasToFloodLateralsLEFT |= wetsLeft;
        mHasToDefloodLaterals = false;
        // The clock starts where the right wall stands, so the level does not jump back: at 0.25 a
        // quarter of the time counts as spent. The left wall follows the same clock, and a missing
        // right tile counts as dry.
        mCurrentTimeToFloodLaterals = (tRight?.mFloodedPerc ?? 0) * WaterTimeToFade;
    }

    public void OnMyDoorIsOutsideWater()
    {
        if (!IsSolid(tRight) && !IsSolid(tLeft))
            return;
        mHasToFloodLateralsLEFT = mHasToFloodLateralsRIGHT = false;
        mHasToDefloodLaterals = true;
        // The reverse of the above: a right wall at 0.25 has three quarters of the drying behind
        // it.
        mCurrentTimeToFloodLaterals = (1 - (tRight?.mFloodedPerc ?? 0)) * WaterTimeToFade;
    }

    /// <summary>
    /// A missing tile is not solid, so the callers may use a tile that passed without another null
    /// check.
    /// </summary>
    private static bool IsSolid(Tile? tile) => tile is { mIsWalkableNormal: false };

    private static bool IsFullFloor(Tile? tile) => tile is { mIsWalkableNormal: true } && Maths.Approximately(tile.mFloodedPerc, 1);

    private int CountSides(Func<LogicWater, Tile?, bool> counts)
    {
        var count = 0;
        foreach (var side in (ReadOnlySpan<Tile?>)[tUp, tDown, tLeft, tRight])
            count += counts(this, side) ? 1 : 0;
        return count;
    }

    private void OnDoorOpened(Tile door, Tile own)
    {
        // What fed it before the door shut may be cut off by now; its neighbours know better.
        if (door == own)
            mSeaGates.Forget();
        // The door above has opened. This water joins in if it is flooded or fed, unless its own
        // tile is a closed door.
        var standsBelow = door == tUp && (IsFlooded(own) || IsConnectedToSeaGate()) && !mTileZonesController.IsClosedDoorTile(own);
        if (standsBelow || door == own)
            TryExpandWaterOnThisDoorTile(door);
        if (door == tUp)
            TakeOverSpriteAway();
    }

    private void OnDoorClosed(Tile door, Tile own, bool isForced)
    {
        // A door shut on a neighbouring tile may have cut the way to a gate.
        if (mTilemapModule.IsNextToTile(door, own))
            mSeaGates.TestAll(isForced);
        if (door == own)
        {
            // Only the spreading still to be done is dropped; the water itself stays in the
            // doorway.
            StopCreateWater();
            mSpriteOver.Disable();
        }
        else if (door == tUp && !mTileZonesController.IsEnergyDoorTile(door) && IsFlooded(own))
        {
            // A shut door above flooded water brings the upper sprite back. With an energy door,
            // or a dry tile here, it is taken away instead.
            mEnableSpriteOver = true;
            SetWaterStartOverAnimation(false);
        }
        else if (door == tUp)
        {
            TakeOverSpriteAway();
        }
    }

    private void TakeOverSpriteAway()
    {
        mEnableSpriteOver = false;
        mSpriteOver.Disable();
    }

    private void ExpandWhileWaiting()
    {
        // Full floor on two opposite sides means the doorway joins two full stretches, so it goes
        // idle at once.
        if ((IsFullFloor(tRight) && IsFullFloor(tLeft)) || (IsFullFloor(tUp) && IsFullFloor(tDown)))
        {
            StartExpandWater();
            StartWater();
            GoToIdle();
            return;
        }
        mSpread.AddAll();
        TryCreateNewWaterInAllDirections();
    }

    private void ShowDoorway(Tile door)
    {
        // One flooded neighbour is enough for a full doorway.
        var level = HasNearTileFlooded() < 1 ? 0 : 1;
        // A dry threshold above the water has no water of its own that could ever drain.
        if (door.CanBeWater())
            door.SetFloodedGraphics(level);
        door.RecheckPasilloFlooded();
        if (mEnableSpriteOver && tUp is not null && tUp.CanBeWater())
        {
            tUp.SetFloodedGraphics(level);
            tUp.RecheckPasilloFlooded();
        }
        // The walls are made dry only where water stands above and not below, and not when the
        // tile passed in is itself a door tile.
        if (level == 0 || mTileZonesController.IsDoorTile(door) || IsFlooded(tDown) || !IsFlooded(tUp))
            return;
        if (IsSolid(tRight))
            tRight!.SetNormalShader();
        if (IsSolid(tLeft))
            tLeft!.SetNormalShader();
    }

    private void UpdateFloodLaterals()
    {
        if (!mHasToFloodLateralsLEFT && !mHasToFloodLateralsRIGHT)
            return;
        mCurrentTimeToFloodLaterals += Time.Delta;
        SetLaterals(ShareOfRamp(mCurrentTimeToFloodLaterals), mHasToFloodLateralsRIGHT, mHasToFloodLateralsLEFT);
        // Checked after the levels are set, so the walls still get the last step of the ramp.
        if (mCurrentTimeToFloodLaterals >= WaterTimeToFade)
            mHasToFloodLateralsLEFT = mHasToFloodLateralsRIGHT = false;
    }

    private void UpdateDefloodLaterals()
    {
        if (!mHasToDefloodLaterals)
            return;
        mCurrentTimeToFloodLaterals += Time.Delta;
        // Settled before the levels are set, yet this last call still sets them, with the clock at
        // or past its end.
        mHasToDefloodLaterals = mCurrentTimeToFloodLaterals < WaterTimeToFade;
        SetLaterals(1 - ShareOfRamp(mCurrentTimeToFloodLaterals), true, true);
    }

    private void SetLaterals(float level, bool right, bool left)
    {
        if (right && IsSolid(tRight))
            SetLevel(tRight!, level);
        if (left && IsSolid(tLeft))
            SetLevel(tLeft!, level);
        // Has to follow SetLevel, which may have just asked for the recheck.
        ReCheckPasilloFlooded();
    }
}
