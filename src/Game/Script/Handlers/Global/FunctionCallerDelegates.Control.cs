/*
 * Passes a script's calls on to mLuaModule, mGameManager, mHudManager, mCameraManager or
 * mGraphicsManager, and keeps no state of its own. Many commands come as a start and an end, so a
 * script that switches something on has to make the matching call to switch it off. Commands that
 * need mVavove go through Intern and are dropped while there is none. The device commands accept
 * any LogicInGame and sort out here whether it is a LogicConnectable.
 */
using System.Numerics;

namespace NightShift.Game;

// Control taken and given back, fades and effects, and the device that a controller would press.
public static partial class FunctionCallerDelegates
{
    public static void ControlDisable() => mLuaModule.ControlDisable();

    public static void ControlEnable() => mLuaModule.ControlEnable();

    public static void BlockVavovePath() => mLuaModule.BlockVavovePath();

    public static void UnBlockVavovePath() => mLuaModule.UnBlockVavovePath();

    public static void BlockWalkUnlessThisTile(LogicInGame place) => mGameManager.BlockWalkUnlessThisTile(place);

    public static void EndBlockWalkUnlessThisTile() => mGameManager.EndBlockWalkUnlessThisTile();

    /// <summary>
    /// Goes through Intern, so without a mVavove the call is dropped without an error and the
    /// script carries on.
    /// </summary>
    public static void IgnoreHideWalkPositionMarker() => Intern?.IgnoreHideWalkPositionMarker();

    public static void EndIgnoreHideWalkPositionMarker() => Intern?.EndIgnoreHideWalkPositionMarker();

    public static void CancelMouseIsNear() => Intern?.CancelMouseIsNear();

    public static void EndCancelMouseIsNear() => Intern?.EndCancelMouseIsNear();

    public static void ForceHideCursorWhenPlaying() => mGameManager.mCursor?.ForceHideCursorWhenPlaying();

    public static void IgnoreCantControlNextDuringASecond() => mGameManager.IgnoreCantControlNextDuringASecond();

    public static void DoNotShowCantControlDueToTempDisable() => mHudManager.DoNotShowCantControlDueToTempDisable();

    public static void EndDoNotShowCantControlDueToTempDisable() => mHudManager.EndDoNotShowCantControlDueToTempDisable();

    public static void RestartLevelAndChangeFlags() => mLuaModule.RestartLevelAndChangeFlags();

    public static void DoFadeOutEffect(float seconds, float red, float green, float blue) =>
        mLuaModule.DoFadeOutEffect(seconds, red, green, blue);

    public static void DoFadeInEffect(float seconds, float red, float green, float blue) =>
        mLuaModule.DoFadeInEffect(seconds, red, green, blue);

    public static void DoFadeEffect(float seconds, float red, float green, float blue) =>
        mLuaModule.DoFadeEffect(seconds, red, green, blue);

    /// <summary>
    /// Takes its colour as one Vector3, where the fades take three separate floats; a script can
    /// build it with Vector(x, y, z).
    /// </summary>
    public static void DoFlashEffect(float rise, float hold, float fall, Vector3 colour) =>
        mLuaModule.DoFlashEffect(rise, hold, fall, colour);

    /// <summary>
    /// Makes the same call as HideBlackFade, so a change to GameManager.HideBlackFade reaches
    /// scripts using either name.
    /// </summary>
    public static void ForceHideFade() => mGameManager.HideBlackFade();

    public static void HideBlackFade() => mGameManager.HideBlackFade();

    public static void StartBlackForVideos() => mGameManager.StartScreenBlack();

    public static void EndBlackForVideos() => mGameManager.EndScreenBlack();

    public static void StartAlarmEffect() => mGameManager.StartScreenAlarmEffect();

    public static void EndAlarmEffect() => mGameManager.EndScreenAlarmEffect();

    public static void ResetAlarmFx() => mGameManager.ResetAlarmFx();

    /// <summary>
    /// Sets a static flag on LogicBabas itself, which is why the command needs no target object.
    /// </summary>
    public static void CutNextBabas() => LogicBabas.sCutNextBabas = true;

    public static void StartIgnoreOuterSpaceEffect() => mCameraManager.StartIgnoreOuterSpaceEffect();

    public static void EndIgnoreOuterSpaceEffect() => mCameraManager.EndIgnoreOuterSpaceEffect();

    public static void StartForceOuterSpaceEffect() => mCameraManager.StartForceOuterSpaceEffect();

    public static void EndForceOuterSpaceEffect() => mCameraManager.EndForceOuterSpaceEffect();

    public static void EnableInfrared() => mGraphicsManager.ActivateInfrared();

    public static void DisableInfrared() => mGraphicsManager.DeactivateInfrared();

    /// <summary>
    /// Uses a different pair of graphics calls from EnableInfrared and DisableInfrared, so keep the
    /// forced and the plain commands apart when changing either.
    /// </summary>
    public static void ForceEnableInfrared() => mGraphicsManager.ForceActivateInfrared();

    public static void ForceDisableInfrared() => mGraphicsManager.ForceDeactivateInfrared();

    public static bool IsInfraredEnabled() => mGraphicsManager.IsInfraredActive();

    /// <summary>
    /// Read from the camera manager, not from the graphics manager that switches infrared. It
    /// answers for the level so far, while IsInfraredEnabled answers for the present moment.
    /// </summary>
    public static bool InfraredHasBeenEnabledThisLevel() => mCameraManager.mInfraredHasBeenEnabledThisLevel;

    /// <summary>
    /// The cast yields null for an object that is not a LogicConnectable, and null is also what
    /// EndForceDefaultConnectable passes. Naming such an object therefore clears the default
    /// instead of setting one.
    /// </summary>
    public static void ForceDefaultConnectable(LogicInGame device) => mHudManager.SetDefaultConnectable(device as LogicConnectable);

    public static void EndForceDefaultConnectable() => mHudManager.SetDefaultConnectable(null);

    /// <summary>
    /// Does nothing when the input is touch only, or when the object is not a LogicConnectable.
    /// Otherwise the HUD manager is given the device's HUD element, not the device itself, unlike
    /// in ForceDefaultConnectable.
    /// </summary>
    public static void SetCurrentConnectable(LogicInGame device)
    {
        if (mGameManager.mInputDeviceMode != InputDeviceMode.HandheldOnlyTouch && device is LogicConnectable connectable)
            mHudManager.SetCurrentConnectable(connectable.GetHudElement());
    }

    /// <summary>
    /// An object that is not a LogicConnectable, null included, gives false without the HUD manager
    /// being asked.
    /// </summary>
    public static bool IsCurrentConnectable(LogicInGame device) => device is LogicConnectable connectable && mHudManager.IsCurrentConnectable(connectable);

    public static void StartIgnoreResetConnectable() => mHudManager.StartIgnoreResetConnectable();

    public static void EndIgnoreResetConnectable() => mHudManager.EndIgnoreResetConnectable();

    public static void DisableConnectables() => mHudManager.DisableConnectables();

    public static void EndDisableConnectables() => mHudManager.EndDisableConnectables();

    /// <summary>None in menus, and once he is gone.</summary>
    private static LogicVavove? Intern => mGameManager.mVavove != null ? mGameManager.mVavove : null;
}
