namespace NightShift.Game;

/// <summary>Shows the films of the catalogue.</summary>
public partial class HudVideoPlayerDMA : HudElement
{
    public void ForceSetSmall() { }

    public void OnEscAction() { }
}
