using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The proofs work the machines with the mouse.</summary>
public sealed class MachineInputTests : IDisposable
{
    private const string Grid = "#########\n#########\n#~~~....#\n#~~~....#\n#~~~....#\n#########\n#########";

    public enum Means { Finger, Keys, Gamepad }

    private static Gamepad Pad => Input.Gamepads[0];

    public static IEnumerable<object[]> Presses =>
        from means in Enum.GetValues<Means>()
        from machine in new (string Template, string Tile, float Seconds, string Held, string Released)[]
        {
            ("Pulsar", "5,2", 5.1f, "expect It is in state Charge", "wait 3; expect It is in state Closed"),
            ("PressButton", "5,2", 1.7f, "expect It is in state Opening", "expect It is in state Open for 1"),
            ("Infrared", "5,2", 0.1f, "wait 0.1", "expect It is on for 1.5; expect script IsInfraredEnabled()"),
            ("Shower", "5,2", 0.1f, "wait 0.1", "expect It is on for 1"),
            ("SeaGate", "2,5", 0.1f, "wait 0.1", "expect FxShowerStartStop sounds; until 2,4 is flooded"),
        }
        select new object[] { means, machine.Template, machine.Tile, machine.Seconds, machine.Held, machine.Released };

    public void Dispose()
    {
        Pad.IsConnected = false;
        Pad.Report(0);
    }

    [Theory]
    [MemberData(nameof(Presses))]
    public void Each_machine_obeys_finger_keys_and_gamepad(
        Means means, string template, string tile, float seconds, string held, string released)
    {
        using var room = Build(template, tile);
        var pixel = Camera.Main!.WorldToScreen(room.Get<LogicMachine>("It").GetHudElement()!.Transform.Position);
        Pad.IsConnected = means == Means.Gamepad;
        var (key, button) = ControlsOf(template);
        switch (means)
        {
            case Means.Finger: Input.PressFinger(0, pixel); break;
            case Means.Keys: Input.PressKey(key); break;
            case Means.Gamepad: Pad.Report(1u << (int)button); break;
        }
        room.Wait(seconds);
        room.Do(held);
        switch (means)
        {
            case Means.Finger: Input.ReleaseFinger(0, pixel); break;
            case Means.Keys: Input.ReleaseKey(key); break;
            case Means.Gamepad: Pad.Report(0); break;
        }
        room.Wait(0.1f);
        room.Do(released);
    }

    [Theory]
    [InlineData("Pulsar")]
    [InlineData("PressButton")]
    public void A_key_that_is_let_go_during_a_reset_leaves_no_charge(string template)
    {
        using var room = Build(template, "5,2");
        Input.PressKey(ControlsOf(template).Key);
        room.Do("wait 1; expect It is in state Opening");
        room.Manager.DoGameAction(EGameAction.ResetLevel);
        room.Wait(0.1f);
        Input.ReleaseKey(ControlsOf(template).Key);
        room.Do("until he has control; wait 2; expect It is in state Closed and not FxP sounds for 6; walk 7,3");
    }

    [Theory]
    [InlineData(Means.Keys, false)]
    [InlineData(Means.Gamepad, false)]
    [InlineData(Means.Gamepad, true)]
    public void What_was_held_as_a_pause_or_a_pulled_plug_came_is_free_for_the_mouse(Means means, bool isPulledOut)
    {
        using var room = Build("Pulsar", "5,2");
        Pad.IsConnected = means == Means.Gamepad;
        if (means == Means.Keys)
            Input.PressKey(Key.Space);
        else
            Pad.Report(1u << (int)GamepadButton.ActionDown);
        room.Do("wait 0.5; expect It is in state Opening");
        if (!isPulledOut)
            room.Frames.Press(Key.Escape);
        Pad.IsConnected &= !isPulledOut;
        Pad.Report(0);
        Input.ReleaseKey(Key.Space);
        room.Wait(0.5f);
        if (!isPulledOut)
            room.Frames.Press(Key.Escape);
        room.Do("until he has control; wait 2; expect It is in state Closed; hold It; wait 0.5; expect It is in state Opening; release");
    }

    [Fact]
    public void The_press_button_shows_what_holds_it()
    {
        using var room = Build("PressButton", "5,2");
        room.Do("expect not It shows KeyF for 0.2");
        Input.PressKey(Key.E);
        room.Do("until It shows KeyF within 0.2");
        Input.ReleaseKey(Key.E);
        Pad.IsConnected = true;
        Pad.Report(1u << (int)GamepadButton.RightShoulder);
        room.Do("until It shows ButtonLT within 0.2");
    }

    [Fact]
    public void Paint_on_the_floor_names_the_buttons_of_what_is_in_the_hands()
    {
        using var room = RoomStage.Play("NivellCafe");
        var paint = World.FindFirst<KeyMarks>()!;
        room.HoldPad(GamepadButton.RightShoulder, 0.1f);
        Assert.Equal("PressByPad", paint.GetCurrentAnimation());
        room.HoldKey(Key.E, 0.1f);
        Assert.Equal("Press", paint.GetCurrentAnimation());
    }

    [Theory]
    [InlineData(Means.Keys, "walk 3,8", false)]
    [InlineData(Means.Gamepad, "walk 3,8", false)]
    [InlineData(Means.Keys, "turn the wheel -2; until the whole level shows", false)]
    [InlineData(Means.Keys, "walk 2,8; look at 20,8; wait 1", false)]
    [InlineData(Means.Keys, "walk 2,8; turn the wheel -2; until the whole level shows", true)]
    [InlineData(Means.Gamepad, "walk 2,8", true)]
    public void Keys_hold_the_press_button_only_from_beside_it_and_in_the_picture(Means means, string before, bool isHeld)
    {
        using var room = BuildHall();
        room.Do(before);
        room.Hold(Key.F, means == Means.Gamepad ? GamepadButton.LeftTrigger : null, seconds: 1.7f);
        Assert.Equal(isHeld, room.Get<LogicPressButton>("It").IsFunctionActivated());
    }

    [Fact]
    public void What_was_held_before_he_came_to_the_press_button_was_meant_for_something_else()
    {
        using var room = BuildHall();
        Input.PressKey(Key.F);
        room.Do("walk 2,8; expect It is in state Closed for 2");
        Input.ReleaseKey(Key.F);
    }

    private static (Key Key, GamepadButton Button) ControlsOf(string template) =>
        template == "PressButton" ? (Key.F, GamepadButton.LeftTrigger) : (Key.Space, GamepadButton.ActionDown);

    // High enough for the view of the whole level to be as wide as it.
    private static RoomStage BuildHall()
    {
        var walls = string.Join('\n', Enumerable.Repeat(new string('#', 30), 8));
        return RoomStage.Build($"{walls}\n#{new string('.', 28)}#\n{walls}", """
            <object template="Characters/Vavove" name="Vavove" tile="10,8"/>
            <object template="Devices/PressButton" name="It" tile="1,8"/>
            """);
    }

    private static RoomStage Build(string template, string tile) => RoomStage.Build(Grid, $"""
        <object template="Characters/Vavove" name="Vavove" tile="6,3"/>
        <object template="Devices/{template}" name="It" tile="{tile}"/>
        """);
}
