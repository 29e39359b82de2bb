using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class HelpScreenTests
{
    private const string Room = "rooms/GamepadHelp";

    [Theory]
    [InlineData(GameState.SwitchControlTV, false)]
    [InlineData(GameState.SwitchControlTV, true)]
    [InlineData(GameState.SwitchRemoveJoycons, false)]
    [InlineData(GameState.SwitchRemoveJoycons, true)]
    public void The_level_waits_and_is_left_as_it_was_even_if_the_controller_changes(GameState screen, bool isPaused)
    {
        using var room = RoomStage.Play(Room);
        if (isPaused)
            room.Do("press HudPause");
        var below = room.Manager.GetCurrentGameState();
        room.Manager.SetGameState(screen);
        room.Wait(0.5f);
        room.Manager.SetIsProController(true);
        room.Wait(0.5f);
        Assert.True(room.Manager.IsGamePaused());
        Assert.Equal(!isPaused, HudManager.GetInstance().IsHudElementActive("HudBackgroundSideLeftMainMenu"));

        room.Do("press SwitchElementsMark");
        Assert.Equal((below, isPaused), (room.Manager.GetCurrentGameState(), room.Manager.IsGamePaused()));
        room.Do(isPaused ? "press HudPauseButtonContinue; walk 4,1" : "walk 4,1");
        room.Do("press HudPause; until HudPauseButtonContinue is on the screen within 1");
    }

    [Fact]
    public void A_screen_that_is_not_stacked_goes_back_to_the_level_too()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.mGameStateModule.SetSwitchStatesAreStacked(false);
        room.Do("press Halves; wait 0.5; press SwitchElementsMark; walk 4,1; expect HudPause is on the screen");
    }

    [Fact]
    public void Nobody_at_a_desk_is_asked_to_aim()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.SetGameState(GameState.SwitchCenterCursor);
        room.Frames.Step();
        Assert.Equal(GameState.Playing, room.Manager.GetCurrentGameState());
        Assert.False(room.Manager.IsGamePaused());
    }

    [Fact]
    public void With_the_left_half_at_hand_the_other_gamepad_is_not_offered()
    {
        using var room = RoomStage.Play(Room);
        room.Manager.SetIsLeftJoyConConnected(true);
        room.Do("press Choose; expect not the screen shows Pad for 5; press SwitchElementsMark");
        Assert.True(GraphicsManager.GetInstance().HasToShowCenterCursor());
    }

    [Theory]
    [InlineData(GameState.SwitchControlTV)]
    [InlineData(GameState.SwitchControlProController)]
    [InlineData(GameState.SwitchControlHandheld)]
    public void The_labels_fit_a_narrow_screen_in_every_language(GameState screen)
    {
        using var room = RoomStage.Play(Room, width: 960);
        foreach (var language in Enum.GetValues<Language>().Except([Language.Internet, Language.VoiceEnglish]))
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            room.Manager.SetGameState(screen);
            room.Frames.Step(2);
            var labels = World.FindAll<HudText>().Where(static text => text.Name.StartsWith("SC", StringComparison.Ordinal)).ToArray();
            Assert.True(labels.Length > 10);
            Mistakes.AssertNone(
                from label in labels
                let bounds = label.GetTextMesh().Bounds
                where Camera.Main!.WorldToScreen(bounds.Min).X < 0 || Camera.Main.WorldToScreen(bounds.Max).X > Screen.Width ||
                    label.GetText() == TextModule.MissingText
                select $"{language}: {label.Name}: {label.GetText()}");
            room.Manager.UnstackGameState();
        }
    }
}
