using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A desk: the mouse, which is a finger, a keyboard and a gamepad. Keys and pad reach what a finger reaches: a focus
/// goes through the menus, the intern walks from tile to tile, and a press goes to the device nearest to it.
/// </summary>
public sealed partial class InputPC(int maxTouches) : InputReader
{
    /// <summary>Pixels a mouse may tremble while the player uses the keys.</summary>
    private const float MouseAtRest = 10;

    /// <summary>So long after its last move the mouse has no say any more, and walking keys have.</summary>
    private const float SecondsOfMouse = 5;

    private static readonly Way[] sWays =
    [
        new(Orientation8.Down, OrientationBasic.Down, Key.Down, Key.S, GamepadButton.Down, -Vector2.UnitY),
        new(Orientation8.Up, OrientationBasic.Up, Key.Up, Key.W, GamepadButton.Up, Vector2.UnitY),
        new(Orientation8.Left, OrientationBasic.Left, Key.Left, Key.A, GamepadButton.Left, -Vector2.UnitX),
        new(Orientation8.Right, OrientationBasic.Right, Key.Right, Key.D, GamepadButton.Right, Vector2.UnitX),
    ];

    private readonly InputTouchAndAccelerometer mFingers = new(maxTouches);
    private Gamepad mPad = Input.Gamepads[0];
    private Vector2 mMouseAtRest;
    private double mLastMouseTime;
    private Vector2 mLastMousePosition;
    private bool mUsingGamePad;

    public override void Initialize()
    {
        base.Initialize();
        mFingers.Initialize();
        mMouseAtRest = mLastMousePosition = Input.MousePosition;
    }

    public override void SetInputToInitialState()
    {
        mFingers.SetInputToInitialState();
        mWantsWholeLevel = null;
    }

    public override void ProcessInput()
    {
        FindPad();
        ReadFlick();
        var wasInFocusMode = mGameManager.mCursor.IsFocusModeActive;
        ChooseMode();
        FollowDoublePress();
        mFingers.ProcessInput();
        if (mGameManager.GetManagerController() is { IsLogosScene: true, IsInitLanguage: false } || mInputManager.IsBufferModeActive())
            return;
        ProcessMouseScroll();
        NoticeAnyKey();
        if (mGameManager.AreCheatsAllowed)
            ReadCheats();
        if (mGameManager.GetCurrentGameState() == GameState.ParvusSplasherMinigame)
            ReadMinigameKeys();
        if (mGameManager.IsMenuState())
        {
            // The first key only shows where the focus is. A film that fills the screen has none.
            if (wasInFocusMode || mHudManager.IsCatalogueVideoFullScreen())
                ReadMenuKeys();
            ReadPageKeys();
        }
        else if (!mGameManager.mIsMenuLevel)
            ReadLevelKeys();
        // Also where no level has read the release: behind a pause, in a scene, on a pad that was pulled out.
        if (!IsConfirmDown)
            mGameManager.ForgetConnectablePress();
        if (!IsTriggerDown)
            mGameManager.ForgetTriggerPress();
    }

    public override void ProcessBufferInput() { }

    public override void EnableFocusMode() => SetFocusMode(true);

    public override void ForcePressUp() => mMustReleaseConfirm = true;

    public override bool IsUsingGamepad() => mUsingGamePad;

    /// <summary>Names the buttons as the pads of a desk do.</summary>
    public override string GetGlyph(string aButton) => aButton switch
    {
        "ButtonA" => "ButtonAGreen",
        "ButtonB" => "ButtonBRed",
        "ButtonX" => "ButtonXBlue",
        "ButtonY" => "ButtonYYellow",
        "ButtonL" => "ButtonLB",
        "ButtonR" => "ButtonRB",
        "ButtonZL" => "ButtonLT",
        "ButtonZR" => "ButtonRT",
        "ButtonPlus" => "ButtonStart",
        _ => aButton,
    };

