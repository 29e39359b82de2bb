using NightShift.Engine;

namespace NightShift.Game.Tests;

public class SwitchTests
{
    private const string Grid = "#########\n###.....#\n###.....#\n###.....#\n#########";

    [Fact]
    public void A_switch_that_loses_power_under_the_finger_takes_the_nearest_stop()
    {
        using var room = RoomStage.Play("rooms/Switches");
        room.Do("pull Switch to C");
        room.Get<LogicSwitch>("Switch").PowerOff();
        room.Do("until Blue is open within 1; release; refused drag Switch to A; expect Switch stands at C");
    }

    [Fact]
    public void Its_lights_do_not_take_the_touch_from_the_handle()
    {
        using var room = RoomStage.Play("rooms/Switches");
        var lowest = room.Get<LogicSwitch>("Switch").GetComponentsInChildren<HudElementConnectableButton>().Last();
        room.Frames.TapWorld(lowest.Transform.Position);
        room.Do("until Switch stands at C within 1");
    }

    [Theory]
    [InlineData("Switches", "Switch", false)]
    [InlineData("Switches", "Switch", true)]
    [InlineData("Rotation", "Lying", true)]
    public void Keys_and_triggers_move_the_handle_and_show_where_it_can_go(string scene, string name, bool byPad)
    {
        using var room = RoomStage.Play($"rooms/{scene}");
        // A is at the top of the one, and at the left of the other.
        var isUp = name == "Lying";
        var (up, down) = byPad ? ("ButtonRT", "ButtonLT") : ("KeyR", "KeyF");
        room.Do($"expect not {name} shows {up} and not {name} shows {down}");
        Hold(room, isUp, byPad, 0.3f);
        room.Do($"expect {name} stands at B and {name} shows {up} and {name} shows {down}");
        Hold(room, isUp, byPad, 2);
        room.Do($"expect {name} stands at C and not {name} shows {(isUp ? up : down)}");
    }

    [Theory]
    [InlineData("Switches", "Switch", false, "60")]
    [InlineData("Switches", "Switch", false, "30")]
    [InlineData("Switches", "Switch", false, "hitches")]
    [InlineData("Rotation", "Lying", true, "60")]
    [InlineData("Rotation", "Lying", false, "30")]
    [InlineData("Rotation", "Lying", false, "hitches")]
    public void A_tap_moves_the_handle_by_one_stop(string scene, string name, bool byPad, string pace)
    {
        using var room = RoomStage.Play($"rooms/{scene}", pace: Pace.Read(pace));
        foreach (var seconds in (ReadOnlySpan<float>)[0.01f, 0.05f, 0.1f, 0.2f, 0.3f])
        {
            foreach (var (isBack, stop) in ((bool, string)[])[(false, "B"), (false, "C"), (false, "C"), (true, "B"), (true, "A"), (true, "A")])
            {
                Hold(room, isUp: isBack != (name == "Lying"), byPad, seconds);
                room.Do($"expect {name} stands at {stop}");
            }
        }
    }

    [Fact]
    public void Keys_move_the_nearest_lever_in_the_picture_and_hold_it_wherever_he_goes()
    {
        using var room = RoomStage.Build($"{new string('#', 24)}\n#{new string('.', 22)}#\n#{new string('.', 22)}#\n{new string('#', 24)}", """
            <object template="Characters/Vavove" tile="3,1"/>
            <object template="Devices/Switch" name="Left" tile="2,3"><LogicSwitch mConnectableColorA="RED"/></object>
            <object template="Devices/Wheel" name="Right" tile="8,3"><LogicWheel mConnectableColor="BLUE" mDefaultValue="5"/></object>
            """);
        room.HoldKey(Key.F, 0.1f);
        room.Do("expect Left stands at B and Right stands at 5 and Left shows KeyF and not Right shows KeyF");
        Input.PressKey(Key.F);
        Input.PressKey(Key.Right);
        room.Do("until he is at 7,1; expect Right stands at 5 and Left shows KeyR and not Right shows KeyR");
        Input.ReleaseKey(Key.Right);
        Input.ReleaseKey(Key.F);
        room.Do("wait 0.3; expect Left stands at C");
        room.HoldKey(Key.F, 0.5f);
        room.Do("expect Left stands at C and not Right stands at 5 and Right shows KeyR and not Left shows KeyR");
        Input.PressKey(Key.R);
        room.Wait(0.1f);
        room.Get<LogicWheel>("Right").PowerOff();
        room.Do("wait 0.1; expect not Right shows KeyR and not Right shows KeyF");
        Input.ReleaseKey(Key.R);
        room.Wait(0.1f);
        room.HoldKey(Key.R, 0.1f);
        room.Do("expect Left stands at B");
        Input.PressKey(Key.Right);
        room.Do("until he is at 22,1");
        Input.ReleaseKey(Key.Right);
        room.Do("wait 1");
        room.HoldKey(Key.R, 0.1f);
        room.Do("expect Left stands at B");
    }

