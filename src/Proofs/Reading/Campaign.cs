using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Proofs;

/// <summary>The levels of the story in their order, read without a running game.</summary>
public static class Campaign
{
    public static IReadOnlyList<string> Levels =>
        [.. XDocument.Parse(Resources.ReadText("XML/levelinfo.xml")!).Descendants("levelname").Select(static name => name.Value).Where(Scenes.Exists)];

    /// <exception cref="ProofFailure">There is no such way.</exception>
    public static Way WayOf(string level, string name) =>
        Proof.Load(level)?.Find(name) ?? throw new ProofFailure($"{level} has no way '{name}'");
}
