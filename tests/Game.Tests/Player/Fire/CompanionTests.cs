using NightShift.Engine;

namespace NightShift.Game.Tests;

public class CompanionTests
{
    private const string Heel =
        """<object name="Scripts"><LuaLoader LuasToLoad="scripts/Biscuit-Heel_LUA.txt" LuaToExecute="scripts/Biscuit-Heel_LUA.txt"/></object>""";

    [Fact]
    public void The_dog_lets_him_out_of_a_dead_end_while_a_key_is_held()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            #.########
            ##########
            """, $"""
            <object template="Characters/Vavove" name="Vavove" tile="6,2"/>
            <object template="Characters/Ro" name="Biscuit" tile="3,2"/>
            <object template="Utils/Node" name="Aside" tile="1,1"/>
            <object template="Utils/Node" name="OtherSide" tile="8,2"/>
            {Heel}
            """);
        room.Do("walk 8,2; until Biscuit is at 7,2");
        room.HoldKey(Key.Left, 3);
        room.Do("expect not he is within 3 of 8,2");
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
            <object template="Utils/Node" name="Aside" tile="1,1"/>
            <object template="Utils/Node" name="OtherSide" tile="8,2"/>
            {Heel}
            """);
        room.Do($"walk {from}; wait 1.5");
        var place = room.Get<LogicRo>("Biscuit").GetCurrentTile()!;
        room.Do($"tap {place.mPosX},{place.mPosY}; until he is at {place.mPosX},{place.mPosY} within 3");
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
            <object template="Utils/Node" name="Aside" tile="1,1"/>
            <object template="Utils/Node" name="OtherSide" tile="8,1"/>
            {Heel}
            """);
        var clerk = room.Get<LogicRandomGuy>("Clerk");
        room.Wait(0.5f);
        room.Get<LogicRo>("Biscuit").Attack(clerk);
        room.Until(clerk.IsDead, "the bite");
        room.Do("walk 8,1; until Biscuit is within 1 of him within 5");
    }
}
