namespace NightShift.Proofs;

/// <summary>Something only the game knows: a way may expect it, but not wait for it.</summary>
public sealed class SecretAttribute(string pattern) : WordAttribute(pattern);
