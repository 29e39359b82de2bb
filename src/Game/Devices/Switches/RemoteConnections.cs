namespace NightShift.Game;

/// <summary>One of the three outputs of a switch.</summary>
public enum RemoteConnections { A, B, C }
