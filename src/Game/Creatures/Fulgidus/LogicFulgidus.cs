namespace NightShift.Game;

/// <summary>The electric creature.</summary>
[Placeholder]
public partial class LogicFulgidus : LogicInGame
{
    public static readonly List<LogicFulgidus> AllFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTiles = [];
    public static readonly Dictionary<Tile, LogicFulgidus> sTilesFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTilesGoingTo = [];
    public static readonly Dictionary<Tile, LogicFulgidus> sTilesFulgidusGoingTo = [];

    public static void UpdateAllFulgidusTileDictionary() { }
}
