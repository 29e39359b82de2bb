namespace NightShift.Engine;

/// <summary>Animations of the part sprites that play one after the other.</summary>
public sealed record CompositeAnimation(string Name, int Index, IReadOnlyList<string> Parts);
