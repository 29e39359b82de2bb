using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What all that keeps to whole pixels of the screen shares: the size of a pixel of the art, and the zoom.</summary>
public static class PixelPerfect
{
    public static float pixelsPerUnit = 16;
    public static float unitsPerPixel = 0.0625f;

    /// <summary>0 until a camera has set it.</summary>
    public static int pixelScale;

    /// <summary>Keeps edges off the border between two pixels.</summary>
    public static float pixelOffset;

    public static Vector2 Nudge => unitsPerPixel * new Vector2(-pixelOffset, pixelOffset);

    public static void SetPixelPerfect(float importPixelsPerUnit, int pixelZoom)
    {
        pixelsPerUnit = importPixelsPerUnit;
        unitsPerPixel = 1 / pixelsPerUnit;
        pixelScale = pixelZoom;
        pixelOffset = pixelZoom % 2 != 0 ? 0.25f : 0.33f;
    }

    public static Vector2 GetMainGameViewSize() => new(Screen.Width, Screen.Height);

    /// <summary>Puts the object on the grid. What is cut off is kept, so that slow movements still get somewhere.</summary>
    public static void Snap(Transform target, float step, Vector2 shift, ref Vector3 rest)
    {
        var place = target.Position;
        var wanted = (place + rest) / step;
        var snapped = step * new Vector3(MathF.Round(wanted.X), MathF.Round(wanted.Y), MathF.Round(wanted.Z)) + new Vector3(shift, 0);
        if (snapped == place)
            return;
        rest += place - snapped;
        target.Position = snapped;
    }

    /// <summary>A world size with the signs of the size the object has.</summary>
    public static void SetWorldScale(Transform target, Vector3 scale)
    {
        var old = target.LocalScale;
        var parent = target.Parent?.Scale ?? Vector3.One;
        target.LocalScale = new Vector3(Sign(old.X) * scale.X, Sign(old.Y) * scale.Y, Sign(old.Z) * scale.Z) / parent;
    }

    private static float Sign(float value) => value < 0 ? -1 : 1;
}
