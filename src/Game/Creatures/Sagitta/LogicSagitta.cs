namespace NightShift.Game;

/// <summary>The creature with the shell.</summary>
public partial class LogicSagitta : LogicInGame
{
    /// <summary>It is about to come this way.</summary>
    public bool IsTileInChasePath(Tile aTile) => false;
}
