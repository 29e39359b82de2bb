using NightShift.Engine;
using static NightShift.Game.LogicFurax;
using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

public sealed class FuraxHuntTests
{
    private const string Terminal =
        "<object template='Devices/Terminal' name='Desk' tile='3,6'><LogicTerminal mConnectableColor='RED'/></object>";

    private static readonly string sBothDoors = Door("Red", "7,5") + Door("Blue", "7,1");

    [Fact]
    public void It_passes_a_nearer_colleague_for_a_human_and_then_wonders_three_times()
    {
        using var room = RoomStage.Build(Hall, Intern("14,5") + Sales("5,5") +
            Sales("1,3", "mSpeed='0' mDoThinkingAnimation='false'", "Other"));
        room.Manager.SetResetLevelExtraTime(20);
        room.Until(() => room.Sales().IsIn(LogicFuraxState.Attack), "it strikes");
        Assert.False(room.Sales().IsCoordinated());
        Assert.Equal(3, room.CountShown(room.Sales("Other"), "Think", 8));
    }

    [Fact]
    public void A_reset_in_the_middle_of_a_thought_does_not_root_it_to_the_spot()
    {
        using var room = RoomStage.Build(Hall, Intern("14,5") + Sales("2,5"));
        room.Sales().Force3Thinks();
        room.Until(room.Sales().IsThinking, "it thinks", 5);
        room.Reset();
        room.Until(room.Intern.IsDead, "it has caught him", 15);
    }

    [Fact]
    public void It_thinks_of_a_burger_and_eats_Catering_before_a_nearer_human()
    {
        using var room = RoomStage.Build(Hall, Intern("1,4") + Sales("4,4") + Creature("Bestiola", "Food", "12,4"));
        var icon = room.Sales().Owner.FindChild(ThoughtIcon.FoodPath)!.GetComponent<GraphicsSprite>()!;
        Assert.True(icon.IsEnabled());
        room.Until(room.Get<LogicBestiola>("Food").IsDead, "it has eaten", 10);
        Assert.False(icon.IsEnabled() || room.Intern.IsDead());
    }

    [Fact]
    public void The_victim_is_he_whom_it_touched_though_it_touches_something_else_as_it_turns_fierce()
    {
        using var room = RoomStage.Build(Hall, Intern("7,4") + Sales("3,4", "mSpeed='0'") +
            "<object template='Triggers/Trigger' tile='9,4'><LogicTrigger mType='Trigger'/></object>");
        room.Sales().Stop();
        room.Sales().MoveToPosition(room.PlaceOf(7, 4).ToVector2() - new System.Numerics.Vector2(90, 0), true, true);
        room.Until(() => room.Sales().IsIn(LogicFuraxState.Transform), "it has touched him");
        room.Sales().MoveToPosition(room.Tile(9, 4), true, true);
        room.Do("until he dies within 2");
    }

    [Fact]
    public void Who_is_struck_from_above_does_not_burst_out_of_the_goo()
    {
        using var room = RoomStage.Build(Hall, Intern("7,3") + Sales("7,5"));
        room.Do("until he dies; wait 0.1");
        for (var frame = 0; frame < 12; frame++)
        {
            var farToNear = room.Frames.Visible.OfType<AtlasSprite>().Select(static sprite => sprite.Current?.Name ?? "").ToList();
            Assert.InRange(farToNear.IndexOf("Die"), 0, farToNear.IndexOf("DieBabasStartUp"));
            room.Frames.Step();
        }
    }

    [Fact]
    public void Called_away_before_the_blow_it_lets_go()
    {
        using var room = RoomStage.Build(Hall, Intern("7,4") + Sales("3,4"));
        room.Until(() => room.Sales().IsIn(LogicFuraxState.Attack), "it strikes");
        Assert.True(room.Intern.IsMovementBlocked());
        room.Sales().Stop();
        Assert.False(room.Intern.IsMovementBlocked());
    }

