namespace NightShift.Game;

/// <summary>A picture on the HUD.</summary>
public partial class HudTexture : HudElement
{
}
