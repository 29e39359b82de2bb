/*
 * Tints a renderer on the HUD layer with one colour whose opacity climbs from zero, stays full for
 * a time and drops back, then calls an optional callback. SetTransition stores the settings and
 * zeroes the counters, but changes no state. UpdateState does the rest frame by frame: Idle is the
 * rise, Flashing the hold and End the fall. Rise and fall share mFlashCurrentAlphaValue, so the
 * fall begins at the 1 on which the rise ended.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A coloured flash that rises, holds and falls.</summary>
public class LogicScreenFlash : LogicScreenEffect
{
    public sealed class LogicScreenFlashState : LogicState
    {
        public const int Flashing = 2;
        public const int End = 3;
    }

    private float mRiseTime;
    private float mFallTime;
    private float mFlashTimeFlashing;
    private float mFlashCurrentTimeFlashing;
    private float mFlashCurrentAlphaValue;
    private Action? mDelegateOnFinish;
    private Color mCurrentColor;

    public override void Initialize()
    {
        base.Initialize();
        mHUDZOrder = GraphicsZ.HUD_4;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        Disable();
    }

    /// <summary>All times in seconds.</summary>
    public void SetTransition(float aRise, float aHold, float aFall, Action? aOnFinish, Color aColor)
    {
        mFlashCurrentTimeFlashing = 0;
        mFlashCurrentAlphaValue = 0;
        mRiseTime = aRise;
        mFallTime = aFall;
        mFlashTimeFlashing = aHold;
        mDelegateOnFinish = aOnFinish;
        mCurrentColor = aColor;
        // ChangeState leaves the renderer on only for Flashing and End, so the rise, which runs in
        // Idle, needs it switched on here.
        myRenderer.Enabled = true;
        Show(0);
    }

    public bool IsActive() => SubState is LogicScreenFlashState.Flashing or LogicScreenFlashState.End;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(LogicScreenFlashState.Flashing, LogicScreenFlashState.End);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        LogicState.Idle => UpdateRise(),
        LogicScreenFlashState.Flashing => UpdateFlashing(),
        LogicScreenFlashState.End => UpdateFall(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState) =>
        myRenderer.Enabled = newState.subState is LogicScreenFlashState.Flashing or LogicScreenFlashState.End;

    private StatePair UpdateRise()
    {
        Show(mFlashCurrentAlphaValue);
        mFlashCurrentAlphaValue += Step(mRiseTime);
        if (mFlashCurrentAlphaValue < 1)
            return currentState;
        mFlashCurrentAlphaValue = 1;
        Show(1);
        return ToSub(LogicScreenFlashState.Flashing);
    }

    private StatePair UpdateFlashing()
    {
        mFlashCurrentTimeFlashing += Time.Delta;
        return mFlashTimeFlashing <= mFlashCurrentTimeFlashing ? ToSub(LogicScreenFlashState.End) : currentState;
    }

    private StatePair UpdateFall()
    {
        Show(mFlashCurrentAlphaValue);
        mFlashCurrentAlphaValue -= Step(mFallTime);
        if (mFlashCurrentAlphaValue >= 0)
            return currentState;
        mFlashCurrentAlphaValue = 0;
        Show(0);
        // Runs while the sub-state is still End, because Deactivated takes effect only after it is
        // returned.
        mDelegateOnFinish?.Invoke();
        return Deactivated;
    }

    /// <summary>
    /// A zero or negative duration gives 2, which carries the opacity past 1 or below 0 in one
    /// frame and avoids a division by zero. Otherwise 0.5 seconds at a delta of 0.02 gives 0.04,
    /// about 25 frames.
    /// </summary>
    private static float Step(float duration) => duration <= 0 ? 2 : Time.Delta / duration;

    /// <summary>
    /// Coverage scales the colour's own alpha, so a colour with alpha 0.6 peaks at 0.6.
    /// </summary>
    private void Show(float coverage) => myRenderer.Material.Color = mCurrentColor with { A = mCurrentColor.A * coverage };
}
