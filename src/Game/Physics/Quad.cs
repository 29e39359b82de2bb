using System.Numerics;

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
    public bool isInitialized;

    public Quad(Vector3 center, float width, float height)
    {
        this.center = new Vector2(center.X, center.Y);
        this.width = width;
        this.height = height;
        isInitialized = true;
        UpdateBounds();
    }

    public readonly bool IsInitialized() => isInitialized;

    /// <summary>The left and bottom edges belong to it, the right and top ones do not.</summary>
    public readonly bool IsPointInsideQuad(Vector2 point) =>
        point.X >= leftBound && point.X < rightBound && point.Y >= bottomBound && point.Y < topBound;

    public readonly Vector3 GetNearestIntersectionPoint(Vector3 aPoint) => new(
        Math.Clamp(aPoint.X, leftBound, rightBound), Math.Clamp(aPoint.Y, bottomBound, topBound), aPoint.Z);

    /// <summary>0 inside.</summary>
    public readonly float GetPointToQuadDistance(Vector2 aPoint)
    {
        var nearest = GetNearestIntersectionPoint(new Vector3(aPoint, 0));
        return Vector2.Distance(aPoint, new Vector2(nearest.X, nearest.Y));
    }

    private void UpdateBounds()
    {
        leftBound = center.X - width / 2;
        rightBound = center.X + width / 2;
        bottomBound = center.Y - height / 2;
        topBound = center.Y + height / 2;
        bottomLeft = new Vector2(leftBound, bottomBound);
        bottomRight = new Vector2(rightBound, bottomBound);
        topLeft = new Vector2(leftBound, topBound);
        topRight = new Vector2(rightBound, topBound);
    }
}
