using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The device that the confirm key would work wears a ring, and Q and E choose another.</summary>
public class MarkedDeviceTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_he_has_chosen_stays_marked_until_he_goes_away(bool isEndingStep)
    {
        using var room = Build();
        Choose(room, "Far");
        if (isEndingStep)
            room.HoldKey(Key.Right, 0.1f);
        room.HoldKey(Key.Space, 0.1f);
        room.Do("expect Far is open; wait 0.5");
        room.HoldKey(Key.Space, 0.1f);
        room.Do("until Far is shut within 1; expect Near is shut for 0.5");
        room.HoldKey(Key.Left, 0.1f);
        room.Wait(0.5f);
        Assert.True(IsMarked(room, "Far"));
        room.HoldKey(Key.Right, 1.2f);
        Assert.False(IsMarked(room, "Far"));
    }

    [Theory]
    [InlineData("NivellCafe")]
    [InlineData("NivellKennel")]
    [InlineData("NivellMail")]
    public void None_is_marked_outside_the_picture(string level)
    {
        using var room = RoomStage.Play(level);
        room.Stage.AwaitControl();
        room.Wait(1);
        for (var press = 0; press < 12; press++)
        {
            room.HoldKey(Key.E, 0.05f);
            var marked = World.FindAll<LogicConnectable>().Find(HudManager.GetInstance().IsCurrentConnectable);
            Assert.True(marked is null || Proofs.Eyes.Sees(marked.GetHudElement()!.GetCurrentConnectablePosition().ToVector2()), marked?.Name);
        }
    }

    [Fact]
    public void While_what_he_has_pressed_takes_no_press_a_second_one_works_nothing_else()
    {
        using var room = Build();
        Choose(room, "Timer");
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.4f);
        room.HoldKey(Key.Space, 0.1f);
        room.Do("expect Near is shut and Far is shut for 0.5");
        room.HoldKey(Key.E, 0.05f);
        Assert.True(IsMarked(room, "Far"));
    }

    [Fact]
    public void The_end_of_a_count_does_not_take_the_mark_from_what_he_has_chosen()
    {
        using var room = Build();
        Choose(room, "Timer");
        room.HoldKey(Key.Space, 0.1f);
        Choose(room, "Far");
        room.Do("until Timer is open; wait 1");
        Assert.True(IsMarked(room, "Far"));
    }

    [Fact]
    public void What_he_holds_for_the_second_time_stays_held_as_he_walks()
    {
        using var room = Build();
        Choose(room, "Pulsar");
        room.HoldKey(Key.Space, 0.3f);
        Input.PressKey(Key.Space);
        room.HoldKey(Key.Right, 1);
        Assert.True(room.Get<LogicPulsar>("Pulsar").GetHudElement()!.IsClickedDownOrStay());
        Input.ReleaseKey(Key.Space);
    }

    [Fact]
    public void A_mouse_at_rest_lights_no_button_while_keys_steer()
    {
        using var room = Build();
        var button = room.Get<LogicConnectable>("Near").GetHudElement()!;
        var pixel = Camera.Main!.WorldToScreen(button.Transform.Position);
        Input.MoveMouse(pixel);
        room.Wait(0.1f);
        Assert.Equal("BinaryHover", button.GetHudButtonAnimation());
        Choose(room, "Far");
        room.Wait(0.1f);
        Assert.Equal("Binary", button.GetHudButtonAnimation());
        Input.MoveMouse(pixel + new Vector2(12, 0));
        room.Wait(0.1f);
        Assert.Equal("BinaryHover", button.GetHudButtonAnimation());
    }

    // By a script as well.
    [Theory]
    [InlineData(4, false, false)]
    [InlineData(6, false, true)]
    [InlineData(0.1f, true, true)]
    public void Arrows_alone_mark_a_device_when_the_mouse_has_long_been_at_rest(float rest, bool isForced, bool isMarked)
    {
        using var room = Build();
        Input.MoveMouse(room.PixelOf(8, 1));
        room.Wait(rest);
        if (isForced)
            FunctionCallerDelegates.ForceActivateFocusMode();
        room.HoldKey(Key.Right, 0.1f);
        Assert.Equal(isMarked, IsMarked(room, "Near"));
        if (!isMarked)
            return;
        room.HoldKey(Key.Space, 0.1f);
        room.Do("until Near is open within 1");
    }

    private static RoomStage Build() => RoomStage.Build(
        "#################\n####.##.##.######\n#...............#\n#...............#\n#################", """
        <object template="Characters/Vavove" name="Vavove" tile="3,1"/>
        <object template="Devices/Door" name="Near" tile="4,3"/>
        <object template="Devices/TimerDoor" name="Timer" tile="7,3"/>
        <object template="Devices/Door" name="Far" tile="10,3"/>
        <object template="Devices/Pulsar" name="Pulsar" tile="5,2"/>
        """);

    private static void Choose(RoomStage room, string device)
    {
        for (var presses = 0; presses < 6 && !IsMarked(room, device); presses++)
            room.HoldKey(Key.E, 0.05f);
        Assert.True(IsMarked(room, device));
    }

    private static bool IsMarked(RoomStage room, string device) =>
        HudManager.GetInstance().IsCurrentConnectable(room.Get<LogicConnectable>(device));
}
