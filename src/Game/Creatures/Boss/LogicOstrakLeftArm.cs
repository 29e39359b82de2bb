namespace NightShift.Game;

/// <summary>The last enemy's left arm.</summary>
public partial class LogicOstrakLeftArm : LogicInGame
{
}
