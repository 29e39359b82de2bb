namespace NightShift.Game;

/// <summary>Blocks the paths of the hunters.</summary>
public class LogicFuraxBlocker : LogicPathBlocker
{
}
