namespace NightShift.Game;

/// <summary>Lies behind a question and keeps all touches from what is below.</summary>
public class HudMainBackgroundConfirmation : HudTexture
{
    private const int AboveAll = 100001;
    private const int BelowButtons = 99999;

    /// <summary>Updates left in which it lies above everything, so that the tap that opened the question answers nothing.</summary>
    private int mFramesAfter;

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        SetPriority(AboveAll);
        mFramesAfter = 2;
    }

    public override void Disable()
    {
        base.Disable();
        ClearLockedIds();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mFramesAfter > 0)
        {
            mFramesAfter--;
        }
        else if (!mHasTouch)
        {
            ClearLockedIds();
            SetPriority(BelowButtons);
            lockTouchId = false;
        }
    }

    private void SetPriority(int priority)
    {
        if (clickPriority == priority)
            return;
        clickPriority = priority;
        mHudManager.ForceSortHudElements();
    }
}