    [Fact]
    public void What_is_held_as_he_starts_over_has_to_be_pressed_anew()
    {
        using var room = RoomStage.Play("rooms/Switches");
        Input.PressKey(Key.F);
        room.Wait(0.1f);
        room.Reset();
        room.Do("expect Switch stands at A for 1");
        Input.ReleaseKey(Key.F);
        room.Wait(0.1f);
        room.HoldKey(Key.F, 0.1f);
        room.Do("expect Switch stands at B");
    }

    [Fact]
    public void A_trigger_turns_the_wheel()
    {
        using var room = WithWheel("");
        Hold(room, isUp: true, byPad: true, 1);
        room.Do("expect Wheel stands at 7");
    }

    [Theory]
    [InlineData("mMinValue='2' mMaxValue='10' mDefaultValue='5'", 5)]
    [InlineData("mDefaultValue='12'", 7)]
    [InlineData("mMinValue='3' mMaxValue='3'", 3)]
    public void A_wheel_begins_at_its_default_within_its_range(string fields, int value)
    {
        using var room = WithWheel(fields);
        room.Do($"expect Wheel stands at {value} for 0.5");
        Assert.True(float.IsFinite(room.Get<LogicWheel>("Wheel").Slider.Transform.Position.Y));
    }

    [Theory]
    [InlineData(0.2f, "First")]
    [InlineData(1.9f, "Second")]
    public void A_paused_rotation_switch_stays_unless_its_lamp_has_warned_already(float after, string door)
    {
        using var room = RoomStage.Play("rooms/Rotation");
        var clock = room.Get<LogicRotationSwitch>("Clock");
        clock.SetToA();
        room.Wait(after + 0.3f);
        clock.PauseSwitch();
        room.Do($"wait 1.5; expect {door} is open and Third is shut for 7");
        clock.ResumeSwitch();
        room.Do("until Third is open within 6");
    }

    [Fact]
    public void A_rotation_switch_without_power_says_so_once_and_goes_on_with_B()
    {
        using var game = new ShippedGame();
        var play = new LoadedScene("rooms/Rotation").Play;
        var clock = World.FindFirst<LogicRotationSwitch>()!;
        clock.SetToC();
        clock.PowerOff();
        play.Play(4);
        Assert.Single(game.TakeFaults());
        clock.PowerOn();
        play.Play(3.1f);
        Assert.Equal(RemoteConnections.B, clock.GetCurrentRemoteConnections());
    }

    private static RoomStage WithWheel(string fields) => RoomStage.Build(Grid, $"""
        <object template="Characters/Vavove" tile="4,2"/>
        <object template="Devices/Wheel" name="Wheel" tile="1,2"><LogicWheel mConnectableColor="RED" {fields}/></object>
        """);

    private static void Hold(RoomStage room, bool isUp, bool byPad, float seconds)
    {
        if (byPad)
            room.HoldPad(isUp ? GamepadButton.RightTrigger : GamepadButton.LeftTrigger, seconds);
        else
            room.HoldKey(isUp ? Key.R : Key.F, seconds);
    }
}
