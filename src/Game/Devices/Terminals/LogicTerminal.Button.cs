using System.Numerics;

namespace NightShift.Game;

// Its button: a small face of its own while nobody is there, else a copy of the button of one device of the group.
public partial class LogicTerminal
{
    /// <summary>The doors of the group keep their own full buttons.</summary>
    public bool mForceShowBigButtons;

    /// <summary>How far above its tile the button floats when the terminal faces up, sideways and down.</summary>
    public float mButtonHeightUp = 45;
    public float mButtonHeightSide = 230;
    public float mButtonHeightDown = 135;

    private LogicConnectable? mConnectableToCopy;
    private bool mHasToFollowOnNextFrame;

    /// <summary>The button goes on showing a countdown, also after he has left.</summary>
    private bool mWaitingForCountDownTerminal;

    /// <summary>Another terminal has taken over: the button hides as soon as it copies nothing.</summary>
    private bool mHasToTempHide;

    /// <summary>Its timed doors, if they all count alike.</summary>
    private LogicDoor[] mTimers = [];

    private bool mNeedsToShowTime;
    private bool mIsConnectedToMemoryButton;

    /// <summary>A wheel has no button that could be copied.</summary>
    private bool mWheelTerminal;

    private bool HasLostCopiedDevice => mConnectableToCopy is { } device && !device.IsAvailableForTerminal();

    /// <summary>Nothing in the group answers to a tap.</summary>
    public bool IsOnlyForHolding { get; private set; }

    public bool IsCountDownActive() => mHudElement.IsCountDownActive();

    public bool IsCopyingConnectable() => mConnectableToCopy is not null;

    public LogicConnectable? GetConnectableToCopy() => mConnectableToCopy;

    /// <summary>The timed door that it speaks of.</summary>
    public LogicDoor? Timer => Array.Find(mTimers, static door => door.IsAvailableForTerminal());

    public void TempHideHud() => mHasToTempHide = mHudElement.IsFollowing();

    public void EndTempHideHud() => mHasToTempHide = false;

    public void SetHasTurnedAfterConnect() => mVavoveHasTurnedAfterConnect = true;

    public void CancelHasTurnedAfterConnect()
    {
        var hadTurned = mVavoveHasTurnedAfterConnect;
        mVavoveHasTurnedAfterConnect = false;
        if (hadTurned && !mIsRemoteControlled)
            mHudManager.ResetCurrentConnectable();
    }

    public void HideButton()
    {
        SetHudButtonAnimation("ClosedDisconnected");
        if (!mWaitingForCountDownTerminal)
            mConnectableToCopy = null;
        mVavoveHasTurnedAfterConnect = true;
        if (mHudManager.IsCurrentConnectable(this))
            HandOver(State);
    }

    public void ShowButton()
    {
        mVavoveHasTurnedAfterConnect = false;
        if (mConnectableToCopy is null)
            SetHudButtonAnimation("OpenIdle");
        ChooseCurrentButtonAs(State);
    }

    public override void SetHudElementPosition(HudElement aHudElement)
    {
        if (aHudElement.IsInitialized())
            aHudElement.RecalculateTransforms();
        aHudElement.positionOffset = Vector2.Zero;
        if (mManualHudPosition)
            return;
        aHudElement.Transform.LocalPosition = Vector3.UnitY * InitialOrientation switch
        {
            Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => mButtonHeightUp,
            Orientation8.Down or Orientation8.DownRight or Orientation8.DownLeft => mButtonHeightDown,
            _ => mButtonHeightSide,
        };
    }

    /// <summary>Chooses its idle face. Doors shrink to spots of colour, unless one button could not show all their times.</summary>
    private void SurveyGroup()
    {
        mConnectedTerminals.Clear();
        mConnectedTerminals.AddRange(mConnectedTo.OfType<LogicTerminal>());
        mWheelTerminal = mConnectedTo.Exists(static device => device.mType == InGameType.Wheel);
        // A held door has a time only while it runs out, and a restart may come just then.
        var timers = Doors.Where(static door => door is { WorksWhilePressed: false, mTimeToOpenOrClose: > 0 }).ToArray();
        var times = timers.DistinctBy(static door => door.mTimeToOpenOrClose).Count();
        mNeedsToShowTime = times > 0;
        mTimers = times == 1 ? timers : [];
        mIsConnectedToMemoryButton = Doors.Any(static door => door.WorksWhilePressed);
        IsOnlyForHolding = Machines.Any() && Machines.All(static device => device.WorksWhilePressed);
        foreach (var door in Doors)
        {
            door.mHudMode = times > 1 || mForceShowBigButtons ? ButtonMode.NormalButton : ButtonMode.OnlyColor;
            door.SetOriginalHudButtonMode();
        }
    }

