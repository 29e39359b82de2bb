namespace NightShift.Engine;

/// <summary>Buttons by their place; the numbers are those the window reports.</summary>
public enum GamepadButton
{
    None, Up, Right, Down, Left, ActionUp, ActionRight, ActionDown, ActionLeft,
    LeftShoulder, LeftTrigger, RightShoulder, RightTrigger, Select, Guide, Start, LeftStick, RightStick,
}
