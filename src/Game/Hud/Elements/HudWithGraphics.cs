using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// An element drawn by one renderer of known size. It touches the screen's edges with its own, and can slide in and out.
/// </summary>
public class HudWithGraphics : HudElement
{
    private const int HeldHide = 3;

    /// <summary>Size as a fraction of the screen.</summary>
    public bool useRelativeHudScale;

    /// <summary>Looks smaller when the camera shows more of the level.</summary>
    public bool scaleAffectedByZoom;

    public float mHideShowAppearSpeed = 50;

    /// <summary>Slides away upwards instead of downwards.</summary>
    public bool ShowHideReversed;

    /// <summary>Waits for <see cref="EndDelay"/> before it slides away.</summary>
    public bool mUseDelayedHide;

    protected Vector2 graphicDimensions;
    protected Vector2 mInitOffset;
    protected float mMaxOffset;
    protected float mMinOffset;
    protected bool mDoingShow;
    protected int mHideDelayed;

    public override void Initialize()
    {
        mHudManager = HudManager.GetInstance();
        RecalculateGraphicDimensions();
        mInitOffset = positionOffset;
        RecalculateSlide(positionOffset.Y);
        base.Initialize();
    }

    /// <summary>It is shown where it was placed, and hidden its own height away.</summary>
    protected void RecalculateSlide(float shown)
    {
        mMaxOffset = ShowHideReversed ? shown + graphicDimensions.Y : shown;
        mMinOffset = ShowHideReversed ? shown : shown - graphicDimensions.Y;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHideDelayed = 0;
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        SetRendererEnabled(true);
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetRendererEnabled(false);
    }

    protected void SetRendererEnabled(bool enabled)
    {
        if (GetRenderer() is { } renderer)
            renderer.Enabled = enabled;
    }

    public Vector2 GetGraphicDimensions() => graphicDimensions;

    public virtual void RecalculateGraphicDimensions() => graphicDimensions = Vector2.Zero;

    public override void SetScale()
    {
        var zoom = mCameraManager.mZoom;
        if (useRelativeHudScale)
        {
            var size = mHudManager.GetHudSize() / (graphicDimensions * zoom);
            Transform.LocalScale = new Vector3(relativeScale.X * size.X, relativeScale.Y * size.Y, 1);
        }
        else if (!scaleAffectedByZoom)
        {
            Transform.LocalScale = new Vector3(initialScale.X * zoom, initialScale.Y * zoom, 1);
        }
    }

    public override void SetPosition()
    {
        if (!isMapElement)
            Place(DrawnSize / 2);
    }

    public override void SetClickQuad()
    {
        // Left and right are swapped here: content that is there relies on it.
        var growth = new Vector2(clickQuadOffsetLeft - clickQuadOffsetRight, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        SetClickQuad(QuadReference + (growth + positionQuadOffset) * mCameraManager.mZoom, DrawnSize);
    }

    private Vector2 DrawnSize => graphicDimensions * Transform.LocalScale.ToVector2();

    /// <summary>Puts it at a place of the world.</summary>
    public virtual void SetTargetPosition(Vector3 position) => positionOffset = position.ToVector2() - mHudManager.GetHudCenter();

    public override void DoShowAnimation()
    {
        mDoingShow = true;
        positionOffset.Y = ShowHideReversed ? mMaxOffset : mMinOffset;
    }

    public override void DoHideAnimation()
    {
        if (!mDoingShow)
            return;
        mDoingShow = false;
        if (mHideDelayed <= 0)
            mHideDelayed = HeldHide;
    }

    /// <summary>Comes back from wherever it is.</summary>
    public override void CancelHide()
    {
        mHideDelayed = 0;
        mDoingShow = true;
    }

    /// <summary>One frame of the slide; subclasses that slide call it in their own update.</summary>
    public override void UpdateShowAnimation()
    {
        if (mDoingShow)
            mHideDelayed = 0;
        if (!mGameManager.HasFinishedLoadingStreamingsForShowAnimation() && !mGameManager.mIsMenuLevel)
            return;
        var step = Time.Delta * mHideShowAppearSpeed * graphicDimensions.Y * 0.08f;
        if (mDoingShow)
            SlideIn(step);
        else if (mUseDelayedHide && mHideDelayed != 0)
            mHideDelayed -= mHideDelayed < HeldHide ? 1 : 0;
        else
            SlideOut(step);
        RecalculateHudQuad();
    }

    private void SlideIn(float step)
    {
        if (HasToWaitShowAnimation())
            return;
        if (ShowHideReversed && positionOffset.Y > mMinOffset)
            positionOffset.Y = MathF.Max(positionOffset.Y - step, mMinOffset);
        else if (!ShowHideReversed && positionOffset.Y < mMaxOffset)
            positionOffset.Y = MathF.Min(positionOffset.Y + step, mMaxOffset);
    }

    private void SlideOut(float step)
    {
        var end = ShowHideReversed ? mMaxOffset : mMinOffset;
        var left = ShowHideReversed ? end - positionOffset.Y : positionOffset.Y - end;
        if (left < 0)
            return;
        positionOffset.Y += ShowHideReversed ? step : -step;
        if (step <= left)
            return;
        positionOffset.Y = end;
        mHudManager.DeactivateHudElement(this);
    }

    /// <summary>Lets a held element slide away, two frames later.</summary>
    public void EndDelay() => mHideDelayed = HeldHide - 1;

    public virtual bool IsHideDelayed() => mHideDelayed >= HeldHide;

    public virtual bool HasToWaitShowAnimation() => false;

    public bool IsDoingShowAnimation() =>
        mDoingShow && !Maths.Approximately(positionOffset.Y, ShowHideReversed ? mMinOffset : mMaxOffset);

    public bool IsDoingHideAnimation() => !mDoingShow;

    /// <summary>At the upper end of its way, which for a reversed element means that it is hidden.</summary>
    public bool HasEndedShowAnimation() => Maths.Approximately(positionOffset.Y, mMaxOffset);
}
