using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Finding a door's nearest terminal, and working it.
public partial class LogicFurax
{
    private const float TimeOnArrival = -0.35f;
    private const float TimeOfSteppingUp = 0.6f;

    // Shares of its time at the terminal.
    private const float ShareOfClick = 0.7f;
    private const float ShareOfSteppingBack = 0.85f;

    private const float LungeSpeed = 400;

    /// <summary>It works terminals.</summary>
    public bool mDefaultCanOpenDoors;

    public LogicTerminal[] mTerminalsToIgnore = [];

    /// <summary>Seconds at a terminal until it has used it, and the least until it leaves.</summary>
    public float mTimeAfterReachingTerminalToActivateIt = 2, mTimeBackToIdleAfterActivatingTerminal = 1;

    /// <summary>How far from a terminal it stands to work it: x for one that faces left, y for one that faces up.</summary>
    public Vector2 mTerminalClearance = new(48, 48);

    private readonly HashSet<LogicInGame> mTerminalsToIgnoreList = [];
    private NearestByPath mTerminalSearch = null!;
    private KM_Path mPathToDoorTerminal = null!;
    private LogicDoorBase? mDoorSearchingTerminal;
    private bool mHasTriedAllTerminals;
    private bool mCanOpenDoors;
    private bool mIgnoreOtherCoordinatedFuraxForTerminalSearch;
    private LogicTerminal? mTerminalReal;

    /// <summary>The player is locked out of this one. It may have stopped being the goal meanwhile.</summary>
    private LogicTerminal? mTerminalHeld;

    private float mCurrentTimeAfterReachingTerminal;
    private bool mHasActivatedTerminal;
    private Vector2 mPositionWhenStartedActivate;

    // Where it lunges to: a terminal, or a worm.
    private Vector2 mDisplacementForAMomentPosition;
    private bool mReachedDisplacementForAMoment;

    public void SetCanOpenDoors(bool aCanOpenDoors)
    {
        mHasToResetSearchDoor |= aCanOpenDoors != mCanOpenDoors;
        mCanOpenDoors = aCanOpenDoors;
    }

    public bool IsIgnoreTerminal(LogicTerminal aTerminal) => mTerminalsToIgnoreList.Contains(aTerminal);

    public void IgnoreTerminal(LogicInGame aTerminal)
    {
        mTerminalsToIgnoreList.Add(aTerminal);
        if (aTerminal == mTerminalReal)
            ThinkOfAnotherGoal();
    }

    public void DontIgnoreTerminal(LogicInGame aTerminal) => mTerminalsToIgnoreList.Remove(aTerminal);

    public void IgnoreOtherCoordinatedFuraxForTerminalSearch() => mIgnoreOtherCoordinatedFuraxForTerminalSearch = true;

    public void EndIgnoreOtherCoordinatedFuraxForTerminalSearch() => mIgnoreOtherCoordinatedFuraxForTerminalSearch = false;

    protected virtual bool IsValidTerminal(LogicTerminal? aTerminal, LogicDoorBase? aTerminalDoor) =>
        aTerminal != null && aTerminalDoor != null && !aTerminal.IsCountDownActive() && !aTerminalDoor.IsOpenOrOpening()
        && !IsIgnoreTerminal(aTerminal) && (!mIsCoordinated || DoorIsFree(aTerminal));

    private void InitializeTerminals()
    {
        mPathToDoorTerminal = NewProbe();
        mTerminalSearch = new NearestByPath(this, FillTerminalsToActivateDoorList, IsTerminalOfDoorInHand, SearchWayToTerminal)
        {
            DropsInvalid = true,
            PassEnded = KeepWayToNearestTerminal,
        };
    }

    private void ResetTerminals()
    {
        mTerminalsToIgnoreList.Clear();
        mTerminalsToIgnoreList.UnionWith(mTerminalsToIgnore);
        mTerminalSearch.ResetLevel();
        mDoorSearchingTerminal = null;
        mTerminalReal = null;
        mIgnoreOtherCoordinatedFuraxForTerminalSearch = false;
    }

    private bool DoorHasFreeTerminal(LogicDoorBase aDoor)
    {
        foreach (var terminal in aDoor.mConnectedTerminals)
        {
            if (mCanOpenDoors && IsValidTerminal(terminal, aDoor))
                return true;
        }
        return false;
    }

    /// <summary>One step of the search. The terminal is answered with the last step, if there is a way to any.</summary>
    private LogicTerminal? CanMoveToDoorTerminal(LogicDoorBase? aDoorToCheck, out bool aHasFinishedSearch)
    {
        if (aDoorToCheck == null || !mCanOpenDoors || aDoorToCheck.mIsFunctionActivated)
        {
            mDoorSearchingTerminal = null;
            mPathToDoorTerminal.StopPathfind();
            aHasFinishedSearch = true;
            return null;
        }
        if (aDoorToCheck != mDoorSearchingTerminal)
        {
            mDoorSearchingTerminal = aDoorToCheck;
            mPathToDoorTerminal.StopPathfind();
            mTerminalSearch.Restart();
        }
        mHasTriedAllTerminals = false;
        mTerminalSearch.Step();
        aHasFinishedSearch = mHasTriedAllTerminals;
        return aHasFinishedSearch && mPathToDoorTerminal.HasNonIntermediatePathfind() ? mTerminalSearch.Nearest as LogicTerminal : null;
    }

