namespace NightShift.Game;

/// <summary>The last enemy.</summary>
public partial class LogicBoss : LogicInGame
{
}
