using static NightShift.Game.Tests.DoorRoom;
using DoorState = NightShift.Game.LogicDoor.LogicDoorState;

namespace NightShift.Game.Tests;

public class DoorTests
{
    [Fact]
    public void Two_timers_lock_each_other_and_both_come_free()
    {
        using var room = Build(Red("A", template: "TimerDoor"), Red("B", "mTimeToOpenOrClose='1'", "TimerDoor"));
        room.Do("press A");
        room.UntilState("B", DoorState.Locked, 1.6f);
        room.Do("expect B is open and A is shut");
        room.UntilState("A", DoorState.Open, 3);
        room.UntilState("B", DoorState.Open, 0.1f);
        room.Do("press B; until A is shut and B is shut within 3.2");
    }

    [Theory]
    [InlineData("torn by the spider")]
    [InlineData("switched off")]
    [InlineData("crashed")]
    public void A_door_that_will_never_finish_its_count_frees_its_group(string fate)
    {
        using var room = Build(Red("A", template: "TimerDoor"), Red("B"));
        room.Do("press A");
        room.UntilState("B", DoorState.Locked);
        var door = room.Get<LogicDoor>("A");
        Action end = fate switch { "crashed" => door.Crash, "switched off" => door.Disable, _ => door.SetBrokenByAraneaStart };
        end();
        room.UntilState("B", DoorState.Open, 1);
        room.Do("press B; until B is shut within 0.1");
    }

    [Fact]
    public void It_waits_until_every_blocker_has_let_go()
    {
        using var room = Build(Door("A"));
        var door = room.Get<LogicDoor>("A");
        door.SetBlockedForOpen(false);
        door.SetBlockedForOpen(true);
        door.SetBlockedForOpen(true);
        room.Do("press A; expect A is shut for 0.5");
        door.SetBlockedForOpen(false);
        room.Do("expect A is shut for 0.5");
        door.SetBlockedForOpen(false);
        room.Do("until A is open within 0.1");
    }

    [Fact]
    public void Told_to_shut_while_it_opens_and_then_without_power_it_is_seen_and_heard_to_shut()
    {
        using var room = Build(Door("A"));
        var door = room.Get<LogicDoor>("A");
        room.Do("press A; until A is open");
        door.DeactivateFunction();
        door.PowerOff();
        room.UntilState("A", DoorState.Closing);
        room.Do("expect A is in state Closing for 0.3; expect FxDoorOpenClose sounds");
        room.Do("until A shows ClosedDisconnected within 0.3; refused press A");
    }

    [Fact]
    public void A_door_driven_from_elsewhere_still_obeys_after_a_script_has_cut_its_count_short()
    {
        using var room = Build(Door("A", template: "TimerDoor"));
        var door = room.Get<LogicDoor>("A");
        door.EnableRemote();
        door.ActivateFunction();
        room.Wait(1);
        door.ForceOpen();
        door.DeactivateFunction();
        room.Do("until A is shut within 3.5");
    }

    [Fact]
    public void A_count_outlasts_a_change_of_control_and_of_power()
    {
        using var room = Build(Door("A", template: "TimerDoor"));
        var door = room.Get<LogicDoor>("A");
        room.Do("press A; wait 2");
        door.EnableRemote();
        door.PowerOff();
        room.Do("expect A is shut for 0.8; until A is open within 0.3");
        room.UntilState("A", DoorState.Disconnected);
    }

    [Fact]
    public void A_door_that_is_held_shut_opens_again_also_without_power()
    {
        using var room = Build(Door("A", "mConnectableActivationMode='DeactivateWhilePressed' mTimeForActivateWhilePressedDoors='1'"));
        room.Do("expect A is open; hold A");
        room.UntilState("A", DoorState.Closed);
        room.Get<LogicDoor>("A").PowerOff();
        room.Do("release; expect A is shut for 0.9; until A is open within 0.2");
        room.UntilState("A", DoorState.Disconnected);
    }

