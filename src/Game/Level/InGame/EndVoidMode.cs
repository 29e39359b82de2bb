namespace NightShift.Game;

/// <summary>Where an object lands that comes back from the void.</summary>
public enum EndVoidMode
{
    /// <summary>On the tile it is over.</summary>
    ForceCenter,

    /// <summary>Where it was already going.</summary>
    Ignore,

    /// <summary>On a safe tile near the floor piece it rode.</summary>
    WalkableEmptyTile,
}
