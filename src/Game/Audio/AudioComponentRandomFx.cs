namespace NightShift.Game;

/// <summary>Plays one of several clips, drawn anew each time.</summary>
public class AudioComponentRandomFx : AudioComponentFadeWhenOutsideScreen
{
}
