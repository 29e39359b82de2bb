using System.Text.RegularExpressions;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What players read is there, in every language and in its own letters.</summary>
public sealed class TextTests : IDisposable
{
    internal static readonly Language[] Spoken = [.. Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish])];

    private readonly TextModule mModule = new();
    private readonly List<(string Pack, InGameText Text)> mTexts = [];

    public TextTests()
    {
        GameSetup.Forget();
        foreach (var file in Directory.GetFiles(Resources.PathOf("XML/textdata"), "*.xml"))
        {
            foreach (var pack in XDocument.Load(file).Descendants("TextPackID").Select(static id => id.Value))
            {
                Assert.True(mModule.LoadTextPack(pack, Path.GetFileNameWithoutExtension(file), TextPack.ETextPackType.GENERAL, true), $"{file}: {pack}");
                mTexts.AddRange(mModule.GetTextPackTexts(pack)!.Values.Select(text => (pack, text)));
            }
        }
    }

    public void Dispose()
    {
        GameSetup.Forget();
    }

    [Fact]
    public void Every_text_speaks_all_languages() => Mistakes.AssertNone(
        from text in mTexts
        from language in Spoken
        where string.IsNullOrWhiteSpace(text.Text.GetTranslatedText(language))
        select $"{text.Pack}: {text.Text.GetID()}: {language}");

    // A word or two may be the same in two languages; a sentence is not.
    [Fact]
    public void No_english_stands_in_for_another_language() => Mistakes.AssertNone(
        from text in mTexts
        let english = text.Text.GetTranslatedText(Language.English)
        where english.Split(' ').Count(static word => word.Any(char.IsLower)) > 3
        from language in Spoken
        where language != Language.English && text.Text.GetTranslatedText(language) == english
        select $"{text.Pack}: {text.Text.GetID()}: {language}");

    [Fact]
    public void Tags_are_closed_and_every_language_has_the_same_numbers_filled_in() => Mistakes.AssertNone(
        from text in mTexts
        from language in Spoken
        where !HasSoundMarkup(text.Text.GetTranslatedText(language), text.Text.GetTranslatedText(Language.English))
        select $"{text.Pack}: {text.Text.GetID()}: {language}");

    [Theory]
    [InlineData("{color=red}{time=0.2}NO{/time}{/color} {(InternDeaths)}", true)]
    [InlineData("NO{f}{/f}and no {(InternDeaths)}", true)]
    [InlineData("NO{f}and no{/f} {(InternDeaths)}", false)]
    [InlineData("{color=red}NO {(InternDeaths)}", false)]
    [InlineData("{color=red}NO{/time} {(InternDeaths)}", false)]
    [InlineData("{colour=red}NO{/colour} {(InternDeaths)}", false)]
    [InlineData("{(InternDeath)}", false)]
    [InlineData("NO", false)]
    public void Broken_markup_would_be_found(string text, bool isSound) => Assert.Equal(isSound, HasSoundMarkup(text, "{(InternDeaths)}"));

    private static bool HasSoundMarkup(string text, string english)
    {
        const string Number = @"\{(\d|\(\w+\))\}";
        const string Innermost = @"\{(color|time)(=[^{}]+)?\}[^{}]*\{/\1\}";
        // A page turns after what its tag encloses, so that has to be nothing.
        var rest = Regex.Replace(text.Replace("{f}{/f}", ""), Number, "");
        while (Regex.IsMatch(rest, Innermost))
            rest = Regex.Replace(rest, Innermost, "");
        return rest.IndexOfAny(['{', '}']) < 0 && NumbersIn(text).SequenceEqual(NumbersIn(english));

        static IEnumerable<string> NumbersIn(string words) => Regex.Matches(words, Number).Select(static tag => tag.Value).Order();
    }

    [Fact]
    public void Every_language_has_a_font_with_its_letters()
    {
        var fonts = Spoken.ToDictionary(static language => language, FontOf);
        Assert.DoesNotContain(null, fonts.Values);
        // The name of a language is written in its own letters.
        Mistakes.AssertNone(
            from text in mTexts
            from language in Spoken
            let font = fonts[GetEnumValue.TryParse<Language>(text.Text.GetID(), out var named) ? named : language]!
            let missing = text.Text.GetTranslatedText(language).EnumerateRunes().Where(rune => rune.Value != '\n' && !font.Has(rune.Value))
            where missing.Any()
            select $"{text.Pack}: {text.Text.GetID()}: {language}: {string.Concat(missing)}");
        Mistakes.AssertNone(
            from language in Spoken
            from month in TextModule.GetLanguageCulture(language).DateTimeFormat.MonthNames
            where !month.All(letter => fonts[language]!.Has(letter))
            select month);
    }

    private static Font? FontOf(Language language) =>
        Resources.LoadTemplate($"Language/Font-{language}")?.Create().GetComponent<FontGetter>()?.font;

    [Fact]
    public void Every_text_that_is_shown_is_there()
    {
        var templates = Resources.PathOf("templates");
        var shown = Directory.GetFiles(templates, "*.xml", SearchOption.AllDirectories)
            .Where(static file => File.ReadAllText(file).Contains("textID=", StringComparison.Ordinal))
            .SelectMany(file => TextsOf(Path.ChangeExtension(Path.GetRelativePath(templates, file), null).Replace('\\', '/')))
            .Concat(Directory.GetFiles(Resources.PathOf("scenes"), "*.xml", SearchOption.AllDirectories).SelectMany(SignsOf))
            .ToArray();
        Assert.NotEmpty(shown);
        Mistakes.AssertNone(from text in shown where mModule.GetText(text.Pack, text.Id) is null select $"{text.Where}: {text.Pack}: {text.Id}");
    }

    private static IEnumerable<(string Where, string Pack, string Id)> TextsOf(string template)
    {
        var made = Resources.LoadTemplate(template)!.Create();
        var texts = made.GetComponentsInChildren<HudText>(includeInactive: true)
            .Where(static text => text.textID != "")
            .Select(text => (template, text.textPack, text.textID)).ToArray();
        made.Destroy();
        return texts;
    }

    // They read the texts of their level.
    private static IEnumerable<(string Where, string Pack, string Id)> SignsOf(string scene) =>
        XDocument.Load(scene).Descendants(nameof(TextDisplay)).Attributes("textID")
            .Select(id => (scene, Path.GetFileNameWithoutExtension(scene), id.Value));
}
