namespace NightShift.Game;

/// <summary>Points at the spider beyond the edge of the screen.</summary>
public partial class HudAraneaOutOfScreen : HudVavoveOutOfScreen
{
}
