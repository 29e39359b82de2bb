namespace NightShift.Game;

public enum LevelMode { REGULAR, CHALLENGE }
