using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The sign stands where the line from the middle of the screen to the intern leaves the screen, its arrow beyond it.
public partial class HudVavoveOutOfScreen
{
    /// <summary>The upper right corner, in sizes of the sign. The pause button lies there, and takes the taps.</summary>
    private const float CornerOfPause = 1.25f;

    /// <summary>Degrees by which the arrow is drawn turned from pointing up.</summary>
    public float mArrowAngleOffset = 225;

    /// <summary>From the middle of the sign to that of the arrow.</summary>
    public float mArrowRadium = 60;

    public Vector3 mArrowCenterOffset;

    private Vector2 mInitSize;
    private Vector2 mArrowInitSize;
    private Vector2 mArrowInitSizeReal;
    private float mArrowRadiumReal;

    public override void SetPosition()
    {
        if (mLogicToFollow == null || myRenderer is not { Enabled: true })
            return;
        var center = mHudManager.GetHudCenter();
        var target = mLogicToFollow.GetGraphicsWorldPosition().ToVector2();
        var half = graphicDimensions * Transform.LocalScale.ToVector2() / 2;
        var room = mHudManager.GetHudHalfSize() - half - positionOffset * mCameraManager.mZoom;
        var place = FindEdge(center, target, room, room - half * 2 * CornerOfPause) - mArrowCenterOffset.ToVector2();
        Transform.Position = new Vector3(place, mHudManager.GetHudZ(Order) + mHudZDisplacement);
        if (target != place)
            PointArrow(Vector2.Normalize(target - place));
    }

    public override void SetScale()
    {
        var zoom = mCameraManager.mZoom;
        var size = useRelativeHudScale ? relativeScale.ToVector2() * mHudManager.GetHudSize() / zoom
            : scaleAffectedByZoom ? mArrowInitSize
            : mArrowInitSize * initialScale.ToVector2() * zoom;
        mArrow.SetSize(size);
        base.SetScale();
    }

    // Where the line to the target crosses the first edge, or that of the upper right corner.
    private static Vector2 FindEdge(Vector2 center, Vector2 target, Vector2 room, Vector2 corner)
    {
        var way = target - center;
        if (way == Vector2.Zero)
            return target;
        var length = MathF.Min(room.X / MathF.Abs(way.X), room.Y / MathF.Abs(way.Y));
        if (way is { X: > 0, Y: > 0 })
            length = MathF.Min(length, MathF.Max(corner.X / way.X, corner.Y / way.Y));
        return center + way * length;
    }

    private void PointArrow(Vector2 direction)
    {
        var zoom = mCameraManager.mZoom;
        var place = (mArrowCenterOffset.ToVector2() + direction * mArrowRadium) * zoom;
        mArrow.Transform.LocalPosition = new Vector3(place, -0.01f);
        var turn = float.RadiansToDegrees(MathF.Atan2(-direction.X, direction.Y));
        mArrow.Transform.LocalAngles = new Vector3(0, 0, turn + mArrowAngleOffset);
    }

    private void SetSizeDependingOnDeviceSize()
    {
        if (mArrowRadiumReal == 0)
            mArrowRadiumReal = mArrowRadium;
        var scale = mGameManager.GetDeviceSize() switch
        {
            DeviceSize.Large => mScaleLARGE,
            DeviceSize.Medium => mScaleMEDIUM,
            _ => mScaleSMALL,
        };
        SetSpriteSize(mInitSize * scale);
        mArrowInitSize = mArrowInitSizeReal * scale;
        mArrowRadium = mArrowRadiumReal * scale;
    }
}
