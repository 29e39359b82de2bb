using NightShift.Engine;

namespace NightShift.Proofs;

/// <summary>A way did not go as written.</summary>
public class ProofFailure(string message) : Exception(message)
{
    public ProofFailure(SourceText line, string why) : this($"{line.File}({line.Line}): {line.Text}: {why}") { }
}
