namespace NightShift.Game;

/// <summary>The black hunter.</summary>
public partial class LogicBlackFurax : LogicFurax
{
}
