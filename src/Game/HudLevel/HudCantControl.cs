namespace NightShift.Game;

/// <summary>The sign that the player has no control now.</summary>
public partial class HudCantControl : HudElement
{
    public void IgnoreCantControlNextDuringASecond() { }

    public void Show(bool aIgnoreCursor) { }

    public void DoNotShowDueToTempDisable() { }

    public void EndDoNotShowDueToTempDisable() { }

    public void SetTimeToZero() { }

    public void ForceBlockSkip() { }
}
