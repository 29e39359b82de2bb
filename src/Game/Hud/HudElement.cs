namespace NightShift.Game;

/// <summary>Something on the HUD that can be shown, pressed and focused.</summary>
public partial class HudElement : LogicComponent
{
}
