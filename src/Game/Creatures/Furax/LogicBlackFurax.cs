using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Senior Sales. It hunts like the others but is above terminals: it leaps at prey in a line, swims, and breaks a door that
/// holds back water. In its own states none of the plain rules run.
/// </summary>
public partial class LogicBlackFurax : LogicFurax
{
    public sealed class LogicBlackFuraxState : LogicFuraxState
    {
        public const int JumpStart = 101;
        public const int Jump = 102;
        public const int JumpEnd = 103;
        public const int Shocked = 104;
        public const int Stunned = 105;

        /// <summary>It shows off for a script.</summary>
        public const int DoAttackAnimation = 106;

        public const int CelebrateKillVavove = 108;
    }

    /// <summary>Share of the time between two blows after which one lands.</summary>
    private const float ShareOfSwing = 0.2f;

    // Its speed by the frame of its walk: it pushes off, and glides.
    private static readonly float[] sPaceUpDown = [0.75f, 0.75f, 1.25f, 1.25f, 0.75f, 0.75f, 1.25f, 1.25f, 1];
    private static readonly float[] sPaceSideways = [1.25f, 0.75f, 0.75f, 1, 1.25f, 1.25f, 0.75f, 0.75f, 1.25f];

    /// <summary>In multiples of the intern's on land.</summary>
    public float mWaterSpeed = 2;

    /// <summary>Seconds between two blows at a door.</summary>
    public float mTimeAttack = 1;

    /// <summary>Seconds that it sees stars after a wall, and after a shock.</summary>
    public float _timeStun = 1.25f, _timeStunAfterShock = 5.75f;

    public float mSpriteScaleFactor = 1.5f;

    private AudioComponent? _fxJump, _fxSwim, _fxShock, _fxStun, _fxHitDoor;
    private float mTimer;
    private LogicDoor? mDoorObstacle;
    private bool mDoHitDoor;
    private bool mDoingBreakDoorAnimation;
    private bool mHasToCelebrateKillVavove;

    public override void Initialize()
    {
        base.Initialize();
        mIsBlackFurax = true;
        (_fxJump, _fxSwim, _fxShock) = (FindSound("FxJump"), FindSound("FxSwim"), FindSound("FxShock"));
        (_fxStun, _fxHitDoor) = (FindSound("FxStun"), FindSound("FxHitDoor"));
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasToSetStunnedAnimation = mHasToCelebrateKillVavove = false;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mSprite.SetSize(mSpriteScaleFactor * mSprite.GetCurrentAnimation() switch
        {
            "InsideWaterTongue" => new Vector2(212.78195f, 206.76691f),
            "Water_WalkDown" or "Water_WalkUp" => new Vector2(130.82706f, 201.50375f),
            "Water_WalkX" => new Vector2(235.33833f, 190.22556f),
            "Shocked" => new Vector2(216.54135f, 298.49622f),
            _ => new Vector2(212.78195f, 190.22556f),
        });
    }

    public bool IsShockedOrStunned() => State is LogicBlackFuraxState.Shocked or LogicBlackFuraxState.Stunned;

    public override void Force3Thinks() => mHasToCelebrateKillVavove |= !IsDead();

    public override void PlayTransform() => SetStateIfAlive(LogicBlackFuraxState.DoAttackAnimation);

    public override void Cridar() => SetStateIfAlive(LogicBlackFuraxState.DoAttackAnimation);

    public override void ForceAttack(LogicInGame aLogicInGame)
    {
        // Whoever touches it says so in every frame, and the blow must have time to fall.
        if (State == LogicFuraxState.Attack && aLogicInGame == mPreyTouched)
            return;
        mPreyTouched = aLogicInGame;
        SetStateIfAlive(LogicFuraxState.Attack);
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        SetSpeedFactor(mWaterSpeed);
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        SetSpeedFactor(mSpeed);
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        SetOwnSpeed();
        if (HasCollidedWithTarget())
            SetStateIfAlive(LogicFuraxState.Attack);
    }

