namespace NightShift.Game.Tests;

/// <summary>A text that is not there, or not in every language.</summary>
public class ScriptTextTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    // The other two stand for places, not for languages.
    private static readonly Language[] sLanguages =
        [.. Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish])];

    protected override string WrongLine => """GetTranslatedText("Speech-Boxes","Nothing")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "GetTranslatedText" or "SetTextIDS" or "SetIsBlackScreenTitleText" &&
        call.Text(0) is { } pack && call.Text(1) is { } text &&
        !(Find(pack, text) is { } found && sLanguages.All(language => found.GetTranslatedText(language).Length > 0));

    private static InGameText? Find(string pack, string text)
    {
        var module = TextModule.GetInstance();
        // As a level does: what belongs to a script stands in the file of its level.
        module.LoadTextPack(pack, pack.Contains('-') ? "textdata_" + pack.Split('-')[0] : "textdata", TextPack.ETextPackType.GENERAL, true);
        return module.GetText(pack, text);
    }
}
