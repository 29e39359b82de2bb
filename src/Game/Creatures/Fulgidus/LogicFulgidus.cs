namespace NightShift.Game;

/// <summary>The electric creature.</summary>
[Placeholder]
public partial class LogicFulgidus : LogicInGame
{
    public static readonly List<LogicFulgidus> AllFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTiles = [];
    public static readonly TileTable<LogicFulgidus> sTilesFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTilesGoingTo = [];
    public static readonly TileTable<LogicFulgidus> sTilesFulgidusGoingTo = [];
    public static readonly TileClaims<LogicFulgidus> sClaims =
        new(sTilesFulgidus, sFulgidusTiles, sTilesFulgidusGoingTo, sFulgidusTilesGoingTo);

    public static void UpdateAllFulgidusTileDictionary() { }
}
