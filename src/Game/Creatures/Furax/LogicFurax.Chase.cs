using System.Numerics;

namespace NightShift.Game;

// Standing about, running after prey, and striking it.
public partial class LogicFurax
{
    private const float SpurtDistance = 200;
    private const float SpurtFactor = 1.5f;
    private const int LastFrameOfWindUp = 1;
    private const float KnockBackSpeed = 250;

    // Of several that it touches it strikes the first in this order.
    private static readonly InGameType[] sPreyUnderPulsar =
    [
        InGameType.Bestiola, InGameType.Orbis, InGameType.Vavove, InGameType.Furax, InGameType.Fire, InGameType.Spore, InGameType.Ro,
        InGameType.Soldier, InGameType.RandomGuy,
    ];

    private static readonly InGameType[] sPrey = Array.FindAll(sPreyUnderPulsar, static kind => kind != InGameType.Furax);

    /// <summary>It stops to think before it turns to other prey that is at least this many tiles away.</summary>
    public int mMinTilesToDoThinkAnimationWhenChangingTargetsOnChase = 5;

    /// <summary>Seconds from the blow to the splash, when it strikes the intern from above.</summary>
    public float mBabasDelay;

    protected LogicInGame? mCurrentChaseTarget;

    /// <summary>Kept from the touch on: a frame of changing form may lie between that and the attack.</summary>
    protected LogicInGame? mPreyTouched;

    private LogicInGame? mLogicInGameAttacked;
    private bool mHasCreatedDieBaba;

    /// <summary>While this swallows its victim it looks for no other.</summary>
    private LogicBabas? mDieBabas;

    /// <summary>Its target is a colleague, and no pulsar has made that one prey.</summary>
    private bool WantsToTalk => mCurrentTargetWithPath is { mType: InGameType.Furax } && !mUnderPulsarEffect;

    private bool HasLostTarget => mCurrentTargetWithPath == null || !mCurrentTargetWithPath.IsEnabled();

    private bool CanRunAtTarget => mCanChase && !mCurrentPathIncludesWalls;

    public void SetWalkSpeed(float aSpeed) => SetSpeedFactor(aSpeed);

    protected virtual void SetChaseSpeed() => SetSpeedFactor(mSpeed);

    protected bool HasCollidedWithTarget()
    {
        var prey = FindTouched(mUnderPulsarEffect ? sPreyUnderPulsar : sPrey);
        if (prey != null)
            mPreyTouched = prey;
        return prey != null;
    }

    private StatePair BackToIdle(bool wasTransformed)
    {
        mStateBeforeIdleWasTransformed = wasTransformed;
        return To(LogicState.Idle);
    }

    private void EnterIdle()
    {
        GiveUpDoor();
        mCurrentChaseTarget = mCurrentTargetWithPath = null;
        mVoidSearch.Forget();
        SetIdleAnimation();
        mFxWalk?.Stop();
    }

    private StatePair UpdateIdle()
    {
        if (!IsThinking())
            SetIdleAnimation();
        var was = mStateBeforeIdleWasTransformed;
        if (Interruption(new(CalmsBeforeGasDeath: was && !mStartsTransformed, TransformsToAttack: !was, CalmsToDodge: was)) is { } next)
            return next;
        if (!mCanChase)
            return currentState;
        if (mCurrentPathIncludesWalls)
            return To(LogicFuraxState.ChaseWaitingForOpenDoorIdle);
        return WantsToTalk
            ? GetUnTransformStateIfNeeded(was, LogicFuraxState.Chase)
            : GetTransformStateIfNeeded(!was, LogicFuraxState.Chase);
    }

    private void EnterChase()
    {
        mIgnoreNextThink = false;
        if (State == LogicFuraxState.Transform)
            return;
        GiveUpDoor();
        if (State != LogicFuraxState.Speak)
            TakeUpChase();
    }

    private void TakeUpChase()
    {
        mDoesNotHavePathWithoutWallsToCurrentTarget = false;
        mCurrentChaseTarget = mCurrentTargetWithPath;
    }

