namespace NightShift.Game.Tests;

public class TextModuleTests
{
    private const string Packs = """
        <textdata>
          <TextPack><TextPackID>Menu</TextPackID>
            <Text><TextID>Quit</TextID><Mesh></Mesh><AdditionalInfo0>Grito</AdditionalInfo0><English>Hall</English><Spanish>Fuera &amp; dentro</Spanish></Text>
          </TextPack>
          <TextPack><TextPackID>Hall</TextPackID><CutsceneOrder>3</CutsceneOrder>
            <Text><TextID>A</TextID><Spanish>Sala</Spanish></Text>
            <Text><TextID>A</TextID><Spanish>Gran sala</Spanish></Text>
          </TextPack>
        </textdata>
        """;

    [Fact]
    public void Packs_are_found_by_their_id_and_texts_by_language()
    {
        using var game = new TestGame();
        game.Add("XML/textdata/textdata.xml", Packs);
        var module = new TextModule { mSelectedLanguage = Language.Spanish };
        Assert.True(module.LoadTextPack("Hall", "textdata", TextPack.ETextPackType.LEVEL, true));
        Assert.True(module.LoadTextPack("Menu", "textdata", TextPack.ETextPackType.GENERAL, true));
        Assert.False(module.LoadTextPack("Cellar", "textdata", TextPack.ETextPackType.GENERAL, true));
        Assert.False(module.LoadTextPack("Menu2", "nowhere", TextPack.ETextPackType.GENERAL, true));

        Assert.Equal("Gran sala", module.GetTranslatedText("Hall", "A", Language.Spanish));
        Assert.Equal("Fuera & dentro", module.GetTranslatedText("Menu", "Quit", Language.Spanish));
        Assert.Equal("", module.GetTranslatedText("Hall", "A", Language.English));
        Assert.Equal(TextModule.MissingText, module.GetTranslatedText("Hall", "B"));
        Assert.Equal(TextModule.MissingPack, module.GetTranslatedText("Cellar", "A"));
        Assert.Equal(TextModule.MissingPack, module.GetTranslatedText("Cellar", "A"));
        Assert.Equal(2, game.Lines.Count);
        Assert.Equal((3, 2), (module.GetTextPack("Hall")!.GetCutsceneOrderInsideLevel(), module.GetTextPack("Hall")!.GetCount()));
        Assert.Equal(AdditionalTextInfo.Grito, module.GetText("Menu", "Quit")!.GetAdditionalTextInfo(0));
    }

    [Theory]
    [InlineData(Language.French, "1er mars", "2 mars")]
    [InlineData(Language.Italian, "1º marzo", "2 marzo")]
    [InlineData(Language.Deutsch, "1 März", "2 März")]
    [InlineData(Language.SimplifiedChinese, "1 3月", "2 3月")]
    public void A_date_is_written_as_its_language_does(Language language, string first, string second)
    {
        var march = TextModule.GetLanguageCulture(language).DateTimeFormat.GetMonthName(3);
        Assert.Equal((first, second), ($"{TextModule.WriteDay(language, 1)} {march}", $"{TextModule.WriteDay(language, 2)} {march}"));
    }

    [Theory]
    [InlineData("<textdata><TextPack><TextPackID>P</TextPackID><Text><TextID>A</TextID><English>Hi</Eng")]
    [InlineData("<textdata><TextPack><TextPackID>P</TextPackID><Text><TextID>A</TextID><Klingon>nuqneH</Klingon></Text></TextPack></textdata>")]
    [InlineData("<textdata><TextPack><TextPackID>P</TextPackID><Text><English>Hi</English></Text></TextPack></textdata>")]
    [InlineData("<textdata><TextPack><TextPackID>P</TextPackID><CutsceneOrder>first</CutsceneOrder></TextPack></textdata>")]
    [InlineData("<textdata><TextPack><TextPackID>P</TextPackID><CutsceneOrder>99999999999</CutsceneOrder></TextPack></textdata>")]
    public void A_broken_file_is_one_line_in_the_log(string content)
    {
        using var game = new TestGame();
        game.Add("XML/textdata/broken.xml", content);
        Assert.False(new TextModule().LoadTextPack("P", "broken", TextPack.ETextPackType.GENERAL, true));
        Assert.Single(game.Lines);
    }

    [Fact]
    public void What_the_authors_tools_write_can_be_read()
    {
        using var game = new TestGame();
        var module = new TextModule();
        var text = new InGameText("Hello");
        text.SetTranslation(Language.French, "Salut <toi> & moi\nbis");
        text.SetDialogMesh("Big");
        module.SaveTextPack("One", "made", [text, new InGameText("Silent")], 4);
        module.SaveTextPack("Two", "made", [text], 0);
        Assert.False(module.DeleteTextPack("Two", "made"));

        Assert.True(module.LoadTextPack("One", "made", TextPack.ETextPackType.CUTSCENE, true));
        text.SetTranslation(Language.French, "Coucou");
        module.SaveText("One", "made", text, false);
        Assert.Equal("Coucou", module.GetTranslatedText("One", "Hello", Language.French));
        Assert.Equal(1, module.GetTextPack("One")!.GetCount());

        module.SaveTextPack("One", "made", [new InGameText("Silent")], 4);
        Assert.True(module.DeleteTextPack("One", "made"));
    }

    [Theory]
    [InlineData("", 0)]
    [InlineData("two  words ", 2)]
    [InlineData("{b}word", 1)]
    [InlineData("word {big red} word", 3)]
    [InlineData("word {never closed", 1)]
    [InlineData("one\r\ntwo", 2)]
    public void Words_are_counted_without_markup(string text, int words)
    {
        var record = new InGameText("A");
        record.SetTranslation(Language.English, text);
        Assert.Equal((words, -1), (record.GetWordCount(Language.English), record.GetWordCount(Language.Polish)));
    }
}
