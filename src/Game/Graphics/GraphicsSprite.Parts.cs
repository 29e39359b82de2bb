using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What it draws with: the atlas sprite on its own object or, without one, a composite of the sprites on its children.
public partial class GraphicsSprite
{
    /// <summary>A composite has no picture of its own to take these from.</summary>
    public float defaultCompositeSpriteWidth;
    public float defaultCompositeSpriteHeight;
    public Vector3 defaultCompositeSpriteOffset;

    private bool mIsCompositeSprite;
    private AtlasSprite? sprite;
    private CompositeSprite? compositeSprite;

    /// <summary>Whichever of the two it has.</summary>
    private IAnimated? mDrawing;

    /// <summary>Size, offset and truncation go to these: the composite's parts, or the one atlas sprite.</summary>
    private AtlasSprite[] subSprites = [];

    /// <summary>The components on a composite's parts.</summary>
    private GraphicsSprite[] subSpritesGraphicsSprite = [];

    /// <summary>The sprite itself, for what this component has no word for.</summary>
    public AtlasSprite? GetSprite() => sprite;

    public IEnumerable<SpriteAnimation> GetAllAnimations() => sprite != null ? sprite.Animations : [];

    public override void InitializeRenderer()
    {
        if (mIsCompositeSprite)
            myRenderer = Owner.Children.Count > 0 ? Owner.Children[0].GetComponent<Renderer>() : null;
        else
            base.InitializeRenderer();
        foreach (var follower in mSpritesToFollow)
            follower.InitializeRenderer();
    }

    public override void OnStartLevelGraphicsShaderMode()
    {
        if (mIsCompositeSprite)
            AddPartsToInfrared();
        else
            base.OnStartLevelGraphicsShaderMode();
        foreach (var follower in mSpritesToFollow)
            follower.OnStartLevelGraphicsShaderMode();
    }

    private void InitializeDrawing()
    {
        sprite = GetComponent<AtlasSprite>();
        mIsCompositeSprite = sprite == null;
        if (sprite != null)
        {
            mDrawing = sprite;
            subSprites = [sprite];
            TakeDefaults(sprite.Size, sprite.Offset);
            sprite.Completed = _ => animationDone = true;
            return;
        }
        TakeDefaults(new Vector2(defaultCompositeSpriteWidth, defaultCompositeSpriteHeight), defaultCompositeSpriteOffset);
        mDrawing = compositeSprite = GetComponent<CompositeSprite>();
        if (compositeSprite == null)
            return;
        compositeSprite.Completed = _ => animationDone = true;
        subSprites = [.. compositeSprite.Parts];
        subSpritesGraphicsSprite = [.. subSprites.Select(static part => part.GetComponent<GraphicsSprite>()).OfType<GraphicsSprite>()];
    }

    private void TakeDefaults(Vector2 size, Vector3 offset)
    {
        defaultOffset = offset;
        (defaultWidth, defaultHeight) = (size.X, size.Y);
        SetSize(size);
    }

    private void AddPartsToInfrared()
    {
        var infrared = mGraphicsManager.GetInfraredManager();
        foreach (var child in Owner.Children)
        {
            if (child.GetComponent<Renderer>() is not { } part)
                continue;
            if (mGraphicsShaderMode == GraphicsShaderMode.InfraredHot)
                part.SharedMaterial = infrared.AddHotInfrared(part.SharedMaterial, part, true, GetInfraredSubscriber());
            else if (mGraphicsShaderMode == GraphicsShaderMode.InfraredCold)
                part.SharedMaterial = infrared.AddColdInfrared(part.SharedMaterial, part, true);
        }
    }

    private void ShowParts()
    {
        if (compositeSprite == null)
            return;
        if (compositeSprite.PlaysOnStart)
            compositeSprite.Play(compositeSprite.DefaultAnimation);
        compositeSprite.IsHidden = false;
    }

    private void HideParts()
    {
        if (compositeSprite != null)
            compositeSprite.IsHidden = true;
    }

    private void SetPartsPausedByCode(bool isPaused)
    {
        foreach (var part in subSpritesGraphicsSprite)
            part.SetPausedByCode(isPaused);
    }
}
