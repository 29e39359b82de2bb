namespace NightShift.Game;

/// <summary>For objects that are expected to leave the grid.</summary>
public class PhysicsTileSyncCheckNullTiles : PhysicsTileSync
{
    public override Tile? GetTile() => mTileMapModule.GetTileAndCheckPosition(GetFloor2DWorldPosition());
}
