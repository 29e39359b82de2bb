/*
 * Changes the page through DMAController, then slides the list's displacement back to zero.
 * ChangePage enters ScrollFinish, where UpdateSlide takes a step each frame and returns to Idle at
 * the end.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Turns the page of the catalogue for its arrows, and slides the list back to its place.</summary>
public class HudScrollDMA : HudElement
{
    private const int ScrollFinish = 5;

    /// <summary>Units a second.</summary>
    public float mDeltaDisplacement = 4000;

    private readonly DMAController mDMAController = DMAController.GetInstance();
    private float mActualDisplacement;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(ScrollFinish);
    }

    public void ChangePage(int direction)
    {
        // Only the sign matters here; UpdateSlide replaces the value with the step of the frame.
        mActualDisplacement = -direction;
        mDMAController.ChangePage(direction > 0 ? 1 : -1);
        SetNewState(ToSub(ScrollFinish));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState == ScrollFinish ? UpdateSlide() : currentState;

    private StatePair UpdateSlide()
    {
        var side = mActualDisplacement < 0 ? -1 : 1;
        mActualDisplacement = side * mDeltaDisplacement * Time.Delta;
        mDMAController.AddDisplacement(-mActualDisplacement);
        // A step may pass zero: from -40, adding 80 gives 40, and times a side of -1 that is -40.
        // This is below 0.5, so the slide ends and the rest is set to exactly 0.
        if (mDMAController.GetDisplacement() * side >= 0.5f)
            return currentState;
        mDMAController.SetDisplacement(0);
        (lockTouchId, canClickThrough) = (false, true);
        return To(LogicState.Idle);
    }
}
