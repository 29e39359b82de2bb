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

    private Vector3? mScriptedWalkAfterRide;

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

        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicVavoveState.Walk => UpdateWalk(),
            LogicVavoveState.InsideVoid => UpdateDrift(),
            LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue => UpdateRide(),
            LogicVavoveState.InsideElevator or LogicVavoveState.DieByDisabling => currentState,
            LogicVavoveState.DieByBestiolaTrapStart => currentState,
            LogicVavoveState.Die => UpdateDie(),
            LogicVavoveState.DieByBabas => UpdateDieByBabas(),
            LogicVavoveState.StartDieByGas => UpdateStartDieByGas(),
            LogicVavoveState.DieByGas => UpdateDieByGas(),
            LogicVavoveState.DyingByVoid => UpdateDyingByVoid(),
            LogicVavoveState.DieByVoid => UpdateDieByVoid(),
            LogicVavoveState.StartBestiolaTongue => UpdateStartBestiolaTongue(),
            LogicVavoveState.DieByAraneaWeb => UpdateDieByAraneaWeb(),
            LogicVavoveState.DieByAranea => UpdateDieByAranea(),
            LogicVavoveState.DieByPinchos => UpdateDieByPinchos(),
            LogicVavoveState.DieByFlame or LogicVavoveState.DieByShock => UpdateUntilReset(),
            LogicVavoveState.DieByShot or LogicVavoveState.DieByParvus => mSprite.animationDone ? Finish() : currentState,
            LogicVavoveState.DieByOrbisRoll => Finish(),
            LogicVavoveState.ResetLevel => UpdateResetLevel(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        var state = newState.mainState;
        mSprite.SetStringToRemoveForTurns("");
        if (State == LogicVavoveState.EndWaterTongue)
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
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicVavoveState.Walk: EnterWalk(); break;
            case LogicVavoveState.InsideElevator: EnterInsideElevator(); break;
            case LogicVavoveState.InsideVoid: EnterInsideVoid(); break;
            case LogicVavoveState.InsideWaterTongue: EnterInsideWaterTongue(); break;
            case LogicVavoveState.EndWaterTongue: break;
            case LogicVavoveState.Die: EnterDie(); break;
            case LogicVavoveState.DieByBabas: EnterDieByBabas(); break;
            case LogicVavoveState.DieByDisabling: EnterDieByDisabling(); break;
            case LogicVavoveState.StartDieByGas: EnterStartDieByGas(); break;
            case LogicVavoveState.DieByGas: EnterDieByGas(); break;
            case LogicVavoveState.DieByFlame: EnterDieByFlame(); break;
            case LogicVavoveState.DieByShock: EnterDieByShock(); break;
            case LogicVavoveState.DyingByVoid: EnterDyingByVoid(); break;
            case LogicVavoveState.DieByVoid: EnterDieByVoid(); break;
            case LogicVavoveState.DieByShot: EnterDieByShot(); break;
            case LogicVavoveState.DieByParvus: EnterDieByParvus(); break;
            case LogicVavoveState.DieByOrbisRoll: EnterDieByOrbisRoll(); break;
            case LogicVavoveState.DieByBestiolaTrapStart: EnterDieByBestiolaTrapStart(); break;
            case LogicVavoveState.StartBestiolaTongue: EnterStartBestiolaTongue(); break;
            case LogicVavoveState.DieByAraneaWeb: EnterDieByAraneaWeb(); break;
            case LogicVavoveState.DieByAranea: EnterDieByAranea(); break;
            case LogicVavoveState.DieByPinchos: EnterDieByPinchos(); break;
            case LogicVavoveState.ResetLevel: EnterResetLevel(wasVisible); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterDeactivated()
    {
        mBabasKiller = null;
        StopPathfind();
        HideWalkPositionMarker();
        mIsActivatingTablet = false;
        ShowRenderer(false);
    }

    private void EnterInsideElevator()
    {
        mCanActivateTerminal = false;
        // Keeps the camera from following as it does after a tap.
        mLastPathfindIsJoystick = true;
        mIsActivatingTablet = false;
        ShowRenderer(false);
    }

    private void EnterInsideVoid()
    {
        StopWalkAndWater();
        if (mLastPathfindIsJoystick)
            StopPathfind();
    }

    private StatePair UpdateDrift()
    {
        UpdateInsideVoid();
        return HasToDieByAraneaWeb() ? To(LogicVavoveState.DieByAraneaWeb) : currentState;
    }

    private void EnterInsideWaterTongue()
    {
        mEnterWaterTongueForTerminalReach = true;
        mSprite.SetSize(sSizeInStream.X, sSizeInStream.Y);
        SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
        InitInsideWaterTongue();
        SetAnimation("InsideWaterTongue");
    }

    private void LandAfterRide()
    {
        if (IsDead())
            return;
        SetRegularSize();
        ForceLookAtDown();
        SetNewState(To(LogicState.Idle));
    }

    private StatePair UpdateRide()
    {
        if (mWaterTongue is { } stream && stream.HasEnded())
            return To(LogicVavoveState.EndWaterTongue);
        StopWalkAndWater();
        UpdateInsideWaterTongue();
        return currentState;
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
        if (mScriptedWalkAfterRide is { } goal)
        {
            mScriptedWalkAfterRide = null;
            var facing = mDirectionToSetWhenFinishedWalkToPosition;
            SearchPathfind(goal);
            (mDirectionToSetWhenFinishedWalkToPosition, mIgnoreStopPathFindWhenEndTongue) = (facing, true);
            return;
        }
        if (!IsWalkMarkerShown)
            return;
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
        SetNewState(To(LogicVavoveState.InsideVoid));
    }

    public override void OnOutsideVoid()
    {
        if (IsDead())
            return;
        base.OnOutsideVoid();
        StopAllPaths();
        mForceAlertAnimations = false;
        SetNewState(To(LogicState.Idle));
    }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        // The stream brings a way of its own.
        if (mIgnoreStopPathFindWhenEndTongue && mIsDoingPathfind)
            mScriptedWalkAfterRide = mCurrentPathfindPosition;
        mReachedTerminalTile = null;
        if (State is not (LogicVavoveState.InsideWaterTongue or LogicVavoveState.EndWaterTongue))
            HideWalkPositionMarker();
        SetWalkSpeed(LogicWaterTongue.GetSpeed());
        if (!IsDead())
            SetNewState(To(LogicVavoveState.InsideWaterTongue));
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
            SetNewState(To(LogicVavoveState.EndWaterTongue));
            return;
        }
        SetNewState(To(LogicState.Idle));
        ForceLookAtDown();
    }

    public override void OnStartBounce()
    {
        if (!mIgnoreStopPathFindWhenEndTongue)
            base.OnStartBounce();
    }

    /// <summary>The elevator takes it in.</summary>
    public void Hide() => SetNewState(To(LogicVavoveState.InsideElevator));

    /// <summary>The elevator lets it out.</summary>
    public void Idle() => SetNewState(To(LogicState.Idle));

    public bool IsInsideElevator() => State == LogicVavoveState.InsideElevator;
}
