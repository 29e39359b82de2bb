/*
 * Makes the materials of one grid and keeps them by page, light picture and shader, so that pieces
 * that agree in all three share one. The floor and face methods pick light and shader and leave
 * the rest to Find, while Top makes a new plain one at each call.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What a level's floors and walls are drawn with. Their shaders read light and water from pictures of the grid.</summary>
public sealed class ShipMaterials(TileMapGame map, ShipLight light)
{
    private static readonly Shader sPlain = Shader.Find("Ship/Plain");
    private static readonly Shader sLit = Shader.Find("Ship/Lit");
    private static readonly Shader sFloodable = Shader.Find("Ship/Floodable");
    private static readonly Shader sWatched = Shader.Find("Ship/Watched");

    private readonly Dictionary<(Texture, LightPicture, Shader), Material> mMade = [];

    /// <summary>
    /// Asked at each call: without a flood on the map, Floor and Face get the same materials as
    /// DryFloor and DryFace. The flood must therefore be on the map before they are first called.
    /// </summary>
    private Shader Floodable => map.Flood == null ? sLit : sFloodable;

    /// <summary>These shaders know by themselves where the water stands.</summary>
    public static bool IsShipShader(Shader shader) => shader == sPlain || shader == sLit || shader == sFloodable;

    public static Material Top(Texture page) => new(page, sPlain);

    public Material DryFloor(Texture page) => Find(page, light.OnFloor, sLit);

    public Material Floor(Texture page) => Find(page, light.OnFloor, Floodable);

    public Material DryFace(Texture page) => Find(page, light.OnFaces, sLit);

    public Material Face(Texture page) => Find(page, light.OnFaces, Floodable);

    public Material Watched(Texture watched)
    {
        // The key leaves out the watched picture, so a second call gets the same material and
        // changes the picture for all that use it.
        var material = Find(Texture.White, light.OnFloor, sWatched);
        material.SetTexture("_Watched", watched);
        return material;
    }

    private Material Find(Texture page, LightPicture lit, Shader shader)
    {
        if (mMade.TryGetValue((page, lit, shader), out var material))
            return material;
        mMade[(page, lit, shader)] = material = new Material(page, shader);
        // A tile size of 2 gives 0.5 tiles per unit; a grid of 40 by 20 gives 0.025 and 0.05 per
        // tile.
        var (corner, perUnit) = (map.Transform.Position, Vector2.One / map.tileSize);
        material.SetVector("_Grid", new(corner.X, corner.Y, perUnit.X, perUnit.Y));
        material.SetVector("_PerTile", new(Vector2.One / map.tileMapSize, 0, 0));
        material.SetTexture("_Light", lit.Texture);
        // Only Floodable hands in this shader, and only when there is a flood, so it cannot be
        // null here.
        if (shader == sFloodable)
            material.SetTexture("_Flood", map.Flood!.Picture);
        return material;
    }
}
