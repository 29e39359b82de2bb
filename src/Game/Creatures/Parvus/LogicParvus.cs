using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The Temps: a swarm that jumps at any prey it sees and eats it. Calm, it leaves the intern alone and rides along when he
/// walks into it; excited, it kills him. Its mood is kept apart from its state.
/// </summary>
public partial class LogicParvus : LogicCreature
{
    public sealed class LogicParvusState : LogicState
    {
        public const int Excited = 3;
        public const int Jump = 4;
        public const int Attack = 5;
        public const int VavoveHasBugs = 6;
        public const int Disperse = 7;
        public const int Die = 8;
        public const int InsideVoid = 9;
        public const int VavoveKilledByBugs = 10;
        public const int AbortJump = 12;
        public const int Pulsar = 13;
        public const int AttackVermis = 14;
        public const int AttackSagitta = 15;
        public const int DieByVoid = 16;
    }

    public enum BugsExcitement { Idle, Excited }

    public static readonly List<LogicParvus> AllBugs = [];
    public static readonly Dictionary<LogicParvus, Tile> sBugsTile = [];
    public static readonly TileTable<LogicParvus> sTilesBug = [];
    public static readonly TileClaims<LogicParvus> sClaims = new(sTilesBug, sBugsTile);

    /// <summary>Seconds that it stays stunned, scattered, and excited after the last cause.</summary>
    public float mPulsarTime = 1, mDisperseTime = 5, mTimeToGoFromExcitedToExcited = 5;

    private BoxCollider mFuraxBlocker = null!;
    private BugsExcitement mBugsExcitement;
    private float mCurrentTime;
    private bool mHasBeenShot;
    private bool mIsInsideVoid;

    /// <summary>It has come onto this one's tile, and this one has not yet noticed.</summary>
    private LogicParvus? mCollidedSwarm;

    protected override string LogPrefix => "[ LOGIC PARVUS ]";

    private bool IsInExcitedMood => mBugsExcitement == BugsExcitement.Excited;

