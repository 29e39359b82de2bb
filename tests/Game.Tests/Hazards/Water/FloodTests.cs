using NightShift.Engine;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class FloodTests
{
    // The door stands at 4,1.
    private const string TwoRooms = """
        #########
        #~~~#~~~#
        #~~~~~~~#
        #########
        """;

    [Fact]
    public void Nobody_is_wet_after_a_restart()
    {
        using var room = RoomStage.PlayWith("rooms/Flood", """<object template="Characters/Creatures/Sagitta" name="Ball" tile="2,2"/>""");
        room.Do("press Gate; until 2,2 is flooded; press Gate; until 2,2 is dry");
        var place = room.Tile(2, 2);
        Assert.True(LogicCharco.CharcoInTile(place));
        room.Reset(EGameAction.ResetLevelFromPause);
        room.Wait(0.5f);
        Assert.False(LogicCharco.CharcoInTile(place));
    }

    [Theory]
    [InlineData(true, "~~~")]
    [InlineData(false, "...")]
    public void The_room_of_an_open_gate_is_full_before_the_picture_returns(bool isDoorOpen, string beyond)
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3", isOpen: true) + Door("4,1", isOpen: isDoorOpen));
        foreach (var action in new[] { EGameAction.ResetLevel, EGameAction.ResetLevelToInitialPosition })
        {
            room.Do("until he has control");
            room.Manager.DoGameAction(action);
            room.Until(room.Manager.IsResetLevelCutsceneFrames, "the reset");
            room.Until(() => !room.Manager.IsResetLevelCutsceneFrames(), "the fade begins");
            Assert.Equal(("~~~", beyond), (room.Flood(1, 1, 3), room.Flood(1, 5, 7)));
            room.Do("expect not FxFillWater sounds for 1");
        }
    }

    [Fact]
    public void A_room_fills_all_together_and_only_after_the_stream()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3") + Door("4,1", isOpen: true));
        room.Signal("Gate", true);
        room.Until(() => room.Tile(2, 1).HaveWaterTongue(), "the stream has crossed");
        Assert.Equal(".......", room.Flood(1, 1, 7));
        room.Until(() => room.Tile(2, 2).mFloodedPerc > 0.4f, "it rises");
        Assert.Equal(room.Tile(2, 2).mFloodedPerc, room.Tile(7, 2).mFloodedPerc);
        Assert.Equal(0, WaterExpandSynchronizerModule.GetInstance().GetActiveTongues());
    }

    [Theory]
    [InlineData("First", "Second")]
    [InlineData("Second", "First")]
    public void Of_two_gates_either_keeps_the_flood(string one, string other)
    {
        using var room = TwoGates();
        room.Signal(one, false);
        room.Wait(2);
        Assert.Equal("~~~~~~~", room.Flood(1, 1, 7));
        room.Signal(other, false);
        room.Wait(2);
        Assert.Equal(".......", room.Flood(1, 1, 7));
    }

    [Fact]
    public void A_gate_that_shuts_while_a_door_is_shut_is_forgotten_in_the_doorway_too()
    {
        using var room = TwoGates();
        foreach (var (device, isOn) in new[] { ("Door", false), ("Second", false), ("Door", true), ("First", false) })
        {
            room.Signal(device, isOn);
            room.Wait(2);
        }
        Assert.Equal(".......", room.Flood(1, 1, 7));
    }

    [Fact]
    public void A_doorway_that_was_cut_off_while_it_was_shut_lets_no_water_in()
    {
        using var room = RoomStage.Build("###########\n#~~~~~~~~~#\n###########", Intern("1,1") + Gate("2,2", isOpen: true) +
            Door("4,1", isOpen: true) + Door("7,1", isOpen: true).Replace("'Door' tile", "'Far' tile"));
        room.Wait(2);
        Assert.Equal("~~~~~~~~~", room.Flood(1, 1, 9));
        foreach (var (device, isOn) in new[] { ("Far", false), ("Door", false), ("Far", true) })
        {
            room.Signal(device, isOn);
            room.Wait(2);
        }
        Assert.Equal(("~~~", "....."), (room.Flood(1, 1, 3), room.Flood(1, 5, 9)));
    }

    [Fact]
    public void A_dry_threshold_above_the_water_stays_dry_when_its_door_opens()
    {
        using var room = RoomStage.Build("#####\n##.##\n##.##\n#~~~#\n#~~~#\n#####",
            Intern("2,4") + Gate("0,1", "Right", isOpen: true) + Door("2,3", "Up"));
        room.Signal("Door", true);
        room.Wait(1);
        Assert.Equal("~~~", room.Flood(2, 1, 3));
        Assert.Equal(0, room.Tile(2, 3).mFloodedPerc);
    }

    [Fact]
    public void A_gate_refills_its_tile_half_a_second_after_that_has_drained()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3", isOpen: true));
        room.Wait(1);
        room.Water(2, 2).DisconnectFromSeaGate(room.Get<LogicSeaGate>("Gate"));
        room.Until(() => room.Tile(2, 2).mFloodedPerc == 0, "it has drained", 1);
        room.Wait(0.4f);
        Assert.Equal(0, room.Tile(2, 2).mFloodedPerc);
        room.Until(() => room.Tile(2, 2).mFloodedPerc == 1, "it is full again", 2);
    }

    [Fact]
    public void Without_power_a_gate_goes_on_feeding_and_its_flood_does_not_stir()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3"));
        var gate = room.Get<LogicSeaGate>("Gate");
        room.Signal("Gate", true);
        room.Until(() => room.Tile(2, 2).mFloodedPerc == 1, "it is full");
        gate.PowerOff();
        for (var frame = 0; frame < 30; frame++)
        {
            room.Wait(Time.Delta);
            Assert.Equal("~~~", room.Flood(2, 1, 3));
        }
        room.Water(2, 2).DisconnectFromSeaGate(gate);
        room.Until(() => room.Tile(2, 2).mFloodedPerc == 0, "it has drained", 1);
        room.Until(() => room.Tile(2, 2).mFloodedPerc == 1, "it is full again", 2);
    }

    [Fact]
    public void A_closing_door_leaves_each_room_its_own_gate()
    {
        using var room = TwoGates();
        room.Signal("Door", false);
        room.Wait(2);
        Assert.Equal("First", Assert.Single(room.Water(1, 2).GetConnectedSeagates()).Name);
        Assert.Equal("Second", Assert.Single(room.Water(7, 2).GetConnectedSeagates()).Name);
        Assert.False(room.Water(3, 1).HasPathfind());
        room.Signal("Second", false);
        room.Wait(2);
        Assert.Equal(("~~~", "..."), (room.Flood(1, 1, 3), room.Flood(1, 5, 7)));
    }

    [Fact]
    public void Losing_an_earlier_gate_does_not_skip_the_test_of_a_later_one()
    {
        using var room = TwoGates();
        room.Get<LogicDoor>("Door").ForceClose();
        var water = room.Water(3, 1);
        var (near, far) = (room.Get<LogicSeaGate>("First"), room.Get<LogicSeaGate>("Second"));
        var links = SourceLinks<LogicSeaGate>.Of(water);
        links.Sources.AddRange([near, far]);
        links.TestAll(false);
        links.TestNext(false);
        links.Disconnect(near, false, false);
        Assert.True(links.IsTesting);
    }

    [Fact]
    public void A_gate_shut_by_a_script_leaves_no_water_and_no_sound_of_it()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3", isOpen: true));
        room.Do("until FxWavesWater sounds");
        room.Get<LogicSeaGate>("Gate").ForceClose();
        room.Wait(0.05f);
        Assert.Equal(".......", room.Flood(1, 1, 7));
        room.Do("until not FxWavesWater sounds within 3");
    }

    [Theory]
    [InlineData('=', "~~~")]
    [InlineData('_', "...")]
    [InlineData('.', "...")]
    public void It_gets_to_the_next_room_only_over_tiles_that_can_flood(char between, string flood)
    {
        using var room = RoomStage.Build(TwoRooms.Replace("#~~~~~~~#", $"#~~~{between}~~~#"), Intern("1,1") + Gate("2,3", isOpen: true));
        room.Wait(1);
        Assert.Equal(flood, room.Flood(1, 5, 7));
    }

    [Theory]
    [InlineData("Door", "Right")]
    [InlineData("EnergyDoor", "Right")]
    [InlineData("Door", "Down")]
    [InlineData("EnergyDoor", "Down")]
    public void A_door_holds_it_back_lets_it_in_and_cuts_it_off_again_and_again(string kind, string facing)
    {
        var grid = facing == "Right" ? TwoRooms : "#####\n#~~~#\n#~~~#\n##~##\n#~~~#\n#~~~#\n#####";
        var (intern, gate, door) = facing == "Right" ? ("1,2", "2,3", "4,1") : ("1,5", "3,6", "2,3");
        using var room = RoomStage.Build(
            grid, Intern(intern) + Gate(gate, isOpen: true) + (kind == "Door" ? Door(door, facing) : EnergyDoor(door, facing)));
        var beyond = facing == "Right" ? room.Tile(7, 2) : room.Tile(1, 1);
        for (var round = 0; round < 2; round++)
        {
            room.Wait(3);
            Assert.Equal(0, beyond.mFloodedPerc);
            Assert.True(room.Intern.IsInsideWater());
            room.Signal("Door", true);
            room.Wait(4);
            Assert.Equal(1, beyond.mFloodedPerc);
            room.Signal("Door", false);
        }
    }

    [Fact]
    public void A_system_door_that_is_still_opening_when_the_water_comes_lets_it_in_once_it_is_open()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3") + Door("4,1").Replace("Door'", "SystemDoor'").Replace("LogicDoor", "LogicSystemDoor"));
        room.Signal("SystemDoor", true);
        room.Get<LogicSeaGate>("Gate").ForceOpen();
        room.Wait(4);
        Assert.Equal("~~~~~~~", room.Flood(1, 1, 7));
    }

    [Fact]
    public void Water_that_comes_back_while_it_drains_also_flows_through_a_door_that_opened_meanwhile()
    {
        using var room = RoomStage.Build("#############\n#~~~~~~~~~~~#\n#############", Intern("10,1") +
            Gate("6,2", isOpen: true, name: "First") + Gate("10,2", isOpen: true, name: "Second") +
            Door("4,1") + Door("8,1").Replace("'Door' tile", "'Far' tile"));
        room.Wait(1);
        foreach (var (device, isOn) in new[] { ("First", false), ("Door", true), ("Far", true) })
        {
            room.Signal(device, isOn);
            room.Wait(0.1f);
        }
        room.Wait(4);
        Assert.Equal("~~~~~~~~~~~", room.Flood(1, 1, 11));
    }

    [Theory]
    [InlineData("-Door +Hatch -Lower", 1)]
    [InlineData("-Lower +Lower -Door +Door -Upper", 3)]
    public void A_door_that_opens_above_a_flood_brings_back_no_gate_that_was_cut_off(string signals, int dryRow)
    {
        using var room = RoomStage.Build("#####\n#~~~#\n##~##\n#~~~#\n##~##\n#~~~#\n#####", Intern("1,3") +
            Gate("0,1", "Right", isOpen: true, name: "Lower") + Gate("3,6", isOpen: true, name: "Upper") +
            Door("2,4", "Down", isOpen: true) + Door("2,2", "Down").Replace("'Door' tile", "'Hatch' tile"));
        foreach (var signal in signals.Split(' '))
        {
            room.Wait(2);
            room.Signal(signal[1..], signal[0] == '+');
        }
        room.Wait(2);
        Assert.Equal("...", room.Flood(dryRow, 1, 3));
    }

    [Fact]
    public void A_reset_dries_both_halves_of_a_corridor()
    {
        using var room = RoomStage.Build(TwoRooms.Replace("#~~~~~~~#", "#~~~|~~~#"), Intern("1,1") + Gate("2,3"));
        var picture = room.Tile(4, 1).mTileMap.Flood!;
        room.Get<LogicSeaGate>("Gate").ForceOpen();
        room.Until(() => picture.LevelAt(4.2f, 1.5f) == 1 && picture.LevelAt(4.8f, 1.5f) == 1, "the corridor is under water");
        room.AssertResetRestoresAll();
        Assert.Equal((0, 0), (picture.LevelAt(4.2f, 1.5f), picture.LevelAt(4.8f, 1.5f)));
    }

    [Theory]
    [InlineData("rooms/Flood")]
    [InlineData("rooms/Stream")]
    public void Fifty_resets_at_random_moments_leave_nothing_behind(string scene)
    {
        using var room = RoomStage.Play(scene);
        var chance = new Random(5);
        var pools = new[] { LogicWater.sWaterPool!, LogicWaterTonguePart.sWaterTonguePartPool!, LogicWaterTongueJet.sWaterTongueJetPool! };
        var sizes = Array.ConvertAll(pools, static pool => pool.GetInstancesNumber());
        for (var round = 0; round < 50; round++)
        {
            room.Manager.SetResetLevelExtraTime(0);
            room.Signal("Gate", true);
            for (var deeds = chance.Next(4); deeds > 0; deeds--)
            {
                room.Wait(2 * chance.NextSingle());
                room.Signal(chance.Next(3) == 0 ? "Gate" : "Door", chance.Next(3) > 0);
            }
            room.AssertResetRestoresAll(round % 5 == 0 ? EGameAction.ResetLevelToInitialPosition : EGameAction.ResetLevel);
            Assert.DoesNotContain(World.FindAll<MeshRenderer>(), static mesh => mesh.Name == "BasicGrid");
        }
        Assert.Equal(sizes, Array.ConvertAll(pools, static pool => pool.GetInstancesNumber()));
        room.Signal("Gate", true);
        room.Until(() => room.Tile(1, 3).IsFlooded(true), "it still floods");
    }

    [Fact]
    public void Standing_water_allocates_nothing()
    {
        using var room = RoomStage.Build(TwoRooms, Intern("1,1") + Gate("2,3", isOpen: true));
        room.Wait(60);
        var all = LogicWater.sWaterInstances.Values.Concat<LogicInGame>(LogicWaterBubble.sWaterBubbleInstances).ToArray();
        Allocations.AssertNone(() =>
        {
            foreach (var water in all)
            {
                water.UpdateComponent();
                water.LateUpdateComponent();
            }
        });
    }

    private static RoomStage TwoGates()
    {
        // A gate that finds water before it adds none of its own, so they start apart.
        var room = RoomStage.Build(TwoRooms, Intern("1,1") + Door("4,1") +
            Gate("2,3", isOpen: true, name: "First") + Gate("6,3", isOpen: true, name: "Second"));
        room.Signal("Door", true);
        room.Wait(2);
        return room;
    }
}
