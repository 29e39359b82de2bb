/*
 * Sets how wet the water's tile, the walls beside it and the tiles above it look.
 * SetFloodedGraphics spreads one level over them through SetLevel, which notes whether a vertical
 * corridor was touched. ReCheckPasilloFlooded later works off that note, and where two doors stand
 * side by side MeetNextDoor settles which halves are dry. The two call each other, and the note,
 * lowered in time, is what keeps them from going round in circles.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The water level of its own tile and of the walls around it.
public partial class LogicWater
{
    private const float SecondsBetweenSplashes = 2;

    /// <summary>It has touched a vertical corridor, whose halves follow the tiles beside them.</summary>
    private bool mNeedsToRecheckFlooded;

    /// <summary>Below 0 it may splash again.</summary>
    private float mTimeSinceSplash;

    /// <param name="aPercentage">From 0, dry, to 1, full.</param>
    public void SetFloodedGraphics(float aPercentage)
    {
        // Works off what an earlier call noted; a corridor touched below waits for the next
        // recheck.
        ReCheckPasilloFlooded();
        if (GetCurrentTile() is not { } own)
            return;
        SetLevel(own, aPercentage);
        if (mEnableSpriteOver)
        {
            // With the upper sprite shown, the tile above is wetted too, and its neighbours only
            // where a solid wall stands below them.
            Wet(tUp, aPercentage);
            Wet(IsSolid(tRight) ? tUpRight : null, aPercentage);
            Wet(IsSolid(tLeft) ? tUpLeft : null, aPercentage);
        }
        if (mDoor == null)
        {
            Wet(tRight, aPercentage);
            Wet(tLeft, aPercentage);
        }
        else if (mDoor.mType != InGameType.EnergyDoor || !FacesUpOrDown(mDoor) || IsFlooded(tDown))
        {
            // An energy door that faces up or down gets here only with flooded floor below it.
            WetDoorway(own, mDoor.mIsFunctionActivated, aPercentage);
        }
    }

    /// <summary>Makes every change of material anew.</summary>
    public void ForceSetFloodedGraphics()
    {
        // Read first, because the passes through 0 and 1 overwrite it.
        var level = GetCurrentTile()?.mFloodedPerc ?? 0;
        SetFloodedGraphics(0);
        SetFloodedGraphics(1);
        SetFloodedGraphics(level);
    }

    public void ReCheckPasilloFlooded()
    {
        if (!mNeedsToRecheckFlooded)
            return;
        // Lowered before the work starts, so that SetFloodedGraphics, called from MeetNextDoor,
        // does not enter here again.
        mNeedsToRecheckFlooded = false;
        if (GetCurrentTile() is not { } own)
            return;
        own.RecheckPasilloFlooded();
        if (mEnableSpriteOver)
        {
            Recheck(tUp);
            Recheck(IsSolid(tRight) ? tUpRight : null);
            Recheck(IsSolid(tLeft) ? tUpLeft : null);
        }
        // Beside a doorway only solid walls are rechecked; without a door both sides are.
        Recheck(mDoor == null || IsSolid(tRight) ? tRight : null);
        Recheck(mDoor == null || IsSolid(tLeft) ? tLeft : null);
        if (mDoor == null || !mDoor.IsClosedBase())
            return;
        // A closed door meets the next one only if no water is let in from the opposite side.
        if (mTileZonesController.IsDoorTile(tRight) && !LetsWaterIn(tLeft))
            MeetNextDoor(own, tRight!, tUpRight, isRight: true);
        if (mTileZonesController.IsDoorTile(tLeft) && !LetsWaterIn(tRight))
            MeetNextDoor(own, tLeft!, tUpLeft, isRight: false);
    }

    private static void Recheck(Tile? tile)
    {
        if (tile is not null && tile.CanBeWater())
            tile.RecheckPasilloFlooded();
    }

    private static void DryHalf(Tile? tile, bool right)
    {
        if (right)
            tile?.SetNormalShaderRIGHT();
        else
            tile?.SetNormalShaderLEFT();
    }

    /// <summary>
    /// The note is only ever added to here: a later tile that is no corridor does not wipe out an
    /// earlier one.
    /// </summary>
    private void SetLevel(Tile tile, float level) => mNeedsToRecheckFlooded |= tile.SetFloodedGraphics(level);

    private void Wet(Tile? tile, float level)
    {
        if (tile is not null && tile.CanBeWater())
            SetLevel(tile, level);
    }

    private void WetDoorway(Tile own, bool isOpen, float level)
    {
        if (isOpen)
        {
            // An open doorway is wetted only between two full tiles, and then fully: with 1 above
            // and 0.9 below nothing changes yet.
            if (!IsFlooded(tUp) || !IsFlooded(tDown) || tUp!.mFloodedPerc != 1 || tDown!.mFloodedPerc != 1)
                return;
            level = 1;
            SetLevel(own, level);
        }
        else if (IsFlooded(tDown))
        {
            return;
        }
        Wet(IsSolid(tRight) ? tRight : null, level);
        Wet(IsSolid(tLeft) ? tLeft : null, level);
    }

    /// <summary>
    /// An open energy door does not count, even when it is flooded.
    /// </summary>
    private bool LetsWaterIn(Tile? tile) => mTileZonesController.IsOpenDoorTile(tile) && IsFlooded(tile)
        && !(mTileZonesController.GetDoor(tile) is { mType: InGameType.EnergyDoor } door && door.IsOpenOrOpeningBase());

    /// <summary>Of two doors side by side its own is closed: it takes the level of an open one, and is dry towards a closed one.</summary>
    private void MeetNextDoor(Tile own, Tile next, Tile? aboveNext, bool isRight)
    {
        if (mTileZonesController.IsOpenDoorTile(next))
        {
            mNeedsToRecheckFlooded = false;
            SetFloodedGraphics(next.mFloodedPerc);
        }
        else if (tUp is not null && aboveNext is not null && TakeTurnToSplash())
        {
            var between = (tUp.mCenterWorldPositon + aboveNext.mCenterWorldPositon) / 2;
            LogicWaterSplash.CreateNewWaterSplashNormalLittle(between.ToVector3(), Orientation8.Up);
            LogicCharco.CreateNewCharco(own)?.StartCharco();
        }
        // Dry halves face each other: with the next door on the right, this column loses its right
        // halves and the next its left ones. The neighbours are touched only where they are listed
        // as water.
        DryHalf(own, isRight);
        DryHalf(tUp, isRight);
        DryHalf(sWaterInstances.Has(next) ? next : null, !isRight);
        DryHalf(sWaterInstances.Has(aboveNext) ? aboveNext : null, !isRight);
        // SetFloodedGraphics may have raised it again; left up, it would start the same meeting
        // over at the next recheck.
        mNeedsToRecheckFlooded = false;
    }

    private bool TakeTurnToSplash()
    {
        // At exactly 0 it still waits. A splash sets it to 2, and it must fall below 0 before the
        // next.
        if (mTimeSinceSplash >= 0)
            return false;
        mTimeSinceSplash = SecondsBetweenSplashes;
        return true;
    }
}
