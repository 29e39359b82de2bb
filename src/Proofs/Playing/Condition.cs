namespace NightShift.Proofs;

/// <summary>What follows "until" or "expect": sights and secrets, each perhaps after "not", joined by "and".</summary>
public sealed class Condition
{
    private const string Not = "not ";

    private readonly (Sentence Sentence, bool IsWanted)[] mParts;

    public Condition(Stage stage, string text) => mParts =
    [
        .. text.Split(" and ").Select(part => part.StartsWith(Not, StringComparison.Ordinal)
            ? (Vocabulary.ReadCondition(stage, part[Not.Length..]), false)
            : (Vocabulary.ReadCondition(stage, part), true)),
    ];

    public bool IsSecret => mParts.Any(static part => part.Sentence.Word is SecretAttribute);

    public IEnumerable<object> Things => mParts.SelectMany(static part => part.Sentence.Things);

    public bool Holds() => Array.TrueForAll(mParts, static part => part.Sentence.Say() == part.IsWanted);

    /// <summary>It holds, and all that it speaks of is in the picture.</summary>
    public bool IsSeen() => Things.All(Eyes.CanSee) && Holds();
}
