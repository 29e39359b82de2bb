using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Direction keys: each press is an order to the next tile that way, or a turn where there is none.</summary>
public partial class LogicVavove
{
    private HudElement? mHudVavoveController;

    /// <summary>The keys were moving the pieces of a terminal's puzzle.</summary>
    private bool mWasDoingPuzzle;

    /// <summary>The last facing asked for.</summary>
    private Orientation8 mLastDirection;

    private Orientation8 mLastTrySearchPathfindDirection;

    /// <summary>The last frame in which a key ordered something.</summary>
    private int mLastArrowFrame;

    private bool IsArrowHeld => mLastArrowFrame == Time.FrameCount;

    private bool IsWalking => State == LogicVavoveState.Walk;

    public void TrySearchPathfindArrows(Orientation8 aDirection, bool aIsPressDown)
    {
        if (IsMovementBlocked() || IsInsideVoid() || IsDead() || mIsInsideWaterTongue || IsDoingWaterTongueOrBounce || IsUsingTerminal)
            return;
        mLastTrySearchPathfindDirection = aDirection;
        if (IsDoingPuzzle())
        {
            mWasDoingPuzzle = true;
            if (aIsPressDown)
                mCurrentTerminal!.TryMovePuzzlePiece(aDirection);
            return;
        }
        if (mWasDoingPuzzle && !aIsPressDown && !mHasBeenBlocked)
            return;
        mWasDoingPuzzle = false;
        mHudVavoveController ??= mHudManager.GetHudElement(WalkController);
        if (mPathBlocked || !mGameManager.mCanControlMainPlayer || mHudVavoveController is { mTemporariliyDisabled: true })
            return;

        if (GetArrowTarget(aDirection) is { } target && CanBeSentTo(target))
        {
            WalkByArrow(target, mHasBeenBlocked);
            mIsStepOfPress = aIsPressDown;
        }
        else if (!TryReturnToOwnTile(aDirection))
            TurnByArrow(aDirection, aIsPressDown);

        TryFollowCamera(true);
        mStopCameraIfHasNotMoved = true;
        mLastArrowFrame = Time.FrameCount;
        mLastDirection = aDirection;
        HideWalkPositionMarker();
    }

    private void WalkByArrow(Tile aTarget, bool aIsForced)
    {
        // Somebody stood there, so the way ended where he is. Perhaps there is room by now.
        if (State == LogicState.Idle && mIsDoingPathfind && !HasPathfind() && !IsSearchingPathfind() && !IsAnyVariantSearching)
            StopPathfind();
        if (!aIsForced && ReferenceEquals(aTarget, GetTargetWalkTile()))
            return;
        SearchPathfindHUD(aTarget.GetTileCenterWorldPosition().ToVector3(), true);
        mLastPathfindIsJoystick = true;
    }

    private bool TryReturnToOwnTile(Orientation8 aDirection)
    {
        if (GetCurrentTile() is not { } own)
            return false;
        if (mHasBeenBlocked && NextTileIsValidForWalk(own))
        {
            WalkByArrow(own, true);
            return true;
        }
        if (!mHasBeenBlocked && !(IsWalking && IsContraryDirection(aDirection, mLastDirection)))
            return false;
        WalkByArrow(own, false);
        return true;
    }

    private void TurnByArrow(Orientation8 aDirection, bool aIsPressDown)
    {
        if (mCurrentTerminal is not null)
        {
            if (!aIsPressDown)
                return;
            if (IsContraryDirection(aDirection, mCurrentTerminal.GetOrientation8()))
                mCurrentTerminal.ShowButton();
            else
                mCurrentTerminal.HideButton();
            mDirectionToSetWhenFinishedWalkToPosition = aDirection;
            SetDirectionAfterWalkIfNeeded();
        }
        else if (IsWalking)
        {
            TurnWhileWalking(aDirection, aIsPressDown);
        }
        else
        {
            SetRotation(aDirection);
            if (aIsPressDown && mTerminalToActivateIfAIsPressed is { } terminal && terminal.VavoveIsInFrontAndNotDoingPuzzle())
            {
                if (IsContraryDirection(aDirection, terminal.GetOrientation8()))
                    terminal.CancelHasTurnedAfterConnect();
                else
                    terminal.SetHasTurnedAfterConnect();
            }
        }
    }

    private void TurnWhileWalking(Orientation8 aDirection, bool aIsPressDown)
    {
        if (HasTurnAhead(aDirection))
            TrySearchPathfindArrows(GetOrientation8(), aIsPressDown);
        else
            mDirectionToSetWhenFinishedWalkToPosition = aDirection;
    }

    public bool IsWalkableTileConditionsArrows(Tile? aTile)
    {
        if (aTile is null)
            return false;
        var hasFloor = !aTile.IsVoid(false)
            || (LogicVoidTile.sVoidTileInstances.TryGetValue(aTile, out var voidTile) && voidTile.IsStillClickable());
        return (aTile.mIsClickable && hasFloor
                && (mGameManager.mIsGodModeActive || !mTileZoneController.IsClosedDoorTile(aTile)))
            || mTileZoneController.IsEnergyDoorTile(aTile);
    }

    private static bool IsContraryDirection(Orientation8 a, Orientation8 b) => (a, b)
        is (Orientation8.Up, Orientation8.Down) or (Orientation8.Down, Orientation8.Up)
        or (Orientation8.Right, Orientation8.Left) or (Orientation8.Left, Orientation8.Right);
}