    public static void UpdateAllBugsTileDictionary()
    {
        foreach (var swarm in AllBugs)
        {
            if (!swarm.IsEnabled() || swarm.GetCurrentTile() is not { } tile)
            {
                sClaims.Release(swarm);
            }
            else if (tile != sClaims.TileOf(swarm))
            {
                sClaims.OtherOn(tile, swarm)?.SetHasCollidedWithAnotherSwarm(swarm);
                sClaims.StandOn(swarm, tile);
            }
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        mFuraxBlocker = Part<BoxCollider>("FuraxBlocker");
        InitializeLooks();
        InitializeSounds();
        InitializeFlight();
        (mAttackTimeStatic, mAttackTimeSagittaStatic) = (mAttackTime, mAttackTimeSagitta);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        SwitchVibrationOff();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        AllBugs.Add(this);
    }

    public override void PreResetLevel()
    {
        // A script may start it anew while it kills him, and he stands there without control.
        mOwesKill &= !mGameManager.IsResetingLevel();
        base.PreResetLevel();
        StopBuzzing();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mDisperseBlocked = mHasToDeactivate = mIsInsideVoid = mHasBeenShot = mSkullHasBeenEnabled = false;
        mCollidedSwarm = null;
        mAraneaSkull = null;
        ResetFlight();
        ResetLooks();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mGameManager.HideSwarmHud();
        if (GetCurrentTile() is { } tile)
            sClaims.StandOn(this, tile);
        ForceSizeAndOffset();
    }

    public override void OnEndLevel()
    {
        mOwesKill = false;
        base.OnEndLevel();
    }

    public override bool IsDead() => !IsEnabled() || State is LogicParvusState.Die or LogicParvusState.DieByVoid;

    public bool IsInIdle() => State == LogicState.Idle;

    public bool IsExcited() => State == LogicParvusState.Excited || IsFrenzied || (State == LogicParvusState.Jump && Shows("AttackExcited"));

    public void Disperse() => SetStateIfAlive(LogicParvusState.Disperse);

    public void ForceIdle() => SetStateIfAlive(LogicState.Idle);

    public void SetHasCollidedWithAnotherSwarm(LogicParvus aOther) => mCollidedSwarm = aOther;

    /// <summary>It calms down, unless it rides or eats.</summary>
    public void OnPulsar()
    {
        if (State == LogicParvusState.Pulsar)
            mCurrentTime = 0;
        else if (State is LogicState.Idle or LogicParvusState.Excited or LogicParvusState.Jump or LogicParvusState.Disperse
            or LogicParvusState.InsideVoid or LogicParvusState.AbortJump || (State == LogicParvusState.Attack && !IsLiving(mAlienCollided)))
            SetNewState(To(LogicParvusState.Pulsar));
    }

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics) { }

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        base.OnShotBySoldier(aCollision);
        mHasBeenShot |= aCollision is null || aCollision.otherPhysics != mTriggerEnemyDetector;
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        SetStateUnlessGone(LogicParvusState.Die);
    }

    public override void KillByVoidEnd() { }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        mIsInsideVoid |= !IsDead();
        SetStateIfAlive(LogicParvusState.InsideVoid);
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        Log.Info(" ON OUTSIDE VOID ");
        mIsInsideVoid &= IsDead();
        SetStateIfAlive(LogicParvusState.Excited);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicParvusState.Excited, LogicParvusState.Jump, LogicParvusState.AbortJump, LogicParvusState.Attack,
            LogicParvusState.VavoveHasBugs, LogicParvusState.VavoveKilledByBugs, LogicParvusState.Disperse, LogicParvusState.Die,
            LogicParvusState.InsideVoid, LogicParvusState.Pulsar, LogicParvusState.DieByVoid, LogicParvusState.AttackVermis,
            LogicParvusState.AttackSagitta);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        UpdateGraphics();
        BringAlong(mTriggerEnemyDetector);
        if (IsDeactivated)
            return currentState;
        mFuraxBlocker.Transform.Position = GetBaseGraphicsWorldPosition2D().ToVector3();
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicParvusState.Excited => UpdateExcited(),
            LogicParvusState.Pulsar => UpdatePulsar(),
            LogicParvusState.Disperse => UpdateDisperse(),
            LogicParvusState.Jump => UpdateJump(),
            LogicParvusState.AbortJump => UpdateAbortJump(),
            LogicParvusState.Attack => UpdateAttack(),
            LogicParvusState.AttackVermis => UpdateAttackVermis(),
            LogicParvusState.AttackSagitta => UpdateAttackSagitta(),
            LogicParvusState.VavoveHasBugs => UpdateRiding(),
            LogicParvusState.VavoveKilledByBugs => UpdateKilling(),
            LogicParvusState.InsideVoid => UpdateAdrift(),
            LogicParvusState.Die => Deactivated,
            LogicParvusState.DieByVoid => currentState,
            _ => UnknownRule(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        var entered = newState.mainState;
        ChangeSounds(entered);
        RestoreLook(entered);
        mJumpFromVavove = false;
        if (entered != LogicParvusState.VavoveKilledByBugs)
            LeaveIntern();
        mFuraxBlocker.Enabled = true;
        switch (entered)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicParvusState.Excited: EnterExcited(); break;
            case LogicParvusState.Pulsar: EnterPulsar(); break;
            case LogicParvusState.Disperse: EnterDisperse(); break;
            case LogicParvusState.Jump: EnterJump(); break;
            case LogicParvusState.AbortJump: EnterAbortJump(); break;
            case LogicParvusState.Attack: EnterAttack(); break;
            case LogicParvusState.AttackVermis: EnterAttackVermis(); break;
            case LogicParvusState.AttackSagitta: EnterAttackSagitta(); break;
            case LogicParvusState.VavoveHasBugs: EnterRiding(); break;
            case LogicParvusState.VavoveKilledByBugs: EnterKilling(); break;
            case LogicParvusState.InsideVoid: EnterAdrift(); break;
            case LogicParvusState.Die: EnterDie(); break;
            case LogicParvusState.DieByVoid: break;
            default: UnknownState(newState); break;
        }
    }

    private StatePair UnknownRule()
    {
        LogUnknownState("[ LOGIC PARVUS TRIGGER ]", "UpdateState", State);
        return currentState;
    }

    private void Settle(BugsExcitement mood, string animation)
    {
        SetNextMaxRadiumNormal();
        SetAnimation(animation);
        mBugsExcitement = mood;
        mCurrentTime = 0;
    }

    private void EnterIdle()
    {
        Settle(BugsExcitement.Idle, "Idle");
        if (GetCurrentTile() is { } tile)
            CenterInTile(tile);
        if (mFxExcited?.IsPlaying() == true)
        {
            mFxNormal?.ResetFadeOutAfterTime();
            mFxExcited.ForceFadeOut();
        }
        mFxNormal?.Play();
    }

    private StatePair UpdateIdle()
    {
        if (TakeMeeting() is { } met)
            return met;
        if (CanJumpToTarget(aIgnoreVavove: true))
            return To(LogicParvusState.Jump);
        if (AttackTouchedPrey() is { } attack)
            return attack;
        var isProvoked = HasBeenOverExcited();
        if (TouchesIntern())
            return LandOnIntern(isProvoked);
        return isProvoked ? To(LogicParvusState.Excited) : Hover();
    }

    private void EnterExcited()
    {
        Settle(BugsExcitement.Excited, "IdleExcited");
        BuzzExcited();
        mFxNormal?.ResetFadeOutAfterTime();
    }

    private StatePair UpdateExcited()
    {
        if ((TakeMeeting() ?? AttackTouchedPrey()) is { } next)
            return next;
        if (TouchesIntern())
            return LandOnIntern(kills: true);
        if (CanJumpToTarget(aIgnoreVavove: false))
            return To(LogicParvusState.Jump);
        if (HasBeenOverExcited())
            mCurrentTime = 0;
        else if (HasWaited(mTimeToGoFromExcitedToExcited))
            return To(LogicState.Idle);
        return Hover();
    }

    private void EnterPulsar()
    {
        Settle(BugsExcitement.Idle, "Idle");
        mFxNormal?.Play();
        mFxExcited?.ForceFadeOut();
    }

    private StatePair UpdatePulsar()
    {
        if ((TakeMeeting() ?? AttackTouchedPrey()) is { } next)
            return next;
        if (TouchesIntern())
            return LandOnIntern(kills: false);
        return HasWaited(mPulsarTime) ? To(LogicState.Idle) : Hover();
    }

    private void EnterDisperse()
    {
        Settle(BugsExcitement.Idle, "Disperse");
        PlaceOn(GraphicsZ.ASSETS_CASCO_2, Correction, Correction);
        (mTargetOffset, mTargetSize) = (RaisedOffset, DispersedSize);
        mFuraxBlocker.Enabled = mHasBeenShot = false;
        BuzzOnScreen();
        mFxOnScreen?.ForceFadeOut();
        mFxExcited?.ForceFadedOut();
        mFxNormal?.ForceFadedOut();
    }

    private StatePair UpdateDisperse()
    {
        if (CanJumpToTarget(aIgnoreVavove: true))
            return To(LogicParvusState.Jump);
        return AttackTouchedPrey() ?? (HasWaited(mDisperseTime) ? To(LogicState.Idle) : currentState);
    }

    private void EnterAdrift()
    {
        PlaceOverSkull();
        StartFrenzy();
        mTargetOffset = RaisedOffset;
        mFuraxBlocker.Enabled = false;
        BuzzExcited();
    }

    private StatePair UpdateAdrift()
    {
        UpdateInsideVoid();
        if (IsDeactivated)
            return currentState;
        return TakeMeeting() == Deactivated ? To(LogicParvusState.Die) : AttackTouchedPrey() ?? currentState;
    }

    private void EnterDie()
    {
        SetNextMaxRadiumNormal();
        mBugsExcitement = BugsExcitement.Idle;
        FadeOutBuzzes();
    }

    private void EnterDeactivated()
    {
        EnterDie();
        mFxOnScreen?.Stop();
        mFuraxBlocker.Enabled = false;
    }

    private bool HasWaited(float seconds) => (mCurrentTime += Time.Delta) >= seconds;

    /// <summary>It merges into a living swarm that has come onto its tile, and a dead one excites it. Asking uses the meeting up.</summary>
    private StatePair? TakeMeeting()
    {
        var other = mCollidedSwarm;
        mCollidedSwarm = null;
        return other == null ? null : other.IsDead() ? To(LogicParvusState.Excited) : Deactivated;
    }

    /// <summary>Asking uses a shot up.</summary>
    private bool HasBeenOverExcited()
    {
        var (wasShot, tile) = (mHasBeenShot, GetCurrentTile());
        mHasBeenShot = false;
        return wasShot || TileZonesController.GetInstance().IsActivatedShowerTile(tile)
            || LogicGas.sGasInstances.At(tile)?.IsEndingFireOrGas() == false
            || LogicFlame.sFlameInstances.At(tile)?.IsEndingFireOrGas() == false;
    }
}
