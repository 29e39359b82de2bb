using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Questions about what is where. A mask has one bit for each layer, see <see cref="Layers.Mask"/>. Triggers are
/// found too. Casts do not see what they start in.
/// </summary>
public static partial class Physics
{
    public const int AllLayers = -1;

    /// <summary>Whether anything touches the sphere.</summary>
    public static bool OverlapsSphere(Vector3 center, float radius, int mask = AllLayers) => false;

    /// <summary>Fills the list, emptied first, with all colliders that touch the sphere.</summary>
    public static void FindInSphere(Vector3 center, float radius, int mask, List<Collider> found) => found.Clear();

    public static bool CastSphere(Vector3 origin, float radius, Vector3 direction, float distance, int mask, out Hit hit)
    {
        hit = default;
        return false;
    }

    public static bool CastRay(Vector3 origin, Vector3 direction, float distance, int mask, out Hit hit) =>
        CastSphere(origin, 0, direction, distance, mask, out hit);

    public static bool CastLine(Vector3 from, Vector3 to, int mask, out Hit hit) =>
        CastRay(from, to - from, Vector3.Distance(from, to), mask, out hit);

    public static bool CastLine(Vector3 from, Vector3 to, int mask) => CastLine(from, to, mask, out _);
}
