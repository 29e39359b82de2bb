namespace NightShift.Game;

/// <summary>A loop that picks one of several clips each time it starts.</summary>
public class AudioComponentFadeRandomSet : AudioComponentFadeWhenOutsideScreen
{
}
