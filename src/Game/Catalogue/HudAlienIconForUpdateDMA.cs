namespace NightShift.Game;

/// <summary>Shows which creature or page is new in the catalogue.</summary>
[Placeholder]
public partial class HudAlienIconForUpdateDMA : HudSprite
{
    public void SetAlienIcon(bool aIsExtraPage, int aPage) { }
}
