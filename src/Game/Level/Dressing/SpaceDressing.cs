/*
 * Paints the sky square by square into one mesh, only where openings need it, then sets single
 * sprites before it: still planets and, nearer, drifting things. Without the space atlas nothing
 * is made. The dice decide places and pictures.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Opens space behind the ship: stars, glowing clouds, planets and what the ship has lost.</summary>
public sealed class SpaceDressing(ShipPlan plan, TileMapGame map)
{
    // One square of sky in tiles, and how far the sky goes beyond the grid.
    private const int Square = 4;
    private const int Margin = 12;

    private static readonly string[] sClouds = ["CloudViolet", "CloudBlue", "CloudRose"];
    private static readonly string[] sPlanets = ["PlanetRing", "PlanetOrange", "PlanetGreen", "Moon"];
    private static readonly string[] sDrifters = ["Rock1", "Rock2", "Plate", "Satellite", "Duck", "Boot", "Mug", "Note", "Rock2", "Comet"];

    public void Open()
    {
        if (SpriteAtlas.Load("space/space") is not { } atlas)
            return;
        var reference = ShipDepths.Floor(map);
        var sky = new PieceMesh(atlas, map);
        for (var y = -Margin; y < plan.Rows + Margin; y += Square)
        {
            for (var x = -Margin; x < plan.Columns + Margin; x += Square)
            {
                if (FindOpening(x, y) is { } opening)
                    PaintSky(sky, x, y, opening);
            }
        }
        sky.Show("Sky", reference + 200);

        // The sky is needed in any case, as space shows all around the grid. Planets and drifters
        // wait for a tile of the grid itself that shows space or may come to.
        if (!map.TileList.Any(t => plan.MayShowSpace(t.mPosX, t.mPosY)))
            return;
        // Whole divisions: a grid of 42 by 30 gets 1 + 3 planets and 3 + 21 drifters. Speed 0
        // keeps the planets still.
        Scatter(atlas, sPlanets, GraphicsZ.DEBAJO_NAVE_SCROLL_0, 1 + plan.Columns / 14, reference + 180, 0);
        Scatter(atlas, sDrifters, GraphicsZ.DEBAJO_NAVE_SCROLL_2, 3 + plan.Columns * plan.Rows / 60, reference + 160, 1);
    }

    // What the ship hides need not be painted: the part of a square around all its openings, none without any.
    private TileArea? FindOpening(int left, int bottom)
    {
        TileArea? opening = null;
        for (var y = bottom; y < bottom + Square; y++)
        {
            for (var x = left; x < left + Square; x++)
            {
                if (!plan.MayShowSpace(x, y))
                    continue;
                // Right and top lie one past the last tile: openings at 1,0 and 3,2 give 1,0 to
                // 4,3, with the covered tiles between them included.
                var known = opening ?? TileArea.Of(x, y);
                opening = new TileArea(
                    Math.Min(known.Left, x), Math.Min(known.Bottom, y), Math.Max(known.Right, x + 1), Math.Max(known.Top, y + 1));
            }
        }
        return opening;
    }

    private void PaintSky(PieceMesh sky, int x, int y, in TileArea opening)
    {
        sky.Add(plan.Dice.Chance(x, y, 80, 0.5f) ? "Sky" : "SkyFar", x + Square / 2f, y + Square / 2f, opening);
        for (var i = 0; i < 3 + plan.Columns * plan.Rows / 150; i++)
        {
            // The rolls leave out x and y, so each square places the same clouds over the whole
            // grid and a cloud goes on from one square into the next.
            var (across, up) = (plan.Dice.Roll(i, 0, 81), plan.Dice.Roll(i, 1, 81));
            sky.Add(sClouds[i % sClouds.Length], across * plan.Columns, up * plan.Rows, opening);
        }
    }

    // Side by side over the width of the grid, so that no two lie on each other.
    private void Scatter(SpriteAtlas atlas, string[] pictures, GraphicsZ layer, int count, float depth, float speed)
    {
        // The pictures follow in turn from a rolled start, so the list runs through before it
        // begins again.
        var first = plan.Dice.Between(0, (int)layer, 82, 0, pictures.Length - 1);
        for (var i = 0; i < count; i++)
        {
            var thing = new SceneObject(pictures[(first + i) % pictures.Length], map.Owner) { Layer = map.Owner.Layer };
            var sprite = thing.AddComponent<AtlasSprite>();
            sprite.Atlas = atlas;
            sprite.Animation = thing.Name;
            // Each thing keeps to its own slot of the width: number 1 of 4 with a roll of 0.5 lies
            // at 1.5 / 4 = 0.375.
            var share = new Vector2((i + plan.Dice.Roll(i, (int)layer, 83)) / count, plan.Dice.Roll(i, (int)layer, 84));
            var place = map.Transform.Position.ToVector2() + share * map.tileMapSize * map.tileSize;
            // Each a little nearer than the one before, so that no two share a depth.
            thing.Transform.Position = new(place, depth - i * 0.01f);
            var drift = thing.AddComponent<SpaceDrift>();
            drift.Area = map.GetBounds();
            // A roll of 0.5 gives 24 across, and neither climb nor spin.
            drift.Speed = speed * new Vector2(12 + 24 * plan.Dice.Roll(i, 0, 85), 10 * (plan.Dice.Roll(i, 0, 86) - 0.5f));
            drift.Spin = speed * 24 * (plan.Dice.Roll(i, 0, 87) - 0.5f);
            SpareDecor.Mark(thing, EPerformance.DisableIfNotMax);
        }
    }
}
