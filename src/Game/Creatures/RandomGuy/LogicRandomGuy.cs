namespace NightShift.Game;

/// <summary>Somebody who happens to be aboard and acts out a script.</summary>
[Placeholder]
public partial class LogicRandomGuy : LogicInGame
{
    /// <summary>Where it stands, while nobody may be sent there.</summary>
    public Tile? GetBlockingTile() => null;
}
