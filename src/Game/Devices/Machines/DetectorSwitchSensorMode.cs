namespace NightShift.Game;

/// <summary>Whom a sensor waits for, and what it then does to its group.</summary>
public enum DetectorSwitchSensorMode { OpenWhenDetectHuman, OpenWhenDetectAlien, CloseWhenDetectHuman, CloseWhenDetectAlien }
