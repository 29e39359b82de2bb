/*
 * Takes a snapshot of the spider's webs, broken tiles and broken doors, and builds it up again on
 * the level. SaveAranea replaces the whole snapshot with the present state. SetDefaultAraneaUtils
 * then restores in a fixed order: tiles under webs are broken, doors are broken open, and webs are
 * spun last.
 */
using NightShift.Engine;

namespace NightShift.Game;

// What the spider has done to the level can become its normal state, to return after every reset.
public partial class GameManager
{
    public readonly List<Tile> mDefaultWebTiles = [];
    /// <summary>
    /// Entry i belongs to the tile at i in mDefaultWebTiles, so both lists must be filled and
    /// cleared together.
    /// </summary>
    public readonly List<LogicAraneaUtils.WebType> mDefaultWebTilesOrientations = [];
    public readonly List<Tile> mDefaultBrokenTiles = [];
    public readonly List<Tile> mDefaultBrokenByAraneaDoors = [];

    public bool TileIsAraneaDefaultWebTile(Tile t) => mDefaultWebTiles.Contains(t);

    public void SaveAranea()
    {
        mDefaultWebTiles.Clear();
        mDefaultWebTilesOrientations.Clear();
        mDefaultBrokenTiles.Clear();
        mDefaultBrokenByAraneaDoors.Clear();
        foreach (var (tile, web) in LogicAraneaUtils.sAraneaWebInstances)
        {
            mDefaultWebTiles.Add(tile);
            mDefaultWebTilesOrientations.Add(web.mWebType);
        }
        foreach (var breakable in LogicBreakableTile.sAllBreakableTiles)
        {
            if (breakable.IsBroken() && breakable.mInitialTile is { } tile)
                mDefaultBrokenTiles.Add(tile);
        }
        foreach (var door in LogicDoor.AllDoors)
        {
            if (door.HasBeenBrokenByAranea() && door.GetCurrentTile() is { } tile)
                mDefaultBrokenByAraneaDoors.Add(tile);
        }
    }

    public void SetDefaultAraneaUtils()
    {
        // Breaking tiles needs a spider in the level to do it. Without one only this step is
        // skipped; doors and webs still come back.
        if (mDefaultWebTiles.Count > 0 && World.FindFirst<LogicAranea>() is { } aranea)
        {
            for (var i = 0; i < mDefaultWebTiles.Count; i++)
            {
                if (mDefaultWebTiles[i].GetSpecialTileOptions() == SpecialTileOptions.AraneaBreakable)
                    aranea.ForceBrokenTile(mDefaultWebTiles[i], LogicAraneaUtils.GetWebTypeOrientation(mDefaultWebTilesOrientations[i]));
            }
        }
        foreach (var tile in mDefaultBrokenByAraneaDoors)
        {
            if (mTileZonesController.GetDoor(tile) is not LogicDoor door)
                continue;
            door.ForceOpenVoidDestroy();
            // The mark makes OpenDoorUnderWeb pass over this door in the loop below.
            door.SetBrokenByAranea();
        }
        for (var i = 0; i < mDefaultWebTiles.Count; i++)
        {
            var centre = mDefaultWebTiles[i].GetTileCenterWorldPosition();
            // The tile is looked up again by position, and its door opened before the web goes
            // over it.
            OpenDoorUnderWeb(mTilemapModule.GetTile(centre));
            LogicAraneaUtils.CreateNewWeb(centre.ToVector3(), mDefaultWebTilesOrientations[i]);
        }
    }

    private void OpenDoorUnderWeb(Tile? tile)
    {
        if (tile is null || mTileZonesController.GetDoor(tile) is not LogicDoor { mType: InGameType.Door } door ||
            !door.IsClosedOrClosing() || door.HasBeenBrokenByAranea())
            return;
        door.ForceOpen();
        if (door.mStartsDisconnected)
            door.PowerOff();
    }
}
