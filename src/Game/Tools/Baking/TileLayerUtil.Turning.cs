/*
 * Turns and mirrors points and rectangles about a centre: TransformRect sends two corners through
 * TransformPoint, which repeats RotatePoint once for each quarter turn.
 */
using System.Drawing;
using System.Numerics;

namespace NightShift.Game;

// Turning and flipping within a cell.
public static partial class TileLayerUtil
{
    /// <summary>A quarter turn clockwise.</summary>
    public static Vector3 RotatePoint(Vector3 p1, Vector2 center) => new(center.X + (p1.Y - center.Y), center.Y - (p1.X - center.X), p1.Z);

    /// <summary>First turned, then flipped.</summary>
    public static Vector2 TransformPoint(Vector2 p1, Vector2 center, bool flippedH, bool flippedV, TileInstance.Rotation rotation)
    {
        var point = new Vector3(p1, 0);
        for (var i = 0; i < (int)rotation; i++)
            point = RotatePoint(point, center);
        return new(flippedH ? 2 * center.X - point.X : point.X, flippedV ? 2 * center.Y - point.Y : point.Y);
    }

    public static RectangleF TransformRect(RectangleF rect, Vector2 center, bool flippedH, bool flippedV, TileInstance.Rotation rotation)
    {
        var one = TransformPoint(new(rect.X, rect.Y), center, flippedH, flippedV, rotation);
        var other = TransformPoint(new(rect.X + rect.Width, rect.Y + rect.Height), center, flippedH, flippedV, rotation);
        // Quarter turns and flips keep opposite corners opposite but can swap which is lower, so
        // the rectangle is rebuilt from both. About (0.5, 0.5), one turn takes (0, 0, 1, 0.5) to
        // the corners (0, 1) and (0.5, 0), which gives (0, 0, 0.5, 1).
        var (least, size) = (Vector2.Min(one, other), Vector2.Abs(one - other));
        return new(least.X, least.Y, size.X, size.Y);
    }
}
