namespace NightShift.Content.Tests;

public sealed class FontTests : IDisposable
{
    private readonly ContentFixture mContent = new();

    public void Dispose() => mContent.Dispose();

    [Fact]
    public void A_font_is_shipped_with_its_licence_or_not_at_all()
    {
        mContent.Put("fonts/fonts.txt", "Round.ttf round bold/Round.ttf");
        mContent.Put("fonts/node_modules/round/bold/Round.ttf", "letters");
        Assert.Contains("no 'LICENSE_FONT' in the installed package 'round'", Assert.Throws<ContentError>(() => mContent.Build()).ToString());

        mContent.Put("fonts/node_modules/round/LICENSE_FONT", "Keep this notice");
        Assert.Empty(mContent.Build());
        Assert.Equal("letters", File.ReadAllText(mContent.Output("fonts/Round.ttf")));
        Assert.Equal("Keep this notice", File.ReadAllText(mContent.Output("fonts/Round.LICENSE.txt")));
    }

    [Theory]
    [InlineData("round", "1.1.0", true)]
    [InlineData("round", "1.0.0", false)]
    [InlineData("square", "1.1.0", false)]
    public void Packages_count_as_installed_only_as_the_lock_file_has_them(string package, string version, bool isInstalled)
    {
        string lockFile = mContent.Put("fonts/package-lock.json", """{ "packages": { "": {}, "node_modules/round": { "version": "1.1.0" } } }""");
        mContent.Put($"fonts/node_modules/{package}/package.json", $$"""{ "version": "{{version}}" }""");
        Assert.Equal(isInstalled, FontPackages.AreInstalled(lockFile));
    }
}
