using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Opening and shutting are mirror images: each step is written once and is told which way it goes.
public partial class LogicDoor
{
    /// <summary>Seconds counted in this wait.</summary>
    private float mCurrentTime;

    /// <summary>The look that this state sets only once has been set.</summary>
    private bool mHasSetAnimation;

    /// <summary>This move has made its sound.</summary>
    private bool mIsOpeningClosing;

    private bool CanMove => mIsPowered || mHasToOpenOrCloseEvenDisconnected;

    /// <summary>It moves because of a count or of somebody else, not because of a finger on its button.</summary>
    private bool MovesUnattended => mIsRemoteControlled || mTimeToOpenOrClose > 0;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicDoorState.Closed; state <= LogicDoorState.DestroyedByAranea; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (IsEnabled())
            UpdateSmoke(restart: false);
        SettleAfterFade();
        return State switch
        {
            LogicState.Idle => AtRestOrDisconnected(),
            LogicDoorState.Disconnected => UpdateDisconnected(),
            LogicDoorState.Closed => UpdateAtRest(isOpen: false),
            LogicDoorState.Open => UpdateAtRest(isOpen: true),
            LogicDoorState.Opening => UpdateMoving(opens: true),
            LogicDoorState.Closing => UpdateMoving(opens: false),
            LogicDoorState.WaitForOpen => UpdateWaiting(opens: true),
            LogicDoorState.WaitForClose => UpdateWaiting(opens: false),
            LogicDoorState.Locked => UpdateLocked(),
            LogicDoorState.Crash => UpdateCrash(),
            LogicDoorState.DestroyStart => IsAnimationDone() ? To(LogicDoorState.DestroyIdle) : currentState,
            LogicDoorState.DestroyedByUltor => UpdateDestroyedByUltor(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (mAlwaysShowTime && !IsLocked)
        {
            ShowCountDown();
            SetCount(0);
        }
        mHasToLockConnectedDoors = false;
        if (newState.mainState <= LogicDoorState.Locked)
            mIgnorePowerOff = false;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicDoorState.Disconnected: EnterDisconnected(); break;
            case LogicDoorState.Closed: EnterAtRest(isOpen: false); break;
            case LogicDoorState.Open: EnterAtRest(isOpen: true); break;
            case LogicDoorState.Opening: EnterOpening(); break;
            case LogicDoorState.Closing: EnterClosing(); break;
            case LogicDoorState.WaitForOpen: EnterWaiting(opens: true); break;
            case LogicDoorState.WaitForClose: EnterWaiting(opens: false); break;
            case LogicDoorState.Locked: EnterLocked(); break;
            case LogicDoorState.Crash: EnterCrash(); break;
            case LogicDoorState.DestroyStart: EnterDestroyStart(); break;
            case LogicDoorState.DestroyIdle: EnterDestroyIdle(); break;
            case LogicDoorState.CrashIdle: EnterWrecked(); break;
            case LogicDoorState.DestroyedByUltor: EnterDestroyedByUltor(); break;
            case LogicDoorState.DestroyedByAraneaStart: EnterBrokenByAranea(isHeard: true); break;
            case LogicDoorState.DestroyedByAranea: EnterBrokenByAranea(isHeard: false); break;
            default: UnknownState(newState); break;
        }
    }

    private static StatePair AtRest(bool isOpen) => To(isOpen ? LogicDoorState.Open : LogicDoorState.Closed);

    private static StatePair Waiting(bool opens) => To(opens ? LogicDoorState.WaitForOpen : LogicDoorState.WaitForClose);

    private StatePair AtRestOrDisconnected() => mIsPowered ? AtRest(mIsFunctionActivated) : To(LogicDoorState.Disconnected);

    private bool IsAskedTo(bool open) => open ? mActivateSignalRecieved : mDeactivateSignalRecieved;

    /// <summary>The mode in which holding the button moves it that way.</summary>
    private bool IsHeldTo(bool open) => mConnectableActivationMode ==
        (open ? ConnectableActivationMode.ActivateWhilePressed : ConnectableActivationMode.DeactivateWhilePressed);

    private void SetPassable(bool isOpen)
    {
        SetSolid(!isOpen);
        mIsFunctionActivated = isOpen;
        SetTilesClicable(isOpen);
    }

