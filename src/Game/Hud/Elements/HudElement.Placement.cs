using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Where the element is, and the area in which it can be pressed. The design position of a screen element is a fraction
// of the view from its corner, its design scale a fraction of the view's size.
public partial class HudElement
{
    /// <summary>What can be pressed: on the HUD, or in the world for an element that lives there.</summary>
    public Quad quad;

    protected Vector3 relativeElementPosition;
    protected Vector3 relativeScale;

    /// <summary>As its author placed it.</summary>
    protected Vector3 initialScale;
    protected Vector3 initialPosition;

    /// <summary>Takes the placement that the object has now as the designed one.</summary>
    public void RecalculateInitialTransforms()
    {
        initialScale = Transform.LocalScale;
        initialPosition = Transform.Position;
        CalculateTransforms(initialScale, initialPosition);
    }

    /// <summary>After a change of the zoom, the screen or the element's own offsets.</summary>
    public void RecalculateTransforms() => CalculateTransforms(initialScale * mCameraManager.mZoom, initialPosition);

    private void CalculateTransforms(Vector3 scale, Vector3 position)
    {
        var size = mHudManager.GetHudSize();
        var isRight = alignment is HudAlignment.TopRight or HudAlignment.BottomRight;
        var isTop = alignment is HudAlignment.TopLeft or HudAlignment.TopRight;
        relativeElementPosition = new Vector3(
            (isRight ? -position.X : position.X) * size.X, (isTop ? -position.Y : position.Y) * size.Y, mHudZDisplacement);
        relativeScale = new Vector3(scale.X, scale.Y, 1);
        RecalculateHudQuad();
    }

    public virtual void RecalculateHudQuad()
    {
        SetScale();
        SetRotation();
        SetPosition();
        SetClickQuad();
    }

    public virtual void SetScale()
    {
        if (isMapElement)
            return;
        var size = mHudManager.GetHudSize();
        Transform.LocalScale = new Vector3(relativeScale.X * size.X, relativeScale.Y * size.Y, 1);
    }

    public virtual void SetRotation()
    {
        if (!isMapElement)
            FaceCamera();
    }

    /// <summary>Half a turn about y as seen from the world, also below an element that is turned itself.</summary>
    protected void FaceCamera()
    {
        var isParentTurned = Owner.Parent is { } parent && parent.Transform.Forward.Z < 0;
        Transform.LocalAngles = mHudManager.GetHudRotation() + new Vector3(0, isParentTurned ? 0 : 180, 0);
    }

    public virtual void SetPosition()
    {
        if (isMapElement)
        {
            Transform.Position = initialPosition + new Vector3(positionOffset, 0);
            return;
        }
        var scale = Transform.LocalScale;
        Place(mReferenceElement == null ? scale.ToVector2() / 2 : Vector2.Zero);
    }

    /// <summary>
    /// Puts the element into its corner, or beside its reference element, so that its edges lie
    /// <paramref name="halfSize"/> from its middle.
    /// </summary>
    protected void Place(Vector2 halfSize)
    {
        var (anchor, inwards) = (Anchor, Inwards);
        var offset = positionOffset * mCameraManager.mZoom;
        if (alignment is HudAlignment.Center or HudAlignment.None)
            halfSize = Vector2.Zero;
        if (alignment == HudAlignment.None)
            offset = Vector2.Zero;
        var place = anchor + inwards * (halfSize + offset);
        Transform.Position = new Vector3(place, mHudManager.GetHudZ(Order)) + relativeElementPosition;
    }

    /// <summary>The middle of the reference element, else the corner of the view.</summary>
    private Vector2 Anchor
    {
        get
        {
            if (mReferenceElement != null)
                return mReferenceElement.PlanePosition;
            var middle = mHudManager.GetHudCenter();
            return alignment is HudAlignment.Center or HudAlignment.None ? middle : middle - Inwards * mHudManager.GetHudHalfSize();
        }
    }

