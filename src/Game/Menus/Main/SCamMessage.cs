namespace NightShift.Game;

/// <summary>The name of a camera, shown at a moment of the menu's video.</summary>
public sealed class SCamMessage(string name, float timeToStart, float timeActive, string alignement, float height, bool background)
{
    /// <summary>Id of a text in the pack "Menu".</summary>
    public string Name => name;

    public float TimeToStart => timeToStart;

    public float TimeActive => timeActive;

    public string Alignement => alignement;

    public float Height => height;

    public bool Background => background;

    /// <summary>It had its turn in this run of the video.</summary>
    public bool Activated { get; set; }
}
