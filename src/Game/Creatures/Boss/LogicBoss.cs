namespace NightShift.Game;

/// <summary>The last enemy.</summary>
[Placeholder]
public partial class LogicBoss : LogicInGame
{
}
