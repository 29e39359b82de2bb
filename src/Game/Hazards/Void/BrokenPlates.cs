using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The shapes of floor plates that were torn out.</summary>
public static class BrokenPlates
{
    private const float Size = 124;
    private const float InkWidth = 5;

    private static readonly Color sInk = new(0.106f, 0.063f, 0.188f, 1);
    private static readonly Color sUnderside = new(0.94f, 0.48f, 0.12f, 1);
    private static readonly Vector2 sThickness = new(4, -12);

    // Corners within a square from 0 to 10, counter-clockwise; each can be seen from the middle.
    private static readonly float[][] sOutlines =
    [
        [0, 0, 6, 0, 7, 1.5f, 8.5f, 0.8f, 10, 3, 10, 10, 4, 10, 3, 8.4f, 1.6f, 9, 0, 7],
        [1.5f, 0, 10, 0, 10, 4, 8.2f, 5.2f, 10, 6.4f, 10, 10, 0, 10, 0, 3, 1.4f, 2],
        [0, 0, 3.6f, 0, 4.8f, 1.8f, 6, 0, 10, 0, 10, 6.5f, 8.4f, 7.2f, 8.6f, 8.8f, 6.8f, 10, 0, 10],
        [0, 1, 9, 0, 8.4f, 2.4f, 10, 3.4f, 9.4f, 9.6f, 6, 10, 5, 8.2f, 3.8f, 10, 0.6f, 9.4f, 1.6f, 5.6f, 0, 4.4f],
        [0, 0, 10, 0, 10, 7, 7.6f, 7.6f, 7, 10, 2, 10, 0, 8, 1.4f, 6, 0, 4.6f],
    ];

    /// <summary>Their texture coordinates run from 0 to 1.</summary>
    public static Mesh[] Create() => Array.ConvertAll(sOutlines, static outline =>
    {
        Vector2[] places = [new(0.5f), .. outline.Chunk(2).Select(static corner => new Vector2(corner) / 10)];
        return new Mesh("BrokenPlate")
        {
            Vertices = Array.ConvertAll(places, static place => ((place - new Vector2(0.5f)) * Size).ToVector3()),
            TextureCoordinates = places,
            Triangles = [.. Enumerable.Range(1, places.Length - 1).SelectMany(i => new[] { 0, i, i % (places.Length - 1) + 1 })],
        };
    });

    /// <summary>That shape with the picture and the light of a whole plate.</summary>
    public static Mesh Cut(Mesh shape, Mesh plate)
    {
        var (least, most) = (plate.TextureCoordinates.Aggregate(Vector2.Min), plate.TextureCoordinates.Aggregate(Vector2.Max));
        return new Mesh(shape)
        {
            TextureCoordinates = Array.ConvertAll(shape.TextureCoordinates, place => least + (most - least) * place),
            Colors = plate.Colors is [var light, ..] ? [.. shape.Vertices.Select(_ => light)] : [],
        };
    }

    /// <summary>What shows behind that shape: its ink, and the orange edge of the deck.</summary>
    public static Mesh UndersideOf(Mesh shape)
    {
        (Vector2 Shift, float Growth, Color Color)[] layers = [(sThickness, InkWidth, sInk), (sThickness, 0, sUnderside), (default, InkWidth, sInk)];
        var corners = shape.Vertices.Length;
        return new Mesh("Underside")
        {
            Vertices = [.. layers.SelectMany(layer => shape.Vertices.Select(corner => corner * (1 + 2 * layer.Growth / Size) + layer.Shift.ToVector3()))],
            Colors = [.. layers.SelectMany(layer => Enumerable.Repeat(layer.Color, corners))],
            Triangles = [.. layers.SelectMany((_, i) => shape.Triangles.Select(corner => corner + i * corners))],
        };
    }
}
