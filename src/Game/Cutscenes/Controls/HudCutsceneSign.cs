namespace NightShift.Game;

/// <summary>Shows that a scene plays by itself.</summary>
public partial class HudCutsceneSign : HudElement
{
    public void UpdateRenderer() { }
}
