using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class ScriptedWalkTests
{
    [Fact]
    public void He_goes_on_from_where_a_stream_drops_him()
    {
        using var room = RoomStage.Build("""
            #########
            #.......#
            #~~~~~~~#
            #.......#
            #########
            """, Intern("4,1") + Gate("0,2", "Right") + "<object template='Utils/Node' name='Goal' tile='2,3'/>");
        room.Do("until he has control");
        room.Manager.DoGameAction(EGameAction.ControlDisable);
        room.Signal("Gate", true);
        room.Do("until a stream runs over 4,2");
        room.Intern.WalkToPosition(room.Get<Node>("Goal"));
        room.Do("until he is swept along");
        Assert.False(room.Intern.HasFinishedWalk());
        room.Do("until he is at 2,3 within 10");
        room.Until(room.Intern.HasFinishedWalk, "the end of the walk", 1);
    }

    [Fact]
    public void A_shut_door_ends_it()
    {
        using var room = RoomStage.Build("""
            #######
            #..#..#
            #.....#
            #..#..#
            #######
            """, Intern("2,2") + "<object template='Devices/Door' name='Red' tile='3,2'><LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object><object template='Utils/Node' name='Goal' tile='5,2'/>");
        room.Do("until he has control");
        room.Manager.DoGameAction(EGameAction.ControlDisable);
        room.Intern.WalkToPosition(room.Get<Node>("Goal"));
        room.Until(room.Intern.HasFinishedWalk, "the end of the walk", 3);
        room.Do("expect he is at 2,2");
    }
}
