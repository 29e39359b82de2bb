namespace NightShift.Game;

/// <summary>Kinds of values that commands take and answer.</summary>
public enum CType
{
    /// <summary>No value.</summary>
    Void,
    Bool,
    Int,
    String,
    Vector3,
    Float,

    /// <summary>An object of the level.</summary>
    Logic,
    HudElement,

    /// <summary>A call whose value is asked for each time the line runs.</summary>
    Function,

    /// <summary>Takes any literal; which one it is shows when the line is compiled.</summary>
    Overload,
}
