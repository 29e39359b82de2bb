namespace NightShift.Game;

/// <summary>One of many tiles or creatures that share a loop. It has no source of its own; it tells the loop that it is seen.</summary>
public class AudioComponentFOSElement : AudioComponent
{
    /// <summary>Name of the shared loop.</summary>
    public string id = "";

    public bool mIgnoreObjectPosition;
}
