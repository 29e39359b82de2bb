namespace NightShift.Game;

/// <summary>What a layer of a face shows for one sign, and what happens when it begins to.</summary>
public readonly record struct TransitionStep(string Animation, bool Reversed = false, Action? OnEnter = null)
{
    /// <summary>A name with a minus plays backwards.</summary>
    public static TransitionStep Parse(string name) => new(name.TrimStart('-'), name[0] == '-');

    public override string ToString() => $"{Animation} {(Reversed ? "Reversed" : "NotReversed")}{OnEnter}";
}
