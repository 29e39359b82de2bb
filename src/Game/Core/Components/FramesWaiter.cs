namespace NightShift.Game;

/// <summary>Does something once, so many frames from now. A value: keep it in a field and update it there.</summary>
public struct FramesWaiter(int frames, Action? onEnd)
{
    private int mCurrFrame;
    private bool mTriggered;

    public void Update()
    {
        mCurrFrame++;
        if (mTriggered || mCurrFrame < frames)
            return;
        mTriggered = true;
        onEnd?.Invoke();
    }

    public void Reset()
    {
        mCurrFrame = 0;
        mTriggered = false;
    }

    public FramesWaiter Disable()
    {
        mCurrFrame = 0;
        mTriggered = true;
        return this;
    }
}
