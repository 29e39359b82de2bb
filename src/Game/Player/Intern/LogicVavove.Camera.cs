using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The player owns the camera; the intern calls it only when it is about to be lost from sight, and keeps waiting while
/// the player looks elsewhere. Triggers of a level can name a place to look at instead.
/// </summary>
public partial class LogicVavove
{
    private const float FollowSpeed = 19;

    /// <summary>Seconds after which a camera moved by hand may be moved again.</summary>
    private const float PatienceWithPlayer = 5;
    private const float LongestMemoryOfCamera = 10;
    private const float NearPointer = 350;

    // Shares of the screen; the second is that of a screen as high as wide.
    private static readonly Vector2 sCalmArea = new(0.55f, 0.53f);
    private static readonly Vector2 sWideArea = new(0.8f, 0.8f);
    private static readonly Vector2 sSurroundings = new(1.1f, 1.2f);

    /// <summary>The camera trigger it entered last.</summary>
    public LogicTriggerCameraInsteadFollow? mLastTrigger;

    /// <summary>Camera triggers it stands in.</summary>
    private int mDontMoveCameraFollow;

    private Node? mNodeToMoveCameraInstead;
    private bool mHasToSetDefaultZoomOnThisNode;
    private bool mLastCameraMovementWasIntentional;
    private float mTimeSinceLastIntentionalCameraMovement = LongestMemoryOfCamera;
    private Vector3 mPositionWhenMovingCamera;
    private bool mHasDoneFollowCameraThisFrame;
    private bool mStopCameraIfHasNotMoved;

    /// <summary>It moved since the player last moved the camera.</summary>
    private bool mLastMovedVavove;

    /// <summary>The last tap was a new order, or he still waits for the camera.</summary>
    private bool mNewPathfindHUD;

    private bool mCancelMouseIsNear;

    private bool IsInsideNodeTrigger => mDontMoveCameraFollow > 0 && mNodeToMoveCameraInstead != null;

    private bool IsInsideStillTrigger => mDontMoveCameraFollow > 0 && mNodeToMoveCameraInstead == null;

    private void PreResetCamera()
    {
        mNewPathfindHUD = false;
        mCancelMouseIsNear = false;
        mStopCameraIfHasNotMoved = false;
        mLastCameraMovementWasIntentional = false;
        mTimeSinceLastIntentionalCameraMovement = LongestMemoryOfCamera;
        mDontMoveCameraFollow = 0;
        mNodeToMoveCameraInstead = null;
        mLastTrigger = null;
    }

    private void UpdateCameraFollow()
    {
        RememberWhoMovedCamera();
        if (mLastPathfindIsJoystick && HasMoved())
            TryFollowCamera(true);
        if (!CameraFollowConditions2())
            return;
        if (IsInsideNodeTrigger)
        {
            if (mCameraManager.MapControllerIsCenteringCam())
                return;
            mCameraManager.CameraSetPositionTransition(mNodeToMoveCameraInstead!, FollowSpeed);
        }
        else
        {
            if (IsFollowed)
                return;
            mCameraManager.CameraFollowTarget(this, mCameraManager.GetCameraZoom(), FollowSpeed);
        }
        mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
    }

    private bool IsFollowed => mCameraManager.mFollowTarget && mCameraManager.GetCameraFollowTarget() == this;

    private void RememberWhoMovedCamera()
    {
        var position = mCameraManager.GetCameraPosition();
        if (mGameManager.mIsMovingCamera)
        {
            mTimeSinceLastIntentionalCameraMovement = 0;
            mLastCameraMovementWasIntentional = true;
            mPositionWhenMovingCamera = position;
        }
        else if (Vector2.Distance(position.ToVector2(), mPositionWhenMovingCamera.ToVector2()) > 5
            && !mCameraManager.IsFarViewActive())
        {
            mLastCameraMovementWasIntentional = false;
        }
    }

    private void StopCameraIfNotMoved()
    {
        if (!mStopCameraIfHasNotMoved || HasMoved())
            return;
        mStopCameraIfHasNotMoved = false;
        mCameraManager.CameraStopFollowTargetOnceReached();
    }

    private void LateUpdateCamera()
    {
        mHasDoneFollowCameraThisFrame = false;
        if (mTimeSinceLastIntentionalCameraMovement < LongestMemoryOfCamera)
            mTimeSinceLastIntentionalCameraMovement += Time.Delta;
    }

    private bool IsInScreenArea(Vector2 aShare) => mHudManager.IsWorldAreaInScreenQuad(
        GetPosition(), mSprite.GetSize(), false, aShare with { Y = aShare.Y / mCameraManager.mAspectRatio });

