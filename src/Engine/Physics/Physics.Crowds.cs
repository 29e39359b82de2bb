using System.Numerics;

namespace NightShift.Engine;

public static partial class Physics
{
    /// <summary>Colliders this close are looked at again after everybody has been pushed.</summary>
    private const float Elbowroom = 4;

    private const int PushPasses = 6;
    private const int PushesPerPass = 4;

    private static readonly List<Neighbours> sPairs = [];
    private static readonly List<Neighbours> sCrowd = [];
    private static readonly List<Neighbours> sWalls = [];

    private readonly record struct Neighbours(Collider First, Collider Second);

    /// <summary>Lists who may touch whom, and of these the solid ones: movers among each other, and movers at walls.</summary>
    private static void FindNeighbours()
    {
        sPairs.Clear();
        sCrowd.Clear();
        sWalls.Clear();
        foreach (var body in Bodies)
        {
            foreach (var collider in body.Colliders)
            {
                FindNear(collider, Elbowroom);
                // Who is deep in something lands far off it, perhaps at a wall.
                if (!body.IsKinematic && !collider.IsTrigger && DepthIn(sNear, collider) is > Elbowroom and var depth)
                    FindNear(collider, Elbowroom + depth);
                foreach (var other in sNear)
                {
                    if (ReferenceEquals(other.Body, body) || !DoLayersCollide(collider.Owner.Layer, other.Owner.Layer))
                        continue;
                    var pair = new Neighbours(collider, other);
                    var isSecondFinding = other.Body is not null && other.Id < collider.Id;
                    if (!isSecondFinding)
                        sPairs.Add(pair);
                    if (collider.IsTrigger || other.IsTrigger || body.IsKinematic)
                        continue;
                    if (other.Body is not { IsKinematic: false })
                        sWalls.Add(pair);
                    else if (!isSecondFinding)
                        sCrowd.Add(pair);
                }
            }
        }
    }

    private static void FindNear(Collider collider, float distance)
    {
        sNear.Clear();
        var room = new Vector2(distance);
        Grid.Find(collider.Min - room, collider.Max + room, sNear);
    }

    /// <summary>How deep it is in what will not make way.</summary>
    private static float DepthIn(List<Collider> near, Collider collider)
    {
        var depth = 0f;
        foreach (var other in near)
        {
            if (!other.IsTrigger && other.Body is null or { IsKinematic: true } && DoLayersCollide(collider.Owner.Layer, other.Owner.Layer))
                depth = Math.Max(depth, -collider.Shape.GapTo(other.Shape, out _));
        }
        return depth;
    }

    private static void PushApart()
    {
        for (var pass = 0; pass < PushPasses; pass++)
        {
            // Walls have the last word.
            var hasPushed = PartCrowd();
            hasPushed |= LeaveWalls();
            if (!hasPushed)
                return;
        }
    }

    private static bool PartCrowd()
    {
        var hasPushed = false;
        foreach (var (first, second) in sCrowd)
        {
            var gap = first.Shape.GapTo(second.Shape, out var away);
            if (gap >= 0)
                continue;
            first.Body!.ShiftBy(away * (-gap / 2));
            second.Body!.ShiftBy(away * (gap / 2));
            hasPushed = true;
        }
        return hasPushed;
    }

    /// <summary>
    /// Each body leaves what it is deepest in first: at the seam of two walls the shallow one would push it along
    /// the wall instead of off it. The last push is left to what has no body: who is squeezed between a wall and a
    /// kinematic body stays in that body, which moves on.
    /// </summary>
    private static bool LeaveWalls()
    {
        var hasPushed = false;
        for (int start = 0, end; start < sWalls.Count; start = end)
        {
            var body = sWalls[start].First.Body!;
            for (end = start + 1; end < sWalls.Count && ReferenceEquals(sWalls[end].First.Body, body);)
                end++;
            for (var pushes = 0; pushes < PushesPerPass; pushes++)
            {
                var deepest = 0f;
                var wayOut = Vector2.Zero;
                for (var i = start; i < end; i++)
                {
                    if (pushes == PushesPerPass - 1 && sWalls[i].Second.Body is not null)
                        continue;
                    var gap = sWalls[i].First.Shape.GapTo(sWalls[i].Second.Shape, out var away);
                    if (gap < deepest)
                        (deepest, wayOut) = (gap, away);
                }
                if (deepest == 0)
                    break;
                body.ShiftBy(wayOut * (Skin - deepest));
                hasPushed = true;
            }
        }
        return hasPushed;
    }

    private static void PlaceObjects()
    {
        foreach (var body in Bodies)
        {
            if (body.Shift == Vector2.Zero)
                continue;
            body.Transform.Position += new Vector3(body.Shift, 0);
            // Also where the shift was too small for the transform to notice.
            foreach (var collider in body.Colliders)
                collider.NoteMoved();
        }
    }
}
