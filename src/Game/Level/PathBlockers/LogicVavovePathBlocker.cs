namespace NightShift.Game;

/// <summary>Blocks the intern's paths. The intern opens the one it is sent into.</summary>
public class LogicVavovePathBlocker : LogicPathBlocker
{
}
