namespace NightShift.Game;

/// <summary>Lays the boss over the buttons of the devices that he has passed, and under everything else of the HUD.</summary>
public class BossDepth : GraphicsTileSync
{
    public override float CalculateZOnFloor()
    {
        var hud = HudManager.GetInstance();
        return (hud.GetHudZ(GraphicsZ.HUD_BOTONES_ASSETS) + hud.GetHudZ(GraphicsZ.HUD_0)) / 2;
    }
}
