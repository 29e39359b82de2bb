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

    [Theory]
    [InlineData("Cloud Stars", "cloud.png stars.png")]
    [InlineData("Stars Stars Cloud Stars", "stars.png cloud.png stars.png")]
    public void Each_picture_comes_from_its_own_page_and_covers_those_before_it(string pictures, string pagesFromBehind)
    {
        var atlas = SpriteAtlas.FromText("sky", Atlas, static page => new Texture(page, 100, 100, null));
        var sky = new PieceMesh(atlas, Grids.Make(["...", "...", "..."]));
        foreach (var picture in pictures.Split(' '))
            sky.Add(picture, 1, 1);
        var layers = sky.Show("Sky", 0).GetComponentsInChildren<MeshRenderer>().OrderByDescending(static layer => layer.Transform.Position.Z);
        Assert.Equal(pagesFromBehind.Split(' '), layers.Select(static layer => layer.SharedMaterial!.MainTexture!.Name));
    }
}
