namespace NightShift.Game;

/// <summary>Lets the song on its object take part in the life of the levels. It has no states of its own.</summary>
public class LogicSong : LogicComponent
{
}
