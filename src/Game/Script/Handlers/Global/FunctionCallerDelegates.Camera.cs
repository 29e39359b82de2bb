using System.Numerics;

namespace NightShift.Game;

public static partial class FunctionCallerDelegates
{
    public static float Default() => mCameraManager.Default();

    public static float Closest() => mCameraManager.Closest();

    public static float Closer() => mCameraManager.Closer();

    public static float Close() => mCameraManager.Close();

    public static float Far() => mCameraManager.Far();

    public static float Further() => mCameraManager.Further();

    public static float Furthest() => mCameraManager.Furthest();

    public static float GetCameraZoom() => mCameraManager.GetCameraZoom();

    public static float GetCameraMaxInGameZoom() => mCameraManager.GetCameraMaxInGameZoom();

    public static float GetFarViewZoom() => mCameraManager.mLevelMaxZoomScale;

    public static Vector3 GetCameraPosition() => mCameraManager.GetCameraPosition();

    public static float VeryFast() => mCameraManager.mVeryFast;

    public static float Fast() => mCameraManager.mFast;

    public static float Medium() => mCameraManager.mMedium;

    public static float Slow() => mCameraManager.mSlow;

    public static float VerySlow() => mCameraManager.mVerySlow;

    public static float FarViewSpeed() => mCameraManager.mFarViewSpeed;

    public static float FarViewSpeedCutscene() => mCameraManager.mFarViewSpeedWhenCutscene;

    public static void CameraSetTransition(LogicInGame target, float zoom, float speed) =>
        mCameraManager.CameraSetTransition(target, zoom, speed);

    public static void CameraSetTransitionLeadByZoom(LogicInGame target, float zoom, float speed) =>
        mCameraManager.CameraSetTransitionLeadByZoom(target, zoom, speed);

    public static void CameraSetPositionTransition(LogicInGame target, float speed) =>
        mCameraManager.CameraSetPositionTransition(target, speed);

    public static void CameraSetZoomTransition(float zoom, float speed) => mCameraManager.CameraSetZoomTransition(zoom, speed);

    public static void CameraSetPosition(LogicInGame target) => mCameraManager.CameraSetPosition(target);

    public static void CameraSetZoom(float zoom) => mCameraManager.CameraSetZoom(zoom);

    public static bool CameraHasFinishedTransition() => mCameraManager.CameraHasFinishedTransitionAndCheckSkip();

    public static bool CameraHasFinishedZoomTransition() => mCameraManager.CameraHasFinishedZoomTransition();

    public static bool CameraHasFinishedPositionTransition() => mCameraManager.CameraHasFinishedPositionTransition();

    public static void CameraSetSkipSpeed() => mCameraManager.SkipCameraMovement();

    public static void CameraStopTransitions() => mCameraManager.CameraStopTransitions();

    public static void CameraFollowTarget(LogicInGame target, float zoom, float speed)
    {
        mCameraManager.CameraFollowTarget(target, zoom, speed);
        mLuaModule.SetHasDoneFollowCamera();
    }

    public static void CameraFollowTargetOnlyZoom(LogicInGame target, float speed, float margin)
    {
        mCameraManager.CameraFollowTargetOnlyZoom(target, speed, margin);
        mLuaModule.SetHasDoneFollowCamera();
    }

    public static void CameraFollowProta()
    {
        if (Intern is { } intern)
            CameraFollowTarget(intern, mCameraManager.Default(), mCameraManager.mFast);
    }

    public static void CameraStopFollowTarget() => mCameraManager.CameraStopFollowTarget();

    public static void CameraStopFollowTargetOnceReached() => mCameraManager.CameraStopFollowTargetOnceReached();

    public static void SetCameraFollowTargetOffset(float x, float y) => mCameraManager.SetCameraFollowTargetOffset(x, y);

    public static void ReturnToVavoveDefaultCamera() => Intern?.ForceFollowCamera();

    public static void CameraTransitionToDefaultCamera() => Intern?.ForceFollowCamera();

    public static void ReturnToVavoveDefaultCameraSpeed(float speed) => Intern?.ForceFollowCameraSpeed(speed);

    public static void SetLevelDefaultZoom(string preset) => mCameraManager.SetLevelDefaultZoom(preset);

    public static void OverrideLevelZoom(float zoom) => mCameraManager.OverrideLevelZoom(zoom);

    public static void NextZoomIgnoreOrthoFactor() => mCameraManager.NextZoomIgnoreOrthoFactor();

    public static void CameraQuake(float amount, float seconds) => mCameraManager.CameraQuake(amount, seconds);

    public static void CameraEnableDamping() => mCameraManager.CameraEnableDamping();

    public static void CameraDisableDamping() => mCameraManager.CameraDisableDamping();

    public static void CameraSetFarView() => mCameraManager.CameraSetFarView();

    public static void ReturnToZoomBeforeFarView() => mCameraManager.ReturnToZoomBeforeFarView();

    public static void MoveToFarView(float speed) => mCameraManager.MoveToFarView(speed);

    public static void BlockFarView() => mCameraManager.BlockFarView();

    public static void UnBlockFarView() => mCameraManager.UnBlockFarView();

    public static bool IsFarViewActive() => mCameraManager.IsFarViewActive();

    public static bool IsFarViewBlocked() => mCameraManager.mFarViewBlocked;

    public static void BlockCameraController() => ActiveMapController?.BlockCameraController();

    public static void UnBlockCameraController() => ActiveMapController?.UnBlockCameraController();

    public static void SetCameraZoomLilaNivellDuel10(LogicInGame target) => mCameraManager.CameraSetTransition(target, 0.148f, 12);

    /// <summary>One framing for each size of device, on narrow and on wide screens.</summary>
    public static VarInfo SetCameraZoomTerminalNivellBoss2(CallInfo call)
    {
        var size = mGameManager.GetDeviceSize();
        var target = call.GetParam((int)size + (mCameraManager.mAspectRatio > 1.45f ? 3 : 0)).LogicInGameValue!;
        var zoom = size switch
        {
            DeviceSize.Small => mCameraManager.Far(),
            DeviceSize.Medium => mCameraManager.Further(),
            _ => mCameraManager.Close(),
        };
        mCameraManager.CameraSetTransitionLeadByZoom(target, zoom, 3);
        return default;
    }

    private static HudMapController? ActiveMapController =>
        mHudManager.IsHudElementActive("HudMapController") ? mHudManager.GetHudElement<HudMapController>("HudMapController") : null;
}
