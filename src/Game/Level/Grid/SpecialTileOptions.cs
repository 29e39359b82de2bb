namespace NightShift.Game;

/// <summary>Who may walk on a tile or tap it, beyond what its kind says.</summary>
public enum SpecialTileOptions
{
    None,
    VentilationTile,
    VoidTile,
    CanBeTurnedIntoVoid,
    WalkableNotClickable,

    /// <summary>A piece of wall that the spider can break.</summary>
    AraneaBreakable,

    NotWalkableNotClickable,
    BlockedByVermisInLove,
    NearBreakableVoid,
    NearBreakableWall,
    NearBreakableCanBeTurnedIntoVoid,
    Spikes,
    WaterEntrance,
}
