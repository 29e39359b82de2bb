using NightShift.Engine;

namespace NightShift.Game;

// Sinking into the floor: as a part of a trap, or for good.
public partial class LogicBestiola
{
    /// <summary>One that strays onto a trap is not seen again.</summary>
    public bool mCanHideForever = true;

    /// <summary>Seconds that building a trap takes.</summary>
    public float mTotalTimeForFadeOut = 5;

    /// <summary>Seconds after its last catch that a trap comes apart.</summary>
    public float mTimeToUntransformAfterActivation = DefaultTimeToUntransform;

    public const float DefaultTimeToUntransform = 1.2f;
    private const float LeastSinkingTime = 0.05f;

    private Orientation8 mTrapAnimationOrientation = Orientation8.Up;
    private float mCurrentTimeForFadeOut, mOriginalTrap3AnimationTime, mTimeToHideForever;
    private bool mHasFinishedTurnVeforeTrap, mHasSetNextTrapAnimation;
    private int mStateAfterEndTrap;

    private bool IsHiding => State is LogicBestiolaState.HideForever or LogicBestiolaState.TransformToHideForever;

    /// <summary>For a room that starts with its trap built.</summary>
    public void TurnIntoTrap(LogicRoom aRoomToTrap, LogicBestiola? aLeadBestiola, Tile aTileInRoom, int lLineUpID)
    {
        if (IsTurnedIntoTrap())
            return;
        mLeadBestiola = aLeadBestiola;
        mRoomToTrap = mBiggestReachableRoom = aRoomToTrap;
        mTileInRoom = aTileInRoom;
        mLineUpID = lLineUpID;
        SetNewState(To(LogicBestiolaState.Trap));
    }

    /// <summary>After that many seconds. A running countdown can only be shortened; 0 does nothing without one.</summary>
    public void HideForever(float aTime)
    {
        var isSooner = aTime < mTimeToHideForever || (mTimeToHideForever == 0 && aTime > 0);
        if (!mCanHideForever || !isSooner || IsHiding || IsDead())
            return;
        if (IsLineUpState())
            SetNewState(To(LogicBestiolaState.HideForever));
        else if (aTime != 0)
            mTimeToHideForever = aTime;
        else
            SetNewState(To(LogicBestiolaState.TransformToHideForever));
    }

    public void PlayAudioLaunchTrap()
    {
        mFxLaunchTrap?.Stop();
        mFxLaunchTrap?.Play();
    }

    public void StopAudioLaunchTrap() => mFxLaunchTrap?.Stop();

    private void EnterTransformIntoTrap()
    {
        UpdateReachableLineUpBestiolas();
        mTrapAnimationOrientation = mRoomToTrap?.GetCurrentTile()?.mPosX < mTileInRoom?.mPosX ? Orientation8.Right : Orientation8.Left;
        SetLookAtDown();
        mHasFinishedTurnVeforeTrap = false;
        StopPathfind();
    }

    private StatePair UpdateTransformIntoTrap(bool chases) => !IsUsable(mRoomToTrap) ? LookForAnotherRoom()
        : HasToCancelLineUp() ? CancelLineUp(chases)
        : To(LogicBestiolaState.TrapWaitingOtherBestiolas);

    private void EnterTrapWaiting()
    {
        SetSpeedFactor(mLineUpSpeed);
        UpdateReachableLineUpBestiolas();
        StopPathfind();
    }

    private StatePair UpdateTrapWaiting()
    {
        if (!IsUsable(mRoomToTrap))
            return LookForAnotherRoom();
        if (mSprite.IsAnimationDone() || (!mHasFinishedTurnVeforeTrap && !mSprite.IsDoingTurnAnimation()))
        {
            PlayTrapBuilding("Trap1");
            mHasFinishedTurnVeforeTrap = true;
        }
        if (HasToCancelLineUp())
            return CancelLineUp(chases: false);
        return AllBestiolasAreTrapAlready() ? To(LogicBestiolaState.TrapStart) : currentState;
    }

    private bool CanActivateRoomTrap() => !mSprite.IsDoingTurnAnimation() && (IsTurnedIntoTrap() || IsBuildingTrap());

