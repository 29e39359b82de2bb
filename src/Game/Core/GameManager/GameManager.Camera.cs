/*
 * Answers whether the player may move the camera or the map now, and whether the camera is moving.
 * The answers combine the game state, the camera manager and the map controller, which
 * GetMapController looks up and then keeps. mIsMovingCamera is a stored result, so IsMovingCamera
 * is only as fresh as the last UpdateIsMovingCamera.
 */
using System.Numerics;

namespace NightShift.Game;

// What the camera and the map ask before they move.
public partial class GameManager
{
    /// <summary>
    /// Holds each component once. Movement stays allowed until the last one withdraws: if two
    /// sliders allow it and one takes it back, one is left and the answer is still yes.
    /// </summary>
    private readonly List<LogicComponent> mLogicsThatAllowCursor = [];
    private HudMapController? mHudMapControlled;
    private bool mIsMovingCameraForced;
    public bool mIsMovingCamera;
    public bool mIsPuzzleActive;

    public bool GetCanControlCamera() =>
        mHudManager.IsHudElementActive("HudMapController") && GetMapController() is { mTemporariliyDisabled: false };

    public bool IsCameraMovementBlocked() => GetMapController() is { mMovementBlocked: true };

    public bool CanMoveCameraConditions(bool aIgnoreFinishedTransition) =>
        mCanControlMainPlayer && GetCanControlCamera() && !mCameraManager.IsFarViewActive() &&
        GetCurrentGameState() == GameState.Playing && !IsCameraMovementBlocked() &&
        (aIgnoreFinishedTransition || IsCameraFree()) && !mIsPuzzleActive;

    /// <summary>
    /// Unlike CanMoveCameraConditions, this asks neither about the far view nor about blocked
    /// movement, but refuses during a reset or while the next level loads.
    /// </summary>
    public bool CanMoveCameraConditionsOnFarview() =>
        mCanControlMainPlayer && GetCanControlCamera() && IsNotResetingOrLoadingNextLevel() &&
        GetCurrentGameState() == GameState.Playing && IsCameraFree() && !mIsPuzzleActive;

    public void SetIsMovingCamera(bool aMoving)
    {
        mIsMovingCameraForced = aMoving;
        UpdateIsMovingCamera();
    }

    /// <summary>
    /// The map is asked only when movement is neither forced nor a cursor drag; a missing map
    /// counts as still.
    /// </summary>
    public void UpdateIsMovingCamera() =>
        mIsMovingCamera = mIsMovingCameraForced || mCursor.IsMovingDrag() || GetMapController() is { } map &&
            (map.IsMovingMapBorders(out _) || map.IsMovingDrag() || map.IsDoingMovementByAcceleration());

    public bool IsMovingCamera() => mIsMovingCamera;

    public void SetRestrictMoveMapBorders(bool aRestrict, Vector2 aVector)
    {
        if (!mIsMenuLevel)
            GetMapController()?.SetRestrictMoveMapBorders(aRestrict, aVector);
    }

    /// <summary>Sliders let the cursor move while it is held down.</summary>
    public void SetIsMovementAllowedEvenWhenClickingCursor(bool aAllowed, LogicComponent aComponent)
    {
        if (!aAllowed)
            mLogicsThatAllowCursor.Remove(aComponent);
        else if (!mLogicsThatAllowCursor.Contains(aComponent))
            mLogicsThatAllowCursor.Add(aComponent);
    }

    public bool IsMovementAllowedEvenWhenClickingCursor() => mLogicsThatAllowCursor.Count > 0;

    public bool MapControllerHasLockedTouch() => GetMapController()?.HasLockedTouch() ?? false;

    /// <summary>A terminal's puzzle covers the screen.</summary>
    public void SetPuzzleActive(bool aActive) => mIsPuzzleActive = aActive;

    public bool IsPuzzleActive() => mIsPuzzleActive;

    /// <summary>How far the camera is out between its nearest and its farthest, from 0 to 1.</summary>
    public float GetCameraZoom() => mCameraManager.GetCameraZoom();

    /// <summary>
    /// With a zoom of 0.5, a factor of 0.4 and a maximum of 0.1, the product 0.2 is cut to 0.1.
    /// </summary>
    public float GetZoomForHudScaling() => MathF.Min(GetCameraZoom() * mHudZoomFactor, mHudZoomMaxExtraScale);

    public float GetZoomModificationSpeed() =>
        mCameraManager.mZoomModificationSpeed * mCameraManager.mMaxInGameZoomScale / mCameraManager.mMaxZoomScale;

    public void SetZoomFactor(float aZoomFactor) => mCameraManager.CameraSetZoomIngame(aZoomFactor);

    /// <summary>
    /// A map on its way back from the far view no longer counts as being in it.
    /// </summary>
    public bool IsFarview() => mHudManager is not null && GetMapController() is { } map && map.IsFarViewModeOn() && !map.IsDoingBackToFarView();

    /// <summary>
    /// A transition made because the target was out of the screen does not hold the player up.
    /// </summary>
    private bool IsCameraFree() =>
        mCameraManager.CameraHasFinishedTransition() || mCameraManager.mLastTransitionWasDueToTargetOutOfScreen;

    private HudMapController? GetMapController()
    {
        // While nothing is found the search is repeated at the next call, so callers must expect
        // null.
        if (mHudMapControlled == null)
            mHudMapControlled = mHudManager.GetHudElement<HudMapController>("HudMapController");
        return mHudMapControlled;
    }
}
