/*
 * Draws a line as one quad for each pair of neighbouring points, widened sideways in the XY plane.
 * Width and colour blend by the number of the point, not by the distance covered. Both setters
 * keep at least two points, which Draw and SortDepth rely on.
 */
using System.Numerics;

namespace NightShift.Engine;

/// <summary>A line through points in the world, with a width and a colour at each end.</summary>
public sealed class LineRenderer : Renderer
{
    private static readonly Material sMaterial = new(SoftEdged()) { Name = "line" };

    private Vector3[] mPoints = new Vector3[2];

    /// <summary>In world coordinates, wherever the object stands.</summary>
    public Vector3[] Points
    {
        get => mPoints;
        // Keeps the given array itself, so later changes to it show. One with fewer than two
        // points gives way to two points at zero.
        set => mPoints = value.Length > 1 ? value : new Vector3[2];
    }

    public int PointCount
    {
        get => mPoints.Length;
        set => Array.Resize(ref mPoints, Math.Max(2, value));
    }

    public float StartWidth { get; set; } = 4;

    public float EndWidth { get; set; } = 4;

    public Color StartColor { get; set; } = Color.White;

    public Color EndColor { get; set; } = Color.White;

    public void SetPoint(int index, Vector3 place) => mPoints[index] = place;

    protected override Material DefaultMaterial => sMaterial;

    /// <summary>
    /// The points are taken back from the world into the object's space; a transform that cannot be
    /// inverted gives default bounds.
    /// </summary>
    protected override Bounds LocalBounds =>
        Matrix4x4.Invert(Transform.World, out var toLocal) ? Bounds.Around(mPoints).Transformed(toLocal) : default;

    internal override float SortDepth => mPoints[0].Z;

    public override void Draw(DrawList list)
    {
        var material = SharedMaterial!;
        var corners = list.AddQuads(material, material.MainTexture, mPoints.Length - 1);
        var color = ColorOf(material);
        for (var i = 0; i < mPoints.Length - 1; i++)
        {
            var along = mPoints[i + 1] - mPoints[i];
            var length = new Vector2(along.X, along.Y).Length();
            // The direction turned by a quarter, at length 1: (3, 4) gives (-0.8, 0.6). Points
            // with the same X and Y give zero, and so a quad without area, instead of a division
            // by zero.
            var aside = length == 0 ? Vector3.Zero : new Vector3(-along.Y, along.X, 0) / length;
            AddEnd(corners[(i * 4)..], i, aside, 0, 1);
            AddEnd(corners[(i * 4)..], i + 1, aside, 3, 2);
        }

        void AddEnd(Span<Vertex> quad, int point, Vector3 aside, int left, int right)
        {
            // With 5 points, point 1 has part 0.25; widths 4 and 8 then give 5, so 2.5 to each
            // side.
            var part = point / (mPoints.Length - 1f);
            var reach = aside * (StartWidth + (EndWidth - StartWidth) * part) / 2;
            var vertex = new Vertex { Color = Pack(color * Color.Lerp(StartColor, EndColor, part)), Frame = Vertex.WholePicture };
            quad[left] = vertex with { Position = mPoints[point] + reach, Uv = new(part, 0) };
            quad[right] = vertex with { Position = mPoints[point] - reach, Uv = new(part, 1) };
        }
    }

    // White with a clear row above and below, so that slanting lines have no steps.
    private static Texture SoftEdged()
    {
        const int rows = 8;
        var pixels = new byte[rows * 4];
        // Of the 32 bytes the first and last four stay zero, which makes the two clear rows.
        pixels.AsSpan(4, pixels.Length - 8).Fill(255);
        return new Texture("line", 1, rows, pixels) { Repeats = false };
    }
}
