using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A level's wish for at least so many copies of a pooled template.</summary>
public sealed class PoolSize
{
    public Template? Of;
    public int Size;
}
