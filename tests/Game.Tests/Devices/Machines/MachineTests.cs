using NightShift.Engine;

namespace NightShift.Game.Tests;

public class MachineTests
{
    private const string Grid = "#########\n#.......#\n#.......#\n#.......#\n#.......#\n#########";
    private const string Intern = """<object template="Characters/Vavove" name="Vavove" tile="4,3"/>""";

    /// <summary>Stands for a creature that answers to the pulse and to doors.</summary>
    private sealed class Listener : LogicInGame
    {
        public int Pulses { get; private set; }

        public List<(bool IsOpen, bool IsForced)> Changes { get; } = [];

        public void OnPulsar() => Pulses++;

        public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced) =>
            Changes.Add((aIsOpen, aIsForced));
    }

    [Fact]
    public void A_full_charge_sends_one_pulse_to_the_whole_level()
    {
        using var room = RoomStage.Play("rooms/Machines");
        var listener = room.Intern.Owner.AddComponent<Listener>();
        room.Do("hold Pulsar; wait 4.8");
        Assert.Equal(0, listener.Pulses);
        room.Do("wait 0.4; release; wait 4");
        Assert.Equal(1, listener.Pulses);
    }

    [Fact]
    public void A_pulsar_that_is_only_tapped_charges_to_a_quarter_and_runs_down()
    {
        using var room = RoomStage.Play("rooms/Machines");
        room.Do("press Pulsar; expect Pulsar is in state Opening for 1.1; wait 0.2; expect Pulsar is in state Closing");
        room.Do("wait 0.5; expect Pulsar is in state Closed");
    }

    [Fact]
    public void A_pulsar_that_loses_its_power_runs_down_from_where_it_was()
    {
        using var room = RoomStage.Play("rooms/Machines");
        var pulsar = room.Get<LogicPulsar>("Pulsar");
        var body = pulsar.Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")!.GetComponent<GraphicsSprite>()!;
        room.Do("hold Pulsar; wait 2.5");
        var reached = body.GetCurrentFrame();
        pulsar.PowerOff();
        room.Wait(0.2f);
        Assert.InRange(body.GetCurrentFrame(), 1, reached - 1);
        room.Do("release; until Pulsar shows DisconnectedIdle within 0.5");
    }

    [Fact]
    public void A_running_shower_is_a_closed_door_and_power_changes_nothing_about_that()
    {
        using var room = RoomStage.Play("rooms/Machines");
        var shower = room.Get<LogicShower>("Shower");
        var listener = room.Intern.Owner.AddComponent<Listener>();
        room.Manager.SubscribeToDoorChanges(listener);
        room.Wait(1);
        listener.Changes.Clear();
        room.Do("press Shower; wait 1");
        shower.PowerOff();
        room.Do("until Shower shows OpenDisconnected");
        Assert.True(TileZonesController.GetInstance().IsActivatedShowerTile(room.Tile(8, 3)));
        shower.PowerOn();
        room.Wait(0.5f);
        shower.ForceClose();
        room.Wait(0.1f);
        Assert.Equal([(false, false), (true, true)], listener.Changes);
    }

    [Fact]
    public void A_pause_holds_a_shower_where_it_is()
    {
        using var room = RoomStage.Play("rooms/Showers");
        room.Do("press Tall; wait 0.1; press HudPause; wait 2; press HudPauseButtonContinue; expect TallAcross is in state Opening");
    }

    [Fact]
    public void The_hum_of_an_eye_ends_with_the_view_whoever_ends_it()
    {
        using var room = RoomStage.Play("rooms/Machines");
        room.Do("press Eye; until FxSensorOn sounds; press OtherEye; until Eye is off; wait 1; expect not FxSensorOn sounds");
    }

    [Fact]
    public void The_press_button_is_dead_in_a_level_that_has_not_been_completed_until_a_script_gives_it_power()
    {
        using var room = RoomStage.Play("NivellCafe");
        var button = room.Manager.CreateDeactivatedGameObject(
            Resources.LoadTemplate("Devices/PressButton")!, "", room.Intern.GetPosition(), default, false)
            .GetComponent<LogicPressButton>()!;
        room.Manager.ResetGameObject(button);
        button.CallHardLevelTutorialCutscene();
        Assert.False(button.IsActivated());
        Assert.False(room.Manager.GameEventHappened(LogicPressButton.tutorialNivellDificil));
        button.PowerOn();
        room.Wait(0.1f);
        Assert.True(button.IsActivated() && button.GetHudElement()!.CanClick());
    }

    [Fact]
    public void A_press_button_with_a_colour_can_still_be_pressed()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Devices/PressButton" name="Hard" tile="2,2"><LogicPressButton mConnectableColor="RED"/></object>
            """);
        room.Do("hold Hard; wait 1.7; release; until Hard shows IdleActivated");
    }

    [Theory]
    [InlineData("Pulsar")]
    [InlineData("Shower")]
    [InlineData("PressButton")]
    public void A_machine_without_power_answers_a_press_with_the_cross(string template)
    {
        using var room = RoomStage.Build(Grid, $"""{Intern}<object template="Devices/{template}" name="It" tile="2,2"/>""");
        room.Get<LogicMachine>("It").PowerOff();
        room.Do($"wait 0.2; press It; until FxCantWalk sounds within 0.2; expect he is at 4,3 for 0.5");
    }

    [Fact]
    public void A_dead_dome_leaves_the_floor_above_it_to_the_intern()
    {
        using var room = RoomStage.Build(Grid, Intern + """<object template="Devices/PressButton" name="Hard" tile="2,2"/>""");
        room.Get<LogicMachine>("Hard").PowerOff();
        room.Do("wait 0.2; walk 2,3; walk 3,3; walk 2,4");
    }

    [Theory]
    [InlineData("Devices/Door", "LogicDoor", "4,1", "Right")]
    [InlineData("Devices/SeaGate", "LogicSeaGate", "2,3", "Down")]
    [InlineData("Devices/Shower", "LogicShower", "2,1", "Up")]
    [InlineData("Devices/Pulsar", "LogicPulsar", "2,1", "Down")]
    [InlineData("Devices/Infrared", "LogicInfrared", "2,1", "Down")]
    [InlineData("Hazards/GasFountain", "LogicGasFountain", "2,1", "Down")]
    [InlineData("Hazards/FlameThrower", "LogicFlameThrower", "2,1", "Down")]
    public void What_a_script_brings_back_is_the_players(string template, string logic, string tile, string facing)
    {
        foreach (var start in new[] { "mStartsDisconnected", "mStartsRemote" })
        {
            using var room = RoomStage.Build("#########\n#~~~#~~~#\n#~~~~~~~#\n#########", $"""
                <object template="Characters/Vavove" name="Vavove" tile="6,1"/>
                <object template="{template}" name="It" tile="{tile}"><{logic} InitialOrientation="{facing}" {start}="true"/></object>
                """);
            var device = room.Get<LogicConnectable>("It");
            room.Do("wait 0.5; refused press It");
            device.PowerOn();
            device.DisableRemote();
            var wasOn = device.mActivateSignalRecieved;
            room.Do("wait 0.5; hold It; wait 0.1");
            var answersToHold = device.mActivateSignalRecieved != wasOn;
            room.Do("release");
            Assert.True(answersToHold || device.mActivateSignalRecieved != wasOn);
        }
    }

    [Fact]
    public void A_human_and_a_creature_together_are_neither_right_nor_wrong()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        var creature = room.Manager.CreateDeactivatedGameObject(
            Resources.LoadTemplate("Characters/Ro")!, "", room.PlaceOf(4, 4), default, false).GetComponent<LogicRo>()!;
        room.Manager.ResetGameObject(creature);
        creature.SetAutonomous(false);
        room.Do("until In shows Incorrect");
        room.Intern.MoveToPosition(room.Tile(4, 4), true, true);
        room.Do("wait 0.1; expect In shows Connected and Door is shut for 0.3");
    }

    [Theory]
    [InlineData("Soldier", "Human")]
    [InlineData("Sagitta", "Alien")]
    [InlineData("Vermis", "Alien", "<LogicVermis mVermisTailsAndOrientations='Up'/>")]
    [InlineData("Ultor", "Alien")]
    [InlineData("Bestiola", "Alien")]
    [InlineData("Furax", "Alien")]
    [InlineData("BlackFurax", "Alien")]
    [InlineData("Spore", "Alien", "<LogicSpore mPatrolNodes='Post'/>")]
    [InlineData("Orbis", "Alien")]
    [InlineData("Fulgidus", "Alien")]
    [InlineData("Parvus", "Alien")]
    public void A_plate_knows_each_of_its_kind(string creature, string kind, string values = "")
    {
        using var room = RoomStage.Build("#########\n#...#...#\n#.......#\n#...#####\n#...#...#\n#########", $"""
            <object template="Characters/Vavove" name="Vavove" tile="6,1"/>
            <object template="Characters/Creatures/{creature}" name="It" tile="2,2">{values}</object>
            <object template="Utils/Node" name="Post" tile="2,3"/>
            <object template="Devices/Sensor{kind}Opens" name="Plate" tile="2,3"><LogicDetectorSwitchSensor mConnectableColor="RED"/></object>
            <object template="Devices/Door" name="Door" tile="4,3"><LogicDoor mConnectableColor="RED" InitialOrientation="Right"/></object>
            """);
        room.Get<LogicInGame>("It").MoveToPosition(room.Tile(2, 3), true, true);
        // A worm would snap back onto its own way.
        (room.Get<LogicInGame>("It") as LogicVermis)?.SetVermisInitialPositions();
        room.Until(room.Get<LogicDoor>("Door").IsFunctionActivated, "the door opens", 1);
    }

    [Theory]
    [InlineData("Human")]
    [InlineData("Alien")]
    public void Wearing_a_swarm_he_passes_for_both(string kind)
    {
        using var room = RoomStage.PlayWith("rooms/Swarm", $"""
            <object template="Devices/Sensor{kind}Opens" name="Plate" tile="3,5"><LogicDetectorSwitchSensor mConnectableColor="RED"/></object>
            <object template="Devices/Door" name="Door" tile="8,4"><LogicDoor mConnectableColor="RED" InitialOrientation="Right"/></object>
            """);
        room.Do("wait 1; walk 1,6; expect he wears Temps; walk 3,4; until Door is open within 1");
    }

    [Fact]
    public void A_plate_in_the_way_of_the_spider_knows_it()
    {
        using var room = RoomStage.PlayWith("rooms/SpiderYard", """
            <object template="Devices/SensorAlienOpens" name="Plate" tile="5,7"><LogicDetectorSwitchSensor mConnectableColor="BLUE"/></object>
            <object template="Devices/Shower" name="Shower" tile="14,4"><LogicShower mConnectableColor="BLUE"/></object>
            """);
        room.Until(room.Get<LogicShower>("Shower").IsFunctionActivated, "the shower runs");
    }

    [Fact]
    public void The_press_button_explains_itself_once()
    {
        using var room = RoomStage.Build(Grid, Intern + """
            <object template="Devices/PressButton" name="Hard" tile="2,2">
              <LogicPressButton HardLevelTutorialLUA="scripts/Machines-Hard_LUA.txt"/>
            </object>
            """);
        room.Get<LogicPressButton>("Hard").CallHardLevelTutorialCutscene();
        room.Do("wait 0.1; expect HardVersion has happened");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        room.Get<LogicPressButton>("Hard").CallHardLevelTutorialCutscene();
        room.Do("expect not HardVersion has happened for 0.5");
    }

    [Fact]
    public void A_sensor_without_power_says_so_once()
    {
        using var room = RoomStage.Play("rooms/Sensors");
        var lines = 0;
        room.ExpectFault("[ LOGIC DETECTOR SWITCH SENSOR  ]");
        Log.Faulted += Count;
        room.Get<LogicDetectorSwitchSensor>("In").PowerOff();
        room.Wait(1);
        Log.Faulted -= Count;
        Assert.Equal(1, lines);

        void Count(string line) => lines++;
    }

    [Theory]
    [InlineData("rooms/Machines", "press Eye; press Shower; hold Pulsar; wait 2; release")]
    [InlineData("rooms/Machines", "hold Pulsar; until Pulsar shows Active; release")]
    [InlineData("rooms/Machines", "hold HardButton; wait 1; release")]
    [InlineData("rooms/Sensors", "walk 4,4")]
    public void A_reset_in_the_middle_leaves_nothing_behind(string scene, string lines)
    {
        using var room = RoomStage.Play(scene);
        room.Do(lines);
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("rooms/Machines")]
    [InlineData("rooms/Sensors")]
    [InlineData("rooms/Props")]
    public void At_rest_they_allocate_nothing(string scene)
    {
        using var room = RoomStage.Play(scene);
        var things = World.FindAll<LogicInGame>().FindAll(static thing => thing is not LogicVavove);
        room.Wait(1);
        Allocations.AssertNone(() => things.ForEach(static thing => thing.UpdateComponent()));
    }
}
