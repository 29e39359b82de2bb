using System.Numerics;

namespace NightShift.Game.Tests;

public class GridLookupTests : GridFixture
{
    // The column is a product in single precision, so some edges still belong to the tile before them.
    [Theory]
    [InlineData(0, 0)]
    [InlineData(165.9f, 0)]
    [InlineData(166, 0)]
    [InlineData(166.1f, 1)]
    [InlineData(332, 1)]
    [InlineData(4 * 166, 3)]
    [InlineData(5 * 166, 5)]
    [InlineData(7 * 166, 6)]
    [InlineData(8 * 166, 7)]
    [InlineData(-0.1f, -1)]
    public void A_point_belongs_to_one_column(float x, int column) =>
        Assert.Equal(column, Columns(x));

    private int Columns(float x)
    {
        Draw("..........", "..........");
        return Grid.GetTilePos_FromWorldPosition(Map, new Vector2(x, 10)).x;
    }

    [Fact]
    public void Off_the_grid_there_is_no_tile()
    {
        Draw("...", "...", "...");
        Vector2[] outside = [new(-1, 10), new(10, -1), new(3 * Size + 1, 10), new(10, 3 * Size + 1)];

        Assert.All(outside, point =>
        {
            Assert.Null(Grid.GetTile(point));
            Assert.False(Grid.CheckPosition(point));
            Assert.Null(Grid.GetCharacterValidTile(point, true));
        });
        // One past the right edge must not turn up on the left edge of the next row.
        Assert.Null(Grid.GetTile(TileAt(2, 0), 1, 0));
        Assert.Null(Grid.GetTile(TileAt(0, 1), -1, 0));
        Assert.Null(Grid.GetTile(new TilePos(0, 3)));
    }

    [Fact]
    public void Diagonals_count_as_up_or_down()
    {
        Draw("...", "...", "...");
        var centre = TileAt(1, 1);
        string[] found = [.. Enum.GetValues<Orientation8>().Select(o => Grid.GetTile(centre, o)!.Print())];
        Assert.Equal(["1 2", "1 2", "2 1", "1 0", "1 0", "1 0", "0 1", "1 2", "1 0"], found);
        Assert.Null(Grid.GetTile(centre, (Orientation8)9));
    }

    [Fact]
    public void Neighbours_are_asked_right_left_up_down_and_the_edge_counts_as_void()
    {
        Draw("#####", "#.*.#", "#*.*#", "#...#", "#####");
        var centre = TileAt(2, 2);

        Assert.Equal("3 2", Grid.GetNearTileHasVoid(centre, false)!.Print());
        Assert.Equal(3, Grid.GetNearTileHasVoidCount(centre, false));
        Assert.Equal("2 1", Grid.GetNearWalktableTile(centre)!.Print());
        Assert.Equal(1, Grid.GetNearTileHasVoidCount(TileAt(4, 1), false));
        Assert.Null(Grid.GetNearTileHasVoid(TileAt(4, 2), false));
        Assert.True(Grid.IsNextToTile(TileAt(2, 3), centre));
        Assert.False(Grid.IsNextToTile(TileAt(3, 3), centre));
        Assert.False(Grid.IsNextToTile(centre, centre));
    }

    [Fact]
    public void Holes_are_for_those_who_fly()
    {
        Draw("###", "#o#", "###");
        Assert.Null(Grid.GetCharacterValidTile(CenterOf(1, 1), false));
        Assert.Equal(TileAt(1, 1), Grid.GetCharacterValidTile(CenterOf(1, 1), true));
    }

    [Fact]
    public void Places_within_a_tile_are_measured_in_tiles()
    {
        Draw("...", "...", "...");
        var corner = TileAt(1, 1).GetTileTopRightWorldPosition();
        var fromCentre = Grid.GetTileRelativePositionToCenter(corner, TileAt(1, 1));
        Assert.Equal(0.5f, fromCentre.X, 1e-5f);
        Assert.Equal(0.5f, fromCentre.Y, 1e-5f);
        Assert.Equal(Vector2.One, Grid.GetTileRelativePosition(corner, new TilePos(1, 1)));
    }

    [Fact]
    public void Lookups_allocate_nothing()
    {
        Draw("....", "....", "....");
        var (point, tile) = (CenterOf(1, 1), TileAt(1, 1));
        Allocations.AssertNone(LookUp);

        void LookUp()
        {
            Grid.GetTile(point);
            Grid.GetTile(tile, Orientation8.Left);
            Grid.GetNearTileHasVoidCount(tile, false);
            Grid.BresenhamAntiAliasAlgorithmCalculateTilesPos(point, CenterOf(3, 2), true);
        }
    }
}
