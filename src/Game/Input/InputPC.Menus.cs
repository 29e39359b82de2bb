using NightShift.Engine;

namespace NightShift.Game;

// Menus: arrows, the cross or a stick move the focus, the confirm key clicks what has it.
public sealed partial class InputPC
{
    /// <summary>A held arrow goes on moving a slider.</summary>
    private const float RepeatDelay = 0.4f, RepeatTime = 0.12f;

    private float mTimeToRepeat;

    /// <summary>The confirm key was held when another screen came up: it means nothing there.</summary>
    private bool mMustReleaseConfirm;

    /// <summary>Seconds between the two presses of a double one. Who looks at the next screen first takes longer.</summary>
    private const float DoublePressTime = 0.25f;

    /// <summary>When the confirm key was last pressed, and on which screen.</summary>
    private (double Time, GameState Screen) mLastConfirm;

    /// <summary>The first press of a double one has brought another screen: the second is not meant for that.</summary>
    private bool mIsRestOfDoublePress;

    private bool IsConfirmDown => Input.IsDown(Key.Enter) || Input.IsDown(Key.Space) || mPad.IsDown(GamepadButton.ActionDown);

    private bool WasConfirmPressed => !mIsRestOfDoublePress &&
        (Input.WasPressed(Key.Enter) || Input.WasPressed(Key.Space) || mPad.WasPressed(GamepadButton.ActionDown));

    private bool WasConfirmReleased =>
        Input.WasReleased(Key.Enter) || Input.WasReleased(Key.Space) || mPad.WasReleased(GamepadButton.ActionDown);

    private bool WasPausePressed => mPad.WasPressed(GamepadButton.Start) || mPad.WasPressed(GamepadButton.Select);

    private void FollowDoublePress()
    {
        mIsRestOfDoublePress = false;
        if (!WasConfirmPressed)
            return;
        var screen = mGameManager.GetCurrentGameState();
        mIsRestOfDoublePress = screen != mLastConfirm.Screen && Time.SinceStart - mLastConfirm.Time < DoublePressTime;
        mMustReleaseConfirm |= mIsRestOfDoublePress;
        mLastConfirm = (Time.SinceStart, screen);
    }

    private void ReadMenuKeys()
    {
        foreach (var way in sWays)
        {
            if (way == mFlick || Input.WasPressed(way.Arrow) || mPad.WasPressed(way.Button))
            {
                mHudManager.MoveFocusedElement(way.Focus, false);
                mTimeToRepeat = RepeatDelay;
                mLastConfirm = default;
            }
            else if (Input.IsDown(way.Arrow) || mPad.IsDown(way.Button) || way == mLastFlick)
                MoveSliderOn(way.Focus);
        }

        if (WasConfirmPressed)
            mMustReleaseConfirm = mHudManager.ClickFocusedElement(true);
        else if (IsConfirmDown && !mMustReleaseConfirm)
            mHudManager.ClickFocusedElementStay();
        else if (WasConfirmReleased && !mMustReleaseConfirm)
            mHudManager.ClickFocusedElementUp();
        if (!IsConfirmDown)
            mMustReleaseConfirm = false;

        ScrollList(MenuStick.Y);
    }

    // These mean the whole screen, wherever the focus is.
    private void ReadPageKeys()
    {
        if (Input.WasPressed(Key.PageUp) || mPad.WasPressed(GamepadButton.RightShoulder) || mPad.WasPressed(GamepadButton.RightTrigger))
            mGameManager.TryChangePageRight();
        if (Input.WasPressed(Key.PageDown) || mPad.WasPressed(GamepadButton.LeftShoulder) || mPad.WasPressed(GamepadButton.LeftTrigger))
            mGameManager.TryChangePageLeft();
        if (mPad.WasPressed(GamepadButton.ActionRight))
            mGameManager.DoGameAction(EGameAction.ESC);
        else if (WasPausePressed && !mGameManager.mIsMenuLevel && mGameManager.IsGamePausedAndInMenu() && !mGameManager.IsSwitchState())
            mGameManager.DoGameAction(EGameAction.Unpause);
    }

    private void MoveSliderOn(OrientationBasic way)
    {
        if (mHudManager.GetFocusedElement() is not HudSlider || way is not (OrientationBasic.Left or OrientationBasic.Right))
            return;
        mTimeToRepeat -= Time.Delta;
        if (mTimeToRepeat > 0)
            return;
        mHudManager.MoveFocusedElement(way, false);
        mTimeToRepeat = RepeatTime;
    }

    private void ScrollList(float stick)
    {
        if (Input.IsDown(Key.Up) || mPad.IsDown(GamepadButton.Up))
            mGameManager.TryScrollUp(1);
        else if (Input.IsDown(Key.Down) || mPad.IsDown(GamepadButton.Down))
            mGameManager.TryScrollDown(1);
        else if (stick > StickDown)
            mGameManager.TryScrollUp(stick);
        else if (stick < -StickDown)
            mGameManager.TryScrollDown(-stick);
    }
}
