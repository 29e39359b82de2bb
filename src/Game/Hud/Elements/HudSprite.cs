using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An element drawn by an atlas sprite. It changes the sprite's size instead of its own scale.</summary>
public class HudSprite : HudWithGraphics
{
    protected GraphicsSprite mSprite = null!;

    /// <summary>Size at zoom 1.</summary>
    protected Vector2 mSpriteInitialSize;

    public override void Initialize()
    {
        InitializeSprite();
        if (mSprite.GetOffset() != Vector3.Zero)
        {
            Log.Warning($" WARNING HUD SPRITE {Name} SHOULD HAVE (0,0,0) offset ");
            mSprite.SetOffset(Vector3.Zero);
            mSprite.ForceUpdateOffset();
        }
        RecalculateInitialSpriteSize();
        base.Initialize();
    }

    public virtual void InitializeSprite() => mSprite = SpriteOf(Owner);

    /// <summary>The sprite on an object, ready to be sized and played.</summary>
    protected static GraphicsSprite SpriteOf(SceneObject owner)
    {
        var sprite = owner.GetComponent<GraphicsSprite>() ?? owner.AddComponent<GraphicsSprite>();
        if (!sprite.IsInitialized())
            sprite.Initialize();
        return sprite;
    }

    /// <summary>The sprite of a child that the template must have.</summary>
    protected GraphicsSprite SpritePart(string path) => SpriteOf(Part<AtlasSprite>(path).Owner);

    public void RecalculateInitialSpriteSize()
    {
        mSpriteInitialSize = mSprite.GetSize();
        RecalculateGraphicDimensions();
        RecalculateSlide(mInitOffset.Y);
    }

    public override void RecalculateGraphicDimensions() => graphicDimensions = mSprite.GetSize();

    public override void SetScale()
    {
        var zoom = mCameraManager.mZoom;
        if (useRelativeHudScale)
            SetSpriteSizeForScale(relativeScale.ToVector2() * mHudManager.GetHudSize() / zoom);
        else if (scaleAffectedByZoom)
            SetSpriteSizeForScale(mSpriteInitialSize);
        else
            SetSpriteSizeForScale(mSpriteInitialSize * initialScale.ToVector2() * zoom);
    }

    /// <summary>For this zoom only.</summary>
    public virtual void SetSpriteSizeForScale(Vector2 size)
    {
        mSprite.SetSize(size);
        RecalculateGraphicDimensions();
    }

    /// <summary>For good: later zooms start from this size.</summary>
    public virtual void SetSpriteSize(Vector2 size)
    {
        mSprite.SetSize(size);
        RecalculateInitialSpriteSize();
        if (mCameraManager != null)
            SetScale();
        RecalculateGraphicDimensions();
    }

    /// <summary>Sprites face the camera as they are; only those in the level are turned to it.</summary>
    public override void SetRotation()
    {
        if (isMapElement)
            FaceCamera();
    }

    public GraphicsSprite GetSprite() => mSprite;

    /// <summary>The light behind a slider or selector blinks while it has the focus. Between two flashes it is faint, not gone.</summary>
    protected static void ShowLight(GraphicsSprite light, bool isFocused)
    {
        light.SetAnimation(isFocused && IsBlinkOn ? "Over" : "Normal");
        if (light.GetSprite() is { } drawn)
            drawn.Trace = isFocused && !IsBlinkOn ? drawn.Find("Over") : null;
    }
}
