namespace NightShift.Game;

/// <summary>
/// Names the kinds of objects that take a command by this method. The class alone would not do: kinds that share one
/// know different commands.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public class ForAttribute(params InGameType[] kinds) : Attribute
{
    /// <summary>Other objects let the command pass without an error, and answer false.</summary>
    public bool IgnoredByOthers { get; set; }

    public virtual bool Accepts(InGameType kind) => Array.IndexOf(kinds, kind) >= 0;
}