    private bool IsTerminalOfDoorInHand(LogicInGame? terminal) => IsValidTerminal(terminal as LogicTerminal, mDoorSearchingTerminal);

    private void FillTerminalsToActivateDoorList(List<LogicInGame> candidates)
    {
        foreach (var terminal in mDoorSearchingTerminal!.mConnectedTerminals)
        {
            if (IsTerminalOfDoorInHand(terminal))
                candidates.Add(terminal);
        }
    }

    private void SearchWayToTerminal(KM_Path probe, LogicInGame terminal)
    {
        probe.SetLayerMask(MaskForWalking | (mIgnoreOtherCoordinatedFuraxForTerminalSearch ? 0 : mGameManager.LayerMaskFuraxCoordinated));
        if (((LogicTerminal)terminal).GetTerminalTile() is { } tile)
            probe.FindPathfind(tile);
    }

    private void KeepWayToNearestTerminal()
    {
        mHasTriedAllTerminals = true;
        if (IsTerminalOfDoorInHand(mTerminalSearch.Nearest))
            mPathToDoorTerminal.ClonePath(mTerminalSearch.Shortest);
        else
            mPathToDoorTerminal.StopPathfind();
    }

    private void EnterAtTerminal()
    {
        mPositionWhenStartedActivate = GetPosition().ToVector2();
        mCurrentTimeAfterReachingTerminal = TimeOnArrival;
        mHasActivatedTerminal = mReachedDisplacementForAMoment = false;
        StopPathfind();
        if (mTerminalReal == null)
            return;
        var place = mTerminalReal.GetPosition().ToVector2();
        mDisplacementForAMomentPosition = mTerminalReal.InitialOrientation switch
        {
            Orientation8.Up => place + Vector2.UnitY * mTerminalClearance,
            Orientation8.Right => place - Vector2.UnitX * mTerminalClearance,
            Orientation8.Down => place - Vector2.UnitY * mTerminalClearance,
            Orientation8.Left => place + Vector2.UnitX * mTerminalClearance,
            _ => mDisplacementForAMomentPosition,
        };
        mTerminalHeld = mTerminalReal;
        mTerminalHeld.EnableFuraxControl();
    }

    private StatePair UpdateAtTerminal()
    {
        if (Interruption(AtDoors) is { } next)
            return next;
        if (HasLostTarget || mTerminalReal == null)
            return To(LogicFuraxState.ChaseWaitingForOpenDoorIdle);
        ActOutWork();
        if (!mHasActivatedTerminal)
        {
            if (mCurrentTimeAfterReachingTerminal <= mTimeAfterReachingTerminalToActivateIt)
                return currentState;
            mTerminalReal.UseTerminal();
            mHasActivatedTerminal = true;
        }
        var waitsForCountdown = mTerminalReal.IsCountDownActive() && mDoorReal != null && !mDoorReal.IsOpenOrOpening();
        if (mCurrentTimeAfterReachingTerminal <= mTimeBackToIdleAfterActivatingTerminal || waitsForCountdown)
            return currentState;
        SetIdleAnimation();
        return To(LogicFuraxState.ChaseWaitingForOpenDoorIdle);
    }

    /// <summary>It looks, steps up, presses and steps back. Only its picture moves; the body stays on its tile.</summary>
    private void ActOutWork()
    {
        var before = mCurrentTimeAfterReachingTerminal;
        if (before < TimeOfSteppingUp)
            SetLookAtDoor(mTerminalReal);
        var now = mCurrentTimeAfterReachingTerminal += Time.Delta;
        if (Crosses(ShareOfClick))
            mAudioManager.PlayFx("FxButton");
        if (Crosses(ShareOfSteppingBack))
            LungeTo(mPositionWhenStartedActivate);
        if (now < TimeOfSteppingUp)
            return;
        MoveCloserToDisplacementForAMomentPositionOnlySprite();
        if (mReachedDisplacementForAMoment)
            SetIdleAnimation();
        else
            SetWalkAnimation();

        bool Crosses(float share) =>
            before < share * mTimeAfterReachingTerminalToActivateIt && now >= share * mTimeAfterReachingTerminalToActivateIt;
    }

    private void LungeTo(Vector2 place) => (mDisplacementForAMomentPosition, mReachedDisplacementForAMoment) = (place, false);

    private void MoveCloserToDisplacementForAMomentPositionOnlySprite()
    {
        if (mReachedDisplacementForAMoment)
            return;
        var goal = mDisplacementForAMomentPosition - GetPosition().ToVector2();
        var shift = mSprite.Transform.LocalPosition.ToVector2();
        var step = LungeSpeed * Time.Delta;
        mReachedDisplacementForAMoment = Vector2.Distance(shift, goal) <= step;
        shift = mReachedDisplacementForAMoment ? goal : shift + (goal - shift).NormalizedOrZero() * step;
        mSprite.Transform.LocalPosition = shift.ToVector3();
    }

    private void LetGoOfTerminal()
    {
        if (mTerminalHeld == null)
            return;
        mTerminalHeld.DisableFuraxControl();
        mTerminalHeld = mTerminalReal = null;
    }
}
