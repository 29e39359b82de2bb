namespace NightShift.Game;

/// <summary>How several switches of one path blocker combine.</summary>
public enum FuraxTriggersActivateMode
{
    OR,
    AND,
}
