namespace NightShift.Game;

/// <summary>How a device answers its button and the signals of its group.</summary>
public enum ConnectableActivationMode { ActivateOnce, ActivateDeactivate, ActivateWhilePressed, DeactivateWhilePressed }