    private void EnterIdle()
    {
        var isOpen = mIsFunctionActivated;
        SetDoorAnimation(LookName(isOpen, mIsRemoteControlled ? "Remote" : "Connected"));
        ShowButton(isOpen, mIsRemoteControlled ? "Remote" : mIsPowered ? "Idle" : "Disconnected");
        SetPassable(isOpen);
        SetButtonOff(true);
    }

    private void EnterDeactivated()
    {
        UnlockAllConnectedDoors();
        SetSolid(false);
        SetButtonOff(true);
        SetTilesClicable(true);
    }

    private void EnterDisconnected()
    {
        mHasSetAnimation = false;
        if (!IsLocked)
            SetCount(0);
        mCanActivateAndDeactivateFunctions = true;
        SetButtonOff(true);
        SetTilesClicable(mIsFunctionActivated);
        UnlockAllConnectedDoors();
        if (!IsLocked)
            ShowButton(mIsFunctionActivated, "Disconnected");
    }

    private StatePair UpdateDisconnected()
    {
        if (mIsPowered)
            return IsLocked ? To(LogicDoorState.Locked) : AtRest(mIsFunctionActivated);
        if (!IsLocked && !mHasSetAnimation)
        {
            mHasSetAnimation = true;
            SetCount(0);
            SetButtonOff(true);
            SetTilesClicable(mIsFunctionActivated);
            SetDoorAnimation(LookName(mIsFunctionActivated, "Disconnected"));
            ShowButton(mIsFunctionActivated, "Disconnected");
        }
        else if (IsLocked && IsAnimationDone())
            SetDoorAnimation(LookName(mIsFunctionActivated, "Remote"));
        return currentState;
    }

    private void EnterAtRest(bool isOpen)
    {
        SetDoorAnimation(LookName(isOpen, mIsRemoteControlled ? "Remote" : "Connected"));
        ShowButton(isOpen, mIsRemoteControlled ? "Remote" : "Idle");
        UnlockAllConnectedDoors();
        var isFree = !IsLocked && !mIsRemoteControlled;
        // Also one that is driven from elsewhere: a script may have cut its count short.
        mCanActivateAndDeactivateFunctions |= !IsLocked;
        SetButtonOff(!isFree);
        SetPassable(isOpen);
    }

    private StatePair UpdateAtRest(bool isOpen)
    {
        mIsOpeningClosing = false;
        if (!CanMove)
            return To(LogicDoorState.Disconnected);
        if (IsLocked)
            return To(LogicDoorState.Locked);
        if (!IsAskedTo(!isOpen))
            return currentState;
        var opensAtOnce = !isOpen && mTimeToOpenOrClose == 0 && mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate;
        return opensAtOnce && IsBesideVoid() ? TearOut() : Waiting(!isOpen);
    }

    private void EnterWaiting(bool opens)
    {
        mHasSentEndLockAnimation = mHasSetAnimation = false;
        mCurrentTime = 0;
        if (mTimeToOpenOrClose > 0)
        {
            SetDoorAnimation(LookName(!opens, "RemoteSignalActivated"));
            SetHudButtonAnimation("Timer");
        }
        mCanActivateAndDeactivateFunctions = true;
        SetPassable(!opens);
        SetButtonOff(MovesUnattended);
        // Last, so that the button stays live: pressed again, the door stays.
        if (IsHeldTo(!opens))
            mTimeToOpenOrClose = mTimeForActivateWhilePressedDoors;
    }

    private StatePair UpdateWaiting(bool opens)
    {
        if (!IsAskedTo(opens))
        {
            EndDelayOfHeldDoor();
            return AtRest(!opens);
        }
        if (mCurrentTime >= mTimeToOpenOrClose)
            return EndWait(opens);
        Count(opens);
        return currentState;
    }

    private void Count(bool opens)
    {
        var isFirst = mCurrentTime == 0;
        mCanActivateAndDeactivateFunctions = WorksWhilePressed;
        // One update late, so that all doors that got the same signal have begun to count.
        if (mHasToLockConnectedDoors && !isFirst)
            LockAllConnectedDoors();
        mHasToLockConnectedDoors = isFirst && !WorksWhilePressed;
        mCurrentTime += Time.Delta;
        if (!isFirst)
        {
            UpdateCountDown(true);
            if (!mHasSetAnimation)
                SetHudButtonAnimation("Timer");
            mHasSetAnimation = true;
        }
        if (mCurrentTime < mTimeToOpenOrClose || IsLocked)
            return;
        SendEndOfLockOnce();
        ShowButton(opens, !mIsPowered ? "Disconnected" : mIsRemoteControlled ? "Remote" : "Idle");
    }

