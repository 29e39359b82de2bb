using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What a level's floors and walls are drawn with. Their shaders read the level's water from a picture of the grid.</summary>
public sealed class ShipMaterials(TileMapGame map)
{
    private static readonly Shader sDry = Shader.Find("Ship/Dry");
    private static readonly Shader sFloodable = Shader.Find("Ship/Floodable");

    private readonly Dictionary<(Texture, Shader), Material> mMade = [];

    /// <summary>These shaders know by themselves where the water stands.</summary>
    public static bool IsShipShader(Shader shader) => shader == sDry || shader == sFloodable;

    public Material Dry(Texture page) => Find(page, sDry);

    public Material Floodable(Texture page) => Find(page, map.Flood == null ? sDry : sFloodable);

    /// <summary>For pictures of a sheet that are laid outside its cells, where the sheet's own material would shift them.</summary>
    public Material LooseFaces(Texture page) => new(Floodable(page)) { MainTextureOffset = default };

    private Material Find(Texture page, Shader shader)
    {
        if (mMade.TryGetValue((page, shader), out var material))
            return material;
        mMade[(page, shader)] = material = new Material(page, shader);
        if (shader == sFloodable)
        {
            var (corner, perUnit) = (map.Transform.Position, Vector2.One / map.tileSize);
            material.SetVector("_Grid", new(corner.X, corner.Y, perUnit.X, perUnit.Y));
            material.SetVector("_PerTile", new(Vector2.One / map.tileMapSize, 0, 0));
            material.SetTexture("_Flood", map.Flood!.Picture);
        }
        return material;
    }
}
