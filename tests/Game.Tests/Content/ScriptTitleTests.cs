namespace NightShift.Game.Tests;

/// <summary>A chapter's title that the card has no letters or no room for.</summary>
public class ScriptTitleTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """SetIsBlackScreenTitleText("Speech-Boxes","Hello")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name == "SetIsBlackScreenTitleText" && call.Text(0) is { } pack && call.Text(1) is { } id
        && ScriptTextTests.Find(pack, id) is { } title
        && Enum.GetValues<Language>().Any(language => !HudSubtitle.IsNeeded(language) && !HudChapterTitle.CanShow(title.GetTranslatedText(language)));
}
