using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>
/// What many scenes share: templates, texts, lists. A mistake there would fail the tests of them all, so <c>./test</c>
/// runs this first, and plays no scene before it is mended.
/// </summary>
public sealed class CommonContentTests
{
    [Fact]
    public void What_scenes_share_has_no_mistake() => Mistakes.AssertNone(FindMistakes());

    [Theory]
    [InlineData("templates/Devices/Terminal.xml", "Sounds/Fx", "Sounds/Fy")]
    [InlineData("XML/dmainfo_VERMIS.xml", "<elementtype>", "<elementtype>un")]
    public void One_mistake_is_one_line_with_its_file(string file, string right, string wrong)
    {
        var text = Resources.ReadText(file)!;
        var at = text.IndexOf(right, StringComparison.Ordinal);
        Assert.StartsWith(file, Assert.Single(FindMistakes(() => Resources.Supply(file, text[..at] + wrong + text[(at + right.Length)..]))));
    }

    private static IEnumerable<string> FindMistakes(Action? supply = null)
    {
        Action[] uses = [BuildTemplates, static () => LoadedScene.Small("").Play.Play(1), static () => new LoadedScene("Menu").Play.Play(1)];
        return uses.SelectMany(use =>
        {
            using var game = new ShippedGame();
            supply?.Invoke();
            use();
            return game.TakeFaults();
        }).Distinct();
    }

    private static void BuildTemplates()
    {
        // Asleep, for most need a level around them to wake up in.
        var shelf = new SceneObject("Shelf");
        shelf.SetActive(false);
        foreach (var name in ContentFiles.NamesIn("templates"))
            Resources.LoadTemplate(name)!.Create(parent: shelf);
    }
}
