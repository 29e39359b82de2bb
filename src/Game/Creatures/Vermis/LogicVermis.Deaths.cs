using NightShift.Engine;

namespace NightShift.Game;

// The ways a worm dies. Most end in a chain of bursts that runs along its body.
public partial class LogicVermis
{
    public int mShotsToDie = 3;
    public int mFuraxAttacksToDie = 10;

    /// <summary>Seconds from one burst of the chain to the next.</summary>
    public float mDieByMultiExplosionStartTimeIncr = 0.5f;

    private bool mIsDead;
    private int mCurrentShots;
    private int mCurrentFuraxAttacks;
    private float mDieByParvusTime;
    private LogicInGame? mUltorWhoKilledMe;
    private LogicInGame? mSoldierWhoKilledMe;

    /// <summary>The piece that bursts next, for the guard to aim at.</summary>
    private LogicInGame? mSoldierShotTarget;

    public override bool IsDead() => mIsDead || mPiece.mDoingKillByVoidInsideShip || !IsEnabled() || State
        is LogicState.Deactivated or LogicVermisState.Die or LogicVermisState.DieByParvus
        or (>= LogicVermisState.DieByMultiExplosionEnd and <= LogicVermisState.DieByAranea);

    public override bool MultiExplosionStarted() => State == LogicVermisState.DieByMultiExplosionStart;

    /// <summary>It is still in the way.</summary>
    public bool BlocksClick() => MultiExplosionStarted() || !IsDead();

    private void ResetDeaths()
    {
        mIsDead = false;
        mCurrentShots = mShotsToDie;
        ResetFuraxAttacks();
        mNumberOfTilesWalked = 0;
        mLastTile = GetCurrentTile();
    }

    public void DieCommon(StatePair aNewState)
    {
        if (mIsGiantVermis)
            SetToNormalLayer();
        mFxWalk.Stop();
        mFxLove?.Stop();
        EndCurrentVermisTilesBlockedForClickAndWalk();
        if (aNewState.mainState != LogicVermisState.DieByMultiExplosionStart)
            mPiece.MoveToAuxLayer();
        mPiece.HideEffects();
    }

    public override void KillMe()
    {
        if (mIsDead || State is LogicState.Deactivated or LogicVermisState.Die || !IsEnabled())
            return;
        mIsDead = true;
        SetNewState(To(LogicVermisState.Die));
    }

    private void EnterDie()
    {
        DieCommon(To(LogicVermisState.Die));
        if (State != LogicVermisState.InsideVoid)
        {
            PauseVermisAndTails();
            foreach (var tail in mVermisTails)
                tail.KillMe();
        }
        mPiece.MoveToAuxLayer();
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        KillMe();
    }

