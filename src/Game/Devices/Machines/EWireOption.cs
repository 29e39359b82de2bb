namespace NightShift.Game;

/// <summary>How the cable of a machine is drawn: not at all, whole or shortened, and on which side.</summary>
public enum EWireOption { Invisible, Complete, Half, CompleteReversed, HalfReversed }
