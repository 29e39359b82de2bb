using System.Numerics;

namespace NightShift.Game;

public partial class LogicBestiola
{
    public sealed class LogicBestiolaState : LogicState
    {
        public const int Chase = 3;
        public const int Escape = 4;
        public const int Attack = 6;

        /// <summary>The tongue flies out.</summary>
        public const int JumpStart = 7;

        /// <summary>It walks out of gas.</summary>
        public const int FindSafeZoneIdle = 8;

        public const int LineUp = 9;
        public const int LineUpTransformIntoTrap = 10;
        public const int Trap = 11;
        public const int DieByBabas = 14;
        public const int DieExplosion = 17;
        public const int LineUpFindPositionInRoom = 18;
        public const int TrapWaitingOtherBestiolas = 19;
        public const int TrapStart = 20;
        public const int InsideVoid = 21;

        /// <summary>It has crashed into what its tongue stuck to.</summary>
        public const int JumpStunt = 22;

        /// <summary>It is pulled along its tongue.</summary>
        public const int JumpEnd = 23;

        public const int TransformToChase = 25;
        public const int TransformToLineUp = 26;
        public const int TransformToIdle = 27;
        public const int WalkToPosition = 28;
        public const int TrapEnd = 29;
        public const int DieByVoid = 30;
        public const int HideForever = 31;
        public const int TransformToHideForever = 32;
    }

    private bool mHasToWalkToPositionAfterTransform;

    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicBestiolaState.DieByBabas
        or LogicBestiolaState.DieExplosion or LogicBestiolaState.DieByVoid;

    public bool IsChaseOrJumpState() => State is LogicBestiolaState.Chase or LogicBestiolaState.Attack or LogicBestiolaState.JumpStart
        or LogicBestiolaState.JumpStunt or LogicBestiolaState.JumpEnd or LogicBestiolaState.TransformToChase;

    public bool IsJumpEnd() => State == LogicBestiolaState.JumpEnd;

    public bool IsLineUpState() => State is LogicBestiolaState.LineUp or LogicBestiolaState.LineUpFindPositionInRoom
        or LogicBestiolaState.TransformToLineUp or LogicBestiolaState.TrapEnd;

    public bool IsLiningUp() => State is LogicBestiolaState.LineUp or LogicBestiolaState.LineUpTransformIntoTrap
        or LogicBestiolaState.Trap or LogicBestiolaState.LineUpFindPositionInRoom or LogicBestiolaState.TransformToLineUp;

    public bool CanLineUp() => IsLiningUp() || IsBuildingTrap()
        || State is LogicState.Idle or LogicBestiolaState.TransformToIdle or LogicBestiolaState.TrapEnd;

    public bool IsFindingPositionInRoom() => State == LogicBestiolaState.LineUpFindPositionInRoom;

    public bool IsBuildingTrap() => State is LogicBestiolaState.TrapWaitingOtherBestiolas or LogicBestiolaState.TrapStart;

