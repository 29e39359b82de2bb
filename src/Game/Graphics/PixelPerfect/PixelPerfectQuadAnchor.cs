using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

public class PixelPerfectQuadAnchor : PixelPerfectAnchor
{
    protected override Vector2 FitToZoom(bool aHasToShrink)
    {
        if (aHasToShrink)
            Transform.LocalScale = new Vector3(1f / PixelPerfect.pixelScale);
        return Transform.LocalScale.ToVector2() / 2;
    }
}
