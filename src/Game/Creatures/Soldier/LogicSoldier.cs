namespace NightShift.Game;

/// <summary>A guard.</summary>
[Placeholder]
public partial class LogicSoldier : LogicInGame
{
    public static readonly List<LogicSoldier> sAllSoldiers = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTiles = [];
    public static readonly TileTable<LogicSoldier> sTilesSoldier = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTilesGoingTo = [];
    public static readonly TileTable<LogicSoldier> sTilesSoldierGoingTo = [];
    public static readonly TileClaims<LogicSoldier> sClaims =
        new(sTilesSoldier, sSoldierTiles, sTilesSoldierGoingTo, sSoldierTilesGoingTo);

    public static void UpdateAllSoldierTileDictionary() { }
}
