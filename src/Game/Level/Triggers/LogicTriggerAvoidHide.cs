/*
 * Copies the trigger's state to the intern's mAvoidHide, true on entering Activated and false on
 * entering Idle; a change to another state leaves the flag as it was.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The intern cannot hide in here.</summary>
public class LogicTriggerAvoidHide : LogicTrigger
{
    private LogicVavove? mVavove;

    public override void Initialize()
    {
        base.Initialize();
        mVavove = World.FindFirst<LogicVavove>();
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (mVavove != null && newState.mainState is LogicState.Idle or LogicTriggerState.Activated)
            mVavove!.mAvoidHide = newState.mainState == LogicTriggerState.Activated;
    }
}
