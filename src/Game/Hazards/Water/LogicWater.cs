namespace NightShift.Game;

/// <summary>Flood water on one tile.</summary>
[Placeholder]
public partial class LogicWater : LogicInGame
{
    /// <summary>Seconds from dry to fully under water.</summary>
    public const float WaterTimeToFade = 0.5f;

    public static readonly TileTable<LogicWater> sWaterInstances = [];
    public static ObjectPool? sWaterPool;

    /// <summary>What a tile that can flood is drawn with.</summary>
    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderers = [];

    /// <summary>The same for the halves of vertical corridors.</summary>
    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderersRIGHT = [];

    public static readonly Dictionary<Tile, List<UnderWaterRendererInfo>> sWaterRenderersLEFT = [];

    public static LogicWater? GetWaterInTile(Tile? aTile) => sWaterInstances.At(aTile);

    /// <summary>Under current, with something of it on the floor.</summary>
    public bool IsShockedAndFlooded() => false;
}
