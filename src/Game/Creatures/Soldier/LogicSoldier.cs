namespace NightShift.Game;

/// <summary>A guard.</summary>
[Placeholder]
public partial class LogicSoldier : LogicInGame
{
    public static readonly List<LogicSoldier> sAllSoldiers = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTiles = [];
    public static readonly Dictionary<Tile, LogicSoldier> sTilesSoldier = [];
    public static readonly Dictionary<LogicSoldier, Tile> sSoldierTilesGoingTo = [];
    public static readonly Dictionary<Tile, LogicSoldier> sTilesSoldierGoingTo = [];

    public static void UpdateAllSoldierTileDictionary() { }
}
