/*
 * Holds what a HUD text shows: a pack and an id, or a forced string.
 */
namespace NightShift.Game;

/// <summary>A text on the HUD.</summary>
public partial class HudText : HudElement
{
    public string textPack = "";
    public string textID = "";
    public bool forceText;
    public string textToForce = "";

    public virtual void UpdateText(bool aProcessTags) { }
}
