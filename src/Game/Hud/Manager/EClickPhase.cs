namespace NightShift.Game;

public enum EClickPhase
{
    DOWN,
    STAY,
    UP,

    /// <summary>A pointer without a pressed button.</summary>
    OVER,
}
