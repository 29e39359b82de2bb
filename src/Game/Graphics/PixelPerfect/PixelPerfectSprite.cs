using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sprite whose pixels lie on those of the screen.</summary>
public class PixelPerfectSprite : PixelPerfectPicture
{
    private AtlasSprite? spriteRenderer;

    protected override Vector2 PictureSize
    {
        get
        {
            spriteRenderer ??= GetComponent<AtlasSprite>();
            return spriteRenderer is { AnimationCount: > 0 }
                ? new Vector2(spriteRenderer.GetAnimation(0).Source.CellWidth, spriteRenderer.GetAnimation(0).Source.CellHeight)
                : Vector2.Zero;
        }
    }

    protected override Vector3 WorldScale => new(scale);
}
