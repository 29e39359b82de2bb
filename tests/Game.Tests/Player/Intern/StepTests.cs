using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Walking with the direction keys, as hurried fingers do it.</summary>
public sealed class StepTests
{
    private const string Corridor = """
        #############
        #####.#.#####
        #...........#
        #####.#.#####
        #############
        """;

    private const string Room = """
        ##########
        ####.#####
        #.......##
        #.......##
        #........#
        #.......##
        #.......##
        ####.#####
        ##########
        """;

    private const string Desk =
        """<object template="Devices/Terminal" name="Desk" tile="1,1"><LogicTerminal mConnectableColor="RED" InitialOrientation="Up"/></object>""";

    // What the game lacks is logged as a fault.
    [Fact]
    public void Told_to_be_alarmed_he_asks_for_no_drawing_that_he_lacks()
    {
        using var room = Build(Corridor);
        room.Do("tap 9,2; wait 0.2");
        room.Intern.EndIgnoreAlertAnimations();
        room.Intern.ForceAlert();
        room.Do("until he is at 9,2");
    }

    [Theory]
    [InlineData(1, Key.Right, Key.Up, "5,3")]
    [InlineData(1, Key.Right, Key.Down, "5,1")]
    [InlineData(11, Key.Left, Key.Up, "7,3")]
    [InlineData(11, Key.Left, Key.Down, "7,1")]
    public void With_two_keys_held_he_turns_into_the_first_door_beside_his_way(int column, Key along, Key across, string door)
    {
        using var room = Build(Corridor);
        for (var late = 0f; late < 1.7f; late += 0.07f)
        {
            room.Do($"walk {column},2");
            Input.PressKey(along);
            room.Wait(late);
            Input.PressKey(across);
            room.Wait(2.6f - late);
            Release(along, across);
            room.Wait(0.5f);
            Assert.Equal((late, door), (late, Report.Of(room.Intern.GetCurrentTile())));
        }
    }

    [Theory]
    [InlineData("1,2", Key.Right, Key.Down, "4,1")]
    [InlineData("7,2", Key.Left, Key.Down, "4,1")]
    [InlineData("1,6", Key.Right, Key.Up, "4,7")]
    [InlineData("7,6", Key.Left, Key.Up, "4,7")]
    [InlineData("7,6", Key.Down, Key.Right, "8,4")]
    [InlineData("7,2", Key.Up, Key.Right, "8,4")]
    [InlineData("4,6", Key.Up, Key.Right, "4,7")]
    [InlineData("2,2", Key.Up, Key.Right, "4,4")]
    [InlineData("6,6", Key.Down, Key.Left, "4,4")]
    public void So_he_does_in_a_room_and_crosses_it_at_a_slant(string from, Key first, Key second, string to)
    {
        using var room = Build(Room);
        foreach (var (early, late) in new[] { (first, second), (second, first) })
        {
            room.Do($"walk {from}");
            Input.PressKey(early);
            room.Wait(0.05f);
            Input.PressKey(late);
            room.Do($"until he is at {to} within 2");
            Release(early, late);
            room.Wait(0.5f);
        }
    }

    [Theory]
    [InlineData("Right Up", "3,3")]
    [InlineData("Up Right", "3,3")]
    [InlineData("Right Right", "4,2")]
    [InlineData("Right Up Right", "4,3")]
    [InlineData("Up Up Right", "3,4")]
    [InlineData("Right Up Left", "2,3")]
    [InlineData("Right Left", "2,2")]
    [InlineData("Right Right Left", "3,2")]
    [InlineData("Up Down", "2,2")]
    public void Each_quick_tap_is_a_step(string keys, string to)
    {
        using var room = Build(Room);
        foreach (var pause in new[] { 0.02f, 0.05f, 0.1f })
        {
            room.Do("walk 2,2");
            foreach (var key in keys.Split(' ').Select(Enum.Parse<Key>))
            {
                room.HoldKey(key, 0.08f);
                room.Wait(pause);
            }
            room.Do($"wait 1.5; expect he is at {to} for 0.5");
        }
    }

