using System.Numerics;
using static NightShift.Game.LogicFurax;
using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

/// <summary>Places where two of its urges pull against each other.</summary>
public sealed class FuraxStuckTests
{
    private const string Corridor = """
        ################
        #....#######...#
        #..............#
        #....#######...#
        ################
        """;

    [Fact]
    public void It_hammers_from_a_step_away_and_then_leaves_the_shell_for_a_human_whose_door_has_opened()
    {
        using var room = RoomStage.Build(Offices, Intern("11,3") + Door("Red", "7,5") + Door("Blue", "7,1") +
            Creature("Sagitta", "Mail", "1,3") + Sales("5,3"));
        room.Until(() => room.Sales().IsIn(LogicFuraxState.WaitingForSagitta), "it hammers");
        room.Signal("Red", isOn: true);
        room.Wait(1);
        Assert.InRange(Vector3.Distance(room.Get<LogicSagitta>("Mail").GetPosition(), room.Sales().GetPosition()), 150, 170);
        room.Until(room.Intern.IsDead, "it has caught him", 13);
    }

    [Theory]
    [InlineData("mDefaultIsCoordinated='true'", "")]
    [InlineData("mDefaultIsCoordinated='true'", "mDefaultIsCoordinated='true'")]
    public void One_that_waits_in_the_way_of_a_colleague_takes_over_his_door(string first, string second)
    {
        using var room = RoomStage.Build(Corridor, Intern("13,2") + Door("Red", "10,2") +
            Door("Blue", "6,2", "mDefaultNotActivated='false'") + Sales("7,2", first + " mDoorsToIgnore='Red'") +
            Sales("2,2", second, "Other"));
        room.Wait(3);
        room.Sales().DontIgnoreDoor(room.Get<LogicDoor>("Red"));
        room.Do("until Sales is at 9,2");
        room.Wait(5);
        Assert.Equal(0, room.CountShown(room.Sales("Other"), "Walk", 3));
    }

    [Fact]
    public void Called_back_from_round_the_corner_it_gets_to_its_terminal_again()
    {
        const string Nook = """
            ############
            #..........#
            ##.#########
            ##..########
            ############
            """;
        // Where it stands in its search decides, and that shows nowhere.
        for (var seconds = 0.6f; seconds < 0.9f; seconds += 0.05f)
        {
            using var room = RoomStage.Build(Nook, Intern("9,3") + Door("Red", "5,3") + Sales("2,3", "mDefaultCanOpenDoors='true'") +
                Terminal("Own", "3,2") + Terminal("Desk", "9,4"));
            room.Do("until Red is open within 10");
            room.Wait(seconds);
            room.Do("press Desk; until Red is shut; until Sales is at 3,1 within 5");
        }

        static string Terminal(string name, string tile) => $"<object template='Devices/Terminal' name='{name}' tile='{tile}'>" +
            "<LogicTerminal mConnectableColor='RED' InitialOrientation='Down'/></object>";
    }

    [Fact]
    public void Held_up_by_a_colleague_it_does_not_look_to_and_fro()
    {
        const string Bend = """
            #########
            #.......#
            #.#######
            #.#######
            #.#######
            #########
            """;
        using var room = RoomStage.Build(Bend, Intern("7,4") + Door("Red", "5,4") + Sales("1,1") +
            Sales("1,3", "mDoorsToIgnore='Red'", "Other"));
        room.Sales("Other").Stop();
        room.UntilSalesIsAt(1, 2);
        room.Wait(1);
        room.Do("expect Sales faces Up for 2");
    }
}
