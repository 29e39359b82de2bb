using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Pins its object to an edge or a corner of a pixel perfect view.</summary>
public abstract class PixelPerfectAnchor : PixelPerfectObject
{
    public PixelPerfectCamera? anchorCamera;
    public AnchorType anchorType;

    /// <summary>Keeps its size on the screen whatever the zoom.</summary>
    public bool zoomsWithCamera = true;

    /// <summary>Scales the object for the zoom, and answers half its size in the world.</summary>
    protected abstract Vector2 FitToZoom(bool aHasToShrink);

    public override void Refresh()
    {
        var zoom = PixelPerfect.pixelScale;
        var half = FitToZoom(zoomsWithCamera && zoom != 0);
        if (anchorCamera is null || zoom == 0)
            return;
        var room = PixelPerfect.GetMainGameViewSize() * PixelPerfect.unitsPerPixel / zoom / 2 - half;
        var side = new Vector2((int)anchorType % 3 - 1, 1 - (int)anchorType / 3);
        var place = anchorCamera.Transform.Position.ToVector2() + side * room;
        Transform.Position = (zoomsWithCamera ? place : place + PixelPerfect.Nudge).ToVector3();
    }
}
