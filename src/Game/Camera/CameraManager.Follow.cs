/*
 * Keeps the camera on an object in one of two ways: it glides there and is then held on it, or it
 * stays put and zooms out. Both begin in StartFollow, which resets the shared state, so an offset
 * or the wish to stop on arrival has to be given after the start. UpdateFollowTarget aims the
 * glide anew as the object moves, and ends the follow when the object is gone or disabled. Once
 * the glide is over, SnapToFollowTarget sets the place directly.
 */
using System.Numerics;

namespace NightShift.Game;

// Keeping an object in view: the camera glides to it once and is then tied to it, or only zooms out.
public partial class CameraManager
{
    private const float CloseEnough = 0.1f;

    /// <summary>Shorter ways are not worth a zoom in step with them; in tiles.</summary>
    public float mMinTileDistanceToUpdateTransitionByZoomWhenFollowTarget = 2;

    public bool mFollowTarget;

    private bool mFollowTargetOnlyZoom;
    private LogicInGame? mTarget;
    /// <summary>
    /// Stays set after the follow has ended, but is handed out only while mFollowTarget is on.
    /// </summary>
    private LogicInGame? mLastLogicInGameToFollow;
    private Vector3 mCameraFollowTargetOffset;
    private Vector3 mFollowTargetStart;
    private float mFollowTargetStartDistance;
    private float mFollowTargetOnlyZoomMarginsPerc;
    private float mZoomFollowTargetTransitionSpeed;
    private Quad mFollowTargetOnlyZoomBoundsQuad;
    private bool mStopFollowOnceReached;

    public void CameraFollowTarget(LogicInGame aPosition, float aZoomFactor, float aSpeed)
    {
        // The zoom comes first: its target decides how near to the edge the goal may lie, and
        // starting it clears the lead flag that is set at the end of this method.
        if (GetCameraZoom() != aZoomFactor)
            CameraSetZoomTransition(aZoomFactor, aSpeed);
        else
            mZoomTarget = mZoom;
        ForgetMovementMarks();
        StartFollow(aPosition);
        mFollowTargetOnlyZoom = false;
        mPositionTransitionSpeed = aSpeed * PositionUnitsPerSpeed;
        ZeroInertia();
        mPositionTransition = true;
        var goal = TakeCareOfMargins(AtCameraDepth(aPosition.GetGraphicsWorldPosition()), mZoomTarget);
        // AimAtTarget ends the glide within CloseEnough of the goal, so the way is counted shorter
        // by as much; otherwise progress would stop just below 1.
        mFollowTargetStartDistance = Distance2D(GetCameraPosition(), goal) - CloseEnough;
        mZoomTransitionIsUpdatedByFollowTargetTransitionPerc = mTileMapGame != null
            && mFollowTargetStartDistance > mTileMapGame.tileSize.X * mMinTileDistanceToUpdateTransitionByZoomWhenFollowTarget;
    }

    /// <summary>The camera stays; it zooms out when the object nears the edge of the view.</summary>
    public void CameraFollowTargetOnlyZoom(LogicInGame aPosition, float aSpeed, float aPercMarginToZoom)
    {
        ForgetMovementMarks();
        StartFollow(aPosition);
        mFollowTargetOnlyZoom = true;
        mFollowTargetOnlyZoomMarginsPerc = aPercMarginToZoom;
        mZoomFollowTargetTransitionSpeed = aSpeed;
        mPositionTransition = false;
    }

    public void SetCameraFollowTargetOffset(float x, float y) => mCameraFollowTargetOffset = new Vector3(x, y, 0);

    public void CameraStopFollowTarget()
    {
        // Asked before EndFollow clears the flag. Only the movement that belongs to this kind of
        // follow is stopped.
        if (mFollowTargetOnlyZoom)
            mZoomTransition = false;
        else
            mPositionTransition = false;
        EndFollow();
        mLastTransitionWasDueToTargetOutOfScreen = false;
    }

