namespace NightShift.Game.Tests;

public sealed class CameraMessageTests : IDisposable
{
    private const float Height = 500;
    private readonly MenuStage mStage = new();

    public void Dispose() => mStage.Dispose();

    private bool Shows(string text) => mStage.Play.Texts.Contains(text);

    [Fact]
    public void A_caption_waits_writes_itself_in_capitals_and_goes()
    {
        MenuStage.Game.AddCameraMessageForceText("Día\n\t1\\n", 0.5f, 1, "BottomLeft", Height, false);
        mStage.Play.Play(0.4f);
        Assert.False(Shows("DÍA1"));
        mStage.Play.Play(0.3f);
        Assert.True(Shows("DÍA1"));
        mStage.Play.Play(1);
        Assert.False(Shows("DÍA1"));
    }

    [Fact]
    public void Captions_are_deleted_by_their_height_or_their_text()
    {
        MenuStage.Game.AddCameraMessageForceText("High", 0, 9, "TopLeft", Height, false);
        MenuStage.Game.AddCameraMessageForceText("Beside", 0, 9, "BottomRight", Height, false);
        MenuStage.Game.AddCameraMessage("Quit", 0, 9, "Center", 0, true);
        mStage.Play.Play(1);
        Assert.True(Shows("HIGH") && Shows("BESIDE") && Shows("GO HOME"));

        MenuStage.Game.DeleteCameraMessage(Height);
        Assert.True(!Shows("HIGH") && !Shows("BESIDE") && Shows("GO HOME"));
        MenuStage.Game.DeleteCameraMessage("Quit");
        Assert.False(Shows("GO HOME"));
    }

    [Fact]
    public void A_caption_too_many_is_dropped_and_a_free_place_is_used_again()
    {
        for (var i = 0; i < 20; i++)
            MenuStage.Game.AddCameraMessageForceText($"N{i}", 0, 2, "TopLeft", 100 + i * 30, false);
        mStage.Play.Play(0.2f);
        Assert.False(Shows("N19"));
        mStage.Play.Play(3);
        MenuStage.Game.AddCameraMessageForceText("Next", 0, 2, "TopLeft", Height, false);
        mStage.Play.Play(0.2f);
        Assert.True(Shows("NEXT"));
    }

    [Theory]
    [InlineData(Language.French, "FIN DE SERVICE", null)]
    [InlineData(Language.Russian, "GO HOME", "Домой")]
    public void Who_reads_other_letters_gets_a_subtitle(Language language, string caption, string? subtitle)
    {
        TextModule.GetInstance().SetSelectedLanguage(language);
        // The buttons say the same.
        MenuStage.Hud.DeactivateHudElement("ButtonQuit");
        MenuStage.Game.DeleteAllCameraMessages();
        MenuStage.Game.AddCameraMessage("Quit", 0, 9, "TopLeft", Height, false);
        mStage.Play.Play(1);
        Assert.True(Shows(caption));
        Assert.Equal(subtitle is not null, Shows(subtitle ?? "Fin de service"));
    }

    [Fact]
    public void The_clock_of_the_menu_never_stops_and_hides_when_asked()
    {
        var date = new GameStateMainMenu().GetDate();
        Assert.Equal(MenuStage.Save.GetStartDate().Year + 6000, int.Parse(date.Split(' ')[0].Split('/')[2]));
        for (var frame = 0; frame < 150; frame++)
        {
            mStage.Play.Step();
            Assert.Single(mStage.Play.Texts, text => text.Contains(date.Split(' ')[0]));
        }
        MenuStage.Game.HideTimeMessage();
        mStage.Play.Play(1.5f);
        Assert.DoesNotContain(mStage.Play.Texts, text => text.Contains(date.Split(' ')[0]));
        MenuStage.Game.ShowTimeMessage();
        mStage.Play.Play(1.5f);
        Assert.Single(mStage.Play.Texts, text => text.Contains(date.Split(' ')[0]));
    }
}
