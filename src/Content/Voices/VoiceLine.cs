namespace NightShift.Content;

/// <summary>Something that is said: the name of its sound, who says it, and what.</summary>
public sealed record VoiceLine(string Name, string Speaker, string Text, int Line);
