/*
 * Checks what the content build makes anew, removes and reports, in a folder of its own for each
 * test. The tests write sources, build, change something and build again. They judge by the list
 * of mistakes, the number built and the files in the output.
 */
namespace NightShift.Content.Tests;

public sealed class ContentBuildTests : IDisposable
{
    private const string Box = """<svg xmlns="http://www.w3.org/2000/svg"><g id="Box"><rect width="9" height="9" fill="#f00"/></g></svg>""";

    /// <summary>
    /// xUnit makes a new instance for each test, so no test sees another's files.
    /// </summary>
    private readonly ContentFixture mContent = new();

    public void Dispose() => mContent.Dispose();

    [Fact]
    public void Builds_only_what_changed_and_removes_what_is_gone()
    {
        mContent.Put("scenes/a.xml", "<scene/>");
        mContent.Put("sprites/box.svg", Box);
        mContent.Put("sprites/other.svg", Box);
        Assert.Empty(mContent.Build());
        Assert.Equal(3, mContent.Built);
        Assert.True(File.Exists(mContent.Output("scenes/a.xml")));

        mContent.Build();
        // The fixture uses a new ContentBuild for each run, so what is known of earlier runs must
        // come from the folders.
        Assert.Equal(0, mContent.Built);

        mContent.Put("sprites/box.svg", Box.Replace("#f00", "#0f0"));
        mContent.Delete("sprites/other.svg");
        mContent.Build();
        // Only the changed drawing counts; removing the other's output does not.
        Assert.Equal(1, mContent.Built);
        Assert.False(File.Exists(mContent.Output("sprites/other.atlas")));
        Assert.False(File.Exists(mContent.Output("sprites/other.pages")));
    }

    [Fact]
    public void A_drawing_is_built_again_when_one_it_refers_to_changes()
    {
        mContent.Put("sprites/box.svg", Box);
        mContent.Put("sprites/pile.svg", """<svg xmlns="http://www.w3.org/2000/svg"><g id="Pile"><use href="box.svg#Box"/></g></svg>""");
        mContent.Put("sprites/moves.anim", "svg pile.svg\nanim Fall Pile 2 10\n  all y 0:0 1:5");
        Assert.Empty(mContent.Build());

        mContent.Put("sprites/box.svg", Box.Replace("#f00", "#0f0"));
        mContent.Build();
        // Three: the box, the pile that uses it, and the moves that name the pile.
        Assert.Equal(3, mContent.Built);
    }

    [Fact]
    public void A_mistake_stays_until_it_is_mended()
    {
        // Makes the height "x", which is no number.
        mContent.Put("sprites/box.svg", Box.Replace("9\" fill", "x\" ink=\"2\" fill"));
        Assert.Single(mContent.Build());
        // The file has not changed, yet its mistake must be reported again, or a second run would
        // look like a success.
        Assert.Single(mContent.Build());
        // A filter that matches nothing leaves the mistake out.
        Assert.Empty(mContent.Build(only: "nothing"));
        mContent.Put("sprites/box.svg", Box);
        Assert.Empty(mContent.Build());
        Assert.True(File.Exists(mContent.Output("sprites/box.atlas")));
    }

    [Fact]
    public void A_scene_with_an_open_tag_is_named_with_its_line_and_never_reaches_the_game()
    {
        mContent.Put("scenes/a.xml", "<scene>\n  <object>\n</scene>");
        Assert.Contains("a.xml(3): ", Assert.Single(mContent.Build()));
        Assert.False(File.Exists(mContent.Output("scenes/a.xml")));
    }
}
