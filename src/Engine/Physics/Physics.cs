using System.Numerics;

namespace NightShift.Engine;

/// <summary>Planar physics: everything lives at z = 0 and nothing turns.</summary>
public static partial class Physics
{
    /// <summary>While off, nothing moves and no contacts are reported; queries still answer.</summary>
    public static bool AutoSimulation { get; set; } = true;

    internal static void Step() { }
}
