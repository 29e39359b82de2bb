namespace NightShift.Game;

/// <summary>Devices of one colour form a group. Those without a colour stay alone.</summary>
public enum ConnectableColor { NONE, BLACK, BLUE, BROWN, GREEN, ORANGE, PURPLE, RED, WHITE, YELLOW }
