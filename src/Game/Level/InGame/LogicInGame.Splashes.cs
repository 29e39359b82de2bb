/*
 * Shows waves, splashes and puddles when the object's water state flips. SetInsideWater calls
 * OnInsideWater or OnOutsideWater before it changes mInsideWater, and SplashOut depends on that
 * order. Both ways look for a closed door next to the object, and PutWaterSplash then picks the
 * tile and spawns the effects. Leaving the water also starts a timed trail, which LeaveWetTrail
 * advances one frame at a time.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What shows when the object walks into water or out of it.</summary>
public partial class LogicInGame
{
    private const float HalfTile = TileMapElement.TileSize / 2;
    private const float WaveSpeed = 80;

    /// <summary>
    /// The whole list of types belongs to the one pattern, so the cutscene test holds for each of
    /// them.
    /// </summary>
    private bool CanSplash => !mGameManager.IsResetLevelCutsceneFrames() && mType
        is InGameType.Sagitta or InGameType.Vavove or InGameType.Ultor or InGameType.Spore or InGameType.Orbis
        or InGameType.Fulgidus or InGameType.BlackFurax;

    /// <summary>The sprite that looks wet for as long as the object is in a flood.</summary>
    protected virtual GraphicsSprite? SpriteInWater => null;

    public virtual void OnInsideWater()
    {
        SplashIn();
        SpriteInWater?.OnInsideWater();
    }

    public virtual void OnOutsideWater()
    {
        SplashOut();
        SpriteInWater?.OnOutsideWater();
    }

    /// <summary>Water stands still behind an energy door: whoever steps through it splashes.</summary>
    private void SplashIn()
    {
        if (!CanSplash)
            return;
        var tile = GetCurrentTile();
        var facing = GetOrientation8();
        // The door is sought on the object's own tile when it faces up, else on the tile behind
        // it. A diagonal picks no tile.
        var entered = facing switch
        {
            Orientation8.Up => tile,
            Orientation8.Right or Orientation8.Down or Orientation8.Left =>
                mTilemapModule.GetTile(tile, GetReverseOrientation(facing)),
            _ => null,
        };
        // On the vertical the Down neighbour counts too: facing up, that means the own tile and
        // the one below; facing down, the one above and the one below.
        if (HasClosedEnergyDoor(entered)
            || (facing is Orientation8.Up or Orientation8.Down && HasClosedEnergyDoor(mTilemapModule.GetTile(tile, Orientation8.Down))))
        {
            PutWaterSplash(true);
        }
    }

    private static bool HasClosedEnergyDoor(Tile? aTile) =>
        TileZonesController.GetInstance().GetDoor(aTile) is { mType: InGameType.EnergyDoor } door && door.IsClosedOrClosingBase();

    private void SplashOut()
    {
        // mInsideWater is still true here on a real exit, because SetInsideWater lowers it only
        // after the hook. Lowering it earlier would silence every exit splash.
        if (!CanSplash || !mInsideWater)
            return;
        var tile = GetCurrentTile();
        var facing = GetOrientation8();
        // The other way round from SplashIn for up and sideways: the tile behind on the vertical,
        // the own tile when facing right or left.
        var left = facing switch
        {
            Orientation8.Up or Orientation8.Down => mTilemapModule.GetTile(tile, GetReverseOrientation(facing)),
            Orientation8.Right or Orientation8.Left => tile,
            _ => null,
        };
        if (left is null)
            return;
        // Set before the door test, so the trail follows even where no door makes a splash. The
        // counter restarts, so a second exit gets the full time again.
        mMakeCharcos = true;
        mCharcoTimeCounter = 0;
        var zones = TileZonesController.GetInstance();
        if (zones.IsClosedOrClosingDoorTileIncludingEnergyDoor(left)
            || (facing is Orientation8.Up or Orientation8.Down && zones.IsClosedOrClosingDoorTileIncludingEnergyDoor(tile)))
        {
            PutWaterSplash(false);
        }
    }

    /// <summary>One frame of the wet trail behind somebody who has just left the water.</summary>
    protected void LeaveWetTrail()
    {
        if (!mMakeCharcos)
            return;
        // Runs before the time is counted, so even a long frame leaves one footprint. With
        // mCharcoTotalTime at 2 the trail lasts two seconds.
        MakeCharco();
        mCharcoTimeCounter += Time.Delta;
        if (mCharcoTimeCounter < mCharcoTotalTime)
            return;
        mCharcoTimeCounter = 0;
        mMakeCharcos = false;
    }

    /// <summary>A wet footprint, unless the tile is wet already.</summary>
    public void MakeCharco()
    {
        // The trail calls this each frame; without the test for a puddle, one tile would collect a
        // new one per frame.
        if (GetCurrentTile() is { } tile && !LogicCharco.CharcoInTile(tile))
            LogicCharco.CreateNewCharco(tile)?.StartCharco();
    }

    /// <summary>A wave at the doorstep, a little splash, and two puddles where it lands.</summary>
    public void PutWaterSplash(bool aIsIn)
    {
        var facing = GetOrientation8();
        var reverse = GetReverseOrientation(facing);
        // An orientation that is its own reverse has no side behind it, so there is nowhere to put
        // the effects.
        if (reverse == facing)
            return;
        var current = GetCurrentTile();
        // Facing right, the effects sit on the tile behind when entering and on the own tile when
        // leaving. Facing up, they sit on the own tile both ways.
        var isAtCurrent = facing == Orientation8.Up || (!aIsIn && facing is Orientation8.Right or Orientation8.Left);
        if ((isAtCurrent ? current : mTilemapModule.GetTile(current, reverse)) is not { } tile)
            return;
        var centre = tile.GetTileCenterWorldPosition();

        // Only part of the wave's shift: InstantiateOla adds its own by orientation. Entering
        // upward, the wave ends at -88 plus three half tiles above the centre.
        var anchor = (facing, aIsIn) switch
        {
            (Orientation8.Up, true) => new Vector2(0, -88),
            (Orientation8.Right, true) => new Vector2(10, 0),
            (Orientation8.Left, true) => new Vector2(-10, 0),
            (Orientation8.Right, false) => new Vector2(80, 0),
            (Orientation8.Down, false) => new Vector2(0, -TileMapElement.TileSize),
            (Orientation8.Left, false) => new Vector2(-80, 0),
            _ => Vector2.Zero,
        };
        InstantiateOla(aIsIn ? facing : reverse, centre + anchor, aIsIn);

        // Opposite to the wave: behind the object when it enters, ahead of it when it leaves. The
        // puddles below use the same direction.
        var splashDirection = aIsIn ? reverse : facing;
        if (mType != InGameType.Fulgidus)
            InstantiateLittleSplash(aIsIn, splashDirection, centre);
        // The wave and the splash are out by now; a missing or unwalkable tile only costs the
        // puddles.
        if (mTilemapModule.GetTile(tile, splashDirection) is not { } wetTile || !wetTile.IsWalkable())
            return;
        for (var i = 0; i < 2; i++)
            LogicCharco.CreateNewCharco(wetTile)?.StartCharco();
    }

    public void InstantiateOla(Orientation8 aOrientation, Vector2 aPosition, bool aIsIn)
    {
        var offset = aOrientation switch
        {
            Orientation8.Up => new Vector2(0, 3 * HalfTile),
            Orientation8.Right => new Vector2(2 * HalfTile, HalfTile),
            Orientation8.Down => new Vector2(0, -43),
            Orientation8.Left => new Vector2(-2 * HalfTile, HalfTile),
            _ => new Vector2(0, HalfTile),
        };
        LogicWaterSplash.CreateNewWaterSplashOla((aPosition + offset).ToVector3(), aOrientation, aIsIn, WaveSpeed);
    }

    public Vector2 InstantiateLittleSplash(bool aIsIn, Orientation8 aOrientation, Vector2 aPosition)
    {
        // Sideways the splash is shifted to one side and faces the other: placed to the right, it
        // faces left. Up keeps its facing, and the rest get no shift.
        var (offset, facing) = aOrientation switch
        {
            Orientation8.Up => (new Vector2(0, HalfTile), Orientation8.Up),
            Orientation8.Right => (new Vector2(HalfTile, HalfTile), Orientation8.Left),
            Orientation8.Left => (new Vector2(-HalfTile, HalfTile), Orientation8.Right),
            _ => (Vector2.Zero, aOrientation),
        };
        var position = aPosition + offset;
        LogicWaterSplash.CreateNewWaterSplashNormalLittle(position.ToVector3(), facing);
        return position;
    }
}
