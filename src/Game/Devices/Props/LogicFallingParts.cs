namespace NightShift.Game;

/// <summary>Debris that may come down on its tile.</summary>
[Placeholder]
public partial class LogicFallingParts : LogicInGame
{
}
