using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public class WallTopsTests : IDisposable
{
    // The sizes of the real drawing; 100 pixels a tile.
    private const string Atlas = """
        scale 0.60240966
        page tops.png 100 100
        anim TopFill1 12 loop 100 100 50 50
        f 0 0 0 100 100 0 0
        anim TopFill2 12 loop 100 100 50 50
        f 0 0 0 100 100 0 0
        anim TopEdgeN 12 loop 100 15 50 0
        f 0 0 0 100 15 0 0
        anim TopEdgeS 12 loop 100 15 50 0
        f 0 0 0 100 15 0 0
        anim TopEdgeW 12 loop 15 100 0 50
        f 0 0 0 15 100 0 0
        anim TopEdgeE 12 loop 15 100 0 50
        f 0 0 0 15 100 0 0
        anim TopCornerNW 12 loop 15 15 0 0
        f 0 0 0 15 15 0 0
        anim TopCornerNE 12 loop 15 15 0 0
        f 0 0 0 15 15 0 0
        anim TopCornerSW 12 loop 15 15 0 0
        f 0 0 0 15 15 0 0
        anim TopCornerSE 12 loop 15 15 0 0
        f 0 0 0 15 15 0 0
        anim TopInnerNW 12 loop 25 25 10 10
        f 0 0 0 25 25 0 0
        anim TopInnerNE 12 loop 25 25 15 10
        f 0 0 0 25 25 0 0
        anim TopInnerSW 12 loop 25 25 10 15
        f 0 0 0 25 25 0 0
        anim TopInnerSE 12 loop 25 25 15 15
        f 0 0 0 25 25 0 0
        """;

    public void Dispose() => GameSetup.Forget();

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Tops_cover_the_walls_without_a_gap_and_leave_the_middle_of_every_floor_tile_free(int seed)
    {
        const int size = 16;
        var dice = new TileDice(seed);
        var map = Grids.Make([.. Enumerable.Range(0, size).Select(y =>
            string.Concat(Enumerable.Range(0, size).Select(x => dice.Chance(x / 2, y, 0, 0.45f) ? '#' : '.')))]);
        var plan = new ShipPlan(map, dice);
        var atlas = SpriteAtlas.FromText("tops", Atlas, _ => new Texture("tops.png", 100, 100, null));
        var rows = Enumerable.Range(0, size).Select(_ => new PieceMesh(atlas, map)).ToArray();
        new WallTops(plan, y => rows[y]).Lay();
        var corners = rows.SelectMany((row, y) => row.Show($"{y}", 0).GetComponentsInChildren<MeshRenderer>())
            .SelectMany(strip => strip.SharedMesh!.Vertices).ToArray();

        for (var y = 1; y < size - 1; y++)
        {
            for (var x = 1; x < size - 1; x++)
            {
                var isWall = plan.IsWall(x, y);
                // The front face, where there is one, leaves only the uppermost part of the tile to the top.
                var lowest = plan.IsWall(x, y - 1) ? 0.02f : WallTops.Face + 0.01f;
                foreach (var across in (float[])[0.07f, 0.3f, 0.5f, 0.93f])
                {
                    for (var up = lowest; isWall && up < 1; up += 0.07f)
                        Assert.True(IsCovered(x + across, y + up), $"gap at {x + across},{y + up}");
                    if (!isWall)
                        Assert.False(IsCovered(x + across, y + 0.4f), $"feet are hidden at {x + across},{y + 0.4f}");
                }
            }
        }

        bool IsCovered(float x, float y)
        {
            var point = new Vector2(x, y) * map.tileSize;
            for (var i = 0; i < corners.Length; i += 4)
            {
                if (point.X >= corners[i].X && point.X <= corners[i + 2].X && point.Y >= corners[i].Y && point.Y <= corners[i + 2].Y)
                    return true;
            }
            return false;
        }
    }
}
