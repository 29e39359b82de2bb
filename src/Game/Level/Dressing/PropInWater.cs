using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lets the flood climb up a prop and ripple round it.</summary>
public sealed class PropInWater : Component
{
    /// <summary>The waterline of the prop's picture while the floor is dry, and in a full room.</summary>
    private const float Dry = -60, Full = 26;

    private static readonly Shader sUnderWater = Shader.Find("Water/Under");

    private AtlasSprite mProp = null!;
    private AtlasSprite mRings = null!;
    private Tile mTile = null!;

    /// <param name="width">In tiles.</param>
    public void Stand(AtlasSprite prop, Tile tile, int width)
    {
        (mProp, mTile) = (prop, tile);
        prop.Material.Shader = sUnderWater;
        var rings = new SceneObject("Rings", Owner) { Layer = Owner.Layer };
        rings.Transform.LocalPosition = new(0, Full, -0.2f);
        rings.Transform.LocalScale = new(width + 0.35f, 1.2f, 1);
        mRings = rings.AddComponent<AtlasSprite>();
        mRings.Atlas = SpriteAtlas.Load("effects/wading");
        mRings.Play("IdleUp", false, false);
    }

    protected override void OnLateFrame()
    {
        var level = mTile.mTileMap.Flood?.LevelAt(mTile.mPosX + 0.5f, mTile.mPosY + 0.5f) ?? 0;
        mProp.Waterline = float.Lerp(Dry, Full, level);
        mRings.Color = Color.White with { A = level * level };
    }
}
