using System.Numerics;

namespace NightShift.Game;

/// <summary>A picture whose pixels lie on those of the screen.</summary>
public abstract class PixelPerfectPicture : PixelPerfectObject
{
    public int scale = 1;

    /// <summary>It never moves: once the level runs it needs no more care.</summary>
    public bool onlyAtStart;

    private Vector3 positionOffset;

    protected abstract Vector2 PictureSize { get; }

    protected abstract Vector3 WorldScale { get; }

    public override void Refresh()
    {
        PixelPerfect.SetWorldScale(Transform, WorldScale);
        // The middle of an odd number of pixels lies within one.
        var half = new Vector2(PictureSize.X % 2, PictureSize.Y % 2) / 2;
        PixelPerfect.Snap(
            Transform, PixelPerfect.unitsPerPixel * scale, PixelPerfect.unitsPerPixel * half + PixelPerfect.Nudge, ref positionOffset);
        if (onlyAtStart && ManagerController.LevelIsLoaded)
            Enabled = false;
    }
}
