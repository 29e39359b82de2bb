namespace NightShift.Game;

/// <summary>Blocks the paths of the electric creatures.</summary>
public class LogicFulgidusPathBlocker : LogicPathBlocker
{
}
