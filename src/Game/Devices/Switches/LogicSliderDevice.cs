using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A device with a handle that the player drags. Triggers and keys drag it too, as a finger that nobody sees.</summary>
public abstract class LogicSliderDevice : LogicConnectable
{
    protected const string Scaler = "GraphicsParent/GraphicsScaler/";
    protected const string Hints = "GraphicsParentHints/GraphicsScaler";

    /// <summary>World units a second.</summary>
    private const float FingerSpeed = 500;

    private HudElementDeviceSlider mSliderElement = null!;
    private GraphicsSprite? mSwitchWheelUp;
    private GraphicsSprite? mSwitchWheelDown;

    /// <summary>Where the unseen finger takes hold, and how far it has gone up from there.</summary>
    private Vector2 mActivateStartPosition;
    private float mPull;

    /// <summary>The handle.</summary>
    public GraphicsSprite Slider { get; private set; } = null!;

    public HudElementDeviceSlider SliderElement => mSliderElement;

    public bool IsSideways => InitialOrientation is Orientation8.Right or Orientation8.Left;

    /// <summary>The way that counts as up.</summary>
    public Vector2 Axis => IsSideways ? Vector2.UnitX : Vector2.UnitY;

    public abstract bool IsActivated();

    /// <summary>The unseen finger goes at least this far, at once.</summary>
    protected virtual float LeastPull => 0;

    public override bool RLConditions() => mIsPowered && IsEnabled() && PlayerHasTriggers;

    public override Vector3 GetHelperPosition() => mSliderElement.Transform.Position;

    public override void TempDisableHudElements() => mSliderElement.StartDisableTemporarily();

    public override void EndTempDisableHudElements() => mSliderElement.EndDisableTemporarily();

    public override void DisableDueToLevelMode()
    {
        base.DisableDueToLevelMode();
        mHudManager.DeactivateHudElement(mSliderElement);
    }

    public override void TryActivateLConnectableDown(bool aUp)
    {
        (mActivateStartPosition, mPull) = (Slider.Transform.Position.ToVector2(), 0);
        MoveFinger(aUp, EClickPhase.DOWN);
    }

    public override void TryActivateLConnectableStay(bool aUp) => MoveFinger(aUp, EClickPhase.STAY);

    public override void TryActivateLConnectableUp(bool aUp) => MoveFinger(aUp, EClickPhase.UP);

    /// <summary>At each end of the track, the trigger or key that moves the handle there now.</summary>
    public void ShowHints(bool canGoUp, bool canGoDown)
    {
        var isShown = mGameManager.IsForTriggers(this);
        ShowHint(mSwitchWheelUp, isShown && canGoUp, "ButtonZR", "KeyR");
        ShowHint(mSwitchWheelDown, isShown && canGoDown, "ButtonZL", "KeyF");
    }

    protected void InitializeSlider<T>() where T : HudElementDeviceSlider, new()
    {
        Slider = Part<GraphicsSprite>(Scaler + "Slider");
        mSliderElement = Part<T>();
        mSwitchWheelUp = OptionalPart<GraphicsSprite>(Hints + "/WheelUpSwitch");
        mSwitchWheelDown = OptionalPart<GraphicsSprite>(Hints + "/WheelDownSwitch");
    }

    private void ShowHint(GraphicsSprite? hint, bool isShown, string button, string key)
    {
        if (hint == null)
            return;
        if (isShown && !hint.IsEnabled())
            hint.Enable();
        else if (!isShown && hint.IsEnabled())
            hint.Disable();
        if (isShown)
            hint.SetAnimation(mGameManager.IsUsingGamepad() ? InputManager.GetInstance().GetGlyph(button) : key);
    }

    private void MoveFinger(bool isUp, EClickPhase phase)
    {
        if (!RLConditions())
            return;
        if (phase != EClickPhase.UP)
            mPull += (isUp ? FingerSpeed : -FingerSpeed) * Time.Delta;
        var place = mActivateStartPosition + Axis * (isUp ? MathF.Max(mPull, LeastPull) : MathF.Min(mPull, -LeastPull));
        mHudManager.SetCurrentWorldClickPosition(place);
        mSliderElement.DoClick(ETouchId.AButton, phase, place);
    }
}
