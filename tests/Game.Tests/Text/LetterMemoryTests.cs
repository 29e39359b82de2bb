using NightShift.Engine;

namespace NightShift.Game.Tests;

public class LetterMemoryTests
{
    [Fact]
    public void A_language_that_was_left_keeps_no_letters()
    {
        using var menu = new MenuStage();
        var english = BytesIn(Language.English);
        foreach (var language in new[] { Language.Japanese, Language.Korean, Language.SimplifiedChinese })
            Assert.True(BytesIn(language) > english, $"{language} takes no more than English");
        Assert.InRange(BytesIn(Language.English), 1, english);

        long BytesIn(Language language)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            menu.Open("Menu");
            return Font.BytesOfLetters;
        }
    }
}
