namespace NightShift.Game;

/// <summary>Opens or closes ways for those whose paths heed the blockers.</summary>
public class LogicTriggerPathBlocker : LogicTrigger
{
    public ActivateModeLogicTriggerPathBlocker mActivateMode;

    /// <summary>The blockers it switches.</summary>
    public LogicPathBlocker[] mFuraxBlockers = [];

    private bool lHasToNotify;

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        foreach (var blocker in mFuraxBlockers)
            blocker.AddPathBlockerTrigger(this);
    }

    public override void UpdateComponent()
    {
        if (lHasToNotify)
        {
            lHasToNotify = false;
            foreach (var blocker in mFuraxBlockers)
                blocker.OnPathBlockerTriggerChange(this);
        }
        base.UpdateComponent();
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        // The blockers ask for the new state, which holds only after this call.
        lHasToNotify = true;
    }
}
