namespace NightShift.Game;

/// <summary>The creature with the tongue.</summary>
[Placeholder]
public partial class LogicBestiola : LogicInGame
{
    public static readonly List<LogicBestiola> AllBestioles = [];
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTiles = [];
    public static readonly Dictionary<Tile, LogicBestiola> sTilesBestiola = [];
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTilesGoingTo = [];
    public static readonly Dictionary<Tile, LogicBestiola> sTilesBestiolaGoingTo = [];
    public static readonly Dictionary<Tile, int> sTilesOccupiedByTongue = [];
    public static int sCurrentLineUpID;

    public int mPrecreatedBabasInstances;

    public static void UpdateAllBestiolaTileDictionary() { }

    public void TurnIntoTrap(LogicRoom aRoomToTrap, LogicBestiola? aLeadBestiola, Tile aTileInRoom, int lLineUpID) { }
}
