using NightShift.Engine;
using ArmState = NightShift.Game.LogicOstrakLeftArm.LogicOstrakLeftArmState;

namespace NightShift.Game.Tests;

public sealed class BossArmTests
{
    /// <summary>Of its two tiles the arm always takes the first, 1,1.</summary>
    private const string Closet = "######\n#~~###\n######";

    private static RoomStage Build(string grid, string intern, string objects = "", string fields = "") => RoomStage.Build(grid, $"""
        <object template='Characters/Vavove' name='Vavove' tile='{intern}'/>
        <object template='Characters/Boss/Arm' name='Arm' tile='4,1'><LogicOstrakLeftArm {fields}/></object>
        {objects}
        """);

    /// <summary>Answers the seconds that it took.</summary>
    private static double Await(RoomStage room, int state)
    {
        var (arm, start) = (room.Get<LogicOstrakLeftArm>("Arm"), Time.SinceStart);
        room.Until(() => arm.GetCurrentState().mainState == state, $"the arm is in state {state}");
        return Time.SinceStart - start;
    }

    [Fact]
    public void It_knocks_three_times_and_spares_the_next_tile()
    {
        using var room = Build(Closet, "2,1");
        Await(room, ArmState.GroundHits);
        Assert.Equal(3, Await(room, ArmState.Attack), 0.25);
        Assert.Equal(2.5, Await(room, LogicComponent.LogicState.Idle), 0.15);
        Assert.Equal(4, Await(room, ArmState.GroundHits), 0.1);
        room.Do("expect Arm is at 1,1 and not he is dead");
    }

    [Fact]
    public void It_kills_him_on_its_tile_with_one_blob()
    {
        using var room = Build(Closet, "1,1");
        Await(room, ArmState.Attack);
        room.Do("until he dies within 0.2; wait 0.5");
        Assert.Single(World.FindAll<LogicBabas>(), static goo => goo.IsEnabled());
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void After_a_reset_it_gives_every_warning_again()
    {
        using var room = Build(Closet, "2,1");
        room.Reset();
        var first = Await(room, ArmState.GroundHits);
        room.Wait(2.2f);
        room.AssertResetRestoresAll();
        room.Wait(4);
        room.Reset();
        Assert.Equal(first, Await(room, ArmState.GroundHits), 0.1);
        Assert.Equal(3, Await(room, ArmState.Attack), 0.25);
    }

    [Fact]
    public void It_does_not_strike_while_the_player_has_no_control()
    {
        using var room = Build(Closet, "1,1");
        Await(room, ArmState.GroundHits);
        room.Manager.DoGameAction(EGameAction.ControlDisable);
        room.Do("expect Arm is in state GroundHits for 8");
    }

    [Fact]
    public void It_gives_up_a_tile_that_somebody_else_has_taken()
    {
        using var room = Build("########\n#..###.#\n########", "2,1",
            "<object template='Characters/Bystanders/Cook' name='Cook' tile='6,1'/>");
        Await(room, ArmState.GroundHits);
        room.Get<LogicRandomGuy>("Cook").Reiniciar(room.PlaceOf(1, 1));
        room.Do("expect not Arm is in state Attack for 4; expect Arm is in state Idle");
    }

    [Fact]
    public void With_only_a_doorway_in_reach_it_stays_away()
    {
        using var room = Build("######\n##.###\n######", "2,1",
            "<object template='Devices/Door' tile='2,1'><LogicDoor mDefaultNotActivated='false'/></object>");
        room.Do("expect Arm is in state Idle for 12");
    }

    [Fact]
    public void Its_hole_leaks_until_a_reset_takes_the_gate_back()
    {
        using var room = Build(Closet, "2,1", "<object template='Characters/Boss/Leak' name='Leak' tile='5,2'/>", "seaGate='Leak'");
        room.Do("until 2,1 is flooded; expect Leak is at 1,1");
        room.AssertResetRestoresAll();
        room.Do("expect Leak is at 5,2 and 1,1 is dry for 5");
    }

    [Fact]
    public void A_reset_makes_a_worm_whole_that_it_has_burst()
    {
        using var room = RoomStage.Play("rooms/BossArm");
        Await(room, ArmState.Attack);
        room.Wait(0.1f);
        Assert.Contains(room.Worm().Pieces(), static piece => piece.MultiExplosionStarted());
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void The_final_worm_bursts_when_it_runs_into_the_arm()
    {
        const string Corridors =
            "####################\n#..................#\n####################\n####.###############\n####################";
        using var room = Build(Corridors, "4,1",
            WormRoom.Worm("10,3", "Right Right Right Right Right Right Right Right", kind: "VermisBoss"));
        var arm = room.Get<LogicOstrakLeftArm>("Arm");
        var tile = room.Worm().GetTileForward()!;
        arm.SetNewState(new StatePair(ArmState.GroundHits));
        arm.MoveToPosition(tile, true, false);
        arm.SetNewState(new StatePair(ArmState.Attack));
        room.Until(room.Worm().MultiExplosionStarted, "it bursts", 0.5f);
        Assert.NotSame(tile, room.Worm().GetCurrentTile());
    }
}