    public override bool HasToDieBySoldier() => mCurrentShots < 1;

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        base.OnShotBySoldier(aCollision);
        mCurrentShots--;
    }

    /// <summary>True for the bite that finishes it.</summary>
    public bool TakeFuraxAttack(LogicInGame aFurax) => mCurrentFuraxAttacks-- == 1;

    public void ResetFuraxAttacks()
    {
        mCurrentFuraxAttacks = mFuraxAttacksToDie;
        foreach (var tail in mVermisTails)
            tail.RestoreToOriginalLayer();
    }

    public LogicInGame? GetCurrentMultiExplosion() => mSoldierShotTarget;

    public void SetSoldierShotTarget(LogicInGame? aTarget) => mSoldierShotTarget = aTarget;

    public LogicInGame? GetSoldierWhoKilledMe() => mSoldierWhoKilledMe;

    public void SetSoldierWhoKilledMe(LogicInGame? aSoldier) => mSoldierWhoKilledMe = aSoldier;

    public LogicInGame? GetUltorWhoKilledMe() => mUltorWhoKilledMe;

    public void SetUltorWhoKilledMe(LogicInGame? aUltor) => mUltorWhoKilledMe = aUltor;

    internal void RecordKiller(LogicInGame killer)
    {
        mUltorWhoKilledMe = killer.mType == InGameType.Ultor ? killer : null;
        mSoldierWhoKilledMe = killer.mType == InGameType.Soldier ? killer : null;
    }

    public override void StartKillByMultiExplosion() => KillByMultiExplosion(mPath, this);

    /// <summary>Bursts from the head back. A sniffer or a swarm gets the body added to its path, to follow the bursts.</summary>
    public void KillByMultiExplosion(KM_Path? aPathToAddTiles, LogicInGame aWhoKilledMe)
    {
        RecordKiller(aWhoKilledMe);
        mHasToKillOnceBlocked = false;
        mNumberOfTilesWalked = 0;
        if (aPathToAddTiles is not null && aWhoKilledMe.mType is InGameType.Ultor or InGameType.Parvus)
        {
            foreach (var tail in mVermisTails)
            {
                if (tail.GetCurrentTile() is { } tile && !aPathToAddTiles.GetTilesPath().Contains(tile))
                    aPathToAddTiles.AddTileAtTheEnd(tile);
            }
        }
        var (time, step) = aWhoKilledMe.mType == InGameType.BestiolaTrap
            ? (0, 0)
            : (LogicUltor.VermisHitTime, mDieByMultiExplosionStartTimeIncr);
        StartDieByMultiExplosionStartState(time);
        ExplodeTailsFrom(0, time, step);
    }

    /// <summary>That segment bursts a step after the given time, and each behind it a step later.</summary>
    internal void ExplodeTailsFrom(int first, float time, float step)
    {
        for (var i = first; i < mVermisTails.Count; i++)
        {
            mVermisTails[i].StartDieByMultiExplosionStartState(time += step);
            if (IsLastToExplode(mVermisTails[i]))
                return;
        }
    }

    public void StartDieByMultiExplosionStartState(float aTimeUntilExplode)
    {
        mPiece.mTimeUntilDieByMultiExplosionStartExplode = aTimeUntilExplode;
        mSoldierShotTarget = this;
        SetNewState(To(LogicVermisState.DieByMultiExplosionStart));
    }

    private void EnterDieByMultiExplosionStart()
    {
        DieCommon(To(LogicVermisState.DieByMultiExplosionStart));
        PauseVermisAndTails();
        mPiece.mCurrentTimeUntilDieByMultiExplosionStartExplode = 0;
    }

    private StatePair UpdateDieByMultiExplosionStart()
    {
        mPiece.CountDownToBurst(this);
        return currentState;
    }

    /// <summary>The killer strikes at each piece just before it bursts, as long as he lives.</summary>
    internal void LetKillerStrike(LogicInGame piece)
    {
        var hit = To(LogicUltor.LogicUltorState.HitVermis);
        if (mUltorWhoKilledMe != null && !mUltorWhoKilledMe.IsDead() && mUltorWhoKilledMe.GetCurrentState() != hit)
            mUltorWhoKilledMe.SetNewState(hit);
        var shot = To(LogicSoldier.LogicSoldierState.ContinueVermisKillShot);
        if (mSoldierWhoKilledMe == null || mSoldierWhoKilledMe.GetCurrentState() == shot)
            return;
        mSoldierShotTarget = piece;
        if (!mSoldierWhoKilledMe.IsDead())
            mSoldierWhoKilledMe.SetNewState(shot);
    }

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) { }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation) =>
        SetNewState(To(LogicVermisState.DieByMultiExplosionEnd));

    private void EnterDieByMultiExplosionEnd()
    {
        if (mIsFinalBoss)
            ReleaseDoor();
        mPiece.Vanish();
        StopShowingLife();
        mSpriteOver.Disable();
    }

    // The segments hang below the head and would go with it.
    private StatePair UpdateDieByMultiExplosionEnd()
    {
        if (mIsFinalBoss)
            return WaitForBossBody();
        if (mVermisTails.Exists(static tail => tail.MultiExplosionStarted()))
            return currentState;
        DisableTails();
        return Deactivated;
    }

    private void DisableTails()
    {
        foreach (var tail in mVermisTails)
            tail.Disable();
    }

    public override void KillByParvus()
    {
        if (!IsDead())
            SetNewState(To(LogicVermisState.DieByParvus));
    }

    private void EnterDieByParvus()
    {
        DieCommon(To(LogicVermisState.DieByParvus));
        // Dead from here on, or each segment would kill it again.
        currentState = To(LogicVermisState.DieByParvus);
        mDieByParvusTime = LogicParvus.mAttackTimeStatic;
        foreach (var tail in mVermisTails)
            tail.KillByParvus();
        SetBlockOnceReached(true, VermisBlockedReason.DieByParvus);
    }

    private StatePair UpdateDieByParvus()
    {
        mDieByParvusTime -= Time.Delta;
        return mDieByParvusTime <= 0 ? Deactivated : currentState;
    }

    /// <summary>Fire on any piece burns the whole worm, and the one it has fused with.</summary>
    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        if (IsDead())
            return;
        foreach (var tail in mVermisTails)
            LogicFlame.CreateDieFlame(tail, tail);
        LogicFlame.CreateDieFlame(this, this);
        // Even where no flame was to be had: the partner will pass the fire back.
        KillByFlame();
        if (mVermisToFusionWith != null)
            mVermisToFusionWith.OnInsideFlames();
    }

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => KillByFlame();

    public override void KillByFlame()
    {
        if (!IsDead())
            SetNewState(To(LogicVermisState.DieByFlame));
    }

    private void EnterDieByFlame()
    {
        mFxDieByFlame?.Play();
        foreach (var tail in mVermisTails)
            tail.KillByFlame();
        PauseVermisAndTails();
        DieCommon(To(LogicVermisState.DieByFlame));
    }

    public override void OnBestiolaTrapStart(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrapStart(aTrap, aCollision);
        SetNewState(To(LogicVermisState.DieByBestiolaTrap));
    }

    private void EnterDieByBestiolaTrap()
    {
        DieCommon(To(LogicVermisState.DieByBestiolaTrap));
        PauseVermisAndTails();
    }

    public override void OnBestiolaTrap(LogicBestiolaTrap aTrap, CollisionInfo? aCollision)
    {
        base.OnBestiolaTrap(aTrap, aCollision);
        KillByMultiExplosion(mPath, aTrap);
    }

    public override void KillByAranea() => SetNewState(To(LogicVermisState.DieByAranea));

    private void EnterDieByAranea()
    {
        DieCommon(To(LogicVermisState.DieByAranea));
        mPiece.Splatter();
        StopShowingLife();
        mSpriteOver.Disable();
    }
}
