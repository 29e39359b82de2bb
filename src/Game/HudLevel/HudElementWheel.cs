using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The handle of a wheel follows the finger up and down, and stays where it is let go: its height is the value.</summary>
public class HudElementWheel : HudElementDeviceSlider
{
    /// <summary>A handle that is gripped this far from its middle comes to the finger, at so many units a second.</summary>
    private const float CatchUpDistance = 50;
    private const float CatchUpSpeed = 1000;

    /// <summary>The ends of its way, from where the template places the handle.</summary>
    public float mMaxPosition = 180;
    public float mMinPosition = -180;

    private LogicWheel mLogicWheel = null!;

    /// <summary>From the finger up to the handle.</summary>
    private float mDisplacement;

    protected override LogicSliderDevice Device => mLogicWheel;

    private bool IsAtTerminal => mGameManager.mVavove != null && mGameManager.mVavove.IsOnTerminal();

    private int Range => mLogicWheel.mMaxValue - mLogicWheel.mMinValue;

    public override void Initialize()
    {
        mLogicWheel = GetComponentInParent<LogicWheel>()!;
        base.Initialize();
        mMins = SliderPosition + Vector2.UnitY * mMinPosition;
        mMaxs = SliderPosition + Vector2.UnitY * mMaxPosition;
    }

    public override void ResetLevel()
    {
        mWasConnected = true;
        base.ResetLevel();
        SliderPosition = PlaceOf(mLogicWheel.mDefaultValue);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        UpdateHudElementPosition();
    }

    public int GetWheelValue() => mLogicWheel.mMinValue + (int)MathF.Round((SliderPosition.Y - mMins.Y) / (mMaxs.Y - mMins.Y) * Range);

    /// <summary>Where the handle stands for that value.</summary>
    public Vector2 PlaceOf(int value) => Vector2.Lerp(mMins, mMaxs, Range == 0 ? 0.5f : (float)(value - mLogicWheel.mMinValue) / Range);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var isConnected = mLogicWheel.IsActivated();
        if (!isConnected && !mWasConnected)
            return currentState;
        mWasConnected = isConnected;
        if (isConnected && mHasTouch)
        {
            Drag(mClicksInfo[0].mClickPosition);
        }
        else
        {
            Play(isConnected ? "Idle" : "Disconnected");
            // Also when the power goes under the finger, or he would hold his tablet up for good.
            if (!mHasToGetNewInitialPosition)
                Gesture(IsAtTerminal ? ActivateTabletMode.TerminalPressEnd : ActivateTabletMode.PressEnd);
            mHasToGetNewInitialPosition = true;
        }
        mLogicWheel.SetValue(GetWheelValue());
        return currentState;
    }

    private void Drag(Vector2 finger)
    {
        Gesture(IsAtTerminal ? ActivateTabletMode.TerminalPressStart : ActivateTabletMode.PressStart);
        var gap = SliderPosition.Y - finger.Y;
        if (mHasToGetNewInitialPosition)
            mDisplacement = gap;
        mHasToGetNewInitialPosition = false;
        if (MathF.Abs(gap) >= CatchUpDistance)
            mDisplacement -= MathF.Sign(gap) * CatchUpSpeed * Time.Delta;
        DragTo(mLogicWheel.IsSideways ? SliderPosition : finger + Vector2.UnitY * mDisplacement);
        UpdateHudElementPosition();
    }

    private void UpdateHudElementPosition()
    {
        if (mLogicWheel.Knob is not { } knob || !knob.IsInitialized())
            return;
        knob.Transform.Position = new Vector3(SliderPosition + Vector2.UnitX, knob.Transform.Position.Z);
        knob.RecalculateInitialTransforms();
    }
}
