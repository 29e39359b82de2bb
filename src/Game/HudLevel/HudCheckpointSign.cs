namespace NightShift.Game;

/// <summary>Tells of a checkpoint.</summary>
public partial class HudCheckpointSign : HudTexture
{
    public void Show() { }

    public void Hide() { }
}
