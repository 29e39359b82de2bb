using System.Numerics;

namespace NightShift.Engine;

/// <summary>Planar physics: everything lives at z = 0 and nothing turns.</summary>
public static partial class Physics
{
    /// <summary>While off, nothing moves and no contacts are reported; queries still answer.</summary>
    public static bool AutoSimulation { get; set; } = true;

    /// <summary>Whether solid colliders of two layers stop each other and triggers notice; all do at first.</summary>
    public static bool DoLayersCollide(int first, int second) => true;

    public static void SetLayersCollide(int first, int second, bool collide) { }

    internal static void Step() { }
}
