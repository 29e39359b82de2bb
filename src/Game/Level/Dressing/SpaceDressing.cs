using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Opens space behind the ship: stars, glowing clouds, planets and what the ship has lost.</summary>
public sealed class SpaceDressing(TileMapGame map)
{
    // One square of sky in tiles, and how far the sky goes beyond the grid.
    private const int Sky = 4;
    private const int Margin = 8;

    private static readonly string[] sPlanets = ["PlanetRing", "PlanetOrange", "PlanetGreen", "Moon"];
    private static readonly string[] sDrifters = ["Rock1", "Rock2", "Plate", "Satellite", "Duck", "Boot", "Mug", "Note", "Rock2", "Comet"];

    private readonly TileDice mDice = TileDice.For(map.Name);

    public void Open()
    {
        if (SpriteAtlas.Load("space/space") is not { } atlas)
            return;
        var reference = map.Transform.Position.Z + map.tileHeight * (map.tileMapSize.Y + map.numberOfHeightLayers - 1);
        var (columns, rows) = ((int)map.tileMapSize.X, (int)map.tileMapSize.Y);
        var sky = new PieceMesh(atlas, map);
        for (var y = -Margin; y < rows + Margin; y += Sky)
        {
            for (var x = -Margin; x < columns + Margin; x += Sky)
                sky.Add(mDice.Chance(x, y, 1, 0.5f) ? "Sky" : "SkyFar", x + Sky / 2f, y + Sky / 2f);
        }
        string[] clouds = ["CloudViolet", "CloudBlue", "CloudRose"];
        for (var i = 0; i < 2 + columns * rows / 150; i++)
            sky.Add(clouds[i % clouds.Length], mDice.Roll(i, 0, 2) * columns, mDice.Roll(i, 1, 2) * rows);
        sky.Show("Sky", reference + 200);

        Scatter(atlas, sPlanets, GraphicsZ.DEBAJO_NAVE_SCROLL_0, 1 + columns / 14, reference + 180, 0);
        Scatter(atlas, sDrifters, GraphicsZ.DEBAJO_NAVE_SCROLL_2, 3 + columns * rows / 60, reference + 160, 1);
    }

    // Side by side over the width of the grid, so that no two lie on each other.
    private void Scatter(SpriteAtlas atlas, string[] pictures, GraphicsZ layer, int count, float depth, float speed)
    {
        var first = mDice.Between(0, (int)layer, 3, 0, pictures.Length - 1);
        for (var i = 0; i < count; i++)
        {
            var place = new Vector2((i + mDice.Roll(i, 10, (int)layer)) / count, mDice.Roll(i, 11, (int)layer));
            Float(atlas, pictures[(first + i) % pictures.Length], layer, place, depth - i * 0.01f, speed * (0.5f + mDice.Roll(i, 12, 0)), i);
        }
    }

    private void Float(SpriteAtlas atlas, string picture, GraphicsZ layer, Vector2 share, float depth, float speed, int number)
    {
        var thing = new SceneObject(picture, map.Owner) { Layer = map.Owner.Layer };
        var sprite = thing.AddComponent<AtlasSprite>();
        sprite.Atlas = atlas;
        sprite.Animation = picture;
        var place = share * map.tileMapSize * map.tileSize;
        thing.Transform.Position = map.Transform.Position + new Vector3(place, 0) with { Z = depth - map.Transform.Position.Z };
        var drift = thing.AddComponent<SpaceDrift>();
        drift.Layer = layer;
        drift.Area = map.GetBounds();
        drift.Speed = speed * new Vector2(24, 10 * (mDice.Roll(number, 13, 0) - 0.5f));
        drift.Spin = speed * 24 * (mDice.Roll(number, 14, 0) - 0.5f);
    }
}
