using NightShift.Engine;
using static NightShift.Game.LogicBestiola;
using static NightShift.Game.Tests.Canteen;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

public sealed class BestiolaTrapTests
{
    /// <summary>A hall, a small room at 8,5 and a large one at 14,5.</summary>
    private const string Grid = """
        ##################
        #....#######.....#
        #....##...##.....#
        #................#
        #....##...##.....#
        #....#######.....#
        ##################
        #.################
        ##################
        """;

    private static readonly string sSmall = Room("Small", "8,5", 3), sLarge = Room("Large", "14,5", 5);
    private static readonly string sBuilt = Room("Small", "8,5", 3, "mStartsWithActivatedBestiolaTrap='true'");

    private static string Room(string name, string tile, int side, string fields = "") => Thing(
        "Rooms/TrapRoom", name, tile, $"<LogicRoom {fields}/><object path='Area'><BoxCollider Size='{166 * side},{166 * side},32'/></object>");

    private static RoomStage Build(int creatures, string objects, int seed = 1) => RoomStage.Build(
        Grid,
        Intern("1,1") + objects
        + string.Concat(Enumerable.Range(0, creatures).Select(i => Catering($"{2 + i % 2},{4 + i / 2}", name: $"{(char)('A' + i)}"))),
        seed);

    private static void UntilArmed(RoomStage room, string name, float seconds = 45) =>
        room.Until(room.Get<LogicRoom>(name).IsTrapActive, $"{name} is a trap", seconds);

    [Fact]
    public void A_trap_takes_a_bystander_who_is_sent_in()
    {
        using var room = Build(0, sBuilt + Thing("Characters/Bystanders/Cook", "Cook", "3,5", "") + Thing("Utils/Node", "Goal", "14,5", ""));
        var cook = room.Get<LogicRandomGuy>("Cook");
        cook.WalkToPosition(room.Get<Node>("Goal"));
        room.Until(cook.IsDead, "he is dead", 10);
        room.Do("expect Cook is in state DieByBabas");
        room.Until(() => !cook.IsEnabled(), "he is gone");
    }

    public static TheoryData<int, int> Groups => new() { { 4, 1 }, { 4, 2 }, { 4, 3 }, { 4, 4 }, { 5, 1 }, { 5, 2 }, { 6, 1 }, { 6, 2 } };

    [Theory]
    [MemberData(nameof(Groups))]
    public void A_group_passes_the_near_room_for_the_large_one(int creatures, int seed)
    {
        using var room = Build(creatures, sSmall + sLarge, seed);
        UntilArmed(room, "Large", 60);
        room.Until(() => AllBestioles.Count(creature => creature.IsTurnedIntoTrap()) >= 4, "the late ones have sunk in too", 6);
        room.Do("expect not Small is a trap");
    }

    [Theory]
    [InlineData("8,5", 3)]
    [InlineData("14,5", 5)]
    public void A_trap_that_the_level_starts_with_is_rebuilt_after_a_catch(string tile, int side)
    {
        using var room = Build(0, Room("Pantry", tile, side, "mStartsWithActivatedBestiolaTrap='true'")
            + Thing("Characters/Creatures/Sagitta", "Mail", tile));
        room.Until(() => room.Get<LogicSagitta>("Mail").IsDead(), "it is eaten", 3);
        room.Do("wait 1; expect not Pantry is a trap");
        UntilArmed(room, "Pantry", 6.5f);
        room.Until(() => AllBestioles.TrueForAll(creature => creature.IsTurnedIntoTrap()), "all four are in it", 1);
    }

    [Fact]
    public void A_script_spares_one_of_them_its_dance()
    {
        using var room = Build(3, sLarge + Catering("3,5", "mStartsDeactivated='true'", "D"));
        room.Catering().ForceTransformLineup();
        room.Catering("D").Enable();
        room.UntilIn(LogicBestiolaState.LineUp);
        room.Do("expect B shows TransformLineUp and not A shows TransformLineUp");
        UntilArmed(room, "Large", 60);
    }

    [Fact]
    public void Only_infrared_shows_a_trap()
    {
        using var room = Build(0, sBuilt + Thing("Devices/Infrared", "Eye", "3,2", "<LogicInfrared mConnectableColor='WHITE'/>"));
        var trap = World.FindFirst<LogicBestiolaTrap>()!.GetComponentInChildren<GraphicsSprite>()!;
        Assert.False(trap.IsEnabled());
        room.Do("press Eye");
        room.Until(trap.IsEnabled, "it shows", 1);
    }