    [Fact]
    public void A_key_against_the_wall_does_not_keep_him_from_turning_round()
    {
        using var room = Build(Corridor);
        room.Do("walk 8,2");
        foreach (var key in new[] { Key.Right, Key.Right, Key.Up, Key.Left })
        {
            room.HoldKey(key, 0.04f);
            room.Wait(0.02f);
        }
        room.Do("wait 1.5; expect he is at 9,2 for 0.5");
    }

    // He runs up, taps the wrong way, and holds the right one instead.
    [Fact]
    public void The_opposite_key_takes_back_a_turn_that_he_has_yet_to_make()
    {
        using var room = Build(Room);
        var (start, tile) = (room.PlaceOf(4, 2).X, room.PlaceOf(5, 2).X - room.PlaceOf(4, 2).X);
        for (var moment = 0.5f; moment < 1.4f; moment += 0.05f)
        {
            room.Do("walk 4,2");
            room.HoldKey(Key.Up, moment);
            room.HoldKey(Key.Left, 0.06f);
            Input.PressKey(Key.Right);
            var least = start;
            for (var end = Time.SinceStart + 0.5f; Time.SinceStart < end; room.Frames.Step())
                least = Math.Min(least, room.Intern.GetPosition().X);
            Input.ReleaseKey(Key.Right);
            Assert.True(least > start - tile / 2 && room.Intern.GetPosition().X > start, $"{moment}");
            room.Wait(0.6f);
        }
    }

    // Until he has turned. He comes to the middle of his tile while the finger is still down.
    [Fact]
    public void A_tap_that_takes_back_a_turn_names_no_other()
    {
        using var room = Build(Room);
        for (var moment = 0f; moment < 0.065f; moment += 0.01f)
        {
            room.Do("walk 4,4");
            room.HoldKey(Key.Down, 0.08f);
            room.Wait(0.1f);
            room.HoldKey(Key.Right, 0.06f);
            room.Wait(0.04f + moment);
            room.HoldKey(Key.Left, 0.12f);
            room.Do("wait 1; expect he is at 4,3");
        }
    }

    // The finger may still be down when he is back in the middle.
    [Fact]
    public void A_tap_that_turns_him_round_is_one_tile()
    {
        using var room = Build(Room);
        for (var moment = 0f; moment < 0.1f; moment += 0.01f)
        {
            room.Do("walk 4,4");
            room.HoldKey(Key.Right, 0.07f);
            room.Wait(moment);
            room.HoldKey(Key.Left, 0.12f);
            room.Do("wait 1; expect he is at 4,4");
        }
    }

    [Fact]
    public void A_tap_right_after_one_that_turned_him_round_counts_too()
    {
        using var room = Build(Room);
        for (var moment = 0f; moment < 0.1f; moment += 0.01f)
        {
            room.Do("walk 4,4");
            room.HoldKey(Key.Right, 0.07f);
            room.Wait(moment);
            room.HoldKey(Key.Left, 0.03f);
            room.HoldKey(Key.Right, 0.03f);
            room.Do("wait 1; expect he is at 5,4");
        }
    }

    [Fact]
    public void A_tap_back_as_he_passes_the_middle_of_a_tile_is_one_tile()
    {
        using var room = Build(Room);
        for (var late = 0; late < 10; late++)
        {
            room.Do("walk 3,4");
            room.HoldKey(Key.Right, 0.1f);
            room.Wait(0.1f);
            room.HoldKey(Key.Right, 0.1f);
            room.Frames.Step(late);
            room.HoldKey(Key.Left, 0.03f);
            room.Do("wait 1; expect he is at 4,4");
        }
    }

    // He goes on at once, wherever in his step he is told.
    [Fact]
    public void Turned_round_by_a_held_key_he_does_not_stop()
    {
        using var room = Build(Room);
        for (var moment = 0.45f; moment < 0.9f; moment += 0.03f)
        {
            room.Do("walk 7,3");
            room.HoldKey(Key.Left, moment);
            Input.PressKey(Key.Right);
            room.Frames.Step(2);
            for (var end = Time.SinceStart + 0.4f; Time.SinceStart < end;)
            {
                var last = room.Intern.GetPosition().X;
                room.Frames.Step();
                Assert.True(room.Intern.GetPosition().X > last, $"{moment}");
            }
            Input.ReleaseKey(Key.Right);
            room.Wait(0.5f);
        }
    }

