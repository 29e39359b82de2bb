using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Tests.DoorRoom;
using DoorState = NightShift.Game.LogicDoor.LogicDoorState;

namespace NightShift.Game.Tests;

public class DeviceButtonTests
{
    [Theory]
    [InlineData(0, "open")]
    [InlineData(300, "shut")]
    public void A_finger_counts_where_it_lifts(float slide, string result)
    {
        using var room = Build(Door("B"));
        var pixel = Camera.Main!.WorldToScreen(ButtonOf(room, "B").Transform.Position);
        Input.PressFinger(0, pixel);
        room.Do("wait 0.1; expect B is shut and B shows BinaryHover for 0.3");
        Input.MoveFinger(0, pixel += new Vector2(slide, 0));
        room.Wait(0.1f);
        Input.ReleaseFinger(0, pixel);
        room.Do($"wait 1; expect B is {result} and not B shows BinaryHover and he is at 4,1");
    }

    [Fact]
    public void He_puts_his_tablet_away_when_the_door_that_he_holds_open_is_blown_up()
    {
        using var room = Build(Door("B", template: "MemoryDoor"));
        room.Do("hold B; wait 1; expect he shows ActivateTablet");
        room.Get<LogicDoor>("B").Destroy();
        room.Do("until not he shows ActivateTablet within 1; release");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Keys_and_gamepad_press_the_nearest_button_or_one_that_is_chosen(bool withPad)
    {
        using var room = Build(Door("A"), Door("B", template: "MemoryDoor"), Door("C", "InitialOrientation='Up' mConnectableActivationMode='ActivateOnce'"));
        Press(Key.Space, GamepadButton.ActionDown, 3);
        room.Do("expect B is open for 1.5");
        room.UntilState("B", DoorState.Closed, 1.5f);
        Press(Key.Q, GamepadButton.LeftShoulder, 0.1f);
        room.Do("until A shows BinaryHover within 1; until not A shows BinaryHover within 1");
        Press(Key.Space, GamepadButton.ActionDown, 1);
        room.Do("expect A is open and B is shut and C is shut for 1");
        Input.MoveMouse(new Vector2(50, 50));
        room.Do("wait 0.1; expect not B shows MemoryHover for 1");
        Press(Key.E, GamepadButton.RightShoulder, 0.1f);
        Press(Key.Space, GamepadButton.ActionDown, 0.1f);
        room.Do("expect C is open");

        void Press(Key key, GamepadButton button, float seconds)
        {
            if (withPad)
                room.HoldPad(button, seconds);
            else
                room.HoldKey(key, seconds);
            room.Wait(0.1f);
        }
    }

    [Fact]
    public void A_mirror_shows_look_and_count_of_another_button_until_it_lets_go()
    {
        using var room = Build(Door("A", template: "TimerDoor"), Door("C", "mUsesCountDownText='true'"));
        var mirror = ButtonOf(room, "C");
        mirror.SetFollowButton(ButtonOf(room, "A"));
        room.Do("expect C counts 3 and C shows TimerOpens; press A; until A counts 2");
        room.Do("expect C counts 2 and C shows TemporizerCountdown and C shows CountOpens");
        Assert.False(mirror.CanBeActivated());
        mirror.EndFollow(mirror);
        room.Do("until A counts 1; expect C counts 2");
    }

    [Fact]
    public void The_sign_of_a_terminal_follows_doors_that_a_script_moves_one_by_one()
    {
        using var room = Build(
            Red("A", "mDefaultNotActivated='false'", "TimerDoor"), Red("B", template: "TimerDoor"),
            "<object template='Devices/Terminal' name='Desk' tile='4,0'><LogicTerminal mConnectableColor='RED' InitialOrientation='Up'/></object>");
        room.Do("until Desk shows TimerSwaps");
        room.Get<LogicDoor>("B").ForceOpen();
        room.Get<LogicDoor>("A").ForceClose();
        room.Do("wait 0.1; expect Desk shows TimerSwaps");
    }

    [Fact]
    public void A_timer_that_opens_for_good_offers_nothing_more()
    {
        using var room = Build(Door("A", "mConnectableActivationMode='ActivateOnce'", template: "TimerDoor"));
        room.Do("press A; until A is open; until A shows TimerDone; expect not the screen reads \"3\" for 1");
    }

    [Theory]
    [InlineData("NormalButton")]
    [InlineData("OnlyColor")]
    public void Every_look_has_its_picture_in_every_colour(string mode)
    {
        using var room = Build(Door("A", $"mHudMode='{mode}'"));
        string[] looks =
        [
            "Press", "PressOnHover", "PressRemote", "PressDisconnected", "BinaryOn", "BinaryOffHover", "BinaryRemote", "BinaryConnectedBig",
            "TemporizerOff", "TemporizerHover", "TemporizerOnCountdown", "TemporizerDisconnected", "MemoryOn", "MemoryHover",
            "MemoryHoverActive", "MemoryOpening", "MemoryRemote", "Terminal", "TerminalHover", "TerminalMemory", "TerminalMemoryHover",
            "TerminalTemporizer", "TerminalTemporizerHover",
        ];
        var door = room.Get<LogicDoor>("A");
        foreach (var color in Enum.GetValues<ConnectableColor>().Except([ConnectableColor.NONE, ConnectableColor.BLACK, ConnectableColor.BROWN]))
        {
            door.SetConnectableColor(color);
            foreach (var look in looks)
            {
                door.GetHudElement()!.SetButtonAnimation(look);
                Assert.Single(Proofs.Eyes.LooksOf(door), shown => shown.EndsWith(color.Suffix()) && !shown.StartsWith("Mark"));
            }
        }
    }

    [Fact]
    public void He_shows_through_a_button_that_nobody_points_at()
    {
        using var room = RoomStage.Play("rooms/Doors");
        var button = room.Get<LogicDoor>("Red").GetComponentsInChildren<FadesBeforeHim>().Single();
        room.Do("press Red; until Red is open; walk Red; wait 1");
        Assert.InRange(button.Alpha, 0.1f, 0.6f);
        room.Do("press Red; wait 1");
        Assert.Equal(1, button.Alpha);
        room.Do("walk 2,3; wait 1");
        Assert.Equal(1, button.Alpha);
    }

    private static HudElementConnectableButton ButtonOf(RoomStage room, string door) => room.Get<LogicDoor>(door).GetHudElement()!;
}
