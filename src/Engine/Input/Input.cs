using System.Numerics;

namespace NightShift.Engine;

/// <summary>What the player's hands do. The state changes between frames only.</summary>
public static class Input
{
    private const int KeyCount = 512;
    private const int ButtonCount = 3;

    private static readonly Fingers sFingers = new();
    private static readonly SwitchBank sKeys = new(KeyCount);
    private static readonly SwitchBank sButtons = new(ButtonCount);
    private static readonly List<string> sTyped = [];
    private static bool sMouseIsFinger;
    private static float sNotches;
    private static readonly Gamepad[] sGamepads = [new(), new(), new(), new()];

    /// <summary>Fingers on the screen. The left mouse button is finger 0, a pinch with the mouse is fingers 1 and 2.</summary>
    public static IReadOnlyList<Touch> Touches => sFingers.Touches;

    /// <summary>In pixels from the lower left corner.</summary>
    public static Vector2 MousePosition { get; private set; }

    public static bool IsMouseInside =>
        MousePosition is { X: >= 0, Y: >= 0 } && MousePosition.X < Screen.Width && MousePosition.Y < Screen.Height;

    /// <summary>Notches the wheel was turned since the last frame; away from the player counts up.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Four, connected or not.</summary>
    public static IReadOnlyList<Gamepad> Gamepads => sGamepads;

    /// <summary>What was typed since the last frame, in the player's keyboard layout.</summary>
    public static string TypedText { get; private set; } = "";

    public static bool IsDown(Key key) => sKeys.IsDown((int)key);

    /// <summary>Went down in this frame.</summary>
    public static bool WasPressed(Key key) => sKeys.WasPressed((int)key);

    public static bool WasReleased(Key key) => sKeys.WasReleased((int)key);

    public static bool IsAnyKeyDown => sKeys.IsAnyDown;

    /// <summary>0 is the left button, 1 the right, 2 the middle.</summary>
    public static bool IsMouseDown(int button) => sButtons.IsDown(button);

    public static bool WasMousePressed(int button) => sButtons.WasPressed(button);

    public static bool WasMouseReleased(int button) => sButtons.WasReleased(button);

    // What follows is how a window, or a test in its place, tells what happens.

    public static void PressFinger(int finger, Vector2 position) => sFingers.Press(finger, position);

    public static void MoveFinger(int finger, Vector2 position) => sFingers.Move(finger, position);

    public static void ReleaseFinger(int finger, Vector2 position) => sFingers.Release(finger, position);

    public static void PressKey(Key key) => sKeys.Press((int)key);

    public static void ReleaseKey(Key key) => sKeys.Release((int)key);

    public static void MoveMouse(Vector2 position)
    {
        // A mouse at rest must not drag a real finger to it.
        if (position == MousePosition)
            return;
        MousePosition = position;
        if (sMouseIsFinger)
            MoveFinger(0, position);
    }

    public static void PressMouse(int button)
    {
        sButtons.Press(button);
        if (button != 0)
            return;
        sMouseIsFinger = true;
        PressFinger(0, MousePosition);
    }

    public static void ReleaseMouse(int button)
    {
        sButtons.Release(button);
        if (button != 0 || !sMouseIsFinger)
            return;
        sMouseIsFinger = false;
        ReleaseFinger(0, MousePosition);
    }

    public static void TurnWheel(float notches)
    {
        sNotches += notches;
        MousePinch.TurnWheel(notches);
    }

    public static void TypeText(string text) => sTyped.Add(text);

    /// <summary>Nothing is held any more: the window lost the focus. Keys come up as ever, but what a finger had begun counts for nothing.</summary>
    public static void ReleaseAll()
    {
        CancelFingers();
        sKeys.ReleaseAll();
        sButtons.ReleaseAll();
    }

    /// <summary>What the fingers had begun counts for nothing. To do more, they have to come down again.</summary>
    public static void CancelFingers()
    {
        sFingers.CancelAll();
        sMouseIsFinger = false;
        MousePinch.Stop();
    }

    /// <summary>Takes in what happened since the last frame.</summary>
    internal static void Advance()
    {
        MousePinch.Advance();
        sFingers.Advance();
        sKeys.Advance();
        sButtons.Advance();
        foreach (var gamepad in sGamepads)
            gamepad.Advance();
        (Wheel, sNotches) = (sNotches, 0);
        TypedText = sTyped.Count == 0 ? "" : string.Concat(sTyped);
        sTyped.Clear();
    }

    internal static void Reset()
    {
        MousePinch.Stop();
        MousePinch.IsAllowed = MousePinch.FollowsWheel = true;
        Wheel = sNotches = 0;
        sFingers.Reset();
        sKeys.Reset();
        sButtons.Reset();
        sMouseIsFinger = false;
        sTyped.Clear();
        TypedText = "";
        MousePosition = default;
    }
}
