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
    [InlineData("Right Left", "2,2")]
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

    [Theory]
    [InlineData("tap 2,5", "2,5")]
    [InlineData("press Door", "5,2")]
    public void A_click_on_the_floor_takes_back_the_taps_he_has_not_come_to_and_one_on_a_door_does_not(string click, string to)
    {
        using var room = Build(Room, """<object template="Devices/Door" name="Door" tile="4,1"><LogicDoor InitialOrientation="Up"/></object>""");
        room.Do("walk 2,2");
        for (var tap = 0; tap < 3; tap++)
            room.HoldKey(Key.Right, 0.06f);
        room.Do($"{click}; wait 2; expect he is at {to}");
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
