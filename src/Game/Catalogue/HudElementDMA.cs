namespace NightShift.Game;

/// <summary>Keeps the catalogue open for as long as it is on the screen.</summary>
public class HudElementDMA : HudElement
{
    public override void AfterActivateHudElement() => DMAController.GetInstance().ActivateDMA();

    public override void OnDeactivateHudElement() => DMAController.GetInstance().DeactivateDMA();
}
