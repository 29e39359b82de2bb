using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The tile on which one jet hands over to the next, as a mesh under the same scrolling picture.</summary>
public static class JetJoint
{
    private const float HalfTile = TileMapElement.TileSize / 2;
    private const float PicturesATile = 1 / LogicWaterTongueJet.mTextureRepetitions;
    private const int BendSlices = 12;

    public static Vector2 DirectionOf(Orientation8 way) => way switch
    {
        Orientation8.Up => Vector2.UnitY,
        Orientation8.Right => Vector2.UnitX,
        Orientation8.Down => -Vector2.UnitY,
        Orientation8.Left => -Vector2.UnitX,
        _ => Vector2.Zero,
    };

    /// <summary>A quarter circle round the inner corner of the tile.</summary>
    public static Mesh Bend(Vector2 centre, Orientation8 from, Orientation8 to)
    {
        var (ahead, onwards) = (DirectionOf(from), DirectionOf(to));
        var corner = centre + (onwards - ahead) * HalfTile;
        var cuts = new Cut[BendSlices + 1];
        for (var i = 0; i < cuts.Length; i++)
        {
            var share = (float)i / BendSlices;
            var (sin, cos) = MathF.SinCos(share * MathF.PI / 2);
            var across = (ahead * sin - onwards * cos) * 2 * HalfTile;
            // Not from the corner itself, where the triangles would be too thin to carry the picture.
            cuts[i] = new Cut(corner + across * 0.001f, corner + across, -share * PicturesATile);
        }
        return Strip(cuts, slices: 4);
    }

    /// <summary>A bar across the end of the jet that flows from its middle to both sides.</summary>
    public static Mesh Fork(Vector2 centre, Orientation8 from)
    {
        var ahead = DirectionOf(from) * HalfTile;
        var aside = new Vector2(ahead.Y, ahead.X);
        return Strip([At(centre - aside, -PicturesATile), At(centre, -PicturesATile / 2), At(centre + aside, -PicturesATile)], slices: 1);

        Cut At(Vector2 middle, float along) => new(middle - ahead, middle + ahead, along);
    }

    /// <param name="slices">Each cut is divided so often, so that the picture does not kink where one bank is longer.</param>
    private static Mesh Strip(Cut[] cuts, int slices)
    {
        var row = slices + 1;
        var corners = cuts.SelectMany(cut => Enumerable.Range(0, row).Select(i => (Cut: cut, Across: (float)i / slices))).ToArray();
        var quads = Enumerable.Range(0, corners.Length - row).Where(i => i % row < slices);
        return new Mesh("Joint")
        {
            Vertices = [.. corners.Select(static corner => Vector2.Lerp(corner.Cut.Near, corner.Cut.Far, corner.Across).ToVector3())],
            TextureCoordinates = [.. corners.Select(static corner => new Vector2(corner.Across, corner.Cut.Along))],
            Triangles = [.. quads.SelectMany(i => new[] { i, i + 1, i + row, i + 1, i + row + 1, i + row })],
        };
    }

    /// <summary>A line from bank to bank, and its place in the picture.</summary>
    private readonly record struct Cut(Vector2 Near, Vector2 Far, float Along);
}