    // Whoever was used last has the say: the pointer, or the focus of keys and pad. Walking with the keys goes well with
    // the mouse, and changes nothing while that is in use.
    private void ChooseMode()
    {
        mGameManager.SetTVModeInputPosition(Input.MousePosition);
        var isPadUsed = IsPadUsed();
        var areKeysUsed = IsConfirmDown || Input.IsDown(Key.Q) || Input.IsDown(Key.E) || Input.IsDown(Key.R) || Input.IsDown(Key.F) ||
            (mGameManager.IsMenuState() &&
                (Input.IsDown(Key.PageUp) || Input.IsDown(Key.PageDown) || Array.Exists(sWays, static way => Input.IsDown(way.Arrow))));
        if (isPadUsed || areKeysUsed)
        {
            mMouseAtRest = Input.MousePosition;
            SetUsingGamePad(isPadUsed);
            SetFocusMode(true);
        }
        else if (Input.Touches.Count > 0 || Input.Wheel != 0 || Vector2.Distance(Input.MousePosition, mMouseAtRest) > MouseAtRest)
        {
            mMouseAtRest = Input.MousePosition;
            mLastMouseTime = Time.SinceStart;
            SetUsingGamePad(false);
            SetFocusMode(false);
        }
        else if (IsPlaying && Time.SinceStart - mLastMouseTime > SecondsOfMouse &&
            Array.Exists(sWays, static way => Input.IsDown(way.Arrow) || Input.IsDown(way.Letter)))
        {
            SetUsingGamePad(false);
            SetFocusMode(true);
        }
    }

    private bool IsPadUsed() => mPad.IsConnected &&
        (mPad.IsAnyDown || mPad.LeftStick.Length() > StickDown || mPad.RightStick.Length() > StickDown);

    private void SetUsingGamePad(bool isUsed)
    {
        if (mUsingGamePad == isUsed)
            return;
        mUsingGamePad = isUsed;
        mGameManager.OnGamepadConnectedOrDisconnected();
    }

    private void SetFocusMode(bool isOn)
    {
        var mode = isOn ? InputDeviceMode.Handheld : InputDeviceMode.HandheldOnlyTouch;
        if (mGameManager.mCursor.IsFocusModeActive == isOn && mGameManager.GetInputDeviceMode() == mode)
            return;
        mGameManager.SetInputDeviceMode(mode, false);
        if (isOn)
            mGameManager.mCursor.DeactivateCursorMode();
        else
            mGameManager.mCursor.ActivateCursorMode();
    }

    // The one whose buttons are pressed: another may lie idle before it in the list. Some wheels and keyboards pass for a pad, with
    // sticks that are never at rest.
    private void FindPad()
    {
        for (var i = 0; i < Input.Gamepads.Count; i++)
        {
            var pad = Input.Gamepads[i];
            if (pad.IsConnected && (!mPad.IsConnected || (pad.WasAnyPressed && !mPad.IsAnyDown)))
                mPad = pad;
        }
    }

    // A nudge of the mouse answers a help screen, but must not end the credits.
    private void NoticeAnyKey()
    {
        var isMouseUsed = Input.IsMouseDown(0) || Input.IsMouseDown(1) || Input.IsMouseDown(2) ||
            Vector2.Distance(Input.MousePosition, mLastMousePosition) > MouseAtRest;
        mLastMousePosition = Input.MousePosition;
        var isKeyUsed = Input.IsAnyKeyDown || IsPadUsed();
        mGameManager.mHasPressedAnyKey |= isKeyUsed || isMouseUsed;
        mGameManager.mHasPressedAnyKeyCredits |= isKeyUsed;
    }

    private void ReadMinigameKeys()
    {
        if (Input.IsDown(Key.Escape) || mPad.IsDown(GamepadButton.ActionRight))
            mGameManager.SetEndParvusMiniGame();
        else
            mGameManager.CancelEndParvusMiniGame();
    }

    private void ReadCheats()
    {
        if (Input.WasPressed(Key.F1))
            mGameManager.LoadNextLevel();
        if (Input.WasPressed(Key.T))
            mGameManager.mCursor.ToggleHideHud();
        if (Input.WasPressed(Key.Tab) && mGameManager.GetCurrentGameState() == GameState.SelectLevel)
        {
            mGameManager.ForceAllDMAToUnlockText = 3;
            mGameManager.mDataSaveManager.OnLevelStartLoad("NivellPossibilitat1", 5, 20);
            mGameManager.mGameStateModule.ReloadState();
        }
    }

    /// <summary>One of the four ways, and everything that means it.</summary>
    private sealed record Way(
        Orientation8 Facing, OrientationBasic Focus, Key Arrow, Key Letter, GamepadButton Button, Vector2 Stick);
}
