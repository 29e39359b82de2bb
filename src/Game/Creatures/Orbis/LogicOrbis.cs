namespace NightShift.Game;

/// <summary>The creature that rolls.</summary>
[Placeholder]
public partial class LogicOrbis : LogicInGame
{
    /// <summary>It is about to come this way.</summary>
    public bool IsTileInChasePath(Tile aTile) => false;
}
