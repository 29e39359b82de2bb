namespace NightShift.Game;

/// <summary>Counts down.</summary>
public partial class HudCountdown : HudElement
{
    public void ResumeCountdown() { }
}
