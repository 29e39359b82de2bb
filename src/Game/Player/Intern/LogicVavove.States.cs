using System.Numerics;

namespace NightShift.Game;

/// <summary>The state machine: what all states share, and those in which it lives. Deaths have files of their own.</summary>
public partial class LogicVavove
{
    /// <summary>Characters are drawn as if they stood this much lower, so that they cover what is at their feet.</summary>
    private const float BaseCorrection = -80;

    private static readonly Vector2 sSizeInStream = new(224.8f, 218.8f);

    /// <summary>A walk ordered by a script goes on after the ride.</summary>
    private bool mIgnoreStopPathFindWhenEndTongue;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (!IsDead() && HasCollidedWith(InGameType.BlackFurax))
            CheckFuraxCollisionInsideWaterTongue();
        UpdateCameraFollow();
        UpdateTerminalForAButton();
        SetWalkSpeed(mSpeed);
        UpdateEnemyDetector();
        if (IsInShockedWater() && CanBeKilled())
            KillByShock();
        UpdateActivation();
        UpdateAlertFromExplosions();
        if (State is not (LogicVavoveState.ResetLevel or LogicVavoveState.DieByAraneaWeb))
            SetOffsetHidden();

        switch (State)
        {
            case LogicState.Idle:
                return UpdateIdle();
            case LogicVavoveState.Walk:
                return UpdateWalk();
            case LogicVavoveState.InsideElevator:
                return currentState;
            case LogicVavoveState.InsideVoid:
                UpdateInsideVoid();
                return HasToDieByAraneaWeb() ? LogicVavoveState.Pair(LogicVavoveState.DieByAraneaWeb) : currentState;
            case LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue:
                return UpdateRide();
            default:
                return UpdateDeath();
        }
    }

    private StatePair UpdateRide()
    {
        mIgnoreStopPathFindWhenEndTongue = false;
        if (mWaterTongue is { } stream && stream.HasEnded())
            return LogicVavoveState.Pair(LogicVavoveState.EndWaterTongue);
        StopWalkAndWater();
        UpdateInsideWaterTongue();
        return currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        var state = newState.mainState;
        mSprite.SetStringToRemoveForTurns("");
        if (State == LogicVavoveState.EndWaterTongue && IsWalkMarkerShown)
            ResumeWalkAfterRide();
        if (!mIsActivatingTablet && !IsDoingWaterTongueOrBounce)
            SetRegularSize();
        var wasVisible = mSpriteRenderer is { Enabled: true };
        ShowRenderer(true);
        SetGraphicsPositionParams(mGraphicsPositionParamsZ);
        PlaceSprite(state);
        if (State == LogicVavoveState.InsideWaterTongue)
            LeaveStream();

        switch (state)
        {
            case LogicState.Idle:
                StopWalkAndWater();
                mCanActivateTerminal = true;
                mHasSearchedAlready = false;
                if (!mIsDoingPathfind)
                    SetIdleAnimation();
                break;
            case LogicState.Deactivated:
                mBabasKiller = null;
                StopPathfind();
                HideWalkPositionMarker();
                mIsActivatingTablet = false;
                ShowRenderer(false);
                break;
            case LogicVavoveState.Walk:
                StartWalk();
                break;
            case LogicVavoveState.InsideElevator:
                mCanActivateTerminal = false;
                // Keeps the camera from following as it does after a tap.
                mLastPathfindIsJoystick = true;
                mIsActivatingTablet = false;
                ShowRenderer(false);
                break;
            case LogicVavoveState.InsideVoid:
                StopWalkAndWater();
                if (mLastPathfindIsJoystick)
                    StopPathfind();
                break;
            case LogicVavoveState.InsideWaterTongue:
                mEnterWaterTongueForTerminalReach = true;
                mSprite.SetSize(sSizeInStream.X, sSizeInStream.Y);
                SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
                InitInsideWaterTongue();
                SetAnimation("InsideWaterTongue");
                break;
            case LogicVavoveState.EndWaterTongue:
                break;
            default:
                StartDeath(state, wasVisible);
                break;
        }
    }

    private void ShowRenderer(bool aIsVisible)
    {
        if (mSpriteRenderer is not null)
            mSpriteRenderer.Enabled = aIsVisible;
    }

    private void PlaceSprite(int aNewState)
    {
        var isInfrared = mGraphicsManager.IsInfraredActive();
        var keepsPlace = aNewState == LogicVavoveState.ResetLevel;
        if (!keepsPlace && (isInfrared || !IsMovementBlocked()))
            mSprite.Transform.LocalPosition = Vector3.Zero;
        if (isInfrared)
            SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES_INFRAROJOS);
        else if (!keepsPlace && !IsMovementBlocked())
            SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
    }

    private void ResumeWalkAfterRide()
    {
        var terminalTile = mReachedTerminalTile;
        var place = mWalkPositionMarker!.GetPosition();
        SearchPathfind(mWalkPositionMarker);
        mWalkPositionMarker.Show(place);
        mReachedTerminalTile = terminalTile;
    }

    private void LeaveStream()
    {
        if (mHasToStartBounceWhenTongueEnds && !mIgnoreStopPathFindWhenEndTongue)
            StopPathfind();
        mIgnoreStopPathFindWhenEndTongue = false;
        SetWalkSpeed(mSpeed);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        StopCameraIfNotMoved();
        EndHeldActivation();
        StopBeforeVanishedTile();
        LateUpdateCamera();
    }

    /// <summary>The floor under it flies off.</summary>
    public override void OnInsideVoid()
    {
        if (IsDead())
            return;
        base.OnInsideVoid();
        mForceAlertAnimations = true;
        SetNewState(LogicVavoveState.Pair(LogicVavoveState.InsideVoid));
    }

    public override void OnOutsideVoid()
    {
        if (IsDead())
            return;
        base.OnOutsideVoid();
        StopAllPaths();
        mForceAlertAnimations = false;
        SetNewState(LogicVavoveState.Pair(LogicState.Idle));
    }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        mReachedTerminalTile = null;
        if (State is not (LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue))
            HideWalkPositionMarker();
        SetWalkSpeed(LogicWaterTongue.GetSpeed());
        if (!IsDead())
            SetNewState(LogicVavoveState.Pair(LogicVavoveState.InsideWaterTongue));
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        SetWalkSpeed(mSpeed);
        mEnterWaterTongueForTerminalReach = false;
        if (IsDead())
            return;
        if (mWaterTongue is { } stream && GetCurrentTile() is { } tile && stream.IsLastTile(tile) && IsDoingWaterTongueOrBounce)
        {
            SetNewState(LogicVavoveState.Pair(LogicVavoveState.EndWaterTongue));
            return;
        }
        SetNewState(LogicVavoveState.Pair(LogicState.Idle));
        ForceLookAtDown();
    }

    public override void OnStartBounce()
    {
        if (!mIgnoreStopPathFindWhenEndTongue)
            base.OnStartBounce();
    }

    /// <summary>The elevator takes it in.</summary>
    public void Hide() => SetNewState(LogicVavoveState.Pair(LogicVavoveState.InsideElevator));

    /// <summary>The elevator lets it out.</summary>
    public void Idle() => SetNewState(LogicVavoveState.Pair(LogicState.Idle));

    public bool IsInsideElevator() => State == LogicVavoveState.InsideElevator;
}
