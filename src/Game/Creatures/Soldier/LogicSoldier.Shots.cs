/*
 * Turns a sighted target into shots through pairs of states, one that aims and one that fires.
 * TakeAim picks the pair: StartShot and Shot on the spot, StartShotAndChase and ShotAndChase on
 * the run. Each aiming state fixes its target in mTargetToShotAtStart and gives up when that
 * target is lost or changes. While he fires, FiresAt runs before CheckKillTarget, and only then is
 * the end of the animation tested, so that its last frame still counts. UpdateVermisKillShot goes
 * on firing at the pieces of a bursting worm.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Aiming and firing: on the spot at creatures, on the run at the intern.
public partial class LogicSoldier
{
    /// <summary>Seconds that he aims.</summary>
    public float mStartShotTime = 0.5f;

    /// <summary>The frames at which he fires, standing and on the run.</summary>
    public int mShotFrame, mChaseAndShotFrame;

    /// <summary>The frame at which a shot at a bursting worm is over.</summary>
    public int mVermisShotFrame = 3;

    /// <summary>At his post and between rooms he shoots the intern from where he stands.</summary>
    public bool DontFollowVavove;

    private CollisionInfo mTargetToShotCollisionInfo = null!;
    private LogicInGame? mTargetToShot;
    private LogicInGame? mTargetToShotAtStart;
    private LogicVermis? mVermisKillShot;
    private LogicInGame? mLastVermisKillShot;
    /// <summary>
    /// Keeps one animation to one shot; whatever starts a firing animation has to clear it.
    /// </summary>
    private bool mHasShot;
    private bool mHasShotVavove;

    /// <summary>He has seen the intern and stayed, and so has to say himself that he has lost him.</summary>
    private bool mHasSpottedFromPost;

    /// <summary>What else he does when the one he sees is the intern; it differs from state to state.</summary>
    [Flags]
    private enum OnIntern
    {
        /// <summary>
        /// Zero adds no habit, and HasFlag on it is true for every value, so it cannot be tested
        /// for.
        /// </summary>
        Chases = 0,
        Spots = 1,
        DropsPath = 2,
        StaysIfTold = 4,
    }

    private bool IsFiring => IsInScriptedShot
        || State is LogicSoldierState.Shot or LogicSoldierState.ShotAndChase or LogicSoldierState.ContinueVermisKillShot;

    public bool IsChasingVavove() => IsAlert && (mTargetToShot?.mType == InGameType.Vavove || Heard?.mType == InGameType.Vavove);

    private void ResetShots()
    {
        mHasShot = mHasShotVavove = mHasSpottedFromPost = false;
        mLaserLength = 0;
    }

    private void AimAt(LogicInGame? target, LogicInGame hit)
    {
        mTargetToShot = target;
        // The one hit may have no physics; then the body from the last collision serves, and
        // failing that his own detector.
        var physics = hit.GetPhysicsComponent() ?? mTargetToShotCollisionInfo?.otherPhysics ?? mTriggerEnemyDetector;
        mTargetToShotCollisionInfo = new CollisionInfo(CollisionPhase.CollisionEnter, hit.Owner, physics);
    }

    /// <summary>
    /// Call it only after CanShotTarget has returned true, since a null target would throw.
    /// </summary>
    private StatePair TakeAim(OnIntern habits)
    {
        if (mTargetToShot!.mType != InGameType.Vavove)
            return To(LogicSoldierState.StartShot);
        if (habits.HasFlag(OnIntern.Spots))
            mGameManager.GetVavove()?.SetSpottedBySoldier();
        // Returns before DropsPath is looked at, so the path survives and CarryOn can resume it
        // after the shot.
        if (DontFollowVavove && habits.HasFlag(OnIntern.StaysIfTold))
        {
            mHasSpottedFromPost = true;
            return To(LogicSoldierState.StartShot);
        }
        if (habits.HasFlag(OnIntern.DropsPath))
            StopPathfind();
        return To(LogicSoldierState.StartShotAndChase);
    }

    private bool StillSeesTarget() => CanShotTarget() && mTargetToShot == mTargetToShotAtStart;

    private void EnterStartShot()
    {
        mFxWalk?.Stop();
        mCurrentTime = 0;
        mTargetToShotAtStart = mTargetToShot;
        FaceTarget();
        Play("ShotStart");
        // InitLaser leaves mLaserLength alone, so a beam still out from the last shot grows on
        // from there; CarryOn and the chase set it to 0 when the target is lost.
        InitLaser();
        UpdateLaser(LogicSoldierState.StartShot);
    }

    private void FaceTarget()
    {
        if (mTargetToShot != null)
            SetLookAtRotation(mTargetToShot.GetFloorPhysicsWorldPosition());
    }

    private StatePair UpdateStartShot()
    {
        if (!StillSeesTarget())
            return CarryOn();
        mCurrentTime += Time.Delta;
        // While movement is blocked he goes on aiming beyond the 0.5 seconds.
        return mCurrentTime >= mStartShotTime && !IsMovementBlocked() ? To(LogicSoldierState.Shot) : currentState;
    }

    /// <summary>Back to whatever the target had interrupted.</summary>
    private StatePair CarryOn()
    {
        if (mHasSpottedFromPost)
            mGameManager.GetVavove()?.SetNotSpottedBySoldier();
        mHasSpottedFromPost = false;
        mLaserLength = 0;
        // Copied before it is cleared, so that only this one return goes back to investigating.
        var wasInvestigating = mWasDoingInvestigateWalk;
        mWasDoingInvestigateWalk = false;
        if (!HasNonIntermediatePathfind())
            return DefaultIdleState();
        return wasInvestigating ? To(LogicSoldierState.InvestigateWalk) : DefaultWalkState();
    }

    private void EnterShot()
    {
        StandAndFire();
        mLaserRenderer.Enabled = true;
        UpdateLaser(LogicSoldierState.Shot);
    }

    private void StandAndFire()
    {
        mFxWalk?.Stop();
        mSprite.SetAnimation("Shot", GetOrientation8(), SpriteNamesOrientationMode.XUpDown);
        mHasShot = false;
    }

    private StatePair UpdateShot()
    {
        if (FiresAt(mShotFrame))
            SayPhrase(AttackAlien);
        CheckKillTarget();
        if (!mSprite.IsAnimationDone())
            return currentState;
        // Any target in sight will do here, not just the one he shot at.
        return CanShotTarget() ? To(LogicSoldierState.StartShot) : CarryOn();
    }

    private void EnterStartShotAndChase()
    {
        ForgetWaysToNoises();
        StartSteps(isFast: true);
        // The flag outlasts this state, so he does not repeat the phrase each time he takes aim
        // again.
        if (!mHasSaidFoundPhrase)
            SayPhrase(FoundIntern);
        mHasSaidFoundPhrase = true;
        mCurrentTime = 0;
        mTargetToShotAtStart = mTargetToShot;
        SetSpeedFactor(mInvestigateSpeed);
        // A path he already has is kept, so aiming again on the run does not start a new search.
        if (HasNonIntermediatePathfind())
        {
            Play("WalkStartShot");
        }
        else if (mTargetToShot != null)
        {
            Play("Idle");
            UpdateExcludedTiles();
            SearchPathfind(mTargetToShot.GetFloorPhysicsWorldPosition());
        }
        InitLaser();
        UpdateLaser(LogicSoldierState.StartShotAndChase);
    }

    private StatePair UpdateStartShotAndChase()
    {
        // Comes before the test of sight, so that a target lost in this update still leaves a tile
        // to investigate.
        NoteWhereTargetIs();
        if (!StillSeesTarget())
        {
            mLaserLength = 0;
            if (mInvestigateTile is not null)
                SearchPathfind(mInvestigateTile);
            return To(LogicSoldierState.InvestigateWalk);
        }
        mCurrentTime += Time.Delta;
        // A target on the next tile in front of him is shot at without waiting out the aim.
        if ((mCurrentTime >= mStartShotTime || TargetIsInNearTileAndRightOrientation(mTargetToShot!)) && !IsMovementBlocked())
            return To(LogicSoldierState.ShotAndChase);
        if (HasNonIntermediatePathfind())
            ProcessPathfindOrWait(true);
        return currentState;
    }

    private void NoteWhereTargetIs()
    {
        if (mTargetToShot != null)
            mInvestigateTile = mTargetToShot.GetCurrentTile();
    }

    private bool TargetIsInNearTileAndRightOrientation(LogicInGame aTarget)
    {
        var facing = Sideways(GetOrientation8());
        if (facing == Orientation8.Default)
            return false;
        var (x, y) = StepOf(facing);
        return aTarget.GetCurrentTile() == mTilemapModule.GetTile(GetCurrentTile(), x, y);
    }

    private void EnterShotAndChase()
    {
        StartSteps(isFast: true);
        mHasShot = false;
        SetSpeedFactor(mInvestigateSpeed);
        Play("Shot");
        mLaserRenderer.Enabled = true;
        UpdateLaser(LogicSoldierState.ShotAndChase);
    }

    private StatePair UpdateShotAndChase()
    {
        // Kept across updates, because the animation may end well after the shot.
        if (FiresAt(mChaseAndShotFrame))
            mHasShotVavove |= mTargetToShot!.mType == InGameType.Vavove;
        CheckKillTarget();
        NoteWhereTargetIs();
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (mHasShotVavove)
            SayPhrase(KillIntern);
        else if (CanShotTarget())
            return To(LogicSoldierState.StartShotAndChase);
        else
            mLaserLength = 0;
        return To(LogicSoldierState.PatrolIdle);
    }

    /// <summary>Once a shot, when its animation has got so far.</summary>
    private bool FiresAt(int frame)
    {
        // The frame may be reached or passed, since an update can skip one; without a target
        // nothing is fired and mHasShot stays false.
        if (mHasShot || mSprite.GetCurrentFrame() < frame || mTargetToShot == null)
            return false;
        mTargetToShot.OnShotBySoldier(mTargetToShotCollisionInfo);
        Fire(mTargetToShot);
        return true;
    }

    private void Fire(LogicInGame target)
    {
        mHasShot = true;
        mFxShot?.Play();
        LogicBabas.CreateShootBaba(target, 1 + 0.3f * Dice.Value, 0, GetOrientation8(), target.mType != InGameType.GameBox);
    }

    private void CheckKillTarget()
    {
        if (mTargetToShot == null)
            return;
        // The test of IsDead keeps a dead target from being killed again in the updates that
        // follow.
        if (!mTargetToShot.IsDead() && mTargetToShot.HasToDieBySoldier())
            Kill(mTargetToShot);
        // The kill comes at once, the drawing back only from frame 5; once set, the flag holds
        // until InitLaser.
        if (!mLaserGoesDown && mSprite.GetCurrentFrame() >= mLaserGoesDownFrame)
            mLaserGoesDown = mTargetToShot.HasToDieBySoldier();
    }

    private void Kill(LogicInGame target)
    {
        switch (target)
        {
            case LogicVermis worm:
                worm.KillByMultiExplosion(Way, this);
                mVermisKillShot = worm;
                break;
            case LogicVermisTail segment:
                segment.KillByMultiExplosion(Way, this);
                // UpdateVermisKillShot asks the head for the pieces; a head that is no LogicVermis
                // gives null, and that state then ends at once.
                mVermisKillShot = segment.GetHead() as LogicVermis;
                break;
            case { mType: InGameType.Vavove }:
                target.KillByShot();
                break;
            // Catering blows up by itself.
            case { mType: not InGameType.Bestiola }:
                LogicBabas.CreateDieBaba(this, target);
                break;
        }
    }

    private StatePair UpdateVermisKillShot()
    {
        // Without a piece to shoot at he goes back to his duty.
        if (mVermisKillShot == null || mVermisKillShot.GetCurrentMultiExplosion() is not { } piece)
            return DefaultIdleState();
        // A new piece is fired at even when mHasShot is set or the frame is early: while
        // mLastVermisKillShot is null, the first piece draws a shot at once.
        if ((!mHasShot && mSprite.GetCurrentFrame() >= mShotFrame) || piece != mLastVermisKillShot)
        {
            Fire(piece);
            mTargetToShot = mLastVermisKillShot = piece;
        }
        return mSprite.GetCurrentFrame() >= mVermisShotFrame ? To(LogicSoldierState.StartShot) : currentState;
    }
}
