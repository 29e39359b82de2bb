namespace NightShift.Content;

/// <summary>A mistake in a content file. Thrown or reported; printed as `file(line): what is wrong`.</summary>
public sealed class ContentError(string file, int line, string message) : Exception(message)
{
    public string File { get; } = file;
    public int Line { get; } = line;

    public override string ToString() => $"{File}({Line}): {Message}";
}
