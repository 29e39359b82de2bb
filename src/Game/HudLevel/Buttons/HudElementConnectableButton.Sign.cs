namespace NightShift.Game;

// What follows on a timer. At rest the sign is a plate above the button, which tells it in its order: shut, 4, open. A
// number alone would be taken for the time that a door stays open. While it runs, time has the face, and the sign is small.
public partial class HudElementConnectableButton
{
    private GraphicsSprite mSign = null!;

    /// <summary>Whether the sign speaks of a timer at rest or of a count.</summary>
    private string mSignTime = "";

    /// <summary>What the device does next.</summary>
    private bool mWillOpen = true;

    /// <summary>What a terminal would set going, while nobody stands there.</summary>
    private LogicDoor? mTimerFromAfar;

    /// <summary>Whose button it is, or whose it speaks for.</summary>
    private LogicConnectable Device => mTimerFromAfar ?? (mButtonToFollow ?? this).mLogicConnectable;

    /// <summary>It has opened once, which was all: neither press nor time matter any more.</summary>
    private bool IsDoneForGood => !mWillOpen && Device.mConnectableActivationMode == ConnectableActivationMode.ActivateOnce;

    /// <summary>A terminal speaks for all doors of its group, and one may shut as another opens.</summary>
    private bool SwapsDoors
    {
        get
        {
            if (mLogicConnectable.mType != InGameType.Terminal || Device == mLogicConnectable)
                return false;
            foreach (var other in mLogicConnectable.mConnectedTo)
            {
                if (other.mType == InGameType.Door && other.mIsFunctionActivated != Device.mIsFunctionActivated)
                    return true;
            }
            return false;
        }
    }

    private void NoteWhatFollows(string look) => mWillOpen = look switch
    {
        "TemporizerOff" or "TemporizerOffHover" or "TemporizerOffCountdown" or "MemoryOpening" => true,
        "TemporizerOn" or "TemporizerOnHover" or "TemporizerOnCountdown" or "MemoryClosing" => false,
        _ => mWillOpen,
    };

    private void ShowSign(string time)
    {
        mSignTime = time;
        mSign.Enable();
        mSign.SetAnimation(SpriteNames.Get(time, SwapsDoors ? "Swaps" : mWillOpen ? "Opens" : IsDoneForGood ? "Done" : "Shuts"));
    }

    /// <summary>One of two doors may move by itself, when a script says so.</summary>
    private void UpdateSign()
    {
        if (IsFollowing() && mSign.IsEnabled())
            ShowSign(mSignTime);
    }

    /// <summary>None once it has opened for good.</summary>
    private LogicDoor? FindTimerFromAfar() => mLogicConnectable is LogicTerminal { Timer: { } timer } &&
        !(timer.mIsFunctionActivated && timer.mConnectableActivationMode == ConnectableActivationMode.ActivateOnce) ? timer : null;

    private void ShowTimerFromAfar()
    {
        mTimerFromAfar = FindTimerFromAfar();
        if (mTimerFromAfar is null)
            return;
        mWillOpen = !mTimerFromAfar.mIsFunctionActivated;
        ShowSign("Timer");
        IsNumberShown = true;
    }

    private void ForgetTimerFromAfar()
    {
        if (mTimerFromAfar is not null)
            IsNumberShown = false;
        mTimerFromAfar = null;
    }

    /// <summary>Its doors may have moved since, be gone, or be back only now.</summary>
    private void UpdateTimerFromAfar()
    {
        if (mCurrentHudButtonAnimation is not ("TerminalTemporizer" or "TerminalTemporizerHover") || !Face.IsEnabled())
            return;
        var timer = FindTimerFromAfar();
        if (timer != mTimerFromAfar || (timer is not null && mWillOpen == timer.mIsFunctionActivated))
            SetButtonAnimation(mCurrentHudButtonAnimation);
    }
}
