namespace NightShift.Game;

/// <summary>The creature with the shell.</summary>
public partial class LogicSagitta : LogicInGame
{
}
