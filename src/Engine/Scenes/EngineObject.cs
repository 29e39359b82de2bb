namespace NightShift.Engine;

/// <summary>
/// Base of scene objects and components. A reference to a destroyed one counts as none:
/// compare with <c>== null</c>, not with <c>is null</c> or <c>?.</c>.
/// </summary>
public abstract class EngineObject
{
    /// <summary>Unique for the whole run, never reused.</summary>
    public int Id { get; } = ++LastId;

    public bool IsDestroyed { get; internal set; }

    /// <summary>The id of the youngest.</summary>
    internal static int LastId { get; private set; }

    public static bool operator ==(EngineObject? left, EngineObject? right)
    {
        if (ReferenceEquals(left, right))
            return true;
        return (left is null || left.IsDestroyed) && (right is null || right.IsDestroyed);
    }

    public static bool operator !=(EngineObject? left, EngineObject? right) => !(left == right);

    public override bool Equals(object? other) => ReferenceEquals(this, other);

    public override int GetHashCode() => Id;
}
