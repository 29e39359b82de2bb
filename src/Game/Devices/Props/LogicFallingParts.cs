namespace NightShift.Game;

/// <summary>Debris that may come down on its tile.</summary>
public partial class LogicFallingParts : LogicInGame
{
}