    private LogicConnectable? GetElementToCopyWithHud(LogicConnectable? aConnectableToIgnore)
    {
        LogicConnectable? best = null;
        var (bestPriority, moreOnThanOff) = (-1f, 0);
        foreach (var device in Machines.Where(static device => device.IsAvailableForTerminal()))
        {
            device.GetInfoForTerminal(out var priority, out var isOn);
            if ((priority > bestPriority || (moreOnThanOff == 0 && priority >= bestPriority)) && device != aConnectableToIgnore)
                (best, bestPriority) = (device, priority);
            moreOnThanOff += isOn ? 1 : -1;
        }
        return best;
    }

    /// <summary>False when the copied device is gone and there is no other.</summary>
    private bool UpdateButton()
    {
        if (mHasToTempHide && !mHudElement.IsFollowing())
        {
            mHudElement.TempHide();
            mHasToTempHide = false;
        }
        if (mWaitingForCountDownTerminal)
        {
            UpdateWaitingForCountDownTerminal();
            if (!mWaitingForCountDownTerminal && !Connects)
            {
                mHasToTempHide = false;
                SetTerminalOffAnimation();
            }
        }
        if (HasLostCopiedDevice)
        {
            if (mWaitingForCountDown || mIsPowered)
                SetFollowAnimation();
            else if ((mConnectableToCopy = GetElementToCopyWithHud(null)) is null)
                return false;
        }
        if (mHasToFollowOnNextFrame && mConnectableToCopy?.GetHudElement() is { } button)
            mHudElement.SetFollowButton(button);
        mHasToFollowOnNextFrame = false;
        return true;
    }

    private void SetHudButtonAnimation(string aAnimation)
    {
        UpdateWaitingForCountDownTerminal();
        mHasToFollowOnNextFrame = false;
        switch (aAnimation)
        {
            case "OpenIdle" or "OpenRemote" when mWheelTerminal:
                SetTerminalOffAnimation();
                break;
            case "OpenIdle":
            case "OpenRemote" when mNeedsToShowTime:
                SetFollowAnimation();
                break;
            case "OpenRemote" or "ClosedIdle" or "ClosedDisconnected" when !mWaitingForCountDownTerminal:
                SetTerminalOffAnimation();
                break;
            case "ClosedIdleMovingUpDown" when !mWaitingForCountDownTerminal:
                SetTerminalOffAnimation();
                mHudElement.MoveUpDown();
                break;
            case "Destroy":
                RemoveButton();
                break;
        }
    }

    private void SetTerminalOffAnimation()
    {
        mConnectableToCopy = null;
        mHudElement.SetSmallHud();
        mHudElement.SetButtonAnimation(
            mNeedsToShowTime ? "TerminalTemporizer" : mIsConnectedToMemoryButton ? "TerminalMemory" : "Terminal");
        mHudElement.HideCountDown();
        mHudElement.EndFollow(mHudElement);
        foreach (var other in mConnectedTerminals)
            other.EndTempHideHud();
    }

    private void SetFollowAnimation()
    {
        foreach (var other in mConnectedTerminals)
            other.TempHideHud();
        mConnectableToCopy = GetElementToCopyWithHud(null);
        mHudElement.SetBigHud();
        if (mConnectableToCopy is null)
        {
            mHasToCrash |= !mDoNotCrashEvenIfNotConnectedToEnything;
            return;
        }
        UpdateWaitingForCountDownTerminal();
        mHasToFollowOnNextFrame = true;
    }

    private void RemoveButton()
    {
        if (mConnectableToCopy is { WorksWhilePressed: true })
            Intern?.SetActivateTablet(ActivateTabletMode.TerminalPressEnd);
        // A wreck copies nothing, or the loss of that device would bring the button back for the next.
        mConnectableToCopy = null;
        mWaitingForCountDownTerminal = false;
        mHudElement.isTouchable = false;
        mHudElement.SetButtonAnimation("Hidden");
        mHudElement.HideCountDown();
        mHudElement.EndFollow(mHudElement);
    }

    private void UpdateWaitingForCountDownTerminal()
    {
        var wasWaiting = mWaitingForCountDownTerminal;
        mWaitingForCountDownTerminal = (mHudElement.IsFollowing() || (mConnectableToCopy is not null && mHasToFollowOnNextFrame)) &&
            (mConnectedTo.Exists(static device => device.mWaitingForCountDown) ||
                (IsActivated() && !mHudElement.ButtonToFollowIsTouchable()));
        if (!wasWaiting || mWaitingForCountDownTerminal || !mVavoveHasTurnedAfterConnect)
            return;
        mVavoveHasTurnedAfterConnect = false;
        HideButton();
    }

    private void RecalculateButton()
    {
        if (mHudElement.IsInitialized())
            mHudElement.RecalculateTransforms();
    }
}
