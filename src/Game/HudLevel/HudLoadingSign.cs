namespace NightShift.Game;

/// <summary>Turns while a level loads.</summary>
public partial class HudLoadingSign : HudTexture
{
    public void SetLoadingHudOrder() { }

    public void NotifyDisableRenderer() { }

    public void EndNotifyDisableRenderer() { }
}
