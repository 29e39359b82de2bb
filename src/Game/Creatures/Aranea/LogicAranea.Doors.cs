/*
 * Keeps doors from moving where the spider clings, and spins webs in the openings it passes.
 * BlockDoors holds the doors at the place a movement leads to, and UnBlockDoors gives back those
 * at the place it has left; both go through Hold and Release, which record the tiles in mHeldShut
 * and mHeldOpen. The ReleaseDoors methods sweep those lists for what remains. CheckIfWebIsNeeded
 * and CloseGap spin the webs and share mNextWebIsWide, which is used up by one web.
 */
using static NightShift.Game.LogicAraneaUtils;

namespace NightShift.Game;

// Doors in the wall that it holds cannot open, doors under it cannot close; gaps and open doors get a web.
public partial class LogicAranea
{
    // A door counts its blocks, whoever made them: the spider takes back only its own.
    private readonly List<Tile> mHeldShut = [], mHeldOpen = [];
    private bool mNextWebIsWide;

    public void ForceWeb(LogicInGame aPosition)
    {
        if (!sAraneaWebInstances.Has(aPosition.GetCurrentTile()))
            CreateNewWeb(aPosition.GetPosition(), GetWebType(aPosition.InitialOrientation, isWide: false));
    }

    /// <summary>Those where the movement will bring it.</summary>
    private void BlockDoors(AraneaMovement movement)
    {
        // Offsets count from where it stands before it moves, so a step takes hold of the tile two
        // ahead.
        var at = StanceFor(movement);
        if (IsStep(movement))
            Hold(shut: at[2, 1], open: at[2, 0]);
        if (movement == AraneaMovement.Hole)
            Hold(shut: null, open: at.Tile);
        for (var i = -1; i <= 1; i++)
        {
            if (IsExternalCorner(movement))
                Hold(shut: at[1, 2 + i], open: at[2, 2 + i]);
            else if (IsInternalCorner(movement))
                Hold(shut: at[2, i - 1], open: at[1, i - 1]);
            else if (movement == AraneaMovement.ChangeWall)
                Hold(shut: at[i, -1], open: null);
            else if (movement == AraneaMovement.Hole)
                Hold(shut: null, open: at[i, 1]);
        }
    }

    /// <summary>After a corner or a hole this is called once it has settled; its way then points back at the corner.</summary>
    private void UnBlockDoors(AraneaMovement movement)
    {
        // Offsets count from where it stands now. After a step from column 5 to 6 the body covers
        // 5 to 7, and column 4, two behind, is let go.
        var at = StanceFor(movement);
        if (IsStep(movement))
            Release(shut: at[-2, 1], open: at[-2, 0]);
        if (movement == AraneaMovement.Hole)
            Release(shut: null, open: at[0, 1]);
        for (var i = -1; i <= 1; i++)
        {
            if (IsExternalCorner(movement))
                Release(shut: at[1 + i, 1], open: at[1 + i, 0]);
            else if (IsInternalCorner(movement))
                Release(shut: at[i, 1], open: at[i, 0]);
            else if (movement == AraneaMovement.ChangeWall)
                Release(shut: at[i, 1], open: null);
            else if (movement == AraneaMovement.Hole)
                Release(shut: null, open: at[i, 0]);
        }
    }

    /// <summary>
    /// A tile held twice is listed twice, which keeps the list in line with the door's count.
    /// </summary>
    private void Hold(Tile? shut, Tile? open)
    {
        if (mTileZoneController.GetDoor(shut) is { } beside)
        {
            beside.SetBlockedForOpen(true);
            mHeldShut.Add(shut!);
        }
        if (mTileZoneController.GetDoor(open) is { } under)
        {
            under.SetBlockedForClose(true);
            mHeldOpen.Add(open!);
        }
    }

    private void Release(Tile? shut, Tile? open)
    {
        // Only a tile found in the list lowers the count, so a block made by somebody else stays.
        if (shut is not null && mHeldShut.Remove(shut))
            mTileZoneController.GetDoor(shut)?.SetBlockedForOpen(false);
        if (open is not null && mHeldOpen.Remove(open))
            mTileZoneController.GetDoor(open)?.SetBlockedForClose(false);
    }

    private void ReleaseDoorsLeftBehind() => ReleaseDoorsExcept(Stance);

    private void ReleaseAllDoors() => ReleaseDoorsExcept(null);

    /// <summary>
    /// With null no tile is covered and everything is let go.
    /// </summary>
    private void ReleaseDoorsExcept(HullStance? kept)
    {
        // Runs backwards because Release takes entries out of the list.
        for (var i = mHeldShut.Count - 1; i >= 0; i--)
        {
            if (kept?.Covers(mHeldShut[i]) != true)
                Release(shut: mHeldShut[i], open: null);
        }
        for (var i = mHeldOpen.Count - 1; i >= 0; i--)
        {
            if (kept?.Covers(mHeldOpen[i]) != true)
                Release(shut: null, open: mHeldOpen[i]);
        }
    }

    private void CheckIfWebIsNeeded(AraneaMovement movement)
    {
        if (IsStep(movement))
            CreateWebIfTileNeedsIt(GetCurrentTile(), aWideWeb: false);
        if (!IsCorner(movement) && movement != AraneaMovement.Hole)
            return;
        // A fixed way, so that the order of the tiles below does not depend on the walking sense.
        var at = Stance with { Way = IsSideways(Wall) ? Orientation8.Up : Orientation8.Right };
        // The middle comes first and so has first claim on the wide web; the field is read anew
        // for each tile.
        foreach (var ahead in (ReadOnlySpan<int>)[0, 1, -1])
            CreateWebIfTileNeedsIt(at[ahead, 0], mNextWebIsWide);
    }

    private void CreateWebIfTileNeedsIt(Tile? t, bool aWideWeb)
    {
        // A tile that already has a web is skipped, as are crashed and destroyed doors.
        if (t is null || sAraneaWebInstances.Has(t) || !mTileZoneController.IsOpenDoorTile(t, aAcceptCrashedOrDestroyedAsOpen: false))
            return;
        // Only a door that stands across the wall gets a web, such as one facing Right while the
        // wall is Up. Other pairs give null.
        WebType? type = (Wall, mTileZoneController.GetDoor(t)!.InitialOrientation) switch
        {
            (Orientation8.Up or Orientation8.Down, Orientation8.Right or Orientation8.Left) =>
                aWideWeb ? WebType.Vertical : WebType.VerticalWide,
            (Orientation8.Right, Orientation8.Up or Orientation8.Down) => aWideWeb ? WebType.Left : WebType.RightWide,
            (Orientation8.Left, Orientation8.Up or Orientation8.Down) => aWideWeb ? WebType.Left : WebType.LeftWide,
            _ => null,
        };
        if (type is { } fitting)
            Spin(t, fitting);
        // Reached once an open door was found, even if no web fitted it. The early return above
        // leaves the flag for the next tile.
        mNextWebIsWide = false;
    }

    private void CloseGap()
    {
        // The gap is the wall tile beside its middle; a web there makes IsWall true for it, so it
        // no longer counts as a hole.
        if (Stance[0, 1] is { } gap)
            Spin(gap, GetWebType(isVertical: IsSideways(Wall), mNextWebIsWide));
        mNextWebIsWide = false;
    }

    private void Spin(Tile tile, WebType type)
    {
        CreateNewWeb(new(tile.GetTileCenterWorldPosition(), 0), type);
        mFxAttack?.Play();
    }
}