    public void CameraStopFollowTargetOnceReached() => mStopFollowOnceReached = true;

    public bool IsFollowingTarget() => mFollowTarget;

    public LogicInGame? GetCameraFollowTarget() => mFollowTarget ? mLastLogicInGameToFollow : null;

    private void StartFollow(LogicInGame target)
    {
        mFollowTarget = true;
        mTarget = target;
        mLastLogicInGameToFollow = target;
        mCameraFollowTargetOffset = Vector3.Zero;
        mFollowTargetStart = GetCameraPosition();
        mZoomTransitionIsUpdatedByPositionTransitionPerc = false;
        mPositionTransitionIsUpdatedByZoomTransitionPerc = false;
        mStopFollowOnceReached = false;
    }

    private void EndFollow()
    {
        mFollowTarget = false;
        mFollowTargetOnlyZoom = false;
        mTarget = null;
    }

    private void UpdateFollowTarget()
    {
        if (!mFollowTarget)
        {
            mTarget = null;
            return;
        }
        if (mTarget == null || !mTarget.IsEnabled())
        {
            CameraStopFollowTarget();
            return;
        }
        if (mFollowTargetOnlyZoom)
            ZoomOutToTarget();
        else if (mPositionTransition)
            AimAtTarget();
        // Arrival means that the movement of this kind of follow has stopped. Without the wish to
        // stop there, the follow goes on.
        if (!mStopFollowOnceReached || (mFollowTargetOnlyZoom ? mZoomTransition : mPositionTransition))
            return;
        EndFollow();
        mLastTransitionWasDueToTargetOutOfScreen = false;
    }

    private void ZoomOutToTarget()
    {
        var size = adaptedViewPortSize * (1 - mFollowTargetOnlyZoomMarginsPerc);
        mFollowTargetOnlyZoomBoundsQuad = new Quad(GetCameraPosition(), size.X, size.Y);
        if (mFollowTargetOnlyZoomBoundsQuad.IsPointInsideQuad(To2D(GetFollowedPosition())))
            return;
        // With a margin of 0.1 the object may move in the inner 90 percent of the view. Outside it
        // a zoom of 0.5 aims for 0.5 + 2 * 0.1 * 0.5 = 0.6, and again from the new zoom while the
        // object stays outside.
        var zoom = GetCameraZoom();
        CameraSetZoomTransition(zoom + 2 * mFollowTargetOnlyZoomMarginsPerc * zoom, mZoomFollowTargetTransitionSpeed);
    }

    private void AimAtTarget()
    {
        mPositionTarget = GetFollowingPlace();
        // The start moves along with the camera, so damping takes the rest of the way for the
        // whole and depends on the distance left.
        mPositionTransitionStart = GetCameraPosition();
        mPositionTransition = Distance2D(mPositionTransitionStart, mPositionTarget) > CloseEnough;
    }

    private void SnapToFollowTarget()
    {
        if (mFollowTarget && !mFollowTargetOnlyZoom && !mPositionTransition)
            SetPosition(GetFollowingPlace());
    }

    private Vector3 GetFollowingPlace() => TakeCareOfMargins(StayWhereAllShows(GetCameraPosition(), GetFollowedPosition()), mZoom);

    /// <summary>
    /// Needs mTarget, so ask only while a follow is running.
    /// </summary>
    private Vector3 GetFollowedPosition() => AtCameraDepth(mTarget!.GetGraphicsWorldPosition() + mCameraFollowTargetOffset);

    private float GetFollowProgress()
    {
        var travelled = Distance2D(mFollowTargetStart, GetCameraPosition());
        // An object that moves off makes the way longer than first measured. The length then grows
        // to what was travelled, and progress stays at 1 instead of passing it.
        if (travelled > mFollowTargetStartDistance || Approximately(travelled, mFollowTargetStartDistance))
            mFollowTargetStartDistance = travelled;
        return mFollowTargetStartDistance == 0 ? 1 : travelled / mFollowTargetStartDistance;
    }
}
