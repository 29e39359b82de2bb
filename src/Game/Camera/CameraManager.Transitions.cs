/*
 * Moves the camera in steps to a place, a zoom or both, and keeps the view inside the level. The
 * starting methods store start, target and speed and raise mPositionTransition or mZoomTransition;
 * UpdateZoomTransition and UpdatePositionTransition then advance by Time.Delta and lower the flag
 * on arrival. Three more flags tell whether one movement takes its progress from the other.
 * Starting a zoom clears them, so a method that couples the two has to start the zoom first and
 * set the flags last. Places pass through TakeCareOfMargins, which needs the bounds from
 * SetupFarViewCamera.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Gliding to a place or a zoom. A speed of 1 covers 100 world units, or 0.07 of zoom scale, in a second.
public partial class CameraManager
{
    private const float PositionUnitsPerSpeed = 100;
    private const float ZoomUnitsPerSpeed = 0.07f;
    private const float ZoomUnitsPerSkipSpeed = 0.2f;

    public float mVeryFast = 50;
    public float mFast = 20;
    public float mMedium = 8;
    public float mSlow = 1;
    public float mVerySlow = 0.3f;

    /// <summary>Speed of a glide that a skipped cutscene hurries.</summary>
    public float mSkipSpeed = 30;

    /// <summary>
    /// The lowest damping at a speed of mDampFactorSpeedReference; GetDampFactor lowers it for
    /// faster glides and raises it for slower ones.
    /// </summary>
    public float mMinDampFactor = 0.1f;
    public float mMaxDampFactorStart = 0.1f;
    /// <summary>
    /// A zoom over this much scale is damped like a glide over mDampFactorDistanceReference.
    /// </summary>
    public float mDampZoomDifferenceReference = 0.2f;
    public float mDampFactorDistanceReference = 1800;
    public float mDampFactorSpeedReference = 6;

    public float mReturnFromOutOfScreenSampleDistance = 1800;
    public float mReturnFromOutOfScreenSpeed = 150;

    public bool mPositionTransition;
    public bool mZoomTransition;
    public bool mLastTransitionWasDueToTargetOutOfScreen;

    private bool mDamping;
    private float mZoomStart;
    /// <summary>
    /// A zoom scale like mZoom, not the factor that callers pass. It is also read when only the
    /// place moves, to find the margins at the goal.
    /// </summary>
    private float mZoomTarget;
    private float mZoomTransitionSpeed;
    private Vector3 mPositionTransitionStart;
    private Vector3 mPositionTarget;
    private float mPositionTransitionSpeed;
    private bool mZoomTransitionIsUpdatedByPositionTransitionPerc;
    private bool mZoomTransitionIsUpdatedByFollowTargetTransitionPerc;
    /// <summary>
    /// Wins over the two flags above: while it is set the zoom runs by itself, for otherwise each
    /// movement would wait for the other.
    /// </summary>
    private bool mPositionTransitionIsUpdatedByZoomTransitionPerc;
    /// <summary>
    /// Progress at the last step of a led zoom. The -1 lies below a progress of 0, so the first
    /// step isn't taken for a standstill.
    /// </summary>
    private float mLastPositionTargetZoomPerc = -1;
    private bool mHasToSkipCameraMovement;

    /// <summary>Where the centre of the view may lie at the zoom last tested.</summary>
    private Quad mCameraZone;

    /// <summary>
    /// Jumps there and ends a follow. A zoom under way goes on, unless it belonged to a follow that
    /// only zooms; that is asked before EndFollow clears the flag.
    /// </summary>
    public void CameraSetPosition(LogicInGame aPosition)
    {
        if (mFollowTargetOnlyZoom)
            mZoomTransition = false;
        EndFollow();
        mPositionTransition = false;
        mLeaning = Vector2.Zero;
        ForgetMovementMarks();
        SetPosition(TakeCareOfMargins(AtCameraDepth(aPosition.GetGraphicsWorldPosition()), mZoom));
    }

    /// <summary>
    /// Stops the zoom as well, unlike CameraSetPosition. With ignoreMargins the view may show what
    /// lies outside the level.
    /// </summary>
    public void CameraSetPositionVector(Vector3 aPosition, bool ignoreMargins)
    {
        if (!mFollowTargetOnlyZoom)
            mPositionTransition = false;
        mZoomTransition = false;
        EndFollow();
        ForgetMovementMarks();
        var position = AtCameraDepth(aPosition);
        SetPosition(ignoreMargins ? position : TakeCareOfMargins(position, mZoom));
    }

    public void CameraSetZoomTransition(float aZoomFactor, float aSpeed) =>
        StartZoomTransition(LimitZoom(ToScale(aZoomFactor)), aSpeed);

    /// <summary>The same, but no further than the player may zoom in play.</summary>
    public void CameraSetZoomTransitionIngame(float aZoomFactor, float aSpeed)
    {
        StartZoomTransition(LimitIngameZoom(ToScale(aZoomFactor)), aSpeed);
        mPositionTransitionIsUpdatedByZoomTransitionPerc = false;
    }

    /// <summary>
    /// A zoom under way goes on by itself: the lead flags are cleared, so neither movement waits
    /// for the other.
    /// </summary>
    public void CameraSetPositionTransition(LogicInGame aPosition, float aSpeed)
    {
        StartPositionTransition(aPosition.GetGraphicsWorldPosition(), mZoom, aSpeed);
        mZoomTransitionIsUpdatedByPositionTransitionPerc = false;
        mZoomTransitionIsUpdatedByFollowTargetTransitionPerc = false;
        mPositionTransitionIsUpdatedByZoomTransitionPerc = false;
    }

    /// <summary>Place and zoom together. When the zoom has to change, the place follows its progress.</summary>
    public void CameraSetTransitionInGame(Vector3 aPosition, float aZoomFactor, float aSpeed, bool aTransitionZoomDependsOnPosition = true)
    {
        // The zoom is settled before the place, because the margins at the goal depend on
        // mZoomTarget. In the first case no zoom starts and the factor is only turned into a
        // scale: between 0.5 and 1.5, a factor of 0.25 gives 0.75.
        if (Approximately(GetCameraZoom(), aZoomFactor))
            mZoomTarget = LimitZoom(mMinZoomScale + (mMaxZoomScale - mMinZoomScale) * aZoomFactor);
        else
            CameraSetZoomTransition(aZoomFactor, aSpeed);
        StartPositionTransition(aPosition, mZoomTarget, aSpeed);
        // Too short a way yields no usable progress, so the zoom isn't tied to it.
        if (aTransitionZoomDependsOnPosition)
            mZoomTransitionIsUpdatedByPositionTransitionPerc = Distance2D(mPositionTransitionStart, mPositionTarget) >= 0.00001f;
        mPositionTransitionIsUpdatedByZoomTransitionPerc = !Approximately(mZoomTarget, mZoom);
    }

    public void CameraSetTransition(LogicInGame aPosition, float aZoomFactor, float aSpeed) =>
        CameraSetTransitionInGame(aPosition.GetGraphicsWorldPosition(), aZoomFactor, aSpeed);

    public void CameraSetTransitionLeadByZoom(LogicInGame aPosition, float aZoomFactor, float aSpeed) =>
        CameraSetTransitionInGame(aPosition.GetGraphicsWorldPosition(), aZoomFactor, aSpeed, aTransitionZoomDependsOnPosition: false);

    /// <summary>
    /// Needs the intern to exist. The wish to stop comes second, because starting the follow resets
    /// it.
    /// </summary>
    public void CameraTransitionToDefaultCamera()
    {
        CameraFollowTarget(mGameManager.mVavove!, Default(), mFast);
        CameraStopFollowTargetOnceReached();
    }

    /// <summary>
    /// Leaves the camera where it stands, at a zoom that may lie between start and target. A shake
    /// and the leaning go on; StopMovements ends those too.
    /// </summary>
    public void CameraStopTransitions()
    {
        ZeroInertia();
        mPositionTransition = false;
        EndFollow();
        mZoomTransition = false;
        mLastTransitionWasDueToTargetOutOfScreen = false;
    }

    public void CameraEnableDamping() => mDamping = true;

    public void CameraDisableDamping() => mDamping = false;

    /// <summary>The next question whether a movement has finished hurries it.</summary>
    public void SkipCameraMovement() => mHasToSkipCameraMovement = true;

    public void SetLastTransitionWasDueToTargetOutOfScreen() => mLastTransitionWasDueToTargetOutOfScreen = true;

    public bool LastTransitionWasDueToTargetOutOfScreen() => mLastTransitionWasDueToTargetOutOfScreen;

    public bool CameraHasFinishedTransition() => !mZoomTransition && !mPositionTransition;

    /// <summary>
    /// Not a mere question: it uses up a pending skip and may raise the speed.
    /// CameraHasFinishedTransition asks without changing anything.
    /// </summary>
    public bool CameraHasFinishedTransitionAndCheckSkip()
    {
        HurryIfSkipped(mPositionTransition, mZoomTransition);
        return CameraHasFinishedTransition();
    }

    /// <summary>
    /// Uses up the skip like the question above, but a zoom is hurried only if the glide depends on
    /// it.
    /// </summary>
    public bool CameraHasFinishedPositionTransition()
    {
        HurryIfSkipped(mPositionTransition, false);
        return !mPositionTransition;
    }

    public bool CameraHasFinishedZoomTransition()
    {
        HurryIfSkipped(false, mZoomTransition);
        return !mZoomTransition;
    }

    public bool IsDoingPositionTransition() => mPositionTransition;

    public bool IsDoingZoomTransition() => mZoomTransition;

    public float VeryFast() => mVeryFast;

    public float Fast() => mFast;

    public float Medium() => mMedium;

    public float Slow() => mSlow;

    public float VerySlow() => mVerySlow;

    public float FarViewSpeed() => mFarViewSpeed;

    public float FarViewSpeedCutscene() => mFarViewSpeedWhenCutscene;

    /// <summary>Brings the camera back to the intern in the same time from any distance.</summary>
    public float ReturnFromOutOfScreenSpeed() => mGameManager.mVavove == null
        ? mFast
        : Distance2D(mGameManager.mVavove.GetGraphicsWorldPosition(), GetCameraPosition())
            * mReturnFromOutOfScreenSpeed / mReturnFromOutOfScreenSampleDistance;

    public bool MapControllerIsCenteringCam() => mHudMapController == null || mHudMapController.MapControllerIsCenteringCam();

    /// <summary>The nearest place from which the view stays inside the level.</summary>
    public Vector3 TakeCareOfMargins(Vector3 aPosition, float aZoomFactor)
    {
        // Half the view at this zoom. Despite its name aZoomFactor is a scale, and callers pass
        // mZoom or mZoomTarget.
        var half = mInitialOrthoSize * aZoomFactor * new Vector2(mAspectRatio, 1);
        var margin = mGameConstants.CameraSecurityDistanceToMargin;
        var low = new Vector2(mCameraBounds.leftBound, mCameraBounds.bottomBound) + margin;
        var high = new Vector2(mCameraBounds.rightBound, mCameraBounds.topBound) - margin;
        // Set even without a tile map, although the position is then returned as it came.
        mCameraZone = new Quad(new Vector3(low + half, 0), new Vector3(high - half, 0));
        if (mTileMapGame == null)
            return aPosition;
        // With bounds from -1000 to 1000, no margin and half a view of 600, the centre may lie
        // between -400 and 400, so 700 becomes 400.
        var x = ClampAxis(aPosition.X, half.X, low.X, high.X, mCameraZone.leftBound, mCameraZone.rightBound);
        var y = ClampAxis(aPosition.Y, half.Y, low.Y, high.Y, mCameraZone.bottomBound, mCameraZone.topBound);
        var isUnchanged = x == aPosition.X && y == aPosition.Y;
        // A place that had to be moved also gets the camera's regular distance from the map; one
        // that fits keeps its depth.
        return new Vector3(x, y, isUnchanged ? aPosition.Z : mTileMapGame.Transform.Position.Z - DistanceToGrid);
    }

    /// <summary>Slows a glide down on its last stretch.</summary>
    public float GetDampFactor(float lPerc, float lDistance, float lSpeed)
    {
        // The damped stretch has a fixed length, 0.1 * 1800 = 180 units by default, given here as
        // a share of the way: a tenth of 1800 units, half of 360.
        var stretch = lDistance == 0 ? 0.01f : mMaxDampFactorStart * mDampFactorDistanceReference / lDistance;
        var least = lSpeed == 0 ? 1 : MathF.Min(1, mMinDampFactor * mDampFactorSpeedReference / lSpeed);
        // Full speed before the stretch, past the goal, and for the NaN that a zoom without any
        // way yields.
        if (float.IsNaN(lPerc) || lPerc > 1 || lPerc < 1 - stretch)
            return 1;
        // Falls evenly from 1 to the least factor. Over 1800 units at speed 6, stretch and least
        // are both 0.1, so at a progress of 0.95 the factor is 0.1 + 0.5 * 0.9 = 0.55.
        return least + (1 - lPerc) / stretch * (1 - least);
    }

    /// <summary>
    /// The low edge is tested first, so it decides when the view crosses both.
    /// </summary>
    private static float ClampAxis(float value, float half, float low, float high, float zoneLow, float zoneHigh) =>
        value - half < low ? zoneLow : value + half > high ? zoneHigh : value;

    private void StartZoomTransition(float target, float speed)
    {
        mZoomStart = mZoom;
        mZoomTarget = target;
        mLastTransitionWasDueToTargetOutOfScreen = false;
        // Start and target are stored even if there is nothing to do, since a glide may read the
        // target for its margins.
        if (Approximately(mZoom, target))
            return;
        mZoomTransition = true;
        mZoomTransitionIsUpdatedByPositionTransitionPerc = false;
        mZoomTransitionIsUpdatedByFollowTargetTransitionPerc = false;
        mPositionTransitionIsUpdatedByZoomTransitionPerc = false;
        mHasToSkipCameraMovement = false;
        mLastPositionTargetZoomPerc = -1;
        mZoomTransitionSpeed = speed * ZoomUnitsPerSpeed;
    }

    private void StartPositionTransition(Vector3 target, float zoomAtTarget, float speed)
    {
        ForgetMovementMarks();
        mPositionTransitionSpeed = speed * PositionUnitsPerSpeed;
        // Limited for the zoom that will hold on arrival, which may allow another place than the
        // present one.
        mPositionTarget = TakeCareOfMargins(AtCameraDepth(target), zoomAtTarget);
        mPositionTransitionStart = GetCameraPosition();
        ZeroInertia();
        // A follow still running would aim the glide at its own object again.
        EndFollow();
        mPositionTransition = true;
    }

    private void UpdateZoomTransition()
    {
        if (!mZoomTransition)
            return;
        // A led zoom takes its progress from the glide or the follow; the other kind counts time.
        var isLed = !mPositionTransitionIsUpdatedByZoomTransitionPerc
            && (mZoomTransitionIsUpdatedByPositionTransitionPerc || mZoomTransitionIsUpdatedByFollowTargetTransitionPerc);
        SetZoomFactor(isLed ? StepZoomWithPosition() : StepZoom());
    }

    private float StepZoom()
    {
        var way = MathF.Abs(mZoomTarget - mZoomStart);
        // Damping is made for distances, so the zoom is translated: a change of 0.1 counts as 1800
        // * 0.1 / 0.2 = 900 units, and its last fifth is damped.
        var damp = mDamping
            ? GetDampFactor(
                1 - MathF.Abs(mZoom - mZoomTarget) / way,
                mDampFactorDistanceReference * way / mDampZoomDifferenceReference,
                mZoomTransitionSpeed / ZoomUnitsPerSpeed)
            : 1;
        var step = damp * Time.Delta * mZoomTransitionSpeed;
        // The last step lands exactly on the target. Later code compares mZoom with mZoomTarget by
        // plain equality, so a remainder would look like a zoom that was stopped.
        if (MathF.Abs(mZoomTarget - mZoom) > step)
            return mZoom + MathF.CopySign(step, mZoomTarget - mZoom);
        mZoomTransition = false;
        return mZoomTarget;
    }

    private float StepZoomWithPosition()
    {
        var progress = mZoomTransitionIsUpdatedByFollowTargetTransitionPerc ? GetFollowProgress() : GetPositionProgress();
        if (progress <= mLastPositionTargetZoomPerc)
        {
            // The camera stands still, at a margin perhaps: from now on the zoom goes its own way.
            mZoomTransitionIsUpdatedByPositionTransitionPerc = false;
            mZoomTransitionIsUpdatedByFollowTargetTransitionPerc = false;
            progress = mLastPositionTargetZoomPerc + mZoomTransitionSpeed * Time.Delta;
        }
        mLastPositionTargetZoomPerc = progress;
        var zoom = progress >= 1 ? mZoomTarget : mZoomStart + progress * (mZoomTarget - mZoomStart);
        // When the glide is over, the zoom doesn't wait for progress that can't come and takes its
        // target at once.
        if (zoom != mZoomTarget && mPositionTransition)
            return zoom;
        mZoomTransition = false;
        return mZoomTarget;
    }

    private float GetPositionProgress()
    {
        var way = Distance2D(mPositionTransitionStart, mPositionTarget);
        var rest = Distance2D(GetCameraPosition(), mPositionTarget);
        // Without a way to go the progress is 1, which also avoids a division by zero.
        return Approximately(way, 0) || Approximately(rest, 0) ? 1 : 1 - rest / way;
    }

    private void UpdatePositionTransition()
    {
        if (!mPositionTransition)
            return;
        if (mPositionTransitionIsUpdatedByZoomTransitionPerc && !mZoomTransition && mZoom != mZoomTarget)
        {
            // Something stopped the zoom on its way; the place is still to be reached.
            mPositionTransitionIsUpdatedByZoomTransitionPerc = false;
        }
        // A view that grew on the way, or with the window, can't get as close to the edge as it could at the start.
        var goal = mPositionTransitionIsUpdatedByZoomTransitionPerc && mZoomTransition ? mPositionTarget : TakeCareOfMargins(mPositionTarget, mZoom);

        var position = GetCameraPosition();
        if (!mPositionTransitionIsUpdatedByZoomTransitionPerc)
            goal = StayWhereAllShows(position, goal);
        var way = To2D(goal - position);
        // Normalizing a zero vector would give NaN, and with it a broken position.
        var direction = way == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(way);
        var progress = 0f;
        if (mPositionTransitionIsUpdatedByZoomTransitionPerc)
        {
            // A zoom from 1 to 0.6 that stands at 0.9 has done a quarter, so the camera is put at
            // a quarter of its way, whatever the position speed.
            var share = mZoomTarget == mZoomStart ? 1 : MathF.Abs((mZoom - mZoomStart) / (mZoomTarget - mZoomStart));
            position = mPositionTransitionStart + share * (goal - mPositionTransitionStart);
        }
        else
        {
            var damp = 1f;
            if (mDamping)
            {
                var total = Distance2D(mPositionTransitionStart, goal);
                progress = total == 0 ? 1 : 1 - way.Length() / total;
                damp = GetDampFactor(progress, total, mPositionTransitionSpeed / PositionUnitsPerSpeed);
            }
            position += new Vector3(damp * mPositionTransitionSpeed * Time.Delta * direction, 0);
        }
        // Limited again at each step, because the zoom may have changed since the target was set.
        position = TakeCareOfMargins(AtCameraDepth(position), mZoom);
        SetPosition(position);
        // The direction was taken before the step and the rest after it, so opposite signs on
        // either axis mean that the goal was passed.
        if (progress > 0.9999f || HasArrived(To2D(goal - position), direction))
            EndPositionTransition(goal);
    }

    // Across a level narrower than the view there is nowhere to glide.
    private Vector3 StayWhereAllShows(Vector3 position, Vector3 goal)
    {
        // Judged for each axis by itself: bounds 1500 wide without a margin leave -420 for a view
        // of 1920, so X stays as it is while Y may still move.
        var room = mCameraBounds.topRight - mCameraBounds.bottomLeft - 2 * mGameConstants.CameraSecurityDistanceToMargin - baseViewPortSize;
        return new Vector3(room.X < 0 ? position.X : goal.X, room.Y < 0 ? position.Y : goal.Y, goal.Z);
    }

    // There, without a way to go, or past it.
    private static bool HasArrived(Vector2 rest, Vector2 direction) =>
        (Approximately(rest.X, 0) && Approximately(rest.Y, 0))
        || (MathF.Abs(direction.X) < 0.01f && MathF.Abs(direction.Y) < 0.01f)
        || rest.X * direction.X < 0 || rest.Y * direction.Y < 0;

    private void EndPositionTransition(Vector3 goal)
    {
        // Sets the goal itself, so a step that went too far or ended just short is made good.
        SetPosition(TakeCareOfMargins(AtCameraDepth(goal), mZoom));
        // A shake goes on around the place that has been reached.
        mInitialQuakePos = mLastBeforeQuakePos = GetCameraPosition();
        mPositionTransition = false;
        ZeroInertia();
    }

    private void HurryIfSkipped(bool position, bool zoom)
    {
        if (mHasToSkipCameraMovement && (position || zoom))
        {
            // A glide led by the zoom ignores its own speed, so the zoom is hurried instead. The
            // larger value is kept, lest a skip slow down a faster movement; by default it is 3000
            // units or 6 of scale a second.
            if (position && !(mPositionTransitionIsUpdatedByZoomTransitionPerc && mZoomTransition))
                mPositionTransitionSpeed = MathF.Max(mPositionTransitionSpeed, mSkipSpeed * PositionUnitsPerSpeed);
            else
                mZoomTransitionSpeed = MathF.Max(mZoomTransitionSpeed, mSkipSpeed * ZoomUnitsPerSkipSpeed);
        }
        // Dropped even if nothing was moving, so that an old skip doesn't hurry a later movement.
        mHasToSkipCameraMovement = false;
    }

    /// <summary>
    /// Goes further than CameraStopTransitions, as it also ends a shake, the leaning and a pending
    /// skip, but it leaves the map controller's inertia alone.
    /// </summary>
    private void StopMovements()
    {
        mPositionTransition = false;
        EndFollow();
        mZoomTransition = false;
        mHasToSkipCameraMovement = false;
        mIsDoingQuake = false;
        mLeaning = Vector2.Zero;
    }

    private void ForgetMovementMarks()
    {
        mHasToSkipCameraMovement = false;
        mLastTransitionWasDueToTargetOutOfScreen = false;
        mLastPositionTargetZoomPerc = -1;
    }

    private void ZeroInertia()
    {
        if (mHudMapController != null)
            mHudMapController.SetAccelerationToZero();
    }

    /// <summary>
    /// Objects have depths of their own; taking over only X and Y keeps the camera at its distance.
    /// </summary>
    private Vector3 AtCameraDepth(Vector3 position) => position with { Z = GetCameraPosition().Z };

    private static Vector2 To2D(Vector3 position) => new(position.X, position.Y);

    private static float Distance2D(Vector3 a, Vector3 b) => Vector2.Distance(To2D(a), To2D(b));
}
