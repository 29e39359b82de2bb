/*
 * Switches HUD elements, follows the tutorials, runs the countdown and tells scripts which input
 * the player is using. A tutorial or key check is begun with its Start command and then polled
 * with the matching Has question. The countdown is kept outside this class, mostly behind
 * mLuaModule. The input questions derive from Mode, in places combined with the cursor mode, so
 * they can change whenever the device does.
 */
namespace NightShift.Game;

// The HUD, what the player has learnt, the countdown, and how the game is played.
public static partial class FunctionCallerDelegates
{
    public static void ActivateHudElement(string element) => mLuaModule.ActivateHudElement(element);

    /// <summary>
    /// Goes directly to mHudManager, whereas ActivateHudElement goes through mLuaModule; a change
    /// to one route does not reach the other.
    /// </summary>
    public static void DeactivateHudElement(string element) => mHudManager.DeactivateHudElement(element);

    public static void HUD_ClickElement(string element) => mHudManager.ForceDoClick(element);

    public static void HudTempDisableAll() => mLuaModule.HudTempDisableAll();

    public static void HudEndTempDisableAll() => mLuaModule.HudEndTempDisableAll();

    public static void HudTempDisableElement(string element) => mLuaModule.HudTempDisableElement(element);

    public static void HudEndTempDisableElement(string element) => mLuaModule.HudEndTempDisableElement(element);

    public static void HudTempDisableObject(LogicInGame owner) => mLuaModule.HudTempDisableObject(owner);

    public static void HudEndTempDisableObject(LogicInGame owner) => mLuaModule.HudEndTempDisableObject(owner);

    public static void DisableOOF() => mLuaModule.DisableOOF();

    public static void EnableOOF() => mLuaModule.EnableOOF();

    public static void ForceHideVavoveOutOfScreen() => mLuaModule.ForceHideVavoveOutOfScreen();

    public static void EndForceHideVavoveOutOfScreen() => mLuaModule.EndForceHideVavoveOutOfScreen();

    public static void ForceHideAraneaOutOfScreen() => mLuaModule.ForceHideAraneaOutOfScreen();

    public static void EndForceHideAraneaOutOfScreen() => mLuaModule.EndForceHideAraneaOutOfScreen();

    public static void StartTouchedAnyKey() => mGameManager.StartTouchedAnyKey();

    /// <summary>
    /// Reads the flag that belongs to StartTouchedAnyKey, so make that call before polling this.
    /// </summary>
    public static bool HasTouchedAnyKey() => mGameManager.mHasPressedAnyKeyCredits;

    public static void StartDragTutorial() => mGameManager.StartDragTutorial();

    public static bool HasDoneDragTutorial(float distance) => mGameManager.HasDoneDragTutorial(distance);

    public static void StartMoveTutorial() => mGameManager.StartMoveTutorial();

    public static bool HasDoneMoveTutorial(float distance) => mGameManager.HasDoneMoveTutorial(distance);

    /// <summary>
    /// One start serves both HasDoneZoomOutTutorial and HasDoneZoomInTutorial, which are asked
    /// separately.
    /// </summary>
    public static void StartZoomTutorial() => mGameManager.StartZoomTutorial();

    public static bool HasDoneZoomOutTutorial() => mGameManager.HasDoneZoomOutTutorial();

    public static bool HasDoneZoomInTutorial() => mGameManager.HasDoneZoomInTutorial();

    public static void StartPressCenterJoyconKey() => mGameManager.StartPressCenterJoyconKey();

    public static bool HasPressedCenterJoyconKey() => mGameManager.mHasPressedCenterJoyconKey;

    public static void StartActivateDoor() => mGameManager.StartActivateDoor();

    public static bool HasActivatedDoor() => mGameManager.mHasActivatedDoor;

    [For(InGameType.Terminal)]
    public static bool IsActivatedOnReach(LogicTerminal terminal) => terminal.IsActivatedOnReach();

    /// <summary>
    /// Read from a static field, so it speaks for the level's terminals together and cannot tell
    /// which one was used. The next question reads a second static flag, for connecting to an
    /// already activated terminal without touching it.
    /// </summary>
    public static bool HasActivatedByClickingTerminalThisLevel() => LogicTerminal.mHasActivatedTerminalWithItsHudThisLevel;

    public static bool HasActivatedWithoutClickingTerminalThisLevel() =>
        LogicTerminal.mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel;