    [Theory]
    [InlineData("press A; wait 0.15")]
    [InlineData("press B; wait 1")]
    [InlineData("press C; wait 1")]
    public void A_reset_in_the_middle_puts_everything_back(string deeds)
    {
        using var room = Build(Red("A"), Red("B", template: "TimerDoor"), Door("C", template: "MemoryDoor"));
        room.Do(deeds);
        room.AssertResetRestoresAll();
        room.Do("expect A is shut and B is shut and C is shut and B counts 3 for 3.5; press B; until A is open and B is open");
    }

    [Fact]
    public void A_pause_holds_a_door_where_it_is()
    {
        using var room = Build(Door("A", "", "SystemDoor", "LogicSystemDoor"));
        room.Get<LogicSystemDoor>("A").ActivateFunction();
        room.Do("wait 0.2; press HudPause; wait 2; press HudPauseButtonContinue; expect A is shut for 0.3; until A is open within 1");
    }

    [Fact]
    public void A_system_door_without_power_stands_still_and_bars_the_way_until_it_has_some()
    {
        using var room = Build(Door("A", "", "SystemDoor", "LogicSystemDoor"));
        var door = room.Get<LogicSystemDoor>("A");
        door.ActivateFunction();
        room.Do("wait 0.4");
        var picture = door.GetComponentInChildren<GraphicsSprite>()!;
        var frame = picture.GetCurrentFrame();
        door.PowerOff();
        room.Do("expect A is shut for 1.5; refused tap A");
        Assert.Equal(frame, picture.GetCurrentFrame());
        Assert.NotEqual(picture.GetNumberOfFrames() - 1, frame);
        door.PowerOn();
        room.Do("until A is open within 2; walk A");
    }

    [Fact]
    public void A_system_door_that_is_forced_shut_tells_the_level()
    {
        using var room = Build(Door("A", "mDefaultNotActivated='false'", "SystemDoor", "LogicSystemDoor"));
        room.Manager.StartActivateDoor();
        room.Get<LogicSystemDoor>("A").ForceClose();
        Assert.True(room.Manager.HasActivatedDoor());
        room.Do("refused tap A");
    }

    [Fact]
    public void Lights_that_a_script_has_put_out_stay_out_during_the_alarm_until_the_door_moves()
    {
        using var room = Build(Door("A", "", "SystemDoor", "LogicSystemDoor"));
        var door = room.Get<LogicSystemDoor>("A");
        FunctionCallerDelegates.StartAlarmEffect();
        room.Do("until A shows Active");
        FunctionCallerDelegates.LightsOff(door);
        room.Do("expect not A shows Active for 1");
        door.ActivateFunction();
        room.Do("until A is open; expect A shows Active for 4");
    }

    [Fact]
    public void The_field_of_an_energy_door_moves_with_and_without_power()
    {
        using var room = Build(Door("B", "", "EnergyDoor", "LogicEnergyDoor"));
        var door = room.Get<LogicDoor>("B");
        var field = door.GetComponentInChildren<GraphicsSprite>()!;
        foreach (var change in new[] { door.PowerOff, (Action)door.PowerOn })
        {
            change();
            room.Wait(2);
            var frame = field.GetCurrentFrame();
            room.Until(() => field.GetCurrentFrame() != frame, "it moves", 1);
        }
    }

    [Fact]
    public void An_energy_door_is_back_in_its_place_after_a_reset_with_the_intern_in_it()
    {
        using var room = Build(Door("B", "", "EnergyDoor", "LogicEnergyDoor"));
        var body = room.Get<LogicEnergyDoor>("B").mPhysicsParent;
        var place = body.Position;
        room.Do("walk B");
        Assert.Equal(place.Y - 166, body.Position.Y, 0.01f);
        room.AssertResetRestoresAll();
        Assert.Equal(place, body.Position);
    }

    [Fact]
    public void A_tap_on_a_shut_door_is_refused_with_a_cross()
    {
        using var room = Build(Door("A"));
        room.Frames.Tap(room.PixelOf(2, 2));
        room.Do("expect the screen shows CantWalk and FxCantWalk sounds");
    }

    [Fact]
    public void Doors_at_rest_allocate_nothing()
    {
        using var room = Build(Red("A", template: "TimerDoor"), Door("B", "mDefaultShowSmoke='true'", "MemoryDoor"), Red("C", "mHudMode='OnlyColor'"));
        Allocations.AssertNone(() => room.Frames.Step(), warmUps: 1500);
    }
}
