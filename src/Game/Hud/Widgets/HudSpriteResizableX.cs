using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A box that grows and shrinks sideways without stretching its ends. The child "Sprite" shows the left part of the
/// picture, "SpriteCopy" the right one; "SpriteUnder" and "SpriteUnderCopy" lie behind them.
/// </summary>
public class HudSpriteResizableX : HudSpriteWithBackground
{
    // The two parts overlap by a sliver, or a gap would show between them.
    private const float Sliver = 0.0005f;
    private const float GrowthPerSecond = 1.75f;
    private const float WidthPerSecond = 10;

    protected float mTargetLeftPerc;
    protected float mTargetRightPerc;
    protected float mTargetTotalSize;
    protected float mLeftPerc;
    protected float mRightPerc;
    protected float mTotalSize;
    protected bool mIsDoingSizesAnimation;
    private GraphicsSprite mSpriteCopy = null!;
    private GraphicsSprite? mSpriteUnderCopy;
    private float mBaseLeftPosition;
    private float mBaseRightPosition;

    public override void Initialize()
    {
        mCameraManager = CameraManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        FindSprites();
        SetInitialSize();
        base.Initialize();
    }

    public override void InitializeSprite()
    {
        if (mSprite == null)
            mSprite = SpritePart("Sprite");
    }

    private void FindSprites()
    {
        InitializeSprite();
        InitializeSpriteUnder();
        if (mSpriteCopy == null)
            mSpriteCopy = SpritePart("SpriteCopy");
        if (HasSpriteUnder && mSpriteUnderCopy == null && Owner.FindChild("SpriteUnderCopy") is { } under)
            mSpriteUnderCopy = SpriteOf(under);
    }

    public virtual void SetInitialSize() => SetSizes(mSprite.GetWidth(), 0.5f, 0.5f);

    /// <summary>Lays the box out at once: its full width, and how much of it shows on each side.</summary>
    public void SetSizes(float total, float left, float right)
    {
        FindSprites();
        (mTotalSize, mLeftPerc, mRightPerc) = (total, left, right);
        left += Sliver;
        mSprite.Truncate(1 - left, OrientationBasic.Right);
        mSpriteUnder?.Truncate(1 - left, OrientationBasic.Right);
        mSpriteCopy.Truncate(1 - right, OrientationBasic.Left);
        mSpriteUnderCopy?.Truncate(1 - right, OrientationBasic.Left);
        mBaseLeftPosition = (0.5f - left) * total * mCameraManager.mZoom;
        mBaseRightPosition = -(0.5f - right) * total * mCameraManager.mZoom;
    }

    /// <summary>The box glides to these sizes. Without any it shrinks to nothing.</summary>
    public void SetTargetSizes(float total, float left, float right) =>
        (mTargetTotalSize, mTargetLeftPerc, mTargetRightPerc) = (total, left, right);

    public void ForceToTargetSizes()
    {
        SetSizes(mTargetTotalSize, mTargetLeftPerc, mTargetRightPerc);
        if (IsInitialized())
            SetScale();
        mIsDoingSizesAnimation = false;
    }

    public bool IsDoingSizesAnimation() => mIsDoingSizesAnimation;

    public bool IsDoingSizesIncrAnimation() =>
        mIsDoingSizesAnimation && (mLeftPerc < mTargetLeftPerc || mRightPerc < mTargetRightPerc);

    public override void SetAnimation(string name)
    {
        base.SetAnimation(name);
        mSpriteCopy.SetAnimation(name);
        mSpriteUnderCopy?.SetAnimation(name);
    }

    public override void SetDefaultAnimation(string name) => SetAnimation(name);

    public override void SetSpriteSize(Vector2 size)
    {
        SetCopySize(size);
        base.SetSpriteSize(size);
    }

    public override void SetSpriteSizeForScale(Vector2 size)
    {
        SetCopySize(size);
        base.SetSpriteSizeForScale(size);
    }

    private void SetCopySize(Vector2 size)
    {
        mSpriteCopy.SetSize(size);
        mSpriteUnderCopy?.SetSize(size);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        FindSprites();
        SetPartsEnabled(true);
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetPartsEnabled(false);
    }

    protected void SetPartsEnabled(bool enabled)
    {
        Set(mSprite);
        Set(mSpriteCopy);
        Set(mSpriteUnderCopy);

        void Set(GraphicsSprite? sprite)
        {
            if (sprite?.GetComponent<Renderer>() is { } renderer)
                renderer.Enabled = enabled;
        }
    }

    public override void Disable()
    {
        base.Disable();
        mIsDoingSizesAnimation = false;
    }

    public override void RecalculateGraphicDimensions() =>
        graphicDimensions = new Vector2(mTotalSize * mCameraManager.mZoom, mSprite.GetHeight());

    /// <summary>The picture is as wide as the whole box, or its halves would not meet.</summary>
    public override void SetScale()
    {
        SetSpriteSizeForScale(new Vector2(mTotalSize, mSpriteInitialSize.Y) * mCameraManager.mZoom);
        SetSizes(mTotalSize, mLeftPerc, mRightPerc);
        RecalculateGraphicDimensions();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        Move(mSprite, mBaseLeftPosition);
        Move(mSpriteUnder, mBaseLeftPosition);
        Move(mSpriteCopy, mBaseRightPosition);
        Move(mSpriteUnderCopy, mBaseRightPosition);

        static void Move(GraphicsSprite? sprite, float x)
        {
            if (sprite != null)
                sprite.Transform.LocalPosition = new Vector3(x, 0, sprite.Transform.LocalPosition.Z);
        }
    }

    public override void UpdateComponent()
    {
        UpdateTargetSizes();
        base.UpdateComponent();
    }

    private void UpdateTargetSizes()
    {
        mIsDoingSizesAnimation = mLeftPerc != mTargetLeftPerc || mRightPerc != mTargetRightPerc || mTotalSize != mTargetTotalSize;
        if (!mIsDoingSizesAnimation)
            return;
        // Each side waits for what stands in its way to leave.
        var left = Approach(mLeftPerc, mTargetLeftPerc, GrowthPerSecond, mHudManager.IsHudElementActive("HudCutsceneDialogsPicture"));
        var right = Approach(mRightPerc, mTargetRightPerc, GrowthPerSecond, mHudManager.IsHudElementActive("HudSkipCutscene"));
        SetSizes(Approach(mTotalSize, mTargetTotalSize, WidthPerSecond, false), left, right);
        SetScale();
    }

    private static float Approach(float value, float target, float speed, bool mustNotGrow) => value < target
        ? mustNotGrow ? value : MathF.Min(value + speed * Time.Delta, target)
        : MathF.Max(value - speed * Time.Delta, target);
}
