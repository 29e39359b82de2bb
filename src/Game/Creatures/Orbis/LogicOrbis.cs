namespace NightShift.Game;

/// <summary>The creature that rolls.</summary>
public partial class LogicOrbis : LogicInGame
{
}