    private bool AllBestiolasAreTrapAlready()
    {
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID == mLineUpID && !other.CanActivateRoomTrap())
                return false;
        }
        return true;
    }

    private void EnterTrapStart()
    {
        SetSpeedFactor(mLineUpSpeed);
        UpdateReachableLineUpBestiolas();
        StartSinking();
    }

    private StatePair UpdateTrapStart()
    {
        var cancels = HasToCancelLineUp();
        if (cancels || !IsUsable(mRoomToTrap) || IsOverVoid())
        {
            SetRoomToTrapToNull(false);
            mSprite.SetEnabled(true);
            return To(cancels ? LogicBestiolaState.TransformToIdle : LogicBestiolaState.LineUp);
        }
        return Sink(mTotalTimeForFadeOut) ? To(LogicBestiolaState.Trap) : currentState;
    }

    private void StartSinking()
    {
        mCurrentTimeForFadeOut = 0;
        mHasSetNextTrapAnimation = false;
        // It may come here from the middle of a walk or a turn, and a walk never ends.
        if (mSprite.IsDoingTurnAnimation() || mSprite.GetLastAnimationWithInfix() is not ("Trap1" or "Trap2" or "Trap3"))
            PlayTrapBuilding("Trap2");
    }

    /// <summary>It kneads on, and goes under so as to be gone at that time. True when the whole time is up.</summary>
    private bool Sink(float goneAt)
    {
        mCurrentTimeForFadeOut += Time.Delta;
        if (mSprite.IsAnimationDone())
        {
            var left = goneAt - mCurrentTimeForFadeOut;
            if (mHasSetNextTrapAnimation)
            {
                mSprite.SetEnabled(false);
            }
            else if (left <= mOriginalTrap3AnimationTime)
            {
                PlaySinking(MathF.Max(left, LeastSinkingTime), isReversed: false);
                mHasSetNextTrapAnimation = true;
            }
            else
            {
                PlayTrapBuilding("Trap2");
            }
        }
        return mCurrentTimeForFadeOut >= mTotalTimeForFadeOut;
    }

    private void EnterTrap()
    {
        SetSpeedFactor(mLineUpSpeed);
        mIsReadyToGoToRoom = true;
        UpdateReachableLineUpBestiolas();
        ActivateRoomTrapIfPossible();
        mSprite.SetEnabled(false);
        SetCollider(false);
    }

    private void ActivateRoomTrapIfPossible()
    {
        if (!AllBestiolasAreTrapAlready() || mRoomToTrap?.ActivateTrap(0.5f) is not { } trap)
            return;
        trap.AddBestiola(this);
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID == mLineUpID)
                trap.AddBestiola(other);
        }
    }

    private StatePair UpdateTrap()
    {
        if (IsOverVoid())
        {
            mRoomToTrap?.DeactivateTrap();
            SetRoomToTrapToNull(false);
            mStateAfterEndTrap = LogicBestiolaState.LineUp;
        }
        else if (mRoomToTrap == null || mRoomToTrap.IsTrapActiveOrDesactivating())
        {
            return currentState;
        }
        else
        {
            mStateAfterEndTrap = LogicBestiolaState.LineUpTransformIntoTrap;
        }
        return To(LogicBestiolaState.TrapEnd);
    }

    private void EnterTrapEnd()
    {
        mSprite.SetEnabled(true);
        UpdateBestiolaTileDictionary();
        mFramesToCancelLineUp = 0;
        mHasSetNextTrapAnimation = false;
        PlaySinking(mOriginalTrap3AnimationTime, isReversed: true);
    }

    private StatePair UpdateTrapEnd()
    {
        if (HasToCancelLineUp())
            GiveUpRoom(LogicBestiolaState.TransformToIdle);
        if (IsOverVoid())
            GiveUpRoom(LogicBestiolaState.LineUp);
        if (!mSprite.IsAnimationDone())
            return currentState;
        if (!mHasSetNextTrapAnimation)
        {
            mHasSetNextTrapAnimation = true;
            PlayTrapBuilding("Trap2", isReversed: true);
            return currentState;
        }
        if (mStateAfterEndTrap == LogicBestiolaState.LineUpTransformIntoTrap && !IsUsable(mRoomToTrap))
            GiveUpRoom(LogicBestiolaState.LineUp);
        return To(mStateAfterEndTrap);
    }

    private void GiveUpRoom(int stateAfter)
    {
        SetRoomToTrapToNull(false);
        mStateAfterEndTrap = stateAfter;
    }

    private bool IsTimeToHide()
    {
        if (IsDead() || mTimeToHideForever <= 0)
            return false;
        mTimeToHideForever -= Time.Delta;
        return mTimeToHideForever <= 0 && !IsHiding;
    }

    private StatePair UpdateTransformToHideForever()
    {
        UpdateTransformDrool();
        if (!mSprite.IsAnimationDone())
            return currentState;
        mNextLineUpDoesNotNeedTransform = false;
        return To(LogicBestiolaState.HideForever);
    }

    private StatePair UpdateHideForever() => Sink(0.33f * mTotalTimeForFadeOut) ? Deactivated : currentState;
}
