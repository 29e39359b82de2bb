namespace NightShift.Game.Tests;

public sealed class SpeechLanguageTests
{
    [Theory]
    [InlineData("It is on", "Está encendido")]
    [InlineData("thinks of you", "piensa de ti")]
    public void A_change_of_language_keeps_the_page(string read, string expected)
    {
        using var room = RoomStage.Play("rooms/Speech");
        Until(read);
        TextModule.GetInstance().SetSelectedLanguage(Language.Spanish);
        Until(expected, 0.5f);

        void Until(string words, float seconds = 30) =>
            room.Until(() => room.Frames.Texts.Any(text => text.ReplaceLineEndings(" ").Contains(words)), words, seconds);
    }
}