    [Theory]
    [InlineData(0.09f)]
    [InlineData(0.13f)]
    [InlineData(0.17f)]
    public void So_it_is_when_the_next_key_goes_down_before_the_last_is_up(float pace)
    {
        using var room = Build(Room);
        room.Do("walk 2,2");
        foreach (var (key, before) in new[] { (Key.Right, Key.Left), (Key.Up, Key.Right), (Key.Left, Key.Up) })
        {
            Input.PressKey(key);
            room.Wait(0.03f);
            Input.ReleaseKey(before);
            room.Wait(pace - 0.03f);
        }
        Input.ReleaseKey(Key.Left);
        room.Do("wait 1.5; expect he is at 2,3 for 0.5");
    }

    [Fact]
    public void In_a_doorway_he_turns_round_at_once_though_the_other_key_is_still_down()
    {
        using var room = Build("""
            ###########
            #....#....#
            #.........#
            #....#....#
            ###########
            """);
        for (var moment = 1f; moment < 2; moment += 0.05f)
        {
            room.Do("walk 2,2");
            Input.PressKey(Key.Right);
            room.Wait(moment);
            Input.PressKey(Key.Left);
            room.Frames.Step(3);
            var turned = room.Intern.GetPosition().X;
            room.Wait(0.15f);
            Input.ReleaseKey(Key.Right);
            for (var frame = 0; frame < 30; frame++)
            {
                room.Frames.Step();
                Assert.True(room.Intern.GetPosition().X <= turned, $"{moment}");
            }
            Input.ReleaseKey(Key.Left);
        }
    }

    [Fact]
    public void A_key_turns_him_round_in_the_very_moment_in_which_a_click_sends_him_off()
    {
        using var room = Build(Room);
        for (var frames = 0; frames < 8; frames++)
        {
            room.Do("walk 4,2; wait 0.3");
            room.Frames.Tap(room.PixelOf(7, 2));
            room.Frames.Step(frames);
            room.HoldKey(Key.Left, 0.6f);
            room.Wait(1);
            Assert.Equal((frames, true), (frames, room.Intern.GetCurrentTile()!.mPosX < 4));
        }
    }

    [Fact]
    public void A_click_sends_him_off_though_a_key_is_held_against_the_wall()
    {
        using var room = Build(Room);
        room.Do("walk 1,4");
        Input.PressKey(Key.Left);
        room.Do("wait 0.5; tap 1,6; until he is at 1,6 within 2");
        Input.ReleaseKey(Key.Left);
    }

    [Theory]
    [InlineData("5,2", Key.Right, Key.Left, "1,2")]
    [InlineData("3,4", Key.Up, Key.Down, "3,2")]
    public void Of_two_opposite_keys_the_newer_one_counts(string from, Key first, Key second, string to)
    {
        using var room = Build(Room);
        room.Do($"walk {from}");
        Input.PressKey(first);
        room.Wait(0.3f);
        Input.PressKey(second);
        room.Do($"until he is at {to} within 4; expect he is at {to} for 1");
        Release(first, second);
    }

    // He has reached the exit, say.
    [Fact]
    public void Without_control_only_a_new_press_is_refused()
    {
        using var room = Build(Room);
        static bool IsRefused() => HudManager.GetInstance().GetHudCantControl()!.IsActive();
        Input.PressKey(Key.Right);
        room.Wait(0.3f);
        HudManager.GetInstance().HudTempDisableAll();
        room.Wait(1);
        Assert.False(IsRefused());
        Input.ReleaseKey(Key.Right);
        room.HoldKey(Key.Up, 0.1f);
        Assert.True(IsRefused());
    }

