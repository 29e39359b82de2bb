using System.Globalization;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A large picture that tells where one is. It is one drawing, sprites/landmarks/NAME.svg, with a picture of the same name;
/// <c>data-glow="ffc8f4 2.6"</c> on it gives the colour and the reach of its light.
/// </summary>
public sealed class Landmark(SpriteAtlas atlas, AtlasAnimation picture)
{
    private const float GlowStrength = 0.9f;

    public SpriteAtlas Atlas => atlas;

    /// <summary>In whole tiles: as wide as it is drawn, unless <c>data-tiles</c> says otherwise, as for a tree with a wide crown.</summary>
    public int Width => atlas.Notes.GetValueOrDefault("tiles") is [var said] && int.TryParse(said, out var tiles) && tiles > 0
        ? tiles
        : Math.Max(1, (int)(picture.Frames[0].Width / atlas.Scale / TileMapElement.TileSize + 0.4f));

    public static Landmark? Find(string name) =>
        SpriteAtlas.Load($"landmarks/{name}") is { } atlas && atlas.Find(name) is { } picture ? new(atlas, picture) : null;

    public Light? GlowAt(Vector2 place)
    {
        if (!atlas.Notes.TryGetValue("glow", out var words))
            return null;
        if (words is [var rgb, var tiles] && Color.TryParse($"#{rgb}", out var colour)
            && float.TryParse(tiles, CultureInfo.InvariantCulture, out var reach) && reach > 0)
            return new(place, colour, reach, GlowStrength);
        Log.Warning($"{atlas.Name}: a glow is a colour and a reach in tiles, as in \"ffc8f4 2.6\"");
        return null;
    }
}
