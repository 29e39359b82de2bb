using System.Numerics;

namespace NightShift.Game;

// What it does every frame whatever its state, the dangers that most states look out for, and the tables of contents.
public partial class LogicFurax
{
    private const float UsualBaseCorrection = -90;

    /// <summary>How a state meets gas, prey and menaces. The tests and their order are the same for all.</summary>
    /// <param name="CalmsBeforeGasDeath">It goes through the calm form into that death.</param>
    /// <param name="TransformsToAttack">It goes through the fierce form into an attack.</param>
    /// <param name="CalmsToDodge">The same as the first, before it runs from a ball or a breach.</param>
    /// <param name="BreathesTwice">Gas counts double here.</param>
    private readonly record struct Wariness(
        bool CalmsBeforeGasDeath, bool TransformsToAttack, bool CalmsToDodge = false, bool BreathesTwice = false,
        bool IgnoresShells = false, bool IgnoresUltor = false);

    // What this frame's searches have found.
    private bool mIsChoking;
    private bool mCanChase;
    private bool mHasDirectPath;
    private DoorGoal? mFoundGoal;

    private Wariness AtDoors => new(CalmsBeforeGasDeath: mStartsTransformed, TransformsToAttack: true);

    private Wariness AtDoorsBreathingTwice => AtDoors with { BreathesTwice = true };

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicFuraxState.Chase, LogicFuraxState.ChaseWaitingForOpenDoorIdle, LogicFuraxState.ChaseWaitingForOpenDoorWalk,
            LogicFuraxState.AttackVermisTail, LogicFuraxState.Attack, LogicFuraxState.Speak, LogicFuraxState.Die,
            LogicFuraxState.EscapeToShower, LogicFuraxState.Escape, LogicFuraxState.WaitingForSagitta,
            LogicFuraxState.ChaseOpenDoorWithTerminalActivate, LogicFuraxState.InsideVoid, LogicFuraxState.WalkToPosition,
            LogicFuraxState.Transform, LogicFuraxState.UnTransform, LogicFuraxState.Stop, LogicFuraxState.GuardUntilDirectPath,
            LogicFuraxState.DieByParvus, LogicFuraxState.DieByFlame, LogicFuraxState.DieByGas, LogicFuraxState.DieByBabas,
            LogicFuraxState.DieByVoid, LogicFuraxState.GoToWaitingSagittaNode, LogicFuraxState.InsideShip,
            LogicFuraxState.InsideWaterTongue, LogicFuraxState.WaterTongueEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mGameManager.IsResetLevelCutsceneFrames())
            return currentState;
        var isDead = IsDead();
        RestoreDroolVolumeOffScreen();
        UpdateThinking(isDead);
        mIsChoking = HasToDieByGas();
        UpdateProtectedSagittas();
        UpdateBabasAnimation();
        UpdateHasToAmbush();
        UpdateSearches(isDead);
        if (ChangeOfFormDue() is { } change)
            return change;
        if (!isDead)
        {
            UpdatePreyIcon();
            UpdateVictoryIcon();
        }

        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicFuraxState.Chase => UpdateChase(),
            LogicFuraxState.Attack => UpdateAttack(),
            LogicFuraxState.Transform => UpdateTransform(),
            LogicFuraxState.UnTransform => UpdateUnTransform(),
            LogicFuraxState.ChaseWaitingForOpenDoorIdle => UpdateWaitingAtDoor(),
            LogicFuraxState.ChaseWaitingForOpenDoorWalk => UpdateWalkToDoor(),
            LogicFuraxState.ChaseOpenDoorWithTerminalActivate => UpdateAtTerminal(),
            LogicFuraxState.Speak => UpdateSpeak(),
            LogicFuraxState.Escape => UpdateEscape(),
            LogicFuraxState.EscapeToShower => UpdateEscapeToShower(),
            LogicFuraxState.AttackVermisTail => UpdateWormBite(),
            LogicFuraxState.WaitingForSagitta => UpdateHammering(),
            LogicFuraxState.GoToWaitingSagittaNode => UpdateWatchingShell(),
            LogicFuraxState.WalkToPosition => UpdateScriptedWalk(),
            LogicFuraxState.Stop => UpdateStop(),
            LogicFuraxState.GuardUntilDirectPath => UpdateGuard(),
            LogicFuraxState.InsideVoid or LogicFuraxState.DieByVoid => UpdateAdrift(),
            LogicFuraxState.InsideWaterTongue => UpdateInStream(),
            LogicFuraxState.DieByParvus => UpdateDieByParvus(),
            LogicFuraxState.DieByGas => UpdateDieByGas(),
            LogicFuraxState.Die => Deactivated,
            LogicFuraxState.DieByFlame or LogicFuraxState.DieByBabas or LogicFuraxState.InsideShip
                or LogicFuraxState.WaterTongueEnd => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        LeaveFor(newState.mainState);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicFuraxState.Chase: EnterChase(); break;
            case LogicFuraxState.Attack: EnterAttack(); break;
            case LogicFuraxState.Transform: EnterTransform(); break;
            case LogicFuraxState.UnTransform: EnterUnTransform(); break;
            case LogicFuraxState.ChaseWaitingForOpenDoorIdle: EnterWaitingAtDoor(); break;
            case LogicFuraxState.ChaseWaitingForOpenDoorWalk: EnterWalkToDoor(); break;
            case LogicFuraxState.ChaseOpenDoorWithTerminalActivate: EnterAtTerminal(); break;
            case LogicFuraxState.Speak: EnterSpeak(); break;
            case LogicFuraxState.Escape: EnterEscape(); break;
            case LogicFuraxState.EscapeToShower: EnterEscapeToShower(); break;
            case LogicFuraxState.AttackVermisTail: EnterWormBite(); break;
            case LogicFuraxState.WaitingForSagitta: EnterHammering(); break;
            case LogicFuraxState.GoToWaitingSagittaNode: EnterWatchingShell(); break;
            case LogicFuraxState.WalkToPosition: SetWalkAnimation(); break;
            case LogicFuraxState.Stop: SetIdleAnimation(); break;
            case LogicFuraxState.GuardUntilDirectPath: EnterGuard(); break;
            case LogicFuraxState.InsideVoid: EnterAdrift(); break;
            case LogicFuraxState.InsideWaterTongue: EnterStream(); break;
            case LogicFuraxState.Die: DieCommon(); break;
            case LogicFuraxState.DieByParvus: EnterDieByParvus(); break;
            case LogicFuraxState.DieByFlame: EnterDieByFlame(); break;
            case LogicFuraxState.DieByGas: EnterDieByGas(); break;
            case LogicFuraxState.DieByBabas: EnterDieByBabas(); break;
            case LogicFuraxState.DieByVoid: EnterDieByVoid(); break;
        }
    }

    /// <summary>Undoes what the state being left has done to the body, and drops what does not outlast it.</summary>
    private void LeaveFor(int next)
    {
        if (next != LogicState.Deactivated)
        {
            // Out in space there is no tile to take a depth from.
            SetGraphicsPositionParams(UsualBaseCorrection, mGraphicsPositionParamsZ, aHasToUpdate: !mKillByVoid);
            if (!mHasSetParent && mPhysicsComponent?.IsEnabled() == false)
                EnablePhysics();
        }
        if (!mHasSetParent)
            mSprite.Transform.LocalPosition = Vector3.Zero;
        if (State is LogicFuraxState.Chase or LogicFuraxState.InsideWaterTongue)
            SetSpeedFactor(mSpeed);
        if (State == LogicFuraxState.InsideWaterTongue)
            StopPathfind();
        if (State == LogicFuraxState.AttackVermisTail)
            RestoreToOriginalLayer();
        if (IsDeathState(next))
        {
            LeaveDoorTable();
            ReleaseVermisTailTile();
        }
        mCurrentTimeBeforeGoToDoorWalk = 0;
        mNotAllowedVentilation = null;
        mIsDoingWalkToPosition &= next
            is LogicFuraxState.WalkToPosition or LogicFuraxState.Transform or LogicFuraxState.UnTransform or LogicFuraxState.Stop;
        mHasToEscapeFromUltorThroughBrokenDoor &= next == LogicFuraxState.Escape;
        if (next != LogicFuraxState.ChaseWaitingForOpenDoorWalk && State != LogicFuraxState.Attack)
            mHasToDoThinkAnimation = 0;
        LetGoOfTerminal();
        LetGoOfUnharmedVictim(ref mLogicInGameAttacked, mHasCreatedDieBaba);
    }

    private void UpdateSearches(bool isDead)
    {
        if (mDieBabas != null && mDieBabas.HasDoneKillEnd())
            mDieBabas = null;
        mCanChase = false;
        mFoundGoal = null;
        if (!isDead && !mIsDoingWalkToPosition && mDieBabas == null)
        {
            UpdateHasToResetSearchTarget();
            UpdateHasToResetSearchDoor();
            mCanChase = CanChaseTarget();
            if (mCurrentTargetWithPath != null && NeedsDoor && !mCurrentTargetWithPath.IsDead())
                mFoundGoal = CanMoveToClosestDoor(mCurrentTargetWithPath);
        }
        mHasDirectPath = !isDead && HasDirectPathToTarget();
    }

    /// <summary>The first that holds decides. The later tests are then not made, and their searches stand still.</summary>
    private StatePair? Interruption(in Wariness wariness)
    {
        if (wariness.BreathesTwice ? HasToDieByGas() : mIsChoking)
            return wariness.CalmsBeforeGasDeath ? UnTransformInto(LogicFuraxState.DieByGas) : To(LogicFuraxState.DieByGas);
        if (AttackDue(wariness.IgnoresShells) is { } attack)
            return GetTransformStateIfNeeded(wariness.TransformsToAttack, attack);
        if (HasToEscapeFromSagitta())
            return GetUnTransformStateIfNeeded(wariness.CalmsToDodge, LogicFuraxState.Escape);
        if ((mEscapeFromGasOverVermisAndUltor && HasToEscapeFromGas())
            || HasToEscapeFromVermis()
            || (!wariness.IgnoresUltor && HasToEscapeFromUltor())
            || (!mEscapeFromGasOverVermisAndUltor && HasToEscapeFromGas()))
        {
            return GetUnTransformStateIfNeeded(mStateBeforeIdleWasTransformed, LogicFuraxState.Escape);
        }
        return HasToEscapeFromVoidTile() ? GetUnTransformStateIfNeeded(wariness.CalmsToDodge, LogicFuraxState.Escape) : null;
    }

    /// <summary>The state in which to go for what it touches.</summary>
    private int? AttackDue(bool ignoresShells = false)
    {
        if (HasCollidedWithBlockedVermisTailAndIsCoordinated())
            return LogicFuraxState.AttackVermisTail;
        if (HasCollidedWithTarget())
            return LogicFuraxState.Attack;
        if (ignoresShells || HasCollidedWithSagitta() is not { } sagitta)
            return null;
        return sagitta.IsProtected() ? LogicFuraxState.WaitingForSagitta : LogicFuraxState.Attack;
    }
}