    [Theory]
    [InlineData("tap 2,5", "2,5")]
    [InlineData("tap 4,2", "4,2")]
    [InlineData("press Desk", "1,2")]
    [InlineData("press Door", "5,2")]
    public void A_click_that_sends_him_elsewhere_takes_back_the_taps_he_has_not_come_to(string click, string to)
    {
        using var room = Build(Room, $"""
            <object template="Devices/Door" name="Door" tile="4,1"><LogicDoor InitialOrientation="Up"/></object>
            <object template="Devices/Door" tile="8,4"><LogicDoor mConnectableColor="RED" InitialOrientation="Right"/></object>
            {Desk}
            """);
        room.Do("walk 2,2");
        for (var tap = 0; tap < 3; tap++)
            room.HoldKey(Key.Right, 0.06f);
        room.Do($"{click}; wait 2; expect he is at {to}");
    }

    [Theory]
    [InlineData(1, Key.Right, Key.Up, "5,3")]
    [InlineData(11, Key.Left, Key.Down, "7,1")]
    public void A_tap_for_a_turn_may_come_a_tile_too_early(int column, Key along, Key across, string door)
    {
        using var room = Build(Corridor);
        foreach (var isHeld in new[] { false, true })
        {
            for (var moment = 0.85f; moment < 1.2f; moment += 0.07f)
            {
                room.Do($"walk {column},2");
                Input.PressKey(along);
                room.Wait(moment);
                if (!isHeld)
                    Input.ReleaseKey(along);
                room.HoldKey(across, 0.08f);
                room.Wait(0.8f);
                Release(along);
                room.Wait(0.3f);
                Assert.Equal((isHeld, moment, door), (isHeld, moment, Report.Of(room.Intern.GetCurrentTile())));
            }
        }
    }

    [Fact]
    public void Whoever_has_turned_round_and_run_on_may_let_go_as_soon_as_he_has_tapped_the_turn()
    {
        using var room = Build(Corridor);
        room.Do("walk 4,2");
        room.HoldKey(Key.Left, 0.15f);
        Input.PressKey(Key.Right);
        room.Do("until he is at 5,2 within 2");
        Input.PressKey(Key.Up);
        room.Wait(0.05f);
        Release(Key.Right, Key.Up);
        room.Do("wait 1; expect he is at 5,3");
    }

    // The turn is never free: things stand all along the way.
    [Fact]
    public void A_tap_towards_furniture_does_not_make_him_run_on()
    {
        using var room = Build("#############\n#...........#\n#...........#\n#############",
            string.Concat(Enumerable.Range(1, 11).Select(static column => $"<object template='Devices/Box' tile='{column},1'/>")));
        room.HoldKey(Key.Right, 0.7f);
        room.HoldKey(Key.Down, 0.08f);
        room.Wait(2);
        Assert.InRange(room.Intern.GetCurrentTile()!.mPosX, 3, 5);
    }

