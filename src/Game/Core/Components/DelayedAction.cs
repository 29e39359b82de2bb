using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Does something once, so many seconds from now. Its owner updates it every frame.</summary>
public class DelayedAction(Action action, float timeToWait)
{
    private float mDelayedTime;
    private bool mTriggered;

    public void Update()
    {
        if (mTriggered)
            return;
        mDelayedTime += Time.Delta;
        if (timeToWait > mDelayedTime)
            return;
        mTriggered = true;
        action();
    }

    public void Reset()
    {
        mTriggered = false;
        mDelayedTime = 0;
    }

    public DelayedAction Disable()
    {
        mTriggered = true;
        return this;
    }
}
