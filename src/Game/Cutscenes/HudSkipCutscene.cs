namespace NightShift.Game;

/// <summary>Skips a scene.</summary>
public partial class HudSkipCutscene : HudElement
{
    public void CancelSkipUntilVideoEnd(bool aUnpause) { }
}
