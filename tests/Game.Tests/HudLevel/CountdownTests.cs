using NightShift.Engine;

namespace NightShift.Game.Tests;

public class CountdownTests
{
    private static LuaModule Scripts => LuaModule.GetInstance();

    [Fact]
    public void It_rounds_up_rests_when_paused_and_stays_at_zero()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        Scripts.SetCountdown(60.9f);
        room.Do("""wait 0.5; expect the screen reads "01:01"; wait 0.5; expect the screen reads "01:00" """);
        Scripts.PauseCountdown();
        room.Do("""expect the screen reads "01:00" for 3""");
        Scripts.ResumeCountdown();
        room.Do("""wait 1; expect the screen reads "00:59" and not script HasFinishedCountdown()""");
        room.Do("""wait 59; expect the screen reads "00:00" and script HasFinishedCountdown() for 2""");
    }

    [Fact]
    public void It_goes_on_after_a_death_and_after_the_pause_menu()
    {
        using var room = RoomStage.Play("rooms/Props");
        room.Do("walk 4,1; wait 2");
        room.Reset();
        room.Do("""until the screen reads "00:06" within 4""");
        room.Do("""press HudPause; wait 3; press HudPauseButtonContinue; until the screen reads "00:05" within 2""");
    }

    [Fact]
    public void It_does_not_blink_when_it_comes_back_after_a_restart()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        Scripts.SetCountdown(60);
        room.Wait(1);
        Scripts.DisableCountdown();
        room.Until(() => !HudManager.GetInstance().IsHudElementActive("HudCountdown"), "it has gone");
        room.Reset();
        Scripts.SetCountdown(60);
        room.Do("""wait 1.5; expect the screen reads "00:5" for 3""");
    }

    [Fact]
    public void Whoever_starts_over_in_Payroll_sees_nothing_of_the_last_minute()
    {
        using var room = RoomStage.Play("NivellPayroll");
        room.Do("""until the screen reads "00:58" """);
        room.Manager.DoGameAction(EGameAction.ResetLevel);
        room.Until(room.Manager.IsDoingFadeToGame, "the picture comes back");
        room.Wait(0.1f);
        room.Do("""expect the screen reads "01:00" for 1""");
    }

    [Fact]
    public void Its_letters_shrink_with_the_window_as_after_the_next_death()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        Scripts.SetCountdown(60);
        Screen.SetResolution(1024, 768, fullScreen: false);
        room.Wait(0.5f);
        var resized = SizeOfLetters();
        room.Reset();
        Assert.Equal(SizeOfLetters(), resized);

        static float SizeOfLetters() => HudManager.GetInstance().GetHudElement("HudCountdown")!.GetComponentInChildren<DialogText>()!.GetTextMesh().CharacterSize;
    }

    [Fact]
    public void It_stands_beside_its_clock_in_every_language()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        Scripts.SetCountdown(60);
        room.Wait(0.5f);
        var clock = HudManager.GetInstance().GetHudElement("HudCountdown")!;
        foreach (var language in TextTests.Spoken)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            room.Frames.Step(2);
            var share = clock.GetComponentInChildren<TextMesh>()!.Bounds.Size.X / clock.GetComponentInChildren<AtlasSprite>()!.Bounds.Size.X;
            Assert.True(share < 0.6f, $"in {language} it takes {share:0.00} of the box");
        }
    }
}
