namespace NightShift.Game;

/// <summary>A hunter.</summary>
[Placeholder]
public partial class LogicFurax : LogicInGame
{
    public static readonly List<LogicFurax> sAllFurax = [];
    public static readonly Dictionary<LogicFurax, Tile> sFuraxTiles = [];
    public static readonly TileTable<LogicFurax> sTilesFurax = [];
    public static readonly Dictionary<LogicFurax, Tile> sFuraxTilesGoingTo = [];
    public static readonly TileTable<LogicFurax> sTilesFuraxGoingTo = [];
    public static readonly TileClaims<LogicFurax> sClaims = new(sTilesFurax, sFuraxTiles, sTilesFuraxGoingTo, sFuraxTilesGoingTo);
    public static readonly List<Tile> sFuraxCoordinatedDoorTilesExcluded = [];
    public static readonly Dictionary<LogicFurax, LogicInGame> sListOfOccupiedDoorsAndTerminals = [];

    public int mPrecreatedBabasInstances;

    public static void UpdateAllFuraxTileDictionary() { }

    public void OnDoorWaitsChanged(LogicDoorBase aDoor) { }
}