    public bool IsTurnedIntoTrap() => State == LogicBestiolaState.Trap;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        if (State == LogicBestiolaState.TransformToIdle)
            mHasToWalkToPositionAfterTransform = true;
        else
            SetNewState(To(LogicBestiolaState.WalkToPosition));
        base.WalkToPosition(aTarget);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicBestiolaState.Chase, LogicBestiolaState.Escape, LogicBestiolaState.Attack, LogicBestiolaState.JumpStart,
            LogicBestiolaState.JumpEnd, LogicBestiolaState.FindSafeZoneIdle, LogicBestiolaState.LineUp,
            LogicBestiolaState.LineUpFindPositionInRoom, LogicBestiolaState.LineUpTransformIntoTrap, LogicBestiolaState.Trap,
            LogicBestiolaState.TrapEnd, LogicBestiolaState.TrapStart, LogicBestiolaState.TrapWaitingOtherBestiolas,
            LogicBestiolaState.DieExplosion, LogicBestiolaState.DieByBabas, LogicBestiolaState.InsideVoid,
            LogicBestiolaState.JumpStunt, LogicBestiolaState.TransformToChase, LogicBestiolaState.TransformToLineUp,
            LogicBestiolaState.TransformToIdle, LogicBestiolaState.WalkToPosition, LogicBestiolaState.DieByVoid,
            LogicBestiolaState.TransformToHideForever, LogicBestiolaState.HideForever);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        ForgetSpoiledRoom();
        BringAlong(mTriggerEnemyDetector);
        BringAlong(mTriggerExplosion);
        if (IsTimeToHide())
            return To(LogicBestiolaState.TransformToHideForever);
        UpdateLooks();
        // Both move a search on, so they are asked in every state.
        var flees = HasToEscapeFromEnemy();
        var chases = CanChaseHuman();
        mHadToEscape = flees;
        return State switch
        {
            LogicState.Idle => UpdateIdle(flees, chases),
            LogicState.Deactivated => currentState,
            LogicBestiolaState.FindSafeZoneIdle => UpdateFindSafeZone(),
            LogicBestiolaState.Escape => UpdateEscape(flees),
            LogicBestiolaState.WalkToPosition => UpdateWalkToPosition(),
            LogicBestiolaState.TransformToIdle => UpdateTransformToIdle(),
            LogicBestiolaState.TransformToChase => UpdateTransformToChase(),
            LogicBestiolaState.Chase => UpdateChase(flees, chases),
            LogicBestiolaState.JumpStart => UpdateJumpStart(),
            LogicBestiolaState.JumpEnd => UpdateJumpEnd(),
            LogicBestiolaState.JumpStunt => UpdateJumpStunt(),
            LogicBestiolaState.Attack => UpdateAttack(),
            LogicBestiolaState.TransformToLineUp => UpdateTransformToLineUp(),
            LogicBestiolaState.LineUp => UpdateLineUp(chases),
            LogicBestiolaState.LineUpFindPositionInRoom => UpdateFindPositionInRoom(chases),
            LogicBestiolaState.LineUpTransformIntoTrap => UpdateTransformIntoTrap(chases),
            LogicBestiolaState.TrapWaitingOtherBestiolas => UpdateTrapWaiting(),
            LogicBestiolaState.TrapStart => UpdateTrapStart(),
            LogicBestiolaState.Trap => UpdateTrap(),
            LogicBestiolaState.TrapEnd => UpdateTrapEnd(),
            LogicBestiolaState.TransformToHideForever => UpdateTransformToHideForever(),
            LogicBestiolaState.HideForever => UpdateHideForever(),
            LogicBestiolaState.InsideVoid or LogicBestiolaState.DieByVoid => UpdateAdrift(),
            LogicBestiolaState.DieByBabas => UpdateDieByBabas(),
            LogicBestiolaState.DieExplosion => UpdateDieExplosion(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        EnterAnyState(newState.mainState);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicBestiolaState.FindSafeZoneIdle: EnterFindSafeZone(); break;
            case LogicBestiolaState.Escape: EnterEscape(); break;
            case LogicBestiolaState.WalkToPosition: StartSteps(); break;
            case LogicBestiolaState.TransformToIdle: EnterTransformToIdle(); break;
            case LogicBestiolaState.TransformToChase: EnterTransformToChase(); break;
            case LogicBestiolaState.Chase: EnterChase(); break;
            case LogicBestiolaState.JumpStart: EnterJumpStart(); break;
            case LogicBestiolaState.JumpEnd: EnterJumpEnd(); break;
            case LogicBestiolaState.JumpStunt: EnterJumpStunt(); break;
            case LogicBestiolaState.Attack: EnterAttack(); break;
            case LogicBestiolaState.TransformToLineUp: EnterTransformToLineUp(); break;
            case LogicBestiolaState.LineUp: EnterLineUp(); break;
            case LogicBestiolaState.LineUpFindPositionInRoom: EnterFindPositionInRoom(); break;
            case LogicBestiolaState.LineUpTransformIntoTrap: EnterTransformIntoTrap(); break;
            case LogicBestiolaState.TrapWaitingOtherBestiolas: EnterTrapWaiting(); break;
            case LogicBestiolaState.TrapStart: EnterTrapStart(); break;
            case LogicBestiolaState.Trap: EnterTrap(); break;
            case LogicBestiolaState.TrapEnd: EnterTrapEnd(); break;
            case LogicBestiolaState.TransformToHideForever: StartTransformToLineUp(); break;
            case LogicBestiolaState.HideForever: StartSinking(); break;
            case LogicBestiolaState.InsideVoid: EnterAdrift(); break;
            case LogicBestiolaState.DieByVoid: EnterDieByVoid(); break;
            case LogicBestiolaState.DieByBabas: EnterDieByBabas(); break;
            case LogicBestiolaState.DieExplosion: EnterDieExplosion(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterAnyState(int next)
    {
        SetPathfindLayerMask(mGameManager.LayerMaskWallsAndHoles);
        SetPathfindRecalculateBlocked(false);
        mCurrentFindSafeZoneDistanceIncrement = 0;
        if (next is not (LogicBestiolaState.Attack or LogicBestiolaState.JumpStunt))
            GraphicsOffset = Vector2.Zero;
        LeaveJump(next);
        LeaveAttack(next);
        SetSpeedFactor(mSpeed);
        SetCollider(true);
        if (next is not (LogicState.Idle or LogicBestiolaState.Chase or LogicBestiolaState.Escape
            or LogicBestiolaState.TransformToChase or LogicBestiolaState.TransformToIdle))
        {
            mEnemies.DropPass();
            mEnemyToEscapeFrom = null;
        }
        if (next != LogicBestiolaState.DieExplosion)
            mTriggerExplosion.Disable();
        mFxCaminar?.SetNormal();
        if (!WalksIn(next))
            mFxCaminar?.Stop();
    }

    private static bool WalksIn(int state) => state is LogicState.Idle or LogicBestiolaState.FindSafeZoneIdle
        or LogicBestiolaState.Escape or LogicBestiolaState.WalkToPosition or LogicBestiolaState.Chase
        or LogicBestiolaState.LineUp or LogicBestiolaState.LineUpFindPositionInRoom;

    private void EnterDeactivated()
    {
        StopPathfind();
        SetCollider(false);
        mFxBabes?.Stop();
        // However it went, the others may have its place.
        SetRoomToTrapToNull(false);
    }

    private StatePair UpdateWalkToPosition()
    {
        if (HasFinishedWalk())
        {
            SettleHere();
            return To(LogicState.Idle);
        }
        ProcessPathfindOrWait(false, true);
        return currentState;
    }

    private void EnterTransformToIdle()
    {
        ResetBabasVolumeFactor();
        if (IsLineUpState())
            SetTransformToIdleFromLineUpAnimation();
        else
            SetTransformToIdleAnimation();
    }

    private StatePair UpdateTransformToIdle()
    {
        if (!mSprite.IsAnimationDone())
            return currentState;
        var next = mHasToWalkToPositionAfterTransform ? LogicBestiolaState.WalkToPosition : LogicState.Idle;
        mHasToWalkToPositionAfterTransform = false;
        return To(next);
    }
}
