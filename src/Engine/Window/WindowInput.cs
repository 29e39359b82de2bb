using System.Numerics;
using Raylib_cs;

namespace NightShift.Engine;

/// <summary>Passes on what the window hears from mouse, keyboard and gamepads.</summary>
internal static class WindowInput
{
    private static readonly Key[] sKeys = Enum.GetValues<Key>().Where(k => k != Key.None).ToArray();
    private static readonly GamepadButton[] sButtons = Enum.GetValues<GamepadButton>().Where(b => b != GamepadButton.None).ToArray();

    internal static void Read(PictureArea area)
    {
        ReadMouse(area);
        // Also holds keys that are up again already.
        for (var key = Raylib.GetKeyPressed(); key != 0; key = Raylib.GetKeyPressed())
        {
            Input.PressKey((Key)key);
            if (Raylib.IsKeyUp((KeyboardKey)key))
                Input.ReleaseKey((Key)key);
        }
        foreach (var key in sKeys)
        {
            if (Raylib.IsKeyReleased((KeyboardKey)key))
                Input.ReleaseKey(key);
        }
        for (var character = Raylib.GetCharPressed(); character > 0; character = Raylib.GetCharPressed())
            Input.TypeText(char.ConvertFromUtf32(character));
        for (var i = 0; i < Input.Gamepads.Count; i++)
            ReadGamepad(i, Input.Gamepads[i]);
    }

    private static void ReadMouse(PictureArea area)
    {
        var place = area.ToPicture(Raylib.GetMousePosition() * WindowPlace.PixelsPerPoint);
        var changes = ShortClicks.Take(Raylib.IsMouseButtonDown(MouseButton.Left));
        if (App.IsFocused && Raylib.IsCursorOnScreen())
        {
            foreach (var (isPress, onScreen) in changes)
                ChangeLeftButton(area, area.ToPicture(onScreen - Raylib.GetWindowPosition()), isPress);
        }
        Input.MoveMouse(place);
        for (var button = 0; button < 3; button++)
        {
            if (Raylib.IsMouseButtonPressed((MouseButton)button) && !area.IsOnBar(place))
                Input.PressMouse(button);
            if (Raylib.IsMouseButtonReleased((MouseButton)button))
                Input.ReleaseMouse(button);
        }
        if (Raylib.IsMouseButtonPressed(MouseButton.Right))
            MousePinch.StartDrag();
        if (Raylib.IsMouseButtonReleased(MouseButton.Right))
            MousePinch.EndDrag();
        Input.TurnWheel(Raylib.GetMouseWheelMove());
    }

    private static void ChangeLeftButton(PictureArea area, Vector2 place, bool isPress)
    {
        Input.MoveMouse(place);
        if (!isPress)
            Input.ReleaseMouse(0);
        else if (!area.IsOnBar(place))
            Input.PressMouse(0);
    }

    private static void ReadGamepad(int index, Gamepad gamepad)
    {
        gamepad.IsConnected = Raylib.IsGamepadAvailable(index);
        var buttons = 0u;
        if (gamepad.IsConnected)
        {
            if (gamepad.Name.Length == 0)
                gamepad.Name = Raylib.GetGamepadName_(index);
            foreach (var button in sButtons)
            {
                if (Raylib.IsGamepadButtonDown(index, (Raylib_cs.GamepadButton)button))
                    buttons |= 1u << (int)button;
            }
        }
        // A pad that has gone reads as at rest.
        gamepad.LeftStick = Stick(index, GamepadAxis.LeftX, GamepadAxis.LeftY);
        gamepad.RightStick = Stick(index, GamepadAxis.RightX, GamepadAxis.RightY);
        gamepad.Report(buttons);
    }

    private static Vector2 Stick(int index, GamepadAxis x, GamepadAxis y) =>
        new(Raylib.GetGamepadAxisMovement(index, x), -Raylib.GetGamepadAxisMovement(index, y));
}
