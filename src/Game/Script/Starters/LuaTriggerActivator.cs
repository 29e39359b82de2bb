using NightShift.Engine;

namespace NightShift.Game;

/// <summary>While somebody is inside, it switches triggers of scripts on or off, and may move the place to start again from.</summary>
public class LuaTriggerActivator : LogicTrigger
{
    public LuaTrigger[] LuaTriggers = [];

    public LuaTriggerActivatorMode Mode;

    /// <summary>The intern restarts here from now on.</summary>
    public Node? NewInitialPosition;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (!CheckCollisions())
            return currentState;
        foreach (var trigger in LuaTriggers)
        {
            if (trigger != null)
                trigger.ProcessActivatorMode(Mode);
        }
        if (NewInitialPosition != null && mGameManager.mVavove != null)
            mGameManager.mVavove.SetInitialPosition(NewInitialPosition.GetPosition().ToVector2());
        return currentState;
    }
}
