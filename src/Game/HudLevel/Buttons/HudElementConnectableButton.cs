/*
 * Reads the touches on a device's button and hands them on as taps or holds. Initialize binds
 * device, sprites and sounds, and PreResetLevel clears what play has changed. UpdateState first
 * sizes and places the button, then judges the touch: a device that may act gets Tap or UpdateHold
 * and then SetPressed, one without power a refusal. The late update lets followed button, count
 * and sign catch up, and ends by storing the focus flag that the next frame compares with.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The button that floats over a device and turns touches into its signals. It is drawn by sprites that belong to the
/// device: a base, a face, the sign of a timer, and the small disc of its colour. The device says how it looks.
/// </summary>
public partial class HudElementConnectableButton : HudElementInGameButton
{
    /// <summary>Which of the device's buttons this is; ends the name of the parent of its sprites.</summary>
    public string mButtonSpriteInfix = "";

    /// <summary>A press does nothing to the device.</summary>
    public bool mEffectDisabled;

    public ButtonMode mButtonMode;

    protected LogicConnectable mLogicConnectable = null!;
    protected bool mForceNotTouchable;
    protected GraphicsSprite mSpriteButtonUpUnaCapa = null!;
    protected GraphicsSprite mSpriteButtonUpUnaCapaOnlyColor = null!;
    protected GraphicsSprite mSpriteButtonDown = null!;
    protected AudioComponent? mFxButton;
    private AudioComponent? mFxTimer;
    private GraphicsTileSync? mSpritesSync;
    /// <summary>
    /// What SetForceNotTouchable last asked for, kept apart from isTouchable, which also depends on
    /// the mode and on remote control.
    /// </summary>
    private bool mShouldBeTouchableIfNormalButton = true;

    /// <summary>Was pressed in the last update.</summary>
    private bool mIsSelected;

    /// <summary>The touch is a pointer's click, not a finger or a key.</summary>
    protected bool IsPointerClick => mClicksInfo[0].mTouchId == ETouchId.Touch_Click;

    private GraphicsSprite Face => mSpriteButtonUpUnaCapa;

    private GraphicsSprite Disc => mSpriteButtonUpUnaCapaOnlyColor;

    private GraphicsSprite Base => mSpriteButtonDown;

    public override void Initialize()
    {
        mLogicConnectable = GetComponentInParent<LogicConnectable>() ?? Part<LogicConnectable>();
        // Before the base takes this place as the element's own.
        mLogicConnectable.SetHudElementPosition(this);
        MinOverHudPriority = 2;
        base.Initialize();
        FindSprites();
        FindCountDownText();
        SetSizes();
        UpdateBaseSizes();
        SetMemoryClosingTime(mLogicConnectable.GetMaxTimeWhilePressedFromAllConnected());
        // A sound object that is not found leaves null, and the sound is then skipped.
        mFxButton = mAudioManager.Owner.FindChild("FxButton")?.GetComponent<AudioComponent>();
        mFxTimer = mAudioManager.Owner.FindChild("FxTimer")?.GetComponent<AudioComponent>();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mHudMapController = World.FindFirst<HudMapController>(includeInactive: true);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Taken here, after the base call, because UpdateHudButtonZoom writes the zoomed size to
        // the same LocalScale. Reading that back as the initial size would multiply the zoom: 1.1
        // twice gives 1.21.
        mHudButtonInitialSize = Transform.LocalScale * GetHudScaleForDeviceSize();
    }

    public override void PreResetLevel()
    {
        mIsHoverAnimation = mIsUnderMouse = false;
        ResetPlacement();
        mLastCount = -1;
        mPlayFxCountDown = false;
        base.PreResetLevel();
        // Ties to other buttons, and the bans set by SetForceNotTouchable and SetDisableEffect,
        // end here with the reset.
        mButtonToNotify.Clear();
        mButtonToFollow = null;
        mForceNotTouchable = mEffectDisabled = false;
        mIsSelected = false;
        mIsBlockingAnimation = false;
        mSpritesSync?.UpdateGraphicsSync();
    }

    public override void UpdateComponent()
    {
        // A button that follows another settles whether it takes touches before the base update,
        // so that this update goes by the present state.
        if (IsFollowing())
            UpdateIsTouchable();
        base.UpdateComponent();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateFollowButton();
        UpdateMemoryTicks();
        KeepReadable();
        // It may set the look anew, so it comes before the sign is refreshed.
        UpdateTimerFromAfar();
        UpdateSign();
        // Has to stay last: until here the flag tells StartIsCurrentConnectable how the frame
        // before ended.
        mWasCurrentConnectable = mIsCurrentConnectable;
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        // The new sizes come first, and the next call puts them on the sprites at once.
        SetSizes();
        UpdateButtonZoomAndPosition(false);
    }

    public LogicConnectable GetLogicConnectable() => mLogicConnectable;

    /// <summary>Sliders are worked by the triggers, and a running count by nobody.</summary>
    public override bool IsConnectable() => !mIsBlockingAnimation &&
        mLogicConnectable.mType is not (InGameType.PressButton or InGameType.RotationSwitch or InGameType.Switch or InGameType.Wheel);

    public override bool IsPulsar() => mLogicConnectable.mType == InGameType.Pulsar;

    public override bool IsActivateDeactivate() =>
        mLogicConnectable.mConnectableActivationMode == ConnectableActivationMode.ActivateDeactivate;

    public void SetForceNotTouchable(bool aForceNotTouchable)
    {
        mForceNotTouchable = aForceNotTouchable;
        mShouldBeTouchableIfNormalButton = !aForceNotTouchable;
        // Takes hold at once; UpdateIsTouchable works the answer out again at the end of
        // UpdateState.
        isTouchable = !aForceNotTouchable && mButtonMode == ButtonMode.NormalButton;
    }

    public bool GetShouldBeTouchableIfNormalButton() => mShouldBeTouchableIfNormalButton;

    public void SetDisableEffect(bool aIsDisabled) => mEffectDisabled = aIsDisabled;

    /// <summary>
    /// Power is not asked for here, since UpdateState needs the touch on a dead device to refuse
    /// it.
    /// </summary>
    public virtual void UpdateIsTouchable() =>
        isTouchable = !mForceNotTouchable && mButtonMode == ButtonMode.NormalButton && !mLogicConnectable.mIsRemoteControlled;

    /// <summary>
    /// This one does ask for power, so a button without it neither grows under a finger nor stops
    /// its focus pulse.
    /// </summary>
    public virtual bool IsPressed() =>
        CanBeActivated() && !mLogicConnectable.mIsRemoteControlled && mLogicConnectable.mIsPowered && mHasTouch;

    /// <summary>A finger counts when it lifts inside the button, a pointer when it goes down.</summary>
    public virtual bool ActivateCondition() => mClicksInfo[0].mHasClickInfo && (IsPointerClick ? mHasTouchDown : mHasTouchUp);

    /// <summary>A click on a running count sends nobody anywhere, and the cursor says so.</summary>
    public virtual void CheckIfClickedWhileTimerButton()
    {
        // The name of the look decides, so a look for a running count must contain "Countdown",
        // spelt just so. A pointer sets the flag to true, a finger to false.
        if (ActivateCondition() && mButtonMode == ButtonMode.NormalButton && Face.GetCurrentAnimation().Contains("Countdown"))
            HudElementWalkClickBlocker.sHasTouchedWalkClickBlockerThisFrame = IsPointerClick;
    }

    /// <summary>
    /// Turns a lasting touch into single events: true, true, false over three updates gives one
    /// OnPressDown and one OnPressUp.
    /// </summary>
    public void SetPressed(bool aSelected)
    {
        if (aSelected && !mIsSelected)
            OnPressDown(false);
        else if (!aSelected && mIsSelected)
            OnPressUp(false);
        mIsSelected = aSelected;
    }

    /// <param name="aIsRecCall">Another button of the group was pressed, and has told everybody.</param>
    public void OnPressDown(bool aIsRecCall)
    {
        if (Face.IsEnabled() && !mIsHoverAnimation && !IsPointerClick)
            SetHoverAnimation();
        // Only the button that was pressed tells the group. One that is told gets aIsRecCall as
        // true and stays silent, or the calls would go round without end.
        if (!aIsRecCall)
            mLogicConnectable.NotifyPressDownToAllConnected();
    }

    public void OnPressUp(bool aIsRecCall)
    {
        // A button in focus keeps its hover look, because UpdateFocusPulse switches that with the
        // blink.
        if (Face.IsEnabled() && mIsHoverAnimation && !IsPointerClick && !mIsCurrentConnectable)
            SetNotHoverAnimation();
        if (!aIsRecCall)
            mLogicConnectable.NotifyPressUpToAllConnected();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Comes before Tap and UpdateHold, while the face still has the look that was clicked.
        CheckIfClickedWhileTimerButton();
        UpdateButtonZoomAndPosition(false);
        if (HasBeenTouchDown())
            mGameManager.ForceHudEffect();
        var device = mLogicConnectable;
        // Lack of power alone does not shut this branch: a device that allows its HUD when
        // disconnected still takes taps and holds.
        if (!device.mIsRemoteControlled && (device.mIsPowered || device.AllowHudWhenDisconnected()) && !mEffectDisabled)
        {
            if (device.WorksWhilePressed)
                UpdateHold();
            else if (ActivateCondition())
                Tap();
            SetPressed(mHasTouch);
        }
        else if (!device.mIsPowered && HasBeenTouchDownReal())
        {
            Refuse(device.GetPosition());
        }
        else if (device.WorksWhilePressed && HasBeenClickedAndReleasedEvenOutsideHudQuad())
        {
            // The device has died under the finger, or he would hold his tablet up for good.
            Gesture(ActivateTabletMode.PressEnd);
        }
        // Worked out last, as a tap or hold may have changed the device. The state itself stays
        // the same; the work is done by the calls above.
        UpdateIsTouchable();
        return currentState;
    }

    private void Tap()
    {
        // The connected devices get their signal before the device takes the tap itself.
        mLogicConnectable.SendActivateOrDeactivateSignalToConnected();
        mFxButton?.Play();
        mLogicConnectable.TakeTap();
        Gesture(ActivateTabletMode.OneTime);
    }

    /// <summary>
    /// Runs in each update in which the device may act, touched or not, so its calls and gestures
    /// repeat with the same value.
    /// </summary>
    private void UpdateHold()
    {
        if (HasBeenTouchDown())
        {
            mFxButton?.Play();
            Gesture(ActivateTabletMode.PressStart);
        }
        // Without a touch the mode decides: ActivateWhilePressed goes off, while a device of
        // another mode that works while pressed goes on.
        if (mHasTouch)
        {
            mLogicConnectable.TakeHold();
            mLogicConnectable.SendActivateToActivateWhilePressed();
        }
        else if (mLogicConnectable.mConnectableActivationMode == ConnectableActivationMode.ActivateWhilePressed)
            mLogicConnectable.DeactivateFunction();
        else
            mLogicConnectable.ActivateFunction();
        Gesture(mHasTouch ? ActivateTabletMode.PressStart : ActivateTabletMode.PressEnd);
    }

    private void Gesture(ActivateTabletMode mode)
    {
        // Without mVavove the device still gets its signals; only the gesture is left out.
        if (mGameManager.mVavove != null)
            mGameManager.mVavove.SetActivateTablet(mode);
    }

    private void FindSprites()
    {
        // With the infix "2" the sprites are sought under
        // GraphicsParentSpriteButton2/GraphicsScaler.
        var parent = "GraphicsParentSpriteButton" + mButtonSpriteInfix;
        mSpriteButtonDown = Find("ButtonSpriteDown");
        mSpriteButtonUpUnaCapa = Find("ButtonSpriteUpUnaCapa");
        mSpriteButtonUpUnaCapaOnlyColor = Find("ButtonSpriteUpUnaCapaOnlyColor");
        mSign = Find("ButtonSpriteSign");
        mSign.Disable();
        mFade = mSign.Owner.Parent?.GetComponent<FadesBeforeHim>();
        // The parent object must exist, but it may lack the sync component.
        mSpritesSync = mLogicConnectable.Owner.FindChild(parent)!.GetComponent<GraphicsTileSync>();
        mSpritesSync?.Initialize();

        GraphicsSprite Find(string name)
        {
            var sprite = mLogicConnectable.SpriteOfButton($"{parent}/GraphicsScaler/{name}");
            // The parent is set straight before the sprite, since turning it afterwards would turn
            // the sprite along.
            sprite.Transform.Parent!.Rotation = Quaternion.Identity;
            sprite.Transform.Rotation = Quaternion.Identity;
            return sprite;
        }
    }
}