    public override void OnInsidePinchos(LogicPincho aPincho)
    {
        if (!IsDead())
            LogicBabas.CreateDieBaba(this, this);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicBlackFuraxState.JumpStart, LogicBlackFuraxState.Jump, LogicBlackFuraxState.JumpEnd, LogicBlackFuraxState.Shocked,
            LogicBlackFuraxState.Stunned, LogicBlackFuraxState.DoAttackAnimation, LogicBlackFuraxState.CelebrateKillVavove);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        LeaveWetTrail();
        if (mHasToCelebrateKillVavove && !IsDead())
        {
            mHasToCelebrateKillVavove = false;
            return To(LogicBlackFuraxState.CelebrateKillVavove);
        }
        if (State is LogicFuraxState.InsideWaterTongue or LogicFuraxState.WaterTongueEnd && HasCollidedWithTarget())
        {
            SetOwnSpeed();
            return To(LogicFuraxState.Attack);
        }
        var plain = IsOwnState(State) ? currentState : base.UpdateState(ref rHasToForceNewState);
        if (IsInsideWater())
            SetSpeedFactor(mWaterSpeed);
        if (!IsDead() && IsInShockedWater() && !mIsInsideWaterTongue && State != LogicFuraxState.WaterTongueEnd)
            return To(LogicBlackFuraxState.Shocked);
        if (State == LogicFuraxState.ChaseWaitingForOpenDoorIdle)
            BatterDoor();

        return State switch
        {
            LogicFuraxState.Chase when CanJump() && !mSprite.IsDoingTurnAnimation() => To(LogicBlackFuraxState.JumpStart),
            LogicBlackFuraxState.JumpStart => UpdateCrouch(),
            LogicBlackFuraxState.Jump => UpdateLeap(),
            LogicBlackFuraxState.JumpEnd => UpdateLanding(),
            LogicBlackFuraxState.Shocked when !IsInShockedWater() => To(LogicBlackFuraxState.Stunned),
            LogicBlackFuraxState.Stunned => UpdateStunned(),
            LogicBlackFuraxState.DoAttackAnimation when mSprite.IsAnimationDone() => To(LogicFuraxState.Stop),
            _ => plain,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        OwnPath.EndIgnoreCheckAdvanteNextNode();
        mDoHitDoor = mDoingBreakDoorAnimation = false;
        _fxShock?.Stop();
        StopFootsteps();
        if (!IsOwnState(newState.mainState))
            base.ChangeState(newState);
        ShiftSprite(Vector3.Zero);
        switch (newState.mainState)
        {
            case LogicFuraxState.ChaseWaitingForOpenDoorIdle: EnterWaitingAtDam(); break;
            case LogicBlackFuraxState.JumpStart: EnterCrouch(); break;
            case LogicBlackFuraxState.Jump: EnterLeap(); break;
            case LogicBlackFuraxState.JumpEnd: EnterLanding(); break;
            case LogicBlackFuraxState.Shocked: EnterShocked(); break;
            case LogicBlackFuraxState.Stunned: EnterStunned(); break;
            case LogicBlackFuraxState.DoAttackAnimation: EnterShowingOff(); break;
            case LogicBlackFuraxState.CelebrateKillVavove: EnterCelebration(); break;
        }
    }

    protected override void SetThinkingAnimationReal() => mSprite.SetAnimation("AttackUp");

    protected override void SetIdleAnimation()
    {
        StopFootsteps();
        if (!mDoingBreakDoorAnimation)
            base.SetIdleAnimation();
    }

    protected override void SetWalkAnimation()
    {
        if (IsInsideWater())
        {
            mFxWalk?.Stop();
            _fxSwim?.Play();
            Show("Water_Walk");
            return;
        }
        _fxSwim?.Stop();
        PlayFxWalk();
        ShowTurning("Walk");
    }