    [Theory]
    [InlineData("Door", 0.06f)]
    [InlineData("Door", 0.2f)]
    [InlineData("Pulsar", 0.06f)]
    public void A_tap_waits_until_his_hands_are_free(string device, float pause)
    {
        using var room = Build(
            Room, $"""<object template="Devices/{device}" tile="4,7"><Logic{device} mConnectableColor="RED"/></object>{Desk}""");
        room.Do("walk 1,2; wait 1");
        room.HoldKey(Key.Space, 0.08f);
        room.Wait(pause);
        room.HoldKey(Key.Up, 0.08f);
        room.Do("wait 1; expect he is at 1,3");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pause_or_a_scene_forgets_the_taps_he_has_not_come_to(bool isPause)
    {
        using var room = Build(Room);
        room.Do("walk 2,2");
        for (var tap = 0; tap < 3; tap++)
            room.HoldKey(Key.Right, 0.04f);
        Interrupt(EGameAction.ControlDisable);
        room.HoldKey(Key.Right, 0.04f);
        Interrupt(EGameAction.ControlEnable);
        room.Do("wait 2; expect he is at 3,2");

        void Interrupt(EGameAction action)
        {
            if (isPause)
                room.Frames.Press(Key.Escape);
            else
                room.Manager.DoGameAction(action);
        }
    }

    [Fact]
    public void Whoever_holds_a_terminal_stays_there()
    {
        using var room = Build(Room, $"""<object template="Devices/Pulsar" name="Pulsar" tile="4,7"><LogicPulsar mConnectableColor="RED"/></object>{Desk}""");
        room.Do("walk 1,2; wait 1");
        Input.PressKey(Key.Space);
        room.Wait(0.8f);
        room.HoldKey(Key.Up, 0.08f);
        room.Wait(0.3f);
        Input.ReleaseKey(Key.Space);
        room.Do("wait 1; expect he is at 1,2");
    }

    [Fact]
    public void On_his_way_to_a_terminal_he_takes_new_taps()
    {
        using var room = Build(Room, $"""<object template="Devices/Door" tile="4,1"><LogicDoor mConnectableColor="RED" InitialOrientation="Up"/></object>{Desk}""");
        foreach (var moment in new[] { 0.3f, 0.4f, 0.5f, 0.6f })
        {
            room.Do($"walk 6,2; press Desk; wait {moment}");
            room.HoldKey(Key.Up, 0.06f);
            room.HoldKey(Key.Up, 0.06f);
            room.Wait(1.5f);
            Assert.Equal((moment, 4), (moment, room.Intern.GetCurrentTile()!.mPosY));
        }
    }

    [Theory]
    [InlineData(0.03f, 1)]
    [InlineData(0.1f, 1)]
    [InlineData(0.3f, 1)]
    [InlineData(0.6f, 2)]
    [InlineData(1f, 3)]
    public void A_short_hold_is_one_step_and_a_long_one_has_no_halt(float seconds, int steps)
    {
        using var room = Build(Room);
        room.HoldKey(Key.Right, seconds);
        room.Do($"wait 0.7; expect he is at {1 + steps},2");
    }

    [Fact]
    public void Let_go_at_any_moment_he_ends_his_step_and_never_goes_back()
    {
        using var room = Build(Room);
        for (var moment = 0.4f; moment < 1.4f; moment += 1 / 60f)
        {
            room.Do("walk 1,2");
            Input.PressKey(Key.Right);
            room.Wait(moment);
            Input.ReleaseKey(Key.Right);
            var (from, last) = (room.Intern.GetPosition().X, 0f);
            for (var frame = 0; frame < 40; frame++)
            {
                room.Frames.Step();
                Assert.True(room.Intern.GetPosition().X >= last, $"{moment}");
                last = room.Intern.GetPosition().X;
            }
            Assert.InRange(last - from, 0, room.PlaceOf(2, 2).X - room.PlaceOf(1, 2).X);
            Assert.Equal(room.Intern.GetCurrentTile()!.GetTileCenterWorldPosition().X, last, 0.1f);
        }
    }

    // He is just past the middle of a tile when the second key comes. A parcel, somebody, a wall.
    [Theory]
    [InlineData("1,5", Key.Down, "2,4")]
    [InlineData("4,4", Key.Up, "5,5")]
    [InlineData("3,2", Key.Down, "4,1")]
    public void He_turns_back_for_the_way_he_has_just_passed_if_the_next_one_is_shut_off(string from, Key across, string to)
    {
        using var room = Build(Room, """
            <object template="Devices/Box" name="Parcel" tile="3,4"/>
            <object template="Characters/Fire" name="Somebody" tile="6,5"/>
            """);
        room.Do($"walk {from}");
        Input.PressKey(Key.Right);
        room.Wait(0.5f);
        Input.ReleaseKey(Key.Right);
        room.HoldKey(across, 0.2f);
        room.Do($"wait 0.8; expect he is at {to}");
    }

    private static void Release(params Key[] keys)
    {
        foreach (var key in keys)
            Input.ReleaseKey(key);
    }

    private static RoomStage Build(string grid, string objects = "") =>
        RoomStage.Build(grid, $"""<object template="Characters/Vavove" name="Vavove" tile="1,2"/>{objects}""");
}
