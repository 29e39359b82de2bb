namespace NightShift.Game;

/// <summary>A block of cells to paint with.</summary>
[Placeholder]
public sealed class PavekTemplate;
