using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows art at a whole zoom: each of its pixels is so many on the screen.</summary>
public class PixelPerfectCamera : Component
{
    public float pixelsPerUnit = 16;
    public int pixelZoom = 1;
    public bool stickToPixelGrid;

    private Camera? mCam;
    private int checkedPixelZoom;
    private Vector3 positionOffset;

    protected override void OnCreated() => mCam = GetComponent<Camera>();

    protected override void OnFrame()
    {
        PixelPerfect.SetPixelPerfect(pixelsPerUnit, pixelZoom);
        if (mCam is not null)
            mCam.OrthographicSize = Screen.Height / pixelsPerUnit / pixelZoom / 2;
        if (stickToPixelGrid || pixelZoom != checkedPixelZoom)
            PixelPerfect.Snap(Transform, PixelPerfect.unitsPerPixel, Vector2.Zero, ref positionOffset);
        if (pixelZoom == checkedPixelZoom)
            return;
        checkedPixelZoom = pixelZoom;
        foreach (var follower in World.FindAll<PixelPerfectObject>())
            follower.Refresh();
    }
}
