using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The confirm key in a level: it goes on with a scene and works the device that is marked.</summary>
public class DeviceKeysTests
{
    [Theory]
    [InlineData(0.02f, true, true)]
    [InlineData(0.8f, true, true)]
    [InlineData(1.1f, true, false)]
    [InlineData(0.02f, false, true)]
    [InlineData(0.5f, false, true)]
    [InlineData(0.75f, false, false)]
    public void A_press_meant_for_the_opening_works_no_device(float late, bool isSkippedThrough, bool isForOpening)
    {
        using var room = RoomStage.Play("NivellSales");
        while (!room.Manager.mCanControlMainPlayer)
        {
            if (isSkippedThrough)
                room.HoldKey(Key.Space, 0.1f);
            room.Stage.Await(() => room.Manager.mCanControlMainPlayer, 0.2f);
        }
        var before = Doors();
        room.Wait(late);
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.5f);
        Assert.Equal(isForOpening, before == Doors());
        room.Wait(1);
        before = Doors();
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.5f);
        Assert.NotEqual(before, Doors());
    }

    // He notices late that it is over, and a door would open to the monster.
    [Theory]
    [InlineData(Key.Space, null, 0.15f)]
    [InlineData(Key.Enter, null, 0.7f)]
    [InlineData(Key.Space, GamepadButton.ActionDown, 0.25f)]
    public void Hammering_through_the_opening_works_no_device_for_a_while_but_not_for_ever(Key key, GamepadButton? button, float pace)
    {
        using var room = RoomStage.Play("NivellSales");
        var (before, end) = (Doors(), Time.SinceStart);
        while (before == Doors() && Time.SinceStart < end + 5)
        {
            if (button is { } pressed)
                room.HoldPad(pressed, 0.07f);
            else
                room.HoldKey(key, 0.07f);
            for (var next = Time.SinceStart + pace - 0.1f; Time.SinceStart < next; room.Frames.Step())
            {
                if (!room.Manager.mCanControlMainPlayer)
                    (before, end) = (Doors(), Time.SinceStart);
            }
        }
        Assert.InRange(Time.SinceStart - end, 2.2, 4.5);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void Whoever_starts_over_can_press_as_soon_as_he_sees_the_doors_unless_he_has_pressed_before(bool isDead, bool isBlind)
    {
        using var room = RoomStage.Play("rooms/Doors");
        if (isDead)
            room.Intern.KillMe();
        else
            room.Manager.DoGameAction(EGameAction.ResetLevel);
        room.Until(() => room.Manager.IsDoingFadeToGame(), "the picture");
        room.Wait(0.1f);
        var before = Doors();
        while (room.Manager.IsDoingFadeToGame())
        {
            Assert.Equal(before, Doors());
            if (isBlind)
                room.HoldKey(Key.Space, 0.1f);
            room.Wait(0.15f);
        }
        room.Wait(0.2f);
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.4f);
        Assert.Equal(isBlind, before == Doors());
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.5f);
        Assert.NotEqual(isBlind, before == Doors());
    }

    // After the talk every door in reach lets somebody out.
    [Theory]
    [InlineData(null, false)]
    [InlineData(Key.E, true)]
    [InlineData(Key.Left, true)]
    public void Where_keys_wait_until_he_sets_off_he_may_also_choose(Key? first, bool opens)
    {
        using var room = RoomStage.Play("NivellPlumbing");
        room.Do("until he has control within 60; wait 2");
        if (first is { } key)
            room.HoldKey(key, 0.25f);
        room.HoldKey(Key.Space, 0.1f);
        room.Wait(0.5f);
        Assert.Equal(opens, !room.Get<LogicDoor>("Red").IsClosed());
    }

    // Told to go on before the lesson began, he finishes his walk before the door of a monster.
    [Fact]
    public void Whoever_presses_his_way_through_a_lesson_lets_nobody_out_after_it()
    {
        using var room = RoomStage.Play("NivellMail");
        room.Do("""
            until he has control; walk 3,7; press Orange; until Courier shows TransformWalk; tap 2,3; until Courier is at 3,7; press Blue
            walk 14,2; tap 20,2; until somebody speaks
            """);
        for (var presses = 0; presses < 6; presses = room.Manager.mCanControlMainPlayer ? presses + 1 : 0)
        {
            room.HoldKey(Key.Space, 0.1f);
            room.Wait(0.9f);
            room.Do("expect Yellow is shut");
        }
        room.Do("expect he is at 20,2");
    }

    [Fact]
    public void What_is_held_stays_held_while_the_view_moves_or_another_device_is_asked_for()
    {
        using var room = Devices();
        room.HoldKey(Key.E, 0.1f);
        Input.PressKey(Key.Space);
        room.Do("wait 0.5; expect Far is in state Opening");
        room.HoldKey(Key.E, 0.1f);
        room.Do("wait 0.3; expect Far is in state Opening");
        Pan(room, 0.1f);
        room.Do("wait 0.3; expect Far is in state Opening");
        Input.ReleaseKey(Key.Space);
    }

    [Fact]
    public void A_press_that_has_lost_its_device_works_no_other()
    {
        using var room = Devices();
        Input.PressKey(Key.Space);
        room.Wait(0.5f);
        Pan(room, 1);
        Assert.False(HudManager.GetInstance().IsCurrentConnectable(room.Get<LogicConnectable>("Near")));
        Input.ReleaseKey(Key.Space);
        room.Wait(0.5f);
        Assert.False(room.Get<LogicDoor>("Right").IsOpen());
    }

    private static string Doors() =>
        string.Join(' ', World.FindAll<LogicDoor>().Select(static door => $"{door.Name} {door.GetCurrentState().mainState}"));

    private static RoomStage Devices() => RoomStage.Build(
        "####################\n#........#.........#\n#..................#\n#........#.........#\n####################", """
        <object template="Characters/Vavove" name="Vavove" tile="3,1"/>
        <object template="Devices/Pulsar" name="Near" tile="3,2"/>
        <object template="Devices/Pulsar" name="Far" tile="6,1"/>
        <object template="Devices/Door" name="Right" tile="9,2">
          <LogicDoor InitialOrientation="Right" mConnectableActivationMode="ActivateOnce"/>
        </object>
        """);

    private static void Pan(RoomStage room, float seconds)
    {
        var pad = Input.Gamepads[0];
        (pad.IsConnected, pad.RightStick) = (true, new Vector2(1, 0));
        room.Wait(seconds);
        pad.RightStick = default;
        room.Wait(0.1f);
    }
}
