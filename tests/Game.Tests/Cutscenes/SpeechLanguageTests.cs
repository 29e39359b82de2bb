using NightShift.Engine;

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

    [Theory]
    [InlineData(2560, "It is on")]
    [InlineData(1920, "It is on")]
    [InlineData(1920, "thinks of you")]
    public void A_smaller_window_keeps_the_page(int width, string read)
    {
        using var room = RoomStage.Play("rooms/Speech", static () => { }, width, 1080);
        bool IsRead() => room.Frames.Texts.Any(text => text.ReplaceLineEndings(" ").Contains(read));
        room.Until(IsRead, read);
        Screen.SetResolution(640, 480, fullScreen: false);
        room.Wait(0.5f);
        Assert.True(IsRead(), string.Join('\n', room.Frames.Texts));
    }

    [Theory]
    [InlineData("language", "Arbeitszeit: 00:00.")]
    [InlineData("window", "Hours worked: 00:00.")]
    public void The_players_numbers_stay_in_a_text_that_is_shown_again(string changed, string expected)
    {
        using var room = RoomStage.Play("NivellRun2");
        bool IsRead(string words) => room.Frames.Texts.Any(text => text.ReplaceLineEndings(" ").Contains(words));
        LuaModule.GetInstance().StartLUA("NivellRun2-Payslip");
        room.Until(() => IsRead("Hours worked: 00:00."), "the payslip");
        if (changed == "language")
            TextModule.GetInstance().SetSelectedLanguage(Language.Deutsch);
        else
            Screen.SetResolution(960, 720, fullScreen: false);
        room.Wait(0.2f);
        Assert.True(IsRead(expected), string.Join('\n', room.Frames.Texts));
    }
}
