using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Many people click twice where once would do.</summary>
public sealed class DoubleClickTests
{
    private static HudManager Hud => HudManager.GetInstance();

    [Theory]
    [InlineData("Menu", "ButtonSelectProfile ButtonProfile2Delete ButtonAccept")]
    [InlineData("Menu", "ButtonSelectProfile ButtonProfile2Delete ButtonAccept", "keys")]
    [InlineData("Menu", "ButtonSelectProfile ButtonProfile2Delete ButtonAccept", "pad")]
    [InlineData("Menu", "ButtonOptions ButtonSoundOptions")]
    [InlineData("Menu", "ButtonOptions ButtonSelectLanguageBig")]
    [InlineData("rooms/Doors", "HudPause HudPauseButtonContinue")]
    [InlineData("rooms/Doors", "HudPause HudPauseButtonContinue", "keys")]
    [InlineData("rooms/Doors", "HudPause HudPauseButtonContinue", "pad")]
    public void The_second_click_leaves_the_next_screen_alone(string scene, string buttons, string hand = "mouse") =>
        Assert.Equal(Play(scene, buttons, hand, clicks: 1), Play(scene, buttons, hand, clicks: 2));

    [Fact]
    public void Two_quick_clicks_on_the_cross_close_two_windows() =>
        Assert.StartsWith("MainMenu", Play("Menu", "ButtonOptions ButtonSoundOptions ButtonBackOptions", "mouse", clicks: 2), StringComparison.Ordinal);

    /// <summary>Presses one button after the other, the last one that often, and tells what has come of it.</summary>
    private static string Play(string scene, string buttons, string hand, int clicks)
    {
        using var room = RoomStage.Play(scene);
        room.Wait(1);
        var names = buttons.Split(' ');
        foreach (var name in names)
        {
            var screen = room.Manager.GetCurrentGameState();
            Press(room, name, hand, name == names[^1] ? clicks : 1);
            Assert.NotEqual(screen, room.Manager.GetCurrentGameState());
        }
        return string.Join(", ",
        [
            $"{room.Manager.GetCurrentGameState()}", $"{TextModule.GetInstance().GetSelectedLanguage()}",
            $"player 1 {DataSaveManager.GetInstance().IsProfileSelected(1)}", $"music {AudioManager.GetInstance().MusicVolume}",
            .. World.FindAll<LogicDoor>().Select(static door => $"{door.Name} {door.GetCurrentState().mainState}"),
            .. World.FindAll<LogicVavove>().Select(static intern => $"{intern.GetCurrentTile()!.GetPos()}"),
        ]);
    }

    private static void Press(RoomStage room, string name, string hand, int clicks)
    {
        var button = Hud.GetHudElement(name)!;
        // Up there it lies over more than with its middle.
        var pixel = Hud.HudToScreen(button.quad.center + new Vector2(0, button.quad.height * 0.3f));
        if (name == "HudPause")
            hand = "mouse";
        else if (hand != "mouse")
        {
            // The first key only shows the focus.
            Hold(Key.Down, GamepadButton.Down);
            Hud.SetFocus(button, true);
        }
        for (var click = 0; click < clicks; click++)
        {
            if (hand == "mouse")
                Click();
            else
                Hold(Key.Enter, GamepadButton.ActionDown);
            room.Wait(0.05f);
        }
        room.Wait(1);

        void Hold(Key key, GamepadButton onPad)
        {
            if (hand == "pad")
                room.HoldPad(onPad, 0.1f);
            else
                room.HoldKey(key, 0.1f);
        }

        void Click()
        {
            Input.MoveMouse(pixel);
            Input.PressMouse(0);
            room.Wait(0.1f);
            Input.ReleaseMouse(0);
        }
    }
}
