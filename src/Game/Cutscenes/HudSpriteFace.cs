namespace NightShift.Game;

/// <summary>A talking face.</summary>
public partial class HudSpriteFace : HudElement
{
    public void UpdateStuff() { }
}
