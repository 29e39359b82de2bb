using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Keys and pads press the button of the device in focus; a terminal in front of the intern comes first.
public partial class GameManager
{
    /// <summary>This press has ended a puzzle: letting go means nothing more.</summary>
    private bool mWasDoingPuzzle;

    /// <summary>What triggers and keys hold stays theirs until they let go, wherever he goes meanwhile.</summary>
    private LogicConnectable? mHeldByTriggers;

    private bool IsDoingPuzzle => mVavove != null && mVavove.IsDoingPuzzle();

    public void PressCurrentConnectableDown()
    {
        if (IsDoingPuzzle)
        {
            mWasDoingPuzzle |= TryEndPuzzle();
            return;
        }
        if (mVavove != null)
        {
            if (mVavove.HasToActivateTerminalInsteadCurrentConnectable(true))
                return;
            if (mVavove.VavoveIsInFrontAndNotDoingPuzzle() && mVavove.GetLastTerminal() is { mVavoveHasTurnedAfterConnect: false } terminal)
            {
                mVavove.SetActivateTablet(ActivateTabletMode.TerminalPressStart);
                terminal.ForceStartPuzzleState();
                return;
            }
        }
        mHudManager.PressCurrentConnectableDown();
    }

    public void PressCurrentConnectableStay()
    {
        if (!IsDoingPuzzle && !mWasDoingPuzzle && !HasToUseTerminal())
            mHudManager.PressCurrentConnectableStay();
    }

    public void PressCurrentConnectableUp()
    {
        if (!IsDoingPuzzle && !mWasDoingPuzzle && !HasToUseTerminal())
            mHudManager.PressCurrentConnectableUp();
    }

    /// <summary>Nobody holds the confirm button: what it held is free for the other hands.</summary>
    public void ForgetConnectablePress()
    {
        mWasDoingPuzzle = false;
        mHudManager.UnlockTouchId(ETouchId.AButton);
    }

    public bool TryEndPuzzle()
    {
        if (!IsDoingPuzzle || !mVavove!.IsOnTerminal())
            return false;
        if (mVavove.GetLastTerminal()?.GetPuzzleBackground()?.ForceDoClick() ?? false)
            return true;
        mHudManager.ShowHudCantControl();
        return false;
    }

    public void TryActivateLConnectableDown(bool aMoveUp)
    {
        mHeldByTriggers = FindForTriggers();
        MoveHeldDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableDown(up));
    }

    public void TryActivateLConnectableStay(bool aMoveUp) =>
        MoveHeldDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableStay(up));

    public void TryActivateLConnectableUp(bool aMoveUp) =>
        MoveHeldDevice(aMoveUp, static (device, up) => device.TryActivateLConnectableUp(up));

    /// <summary>No trigger is down, and none of their keys.</summary>
    public void ForgetTriggerPress() => mHeldByTriggers = null;

    /// <summary>Triggers and keys would move this one, and no other.</summary>
    public bool IsForTriggers(LogicConnectable device) => device.RLConditions() && FindForTriggers() == device;

    public void ShowFocusModeSign() { }

    public void StopVavovePathIfNeeded() { }

    public void ShowAlertIfNeeded() { }

    private bool HasToUseTerminal() => mVavove != null && mVavove.HasToActivateTerminalInsteadCurrentConnectable(false);

    private void MoveHeldDevice(bool moveUp, Action<LogicConnectable, bool> move)
    {
        if (!IsDoingPuzzle && mHeldByTriggers is { IsDestroyed: false } device)
            move(device, moveUp);
    }

    // Of those in the picture the one that he is nearest to.
    private LogicConnectable? FindForTriggers()
    {
        if (mHeldByTriggers != null || mVavove == null)
            return mHeldByTriggers;
        var place = mVavove.GetPosition().ToVector2();
        LogicConnectable? nearest = null;
        var least = float.MaxValue;
        foreach (var device in mLConnectables)
        {
            var there = device.GetPosition().ToVector2();
            if (device.RLConditions() && mCameraManager.IsInsideCameraZone(there, 0, 0) &&
                Vector2.Distance(there, place) is var distance && distance < least)
                (nearest, least) = (device, distance);
        }
        return nearest;
    }
}
