namespace NightShift.Proofs;

/// <summary>The player could not do it: the thing is not in the picture, is covered or does not take the touch.</summary>
public sealed class Refusal(string why) : ProofFailure(why);