    /// <summary>Whether the camera has to come after a walk by tap.</summary>
    private bool CameraFollowConditions2()
    {
        var hasMoved = HasMoved();
        if (mGameManager.mIsMovingCamera)
            mLastMovedVavove = false;
        else if (hasMoved)
            mLastMovedVavove = true;

        var hasControl = mGameManager.mCanControlMainPlayer;
        var isInVoid = IsInsideVoid();
        var cursor = mGameManager.GetCursor();
        var isCursorOn = cursor.GetCursorModeActive();
        var wantsCamera = hasControl && !mLastPathfindIsJoystick && !isInVoid && CanWantCamera(isCursorOn)
            && (hasMoved || mNewPathfindHUD || (GameManager.IsTVMode && MouseIsNear()));
        // Who turns back at the border of two triggers may stand still before the camera is done with the first.
        mNewPathfindHUD = wantsCamera && !mCameraManager.CameraHasFinishedTransition()
            && mCameraManager.LastTransitionWasDueToTargetOutOfScreen();

        if (cursor.IsOnBorders() || (!wantsCamera && !isInVoid)
            || (IsInsideStillTrigger && !mLastCameraMovementWasIntentional))
            return false;
        if (!mGameManager.CanMoveCameraConditions(true) || !mCameraManager.CameraHasFinishedTransition()
            || mCameraManager.IsFarViewActive())
            return false;
        if (IsInsideNodeTrigger && !mLastCameraMovementWasIntentional)
            return true;
        if (!mIsInsideWaterTongue && wantsCamera && !mLastCameraMovementWasIntentional)
            return !IsInScreenArea(sCalmArea);
        return wantsCamera && mLastCameraMovementWasIntentional
            && mTimeSinceLastIntentionalCameraMovement > PatienceWithPlayer
            && MoveDirectionIsSameAsCameraDirection(false) && !IsInScreenArea(sWideArea);
    }

    // On a television the pointer decides, or the marker that shows where the walk leads.
    private bool CanWantCamera(bool aIsCursorOn) => !GameManager.IsTVMode || aIsCursorOn || IsWalkMarkerShown
        || mGameManager.GetDeviceSize() == DeviceSize.Small;

    /// <summary>Whether the camera has to come after a walk by direction keys.</summary>
    private bool CameraFollowConditions(out bool oVeryOutside, bool aForceLastPathfindIsJoystick)
    {
        oVeryOutside = !IsInScreenArea(sSurroundings);
        if (mGameManager.GetCursor().IsOnBorders() || mGameManager.mIsMovingCamera || !mGameManager.mCanControlMainPlayer
            || !mGameManager.CanMoveCameraConditions(true) || mPathBlocked
            || (IsInsideStillTrigger && !oVeryOutside) || mCameraManager.IsFarViewActive())
            return false;
        if (!mLastCameraMovementWasIntentional)
            return !mIsInsideWaterTongue && (IsInsideNodeTrigger || !IsInScreenArea(sCalmArea));
        return (oVeryOutside || MoveDirectionIsSameAsCameraDirection(aForceLastPathfindIsJoystick))
            && !IsInScreenArea(sWideArea);
    }

    /// <summary>Once a frame at most. True when the camera goes to the place of a trigger.</summary>
    public bool TryFollowCamera(bool aForceLastPathfindIsJoystick)
    {
        if (mHasDoneFollowCameraThisFrame)
            return false;
        mHasDoneFollowCameraThisFrame = true;
        if (!CameraFollowConditions(out var isVeryOutside, aForceLastPathfindIsJoystick))
            return false;
        var speed = isVeryOutside ? mCameraManager.mVeryFast : mCameraManager.mFast;
        if (!IsInsideNodeTrigger)
        {
            if (IsFollowed)
                return false;
            mCameraManager.CameraFollowTarget(this, mCameraManager.GetCameraZoom(), speed);
            mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
            return false;
        }
        if (mHasToSetDefaultZoomOnThisNode)
            mCameraManager.CameraSetTransition(mNodeToMoveCameraInstead!, mCameraManager.Default(), 0.4f * speed);
        else
            mCameraManager.CameraSetPositionTransition(mNodeToMoveCameraInstead!, speed);
        mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
        return true;
    }

    /// <summary>It walks away from the middle of what is shown.</summary>
    private bool MoveDirectionIsSameAsCameraDirection(bool aForceLastPathfindIsJoystick)
    {
        if (!TryGetMoveDirection(aForceLastPathfindIsJoystick, out var move))
            return false;
        var camera = mCameraManager.GetCameraPosition().ToVector2();
        if (!IsInsideNodeTrigger)
            return Vector2.Dot(GetPosition().ToVector2() - camera, new Vector2(move.X, 0)) > 0
                || Vector2.Dot(GetPosition().ToVector2() - camera, new Vector2(0, move.Y)) > 0;

        var node = mNodeToMoveCameraInstead!.GetPosition().ToVector2();
        var place = mHudManager.WorldToHud(GetPosition().ToVector2()) / mHudManager.GetHudSize();
        return LeavesBy(move.X, place.X, node.X - camera.X) || LeavesBy(move.Y, place.Y, node.Y - camera.Y);

        // Near that edge of the screen, with the trigger's place still to come into view.
        static bool LeavesBy(float aMove, float aPlace, float aToNode) =>
            (aMove > 0 && aPlace >= 0.7f && aToNode > 0) || (aMove < 0 && aPlace <= 0.3f && aToNode < 0);
    }

