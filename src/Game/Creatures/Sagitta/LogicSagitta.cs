namespace NightShift.Game;

/// <summary>The creature with the shell.</summary>
[Placeholder]
public partial class LogicSagitta : LogicInGame
{
    /// <summary>It is about to come this way.</summary>
    public bool IsTileInChasePath(Tile aTile) => false;
}
