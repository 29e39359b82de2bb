using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Sight by two rays that start on either side of the looker and meet at the target, so that nobody sees past a corner
/// or through a crack.
/// </summary>
public sealed class TwoRaySight(LogicInGame looker, float halfWidth)
{
    /// <summary>From a collider to the level object that it belongs to.</summary>
    private readonly Dictionary<Transform, Transform?> mPhysicsTransforms = [];

    /// <summary>The target is the first thing that either ray hits.</summary>
    public bool Sees(LogicInGame target, float reach, int layerMask)
    {
        var (goal, left, right) = Aim(target);
        return Hits(right, goal, reach, layerMask, target) && Hits(left, goal, reach, layerMask, target);
    }

    /// <summary>Whether somebody so wide would be seen at a place where nobody stands.</summary>
    public bool Reaches(Vector2 goal, float radius, float reach, int layerMask)
    {
        var (left, right) = EyesTowards(goal);
        return IsFree(left) && IsFree(right);

        bool IsFree(Vector2 from)
        {
            var way = Vector2.Distance(from, goal) - radius;
            return way <= reach && !Cast(from, goal, way, layerMask, out _);
        }
    }

    /// <summary>Neither ray gets as far as the target's middle.</summary>
    public bool IsBlocked(LogicInGame target, int layerMask)
    {
        var (goal, left, right) = Aim(target);
        return Cast(right, goal, Vector2.Distance(right, goal), layerMask, out _)
            && Cast(left, goal, Vector2.Distance(left, goal), layerMask, out _);
    }

    private static Transform? GetLogicTransform(Transform? collider)
    {
        while (collider is not null && collider.Owner.Name != "PhysicsParent")
            collider = collider.Parent;
        return collider?.Parent;
    }

    private (Vector2 Goal, Vector2 Left, Vector2 Right) Aim(LogicInGame target)
    {
        var goal = target.GetGraphicsWorldPosition().ToVector2();
        var (left, right) = EyesTowards(goal);
        return (goal, left, right);
    }

    private (Vector2 Left, Vector2 Right) EyesTowards(Vector2 goal)
    {
        var ahead = (goal - looker.GetGraphicsWorldPosition().ToVector2()).NormalizedOrZero();
        var aside = new Vector2(-ahead.Y, ahead.X) * halfWidth;
        var middle = looker.mPhysicsParent.Position.ToVector2();
        return (middle + aside, middle - aside);
    }

    private bool Cast(Vector2 from, Vector2 goal, float reach, int layerMask, out Hit hit) => Physics.CastRay(
        from.ToVector3(looker.mPhysicsParent.Position.Z), (goal - from).NormalizedOrZero().ToVector3(), reach, layerMask, out hit);

    private bool Hits(Vector2 from, Vector2 goal, float reach, int layerMask, LogicInGame target)
    {
        if (!Cast(from, goal, reach, layerMask, out var hit))
            return false;
        var collider = hit.Object.Transform;
        if (!mPhysicsTransforms.TryGetValue(collider, out var owner))
            mPhysicsTransforms[collider] = owner = GetLogicTransform(collider);
        return owner == target.Transform;
    }
}
