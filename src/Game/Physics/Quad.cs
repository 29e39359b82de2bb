/*
 * Stores a rectangle as bounds, corners, centre and size at once, so that reading any of them
 * costs nothing. These copies agree only as long as changes go through UpdatePosition or
 * AddQuadToTotalArea, which both end in UpdateCorners; writing a single field leaves the others
 * behind. The tests take displacements, so that a shape can be tried at another place without
 * being moved. As a struct it is copied on assignment, and a change to the copy does not reach the
 * source. Z is dropped wherever a Vector3 comes in, except in GetNearestIntersectionPoint.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An upright rectangle in the plane of the level.</summary>
public struct Quad
{
    public float topBound;
    public float bottomBound;
    public float leftBound;
    public float rightBound;
    public Vector2 bottomLeft;
    public Vector2 topLeft;
    public Vector2 bottomRight;
    public Vector2 topRight;
    public Vector2 center;
    public float width;
    public float height;
    /// <summary>
    /// Raised by the constructors alone; moving or growing a default quad leaves it false.
    /// </summary>
    public bool isInitialized;

    public Quad(Vector3 center, float width, float height)
    {
        this.width = width;
        this.height = height;
        isInitialized = true;
        // Needs width and height to be set already, since the bounds are worked out from them.
        UpdatePosition(center);
    }

    /// <summary>Between two opposite corners, in any order.</summary>
    public Quad(Vector3 p1, Vector3 p2)
        : this((p1 + p2) / 2, MathF.Abs(p1.X - p2.X), MathF.Abs(p1.Y - p2.Y))
    {
    }

    /// <summary>
    /// All zero, so it is also a rectangle without size at the origin, and the tests here do not
    /// look at the flag; callers have to ask IsInitialized first.
    /// </summary>
    public static Quad NotInitialized => default;

    public readonly bool IsInitialized() => isInitialized;

    public void UpdatePosition(Vector3 center)
    {
        this.center = center.ToVector2();
        // The size is kept and the bounds are laid out half of it to each side: centre 3 and width
        // 4 give 1 to 5.
        leftBound = center.X - width / 2;
        rightBound = center.X + width / 2;
        bottomBound = center.Y - height / 2;
        topBound = center.Y + height / 2;
        UpdateCorners();
    }

    /// <summary>Grows to hold the other one too.</summary>
    public void AddQuadToTotalArea(Quad otherQuad)
    {
        // The gap between the two is taken in as well: 0 to 2 joined with 5 to 6 gives 0 to 6,
        // width 6 and centre 3. A quad that was never initialized brings the origin into the area,
        // so the sum has to start from a real one.
        leftBound = MathF.Min(leftBound, otherQuad.leftBound);
        rightBound = MathF.Max(rightBound, otherQuad.rightBound);
        bottomBound = MathF.Min(bottomBound, otherQuad.bottomBound);
        topBound = MathF.Max(topBound, otherQuad.topBound);
        width = rightBound - leftBound;
        height = topBound - bottomBound;
        center = new Vector2(leftBound + width / 2, bottomBound + height / 2);
        UpdateCorners();
    }

    /// <summary>Touching edges count, here and in all the tests below but the plain ones for a point.</summary>
    public readonly bool Overlaps(Quad otherQuad) => Overlaps(otherQuad, 0, 0);

    /// <summary>With this one grown by the borders.</summary>
    public readonly bool Overlaps(Quad otherQuad, float bordersX, float bordersY) =>
        Overlaps(otherQuad, bordersX, bordersY, Vector3.Zero, Vector3.Zero);

    /// <summary>With this one grown and shifted, and the other one shifted.</summary>
    public readonly bool Overlaps(
        Quad otherQuad, float bordersX, float bordersY, Vector3 displacement1, Vector3 displacement2) =>
        OverlapsX(otherQuad, bordersX, bordersY, displacement1, displacement2)
        && OverlapsY(otherQuad, bordersX, bordersY, displacement1, displacement2);

    /// <summary>
    /// Looks at one axis only, so bordersY and the Y of the displacements have no effect here. A
    /// right edge at 2 with a border of 0.5 still meets a left edge at 2.5.
    /// </summary>
    public readonly bool OverlapsX(
        Quad otherQuad, float bordersX, float bordersY, Vector3 displacement1, Vector3 displacement2) =>
        rightBound + bordersX + displacement1.X >= otherQuad.leftBound + displacement2.X
        && leftBound - bordersX + displacement1.X <= otherQuad.rightBound + displacement2.X;

    public readonly bool OverlapsY(
        Quad otherQuad, float bordersX, float bordersY, Vector3 displacement1, Vector3 displacement2) =>
        topBound + bordersY + displacement1.Y >= otherQuad.bottomBound + displacement2.Y
        && bottomBound - bordersY + displacement1.Y <= otherQuad.topBound + displacement2.Y;

    public readonly bool Overlaps(Bounds otherQuad, float bordersX, float bordersY) =>
        Overlaps(new Quad(otherQuad.Min, otherQuad.Max), bordersX, bordersY);

    /// <summary>One of the two lies wholly inside the other.</summary>
    public readonly bool CompleteOverlaps(Quad otherQuad) => CompleteOverlaps(otherQuad, Vector3.Zero, Vector3.Zero);

    public readonly bool CompleteOverlaps(Quad otherQuad, Vector3 displacement1, Vector3 displacement2)
    {
        // Only the difference between the displacements matters, so the other one is moved and
        // this one stays. Asked the other way round, the same shift has to be turned about.
        var shift = (displacement2 - displacement1).ToVector2();
        return Holds(otherQuad, shift) || otherQuad.Holds(this, -shift);
    }

    /// <summary>How deep the other one reaches in, as a share of this one's size; the sign tells from which side.</summary>
    public readonly Vector2 GetRelativeOverlap(Quad otherQuad, Vector2 displacement1, Vector2 displacement2)
    {
        // Each axis is measured by itself, so one can be non-zero although the two are apart on
        // the other; call Overlaps first if that matters. The size must not be zero, as it is the
        // divisor.
        var shift = displacement2 - displacement1;
        return new Vector2(
            Depth(center.X, leftBound, rightBound, otherQuad.center.X + shift.X, otherQuad.leftBound + shift.X, otherQuad.rightBound + shift.X) / width,
            Depth(center.Y, bottomBound, topBound, otherQuad.center.Y + shift.Y, otherQuad.bottomBound + shift.Y, otherQuad.topBound + shift.Y) / height);
    }

    /// <summary>The left and bottom edges belong to it, the right and top ones do not.</summary>
    public readonly bool IsPointInsideQuad(Vector2 point) =>
        point.X >= leftBound && point.X < rightBound && point.Y >= bottomBound && point.Y < topBound;

    /// <summary>Also tells where in it: (0, 0) at the bottom left, (1, 1) at the top right.</summary>
    public readonly bool IsPointInsideQuad(Vector2 point, out Vector2 relativeHitPosition)
    {
        // Filled in even when the point lies outside, and then goes below 0 or above 1.
        relativeHitPosition = RelativePosition(point);
        return IsPointInsideQuad(point);
    }

    public readonly bool IsPointInsideQuad(Vector2 point, float bordersX, float bordersY) =>
        point.X >= leftBound - bordersX && point.X <= rightBound + bordersX
        && point.Y >= bottomBound - bordersY && point.Y <= topBound + bordersY;

    public readonly bool IsPointInsideQuad(Vector3 point, Vector3 quadDisplacement) =>
        IsPointInsideQuad(point.ToVector2(), quadDisplacement.ToVector2());

    public readonly bool IsPointInsideQuad(Vector2 point, Vector2 quadDisplacement) =>
        IsPointInsideQuad(point - quadDisplacement, 0, 0);

    public readonly bool IsPointInsideQuad(Vector2 point, Vector2 quadDisplacement, out Vector2 relativeHitPosition)
    {
        relativeHitPosition = RelativePosition(point - quadDisplacement);
        return IsPointInsideQuad(point, quadDisplacement);
    }

    public readonly Vector3 GetTopLeftPosition() => topLeft.ToVector3();

    public readonly Vector3 GetTopRightPosition() => topRight.ToVector3();

    public readonly Vector3 GetBottomLeftPosition() => bottomLeft.ToVector3();

    public readonly Vector3 GetBottomRightPosition() => bottomRight.ToVector3();

    public readonly Vector3 GetCenterPosition() => center.ToVector3();

    public readonly Vector3 GetTopCenterPosition() => new(center.X, topBound, 0);

    public readonly Vector3 GetBottomCenterPosition() => new(center.X, bottomBound, 0);

    public readonly Vector3 GetCenterLeftPosition() => new(leftBound, center.Y, 0);

    public readonly Vector3 GetCenterRightPosition() => new(rightBound, center.Y, 0);

    public readonly Vector2 GetRandomPointInsideQuad()
    {
        var x = Dice.Range(0, width);
        var y = Dice.Range(0, height);
        // The offsets are measured from the bottom left corner, not from the centre.
        return bottomLeft + new Vector2(x, y);
    }

    /// <summary>The point itself inside; its depth stays.</summary>
    public readonly Vector3 GetNearestIntersectionPoint(Vector3 aPoint) => new(
        Math.Clamp(aPoint.X, leftBound, rightBound), Math.Clamp(aPoint.Y, bottomBound, topBound), aPoint.Z);

    /// <summary>0 inside.</summary>
    public readonly float GetPointToQuadDistance(Vector2 aPoint) =>
        Vector2.Distance(aPoint, GetNearestIntersectionPoint(aPoint.ToVector3()).ToVector2());

    /// <summary>
    /// Shared edges are allowed, so two equal quads hold each other.
    /// </summary>
    private readonly bool Holds(Quad other, Vector2 shift) =>
        other.leftBound + shift.X >= leftBound && other.rightBound + shift.X <= rightBound
        && other.bottomBound + shift.Y >= bottomBound && other.topBound + shift.Y <= topBound;

    private static float Depth(float center, float low, float high, float otherCenter, float otherLow, float otherHigh)
    {
        // The centres decide the side. For 0 to 10, another from -4 to 2 lies on the low side and
        // gives 0 - 2 = -2, while one from 8 to 12 gives 10 - 8 = 2. Equal centres or no contact
        // give 0.
        if (center > otherCenter && otherHigh > low)
            return low - otherHigh;
        return center < otherCenter && otherLow < high ? high - otherLow : 0;
    }

    /// <summary>
    /// For a left edge at 2 and width 4, a point at 3 gives 0.25. A quad without width or height
    /// gives infinity or NaN.
    /// </summary>
    private readonly Vector2 RelativePosition(Vector2 point) => (point - bottomLeft) / new Vector2(width, height);

    private void UpdateCorners()
    {
        // Copies the bounds as they are now, so it has to be the last step of any change.
        bottomLeft = new Vector2(leftBound, bottomBound);
        bottomRight = new Vector2(rightBound, bottomBound);
        topLeft = new Vector2(leftBound, topBound);
        topRight = new Vector2(rightBound, topBound);
    }
}
