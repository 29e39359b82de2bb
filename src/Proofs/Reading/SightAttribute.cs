namespace NightShift.Proofs;

/// <summary>Something the player can see or hear, and so may wait for.</summary>
public sealed class SightAttribute(string pattern) : WordAttribute(pattern);
