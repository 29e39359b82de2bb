using System.Numerics;

namespace NightShift.Engine.Tests;

public class CameraViewTests : IDisposable
{
    private readonly Rehearsal mPlay = new(width: 1000, height: 500);
    private readonly Camera mCamera;

    public CameraViewTests()
    {
        mCamera = new SceneObject("Camera").AddComponent<Camera>();
        mCamera.OrthographicSize = 100;
        mCamera.Transform.Position = new Vector3(0, 0, -100);
    }

    public void Dispose() => GameLoop.Reset();

    [Fact]
    public void Farther_things_come_first_then_those_further_left_then_the_older_ones()
    {
        Place("young", 0, 5);
        Place("far", 50, 6);
        Place("right", 10, 5);
        Place("left", -10, 5);
        Place("younger", 0, 5);
        Assert.Equal(["far", "left", "young", "younger", "right"], Seen());
    }

    [Theory]
    [InlineData(-2, 9, -2, 5)]
    [InlineData(-9, 1, -5, 1)]
    [InlineData(7, 9, 7, 7)]
    public void A_cut_picture_ends_at_the_cut_and_is_not_squeezed(float bottom, float top, float lowest, float highest)
    {
        var renderer = Place("cut", 0, 0);
        renderer.SharedMaterial = new Material(Shader.Transparent);
        var whole = Drawn();
        renderer.Cut = (bottom, top);
        var cut = Drawn();
        Assert.Equal((lowest, highest), (cut.Min(corner => corner.Position.Y), cut.Max(corner => corner.Position.Y)));
        var (low, high) = (whole.MinBy(corner => corner.Position.Y), whole.MaxBy(corner => corner.Position.Y));
        Assert.All(cut.Where(corner => corner.Position.Y <= 5), corner =>
            Assert.Equal(float.Lerp(low.Uv.Y, high.Uv.Y, (corner.Position.Y + 5) / 10), corner.Uv.Y, 0.001f));
        Assert.Equal(whole.Select(corner => corner.Uv.X), cut.Select(corner => corner.Uv.X));

        Vertex[] Drawn()
        {
            var list = new DrawList();
            list.Add(renderer);
            return list.Vertices.ToArray();
        }
    }

    [Fact]
    public void A_picture_can_be_cut_at_its_sides_too()
    {
        var renderer = Place("cut", 0, 0);
        renderer.SharedMaterial = new Material(Shader.Transparent);
        renderer.CutSides = (-9, 1);
        var list = new DrawList();
        list.Add(renderer);
        var corners = list.Vertices.ToArray();
        Assert.Equal((-5, 1), (corners.Min(corner => corner.Position.X), corners.Max(corner => corner.Position.X)));
        Assert.Equal((-5, 5), (corners.Min(corner => corner.Position.Y), corners.Max(corner => corner.Position.Y)));
        Assert.Equal(0.6f, corners.Max(corner => corner.Uv.X) - corners.Min(corner => corner.Uv.X), 0.001f);
    }

    [Fact]
    public void Only_what_is_on_lies_in_view_and_is_of_a_shown_layer_counts()
    {
        Place("seen", 0, 0);
        Place("edge", 204, 0);
        Place("outside", 206, 0);
        Place("behind", 0, -101);
        Place("off", 0, 0).Enabled = false;
        Place("clear", 0, 0).Color = Color.Clear;
        Place("inactive", 0, 0).Owner.SetActive(false);
        Place("other layer", 0, 0).Owner.Layer = 3;
        Assert.Equal(["seen", "edge"], Seen().Except(["other layer"]));
        Assert.Contains("other layer", Seen());
        mCamera.CullingMask = ~(1 << 3);
        Assert.DoesNotContain("other layer", Seen());
    }

    [Fact]
    public void Pixels_and_places_in_the_world_match()
    {
        mCamera.Transform.Position = new Vector3(30, 40, -100);
        Assert.Equal(new Vector2(400, 200), mCamera.ViewSize);
        Assert.Equal(new Vector3(-170, -60, -100), mCamera.ScreenToWorld(Vector2.Zero));
        Assert.Equal(new Vector2(500, 250), mCamera.WorldToScreen(new Vector3(30, 40, 7)));
        Assert.Equal(new Vector2(1000, 500), mCamera.WorldToScreen(new Vector3(230, 140, 0)));
    }

    private string[] Seen() => mPlay.Visible.Select(r => r.Name).ToArray();

    private static MeshRenderer Place(string name, float x, float z)
    {
        var renderer = new SceneObject(name).AddComponent<MeshRenderer>();
        renderer.SharedMesh = Mesh.CreateQuad(10, 10);
        renderer.Transform.Position = new Vector3(x, 0, z);
        return renderer;
    }
}
