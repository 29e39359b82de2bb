using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class SceneryTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    /// <summary>A quad of 100 x 60 on a level of 30 x 30 tiles, set up as a designer would.</summary>
    private GraphicsObject Place(string configuration, string placing = """at="500,400" """)
    {
        var rows = string.Concat(Enumerable.Repeat(new string('.', 30) + "\n", 30));
        mGame.AddLevel("Night", $"""
            <tilemap>
            {rows}
            </tilemap>
            <object name="Piece" {placing}>
              <GraphicsObject><ConfigureGraphics {configuration}/></GraphicsObject>
              <object name="GraphicsScaler" angles="0,180,0"><MeshRenderer SharedMesh="turnedquad 100 60"/></object>
            </object>
            """);
        TestGame.Play("Night");
        return World.Find("Piece")!.GetComponent<GraphicsObject>()!;
    }

    private static MeshRenderer PictureOf(GraphicsObject piece) => (MeshRenderer)piece.GetRenderer()!;

    /// <summary>What the picture shows at a corner of the piece on the screen, from 0,0 at its lower left.</summary>
    private static Vector2 ShownAt(GraphicsObject piece, bool right, bool up)
    {
        var (mesh, world) = (PictureOf(piece).Mesh, PictureOf(piece).Transform.World);
        var corner = Enumerable.Range(0, 4).OrderBy(i =>
        {
            var place = Vector3.Transform(mesh.Vertices[i], world);
            return (right ? -place.X : place.X) + (up ? -place.Y : place.Y);
        }).First();
        return mesh.TextureCoordinates[corner];
    }

    [Theory]
    [InlineData("""TruncatePerc="0.001" """, 0, 0, 1, 1)]
    [InlineData("""ReverseX="true" """, 1, 0, 0, 1)]
    [InlineData("""ReverseY="true" """, 0, 1, 1, 0)]
    [InlineData("""TruncatePerc="0.5" TruncateFrom="Up" """, 0, 0.5f, 1, 1)]
    [InlineData("""TruncatePerc="0.5" TruncateFrom="Down" """, 0, 0, 1, 0.5f)]
    public void Shows_the_right_way_round_and_cut_without_being_stretched(string configuration, float left, float bottom, float right, float top)
    {
        var piece = Place(configuration);
        Assert.Equal(new Vector2(left, bottom), ShownAt(piece, right: false, up: false), Near.By(0.002f));
        Assert.Equal(new Vector2(right, top), ShownAt(piece, right: true, up: true), Near.By(0.002f));
        var size = PictureOf(piece).Bounds.Size.ToVector2();
        Assert.Equal(60 * MathF.Abs(top - bottom), size.Y, 0.1f);
    }

    [Fact]
    public void Size_and_turn_go_into_the_mesh()
    {
        var piece = Place("""ReverseX="false" """, """at="500,400" scale="2,3,1" angles="0,0,90" """);
        Assert.Equal(Vector3.One, piece.Transform.LocalScale);
        Assert.Equal(Vector3.Zero, piece.Transform.LocalAngles);
        Assert.Equal(new Vector2(180, 200), PictureOf(piece).Bounds.Size.ToVector2(), Near.By(0.1f));
    }

    // Nor does a generator of drifting things take it for one of its own.
    [Fact]
    public void A_sprite_keeps_its_size()
    {
        mGame.AddLevel("Night", """
            <tilemap>
            ...
            </tilemap>
            <object name="Space"><GeneradorObjetosEspacio/>
              <object name="Piece" scale="2,3,1"><GraphicsObject/><object name="GraphicsScaler" angles="0,180,0"><AtlasSprite/></object></object>
            </object>
            """);
        TestGame.Play("Night");
        Assert.Equal(new Vector3(2, 3, 1), World.Find("Piece")!.Transform.LocalScale);
    }

    [Fact]
    public void What_drifts_out_of_the_level_comes_back_on_the_other_side()
    {
        // 30 units a second for each of speed, towards the right.
        var piece = Place("""EnableDisplacement="true" DisplacementSpeed="20" DisplacementAngle="90" """, """at="5300,400" """);
        var before = PictureOf(piece).Transform.Position.X;
        TestGame.RunSeconds(0.2f);
        Assert.Equal(before + 120, PictureOf(piece).Transform.Position.X, 11f);
        TestGame.RunUntil(() => PictureOf(piece).Transform.Position.X < 0);
        Assert.Equal(-500, PictureOf(piece).Transform.Position.X, 11f);
    }
}
