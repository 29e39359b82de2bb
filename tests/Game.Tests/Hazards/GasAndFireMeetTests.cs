using NightShift.Engine;
using static NightShift.Game.Tests.Gasworks;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

/// <summary>What gas and fire make of each other, and of all else that a corridor may hold.</summary>
public sealed class GasAndFireMeetTests
{
    private const string StartsOn = "mDefaultNotActivated='false'";

    /// <summary>It stands on the fourth tile of seven, and holds or yields alike to what grows and to what is there at once.</summary>
    [Theory]
    [InlineData('.', "Door", "LogicDoor", "", false, false)]
    [InlineData('.', "Door", "LogicDoor", StartsOn, true, true)]
    [InlineData('.', "SystemDoor", "LogicSystemDoor", "", false, false)]
    [InlineData('.', "SystemDoor", "LogicSystemDoor", StartsOn, true, true)]
    [InlineData('.', "EnergyDoor", "LogicEnergyDoor", "", true, true)]
    [InlineData('.', "EnergyDoor", "LogicEnergyDoor", StartsOn, true, true)]
    [InlineData('.', "Shower", "LogicShower", "", true, true)]
    [InlineData('.', "Shower", "LogicShower", StartsOn, false, false)]
    [InlineData('=', "Grate", "LogicVentilation", "", true, false)]
    [InlineData('=', null, null, "", true, false)]
    [InlineData('o', null, null, "", false, false)]
    public void What_stops_them(char floor, string? template, string? logic, string more, bool passesGas, bool passesFire)
    {
        var obstacle = template is null ? "" :
            $"<object template='Devices/{template}' tile='4,3'><{logic} InitialOrientation='Right' {more}/></object>";
        Play(Fountain("0,3"), "Fountain", 'g', passesGas);
        Play(Fountain("0,3", more: Filling), null, 'g', passesGas);
        Play(Thrower("0,3"), "Thrower", 'f', passesFire);
        Play(Thrower("0,3", more: Running), null, 'f', passesFire);

        void Play(string source, string? toOpen, char sign, bool passes)
        {
            using var room = Build($"#...{floor}...#", source + obstacle);
            if (toOpen is not null)
            {
                room.Signal(toOpen, true);
                room.Wait(10);
            }
            room.AssertIs((passes ? "#xxxxxxx#" : $"#xxx{floor}...#").Replace('x', sign));
        }
    }

    [Fact]
    public void Fire_crosses_the_void_and_gas_ends_in_it()
    {
        using (var room = Build("#...*...#", Thrower("0,3", more: Running)))
            room.AssertIs("#fffffff#");
        using (var room = Build("#...*...#", Fountain("0,3", more: Running)))
        {
            room.Wait(10);
            room.AssertIs("#ggg*...#");
        }
    }

    [Theory]
    [InlineData("Fountain", "#ggg~~~~#")]
    [InlineData("Thrower", "#fff~~~~#")]
    public void A_flood_ends_them_and_keeps_them_out(string source, string plan)
    {
        var machine = source == "Fountain" ? Fountain("0,3", more: Filling) : Thrower("0,3", more: Running);
        using var room = Build("#...~~~~#", Gate("6,4") + machine);
        room.Signal("Gate", true);
        room.Wait(6);
        room.AssertIs(plan);
    }

    [Fact]
    public void A_stream_puts_out_the_flames_in_its_way()
    {
        using var room = Build("#~~~~~~~#", Thrower("0,3", more: Running) + Gate("8,3", "Left"));
        room.Signal("Gate", true);
        room.Do("until a stream runs over 3,3; wait 0.05; expect not 3,3 burns and not 6,3 burns and 1,3 burns");
    }

    [Theory]
    [InlineData("Fountain", false)]
    [InlineData("Thrower", true)]
    public void A_worm_burns_whole_but_does_not_mind_gas(string source, bool dies)
    {
        const string worm = "<object template='Characters/Creatures/Vermis' name='Worm' tile='3,3'>" +
            "<LogicVermis InitialOrientation='Right' mVermisTailsAndOrientations='Right; Right'/></object>";
        var machine = source == "Fountain" ? Fountain("9,3", "Left", Filling) : Thrower("9,3", "Left", 2, Running);
        using var room = Build("#........#", worm + machine);
        room.Wait(8);
        Assert.Equal(dies, room.Get<LogicVermis>("Worm").IsDead());
        Assert.Equal(dies ? 0 : 2, World.FindAll<LogicVermisTail>().Count(static piece => piece.IsEnabled()));
    }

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
            room.AssertIs("#~~~~#");
            Assert.Equal(20, World.FindAll<LogicWaterBubble>().Count(static bubble => bubble.mInGameToFollowStatic));
            if (life == 0)
                room.Reset();
        }
        room.Signal("Gate", false);
        room.Wait(4);
        room.AssertIs("#fff~#");
        Assert.DoesNotContain(LogicWaterBubble.sWaterBubbleInstances, static bubble => bubble.IsEnabled());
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
