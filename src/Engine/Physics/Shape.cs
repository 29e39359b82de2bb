using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// A rectangle grown by a radius on all sides: with no size it is a circle, with no radius a plain box, and a
/// capsule is one that is thin. Two of them touch where their difference, again such a shape, holds the origin.
/// </summary>
internal readonly record struct Shape(Vector2 Center, Vector2 Half, float Round)
{
    /// <summary>The radius of something that does not reach the plane: it is near to nobody.</summary>
    public const float Nothing = -1e6f;

    public Vector2 Reach => Half + new Vector2(Round);

    public Shape Shifted(Vector2 shift) => this with { Center = Center + shift };

    /// <summary>Space between both, negative where they overlap.</summary>
    public float GapTo(in Shape other)
    {
        var apart = Vector2.Abs(Center - other.Center) - Half - other.Half;
        var outside = Vector2.Max(apart, Vector2.Zero).Length();
        return outside + MathF.Min(MathF.Max(apart.X, apart.Y), 0) - Round - other.Round;
    }

    /// <summary>The same, with the direction in which this one leaves the other soonest.</summary>
    public float GapTo(in Shape other, out Vector2 away)
    {
        var offset = Center - other.Center;
        var apart = Vector2.Abs(offset) - Half - other.Half;
        var side = new Vector2(offset.X < 0 ? -1 : 1, offset.Y < 0 ? -1 : 1);
        if (apart.X > 0 && apart.Y > 0)
        {
            var distance = apart.Length();
            away = apart / distance * side;
            return distance - Round - other.Round;
        }
        away = apart.X > apart.Y ? new Vector2(side.X, 0) : new Vector2(0, side.Y);
        return MathF.Max(apart.X, apart.Y) - Round - other.Round;
    }

    /// <summary>
    /// How far this one moves along a unit direction before it meets the other. False when it misses it within
    /// the distance or overlaps it from the start.
    /// </summary>
    public bool Meets(in Shape other, Vector2 direction, float distance, out float way, out Vector2 normal)
    {
        way = 0;
        normal = default;
        var half = Half + other.Half;
        var round = Round + other.Round;
        var reach = half + new Vector2(round);
        var start = Center - other.Center;

        var outside = Vector2.Abs(start) - reach;
        if ((direction.X == 0 && outside.X >= 0) || (direction.Y == 0 && outside.Y >= 0))
            return false;

        // When it passes the lines of the four sides; never, where it runs along them.
        var passes = (-reach - start) / direction;
        var passesOpposite = (reach - start) / direction;
        var near = Vector2.Min(passes, passesOpposite);
        var far = Vector2.Max(passes, passesOpposite);
        var enter = MathF.Max(near.X, near.Y);
        if (enter > distance || far.X < MathF.Max(enter, 0) || far.Y < MathF.Max(enter, 0))
            return false;

        var entry = start + direction * MathF.Max(enter, 0);
        var beyond = Vector2.Abs(entry) - half;
        if (beyond.X <= 0 || beyond.Y <= 0)
        {
            if (enter < 0)
                return false;
            way = enter;
            normal = near.X > near.Y ? new Vector2(-MathF.Sign(direction.X), 0) : new Vector2(0, -MathF.Sign(direction.Y));
            return true;
        }

        // It comes in past a corner, so only the corner's circle can be met.
        var corner = new Vector2(MathF.CopySign(half.X, entry.X), MathF.CopySign(half.Y, entry.Y));
        var fromCorner = start - corner;
        var along = Vector2.Dot(fromCorner, direction);
        var miss = fromCorner.LengthSquared() - along * along;
        var root = round * round - miss;
        if (root <= 0)
            return false;
        way = -along - MathF.Sqrt(root);
        if (way < 0 || way > distance)
            return false;
        normal = (fromCorner + direction * way) / round;
        return true;
    }
}
