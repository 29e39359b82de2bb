using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PieceMeshTests : IDisposable
{
    private const string Atlas = """
        page stars.png 100 100
        page cloud.png 100 100
        anim Stars 12 loop 100 100 50 50
        f 0 0 0 100 100 0 0
        anim Cloud 12 loop 100 100 50 50
        f 1 0 0 100 100 0 0
        """;

    public void Dispose() => GameSetup.Forget();

    [Fact]
    public void Each_picture_comes_from_its_own_page_and_later_pages_lie_in_front()
    {
        var atlas = SpriteAtlas.FromText("sky", Atlas, static page => new Texture(page, 100, 100, null));
        var sky = new PieceMesh(atlas, Grids.Make(["...", "...", "..."]));
        sky.Add("Cloud", 1, 1);
        sky.Add("Stars", 1, 1);
        var layers = sky.Show("Sky", 0).GetComponentsInChildren<MeshRenderer>().OrderByDescending(static layer => layer.Transform.Position.Z);
        Assert.Equal(["stars.png", "cloud.png"], layers.Select(static layer => layer.SharedMaterial!.MainTexture!.Name));
    }
}
