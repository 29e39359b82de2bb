/*
 * Keeps guards from walking into one another or into shut doors, and marks the tiles before a
 * guard's gun for the hunters. The static tables hold the tile of each guard and the one he heads
 * for; UpdateAllSoldierTileDictionary refreshes them through sClaims, which CanAdvanceToNextTile
 * asks before a step. Advance and ProcessPathfindOrWait either follow the path or let him stand,
 * and waiting for another creature adds up until mRouteIsBlockedByAnotherSoldier is raised.
 * CountTilesUnderFire measures the line of fire both for the blocker's box and for the answer to a
 * hunter.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Guards keep out of each other's way, and hunters out of their line of fire.
public partial class LogicSoldier
{
    public static readonly List<LogicSoldier> sAllSoldiers = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTiles = [];
    public static readonly TileTable<LogicSoldier> sTilesSoldier = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTilesGoingTo = [];
    public static readonly TileTable<LogicSoldier> sTilesSoldierGoingTo = [];
    /// <summary>
    /// Must stay below the four tables: static fields are initialised in the order of the text, and
    /// further up it would be handed nulls.
    /// </summary>
    public static readonly TileClaims<LogicSoldier> sClaims =
        new(sTilesSoldier, sSoldierTiles, sTilesSoldierGoingTo, sSoldierTilesGoingTo);

    /// <summary>Seconds after which he gives way to another guard.</summary>
    public float mMaxTimeWaitingForOtherSoldierToMove = 3;

    private LogicFuraxBlockerMultipleTiles? mFuraxBlocker;
    private bool mWarnsHunters;
    private float mCurrentTimeWaitingForOtherSoldierToMove;
    private bool mRouteIsBlockedByAnotherSoldier;

    /// <summary>For this a diagonal counts as up or down.</summary>
    private TilePos LineOfFire => StepOf(GetOrientation8() switch
    {
        Orientation8.Right => Orientation8.Right,
        Orientation8.Left => Orientation8.Left,
        _ => IsLookingAtDown() ? Orientation8.Down : Orientation8.Up,
    });

    public static void UpdateAllSoldierTileDictionary()
    {
        foreach (var guard in sAllSoldiers)
            sClaims.Update(guard, guard.IsEnabled() ? guard.GetCurrentTile() : null, guard.HasPathfind() ? guard.GetTileGoingTo() : null);
    }

    public Tile? GetTileGoingTo() => Way.GetTileIAmGoing(false);

    public void EnableFuraxBlocker() => mWarnsHunters = true;

    public void DisableFuraxBlocker() => mWarnsHunters = false;

    /// <summary>A hunter asks whether one of its next two tiles would take it into his line of fire.</summary>
    public bool NextTileIsSoldierFuraxBlockerAndCurrentIsnt(Tile? tiletocheck2, Tile? tiletocheck1, Tile? aCurrenttile)
    {
        if (!mWarnsHunters || GetCurrentTile() is not { } own || tiletocheck2 == own)
            return false;
        var (x, y) = LineOfFire;
        // Where x is 0 he fires up or down and his line is a column, otherwise a row. A hunter
        // already in that column or row gets false, at whatever distance and even behind him,
        // since only stepping into the line counts.
        if (x == 0 ? aCurrenttile?.mPosX == own.mPosX : aCurrenttile?.mPosY == own.mPosY)
            return false;
        // Runs from the farthest tile under fire to the one before him: with a step of (1, 0) and
        // three tiles the offsets are 3, 2 and 1. With no tile under fire the answer is false.
        for (var tiles = CountTilesUnderFire(own); tiles > 0; tiles--)
        {
            if (mTilemapModule.GetTile(own, x * tiles, y * tiles) is var tile && (tile == tiletocheck1 || tile == tiletocheck2))
                return true;
        }
        return false;
    }

    private void CreateFuraxBlocker()
    {
        if (mGameManager.FindTemplate("GameElements/FuraxBlockerSoldier") is not { } template)
            return;
        var made = mGameManager.CreateGameObject(template, "FuraxBlockerSoldier" + Name, Vector3.Zero, Vector3.Zero, false);
        mFuraxBlocker = made.GetComponent<LogicFuraxBlockerMultipleTiles>();
        CopyLevelModeTo(made);
    }

    private void ResetStepping()
    {
        EnableFuraxBlocker();
        StopWaitingForOther();
    }

    /// <summary>
    /// Counts from the tile before him until an unwalkable tile, a closed door or
    /// mMaxShotTileDistance ends the line. Two free tiles before a closed door give 2, and a door
    /// right before him gives 0.
    /// </summary>
    private int CountTilesUnderFire(Tile own)
    {
        var (x, y) = LineOfFire;
        var count = 0;
        for (var tile = mTilemapModule.GetTile(own, x, y); count < mMaxShotTileDistance; tile = mTilemapModule.GetTile(tile, x, y))
        {
            if (!CheckIfTileIsValidForWalk(tile) || mTileZonesController.IsClosedDoorTile(tile))
                break;
            count++;
        }
        return count;
    }

    private void SetFuraxBlocketAtPlace()
    {
        if (mFuraxBlocker == null || GetCurrentTile() is not { } own)
            return;
        var (x, y) = LineOfFire;
        var side = x == 0 ? mGameManager.GetTileYSize() : mGameManager.GetTileXSize();
        var length = side * CountTilesUnderFire(own);
        // The box starts at the edge of his own tile and leaves that tile out. With a side of 100
        // and three tiles the length is 300 and the middle lies 200 from his centre, so the box
        // reaches from 50 to 350.
        var middle = own.GetTileCenterWorldPosition() + new Vector2(x, y) * (length + side) / 2;
        var size = new Vector3(x == 0 ? side : length, x == 0 ? length : side, mFuraxBlocker.GetSize().Z);
        if (!mFuraxBlocker.IsEnabled())
            mFuraxBlocker.Enable();
        // KeepWatch calls this on each update while he lives, so the occupied tiles are worked out
        // again only after a change of place or size.
        if (mFuraxBlocker.GetSize() == size && mFuraxBlocker.Transform.Position.ToVector2() == middle)
            return;
        mFuraxBlocker.MoveToPosition(middle, true, false);
        mFuraxBlocker.SetSize(size);
        mFuraxBlocker.UpdateOccupiedTiles();
    }

    private StatePair Advance()
    {
        // LookAtDoor also queues the doorway for UpdateVisibleDoors. Once he has seen it shut, its
        // tile is excluded from his paths and he can plan another way.
        if (GetTileGoingTo() is { } next && IsBarredByDoor(next))
            LookAtDoor(next);
        ProcessPathfindOrWait(false);
        return currentState;
    }

    private void ProcessPathfindOrWait(bool aIsWalkShot)
    {
        if (!CanAdvanceToNextTile(GetTileGoingTo()))
        {
            Play("Idle");
            return;
        }
        Play(aIsWalkShot ? "WalkStartShot" : "Walk");
        ProcessPathfind();
    }

    /// <summary>
    /// The order of the tests matters. Contact comes first, so he stops even within his own tile.
    /// Going on to the middle of the tile he stands on then needs neither a claim nor an open door.
    /// A shut door stops him with the waiting clock cleared, since only other creatures count as
    /// something to wait for, and a null tile never lets him advance.
    /// </summary>
    private bool CanAdvanceToNextTile(Tile? t)
    {
        if (IsHeldUpBy(InGameType.Soldier, t) || IsHeldUpBy(InGameType.Ultor, t))
            return WaitForOther();
        if (t is not null && t == GetCurrentTile())
            return true;
        if (sClaims.IsTakenByOther(t, this))
            return WaitForOther();
        StopWaitingForOther();
        return t is not null && !IsBarredByDoor(t);
    }

    /// <summary>A shut door stops him, unless it burns: a flame does not.</summary>
    private bool IsBarredByDoor(Tile next)
    {
        var burns = LogicFlame.sFlameInstances.At(next) is { } flame && !flame.IsEndingFireOrGas();
        return !burns && NextTileHas(mGameManager.LayerMaskWallsOnlyDoors) && CheckIfTileIsValidForWalk(next);
    }

    /// <summary>He touches one, and his next tile leads no further away from it.</summary>
    private bool IsHeldUpBy(InGameType kind, Tile? next)
    {
        if (!HasCollidedWith(kind))
            return false;
        var other = mLogicInGameCollided!.GetPosition().ToVector2();
        // An equal distance still holds him up; only a step that ends farther away frees him, so
        // that two who touch can part. If the other is 80 away, a next tile 80 from him stops the
        // guard and one 120 from him does not.
        return next is null || Vector2.Distance(next.GetTileCenterWorldPosition(), other) <= Vector2.Distance(GetPosition().ToVector2(), other);
    }

    private bool WaitForOther()
    {
        // The clock adds up over updates until StopWaitingForOther clears it. The result is false
        // each time, so that CanAdvanceToNextTile can return it directly.
        mCurrentTimeWaitingForOtherSoldierToMove += Time.Delta;
        mRouteIsBlockedByAnotherSoldier |= mCurrentTimeWaitingForOtherSoldierToMove >= mMaxTimeWaitingForOtherSoldierToMove;
        return false;
    }

    private void StopWaitingForOther()
    {
        mRouteIsBlockedByAnotherSoldier = false;
        mCurrentTimeWaitingForOtherSoldierToMove = 0;
    }

    private bool MyTileGoingToIsExcludedTile(out Tile? oExcludedTile)
    {
        foreach (var tile in Way.mExcludedTiles)
        {
            oExcludedTile = tile;
            if (tile == GetTileGoingTo() || tile == GetCurrentTile())
                return true;
        }
        // The loop may have left a tile here that did not match, so it is cleared before the
        // answer is no.
        oExcludedTile = null;
        return false;
    }

    private bool MyPathContainsExcludedTile()
    {
        foreach (var tile in Way.mExcludedTiles)
        {
            if (IsTileInPath(tile))
                return true;
        }
        return false;
    }
}
