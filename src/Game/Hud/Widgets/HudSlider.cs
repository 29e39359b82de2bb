using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A value from 0 to 1 to be dragged. Below it stand "Handle" and "Hover".</summary>
public class HudSlider : HudSprite
{
    /// <summary>Length of the track.</summary>
    public float mBaseWidth = 420;

    public float mHandleWidth = 69;

    /// <summary>Room between the handle and the end of the track.</summary>
    public float mSeparation = 10;

    public float value = 0.5f;

    private HudSprite? handleHudSprite;
    private GraphicsSprite? mHoverSprite;
    private float mLerpMin;
    private float mLerpMax;

    /// <summary>From 1 at the last change down to 0.</summary>
    private float mTimeSinceClick;

    private bool mHadLockedTouch;

    public override void Initialize()
    {
        mHoverSprite = Owner.FindChild("Hover") is { } hover ? SpriteOf(hover) : null;
        base.Initialize();
        handleHudSprite = OptionalPart<HudSprite>("Handle");
        if (handleHudSprite != null && !handleHudSprite.IsInitialized())
            handleHudSprite.Initialize();
        var reach = mBaseWidth / 2 - mHandleWidth / 2 - mSeparation;
        mLerpMin = positionOffset.X - reach;
        mLerpMax = positionOffset.X + reach;
        PositionHandle();
        SetHoverSize();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(Over);
    }

    public float GetValue() => value;

    public void SetValue(float newValue)
    {
        value = Math.Clamp(newValue, 0, 1);
        PositionHandle();
    }

    /// <summary>The value at a place of the track.</summary>
    public float GetPosPercentage(float x) => Math.Clamp((x - mLerpMin) / (mLerpMax - mLerpMin), 0, 1);

    /// <summary>Held, or changed a moment ago.</summary>
    public bool IsUsingSlider() => HasLockedTouch() || mTimeSinceClick > 0;

    public void SetTimeSinceClick() => mTimeSinceClick = 1;

    public override bool CanAClickStay() => true;

    public override bool DoClick(ETouchId touchId, EClickPhase phase, Vector2 position)
    {
        // It is offered every touch of the screen; one that holds the handle is noted in UpdateState.
        if (touchId != ETouchId.AButton)
            return base.DoClick(touchId, phase, position);
        SetTimeSinceClick();
        if (phase != EClickPhase.STAY)
            mHudManager.UnlockTouchId(ETouchId.AButton);
        else if (CanClick(touchId))
            mHudManager.LockTouchId(ETouchId.AButton, this);
        return true;
    }

    public override bool ForceDoClick(ETouchId clickId, EClickPhase phase, Vector2 position)
    {
        SetTimeSinceClick();
        return false;
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        mHadLockedTouch = false;
        mTimeSinceClick = 0;
    }

    public override void OnDeactivateHudElement()
    {
        base.OnDeactivateHudElement();
        mTimeSinceClick = 0;
    }

    private void PositionHandle()
    {
        if (handleHudSprite == null)
            return;
        handleHudSprite.positionOffset = new Vector2(float.Lerp(mLerpMin, mLerpMax, value), positionOffset.Y);
        handleHudSprite.UpdatePositionAndScale();
    }

    private void SetHoverSize() => mHoverSprite?.SetSize(new Vector2(470, 50) * mCameraManager.mZoom);

    public override void SetScale()
    {
        base.SetScale();
        handleHudSprite?.ForceSetScale();
        SetHoverSize();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        handleHudSprite?.ForceSetPosition();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetHoverSize();
    }

    public override void OnFocus() => SetNewState(ToSub(Over));

    public override void OnUnFocus() => SetNewState(ToSub(Normal));

    /// <summary>A finger that slips off the track still drags the handle.</summary>
    private bool IsHeld => mHasTouch || HasLockedNonATouch();

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mHadLockedTouch != HasLockedTouch())
        {
            mHadLockedTouch = HasLockedTouch();
            mGameManager.SetIsMovementAllowedEvenWhenClickingCursor(mHadLockedTouch, this);
        }
        if (SubState == Normal)
            return IsHeld || IsUnderPointer ? ToSub(Over) : currentState;
        if (SubState != Over)
            return currentState;
        if (IsHeld && mClicksInfo[0] is { mHasClickInfo: true } click)
        {
            SetTimeSinceClick();
            SetValue(GetPosPercentage((click.mClickPosition.X - mHudManager.GetHudHalfSize().X) / mCameraManager.mZoom));
        }
        return IsHeld || HasFocus || IsUnderPointer ? currentState : ToSub(Normal);
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != 0)
            return;
        ShowFocus(false);
        if (newState.subState == Over)
            mHudManager.SetFocus(this, false);
    }

    /// <summary>The handle blinks with its light; what lies under it still shows the value.</summary>
    private void ShowFocus(bool isFocused)
    {
        if (mHoverSprite != null)
            ShowLight(mHoverSprite, isFocused);
        if (handleHudSprite?.GetRenderer() is { } renderer)
            renderer.Enabled = !isFocused || IsBlinkOn;
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        ShowFocus(currentState == ToSub(Over) && HasFocus);
        mTimeSinceClick = MathF.Max(0, mTimeSinceClick - 0.33f * Time.Delta);
    }
}
