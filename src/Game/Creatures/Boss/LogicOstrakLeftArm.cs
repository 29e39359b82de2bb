namespace NightShift.Game;

/// <summary>The last enemy's left arm.</summary>
[Placeholder]
public partial class LogicOstrakLeftArm : LogicInGame
{
}