    [Fact]
    public void Three_never_line_up()
    {
        using var room = Build(3, sSmall);
        room.Do("expect not A lines up and not B lines up and not C lines up for 10");
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Four_that_have_long_been_shut_in_line_up_when_the_door_opens(int seed)
    {
        using var room = Build(4, sSmall + SideDoor("5,5"), seed);
        room.Wait(10);
        room.Do("look at 5,5; press Door");
        UntilArmed(room, "Small");
    }

    [Theory]
    [InlineData("A")]
    [InlineData("B")]
    [InlineData("C")]
    [InlineData("D")]
    [InlineData("E")]
    public void The_other_four_go_on_whoever_dies_on_the_march(string victim)
    {
        using var room = Build(5, sSmall);
        room.UntilIn(LogicBestiolaState.LineUp);
        room.Wait(0.3f);
        room.Catering(victim).KillMe();
        UntilArmed(room, "Small");
    }

    [Fact]
    public void When_one_of_four_dies_the_rest_give_up()
    {
        using var room = Build(4, sSmall);
        room.UntilIn(LogicBestiolaState.LineUp);
        room.Catering("D").KillMe();
        room.UntilIn(LogicComponent.LogicState.Idle, 2);
    }

    [Fact]
    public void When_one_dies_while_the_trap_comes_apart_the_rest_give_up_at_once()
    {
        using var room = Build(0, sBuilt + Thing("Characters/Creatures/Sagitta", "Mail", "8,5"));
        room.Until(static () => AllBestioles[0].GetCurrentState().mainState == LogicBestiolaState.TrapEnd, "they come out again");
        AllBestioles[^1].KillMe();
        room.Until(static () => AllBestioles[0].GetCurrentState().mainState != LogicBestiolaState.TrapEnd, "the first is out");
        Assert.Equal(LogicBestiolaState.TransformToIdle, AllBestioles[0].GetCurrentState().mainState);
    }

    [Fact]
    public void A_stray_one_hides_for_good_and_does_not_spring_the_trap()
    {
        using var room = Build(1, sBuilt + Thing("Utils/Node", "Middle", "8,5"));
        room.Catering().WalkToPosition(room.Get<Node>("Middle"));
        room.UntilIn(LogicBestiolaState.HideForever);
        room.UntilIn(LogicComponent.LogicState.Deactivated, 5.1f);
        room.Do("expect Small is a trap");
    }

    [Fact]
    public void A_worm_is_caught_once_all_of_it_has_been_on_the_trap()
    {
        using var room = Build(0, sBuilt + Worm("6,5", "Right Right"));
        var pantry = room.Get<LogicRoom>("Small");
        room.Until(pantry.IsVermisInsideTrap, "its head is on the trap");
        AllBestioles.ForEach(creature => creature.OnPulsar());
        Assert.True(pantry.IsTrapActive() && !room.Worm().IsDead());
        room.Until(() => room.Worm().IsDead(), "it is caught", 10);
    }

    [Fact]
    public void The_void_tears_a_trap_apart_and_takes_its_makers()
    {
        const string Loose = """
            ###########
            #*#########
            #*#????####
            #*??????..#
            #*#????####
            #*#########
            ###########
            #.#########
            ###########
            """;
        using var room = RoomStage.Build(
            Loose, Intern("1,1") + SideDoor("2,5") + Room("Pantry", "5,5", 3, "mStartsWithActivatedBestiolaTrap='true'"));
        room.Do("look at 2,5; press Door");
        room.Until(() => AllBestioles.TrueForAll(creature => creature.IsDead()), "all four are out in space", 20);
        room.Do("expect not Pantry is a trap");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_reset_sets_a_sprung_trap_again()
    {
        using var room = Build(0, sBuilt);
        room.Intern.CenterInTile(room.Tile(8, 5));
        room.Do("until he has died; until the level restarts; expect Small is a trap for 2");
        Assert.Equal(4, AllBestioles.Count(creature => creature.IsTurnedIntoTrap()));
        Assert.False(room.Intern.IsMovementBlocked());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Small_rooms_get_their_trap_too(int side)
    {
        using var room = Build(0, Room("Closet", "14,5", side, "mStartsWithActivatedBestiolaTrap='true'"));
        room.Do("wait 1; expect Closet is a trap for 2");
    }

    [Fact]
    public void A_room_for_a_trap_without_floor_in_its_corners_is_a_mistake()
    {
        using var game = new ShippedGame();
        LoadedScene.Small(Room("Bad", "8,5", 5), Grid);
        Assert.Contains("floor in its corners", Assert.Single(game.TakeFaults()));
    }
}
