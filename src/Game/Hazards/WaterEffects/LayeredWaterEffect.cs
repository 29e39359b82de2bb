/*
 * Finds the three sprites and the depth helpers of two of them, then gives its subclasses a common
 * starting depth and a way to switch between the sprites. Initialize must run first, because the
 * other methods use the fields it fills. PreResetLevel undoes truncation on two sprites and sets
 * the depths again; subclasses call PlaceInDepth or ShowOnly as they change state.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What puddles and splashes share: one sprite on the floor, one among the characters, one over the hull.</summary>
public abstract class LayeredWaterEffect : LogicInGame
{
    private const float OverCorrection = -80;

    protected GraphicsSprite mSpriteOver = null!;
    protected GraphicsSprite mSpriteFloor = null!;
    protected GraphicsSprite mSpriteCasco = null!;
    protected GraphicsTileSync mGraphicsTileSyncOver = null!;
    private GraphicsTileSync mGraphicsTileSyncFloor = null!;

    public override void Initialize()
    {
        base.Initialize();
        mSpriteOver = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteFloor = Part<GraphicsSprite>("GraphicsParentFloor/GraphicsScaler/Sprite");
        mSpriteCasco = Part<GraphicsSprite>("GraphicsParentCasco/GraphicsScaler/Sprite");
        mGraphicsTileSyncOver = Part<GraphicsTileSync>("GraphicsParent");
        mGraphicsTileSyncFloor = Part<GraphicsTileSync>("GraphicsParentFloor");
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mSpriteOver.UnTruncate();
        mSpriteCasco.UnTruncate();
        PlaceInDepth();
        SetGraphicsPositionParams(OverCorrection, GraphicsZ.PERSONAJES);
        ForceUpdateTileSyncComponents();
    }

    public void SetBasePositionCorrection(float aCorrection)
    {
        mGraphicsTileSyncOver.BasePositionCorrectionGraphics = aCorrection;
        mGraphicsTileSyncOver.UpdateGraphicsSync();
    }

    protected void PlaceInDepth()
    {
        // By chance, so that two on one spot do not flicker.
        mGraphicsTileSyncFloor.PositionType = GraphicsZ.GROUND_0;
        // A roll of 0.25 gives -70.25 and one of 0.75 gives -70.75, so two floor sprites on one
        // tile end up at different depths.
        mGraphicsTileSyncFloor.BasePositionCorrectionGraphics = -70 - Dice.Value;
        mGraphicsTileSyncFloor.UpdateGraphicsSync();
        SetBasePositionCorrection(OverCorrection);
    }

    /// <summary>Hides the other two, or all three.</summary>
    protected void ShowOnly(GraphicsSprite? shown)
    {
        // All three go off first, so the sprite of the previous state cannot stay visible beside
        // the new one; null leaves them all off.
        mSpriteOver.Disable();
        mSpriteFloor.Disable();
        mSpriteCasco.Disable();
        shown?.Enable();
    }
}
