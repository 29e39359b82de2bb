namespace NightShift.Game;

/// <summary>A swarm of insects.</summary>
[Placeholder]
public partial class LogicParvus : LogicInGame
{
    public static readonly List<LogicParvus> AllBugs = [];
    public static readonly Dictionary<LogicParvus, Tile> sBugsTile = [];
    public static readonly TileTable<LogicParvus> sTilesBug = [];
    public static readonly TileClaims<LogicParvus> sClaims = new(sTilesBug, sBugsTile);
    public static readonly List<HudParvus> sHudParvus = [];
    public static readonly List<HudParvus> sHudParvusWhenDie = [];
    public static HudTexture? sHudParvusPantallaRota;

    public int mMaxBugsOnHud;
    public int mMaxKillBugsOnHud;

    public static void UpdateAllBugsTileDictionary() { }

    public bool IsExcited() => false;

    public void DisperseDueToAccelerometer() { }

    public void ForceOneFly() { }
}
