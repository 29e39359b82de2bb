namespace NightShift.Game;

/// <summary>What a guard does at a point of its round.</summary>
public enum PatrolNodeOptions
{
    None,
    LookAtUp,
    LookAtDown,
    LookAtLeft,
    LookAtRight,
    StopRoute,
}
