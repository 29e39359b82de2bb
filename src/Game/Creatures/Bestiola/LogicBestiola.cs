namespace NightShift.Game;

/// <summary>The creature with the tongue.</summary>
[Placeholder]
public partial class LogicBestiola : LogicInGame
{
    public static readonly List<LogicBestiola> AllBestioles = [];
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTiles = [];
    public static readonly TileTable<LogicBestiola> sTilesBestiola = [];
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTilesGoingTo = [];
    public static readonly TileTable<LogicBestiola> sTilesBestiolaGoingTo = [];
    public static readonly TileClaims<LogicBestiola> sClaims =
        new(sTilesBestiola, sBestiolaTiles, sTilesBestiolaGoingTo, sBestiolaTilesGoingTo);
    public static readonly Dictionary<Tile, int> sTilesOccupiedByTongue = [];
    public static int sCurrentLineUpID;

    public int mPrecreatedBabasInstances;

    public static void UpdateAllBestiolaTileDictionary() { }

    public void TurnIntoTrap(LogicRoom aRoomToTrap, LogicBestiola? aLeadBestiola, Tile aTileInRoom, int lLineUpID) { }
}
