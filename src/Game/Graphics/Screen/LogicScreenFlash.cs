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

    private static readonly StatePair sRise = new(LogicState.Idle);
    private static readonly StatePair sFlashing = new(LogicState.Idle, LogicScreenFlashState.Flashing);
    private static readonly StatePair sEnd = new(LogicState.Idle, LogicScreenFlashState.End);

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
        myRenderer.Enabled = true;
        Show(0);
    }

    public bool IsActive() => currentState == sFlashing || currentState == sEnd;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(sFlashing);
        validStates.Add(sEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (currentState == sRise)
            return UpdateRise();
        if (currentState == sFlashing)
        {
            mFlashCurrentTimeFlashing += Time.Delta;
            return mFlashTimeFlashing <= mFlashCurrentTimeFlashing ? sEnd : sFlashing;
        }
        return currentState == sEnd ? UpdateFall() : currentState;
    }

    protected override void ChangeState(StatePair newState) => myRenderer.Enabled = newState == sFlashing || newState == sEnd;

    private StatePair UpdateRise()
    {
        Show(mFlashCurrentAlphaValue);
        mFlashCurrentAlphaValue += Step(mRiseTime);
        if (mFlashCurrentAlphaValue < 1)
            return sRise;
        mFlashCurrentAlphaValue = 1;
        Show(1);
        return sFlashing;
    }

    private StatePair UpdateFall()
    {
        Show(mFlashCurrentAlphaValue);
        mFlashCurrentAlphaValue -= Step(mFallTime);
        if (mFlashCurrentAlphaValue >= 0)
            return sEnd;
        mFlashCurrentAlphaValue = 0;
        Show(0);
        mDelegateOnFinish?.Invoke();
        return Deactivated;
    }

    private static float Step(float duration) => duration <= 0 ? 2 : Time.Delta / duration;

    private void Show(float coverage) => myRenderer.Material.Color = mCurrentColor with { A = mCurrentColor.A * coverage };
}
