namespace NightShift.Game;

/// <summary>Lies behind the sliding puzzle: a tap on it asks to leave.</summary>
public class HudElementPuzzleBackground : HudElement
{
    private LogicPuzzle? mLogicPuzzle;

    public void SetLogicPuzzle(LogicPuzzle aPuzzle) => mLogicPuzzle = aPuzzle;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        var click = mClicksInfo[0];
        var isCursor = click.mTouchId is ETouchId.Touch_Click or ETouchId.Touch_Drag;
        var wantsToLeave = isCursor ? click is { mHasClickInfo: true, mClickPhase: EClickPhase.DOWN } : mHasTouchUp;
        if (!wantsToLeave || mLogicPuzzle == null)
            return currentState;
        mLogicPuzzle.EndPuzzle(isCursor);
        // Not a finger, which has lifted already: the lock would swallow its next tap.
        if (isCursor && mLogicPuzzle.CanEndPuzzle())
            mHudManager.LockTouchId(click.mTouchId, this);
        return currentState;
    }
}