    public static void SetCountdown(float seconds) => mLuaModule.SetCountdown(seconds);

    public static void PauseCountdown() => mLuaModule.PauseCountdown();

    public static void ResumeCountdown() => mLuaModule.ResumeCountdown();

    /// <summary>
    /// Unlike ResumeCountdown, this calls mGameManager and returns a value. That value is a fixed
    /// false and says nothing about the countdown.
    /// </summary>
    public static bool UnPauseCountdown()
    {
        mGameManager.UnPauseCountdown();
        return false;
    }

    public static void FinishCountdown() => mLuaModule.FinishCountdown();

    public static void DisableCountdown() => mLuaModule.DisableCountdown();

    public static void SaveCountdown() => mLuaModule.SaveCountdown();

    public static void RestoreCountdown() => mLuaModule.RestoreCountdown();

    public static bool HasFinishedCountdown() => mLuaModule.HasFinishedCountdown();

    public static bool TimeLeftIsLessOrEqualThan(float seconds) => mLuaModule.TimeLeftIsLessOrEqualThan(seconds);

    public static bool IsMobile() => GameManager.IsMobile;

    /// <summary>
    /// A fixed answer: a script that branches on this or on IsPCorMACGamepad takes the branch for
    /// false.
    /// </summary>
    public static bool IsPCorMAC() => false;

    public static bool IsPCorMACGamepad() => false;

    public static bool IsLarge() => mGameManager.GetDeviceSize() == DeviceSize.Large;

    /// <summary>
    /// Covers both TV modes, whether the player holds one Joy-Con or two; IsInputTVJoyConRight and
    /// IsInputTVBothJoycon tell them apart.
    /// </summary>
    public static bool IsTVMode() => Mode is InputDeviceMode.TVJoyConRight or InputDeviceMode.TVBothJoycon;

    public static bool IsInputHandheldOnlyTouch() => Mode == InputDeviceMode.HandheldOnlyTouch;

    public static bool IsInputHandheld() => Mode == InputDeviceMode.Handheld;

    public static bool IsInputTVJoyConRight() => Mode == InputDeviceMode.TVJoyConRight;

    public static bool IsInputTVBothJoycon() => Mode == InputDeviceMode.TVBothJoycon;

    /// <summary>
    /// The cursor is asked only in a TV mode; in Handheld or touch mode the answer is false at
    /// once.
    /// </summary>
    public static bool IsInputTVNoPointer() => IsTVMode() && !IsCursorModeActive();

    /// <summary>
    /// The mode alone is not enough: a Pro Controller shares TVBothJoycon with a pair of Joy-Cons,
    /// and the flag separates them.
    /// </summary>
    public static bool IsProController() => Mode == InputDeviceMode.TVBothJoycon && mGameManager.mIsProController;

    /// <summary>
    /// Tests GameManager.IsTVMode, not the IsTVMode method of this class, and is false in TV mode
    /// whatever the flag says.
    /// </summary>
    public static bool IsBothJoyConDisconnected() => !GameManager.IsTVMode && mGameManager.mBothJoyConsDisconnected;

    public static bool IsCursorModeActive() => mGameManager.mCursor.GetCursorModeActive();

    /// <summary>
    /// Handheld counts as focus mode whatever the cursor does, while TVBothJoycon counts only with
    /// cursor mode off. TVJoyConRight is left out: with its cursor mode off, IsInputTVNoPointer is
    /// true but this is false.
    /// </summary>
    public static bool IsFocusModeActive() =>
        Mode == InputDeviceMode.Handheld || (Mode == InputDeviceMode.TVBothJoycon && !IsCursorModeActive());

    /// <summary>
    /// Needs both steps, because the state is split between two objects. IsFocusModeActive looks at
    /// the cursor and not at InputManager, so in TVBothJoycon it stays false for as long as cursor
    /// mode is active.
    /// </summary>
    public static void ForceActivateFocusMode()
    {
        mGameManager.mCursor.DeactivateCursorMode();
        InputManager.GetInstance().EnableFocusMode();
    }

    public static void ForceActivateCursorMode() => mGameManager.mCursor.ActivateCursorMode();

    /// <summary>
    /// Read afresh from the game manager at each use and not cached, so a switch of device shows in
    /// the next question.
    /// </summary>
    private static InputDeviceMode Mode => mGameManager.mInputDeviceMode;
}
