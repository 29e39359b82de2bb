namespace NightShift.Game;

/// <summary>Base of things that are only there to be seen.</summary>
public class LogicWithGraphicsBasic : LogicInGame
{
}
