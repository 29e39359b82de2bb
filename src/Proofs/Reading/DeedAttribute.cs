namespace NightShift.Proofs;

/// <summary>Something the player does, through the <see cref="Hand"/> alone.</summary>
public sealed class DeedAttribute(string pattern) : WordAttribute(pattern);
