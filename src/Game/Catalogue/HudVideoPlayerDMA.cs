namespace NightShift.Game;

/// <summary>Shows the films of the catalogue.</summary>
[Placeholder]
public partial class HudVideoPlayerDMA : HudElement
{
    public void ForceSetSmall() { }

    public void OnEscAction() { }

    public bool IsFullScreen() => false;
}
