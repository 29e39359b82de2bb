using NightShift.Engine;
using static NightShift.Game.LogicBlackFurax;
using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

public sealed class BlackFuraxTests
{
    private const string Pools = """
        #############
        #~~~~~#~~~~~#
        #~~~~~|~~~~~#
        #~~~~~#~~~~~#
        #############
        """;

    private const string Square = """
        #############
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #...........#
        #############
        """;

    [Theory]
    [InlineData("1,6", 2, 6, "6,8", 7, 6)]
    [InlineData("11,6", 10, 6, "6,8", 5, 6)]
    [InlineData("6,1", 6, 2, "8,6", 6, 7)]
    [InlineData("6,11", 6, 10, "8,6", 6, 5)]
    public void It_crouches_four_tiles_off_and_lands_one_past_where_he_stood(
        string start, int crouchX, int crouchY, string aside, int landX, int landY)
    {
        using var room = RoomStage.Build(Square, Intern("6,6") + Senior(start));
        room.Until(() => room.Sales().IsIn(LogicBlackFuraxState.JumpStart), "it crouches");
        Assert.Same(room.Tile(crouchX, crouchY), room.Sales().GetCurrentTile());
        room.Do($"tap {aside}");
        room.Until(() => room.Sales().IsIn(LogicBlackFuraxState.JumpEnd), "it lands", 2);
        Assert.Same(room.Tile(landX, landY), room.Sales().GetCurrentTile());
        Assert.InRange(room.SecondsUntil(() => !room.Sales().IsIn(LogicBlackFuraxState.JumpEnd), "it gets up"), 0.95f, 1.05f);
        Assert.False(room.Get<LogicBlackFurax>("Sales").IsShockedOrStunned());
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("Own", true)]
    [InlineData("Far", true)]
    [InlineData("Own Far", false)]
    public void It_breaks_a_door_with_water_on_one_side_only(string gates, bool breaks)
    {
        using var room = RoomStage.Build(Pools, Intern("11,1") + Door("Red", "6,2") + Senior("5,2") +
            Waterworks.Gate("3,4", name: "Own") +
            Waterworks.Gate("9,4", name: "Far"));
        room.Do("until a hunter waits at Red");
        foreach (var gate in gates.Split(' '))
            room.Signal(gate, isOn: true);
        var door = room.Get<LogicDoor>("Red");
        room.Until(() => room.Tile(5, 2).IsFlooded(true) || room.Tile(7, 2).IsFlooded(true), "the water has come");
        room.Wait(3);
        Assert.False(door.IsCrashedOrDestroyed());
        room.Wait(0.6f);
        Assert.Equal(breaks, door.IsCrashedOrDestroyed());
    }

    [Fact]
    public void A_reset_leaves_it_facing_as_it_was_placed()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Senior("4,4", "InitialOrientation='Left'"));
        room.Reset();
        room.Do("expect Sales faces Left");
    }

    [Fact]
    public void It_strikes_whom_a_stream_washes_against_it()
    {
        using var room = RoomStage.Build(WormRoom.Corridor.Replace("#............#", "#~~~~~~~~~~~~#"),
            Intern("3,3") + Senior("11,3", "mSpeed='0' mWaterSpeed='0'") + Waterworks.Gate("1,4"));
        room.Signal("Gate", isOn: true);
        room.Until(room.Intern.IsDead, "it has struck", 10);
    }

    [Theory]
    [InlineData(LogicFurax.LogicFuraxState.Attack)]
    [InlineData(LogicFurax.LogicFuraxState.DieByFlame)]
    public void It_does_not_swim_on_while_it_bites_or_dies(int state)
    {
        using var room = RoomStage.Build(Pools.Replace('#', '~').Replace('|', '~'), Intern("11,1") + Senior("2,2") + Waterworks.Gate("3,4", isOpen: true));
        var swimming = World.Find("Sales")!.FindChild("FxSwim")!.GetComponent<AudioSource>()!;
        room.Until(() => swimming.IsPlaying, "it swims");
        if (state == LogicFurax.LogicFuraxState.DieByFlame)
            room.Sales().KillByFlame();
        room.Until(() => room.Sales().IsIn(state), "it bites or dies");
        Assert.False(swimming.IsPlaying);
    }

    [Fact]
    public void It_leaves_terminals_alone()
    {
        using var room = RoomStage.Build(Pools, Intern("11,1") + Door("Red", "6,2") + Senior("2,2", "mDefaultCanOpenDoors='true'") +
            "<object template='Devices/Terminal' tile='2,4'><LogicTerminal mConnectableColor='RED'/></object>");
        room.Do("until a hunter waits at Red; expect Red is shut for 5");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Current_holds_it_and_leaves_it_stunned_but_does_not_wake_the_dying(bool isDying)
    {
        using var room = RoomStage.Build(Pools, Intern("11,1") +
            Door("Red", "6,2", "mIsFuraxWaitableDoorLeftDown='false'") + Senior("2,2") +
            Waterworks.Gate("3,4", isOpen: true));
        room.Do("until Sales wades; wait 3");
        if (isDying)
            room.Sales().KillByParvus();
        var shocker = new ShockedWaterTests.Shocker();
        room.Water(1, 1).Shock(shocker.Creature);
        room.Wait(0.5f);
        Assert.Equal(!isDying, room.Sales().IsIn(LogicBlackFuraxState.Shocked));
        if (isDying)
            return;
        shocker.Stop();
        room.Until(() => room.Sales().IsIn(LogicBlackFuraxState.Stunned), "the current is off");
        Assert.InRange(room.SecondsUntil(() => !room.Sales().IsIn(LogicBlackFuraxState.Stunned), "it comes round"), 5.75f, 6.4f);
    }
}
