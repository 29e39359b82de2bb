using System.Numerics;

namespace NightShift.Game;

// The button that floats over the device. One that has it answers GetHudElement, and the rest follows from that.
public partial class LogicConnectable
{
    /// <summary>The button stays where the scene puts it.</summary>
    public bool mManualHudPosition;

    public ButtonMode mHudMode;

    /// <summary>The button shows a number.</summary>
    public bool mUsesCountDownText;

    /// <summary>The button counts without ticking.</summary>
    public bool DontPlayTimerFx;

    /// <summary>A controller's focus prefers this button to nearer ones.</summary>
    public bool ForceDefaultConnectable;

    protected ButtonMode mOriginalHudMode;

    /// <summary>Before a terminal made a spot of colour of it.</summary>
    private ButtonMode mSceneHudMode;

    /// <summary>The player has a gamepad in the hands, or the keys.</summary>
    protected bool PlayerHasTriggers => mGameManager.mCursor is { mHideHud: false } cursor && !cursor.GetCursorModeActive() &&
        (mGameManager.IsUsingGamepad() || cursor.IsFocusModeActive);

    public virtual HudElementConnectableButton? GetHudElement() => null;

    /// <summary>Puts the button in its place, before the level begins: decor keeps from behind it.</summary>
    public virtual void SetHudElementPosition(HudElement aHudElement) { }

    /// <summary>Its button works although there is no power.</summary>
    public virtual bool AllowHudWhenDisconnected() => false;

    public override Vector3 GetHelperPosition() => GetHudElement()?.GetHelperPosition() ?? base.GetHelperPosition();

    public override void TempDisableHudElements() => GetHudElement()?.StartDisableTemporarily();

    public override void EndTempDisableHudElements() => GetHudElement()?.EndDisableTemporarily();

    public override void DisableDueToLevelMode()
    {
        base.DisableDueToLevelMode();
        if (GetHudElement() is { } button)
            mHudManager.DeactivateHudElement(button);
    }

    /// <summary>Resets go back to the mode it has now.</summary>
    public void SetOriginalHudButtonMode()
    {
        GetHudElement()?.SetButtonMode(mHudMode);
        mOriginalHudMode = mHudMode;
    }

    public void ForceUpdateHudButtonMode()
    {
        if (GetHudElement() is not { } button)
            return;
        button.SetButtonMode(mHudMode);
        button.ForceUpdateButtonModeStuff();
    }

    /// <summary>The whole group looks pressed.</summary>
    public void NotifyPressDownToAllConnected()
    {
        for (var i = 0; i < mConnectedTo.Count; i++)
            GroupButtonOf(mConnectedTo[i])?.OnPressDown(true);
    }

    public void NotifyPressUpToAllConnected()
    {
        if (IsGroupTouched())
            return;
        for (var i = 0; i < mConnectedTo.Count; i++)
            GroupButtonOf(mConnectedTo[i])?.OnPressUp(true);
    }

    /// <summary>The button of another member is held.</summary>
    public bool IsGroupTouched() => mConnectedTo.Exists(static member => GroupButtonOf(member)?.IsClickedDownOrStay() == true);

    /// <summary>Seconds until the slowest door of the group goes back, two at least.</summary>
    public float GetMaxTimeWhilePressedFromAllConnected()
    {
        var longest = MathF.Max(2, TimeOf(this));
        foreach (var member in mConnectedTo)
            longest = MathF.Max(longest, TimeOf(member));
        return longest;

        static float TimeOf(LogicConnectable device) =>
            device is LogicDoor { mType: InGameType.Door } door ? door.mTimeForActivateWhilePressedDoors : 0;
    }

    /// <summary>The sprites of a button are parts of its device.</summary>
    internal GraphicsSprite SpriteOfButton(string path) => Part<GraphicsSprite>(path);

    // A terminal that nobody stands at is not part of the press.
    private static HudElementConnectableButton? GroupButtonOf(LogicConnectable member) =>
        member.GetHudElement() is { } button && (member.mType != InGameType.Terminal || button.IsFollowing()) ? button : null;
}
