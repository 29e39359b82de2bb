using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sprite with a second one behind it, on the child "SpriteUnder", that always does the same.</summary>
public class HudSpriteWithBackground : HudSprite
{
    public bool HasSpriteUnder = true;

    protected GraphicsSprite? mSpriteUnder;
    private Renderer? mSpriteUnderRenderer;

    public void InitializeSpriteUnder()
    {
        if (!HasSpriteUnder || mSpriteUnder != null || Owner.FindChild("SpriteUnder") is not { } under)
            return;
        mSpriteUnder = SpriteOf(under);
        mSpriteUnderRenderer = under.GetComponent<Renderer>();
    }

    public override void Initialize()
    {
        InitializeSpriteUnder();
        base.Initialize();
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        SetUnderEnabled(true);
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        SetUnderEnabled(false);
    }

    private void SetUnderEnabled(bool enabled)
    {
        if (HasSpriteUnder && mSpriteUnderRenderer != null)
            mSpriteUnderRenderer.Enabled = enabled;
    }

    public override void SetSpriteSize(Vector2 size)
    {
        InitializeSpriteUnder();
        mSpriteUnder?.SetSize(size);
        base.SetSpriteSize(size);
    }

    public override void SetSpriteSizeForScale(Vector2 size)
    {
        InitializeSpriteUnder();
        mSpriteUnder?.SetSize(size);
        base.SetSpriteSizeForScale(size);
    }

    public virtual void SetAnimation(string name)
    {
        InitializeSpriteUnder();
        mSpriteUnder?.SetAnimation(name);
        mSprite.SetAnimation(name);
    }

    public virtual void SetDefaultAnimation(string name)
    {
        InitializeSpriteUnder();
        if (mSpriteUnder != null)
            mSpriteUnder.defaultAnimation = name;
        mSprite.defaultAnimation = name;
    }

    public GraphicsSprite? GetSpriteUnder() => mSpriteUnder;
}
