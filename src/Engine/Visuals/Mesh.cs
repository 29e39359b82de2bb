using System.Globalization;
using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// A surface of triangles that may be changed at any time. Texture coordinates grow upwards from the lower left corner.
/// Call <see cref="RecalculateBounds"/> after moving vertices.
/// </summary>
public sealed class Mesh
{
    private static readonly int[] sQuadTriangles = [0, 1, 2, 0, 2, 3];

    private Vector3[] mVertices = [];

    public Mesh(string name = "mesh") => Name = name;

    /// <summary>A copy that can be changed on its own.</summary>
    public Mesh(Mesh source) : this(source.Name)
    {
        mVertices = [.. source.mVertices];
        TextureCoordinates = [.. source.TextureCoordinates];
        Colors = [.. source.Colors];
        Triangles = source.Triangles;
        Bounds = source.Bounds;
    }

    public string Name { get; set; }

    public Vector3[] Vertices
    {
        get => mVertices;
        set
        {
            mVertices = value;
            RecalculateBounds();
        }
    }

    public Vector2[] TextureCoordinates { get; set; } = [];

    /// <summary>One for each vertex, or none at all for white.</summary>
    public Color[] Colors { get; set; } = [];

    /// <summary>Three vertex numbers for each triangle.</summary>
    public int[] Triangles { get; set; } = [];

    public Bounds Bounds { get; private set; }

    public void RecalculateBounds() => Bounds = Bounds.Around(mVertices);

    /// <summary>
    /// A rectangle around the origin with the corners upper right, upper left, lower left, lower right.
    /// <paramref name="turned"/> lays the picture on so that it reads right on an object turned by 180 degrees about y.
    /// </summary>
    public static Mesh CreateQuad(float width = 1, float height = 1, bool turned = false)
    {
        var (x, y) = (width / 2, height / 2);
        return new Mesh(turned ? "TurnedQuad" : "Quad")
        {
            Vertices = [new(x, y, 0), new(-x, y, 0), new(-x, -y, 0), new(x, -y, 0)],
            TextureCoordinates = turned
                ? [new(0, 1), new(1, 1), new(1, 0), new(0, 0)]
                : [new(1, 1), new(0, 1), new(0, 0), new(1, 0)],
            Triangles = sQuadTriangles,
        };
    }

    /// <summary>Reads "quad" or "turnedquad", with a width and height behind it if it is not 1 by 1.</summary>
    public static Mesh? Load(string text)
    {
        var words = text.ToLowerInvariant().Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (words.Length is not (1 or 3) || words[0] is not ("quad" or "turnedquad"))
            return null;
        var (width, height) = (1f, 1f);
        if (words.Length == 3 && !(TryRead(words[1], out width) && TryRead(words[2], out height)))
            return null;
        return CreateQuad(width, height, words[0] == "turnedquad");
    }

    public override string ToString() => Name;

    private static bool TryRead(string word, out float value) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out value);
}
