namespace NightShift.Content.Tests;

public sealed class ContentBuildTests : IDisposable
{
    private const string Box = """<svg xmlns="http://www.w3.org/2000/svg"><g id="Box"><rect width="9" height="9" fill="#f00"/></g></svg>""";

    private readonly ContentFixture content = new();

    public void Dispose() => content.Dispose();

    [Fact]
    public void Builds_only_what_changed_and_removes_what_is_gone()
    {
        content.Put("scenes/a.xml", "<scene/>");
        content.Put("sprites/box.svg", Box);
        content.Put("sprites/other.svg", Box);
        Assert.Empty(content.Build());
        Assert.Equal(3, content.Built);
        Assert.True(File.Exists(content.Output("scenes/a.xml")));

        content.Build();
        Assert.Equal(0, content.Built);

        content.Put("sprites/box.svg", Box.Replace("#f00", "#0f0"));
        content.Delete("sprites/other.svg");
        content.Build();
        Assert.Equal(1, content.Built);
        Assert.False(File.Exists(content.Output("sprites/other.atlas")));
        Assert.False(File.Exists(content.Output("sprites/other.pages")));
    }

    [Fact]
    public void A_drawing_is_built_again_when_one_it_refers_to_changes()
    {
        content.Put("sprites/box.svg", Box);
        content.Put("sprites/pile.svg", """<svg xmlns="http://www.w3.org/2000/svg"><g id="Pile"><use href="box.svg#Box"/></g></svg>""");
        content.Put("sprites/moves.anim", "svg pile.svg\nanim Fall Pile 2 10\n  all y 0:0 1:5");
        Assert.Empty(content.Build());

        content.Put("sprites/box.svg", Box.Replace("#f00", "#0f0"));
        content.Build();
        Assert.Equal(3, content.Built);
    }

    [Fact]
    public void A_mistake_stays_until_it_is_mended()
    {
        content.Put("sprites/box.svg", Box.Replace("9\" fill", "x\" ink=\"2\" fill"));
        Assert.Single(content.Build());
        Assert.Single(content.Build());
        Assert.Empty(content.Build(only: "nothing"));
        content.Put("sprites/box.svg", Box);
        Assert.Empty(content.Build());
        Assert.True(File.Exists(content.Output("sprites/box.atlas")));
    }
}
