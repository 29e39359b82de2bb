/*
 * Accepts the calls that drive a face and does nothing with them.
 */
namespace NightShift.Game;

/// <summary>A talking face.</summary>
public partial class HudSpriteFace : HudSprite
{
    public void UpdateStuff() { }

    public void CancelBlocks() { }

    public void SetCurrentAnimation(string aAnimation) { }
}
