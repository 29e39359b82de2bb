using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Mistakes in the list of achievements and in its texts.</summary>
public class AchievementListTests
{
    /// <summary>From the icon to the right edge of the box that tells of it.</summary>
    private const float RoomForTitle = 690;

    /// <summary>From the lower edge of its picture to the inside of its frame.</summary>
    private const float Frame = 47;

    [Theory]
    [InlineData("<Logro id='B' icon='6' name_hidden='false' description_hidden='false'/>", "_B: the level has this id already")]
    [InlineData("<Logro id='D' icon='6' name_hidden='false' description_hidden='false'/>", "_D: the id must be A, B or C")]
    [InlineData("<Logro id='A' icon='Hard' name_hidden='false' description_hidden='false'/>", "_A: the icon must be a number")]
    [InlineData("<Logro id='A' icon='6' name_hidden='no'/>", "_A: name_hidden and description_hidden")]
    public void A_wrong_entry_is_one_line_and_is_left_out(string entry, string mistake)
    {
        var entries = Review.Entry("B", ELogroIcon.ItemInfluencer) + entry + Review.Entry("C", ELogroIcon.Hard);
        var fault = Assert.Single(FaultsOf(entries, "B", "C"));
        Assert.Contains($"XML/logros.xml(2): {Review.Room}{mistake}", fault);
    }

    [Theory]
    [InlineData("Title", "its title is missing")]
    [InlineData("Description", "its description is missing")]
    public void One_without_a_text_is_one_line_and_is_left_out(string text, string mistake)
    {
        using var game = new ShippedGame();
        Review.Supply(Review.Three);
        Review.Replace(Review.TextFile, $"{Review.Room}_A_{text}", "Misspelt");
        _ = new LoadedScene(Review.Room);
        Assert.Equal(["B", "C"], Review.Module.GetLevelLogrosIDs(Review.Room));
        Assert.Contains($"XML/logros.xml(2): {Review.Room}_A: {mistake}", Assert.Single(game.TakeFaults()));
    }

    [Fact]
    public void An_item_without_its_achievement_is_reported() =>
        Assert.Contains("'Letter': XML/logros.xml has no achievement 'B'", Assert.Single(FaultsOf(Review.Entry("A", ELogroIcon.Hard), "A")));

    [Theory]
    [InlineData(1024)]
    [InlineData(1280)]
    [InlineData(1920)]
    public void Every_achievement_has_a_level_an_icon_and_texts_that_fit(int width)
    {
        using var room = RoomStage.Play("rooms/Achievements", width: width);
        Mistakes.AssertNone(FindMistakes(room));
    }

    [Fact]
    public void Those_mistakes_would_be_found()
    {
        using var room = RoomStage.Play("rooms/Achievements", static () =>
        {
            Resources.Supply(LogrosModule.File, $"""
                <logros>
                  <LevelLogros level_name='Nowhere'/>
                  <LevelLogros level_name='NivellCafe'>
                    {Review.Entry("A", (ELogroIcon)11)}{Review.Entry("B", ELogroIcon.ItemBook)}{Review.Entry("C", ELogroIcon.Hard)}
                  </LevelLogros>
                </logros>
                """);
            var words = string.Concat(Enumerable.Repeat("far too long ", 20));
            Resources.Supply(Review.TextFile, $"""
                <textdata><TextPack><TextPackID>Logros</TextPackID><CutsceneOrder>0</CutsceneOrder>
                  <Text><TextID>NivellCafe_C_Title</TextID><English>{words}</English></Text>
                  <Text><TextID>NivellCafe_C_Description</TextID><English>{words}</English></Text>
                </TextPack></textdata>
                """);
            Review.SupplyTexts(["NivellCafe_A", "NivellCafe_B"]);
        });
        room.ExpectFault("not found");
        var found = string.Join('\n', FindMistakes(room));
        Assert.All(
            [
                "Nowhere has no row", "_A has no such icon", "_C: the hard version is a secret", "ItemInfluencer_Description is missing",
                "_B_Description belongs to no", "_C_Title is too long", "_C_Description is too long",
            ],
            mistake => Assert.Contains(mistake, found));
    }

    private static List<string> FaultsOf(string entries, params string[] left)
    {
        using var game = new ShippedGame();
        Review.Supply(entries);
        _ = new LoadedScene(Review.Room);
        Assert.Equal(left, Review.Module.GetLevelLogrosIDs(Review.Room));
        return game.TakeFaults();
    }

    private static IEnumerable<string> FindMistakes(RoomStage room)
    {
        var texts = TextModule.GetInstance();
        List<string> wanted = ["ItemInfluencer_Description"];
        foreach (var level in Review.Module.GetAllLevels())
        {
            if (GameManager.GetLevelChapter(level) < 0)
                yield return $"{LogrosModule.File}: {level} has no row in XML/levelinfo.xml";
            foreach (var id in Review.Module.GetLevelLogrosIDs(level))
            {
                var icon = Review.Module.GetIconLogro(level, id);
                if (!Enum.IsDefined(Enum.Parse<ELogroIcon>(icon)))
                    yield return $"{LogrosModule.File}: {level}_{id} has no such icon";
                // The card of a secret speaks of a hard version.
                if (Review.Module.IsLogroHidden(level, id) != (icon == nameof(ELogroIcon.Hard)))
                    yield return $"{LogrosModule.File}: {level}_{id}: the hard version is a secret, and nothing else";
                wanted.Add($"{level}_{id}_Title");
                if (!LogrosModule.IsItem(icon))
                    wanted.Add($"{level}_{id}_Description");
            }
        }
        var written = XDocument.Parse(Resources.ReadText(Review.TextFile)!).Descendants("TextID").Select(static id => id.Value).ToArray();
        foreach (var id in wanted.Except(written))
            yield return $"{Review.TextFile}: {id} is missing";
        foreach (var id in written.Except(wanted))
            yield return $"{Review.TextFile}: {id} belongs to no achievement";

        var box = room.Get<HudCutsceneAchievementUnlockedText>(nameof(HudCutsceneAchievementUnlockedText));
        foreach (var language in Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish]))
        {
            texts.SetSelectedLanguage(language);
            HudManager.GetInstance().ActivateHudElement(box);
            box.SetNewFont();
            foreach (var id in written.Where(id => !Fits(box, id, texts.GetText("Logros", id)!.GetTranslatedText())))
                yield return $"{Review.TextFile}: {id} is too long in {language}";
            if (!Fits(box, "_Description", texts.GetTranslatedText("Menu", "LockedAchievement")))
                yield return $"What the card of a secret says is too long in {language}";
        }
    }

    private static bool Fits(HudCutsceneAchievementUnlockedText box, string id, string text)
    {
        var zoom = CameraManager.GetInstance().mZoom;
        if (id.EndsWith("_Description", StringComparison.Ordinal))
        {
            box.SetText(text);
            var letters = box.GetComponentInChildren<DialogText>()!;
            letters.ForceFillText();
            letters.UpdateNow();
            var bottom = box.Owner.FindChild("Sprite")!.GetComponent<AtlasSprite>()!.Bounds.Min.Y + Frame * zoom;
            return letters.GetNumberOfScrolls() == 1 && letters.GetTextMesh().Bounds.Min.Y > bottom;
        }
        box.SetTitleText(text);
        return box.Owner.FindChild("TitleText")!.GetComponent<TextMesh>()!.Width <= RoomForTitle * zoom;
    }
}
