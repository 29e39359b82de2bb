using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>What stands about: somebody in his way, somebody where he is sent, and a parcel.</summary>
public sealed class CrowdTests : IDisposable
{
    private readonly RoomStage mRoom = RoomStage.Build("""
        #########
        #.......#
        #.......#
        #.......#
        #########
        """, """
        <object template="Characters/Vavove" name="Vavove" tile="1,2"/>
        <object template="Characters/Fire" name="First" tile="3,2"/>
        <object template="Characters/Fire" name="Second" tile="6,2"/>
        <object template="Utils/Node" name="Aside" tile="6,1"/>
        <object template="Devices/Box" name="Parcel" tile="3,1"/>
        """);

    public void Dispose() => mRoom.Dispose();

    [Fact]
    public void A_tap_on_any_of_them_means_the_floor_beside()
    {
        foreach (var column in new[] { 6, 3 })
        {
            mRoom.Frames.Tap(mRoom.PixelOf(column, 2) + new Vector2(0, 10));
            mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(column, 3) && !mRoom.Shows("WalkHere"), "he stands there", 5);
        }
    }

    [Fact]
    public void So_it_does_when_he_was_away_as_the_level_began_anew()
    {
        mRoom.Get<LogicFire>("Second").Disable();
        mRoom.Reset(EGameAction.ResetLevelToInitialPosition);
        mRoom.Frames.Tap(mRoom.PixelOf(6, 2) + new Vector2(0, 10));
        mRoom.Until(() => mRoom.Intern.GetCurrentTile() == mRoom.Tile(6, 3) && !mRoom.Shows("WalkHere"), "he stands there", 5);
    }

    [Fact]
    public void He_goes_round_one_to_get_to_another_and_takes_the_place_when_it_is_free()
    {
        mRoom.Intern.SearchPathfind(mRoom.PlaceOf(6, 2));
        mRoom.Do("until he is at 6,3 within 5; expect he is at 6,3 for 1");
        mRoom.Get<LogicFire>("Second").WalkToPosition(mRoom.Get<Node>("Aside"));
        mRoom.Do("until he is at 6,2 within 3");
    }

    [Fact]
    public void A_key_leads_him_up_to_one_but_not_round_it_and_on_when_the_way_is_free()
    {
        mRoom.Do("walk 2,2");
        Input.PressKey(Key.Right);
        mRoom.Do("expect he is at 2,2 for 2");
        mRoom.Get<LogicFire>("First").WalkToPosition(mRoom.Get<Node>("Aside"));
        mRoom.Do("until he is at 3,2 within 3");
        Input.ReleaseKey(Key.Right);
    }

    [Theory]
    [InlineData(2, "Right")]
    [InlineData(4, "Left")]
    public void Beside_a_parcel_a_tap_on_it_turns_him_to_it_and_that_is_all(int column, string facing)
    {
        mRoom.Do($"walk {column},1; tap Parcel; wait 2; expect he is at {column},1 and Vavove faces {facing}");
        Assert.False(mRoom.Shows("WalkHere") || mRoom.Shows("CantWalk"));
    }

    // The parcel, and somebody.
    [Theory]
    [InlineData("2,1", Key.Right, Key.Up)]
    [InlineData("2,2", Key.Right, Key.Up)]
    [InlineData("2,2", Key.Up, Key.Right)]
    public void With_two_keys_held_he_goes_past_what_one_of_them_leads_against(string from, Key first, Key second)
    {
        mRoom.Do($"walk {from}");
        HoldBoth(mRoom, first, second, "until he is at 3,3 within 3");
    }

    [Fact]
    public void With_two_keys_held_he_turns_behind_a_flame_and_not_into_it()
    {
        using var room = RoomStage.Build("""
            #####
            #...#
            #...#
            #####
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="3,2"/>
            <object template="Hazards/FlameThrower" tile="4,0"/>
            """);
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(3, 1), 1000);
        room.Do("until 3,1 burns");
        HoldBoth(room, Key.Down, Key.Left, "until he is at 1,1 within 3");
    }

    private static void HoldBoth(RoomStage room, Key first, Key second, string lines)
    {
        Input.PressKey(first);
        room.Wait(0.1f);
        Input.PressKey(second);
        room.Do(lines);
        Input.ReleaseKey(first);
        Input.ReleaseKey(second);
    }

    [Fact]
    public void Kept_in_his_own_tile_by_somebody_he_still_looks_where_the_key_points()
    {
        var (first, second) = (mRoom.Get<LogicFire>("First"), mRoom.Get<LogicFire>("Second"));
        second.MoveToPosition(mRoom.PlaceOf(7, 1).ToVector2(), true, true);
        mRoom.Do("walk 4,2");
        Input.PressKey(Key.Right);
        mRoom.Until(() => mRoom.Intern.GetPosition().X >= float.Lerp(mRoom.PlaceOf(5, 2).X, mRoom.PlaceOf(6, 2).X, 0.4f), "he is leaving the tile");
        second.MoveToPosition(mRoom.PlaceOf(6, 2).ToVector2(), true, true);
        first.MoveToPosition(mRoom.PlaceOf(5, 2).ToVector2(), true, true);
        mRoom.Wait(0.3f);
        Input.ReleaseKey(Key.Right);
        Input.PressKey(Key.Up);
        mRoom.Do("wait 0.3; expect he faces Up and he is at 5,2 for 1");
        Input.ReleaseKey(Key.Up);
    }

    // He is stopped in the middle of a tile or past it, and lets go of the first key before or after he takes the second.
    [Theory]
    [InlineData(0, false)]
    [InlineData(0.2f, false)]
    [InlineData(0.4f, false)]
    [InlineData(0, true)]
    [InlineData(0.4f, true)]
    public void Stopped_by_somebody_he_only_looks_at_the_wall_and_stays_when_the_way_is_free(float past, bool isLate)
    {
        using var room = RoomStage.Build("""
            #########
            #.......#
            ##.######
            #########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="1,2"/>
            <object template="Characters/Fire" name="Somebody" tile="2,1"/>
            <object template="Utils/Node" name="Away" tile="7,2"/>
            """);
        room.Do("walk 1,2");
        var somebody = room.Get<LogicFire>("Somebody");
        Input.PressKey(Key.Right);
        room.Until(() => room.Intern.GetPosition().X >= float.Lerp(room.PlaceOf(3, 2).X, room.PlaceOf(4, 2).X, past), "he is there");
        somebody.MoveToPosition(room.PlaceOf(4, 2).ToVector2(), true, true);
        room.Wait(0.3f);
        var place = room.Intern.GetPosition();
        var looks = new List<Orientation8> { room.Intern.GetOrientation8() };
        room.Frames.Stepped += () =>
        {
            if (looks[^1] != room.Intern.GetOrientation8())
                looks.Add(room.Intern.GetOrientation8());
        };
        if (!isLate)
            Input.ReleaseKey(Key.Right);
        Input.PressKey(Key.Down);
        room.Wait(0.3f);
        Input.ReleaseKey(Key.Right);
        room.Wait(0.3f);
        somebody.WalkToPosition(room.Get<Node>("Away"));
        room.Wait(1);
        Input.ReleaseKey(Key.Down);
        room.Wait(1);
        Assert.Equal([Orientation8.Right, Orientation8.Down], looks);
        Assert.Equal(place, room.Intern.GetPosition());
    }

    // Before it, or pushed back by it.
    [Fact]
    public void With_two_keys_held_he_takes_the_free_way_when_the_door_shuts()
    {
        using var room = RoomStage.Build("""
            ########
            #...#..#
            #......#
            #...#..#
            ########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="1,2"/>
            <object template="Devices/Door" name="Door" tile="4,2"><LogicDoor InitialOrientation="Right"/></object>
            """);
        var door = room.Get<LogicDoor>("Door");
        for (var past = 0f; past < 0.8f; past += 0.1f)
        {
            door.ForceOpen();
            room.Do("walk 1,2");
            Input.PressKey(Key.Right);
            room.Until(() => room.Intern.GetPosition().X > float.Lerp(room.PlaceOf(3, 2).X, room.PlaceOf(4, 2).X, past), "he is there");
            Input.PressKey(Key.Up);
            room.Wait(0.05f);
            door.ForceClose();
            room.Do("until he is at 3,3 within 2");
            Input.ReleaseKey(Key.Right);
            Input.ReleaseKey(Key.Up);
        }
    }

    [Fact]
    public void A_shut_door_may_open_but_a_parcel_in_his_way_will_not()
    {
        using var room = RoomStage.Build("""
            #########
            #.......#
            #.#####.#
            #.......#
            #########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="2,1"/>
            <object template="Devices/Box" name="Parcel" tile="1,2"/>
            <object template="Devices/Door" name="Door" tile="7,2"><LogicDoor InitialOrientation="Up"/></object>
            """);
        room.Do("tap 2,3; until he is at 7,1 within 5; expect he is at 7,1 for 1");
        room.Get<LogicMGSBox>("Parcel").Destroy();
        room.Do("until he is at 2,3 within 8");
    }

    [Fact]
    public void From_where_he_waits_he_leaves_as_soon_as_he_is_sent_elsewhere()
    {
        // Not only in the frame in which he would have thought of it anyway.
        for (var wait = 1f; wait < 1.5f; wait += 0.1f)
        {
            mRoom.Do("walk 6,3");
            mRoom.Intern.SearchPathfind(mRoom.PlaceOf(6, 2));
            mRoom.Wait(wait);
            mRoom.Do("tap 7,3");
            Assert.True(mRoom.Intern.HasMoved());
        }
    }
}
