namespace NightShift.Game;

// While one door counts, the others of its group take no signals, so that the group never gets out of step.
public partial class LogicDoor
{
    private readonly List<LogicDoor> mConnectedDoors = [];

    /// <summary>Those that lock this one.</summary>
    private readonly List<LogicInGame> mLockList = [];
    private bool mHasToLockConnectedDoors;
    private bool mHasSentEndLockAnimation;

    private bool IsLocked => mLockList.Count > 0;

    /// <summary>A door that is itself about to move is not locked.</summary>
    public void LockDoor(LogicInGame aLocker)
    {
        var isAboutToMove = (State == LogicDoorState.Closed && mActivateSignalRecieved) ||
            (State == LogicDoorState.Open && mDeactivateSignalRecieved);
        if (!isAboutToMove && !mLockList.Contains(aLocker))
            mLockList.Add(aLocker);
    }

    public void UnlockDoor(LogicInGame aLocker)
    {
        EndSpriteLockAnimationToAllConnectedDoors(aLocker);
        if (mLockList.Remove(aLocker) && !IsLocked && State == LogicDoorState.Disconnected)
            ShowButton(mIsFunctionActivated, "Disconnected");
    }

    /// <summary>The count that locks it is over: its button stops, a moment before it is free.</summary>
    public void EndSpriteLockAnimationToAllConnectedDoors(LogicInGame aLocker)
    {
        if (mLockList is not [var only] || !ReferenceEquals(only, aLocker) ||
            State is not (LogicDoorState.Locked or LogicDoorState.Disconnected))
            return;
        mHudElement?.UpdateCountDown(mTimeToOpenOrClose, false);
        ShowButton(mIsFunctionActivated, mIsPowered ? "Idle" : "Disconnected");
    }

    public void LockAllConnectedDoors()
    {
        foreach (var door in mConnectedDoors)
            door.LockDoor(this);
    }

    public void UnlockAllConnectedDoors()
    {
        foreach (var door in mConnectedDoors)
            door.UnlockDoor(this);
    }

    public void SendEndSpriteLockAnimationToAllConnectedDoors()
    {
        foreach (var door in mConnectedDoors)
            door.EndSpriteLockAnimationToAllConnectedDoors(this);
    }

    private void SendEndOfLockOnce()
    {
        if (!mHasSentEndLockAnimation)
            SendEndSpriteLockAnimationToAllConnectedDoors();
        mHasSentEndLockAnimation = true;
    }

    private void FillConnectedDoors()
    {
        mConnectedDoors.Clear();
        foreach (var member in mConnectedTo)
        {
            if (member is LogicDoor { mType: InGameType.Door } door)
                mConnectedDoors.Add(door);
        }
    }

    private void EnterLocked()
    {
        mHasSetAnimation = false;
        mCanActivateAndDeactivateFunctions = false;
        SetCount(mTimeToOpenOrClose);
        mHudElement?.SetDisableEffect(false);
        mHudElement?.SetForceNotTouchable(true);
        SetTilesClicable(false);
        SetHudButtonAnimation("Timer");
    }

    private StatePair UpdateLocked()
    {
        mCanActivateAndDeactivateFunctions = !IsLocked;
        if (!IsLocked)
            return AtRestOrDisconnected();
        if (!mHasSetAnimation)
        {
            mHasSetAnimation = true;
            SetDoorAnimation(LookName(mIsFunctionActivated, "Remote"));
            // Two timers lock each other: the one that is done lets the other go.
            UnlockAllConnectedDoors();
        }
        return currentState;
    }
}
