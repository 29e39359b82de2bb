using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Three spaces, all with x to the right and y up: the screen in pixels, the HUD in world units, both from the lower
// left corner, and the world.
public sealed partial class HudManager
{
    private const float ZFromCamera = 1;

    public Vector2 GetHudSize() => mCameraManager.adaptedViewPortSize;

    public Vector2 GetHudHalfSize() => GetHudSize() / 2;

    /// <summary>Where the camera is in the level.</summary>
    public Vector2 GetHudCenter() => CameraPosition.ToVector2();

    private Vector3 CameraPosition => mCameraManager.mCamera.Transform.Position;

    /// <summary>In degrees about x, y and z.</summary>
    public Vector3 GetHudRotation() => mCameraManager.mCamera.Transform.LocalAngles;

    public float GetHudZ() => CameraPosition.Z + ZFromCamera;

    public float GetHudZ(GraphicsZ aOrderHUD) => CameraPosition.Z + OrderToZ(aOrderHUD);

    public static float OrderToZ(GraphicsZ aOrderHUD) => 100 + ZFromCamera - (int)aOrderHUD;

    public static float GetZFromCamera() => ZFromCamera;

    // Pixels are measured with the shape of the screen, whatever the camera's own.
    private Vector2 ScreenViewSize => new(Screen.Aspect * GetHudSize().Y, GetHudSize().Y);

    private static Vector2 ScreenSize => new(Screen.Width, Screen.Height);

    public Vector2 ScreenToHud(Vector2 screen) => screen / ScreenSize * ScreenViewSize;

    public Vector2 HudToScreen(Vector2 hud) => hud / ScreenViewSize * ScreenSize;

    public Vector2 HudToWorld(Vector2 hud) => GetHudCenter() + hud - ScreenViewSize / 2;

    public Vector2 WorldToHud(Vector2 world) => world - GetHudCenter() + ScreenViewSize / 2;

    public Vector2 ScreenToWorld(Vector2 screen) => HudToWorld(ScreenToHud(screen));

    public Vector2 WorldToScreen(Vector2 world) => HudToScreen(WorldToHud(world));

    /// <summary>From the middle of the view.</summary>
    public Vector3 GetHudRelativePosition(EHudPosition aPosition) => (GetHudHalfSize() * aPosition switch
    {
        EHudPosition.TOP_LEFT => new Vector2(-1, 1),
        EHudPosition.TOP_RIGHT => Vector2.One,
        EHudPosition.BOTTOM_LEFT => -Vector2.One,
        EHudPosition.BOTTOM_RIGHT => new Vector2(1, -1),
        _ => Vector2.Zero,
    }).ToVector3();

    public Vector3 GetHudWorldPosition(EHudPosition aPosition) => CameraPosition + GetHudRelativePosition(aPosition);

    public bool IsWorldAreaInScreenPoint(Vector3 aWorldPoint) => IsOnScreen(aWorldPoint.ToVector2(), Vector2.Zero);

    /// <summary>
    /// A percentage of 1 stands for the whole view, more for a margin around it. With full overlapping one of the two
    /// rectangles has to lie inside the other.
    /// </summary>
    public bool IsWorldAreaInScreenQuad(Vector3 aWorldPoint, Vector2 aGraphicsSize, bool aFullOverlapping, Vector2 aScreenPercentage)
    {
        var area = new Quad(WorldToHud(aWorldPoint.ToVector2()).ToVector3(), aGraphicsSize.X, aGraphicsSize.Y);
        var size = GetHudSize() * aScreenPercentage;
        var screen = new Quad(WorldToHud(GetHudCenter()).ToVector3(), size.X, size.Y);
        return aFullOverlapping ? area.CompleteOverlaps(screen) : area.Overlaps(screen);
    }

    /// <summary>One of the circle's four outermost points is on the screen.</summary>
    public bool IsWorldAreaInScreenCircle(Vector3 aWorldPoint, float aAreaRadius, Vector2 aScreenPercentage)
    {
        var margin = (aScreenPercentage - Vector2.One) * ScreenSize / 2;
        var (across, up) = (new Vector2(aAreaRadius, 0), new Vector2(0, aAreaRadius));
        var center = aWorldPoint.ToVector2();
        return IsOnScreen(center - across, margin) || IsOnScreen(center + across, margin) ||
            IsOnScreen(center - up, margin) || IsOnScreen(center + up, margin);
    }

    private bool IsOnScreen(Vector2 world, Vector2 margin)
    {
        var pixel = WorldToScreen(world);
        return pixel.X >= -margin.X && pixel.X <= Screen.Width + margin.X && pixel.Y >= -margin.Y && pixel.Y <= Screen.Height + margin.Y;
    }
}