    protected override void SetChaseSpeed()
    {
        var (animation, frame) = (mSprite.GetCurrentAnimation(), mSprite.GetCurrentFrame());
        if (animation is "WalkDown" or "WalkUp")
            SetSpeedFactor(mSpeed * sPaceUpDown[Math.Min(frame, sPaceUpDown.Length - 1)]);
        else if (animation == "WalkX" && frame < sPaceSideways.Length)
            SetSpeedFactor(mSpeed * sPaceSideways[frame]);
    }

    protected override void ClonePathUnlessNonValidState(KM_Path aPathToClone)
    {
        if (!IsOwnState(State))
            base.ClonePathUnlessNonValidState(aPathToClone);
    }

    protected override bool IsValidTerminal(LogicTerminal? aTerminal, LogicDoorBase? aTerminalDoor) => false;

    private static bool IsOwnState(int state) => state >= LogicBlackFuraxState.JumpStart;

    private void SetOwnSpeed() => SetSpeedFactor(IsInsideWater() ? mWaterSpeed : mSpeed);

    private void StopFootsteps()
    {
        _fxSwim?.Stop();
        mFxWalk?.Stop();
    }

    private void EnterWaitingAtDam()
    {
        mDoorObstacle = mDoorReal as LogicDoor;
        mTimer = 0;
    }

    private void BatterDoor()
    {
        if (mDoorObstacle == null)
        {
            mDoorObstacle = mTileZoneController.GetDoor(mTilemapModule.GetTile(GetCurrentTile(), GetOrientation8())) as LogicDoor;
            return;
        }
        if (mDoorObstacle.HasPressureDifference())
        {
            mTimer += Time.Delta;
            if (mDoHitDoor && mTimer >= ShareOfSwing * mTimeAttack)
                Hit(mDoorObstacle);
            if (mTimer >= mTimeAttack)
                SwingAtDoor();
        }
        if (!mSprite.IsAnimationDone())
            return;
        mDoingBreakDoorAnimation = false;
        SetIdleAnimation();
    }

    private void SwingAtDoor()
    {
        mDoingBreakDoorAnimation = mDoHitDoor = true;
        mTimer = 0;
        mSprite.ForceEndAnimation();
        SetAttackAnimation();
    }

    private void Hit(LogicDoor door)
    {
        OnHit(door.GetPosition());
        mDoHitDoor = false;
        door.HitBlackFurax();
        door.mPiezasRotasPuerta?.ThrowPiezasRotas((door.GetPosition() - GetPosition()).ToVector2().NormalizedOrZero().ToVector3());
        door.mPiezasRotasPuerta?.SetUnderWater(door.IsInsideWater());
    }

    private void OnHit(Vector3 aPositionForBounceEffect)
    {
        mGameManager.ForceHudEffect();
        CreateBounceAhead(new Vector2(66, 44), aPositionForBounceEffect);
        _fxHitDoor?.Play();
    }

    private void EnterShocked()
    {
        mHasToSetStunnedAnimation = false;
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        _fxShock?.Play();
        mFxDie?.Play();
        mSprite.SetAnimation("Shocked");
    }

    private void EnterStunned()
    {
        mTimer = State == LogicBlackFuraxState.Shocked ? _timeStunAfterShock : _timeStun;
        _fxStun?.Play();
        mSprite.SetAnimation("Stunned");
    }

    private StatePair UpdateStunned()
    {
        if (mSprite.GetCurrentAnimation() == "Stunned")
        {
            mTimer -= Time.Delta;
            if (mTimer <= 0)
                ComeRound();
            return currentState;
        }
        if (!mSprite.IsAnimationDone())
            return currentState;
        SetSpeedFactor(mSpeed);
        return StandFacingDown();
    }

    private void ComeRound()
    {
        mSprite.SetAnimation("AttackDown");
        PlayRandomRugido();
        _fxStun?.Stop();
    }

    private StatePair StandFacingDown()
    {
        ForceLookAtDown();
        return To(LogicState.Idle);
    }

    private void EnterShowingOff()
    {
        PlayRandomRugido();
        SetAttackAnimation();
    }

    private void EnterCelebration()
    {
        PlayFxAttack();
        mSprite.SetAnimation("AttackDown");
    }
}
