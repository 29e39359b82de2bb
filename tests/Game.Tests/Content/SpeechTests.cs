using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The speech box with the texts and fonts of the game.</summary>
public sealed class SpeechTests : IDisposable
{
    private readonly ShippedGame mGame = new();

    public SpeechTests()
    {
        TestGame.Play("rooms/Speech");
        TestGame.RunUntil(static () => Scripts.IsDialogActive() && !Box.IsDoingSizesAnimation());
        TestGame.RunSeconds(0.5f);
    }

    private static LuaModule Scripts => LuaModule.GetInstance();

    private static HudSpriteResizableXTextBox Box => Scripts.mHudCutsceneDialogsText!;

    private static DialogText Text => Box.Owner.Children[0].GetComponent<DialogText>()!;

    public void Dispose() => mGame.Dispose();

    [Fact]
    public void Texts_break_where_the_box_ends_and_lose_no_letter()
    {
        var module = TextModule.GetInstance();
        var box = Box.GetTextDialogMaxSize();
        foreach (var text in module.GetTextPackTexts("Speech-Boxes")!.Values)
        {
            foreach (var language in Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish]))
            {
                module.SetSelectedLanguage(language);
                var (mesh, written) = (Text.GetTextMesh(), text.GetTranslatedText(language));
                var pages = new DialogTypesetter(mesh, box, language).SetType(DialogMarkup.Read(written))
                    .Select(static page => string.Concat(page.Select(static run => run.StringToShow))).ToList();
                Assert.Equal(Letters(written), Letters(string.Concat(pages)));
                Assert.All(pages.SelectMany(static page => page.Split('\n')), line =>
                {
                    mesh.Text = line;
                    Assert.InRange(mesh.Bounds.Size.X, 0, box.X);
                });
            }
        }

        static string Letters(string text) => text.Replace(" ", "").Replace("\n", "");
    }

    [Theory]
    [InlineData(Language.Japanese, "足を浸せば魚は来ます。「水」を抜けば、その場でボールになりますね？")]
    [InlineData(Language.SimplifiedChinese, "您前面还有4000人。这款叫“春日草原”！当一扇门打开……")]
    [InlineData(Language.French, "Comment a-t-il su qu'il y avait quelqu'un ? Je ne peux pas travailler ici !")]
    [InlineData(Language.Russian, "Столовая — это в основном коньяк, малыш. Она на полосах — жмите красную.")]
    public void However_wide_the_box_no_sign_begins_a_line_no_number_breaks_and_no_letter_ends_alone(Language language, string text)
    {
        TextModule.GetInstance().SetSelectedLanguage(language);
        var box = Box.GetTextDialogMaxSize();
        for (var width = box.X; width > 0.4f * box.X; width -= 0.01f * box.X)
        {
            var pages = new DialogTypesetter(Text.GetTextMesh(), box with { X = width }, language).SetType(DialogMarkup.Read(text));
            var lines = string.Join('\n', pages.SelectMany(static page => page).Select(static run => run.StringToShow));
            Assert.DoesNotMatch(@"\n[？！?!。」”…—ーっょャュョ]|\d\n\d|\n[^ -~][^\w\n]*$", lines);
        }
    }

    [Fact]
    public void A_hint_shrinks_until_all_of_it_shows()
    {
        var hint = HudManager.GetInstance().GetHudElement<HudCutsceneTutorialsText>("HudCutsceneTutorialsText")!;
        HudManager.GetInstance().ActivateHudElement(hint);
        hint.SetSizeDependingOnDialogMode(DialogMode.Tutorial, false);
        hint.SetText(string.Concat(Enumerable.Repeat("Nothing stays in one piece. ", 6)) + "Enough.");
        TestGame.Run(3);
        Assert.EndsWith("Enough.", hint.GetComponentInChildren<DialogText>()!.GetTextMesh().Text);
    }

    [Fact]
    public void A_tag_sets_the_pace_of_a_single_letter_too()
    {
        Text.SetTimeBetweenCharacters(0.01f);
        Text.SetText("A{time=1}.{/time}BC");
        TestGame.RunSeconds(0.9f);
        Assert.StartsWith("A.<", Text.GetTextMesh().Text);
        TestGame.RunSeconds(0.3f);
        Assert.Equal("A.BC", Text.GetTextMesh().Text);
    }

    [Fact]
    public void Letters_in_a_window_that_was_made_narrow_are_as_small_as_in_one_that_always_was()
    {
        Screen.SetResolution(1024, 768, fullScreen: false);
        TestGame.Run(3);
        var resized = Text.GetTextMesh().CharacterSize;
        TextModule.GetInstance().SetSelectedLanguage(Language.Spanish);
        TextModule.GetInstance().SetSelectedLanguage(Language.English);
        Assert.Equal(resized, Text.GetTextMesh().CharacterSize);
    }

    [Fact]
    public void The_box_stays_whole_when_the_window_changes_its_shape()
    {
        var button = HudManager.GetInstance().GetHudElement("HudSkipCutscene")!.GetRenderer()!;
        foreach (var (width, height) in new[] { (2560, 1080), (1024, 768), (1920, 1080), (1920, 1017) })
        {
            Screen.SetResolution(width, height, fullScreen: false);
            TestGame.Run(3);
            var (left, right) = (Half("Sprite"), Half("SpriteCopy"));
            Assert.True(right.Max.X < button.Bounds.Center.X, $"at {width} x {height} it lies under the button");
            Assert.True(left.Max.X >= right.Min.X, $"at {width} x {height} a gap of {right.Min.X - left.Max.X:0}");
            Assert.InRange(Text.GetTextMesh().Bounds.Max.X, left.Min.X, right.Max.X);
        }

        static Bounds Half(string name) => Box.Owner.FindChild(name)!.GetComponent<AtlasSprite>()!.Bounds;
    }

    // Its box must not have to grow: it would wait for the button to go.
    [Fact]
    public void What_is_said_without_a_face_shows_beside_the_button_too()
    {
        Screen.SetResolution(2160, 1080, fullScreen: false);
        while (Scripts.mCurrentTextID != "Faceless")
            TapSkip();
        TestGame.RunSeconds(1);
        Assert.True(Text.GetTextMesh().Enabled);
    }

    [Fact]
    public void A_tap_on_the_button_turns_the_page_then_goes_on()
    {
        Assert.Equal("Hello", Scripts.mCurrentTextID);
        TapSkip();
        Assert.Equal("Pages", Scripts.mCurrentTextID);
        Assert.Equal(0, Text.GetCurrentScrollIndex());
        for (var page = 1; page < Text.GetNumberOfScrolls(); page++)
        {
            TapSkip();
            Assert.Equal(("Pages", page), (Scripts.mCurrentTextID, Text.GetCurrentScrollIndex()));
        }
        TapSkip();
        Assert.Equal("Faceless", Scripts.mCurrentTextID);
    }

    [Fact]
    public void Whoever_turns_pages_waits_behind_the_last_one_no_longer_than_others()
    {
        TapSkip();
        Box.SetText(string.Concat(Enumerable.Repeat("We all heard what the coffee machine thinks of you. ", 8)));
        Box.SetTotalTimeToWriteText(9);
        TestGame.Run(3);
        var last = Text.GetNumberOfScrolls() - 1;
        Assert.InRange(last, 2, 9);
        while (Text.GetCurrentScrollIndex() < last)
            TapSkip();
        // Its own time, and the two seconds that the script leaves behind it.
        TestGame.RunSeconds(9 * Text.GetCurrentScrollPercOutOfTotal() + 1.5f);
        Assert.Equal("Pages", Scripts.mCurrentTextID);
        TestGame.RunSeconds(0.6f);
        Assert.Equal("Faceless", Scripts.mCurrentTextID);
    }

    /// <summary>With a finger, as soon as the button takes it.</summary>
    private static void TapSkip()
    {
        TestGame.RunSeconds(0.4f);
        var hud = HudManager.GetInstance();
        var place = hud.HudToScreen(hud.GetHudElement("HudSkipCutscene")!.quad.center);
        Input.PressFinger(0, place);
        TestGame.Run(3);
        Input.ReleaseFinger(0, place);
        TestGame.Run(6);
    }
}
