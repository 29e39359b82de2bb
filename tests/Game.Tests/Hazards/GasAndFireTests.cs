using NightShift.Engine;
using static NightShift.Game.Tests.Gasworks;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

/// <summary>Gas and fire in one room with their machines. How each meets the other hazards is in <see cref="HazardPairTests"/>.</summary>
public sealed class GasAndFireTests
{
    [Theory]
    [InlineData("Opens", "#....#", "#ff..#")]
    [InlineData("Closes", "#ff..#", "#....#")]
    public void A_plate_works_a_thrower(string rule, string before, string after)
    {
        var plate = $"<object template='Devices/SensorHuman{rule}' tile='4,3'><LogicDetectorSwitchSensor mConnectableColor='RED'/></object>";
        using var room = Build("#....#", plate + Thrower("0,3", flames: 2, more: "mConnectableColor='RED'"), intern: "3,3");
        room.Wait(2);
        room.AssertIs(before);
        room.Do("walk 4,3; wait 3");
        room.AssertIs(after);
    }

    [Fact]
    public void Under_water_a_thrower_bubbles_and_burns_again_when_it_has_drained()
    {
        using var room = Build("#~~~~#", Gate("4,4") + Thrower("0,3", flames: 3, more: Running));
        for (var life = 0; life < 2; life++)
        {
            room.Signal("Gate", true);
            room.Wait(4);
            room.AssertIs("#wwww#");
            Assert.Equal(20, World.FindAll<LogicWaterBubble>().Count(static bubble => bubble.mInGameToFollowStatic));
            if (life == 0)
                room.Reset();
        }
        room.Signal("Gate", false);
        room.Wait(4);
        room.AssertIs("#fff~#");
        Assert.DoesNotContain(LogicWaterBubble.sWaterBubbleInstances, static bubble => bubble.IsEnabled());
    }

    [Fact]
    public void A_thrower_that_faces_a_wall_across_a_corridor_burns_again_after_a_flood()
    {
        using var room = Build("#~~~~#", Gate("4,4") + Thrower("2,2", "Up", flames: 3, more: Running));
        room.Wait(1);
        room.AssertIs("#fff~#");
        room.Signal("Gate", true);
        room.Wait(4);
        room.AssertIs("#wwww#");
        room.Signal("Gate", false);
        room.Wait(4);
        room.AssertIs("#fff~#");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_blast_runs_through_a_duct_but_not_through_a_door_that_has_just_shut(bool shutsDoor)
    {
        using var room = Build("#..=...#", Fountain("0,3", more: Filling) + Door("5,3", isOpen: true));
        if (shutsDoor)
        {
            room.Signal("Door", false);
            room.Until(room.Gas(5, 3).IsGasEnd, "the door has shut on the gas");
        }
        room.Gas(6, 3).ForceExplosion();
        room.Wait(0.25f);
        room.AssertIs(shutsDoor ? "#gggggf#" : "#ffffff#");
    }

    [Fact]
    public void Spikes_that_close_his_way_keep_him_back_whatever_burns_elsewhere()
    {
        using var room = Build("#......#/########/#fff...#", "<object template='Hazards/Spikes' tile='4,5'/>" +
            Thrower("0,3", flames: 3, more: Running), intern: "1,5");
        room.Wait(1);
        room.Do("tap 6,5; wait 3; expect he is at 3,5");
    }

    [Fact]
    public void Fifty_resets_at_random_moments_leave_nothing_behind()
    {
        using var room = Build(
            "#....#....#/#.........#/#....=....#",
            Fountain("0,4", more: Filling) + Door("5,4") + Thrower("10,4", "Left", 4) + Thrower("8,6", "Down", 1, Running, "Pilot"));
        var chance = new Random(3);
        ObjectPool[] pools = [LogicGas.sGasPool!, LogicFlame.sFlamePool!];
        var sizes = Array.ConvertAll(pools, static pool => pool.GetInstancesNumber());
        string[] devices = ["Fountain", "Door", "Thrower", "Pilot"];
        for (var round = 0; round < 50; round++)
        {
            room.Manager.SetResetLevelExtraTime(0);
            for (var deeds = chance.Next(6); deeds > 0; deeds--)
            {
                room.Signal(devices[chance.Next(devices.Length)], chance.Next(3) > 0);
                room.Wait(3 * chance.NextSingle());
            }
            room.AssertResetRestoresAll(round % 5 == 0 ? EGameAction.ResetLevelToInitialPosition : EGameAction.ResetLevel);
        }
        Assert.Equal(sizes, Array.ConvertAll(pools, static pool => pool.GetInstancesNumber()));
    }

    [Fact]
    public void A_standing_cloud_and_a_burning_line_allocate_nothing()
    {
        using var room = Build("#...#...#", Fountain("0,3", more: Filling) + Thrower("8,3", "Left", more: Running));
        room.Wait(5);
        LogicInGame[] all =
            [.. LogicGas.sGasInstances.Values, .. LogicFlame.sFlameInstances.Values, .. World.FindAll<LogicConnectable>()];
        Allocations.AssertNone(() =>
        {
            foreach (var thing in all)
            {
                thing.UpdateComponent();
                thing.LateUpdateComponent();
            }
        });
    }
}
