namespace NightShift.Game;

/// <summary>Why a worm stands still.</summary>
public enum VermisBlockedReason { None, Wall, Door, VermisTail, Fusion, Attack, UltorInFront, DieByParvus }
