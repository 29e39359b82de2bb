using NightShift.Engine;

namespace NightShift.Game.Tests;

public class CompanionTests
{
    [Fact]
    public void The_dog_lets_him_out_of_a_dead_end_while_a_key_is_held()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            #.########
            ##########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="6,2"/>
            <object template="Characters/Ro" name="Biscuit" tile="3,2"/>
            <object template="Utils/Node" name="Aside" tile="1,1"/>
            <object template="Utils/Node" name="OtherSide" tile="8,2"/>
            <object name="Scripts"><LuaLoader LuasToLoad="scripts/Biscuit-Heel_LUA.txt" LuaToExecute="scripts/Biscuit-Heel_LUA.txt"/></object>
            """);
        room.Do("walk 8,2; until Biscuit is at 7,2");
        room.HoldKey(Key.Left, 3);
        room.Do("expect not he is within 3 of 8,2");
    }
}