    private StatePair EndWait(bool opens)
    {
        mCurrentTime = mTimeToOpenOrClose;
        UpdateCountDown(opens);
        SendEndOfLockOnce();
        EndDelayOfHeldDoor();
        if (opens ? CharacterIsBlockingClosedDoor() : CharacterIsBlockingOpenDoor())
        {
            if (!mNotUsable)
                ShowHeldBack(opens);
            return currentState;
        }
        mCanActivateAndDeactivateFunctions = true;
        return !opens ? To(LogicDoorState.Closing) : IsBesideVoid() ? TearOut() : To(LogicDoorState.Opening);
    }

    private void ShowHeldBack(bool opens)
    {
        SetDoorAnimation(LookName(!opens, MovesUnattended ? "RemoteSignalActivated" : "SignalActivated"));
        string? look;
        if (!MovesUnattended)
            look = mHudElement?.IsClickedDownOrStay() == true ? "Push" : IsLocked ? null : mIsPowered ? "Idle" : "Disconnected";
        else if (mIsPowered)
            look = mIsRemoteControlled ? "Remote" : IsLocked ? null : "Idle";
        else
            look = !IsLocked && mTimeToOpenOrClose == 0 ? "Disconnected" : null;
        if (look is not null)
            ShowButton(opens, look);
    }

    private void EndDelayOfHeldDoor()
    {
        if (WorksWhilePressed)
            mTimeToOpenOrClose = 0;
    }

    private void EnterOpening()
    {
        LetWaterThrough();
        StartMoving(opens: true);
    }

    private void EnterClosing()
    {
        StartMoving(opens: false);
        if (mInsideWater && !(LogicWater.GetWaterInTile(GetCurrentTile())?.HasNearTileFlooded() > 1))
            OnOutsideWater();
    }

    /// <summary>For walkers, water and gas the door has changed as soon as it begins to move.</summary>
    private void StartMoving(bool opens)
    {
        if (mInsideWater && MakesEffects)
            LogicWaterSplash.CreateNewWaterSplashOnda(GetPosition() + new Vector3(0, IsSideways ? 0 : 40, 0), InitialOrientation);
        mWaitingForCountDown = mHasToOpenOrCloseEvenDisconnected = IsHeldTo(opens);
        SetDoorAnimation(MovesUnattended ? "OpeningRemote" : "Opening", !opens);
        if (mIsPowered && MovesUnattended && mTimeToOpenOrClose == 0)
            ShowButton(opens, "Remote");
        else if (!IsLocked || (mIsPowered && !MovesUnattended))
            ShowButton(opens, mIsPowered ? "Idle" : "Disconnected");
        SetPassable(opens);
        mHudElement?.SetDisableEffect(true);
        mHudElement?.SetForceNotTouchable(MovesUnattended);
        Notify(opens);
    }

    private bool MakesEffects => !mGameManager.IsResetLevelCutsceneFrames() && mType != InGameType.EnergyDoor;

    private StatePair UpdateMoving(bool opens)
    {
        if (!mIsOpeningClosing)
            PlayOpenOrCloseFX(opens);
        mIsOpeningClosing = true;
        if (!IsAnimationDone())
            return currentState;
        if (!opens && !mInsideWater && MakesEffects)
            DoorCloseEffect.CreateNewCloseEffect(GetPosition(), InitialOrientation);
        // Not every way from here to the next move leads through a rest.
        mIsOpeningClosing = false;
        if (!CanMove)
            return IsAskedTo(!opens) ? Waiting(!opens) : To(LogicDoorState.Disconnected);
        SetCount(0);
        return IsLocked ? To(LogicDoorState.Locked) : AtRest(opens);
    }

    private void SettleAfterFade()
    {
        if (mLastAnimationReal is not ("OpenFadeIn" or "ClosedFadeIn") || !IsAnimationDone())
            return;
        var isOpen = mLastAnimationReal == "OpenFadeIn";
        if (mLastAnimation == LookName(isOpen, "RemoteSignalActivated"))
            return;
        // It is the fade's own request once more.
        mLastAnimation = "";
        SetDoorAnimation(LookName(isOpen, !mIsPowered ? "Disconnected" : mIsRemoteControlled ? "Remote" : "Connected"));
    }
}