    /// <summary>Signs of the way from the corner to the middle of the view.</summary>
    private Vector2 Inwards => alignment switch
    {
        HudAlignment.TopLeft => new Vector2(1, -1),
        HudAlignment.TopRight => new Vector2(-1, -1),
        HudAlignment.BottomRight => new Vector2(-1, 1),
        _ => Vector2.One,
    };

    public virtual void SetClickQuad()
    {
        var scale = Transform.LocalScale;
        var zoom = mCameraManager.mZoom;
        var growth = new Vector2(clickQuadOffsetRight - clickQuadOffsetLeft, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        SetClickQuad(QuadReference + (growth + positionQuadOffset) * zoom, scale.ToVector2());
    }

    /// <summary>An area of that size, grown by the click offsets.</summary>
    protected void SetClickQuad(Vector2 center, Vector2 size)
    {
        var zoom = mCameraManager.mZoom;
        quad = new Quad(
            new Vector3(center, 0),
            size.X + (clickQuadOffsetLeft + clickQuadOffsetRight) * zoom,
            size.Y + (clickQuadOffsetTop + clickQuadOffsetBottom) * zoom);
    }

    /// <summary>The element's own place in the space of its <see cref="quad"/>.</summary>
    protected Vector2 QuadReference => isMapElement ? PlanePosition : HudPosition;

    /// <summary>From the lower left corner of the view.</summary>
    protected Vector2 HudPosition => PlanePosition - mHudManager.GetHudCenter() + mHudManager.GetHudHalfSize();

    /// <summary>In the world, without the depth.</summary>
    protected Vector2 PlanePosition => Transform.Position.ToVector2();

    public void ForceSetScale() => SetScale();

    public void ForceSetPosition() => SetPosition();

    /// <summary>After every frame; the scale changes only with the zoom.</summary>
    public void UpdatePositionAndScale()
    {
        SetPosition();
        SetRotation();
    }

    /// <summary>Place as a fraction of the view, from its middle.</summary>
    public Vector2 CalculateRelativeByWorld() => (HudPosition - mHudManager.GetHudHalfSize()) / mHudManager.GetHudSize();

    public HudAlignment GetAlignment() => alignment;

    public Vector2 GetInitialHudPosition() => new(initialPosition.X, initialPosition.Y);

    /// <summary>Elements below other objects are placed after those that stand on their own.</summary>
    public void CalculateUpdateHudPositionPriority() =>
        mHudPositionPriority = Owner.Parent is null or { Name: HudManager.ContainerName } ? 0 : 1;

    public int GetHudUpdatePositionPriority() => mHudPositionPriority;

    public bool Overlaps(HudElement other) => quad.Overlaps(other.quad);

    /// <summary>The first offset moves this element, the second one the other.</summary>
    public bool Overlaps(HudElement other, float bordersX, float bordersY, Vector2 aOffsetOther, Vector2 aOffsetThis) =>
        quad.Overlaps(other.quad, bordersX, bordersY, aOffsetOther.ToVector3(), aOffsetThis.ToVector3());

    /// <summary>One frame of a glide of <see cref="positionOffset"/>; true on arrival.</summary>
    public bool MoveToTargetPositionOffsetByDirection(Vector2 target, float speed)
    {
        if (Maths.Approximately(positionOffset.X, target.X) && Maths.Approximately(positionOffset.Y, target.Y))
            return true;
        var direction = Vector2.Normalize(target - positionOffset);
        var next = positionOffset + direction * speed * Time.Delta;
        var hasArrived = HasReachedTargetPosition(next, target, direction);
        positionOffset = hasArrived ? target : next;
        return hasArrived;
    }

    public static bool HasReachedTargetPosition(Vector2 next, Vector2 target, Vector2 direction) =>
        (direction.X < 0 && next.X <= target.X) || (direction.Y < 0 && next.Y <= target.Y) ||
        (direction.X > 0 && next.X >= target.X) || (direction.Y > 0 && next.Y >= target.Y);
}
