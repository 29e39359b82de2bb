/*
 * Takes calls about skipping without acting, and reports the wait as over.
 */
namespace NightShift.Game;

/// <summary>Skips a scene.</summary>
public partial class HudSkipCutscene : HudSprite
{
    public void CancelSkipUntilVideoEnd(bool aUnpause) { }

    public void ShowConfirmation() { }

    public bool TimeSinceLastSkipIsOver() => true;
}
