namespace NightShift.Game;

/// <summary>How much decoration is drawn.</summary>
public enum EQuality
{
    Max,
    Medium,
    Min,
}
