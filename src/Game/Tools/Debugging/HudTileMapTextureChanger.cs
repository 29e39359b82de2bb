using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Each tap draws the floor from the next of some other sheets.</summary>
public class HudTileMapTextureChanger : HudTexture
{
    /// <summary>Empty entries are passed over.</summary>
    public Texture?[] mTilemapTextures = [];

    /// <summary>Left out, both are those of the baked floor.</summary>
    public Material? mTilemapMaterial;

    public Material? mTilemapMaterialOverlay;

    private HudText? mHudTextCurrentTileMapTexture;
    private int mCurrentTexture;
    private Texture? mOriginalTexture;

    public override void Initialize()
    {
        base.Initialize();
        // A group comes before the tiles that are objects of their own.
        var floor = World.FindFirst<TileMapGame>()?.Owner.FindChild($"Graphics/{TileLayerUtil.ContainerName(true, null)}");
        var materials = floor?.GetComponentsInChildren<MeshRenderer>().Select(piece => piece.SharedMaterial).Distinct().ToList() ?? [];
        mTilemapMaterial ??= materials.FirstOrDefault();
        mTilemapMaterialOverlay ??= materials.LastOrDefault();
        mOriginalTexture = mTilemapMaterial?.MainTexture;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudTextCurrentTileMapTexture = World.Find("HudTextCurrentTileMapTexture")?.GetComponent<HudText>();
        SetTileMapTexture(0);
    }

    /// <summary>The first texture from that entry on, round the list.</summary>
    public void SetTileMapTexture(int index)
    {
        for (var i = index; i < index + mTilemapTextures.Length; i++)
        {
            if (mTilemapTextures[i % mTilemapTextures.Length] is not { } texture)
                continue;
            mCurrentTexture = i % mTilemapTextures.Length;
            mHudTextCurrentTileMapTexture?.textToForce = "Tilemap Texture: " + texture.Name;
            mHudTextCurrentTileMapTexture?.UpdateText(false);
            DrawFrom(texture);
            return;
        }
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mHasTouchUp)
            SetTileMapTexture(mCurrentTexture + 1);
        return currentState;
    }

    protected override void OnApplicationQuit() => DrawFrom(mOriginalTexture);

    private void DrawFrom(Texture? texture)
    {
        mTilemapMaterial?.MainTexture = texture;
        mTilemapMaterialOverlay?.MainTexture = texture;
    }
}
