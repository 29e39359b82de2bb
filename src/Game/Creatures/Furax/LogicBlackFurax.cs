namespace NightShift.Game;

/// <summary>The black hunter.</summary>
[Placeholder]
public partial class LogicBlackFurax : LogicFurax
{
}
