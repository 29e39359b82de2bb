namespace NightShift.Game;

/// <summary>The fire that the player steers in some levels.</summary>
public partial class LogicFire : LogicInGame
{
    /// <summary>It follows a path, and its next tile is free.</summary>
    public bool HasMoved() => false;

    /// <summary>Where it stands, while nobody may be sent there.</summary>
    public Tile? GetBlockingTile() => null;
}
