using NightShift.Engine;

namespace NightShift.Game.Tests;

public class PauseWindowTests
{
    private static HudManager Hud => HudManager.GetInstance();

    [Fact]
    public void Saved_open_and_secret_achievements_have_three_looks_and_only_a_saved_letter_can_be_read()
    {
        using var room = Review.Play();
        room.Do("walk Letter; press HudPause");
        Assert.Equal(["Open SpecialLocked", "Open ItemBookLocked", "Secret Unknow"], Looks());
        room.Do("expect the screen reads \"Title A\" and the screen reads Confidential and not the screen reads \"Title C\"");
        room.Do("expect not HudPauseLogrosButtonB is on the screen; press HudPauseButtonContinue");

        Review.Module.SaveLogro("B");
        Review.Module.SetLogro("C");
        room.Do("press HudPause");
        Assert.Equal(["Open SpecialLocked", "Saved ItemBookLocked ItemBookUnlocked Normal", "Open HardLocked"], Looks());
        room.Do("expect the screen reads \"letter of resignation\"; press HudPauseLogrosButtonB");
        Assert.Equal(GameState.PauseDMA, room.Manager.GetCurrentGameState());
        Assert.Equal(["Normal", "Selected"], Tabs());
        room.Do("expect not the screen reads \"Title A\"");
    }

