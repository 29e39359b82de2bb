using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A quad as large as its picture, whose pixels lie on those of the screen.</summary>
public class PixelPerfectQuad : PixelPerfectPicture
{
    protected override Vector2 PictureSize
    {
        get
        {
            if (GetComponent<Renderer>()?.SharedMaterial?.MainTexture is not { } picture)
                return Vector2.Zero;
            picture.IsSmooth = false;
            return new Vector2(picture.Width, picture.Height);
        }
    }

    protected override Vector3 WorldScale => scale * new Vector3(PictureSize / PixelPerfect.pixelsPerUnit, 1);
}
