/*
 * Runs the ways in which the creature dies, and its stay in the void. Shots, flames and the blasts
 * of its own kind lead to DieExplosion, where a timer, an animation and a trigger sphere carry the
 * blast to what it touches. KillByBabasStart and KillByBabasEnd bracket another death, which holds
 * until the end call says whether a flattened body is shown. Both use mCurrentTimeToDie, which
 * DieCommon sets to zero on entry. ResetDeaths has to run before a new life, or the old delay,
 * shot count and kill flag carry over.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// It blows up, is eaten, is flattened, or drifts off into space.
public partial class LogicBestiola
{
    /// <summary>Half the blast's reach. Walls do not stop it.</summary>
    public float mExplosionRadium = 166;

    public int mShotsToDie = 1;

    private const float ChainDelay = 0.2f;
    private const float TimeLyingFlat = 4.5f;

    private readonly List<(LogicInGame Victim, CollisionInfo Contact)> mBlasted = [];
    private PhysicsComponent mTriggerExplosion = null!;
    /// <summary>
    /// The time to die counts up to mExplosionDelay before a blast, but down from TimeLyingFlat
    /// once it is flattened.
    /// </summary>
    private float mExplosionDelay, mCurrentTimeToDie;
    private int mCurrentShots;
    private bool mHasCheckedExplosions, mHasToEndTrapAnimationInsideVoid, mIsKillCounted;

    public float GetExplosionDelay() => mExplosionDelay;

    public override bool HasToDieBySoldier() => mCurrentShots < 1;

    public override void OnShotBySoldier(CollisionInfo? aCollision)
    {
        // A hit reported by the enemy detector costs no shot; one without a contact does.
        if (aCollision is not null && ReferenceEquals(aCollision.otherPhysics, mTriggerEnemyDetector))
            return;
        base.OnShotBySoldier(aCollision);
        // The count is compared before it drops: with mShotsToDie at 3 it reads 3, 2, 1, and the
        // third shot kills.
        if (mCurrentShots-- <= 1)
            SetStateIfAlive(LogicBestiolaState.DieExplosion);
    }

    public override void OnInsideFlames() => SetStateUnlessGone(LogicBestiolaState.DieExplosion);

    public override void OnBestiolaExplosion(CollisionInfo? aCollision)
    {
        base.OnBestiolaExplosion(aCollision);
        if (IsDeactivated || State == LogicBestiolaState.DieExplosion)
            return;
        // Raised before the state is set, because EnterDieExplosion blows up at once when the
        // delay is zero. Blasts thus spread as a chain, 0.2 seconds apart, rather than in a single
        // frame.
        mExplosionDelay += ChainDelay;
        SetNewState(To(LogicBestiolaState.DieExplosion));
    }

    public override void KillMe()
    {
        if (IsDeactivated)
            return;
        CountKill();
        Disable();
    }

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        base.KillByBabasStart(aBabas, aKiller);
        SetStateIfAlive(LogicBestiolaState.DieByBabas);
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        // Only a Sagitta leaves a flattened body; any other killer, or none, makes the picture
        // vanish.
        if (State == LogicBestiolaState.DieByBabas)
            FinishDead(aKiller != null && aKiller.mType == InGameType.Sagitta, aOrientation);
        StopForcedDisplacement();
    }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        if (IsDead())
            return;
        // The trap is shut off while mRoomToTrap is still set, since EnterAdrift lets go of the
        // room.
        if (IsTurnedIntoTrap())
            mRoomToTrap?.DeactivateTrap();
        SetNewState(To(LogicBestiolaState.InsideVoid));
    }

    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        if (IsDead())
            return;
        SetInitialTile(GetCurrentTile(), false);
        SetNewState(To(LogicState.Idle));
    }

    public override void KillByVoidStart() => SetStateUnlessGone(LogicBestiolaState.DieByVoid);

    public override void KillByVoidEnd() { }

    private void InitializeExplosion()
    {
        mTriggerExplosion = Part<PhysicsComponent>("TriggerExplosion");
        mTriggerExplosion.GetMainWrapper()?.SetSphereSize(2 * mExplosionRadium);
    }

    private void ResetDeaths()
    {
        mExplosionDelay = 0;
        mCurrentShots = mShotsToDie;
        mIsKillCounted = false;
    }

    private void CountKill()
    {
        // KillMe and DoExplosionStuff both come here, and the flag keeps one life from being
        // counted twice.
        if (!mIsKillCounted)
            mGameManager.AddKillToCount(InGameType.Bestiola);
        mIsKillCounted = true;
    }

    private void DieCommon()
    {
        if (CountsAsNewDeath())
            StatsModule.GetInstance().AddOsculumDeath();
        SetRoomToTrapToNull(false);
        SetGraphicsPositionParams(StandingCorrection, GraphicsZ.PERSONAJES);
        mLineUpID = NoLineUp;
        // UpdateDieByBabas reads zero as not finished yet, and UpdateDieExplosion starts its wait
        // from it.
        mCurrentTimeToDie = 0;
    }

    private void EnterDieExplosion()
    {
        mHasCheckedExplosions = false;
        ResetBabasVolumeFactor();
        mFxBabes?.ResetFadeOutAfterTime();
        mFxBabes?.Play();
        mFxExplode?.Play();
        GameManager.HasExplodedSomething = true;
        DieCommon();
        if (mExplosionDelay == 0)
            DoExplosionStuff();
    }

    private StatePair UpdateDieExplosion()
    {
        // With a delay of 0.2 and frames of 0.125 seconds, the first update reaches 0.125 and
        // waits, the second reaches 0.25 and sets off the blast. After that the time is no longer
        // below the delay, so this block is not entered again. A delay of zero skips it from the
        // start.
        if (mCurrentTimeToDie < mExplosionDelay)
        {
            mCurrentTimeToDie += Time.Delta;
            if (mCurrentTimeToDie < mExplosionDelay)
                return currentState;
            DoExplosionStuff();
        }
        // Contacts are looked at on each update within frames 1 to 12. Should a slow update skip
        // them all, one check is still made at the end of the animation, before it is deactivated.
        var isOver = mSprite.IsAnimationDone();
        if (isOver ? !mHasCheckedExplosions : mSprite.GetCurrentFrame() is >= 1 and <= 12)
            CheckExplosionCollisions();
        return isOver ? Deactivated : currentState;
    }

    private void DoExplosionStuff()
    {
        BringAlong(mTriggerExplosion);
        // Old contacts are dropped before the trigger is enabled, so that none from an earlier
        // blast counts.
        mTriggerExplosion.ResetCollisions();
        mTriggerExplosion.Enable();
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        var width = 3.3f * 2 * mExplosionRadium;
        var height = width * 308 / 296;
        mSprite.SetSize(width, height);
        mSprite.SetOffset(new Vector3(0, 0.265f * height, 0));
        mSprite.SetEnabled(true);
        mSprite.SetAnimation("Explosion", Dice.Value > 0.5f ? Orientation8.Right : Orientation8.Left);
        SetCollider(false);
        CountKill();
        CreateBigBaba(2, 0, 0.27f * height * mSplashScale, GraphicsZ.PERSONAJES);
        mCurrentBigBabas?.SetBasePositionCorrection(50);
        UpdateTileSyncComponents();
    }

    private void CheckExplosionCollisions()
    {
        mHasCheckedExplosions = true;
        // Noted first: who dies of it changes the contacts.
        foreach (var contact in mTriggerExplosion.GetCollisions())
        {
            if (contact.otherPhysics.RecieveLogicInGameNotify && contact.otherPhysics.GetLogicAssociated() is { } other && other != this)
                mBlasted.Add((other, contact));
        }
        foreach (var (victim, contact) in mBlasted)
            victim.OnBestiolaExplosion(contact);
        mBlasted.Clear();
    }

    private void EnterDieByBabas()
    {
        DieCommon();
        mPhysicsMovableGuided?.Disable();
    }

    /// <summary>What is flattened lies there for a while; what is eaten is just not seen any more.</summary>
    private void FinishDead(bool aXafat, Orientation8 aKillOrientation)
    {
        mSprite.SetEnabled(aXafat);
        // The timer stays at zero for one that is eaten, so UpdateDieByBabas goes on holding the
        // state.
        if (!aXafat)
            return;
        SetGraphicsPositionParams(-72, GraphicsZ.GROUND_2);
        mSprite.SetSize(120, 146);
        mCurrentTimeToDie = TimeLyingFlat;
        var facing = aKillOrientation == Orientation8.Default ? Orientation8.Down : aKillOrientation;
        mSprite.SetAnimation("Xafat", facing, SpriteNamesOrientationMode.XUpDown);
    }

    private StatePair UpdateDieByBabas()
    {
        if (mCurrentTimeToDie == 0)
            return currentState;
        mCurrentTimeToDie -= Time.Delta;
        // In the last second the size loses a share of itself each frame: at 60 frames a second it
        // shrinks to about 13 percent, from 120 by 146 to roughly 16 by 19.
        if (mCurrentTimeToDie <= 1)
            mSprite.SetSize(mSprite.GetSize() * (1 - 2 * Time.Delta));
        return mCurrentTimeToDie <= 0 ? Deactivated : currentState;
    }

    /// <summary>
    /// State must still be the one it is leaving, as that decides whether it has to come out of a
    /// trap first. From Trap and LineUpTransformIntoTrap the trap animation is played backwards;
    /// from TrapEnd the running one is left to finish.
    /// </summary>
    private void EnterAdrift()
    {
        SettleHere();
        CalculateWalkTiles(mInitialTile, false, false);
        SetGraphicsPositionParams(-120 - 0.1f * Dice.Value, GraphicsZ.PERSONAJES);
        var wasSunk = State is LogicBestiolaState.LineUpTransformIntoTrap or LogicBestiolaState.Trap;
        mHasToEndTrapAnimationInsideVoid = wasSunk || State == LogicBestiolaState.TrapEnd;
        mSprite.SetEnabled(true);
        if (wasSunk)
        {
            mFxGoInsideTrap?.Play();
            PlayTrapBuilding("Trap2", isReversed: true);
        }
        UpdateBestiolaTileDictionary();
        mFramesToCancelLineUp = 0;
        mLineUpID = NoLineUp;
        SetRoomToTrapToNull(false);
        if (State is LogicBestiolaState.Trap or LogicBestiolaState.TrapStart or LogicBestiolaState.TrapEnd)
        {
            SetRotation(Dice.Value switch
            {
                > 0.75f => Orientation8.Up,
                > 0.5f => Orientation8.Down,
                > 0.25f => Orientation8.Left,
                _ => Orientation8.Right,
            });
        }
        if (!mHasToEndTrapAnimationInsideVoid)
            SetIdleAnimation();
    }

    private void EnterDieByVoid()
    {
        DieCommon();
        // It leaves the grid, where the layer of those who walk has no depth.
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        mPhysicsMovableGuided?.Disable();
    }

    /// <summary>
    /// It stays in this state until something outside, such as OnOutsideVoid, sets another. The
    /// idle picture waits for the trap animation to end.
    /// </summary>
    private StatePair UpdateAdrift()
    {
        if (mHasToEndTrapAnimationInsideVoid && mSprite.IsAnimationDone())
        {
            mHasToEndTrapAnimationInsideVoid = false;
            mFxMakeTrap?.Play();
        }
        UpdateInsideVoid();
        if (!mHasToEndTrapAnimationInsideVoid)
            SetIdleAnimation();
        return currentState;
    }
}
