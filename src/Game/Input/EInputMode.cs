namespace NightShift.Game;

public enum EInputMode
{
    Default,

    /// <summary>Keys write text.</summary>
    Buffer,
}
