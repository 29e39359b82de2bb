using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class CompanionTests
{
    private const string Heel =
        """<object name="Scripts"><LuaLoader LuasToLoad="scripts/Biscuit-Heel_LUA.txt" LuaToExecute="scripts/Biscuit-Heel_LUA.txt"/></object>""";

    // Into a niche, or on to the end, also when another key is held against the wall.
    [Theory]
    [InlineData("#.########", "1,2", "1,1", Key.Left)]
    [InlineData("##########", "2,2", "1,2", Key.Left)]
    [InlineData("##########", "2,2", "1,2", Key.Up)]
    public void The_dog_makes_way_in_a_corridor_while_a_key_is_held(string niche, string he, string dog, Key second)
    {
        using var room = RoomStage.Build($"""
            ##########
            #........#
            {niche}
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="6,2"/>
            <object template="Characters/Ro" name="Biscuit" tile="3,2"/>
            {Heel}
            """);
        room.Do("walk 8,2; until Biscuit is at 7,2");
        Input.PressKey(Key.Left);
        room.Frames.Step();
        room.HoldKey(second, 4);
        Input.ReleaseKey(Key.Left);
        room.Do($"expect he is at {he} and Biscuit is at {dog}");
    }

    [Fact]
    public void A_key_that_was_let_go_sends_him_nowhere_once_the_dog_is_gone()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="6,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="5,1"/>
            <object template="Utils/Node" name="Aside" tile="1,1"/>
            """);
        room.HoldKey(Key.Left, 0.3f);
        room.Get<LogicRo>("Biscuit").WalkToPosition(room.Get<Node>("Aside"));
        room.Do("expect he is at 6,1 for 2");
    }

    // In the open, in a corner, in a corridor.
    [Theory]
    [InlineData("2,4")]
    [InlineData("3,4")]
    [InlineData("5,2")]
    public void Sent_to_where_the_dog_stands_he_gets_there(string from)
    {
        using var room = RoomStage.Build("""
            ##########
            #...######
            #...######
            #........#
            #...######
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="3,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="2,1"/>
            {Heel}
            """);
        room.Do($"walk {from}; wait 1.5");
        var place = room.Get<LogicRo>("Biscuit").GetCurrentTile()!;
        room.Do($"tap {place.mPosX},{place.mPosY}; until he is at {place.mPosX},{place.mPosY} within 3");
    }

    [Theory]
    [InlineData("""<object template="Devices/SystemDoor" name="Door" tile="3,2"><LogicSystemDoor InitialOrientation="Right"/></object>""")]
    [InlineData("""<object template="Characters/Bystanders/Clerk" name="Clerk" tile="3,2"/>""")]
    public void The_dog_steps_aside_to_a_free_tile(string inTheWay)
    {
        using var room = RoomStage.Build("""
            ######
            #..###
            #....#
            #..###
            ######
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="2,2"/>
            <object template="Characters/Ro" name="Biscuit" tile="2,3"/>
            {inTheWay}{Heel}
            """);
        room.Do("wait 0.5; expect Biscuit is at 2,3; tap 2,3; until he is at 2,3 within 3");
    }

    // Both have set out for one tile, from two sides.
    [Fact]
    public void Nose_to_nose_between_two_tiles_the_dog_goes_back()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            #........#
            #........#
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="3,2"/>
            <object template="Characters/Ro" name="Biscuit" tile="4,2"/>
            {Heel}
            """);
        var dog = room.Get<LogicRo>("Biscuit");
        var tile = dog.GetCurrentTile()!;
        var (middle, aside) = (tile.GetTileCenterWorldPosition(), new Vector2(0.4f * tile.GetTileMapTileSize().X, 0));
        room.Intern.MoveToPosition(middle - aside, true, true);
        dog.MoveToPosition(middle + aside, true, true);
        room.Do("tap 8,2; until he is at 8,2 within 4");
    }

    [Fact]
    public void The_dog_keeps_still_while_he_waits_at_a_shut_door()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="3,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="2,1"/>
            <object template="Devices/SystemDoor" name="Door" tile="6,1"><LogicSystemDoor InitialOrientation="Right"/></object>
            {Heel}
            """);
        room.Do("tap 8,1; until he is at 5,1; wait 1; expect Biscuit is at 4,1 for 5");
    }

    [Fact]
    public void The_dog_heels_again_after_a_bite()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="5,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="4,1"/>
            <object template="Characters/Bystanders/Clerk" name="Clerk" tile="1,1"/>
            {Heel}
            """);
        var clerk = room.Get<LogicRandomGuy>("Clerk");
        room.Wait(0.5f);
        room.Get<LogicRo>("Biscuit").Attack(clerk);
        room.Until(clerk.IsDead, "the bite");
        room.Do("walk 8,1; until Biscuit is within 1 of him within 5");
    }

    [Fact]
    public void The_dog_walks_at_heel_when_its_prey_is_gone_before_the_bite()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="5,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="4,1"/>
            <object template="Characters/Bystanders/Clerk" name="Clerk" tile="1,1"/>
            """);
        var (dog, clerk) = (room.Get<LogicRo>("Biscuit"), room.Get<LogicRandomGuy>("Clerk"));
        var legs = dog.GetComponentInChildren<PhysicsMovableGuided>()!;
        var pace = legs.GetSpeed();
        dog.Attack(clerk);
        room.Wait(0.5f);
        clerk.KillMe();
        dog.Follow(room.Intern);
        room.Do("walk 8,1");
        Assert.Equal(pace, legs.GetSpeed());
    }

    [Fact]
    public void Called_to_heel_in_mid_bite_the_dog_bites_first()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="8,1"/>
            <object template="Characters/Ro" name="Biscuit" tile="4,1"/>
            <object template="Characters/Bystanders/Clerk" name="Clerk" tile="1,1"/>
            """);
        var (dog, clerk) = (room.Get<LogicRo>("Biscuit"), room.Get<LogicRandomGuy>("Clerk"));
        dog.Attack(clerk);
        room.Do("until Biscuit shows Attack");
        dog.Follow(room.Intern);
        room.Until(clerk.IsDead, "the bite", 2);
    }
}
