namespace NightShift.Game;

/// <summary>What a click comes from.</summary>
public enum ETouchId
{
    Touch_1,
    Touch_2,
    Touch_3,
    Touch_4,
    Touch_5,

    /// <summary>First button of a pointer.</summary>
    Touch_Click,

    /// <summary>Second button of a pointer.</summary>
    Touch_Drag,

    /// <summary>Confirm button of a controller.</summary>
    AButton,

    None,
}
