using System.Numerics;

namespace NightShift.Engine;

/// <summary>Looks along +z without perspective, from where its object stands.</summary>
public sealed class Camera : Component
{
    private static readonly List<Camera> sAll = [];

    private float? mAspect;

    public Camera() => sAll.Add(this);

    /// <summary>The first active camera that draws to the screen.</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in sAll)
            {
                if (camera.Owner is not null && camera.IsAlive && camera.Target is null)
                    return camera;
            }
            return null;
        }
    }

    /// <summary>Half the height of the view in world units.</summary>
    public float OrthographicSize { get; set; } = 540;

    /// <summary>What is nearer than this does not show.</summary>
    public float Near { get; set; } = 0.3f;

    public float Far { get; set; } = 10000;

    /// <summary>Width of the view divided by its height: that of the screen or the target unless set.</summary>
    public float Aspect
    {
        get => mAspect ?? (Target is { } target ? (float)target.Width / target.Height : Screen.Aspect);
        set => mAspect = value;
    }

    /// <summary>One bit for each layer that shows.</summary>
    public int CullingMask { get; set; } = -1;

    /// <summary>Cameras draw in this order, the lowest first.</summary>
    public float Depth { get; set; }

    /// <summary>Draws into this picture instead of the screen.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Fills the view before it draws; otherwise it draws over what is there.</summary>
    public bool Clears { get; set; } = true;

    public Color ClearColor { get; set; } = Color.Black;

    /// <summary>Width and height of the view in world units.</summary>
    public Vector2 ViewSize => new(2 * OrthographicSize * Aspect, 2 * OrthographicSize);

    /// <summary>The place in the world, at the camera's own depth, below a pixel counted from the lower left corner.</summary>
    public Vector3 ScreenToWorld(Vector2 pixel)
    {
        var part = pixel / PixelSize - new Vector2(0.5f);
        return Transform.ToWorld(new Vector3(part * ViewSize, 0));
    }

    /// <summary>The pixel, counted from the lower left corner, where a place in the world shows.</summary>
    public Vector2 WorldToScreen(Vector3 place)
    {
        var local = Transform.ToLocal(place);
        return (new Vector2(local.X, local.Y) / ViewSize + new Vector2(0.5f)) * PixelSize;
    }

    /// <summary>Those that draw, in their order: pictures that other things show are painted first.</summary>
    internal static void Collect(List<Camera> cameras)
    {
        cameras.Clear();
        foreach (var camera in sAll)
        {
            if (camera.Owner is null || !camera.IsAlive)
                continue;
            var place = cameras.Count;
            while (place > 0 && camera.IsBefore(cameras[place - 1]))
                place--;
            cameras.Insert(place, camera);
        }
    }

    protected internal override void OnAliveChanged()
    {
        if (IsDestroyed)
            sAll.Remove(this);
    }

    private bool IsBefore(Camera other) =>
        Target is null == other.Target is null ? Depth < other.Depth : Target is not null;

    /// <summary>From world coordinates to -1..1 in x and y, and 0 (near) to 1 (far) in z.</summary>
    internal Matrix4x4 View
    {
        get
        {
            Matrix4x4.Invert(Transform.World, out var toCamera);
            var size = ViewSize;
            var depth = Math.Max(Far - Near, 1e-3f);
            return toCamera * new Matrix4x4(
                2 / size.X, 0, 0, 0,
                0, 2 / size.Y, 0, 0,
                0, 0, 1 / depth, 0,
                0, 0, -Near / depth, 1);
        }
    }

    private Vector2 PixelSize => Target is { } target ? new(target.Width, target.Height) : new(Screen.Width, Screen.Height);
}
