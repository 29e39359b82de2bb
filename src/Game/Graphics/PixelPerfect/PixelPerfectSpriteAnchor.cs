using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

public class PixelPerfectSpriteAnchor : PixelPerfectAnchor
{
    protected override Vector2 FitToZoom(bool aHasToShrink)
    {
        var scale = aHasToShrink ? 1f / PixelPerfect.pixelScale : 1;
        Transform.LocalScale = new Vector3(scale);
        return GetComponent<AtlasSprite>() is { AnimationCount: > 0 } sprite
            ? new Vector2(sprite.GetAnimation(0).Source.CellWidth, sprite.GetAnimation(0).Source.CellHeight)
                * PixelPerfect.unitsPerPixel * scale / 2
            : Vector2.Zero;
    }
}
