/*
 * Asks the game's script module whose face is speaking, and searches the visible sprites for a
 * layer of the portrait.
 */
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>Whoever is in the portrait frame.</summary>
public static class FaceWords
{
    [Sight("the face of {} is in the frame")]
    public static bool IsInFrame(Stage stage, string face) => LuaModule.GetInstance().IsSpeaking(face);

    /// <summary>
    /// Name and animation must match on one sprite, and a sprite outside a HudSpriteFace does not
    /// count.
    /// </summary>
    [Sight("its {} plays {}")]
    public static bool Plays(Stage stage, string layer, string animation) => stage.Play.Visible.OfType<AtlasSprite>().Any(sprite =>
        sprite.Name == layer && sprite.CurrentName == animation && sprite.GetComponentInParent<HudSpriteFace>() != null);
}
