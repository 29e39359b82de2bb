namespace NightShift.Game.Tests;

/// <summary>A text that is not there.</summary>
public class ScriptTextTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """GetTranslatedText("Speech-Boxes","Nothing")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "GetTranslatedText" or "SetTextIDS" or "SetIsBlackScreenTitleText" &&
        call.Text(0) is { } pack && call.Text(1) is { } text && Find(pack, text) is null;

    internal static InGameText? Find(string pack, string text)
    {
        var module = TextModule.GetInstance();
        // As a level does: what belongs to a script stands in the file of its level.
        module.LoadTextPack(pack, pack.Contains('-') ? "textdata_" + pack.Split('-')[0] : "textdata", TextPack.ETextPackType.GENERAL, true);
        return module.GetText(pack, text);
    }
}
