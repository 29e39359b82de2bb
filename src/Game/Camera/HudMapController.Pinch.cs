/*
 * Turns the distance between two fingers into a zoom or into the far view. EnterPinch notes the
 * zoom and the distance in inches, and UpdatePinch then decides by the game manager's mode whether
 * ZoomMap runs or the far view opens. Zooming works with fractions of the screen, the limits for
 * the far view with inches. The state that leads here must set mInitialZoomFingerDistance first,
 * since EnterPinch doesn't.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Two fingers: they zoom, or open the far view, as the game manager's mode says.
public partial class HudMapController
{
    /// <summary>At this share of the way the fingers no longer press what lies below.</summary>
    private const float LockShare = 0.2f;

    /// <summary>
    /// These limits are compared with half the change in distance, so 0.15 means the fingers move
    /// 0.3 inches nearer or apart. A new value takes effect when SetZoomFingerDistanceByDevice next
    /// runs.
    /// </summary>
    public float mZoomOutINCHESFingerDistanceSMALL = 0.15f;
    public float mZoomInINCHESFingerDistanceSMALL = 0.1f;
    public float mZoomOutINCHESFingerDistanceMEDIUM = 0.12f;
    public float mZoomInINCHESFingerDistanceMEDIUM = 0.09f;
    public float mZoomOutINCHESFingerDistanceLARGE = 0.1f;
    public float mZoomInINCHESFingerDistanceLARGE = 0.08f;

    private float mZoomOutINCHESFingerDistance;
    private float mZoomInINCHESFingerDistance;
    private float mInitialZoomFingerDistance;
    private float mInitialZoomFactor;
    /// <summary>
    /// The -1 set on entry stands for no value yet: with both fingers within the HUD size, half a
    /// change in distance stays between about -0.71 and 0.71.
    /// </summary>
    private float mLastFingerDifference;
    private float mStartZoomFingerDistanceInInches;
    private bool mStillCanZoomDistanceWithoutReleasing;

    /// <summary>It has opened or closed the far view; the fingers have to let go before they do the opposite.</summary>
    private bool mIsPinchSpent;

    private void SetZoomFingerDistanceByDevice()
    {
        (mZoomOutINCHESFingerDistance, mZoomInINCHESFingerDistance) = mGameManager.GetDeviceSize() switch
        {
            DeviceSize.Small => (mZoomOutINCHESFingerDistanceSMALL, mZoomInINCHESFingerDistanceSMALL),
            DeviceSize.Medium => (mZoomOutINCHESFingerDistanceMEDIUM, mZoomInINCHESFingerDistanceMEDIUM),
            _ => (mZoomOutINCHESFingerDistanceLARGE, mZoomInINCHESFingerDistanceLARGE),
        };
    }

    private void EnterPinch()
    {
        mLastFingerDifference = -1;
        // Following and leftover movement stop before the zoom is read, so that they don't work
        // against the pinch.
        TakeCamera();
        mInitialZoomFactor = mCameraManager.GetCameraZoom();
        // In the non-locked mode only a pinch that begins exactly at the in-game maximum can open
        // the far view; from any other zoom it just zooms until the fingers let go.
        mStillCanZoomDistanceWithoutReleasing = mInitialZoomFactor == mCameraManager.GetMaxInGameZoom();
        mStartZoomFingerDistanceInInches = GetCurrentFingerDistanceInInches(0, 1);
    }

    private StatePair UpdatePinch()
    {
        UpdateClickTime();
        if (mTouchCount < 2)
            return To(LogicState.Idle);
        if (!MayMoveCamera() || mIsPinchSpent)
            return currentState;
        var mode = mGameManager.MapControllerMode;
        if (mode == MapControllerMode.JustZoom || (mode == MapControllerMode.NonLockedFarView && !mStillCanZoomDistanceWithoutReleasing))
        {
            ZoomMap();
            return currentState;
        }
        if (mode == MapControllerMode.LockedFarView && mCameraManager.IsFarViewBlocked())
            return currentState;

        var difference = GetPinchInInches();
        var isLocked = mode == MapControllerMode.LockedFarView;
        // Small devices have a limit of 0.15, so the lock comes at 0.03, when the distance has
        // changed by more than 0.06 inches.
        if ((isLocked ? MathF.Abs(difference) : difference) > LockShare * mZoomOutINCHESFingerDistance)
            LockAllAgain();
        if (MathF.Abs(difference) > mZoomOutINCHESFingerDistance)
        {
            // The locked mode has already returned above if blocked, so this stops the non-locked
            // one, which then keeps its zoom.
            if (mCameraManager.IsFarViewBlocked())
                return currentState;
            // Set before the state changes, or the same two fingers could go on to close the far
            // view.
            mIsPinchSpent = true;
            return To(LogicHudMapControllerState.FarView);
        }
        if (!isLocked)
            ZoomMap();
        return currentState;
    }

    private void ZoomMap()
    {
        var distance = GetCurrentFingerDistance(0, 1);
        var difference = (mInitialZoomFingerDistance - distance) * 0.5f;
        if (difference == mLastFingerDifference)
            return;
        // Worked out from the start of the pinch and not from the last update, so small steps
        // don't add up errors. Fingers going from 0.6 to 0.4 of the screen give 0.1 times the
        // modification speed.
        mCameraManager.CameraSetZoomIngame(mInitialZoomFactor + difference * mCameraManager.GetZoomModificationSpeed());
        mLastFingerDifference = difference;
        // At the end of the range the pinch starts anew, so that turning back acts at once.
        if ((difference > 0 && mCameraManager.ZoomFactorIsCurrentGameMax()) || (difference < 0 && mCameraManager.ZoomFactorIsMin()))
        {
            mInitialZoomFingerDistance = distance;
            mInitialZoomFactor = mCameraManager.GetCameraZoom();
        }
    }

    private float GetPinchInInches() => (mStartZoomFingerDistanceInInches - GetCurrentFingerDistanceInInches(0, 1)) * 0.5f;

    /// <summary>
    /// Each axis is divided by its own HUD size, so the same way on the glass counts for more along
    /// the shorter side.
    /// </summary>
    private float GetCurrentFingerDistance(int aIndex1, int aIndex2) =>
        Vector2.Distance(GetFingerOnScreen(aIndex1), GetFingerOnScreen(aIndex2));

    private float GetCurrentFingerDistanceInInches(int aIndex1, int aIndex2)
    {
        // Fractions become pixels before the division by DPI: 0.1 of a width of 1920 is 192
        // pixels, or 0.48 inches at 400 DPI.
        var size = new Vector2(Screen.Width, Screen.Height);
        return Vector2.Distance(GetFingerOnScreen(aIndex1) * size, GetFingerOnScreen(aIndex2) * size) / mGameManager.GetScreenDPI();
    }

    // As a fraction of the screen; the element itself is larger than that.
    private Vector2 GetFingerOnScreen(int slot) => mClicksInfo[slot].mClickPosition / mHudManager.GetHudSize();
}
