using System.Numerics;

namespace NightShift.Game.Tests;

public class GridLineTests : GridFixture
{
    [Theory]
    [InlineData(0, 0, 3, 0, 0, "00 10 20 30")]
    [InlineData(0, 0, 2, 2, 0, "00 10 01 11 21 12 22")]
    [InlineData(0, 0, 3, 1, 0, "00 10 20 11 21 31")]
    [InlineData(0, 0, 3, 1, 0.4f, "00 10 20 21 31")]
    [InlineData(0, 0, 4, 2, 0, "00 10 11 21 31 32 42")]
    [InlineData(4, 2, 0, 0, 0, "42 32 31 21 11 10 00")]
    [InlineData(2, 2, 2, 2, 0, "22")]
    [InlineData(1, 1, -1, 1, 0, "11 01")]
    public void A_line_holds_every_tile_it_touches(int x1, int y1, int x2, int y2, float offset, string tiles)
    {
        Draw(".....", ".....", ".....", ".....", ".....");
        Grid.BresenhamAntiAliasAlgorithmCalculateTilesPos(Map, new TilePos(x1, y1), new TilePos(x2, y2), offset, 0);
        Assert.Equal(tiles, string.Join(' ', Grid.mPointsBresenham.Select(p => $"{p.x}{p.y}")));
    }

    [Fact]
    public void A_thin_line_goes_from_end_to_end()
    {
        Draw(".....", ".....", ".....", ".....", ".....");
        Grid.BresenhamOptimizedAlgorithmCalculateTilesPos(new TilePos(4, 3), new TilePos(0, 1));
        var points = Grid.mPointsBresenham;
        Assert.Equal((new TilePos(4, 3), new TilePos(0, 1)), (points[0], points[^1]));
        Assert.Equal(5, points.Count);
    }

    [Fact]
    public void Walls_hide_and_holes_do_not()
    {
        Draw("#######", "#..#..#", "#..o..#", "#######");
        Assert.False(Grid.LineOfSight_Check(CenterOf(1, 2), CenterOf(5, 2), false));
        Assert.True(Grid.LineOfSight_Check(CenterOf(1, 1), CenterOf(5, 1), false));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 5)]
    public void A_walker_is_stopped_before_a_hole_and_a_flyer_is_not(bool isFlying, int column)
    {
        Draw("#######", "#..o..#", "#######");
        var destination = CenterOf(5, 1);
        Grid.LineOfSight_GetValidPosition(CenterOf(1, 1), ref destination, isFlying);
        Assert.Equal(CenterOf(column, 1), destination);
    }

    [Fact]
    public void A_goal_inside_a_wall_moves_towards_who_wants_there()
    {
        Draw("#######", "#..##.#", "#######");
        var destination = CenterOf(1, 1);
        Grid.Bresenham_GetFirstValidPosition(CenterOf(4, 1), ref destination, false, true);
        Assert.Equal(CenterOf(2, 1), destination);

        destination = CenterOf(1, 1);
        var origin = CenterOf(5, 1) + new Vector2(3, 0);
        Grid.Bresenham_GetFirstValidPosition(origin, ref destination, false, true);
        Assert.Equal(origin, destination);
    }
}
