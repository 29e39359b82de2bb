using NightShift.Engine;

namespace NightShift.Proofs;

/// <summary>One named way through a scene.</summary>
public sealed record Way(string Scene, string Name, IReadOnlyList<SourceText> Lines)
{
    /// <summary>The only thing that a way may set: it starts from a profile that has completed the level.</summary>
    public const string FromCompleted = "from completed";

    public bool IsFromCompleted => Lines is [{ Text: FromCompleted }, ..];
}