    [Theory]
    [InlineData(1024, 768)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void What_is_said_of_a_saved_letter_stands_clear_of_the_button_that_opens_it(int width, int height)
    {
        using var room = RoomStage.Play("NivellCafe", static () => { }, width, height);
        Review.Module.SetLogro("B");
        Review.Module.SaveLogro("B");
        foreach (var language in TextTests.Spoken)
        {
            TextModule.GetInstance().SetSelectedLanguage(language);
            room.Do("press HudPause; wait 0.5");
            var words = Hud.GetHudElement("HudPauseLogrosDescriptionB")!.GetComponentInChildren<TextMesh>()!.Bounds;
            var plate = Hud.GetHudElement("HudPauseLogrosButtonB")!.GetComponent<AtlasSprite>()!.Bounds;
            // Its picture has a margin.
            Assert.True(words.Min.Y > plate.Max.Y - plate.Size.Y * 0.1f, $"{language}: the button covers the words");
            room.Do("press HudPauseButtonContinue; wait 0.5");
        }
    }

    [Fact]
    public void A_completed_level_has_no_secrets_and_rows_that_it_lacks_do_not_show()
    {
        var entries = Review.Entry("B", ELogroIcon.ItemBook) + Review.Entry("C", ELogroIcon.Hard, isHidden: true);
        using var room = RoomStage.Play(Review.Room, () => Review.Supply(entries));
        DataSaveManager.GetInstance().OnLevelStartLoad(Review.Zones, 6, 2);
        room.Do("press HudPause");
        Assert.Equal(["", "Open ItemBookLocked", "Open HardLocked"], Looks());
    }

    [Fact]
    public void A_card_that_closed_a_gap_stands_there_in_the_next_level_too()
    {
        using var room = RoomStage.Play(Review.Room, static () => Review.Supply(Review.Entry("B", ELogroIcon.ItemBook) + Review.Entry("C", ELogroIcon.Hard)));
        var before = PlaceOfC();
        foreach (var scene in new[] { Review.Zones, Review.Room })
        {
            room.Manager.LoadLevel(scene, LevelMode.REGULAR, 0);
            room.Stage.Arrive(scene);
        }
        Assert.Equal(before, PlaceOfC());

        float PlaceOfC()
        {
            room.Do("press HudPause");
            return Hud.GetHudElement("HudPauseLogrosBackgroundC")!.Transform.Position.Y;
        }
    }

    [Fact]
    public void The_cards_hide_below_the_options_and_outlast_a_question_and_a_new_window_size()
    {
        using var room = Review.Play();
        const string reads = "the screen reads \"Description A\"";
        room.Do($"press HudPause; press HudPauseSettingsButton; expect not {reads} and not the screen shows Secret");
        room.Do($"press ButtonBackOptions; wait 0.2; expect {reads}");
        room.Do($"press HudPauseButtonRestart; press ButtonCancel; wait 0.2; expect {reads}");
        Screen.SetResolution(1024, 768, fullScreen: false);
        room.Do($"wait 1; expect {reads}");
    }

    [Fact]
    public void A_finger_that_only_lifts_over_a_button_does_not_keep_it_from_the_others()
    {
        using var room = Review.Play();
        room.Do("press HudPause; wait 0.5");
        var button = Camera.Main!.WorldToScreen(Hud.GetHudElement("HudPauseButtonRestart")!.Transform.Position);
        Hud.DoClick(button, ETouchId.Touch_3, EClickPhase.UP);
        room.Wait(0.5f);
        room.Frames.Tap(button);
        Assert.Equal(GameState.Confirmation, room.Manager.GetCurrentGameState());
    }

    [Theory]
    [InlineData("press HudPause", 1700)]
    [InlineData("press HudPause", 960)]
    [InlineData("press HudPause; press HudPauseDMAButton", 1700)]
    [InlineData("press HudPause; press HudPauseSettingsButton", 1700)]
    [InlineData("press HudPause; press HudPauseButtonRestart", 1700)]
    public void A_window_that_is_dragged_to_another_size_looks_as_if_it_had_opened_there(string opening, int width)
    {
        List<string> there;
        using (var opened = RoomStage.Play(Review.Room, static () => Review.Supply(Review.Three), width))
        {
            opened.Do($"{opening}; wait 1");
            there = Texts(opened);
        }
        using var room = Review.Play();
        room.Do($"{opening}; wait 1");
        var before = Texts(room);
        Screen.SetResolution(width, 720, fullScreen: false);
        room.Wait(0.5f);
        Assert.Equal(there, Texts(room));
        Screen.SetResolution(1280, 720, fullScreen: false);
        room.Wait(0.5f);
        Assert.Equal(before, Texts(room));

        // The window and all in it stand around the middle of the screen.
        static List<string> Texts(RoomStage room) => [.. room.Frames.Visible.OfType<TextMesh>().Where(text => text.Text != "").Select(text =>
        {
            var place = Camera.Main!.WorldToScreen(text.Bounds.Center);
            return $"{text.Text} at {place.X - Screen.Width / 2:0},{place.Y:0}";
        }).Order()];
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_and_gamepad_turn_the_pages_and_reach_the_letter(bool withPad)
    {
        using var room = Review.Play();
        Review.Module.SetLogro("B");
        Review.Module.SaveLogro("B");
        Input.Gamepads[0].IsConnected = withPad;
        Press(Key.Escape, GamepadButton.Start);
        Assert.Equal(GameState.PauseLogros, room.Manager.GetCurrentGameState());
        Go(Key.Left, GamepadButton.Left, "HudPauseDMAButton");
        Go(Key.Down, GamepadButton.Down, "HudPauseLogrosButtonB");
        Press(Key.Enter, GamepadButton.ActionDown);
        Assert.Equal(GameState.PauseDMA, room.Manager.GetCurrentGameState());

        Hud.SetFocus(Hud.GetHudElement("HudPauseDMAButton"), true);
        Go(Key.Left, GamepadButton.Left, "HudPauseLogrosButton");
        Press(Key.Enter, GamepadButton.ActionDown);
        Assert.Equal(GameState.PauseLogros, room.Manager.GetCurrentGameState());
        Press(Key.Escape, GamepadButton.ActionRight);
        Assert.Equal(GameState.Playing, room.Manager.GetCurrentGameState());

        // The first press may only bring the focus up.
        void Go(Key key, GamepadButton button, string target)
        {
            for (var tries = 0; tries < 2 && Hud.GetFocusedElement()?.Name != target; tries++)
                Press(key, button);
            Assert.Equal(target, Hud.GetFocusedElement()?.Name);
        }

        void Press(Key key, GamepadButton button) => room.Hold(key, withPad ? button : null);
    }

    [Fact]
    public void Keys_stay_in_the_column_of_buttons_while_somebody_speaks_behind_it_and_a_page_stands_beside()
    {
        using var room = RoomStage.Play("rooms/Speech");
        room.Manager.ForceAllDMAToUnlockText = 3;
        room.Until(() => Hud.IsHudElementActive("HudSkipCutscene"), "somebody speaks");
        room.HoldKey(Key.Escape, 0.1f);
        room.Do("press HudPauseDMAButton; wait 0.5");
        room.HoldKey(Key.Up, 0.1f);
        Hud.SetFocus(Hud.GetHudElement("HudPauseMenuButton"), true);
        foreach (var key in new[] { Key.Right, Key.Down, Key.Right, Key.Down })
        {
            room.HoldKey(key, 0.1f);
            Assert.Equal("HudPauseMenuButton", Hud.GetFocusedElement()?.Name);
        }
    }

    [Fact]
    public void An_open_window_allocates_nothing()
    {
        using var room = Review.Play();
        room.Do("press HudPause; wait 4");
        Allocations.AssertNone(() => room.Frames.Step());
    }

    private static IEnumerable<string> Looks() => LogrosModule.Ids.Select(static id => string.Join(' ',
        new[] { "Background", "Icon", "IconOver", "CheckBoxOver" }.Select(part => $"HudPauseLogros{part}{id}")
            .Where(Hud.IsHudElementActive).Select(MenuStage.LookOf)));

    private static string[] Tabs() => [MenuStage.LookOf("HudPauseLogrosButton"), MenuStage.LookOf("HudPauseDMAButton")];
}
