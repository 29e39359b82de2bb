namespace NightShift.Game;

/// <summary>Counts down.</summary>
[Placeholder]
public partial class HudCountdown : HudElement
{
    /// <summary>Seconds left.</summary>
    public float mCurrentTime;

    public void SetCountdown(float aTime) => mCurrentTime = aTime;

    public void PauseCountdown() { }

    public void ResumeCountdown() { }

    public void FinishCountdown() { }

    public bool HasFinishedCountdown() => true;
}
