using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What is said in the story can be read to its end, in every language, by a player who touches nothing.</summary>
public sealed class ScriptPageTests
{
    private const string Timing = "GetDialog():SetTotalTimeToWriteText";

    [Fact]
    public void A_line_fits_the_box_or_turns_its_own_pages() => Mistakes.AssertNone(FindTooLong("Nivell*"));

    [Fact]
    public void A_line_that_does_neither_would_be_found() => Assert.Contains(FindTooLong("Speech-Boxes*", Timing), static line => line.Contains("Pages"));

    // A second line would cover the English title above it.
    [Fact]
    public void The_subtitle_of_a_card_takes_one_line()
    {
        List<InGameText> cards;
        using (new MenuStage())
        {
            cards = Directory.GetFiles(Resources.PathOf("scripts"), "Nivell*")
                .Select(static file => File.ReadAllText(file).Split("SetIsBlackScreenTitleText(\"").ElementAtOrDefault(1)?.Split('"'))
                .OfType<string[]>().Select(static words => ScriptTextTests.Find(words[0], words[2])!).ToList();
        }
        Assert.NotEmpty(cards);
        foreach (var language in TextTests.Spoken.Where(HudSubtitle.IsNeeded))
            Assert.DoesNotContain(cards.Select(card => card.GetTranslatedText(language)), title => Subtitle(title, language).Wraps);
        Assert.True(Subtitle("Ночь 1: Получить подпись, печать и ещё одну подпись на табеле", Language.Russian).Wraps);
    }

    // Each of these screens has another zoom.
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(3440, 1440)]
    [InlineData(1680, 720)]
    public void A_subtitle_is_as_large_on_every_wide_screen(int width, int height)
    {
        const string Title = "Ночь 1: Получить подпись";
        var shown = Subtitle(Title, Language.Russian, width, height);
        Assert.False(shown.Wraps);
        Assert.Equal(Subtitle(Title, Language.Russian, 1280, 720).Width, shown.Width, 0.01f);
    }

    /// <summary>
    /// Shows it on the card of the first night; its width is in heights of the screen. Without a window 1280 pixels
    /// pass for a tablet, whose camera is closer than a monitor's.
    /// </summary>
    private static (bool Wraps, float Width) Subtitle(string title, Language language, int width = 1920, int height = 1080)
    {
        using var room = RoomStage.Play("NivellAigua7Simple", () =>
        {
            const string File = "XML/textdata/textdata_NivellAigua7Simple.xml";
            Review.Replace("templates/Managers/GameManager.xml", "DefaultLanguage=\"English\"", $"DefaultLanguage='{language}'");
            Resources.Supply(File, Regex.Replace(Resources.ReadText(File)!, $"(?s)(>Card<.*?<{language}>)[^<]*", $"${{1}}{title}"));
        }, width, height);
        var box = room.Get<HudCutsceneBlackScreenTitleText>(nameof(HudCutsceneBlackScreenTitleText));
        var text = box.Owner.FindChild("Text")!.GetComponent<DialogText>()!;
        var mesh = text.GetTextMesh();
        room.Until(() => mesh.Text.StartsWith(title[..2], StringComparison.Ordinal), "the subtitle");
        room.Wait(0.5f);
        return (text.GetNumberOfLines() > 1, mesh.Bounds.Size.X / (2 * Camera.Main!.OrthographicSize));
    }

    private static List<string> FindTooLong(string scripts, string? ignored = null)
    {
        using var game = new ShippedGame();
        // The box is narrowest here, beside a face and the skip button.
        Screen.SetResolution(1024, 768, fullScreen: false);
        TestGame.Play("rooms/Speech");
        TestGame.RunUntil(static () => LuaModule.GetInstance().IsDialogActive());
        TestGame.RunSeconds(2);
        var box = LuaModule.GetInstance().mHudCutsceneDialogsText!;
        var mesh = box.Owner.Children[0].GetComponent<DialogText>()!.GetTextMesh();
        var lines = Directory.GetFiles(Resources.PathOf("scripts"), scripts).SelectMany(file => UntimedLinesOf(file, ignored)).ToList();
        List<string> found = [];
        foreach (var language in TextTests.Spoken)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            box.SetNewFont();
            found.AddRange(
                from line in lines
                let written = ScriptTextTests.Find(line.Pack, line.Id)?.GetTranslatedText(language) ?? ""
                where new DialogTypesetter(mesh, box.GetTextDialogMaxSize(), language).SetType(DialogMarkup.Read(written)).Count() > 1
                select $"scripts/{line.Pack}: '{line.Id}' has more than one page in {language}, and no {Timing}");
        }
        return found;
    }

    /// <summary>Those with a face: cards, captions and credits have boxes of their own.</summary>
    private static IEnumerable<(string Pack, string Id)> UntimedLinesOf(string file, string? ignored) =>
        from beat in File.ReadAllText(file).Replace(ignored ?? "\0", "").Split("CreateDialog()")
        where beat.Contains("SetPicture(") && !beat.Contains(Timing)
        let words = beat.Split("GetTranslatedText(\"").ElementAtOrDefault(1)?.Split('"')
        where words is not null
        select (words[0], words[2]);
}
