namespace NightShift.Engine.Tests;

public class ResourcesTests
{
    [Theory]
    [InlineData("XML/words.xml", true)]
    [InlineData("XML/../XML/words.xml", true)]
    [InlineData("../secret.txt", false)]
    [InlineData("XML/..\\..\\secret.txt", false)]
    [InlineData("/etc/hosts", false)]
    [InlineData("XML/words.xml\0", false)]
    public void Only_files_of_the_content_can_be_read(string path, bool isThere)
    {
        using var content = new TestContent();
        File.WriteAllText(Path.Combine(Resources.Root, "secret.txt"), "secret");
        Resources.Root = Path.Combine(Resources.Root, "content");
        content.Add("XML/words.xml", "words");
        Assert.Equal(isThere ? "words" : null, Resources.ReadText(path));
    }

    [Theory]
    [InlineData("<scene><object/></scene>", false)]
    [InlineData("<scene><object/></sce", true)]
    [InlineData("", true)]
    public void A_file_that_is_cut_off_is_named(string text, bool isDamaged)
    {
        using var content = new TestContent();
        content.Add("XML/words.xml", "<words/>");
        content.Add("scenes/Menu.xml", text);
        Assert.Equal(isDamaged, Resources.FindDamage()?.StartsWith("scenes/Menu.xml: ", StringComparison.Ordinal) == true);
    }
}
