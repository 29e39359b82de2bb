/*
 * Keeps the state of window focus, controllers and pointer, and passes changes on to the Lua
 * module, the HUD, the input manager and the catalogue. InputPC brings in the news through the
 * setters, several of which compare it with the stored value first, so that a repeated value
 * disturbs nobody. SetInputDeviceMode does the most: it also decides whether the joystick is
 * centred again on the way into a TV mode.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The window's focus, and game controllers. InputPC feeds the controllers' side.
public partial class GameManager
{
    public Vector2 TVModeInputPosition;
    private bool isTableTop;

    /// <summary>
    /// The position before the latest call of SetTVModeInputPosition, not that of the last frame:
    /// two calls in one frame push the older one out.
    /// </summary>
    private Vector2 mLastTVModeInputPosition;
    public InputDeviceMode mInputDeviceMode;
    private DeviceSize mLastDeviceSize;
    /// <summary>
    /// Counts how many more times SetInputDeviceMode may centre the joystick; 2 is a full supply
    /// and 0 switches it off.
    /// </summary>
    private int mHasShownYMessageOnce;
    public bool mApplicationIsFocused;
    public bool mBothJoyConsDisconnected;
    public bool mIsProController;
    public bool mIsLeftJoyConConnected;
    private bool mHasDoneCenterCursorFirstTime;
    private bool mHasDoneRemoveJoyCons;

    public bool ApplicationIsFocused() => mApplicationIsFocused;

    /// <summary>The game always rests while another window is in front.</summary>
    public void SetRunInBackground(bool fullscreen) => App.RunInBackground = false;

    protected override void OnApplicationPause(bool paused)
    {
        // A pause can come before the game is set up; without a state module nothing is passed on.
        if (mGameStateModule is null)
            return;
        mAudioManager.OnGameManagerApplicationPause(paused);
        if (mHudVideoPlayer != null)
            mHudVideoPlayer.OnGameManagerApplicationPause(paused);
    }

    public void SetBothJoyConsDisconnected(bool aDisconnected)
    {
        if (mBothJoyConsDisconnected == aDisconnected)
            return;
        // Stored before the others are told, so that one who asks back gets the new value.
        mBothJoyConsDisconnected = aDisconnected;
        mLuaModule.OnSwitchModeChange();
        mHudManager.OnSwitchModeChange();
        mInputManager.ForceOnTvDistanceChanged();
        mDMAController.OnSwitchModeChange();
    }

    public bool GetBothJoyConsDisconnected() => mBothJoyConsDisconnected;

    /// <summary>
    /// There is no stored value to compare here, so every call tells all four.
    /// </summary>
    public void OnGamepadConnectedOrDisconnected()
    {
        mHudManager.OnSwitchModeChange();
        mInputManager.ForceOnTvDistanceChanged();
        mDMAController.OnSwitchModeChange();
        mLuaModule.OnSwitchModeChange();
    }

    public void ResetInitialFocusedElement() => mGameStateModule.ResetInitialFocus();

    public bool IsUsingGamepad() => mInputManager.IsUsingGamepad();

    public void SetIsProController(bool aIsProController)
    {
        if (mIsProController == aIsProController)
            return;
        mIsProController = aIsProController;
        // In the SwitchControlProController state the textures are left alone at this point, but
        // the state is reloaded either way.
        if (GetCurrentGameState() != GameState.SwitchControlProController)
            UpdateProControllerMaterials();
        mGameStateModule.ReloadState();
    }

    public bool IsProController() => mIsProController;

    public void UpdateProControllerMaterials()
    {
        if (mIsProController)
            SetProControllerMaterials();
        else
            SetJoyConMaterials();
    }

    public void SetProControllerMaterials() => mGraphicsManager.SetTextureToEffectMaterialsSwitch(mSwitchTextureProController);

    public void SetJoyConMaterials() => mGraphicsManager.SetTextureToEffectMaterialsSwitch(mSwitchTextureJoyCon);

    public void SetIsTableTop(bool aIsTabletop) => isTableTop = aIsTabletop;

    public void SetIsLeftJoyConConnected(bool aIsLeftJoyConConnected) => mIsLeftJoyConConnected = aIsLeftJoyConConnected;

    public bool IsLeftJoyConConnected() => mIsLeftJoyConConnected;

    public void SetTVModeInputPosition(Vector2 aTVModeInputPosition)
    {
        // The old position must be saved before the next line overwrites it.
        mLastTVModeInputPosition = TVModeInputPosition;
        TVModeInputPosition = aTVModeInputPosition;
    }

    public Vector2 GetInputPosition() => TVModeInputPosition;

    public Vector2 GetLastCursorPosition() => mLastTVModeInputPosition;

    public void SetHasDoneCenterCursorFirstTime() => mHasDoneCenterCursorFirstTime = true;

    public bool HasDoneCenterCursorFirstTime() => mHasDoneCenterCursorFirstTime;

    public void SetHasDoneRemoveJoyConsFirstTime() => mHasDoneRemoveJoyCons = true;

    public bool HasDoneRemoveJoyConsFirstTime() => mHasDoneRemoveJoyCons;

    /// <summary>The game is held or steered in another way than before.</summary>
    public void SetInputDeviceMode(InputDeviceMode aMode, bool aForceChange)
    {
        // Taken before the mode is overwritten, since the test below compares old with new.
        var previous = mInputDeviceMode;
        var size = GetDeviceSize();
        mInputDeviceMode = aMode;
        // Another device size refills the supply before the block below can draw on it.
        if (size != mLastDeviceSize)
            mHasShownYMessageOnce = 2;
        if (aMode != previous || aForceChange)
        {
            mLuaModule.OnSwitchModeChange();
            mHudManager.OnSwitchModeChange();
            // Only the step from a mode outside TV into a TV mode counts, not the change between
            // the two TV modes. After a refill the first two such steps centre the joystick and
            // the third does not.
            if (mHasShownYMessageOnce > 0 && mHasDoneCenterCursorFirstTime && !IsTv(previous) && IsTv(aMode))
            {
                mHasShownYMessageOnce--;
                mGraphicsManager.ForceSetCenterJoystick();
                mInputManager.ForceOnTvDistanceChanged();
            }
            mDMAController.OnSwitchModeChange();
        }
        // Set after the block above, so the very first call does not centre the joystick unless
        // SetHasDoneCenterCursorFirstTime came before it.
        mHasDoneCenterCursorFirstTime = mHasDoneRemoveJoyCons = true;
        mLastDeviceSize = size;

        static bool IsTv(InputDeviceMode mode) => mode is InputDeviceMode.TVJoyConRight or InputDeviceMode.TVBothJoycon;
    }

    /// <summary>There are pads enough for the player of that number, from 1 to 4.</summary>
    public bool HasGamePadPlayer(int aPlayer) =>
        aPlayer is >= 1 and <= 4 && Input.Gamepads.Count(static pad => pad.IsConnected) >= aPlayer;

    public InputDeviceMode GetInputDeviceMode() => mInputDeviceMode;

    public void CancelYMessage()
    {
        if (isTableTop)
            mHasShownYMessageOnce = 0;
    }

    /// <summary>
    /// A count below 0 works like 0, since SetInputDeviceMode asks for more than 0.
    /// </summary>
    public void MinusOneYMessage() => mHasShownYMessageOnce--;

    public void ResetYMessage() => mHasShownYMessageOnce = 2;

    /// <summary>A help screen about controllers may come up now.</summary>
    public bool CanShowSwitchStateConditions()
    {
        // The logos scene refuses help screens except while IsInitLanguage is on. The frames of a
        // reset cutscene refuse them too.
        if (mManagerController == null || mManagerController is { IsLogosScene: true, IsInitLanguage: false } ||
            !mHasDoneRemoveJoyCons || IsResetLevelCutsceneFrames())
            return false;
        // Answered before the intern is asked for, so a menu level needs none.
        if (mIsMenuLevel)
            return true;
        // Of the videos only a playing one with mIsChroma stands in the way.
        return IsNotResetingOrLoadingNextLevel() && mVavove != null && !mVavove.IsDead() &&
            mHudVideoPlayer != null && !(mHudVideoPlayer.IsVideoPlaying() && mHudVideoPlayer.mIsChroma);
    }
}