    private StatePair UpdateChase()
    {
        var wariness = new Wariness(
            CalmsBeforeGasDeath: true, TransformsToAttack: false, CalmsToDodge: true, IgnoresUltor: !mEscapeFromUltorOnChase);
        if (Interruption(wariness) is { } next)
            return next;
        if (AddressesColleague())
        {
            ResetSearches();
            mTimeToWaitForFuraxAnimationToStart = 0;
            return GetUnTransformStateIfNeeded(!WantsToTalk, LogicFuraxState.Speak);
        }
        if (HasLostTarget || (!IsThinking() && !(mHasToAmbush ? KeepsLurking() : KeepsRunning())))
            return BackToIdle(wasTransformed: true);
        LeaveDoorTable();
        return currentState;
    }

    private bool KeepsLurking()
    {
        Lurk();
        if (!mCanChase || !mCurrentPathIncludesWalls || mCurrentChaseTarget == mCurrentTargetWithPath)
            return !mDoesNotHavePathWithoutWallsToCurrentTarget;
        mCurrentChaseTarget = mCurrentTargetWithPath;
        return true;
    }

    private bool KeepsRunning()
    {
        if (IsMovementBlocked() || WouldSidestepInTurn())
        {
            SetIdleAnimation();
        }
        else
        {
            if (mCurrentTargetWithPath is { mType: InGameType.Bestiola } food && DistanceBetween(this, food) < SpurtDistance)
                SetSpeedFactor(mSpeed * SpurtFactor);
            else
                SetChaseSpeed();
            ProcessPathfindOrWait();
        }
        if (mDoesNotHavePathWithoutWallsToCurrentTarget)
            return false;
        if (CanRunAtTarget && mCurrentChaseTarget != mCurrentTargetWithPath)
            TurnToOtherPrey();
        return mCurrentChaseTarget == mCurrentTargetWithPath;
    }

    /// <summary>Two that run at each other would swap lanes for ever, like people in a corridor. The later one waits.</summary>
    private bool WouldSidestepInTurn()
    {
        if (mCurrentChaseTarget is not LogicFurax { State: LogicFuraxState.Chase } other || other.mCurrentChaseTarget != this
            || sAllFurax.IndexOf(this) < sAllFurax.IndexOf(other)
            || GetCurrentTile()?.GetPos() is not { } own || NextTile?.GetPos() is not { } ownNext
            || other.GetCurrentTile()?.GetPos() is not { } its || other.NextTile?.GetPos() is not { } itsNext)
        {
            return false;
        }
        return own.x != its.x && own.y != its.y
            && ((ownNext.x == its.x && itsNext.x == own.x) || (ownNext.y == its.y && itsNext.y == own.y));
    }

    private void TurnToOtherPrey()
    {
        if (mPathToCurrentTarget.GetPathTileLength() >= mMinTilesToDoThinkAnimationWhenChangingTargetsOnChase)
            DoThinkAnimation();
        mCurrentChaseTarget = mCurrentTargetWithPath;
    }

    private void EnterAttack()
    {
        mDieBabas = null;
        Halt();
        if (!mIsSilenced)
            mFxAttack?.Play();
        mHasCreatedDieBaba = false;
        mLogicInGameAttacked = mPreyTouched;
        mLogicInGameAttacked?.BlockMovement();
        CreateBigBaba();
        GiveUpDoor();
        SetAttackAnimation();
    }

    private StatePair UpdateAttack()
    {
        if (!mHasCreatedDieBaba && (mIsBlackFurax || mSprite.GetCurrentFrame() > LastFrameOfWindUp) && mLogicInGameAttacked != null)
            Strike(mLogicInGameAttacked);
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (mLogicInGameAttacked is { mType: InGameType.Vavove or InGameType.Ro })
            Force3ThinksAll();
        mLogicInGameAttacked = null;
        return BackToIdle(wasTransformed: true);
    }

    private void Strike(LogicInGame victim)
    {
        mHasCreatedDieBaba = true;
        ShowBlow(onShell: victim.mType == InGameType.Sagitta);
        // Struck from above he would die hidden behind the hunter's legs.
        mDieBabas = victim.mType == InGameType.Vavove && GetOrientation8() == Orientation8.Down
            ? LogicBabas.CreateDieBaba(this, victim, -Vector3.UnitY, KnockBackSpeed, 1, mBabasDelay)
            : LogicBabas.CreateDieBaba(this, victim);
    }

    private void ShowBlow(bool onShell)
    {
        if (mIsSilenced)
            return;
        mGameManager.ForceHudEffect();
        if (onShell)
            mFxSagittaHit?.Play();
    }
}