    private bool TryGetMoveDirection(bool aForceLastPathfindIsJoystick, out Vector2 oDirection)
    {
        if (mLastPathfindIsJoystick || aForceLastPathfindIsJoystick)
        {
            oDirection = mLastTrySearchPathfindDirection switch
            {
                Orientation8.Up => Vector2.UnitY,
                Orientation8.Down => -Vector2.UnitY,
                Orientation8.Right => Vector2.UnitX,
                Orientation8.Left => -Vector2.UnitX,
                _ => Vector2.Zero,
            };
            return true;
        }
        oDirection = Vector2.Zero;
        if (!HasPathfind() || mPath!.GetTileIAmGoing(false) is not { } next)
            return false;
        oDirection = next.GetTileCenterWorldPosition() - GetPosition().ToVector2();
        return true;
    }

    /// <summary>Brings the camera back.</summary>
    public void ForceFollowCamera()
    {
        var isHidden = mLuaModule.mForceHideVavoveOutOfScreen;
        ForceFollowCamera(
            isHidden ? mCameraManager.mFast : mCameraManager.ReturnFromOutOfScreenSpeed(),
            mCameraManager.ReturnFromOutOfScreenSpeed());
    }

    public void ForceFollowCameraSpeed(float aSpeed) => ForceFollowCamera(aSpeed, aSpeed);

    private void ForceFollowCamera(float aSpeedToNode, float aSpeedToIntern)
    {
        if (IsInsideNodeTrigger)
        {
            mCameraManager.CameraSetPositionTransition(mNodeToMoveCameraInstead!, aSpeedToNode);
        }
        else if (mGameManager.mVavove != null)
        {
            mCameraManager.CameraFollowTarget(mGameManager.mVavove!, mCameraManager.GetCameraZoom(), aSpeedToIntern);
            mCameraManager.CameraStopFollowTargetOnceReached();
        }
        mCameraManager.SetLastTransitionWasDueToTargetOutOfScreen();
    }

    /// <summary>A camera trigger was entered or left.</summary>
    /// <param name="aCount">Not for triggers that hold for the whole level.</param>
    public void SetCameraToFollowInstead(
        bool aEnterTrigger, Node? aNode, LogicTriggerCameraInsteadFollow? aTrigger, bool aCount, bool aTryFollow,
        bool aChangeLevelDefaultZoom)
    {
        if (aCount)
            mDontMoveCameraFollow = Math.Max(mDontMoveCameraFollow + (aEnterTrigger ? 1 : -1), 0);
        if (mGameManager.IsResetLevelCutsceneFrames() || mGameManager.mVavove is { } player && player.IsInsideElevator())
            return;
        if (aEnterTrigger)
            mLastTrigger = aTrigger;
        else if (ReferenceEquals(mLastTrigger, aTrigger))
            mLastTrigger = null;

        if (mDontMoveCameraFollow == 0)
        {
            mNodeToMoveCameraInstead = null;
            mHasToSetDefaultZoomOnThisNode = false;
        }
        else
        {
            if (aEnterTrigger)
            {
                mHasToSetDefaultZoomOnThisNode = aChangeLevelDefaultZoom;
                mNodeToMoveCameraInstead = aNode;
            }
            if (mGameManager.mCanControlMainPlayer && IsFollowed)
                mCameraManager.CameraStopFollowTarget();
        }

        var goesToNode = (mLastPathfindIsJoystick || aTryFollow) && TryFollowCamera(true);
        if (!goesToNode && aChangeLevelDefaultZoom && !mCameraManager.IsFarViewActive())
            mCameraManager.CameraSetZoomTransition(mCameraManager.Default(), mCameraManager.mMedium);
        if (mLuaModule.mForceHideVavoveOutOfScreen && mGameManager.mCanControlMainPlayer)
            ForceFollowCamera();
    }

    /// <summary>Where the camera looks instead of at the intern.</summary>
    public Node? GetNodeToFollow() => IsInsideNodeTrigger ? mNodeToMoveCameraInstead : null;

    public bool IsDontMoveCameraFollowActive() => IsInsideStillTrigger;

    public LogicTriggerCameraInsteadFollow? GetLastTriggerCameraInstead() => mLastTrigger;

    public void SetLastCameraMovementWasIntentional() => mLastCameraMovementWasIntentional = true;

    public void CancelMouseIsNear() => mCancelMouseIsNear = true;

    public void EndCancelMouseIsNear() => mCancelMouseIsNear = false;

    public bool MouseIsNear()
    {
        var cursor = mGameManager.GetCursor();
        return !mCancelMouseIsNear && !InputManager.GetInstance().IsUsingGamepad() && cursor.GetCursorModeActive()
            && Vector2.Distance(cursor.Transform.Position.ToVector2(), GetPosition().ToVector2()) <= NearPointer;
    }
}
