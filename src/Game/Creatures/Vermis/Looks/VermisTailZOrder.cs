namespace NightShift.Game;

/// <summary>How a piece of a worm lies among its neighbours.</summary>
public enum VermisTailZOrder { Normal, Over, OverNormalButUnderTurn, OverTorax, HeadIsOverNext, Floor, BlockedAndDown }