    [Fact]
    public void Prey_that_was_switched_off_at_the_start_is_hunted_once_it_is_there()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Sales("3,4") +
            Creature("Sagitta", "Mail", "12,4", "mStartsDeactivated='true'"));
        room.Do("expect Sales is at 3,4 for 2");
        room.Get<LogicSagitta>("Mail").Enable();
        room.Do("until Sales is at 10,4");
    }

    [Theory]
    [InlineData("1,5", "3,2")]
    [InlineData("1,5", "4,1")]
    [InlineData("5,1", "2,4")]
    [InlineData("2,3", "6,3")]
    public void Two_find_each_other_and_say_three_sentences_each(string first, string second)
    {
        using var room = RoomStage.Build(Offices, Intern("11,3") + sBothDoors + Sales(first) + Sales(second, name: "Other"));
        room.Until(() => room.Sales().IsCoordinated(), "they talk", 5);
        Assert.Equal(3, room.CountShown(room.Sales("Other"), "Speak", 5));
        room.Do("until a hunter waits at Red and a hunter waits at Blue");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void The_dying_are_not_talked_back_to_life()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Sales("3,4", "InitialOrientation='Right'") +
            Sales("4,4", name: "Other"));
        room.Sales("Other").SetNewState(new StatePair(LogicFuraxState.DieByGas));
        room.Do("expect Other is dead for 3");
    }

    [Fact]
    public void A_blocker_in_the_near_doorway_sends_it_through_the_other()
    {
        using var room = RoomStage.Build(Offices, Intern("12,5") + Sales("1,5") +
            "<object template='PathBlockers/PathBlocker' tile='7,5'/>");
        room.UntilSalesIsAt(7, 1);
    }

    [Fact]
    public void A_blocker_whose_switch_keeps_it_off_does_not_close_behind_it()
    {
        using var room = RoomStage.Build(Offices, Intern("12,5") + Sales("1,5") +
            "<object template='PathBlockers/PathBlocker' name='Blocker' tile='7,5'/><object template='Triggers/PathSwitch' tile='1,1'>" +
            "<LogicTriggerPathBlocker mFuraxBlockers='Blocker' mActivateMode='EnableWhenTriggerIsActive'/></object>");
        var blocker = room.Get<LogicPathBlocker>("Blocker");
        blocker.Disable();
        room.UntilSalesIsAt(7, 5);
        blocker.Enable();
        room.Do("until he dies");
        Assert.False(Physics.OverlapsSphere(room.PlaceOf(7, 5), 10, room.Manager.LayerMaskFuraxBlockers));
    }

    [Fact]
    public void A_door_shut_in_its_way_is_shunned_by_the_whole_pack()
    {
        const string InPack = "mDefaultIsCoordinated='true'";
        using var room = RoomStage.Build(Offices, Intern("12,5") + Door("Red", "7,5", "mDefaultNotActivated='false'") +
            Door("Blue", "7,1") +
            Sales("1,5", InPack + " mStartsDeactivated='true'") + Sales("1,1", InPack + " mSpeed='0' mDoorsToIgnore='Red'", "Other"));
        room.Sales().Enable();
        room.UntilSalesIsAt(3, 5);
        room.Signal("Red", isOn: false);
        room.Until(() => room.Sales("Other").HasExcludedDoorTile(room.Tile(7, 5)), "the other has heard", 1);
        room.UntilSalesIsAt(6, 5);
        Assert.False(room.Sales("Other").HasExcludedDoorTile(room.Tile(7, 5)));
    }

    [Fact]
    public void Told_to_ignore_its_door_it_takes_the_other()
    {
        using var room = RoomStage.Build(Offices, Intern("9,5") + sBothDoors + Sales("2,3"));
        room.Do("until a hunter waits at Red");
        room.Sales().IgnoreDoor(room.Get<LogicDoor>("Red"));
        room.Do("until a hunter waits at Blue");
        room.Reset();
        room.Do("until a hunter waits at Red");
    }

    [Fact]
    public void A_terminal_takes_it_two_seconds_and_a_third()
    {
        using var room = AtTerminal();
        Assert.InRange(room.SecondsUntil(room.Get<LogicDoor>("Red").IsOpenOrOpening, "the door opens"), 2.35f, 2.45f);
    }

    [Theory]
    [InlineData("ignored")]
    [InlineData("killed")]
    [InlineData("disabled")]
    public void Taken_from_a_terminal_it_gives_it_back(string how)
    {
        using var room = AtTerminal();
        Assert.True(room.Get<LogicDoor>("Red").IsControlledByFurax());
        Action take = how switch
        {
            "ignored" => () => room.Sales().IgnoreTerminal(room.Get<LogicTerminal>("Desk")),
            "killed" => room.Sales().KillMe,
            _ => room.Sales().Disable,
        };
        take();
        room.Do("expect Red is shut for 4");
        Assert.False(room.Get<LogicDoor>("Red").IsControlledByFurax());
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_guard_keeps_its_post_until_the_way_is_open()
    {
        using var room = RoomStage.Build(Offices, Intern("11,3") + sBothDoors + Sales("4,4") + Place("2,2"));
        room.Sales().SetGuard(room.Get<Node>("Place"), Orientation8.Left);
        room.Do("until Sales is at 2,2; wait 1; expect Sales is at 2,2 and Sales faces Left for 3");
        room.Signal("Blue", isOn: true);
        room.Do("until he dies");
    }

    [Fact]
    public void On_a_scripted_walk_it_leaves_him_alone()
    {
        using var room = RoomStage.Build(Hall, Intern("13,5") + Sales("8,3") + Place("2,3"));
        room.Sales().WalkToPosition(room.Get<Node>("Place"));
        room.UntilSalesIsAt(2, 3);
        room.Do("until he dies");
    }

    [Fact]
    public void It_hammers_on_a_shell_for_five_seconds_and_then_watches_from_afar()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Place("2,3") + Creature("Sagitta", "Mail", "10,4") +
            Sales("3,4", "mNodesToGoAfterSagittaProtects='Place'"));
        room.Until(() => room.Sales().IsIn(LogicFuraxState.WaitingForSagitta), "it hammers");
        Assert.InRange(room.SecondsUntil(() => room.Sales().IsIn(LogicFuraxState.GoToWaitingSagittaNode), "it gives up"), 5, 5.1f);
        room.Do("until Sales is at 6,3; expect not Mail is dead");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_one_of_a_pack_bites_a_stuck_worm(bool isInPack)
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,1") + WormRoom.Worm("12,3", "Right Right Right") +
            Sales("1,3", $"mDefaultIsCoordinated='{(isInPack ? "true" : "false")}'"));
        room.Wait(16);
        Assert.Equal(isInPack, room.Worm().IsDead());
        Assert.True(room.Sales().IsIn(LogicComponent.LogicState.Idle));
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void One_who_dies_beside_a_stuck_worm_makes_room_for_the_next()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,1") + WormRoom.Worm("12,3", "Right Right Right") +
            Sales("5,3", "mDefaultIsCoordinated='true'", "First") + Sales("1,3", "mDefaultIsCoordinated='true'"));
        room.Until(() => room.Sales("First").IsIn(LogicFuraxState.AttackVermisTail), "it bites");
        room.Sales("First").KillMe();
        room.Until(room.Worm().IsDead, "the other has finished the worm");
    }

    [Fact]
    public void Called_away_from_a_burst_worm_it_can_still_kill()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("2,3") + WormRoom.Worm("12,3", "Right Right Right") +
            Sales("5,3", "mDefaultIsCoordinated='true'") + Place("7,3"));
        room.Until(() => room.Worm().Pieces()[^1].IsDead(), "it has given the last bite");
        Assert.True(room.Sales().IsIn(LogicFuraxState.AttackVermisTail));
        room.Sales().WalkToPosition(room.Get<Node>("Place"));
        room.Do("until he dies");
    }

    [Fact]
    public void Waiting_at_a_door_allocates_nothing()
    {
        using var room = RoomStage.Build(Offices, Intern("9,5") + sBothDoors + Sales("2,3", "mDefaultCanOpenDoors='true'"));
        room.Do("until a hunter waits at Red; wait 5");
        Allocations.AssertNone(() => room.Wait(0.5f));
    }

    private static RoomStage AtTerminal()
    {
        var room = RoomStage.Build(Offices, Intern("11,3") + sBothDoors + Terminal + Sales("2,2", "mDefaultCanOpenDoors='true'"));
        room.Until(() => room.Sales().IsIn(LogicFuraxState.ChaseOpenDoorWithTerminalActivate), "it is at the terminal");
        return room;
    }
}
