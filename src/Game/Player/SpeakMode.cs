namespace NightShift.Game;

/// <summary>When a character moves its mouth.</summary>
public enum SpeakMode
{
    Force,
    ForceNot,

    /// <summary>While its face in the dialog speaks.</summary>
    Auto,
}
