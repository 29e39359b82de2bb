using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Keyboard, mouse and gamepad, in a menu and in a level.</summary>
public sealed class DeskTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose()
    {
        Pad.IsConnected = Input.Gamepads[0].IsConnected = false;
        Pad.LeftStick = Vector2.Zero;
        Pad.Report(0);
        mGame.Dispose();
    }

    private static Gamepad Pad => Input.Gamepads[1];

    private static LogicVavove Intern => TestGame.Manager.mVavove!;

    private static string? Focus => HudManager.GetInstance().GetFocusedElement()?.Name;

    private static void Hold(Key key, float seconds)
    {
        Input.PressKey(key);
        TestGame.RunSeconds(seconds);
        Input.ReleaseKey(key);
        TestGame.Run(2);
    }

    private static void Hold(GamepadButton button)
    {
        Pad.Report(1u << (int)button);
        TestGame.Run(2);
        Pad.Report(0);
        TestGame.Run(2);
    }

    private void OpenMenu()
    {
        mGame.AddShipped("XML/gameStates.xml");
        mGame.AddLevel("Menu", "", """startingGameState="MainMenu" mLevelGameStates="MainMenu" """);
        TestGame.Play("Menu");
        foreach (var (name, y) in new[] { ("ButtonContinue", 100), ("ButtonOptions", 0), ("ButtonQuit", -100) })
        {
            var holder = new SceneObject(name);
            holder.Transform.LocalScale = new Vector3(0.1f, 0.05f, 1);
            var button = holder.AddComponent<Button>();
            button.CanBeFocused = true;
            button.alignment = HudAlignment.Center;
            button.positionOffset = new Vector2(0, y);
            button.Initialize();
            HudManager.GetInstance().AddHudElement(button);
            HudManager.GetInstance().ActivateHudElement(button);
        }
        TestGame.Run(1);
    }

    [Fact]
    public void Keys_move_a_focus_through_a_menu_and_click_what_has_it()
    {
        OpenMenu();
        Assert.Null(Focus);
        Hold(Key.Down, 0.2f);
        Assert.Equal("ButtonContinue", Focus);
        Hold(Key.Down, 0.2f);
        Assert.Equal("ButtonOptions", Focus);
        Hold(Key.Enter, 0.2f);
        Assert.Equal("ButtonOptions DOWN UP", Button.Heard);
    }

    [Fact]
    public void The_focus_goes_when_the_mouse_moves()
    {
        OpenMenu();
        Hold(Key.Down, 0.1f);
        Input.MoveMouse(Input.MousePosition + new Vector2(3, 0));
        TestGame.Run(2);
        Assert.Equal("ButtonContinue", Focus);
        Input.MoveMouse(Input.MousePosition + new Vector2(30, 0));
        TestGame.Run(2);
        Assert.Null(Focus);
    }

    [Fact]
    public void A_gamepad_does_the_same_also_beside_an_idle_one()
    {
        OpenMenu();
        Pad.IsConnected = Input.Gamepads[0].IsConnected = true;
        Hold(GamepadButton.Down);
        Assert.True(TestGame.Manager.IsUsingGamepad());
        // Rolled over from another side it is pushed too, and held but once.
        Pad.LeftStick = new Vector2(0.9f, 0);
        TestGame.Run(2);
        Pad.LeftStick = new Vector2(0, -0.9f);
        TestGame.Run(20);
        Pad.LeftStick = Vector2.Zero;
        TestGame.Run(2);
        Assert.Equal("ButtonOptions", Focus);
        Hold(GamepadButton.ActionDown);
        Assert.Equal("ButtonOptions DOWN UP", Button.Heard);
    }

    [Fact]
    public void The_first_push_of_a_stick_only_shows_where_the_focus_is()
    {
        OpenMenu();
        Pad.IsConnected = true;
        foreach (var focus in new[] { "ButtonContinue", "ButtonOptions" })
        {
            Pad.LeftStick = new Vector2(0, -0.9f);
            TestGame.Run(5);
            Pad.LeftStick = Vector2.Zero;
            TestGame.Run(2);
            Assert.Equal(focus, Focus);
        }
    }

    [Theory]
    [InlineData(Key.D, 1, 0)]
    [InlineData(Key.Left, -1, 0)]
    [InlineData(Key.W, 0, 1)]
    public void A_held_key_walks_the_intern_that_way(Key key, int right, int up)
    {
        mGame.PlayOnEmptyFloor();
        var start = Intern.GetPosition();
        Hold(key, 1.5f);
        var way = (Intern.GetPosition() - start).ToVector2();
        Assert.True(Vector2.Dot(way, new Vector2(right, up)) > 150, $"{way}");
        Assert.True(MathF.Abs(Vector2.Dot(way, new Vector2(up, right))) < 1, $"{way}");
        TestGame.RunSeconds(1);
        var end = Intern.GetPosition();
        TestGame.RunSeconds(0.5f);
        Assert.Equal(end, Intern.GetPosition());
    }

    [Fact]
    public void Who_walks_with_keys_has_put_the_gamepad_down()
    {
        mGame.PlayOnEmptyFloor();
        TestGame.RunSeconds(6);
        Pad.IsConnected = true;
        Hold(GamepadButton.Right);
        Assert.True(TestGame.Manager.IsUsingGamepad());
        Hold(Key.D, 0.2f);
        Assert.False(TestGame.Manager.IsUsingGamepad());
    }

    [Fact]
    public void The_right_stick_moves_the_camera()
    {
        mGame.PlayOnEmptyFloor();
        var start = CameraManager.GetInstance().GetCameraPosition();
        Pad.IsConnected = true;
        Pad.RightStick = new Vector2(1, 0);
        TestGame.RunSeconds(0.5f);
        Assert.True(TestGame.Manager.IsMovingCamera());
        Pad.RightStick = Vector2.Zero;
        TestGame.Run(2);
        Assert.False(TestGame.Manager.IsMovingCamera());
        Assert.InRange(CameraManager.GetInstance().GetCameraPosition().X - start.X, 800, 1100);
    }

    [Fact]
    public void The_pointer_shows_a_refusal_until_the_button_is_up()
    {
        mGame.PlayOnEmptyFloor();
        var cursor = TestGame.Manager.mCursor;
        Input.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
        Input.PressMouse(0);
        TestGame.Run(2);
        cursor.ForceCantClick();
        TestGame.RunSeconds(1);
        Assert.Equal(LogicCursor.LogicCursorState.CantWalk, cursor.GetCurrentState().mainState);
        Input.ReleaseMouse(0);
        TestGame.Run(2);
        Assert.Equal(LogicComponent.LogicState.Idle, cursor.GetCurrentState().mainState);
        cursor.ForceCantClick();
        TestGame.RunSeconds(0.3f);
        Assert.Equal(LogicCursor.LogicCursorState.CantWalk, cursor.GetCurrentState().mainState);
    }

    [Theory]
    [InlineData(MapControllerMode.JustZoom, false, 2)]
    [InlineData(MapControllerMode.JustZoom, true, 0)]
    [InlineData(MapControllerMode.LockedFarView, false, 0)]
    public void The_wheel_is_a_pinch_where_one_zooms_little_by_little(MapControllerMode mode, bool isOpen, int fingers)
    {
        mGame.PlayOnEmptyFloor();
        TestGame.Manager.MapControllerMode = mode;
        DMAController.GetInstance().mDMAActive = isOpen;
        TestGame.Run(1);
        Input.TurnWheel(-1);
        TestGame.Run(1);
        Assert.Equal((-1f, fingers), (Input.Wheel, Input.Touches.Count));
        TestGame.Run(1);
        Assert.Equal(0, Input.Wheel);
    }

    private sealed class Button : HudElement
    {
        public static string Heard = "";

        public override void Initialize()
        {
            base.Initialize();
            Heard = "";
        }

        public override bool ForceDoClick(ETouchId touchId, EClickPhase phase, Vector2 position)
        {
            Heard = $"{(Heard.Length == 0 ? Name : Heard)} {phase}";
            return true;
        }
    }
}
