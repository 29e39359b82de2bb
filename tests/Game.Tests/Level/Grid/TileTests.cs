using static NightShift.Game.SpecialTileOptions;

namespace NightShift.Game.Tests;

public class TileTests : GridFixture
{
    // Who may walk: n everyone, v through ducts, o over the void, c inside a water stream; and t: the player may tap it.
    [Theory]
    [InlineData(None, "not")]
    [InlineData(CanBeTurnedIntoVoid, "not")]
    [InlineData(AraneaBreakable, "not")]
    [InlineData(NearBreakableCanBeTurnedIntoVoid, "not")]
    [InlineData(VentilationTile, "v")]
    [InlineData(VoidTile, "o")]
    [InlineData(NearBreakableVoid, "o")]
    [InlineData(WalkableNotClickable, "no")]
    [InlineData(WaterEntrance, "no")]
    [InlineData(Spikes, "noc")]
    [InlineData(NotWalkableNotClickable, "")]
    [InlineData(BlockedByVermisInLove, "")]
    [InlineData(NearBreakableWall, "")]
    public void The_option_of_a_floor_tile_says_who_may_use_it(SpecialTileOptions option, string uses)
    {
        Draw("###", "#.#", "###");
        var tile = TileAt(1, 1);

        tile.SetSpecialTileOptions(option);

        Assert.Equal(uses, UsesOf(tile));
        tile.SetTileInformation(ETileInformation.HOLE);
        tile.SetSpecialTileOptions(option);
        Assert.Equal("", UsesOf(tile));
    }

    [Theory]
    [InlineData(CanBeTurnedIntoVoid, true)]
    [InlineData(AraneaBreakable, true)]
    [InlineData(NearBreakableCanBeTurnedIntoVoid, true)]
    [InlineData(None, false)]
    public void Only_floor_made_for_it_is_torn_out_and_mended(SpecialTileOptions option, bool canBeVoid)
    {
        Draw("###", "#.#", "###");
        var tile = TileAt(1, 1);
        tile.SetSpecialTileOptions(option);

        tile.SetIsTemporaryVoid(true);
        Assert.Equal((canBeVoid, false), (tile.IsVoid(false), tile.IsVoid(true)));
        Assert.Equal(canBeVoid ? "ot" : "not", UsesOf(tile));

        tile.SetIsTemporaryVoid(false);
        Assert.Equal("not", UsesOf(tile));
    }

    [Fact]
    public void Water_that_falls_no_longer_floods()
    {
        Draw("####", "#~.#", "####");
        var (wet, dry) = (TileAt(1, 1), TileAt(2, 1));
        bool[] flooded = [.. new[] { 0.25f, 0.5f, 1, 1, 0.5f, 0 }.Select(level =>
        {
            wet.SetFloodedGraphics(level);
            return wet.IsFlooded(true);
        })];

        Assert.Equal([true, true, true, true, false, false], flooded);
        wet.SetFloodedGraphics(0.9999999f);
        wet.SetFloodedGraphics(1);
        Assert.Equal(1, wet.GetFloodedPerc());
        Assert.False(dry.CanBeWater());
    }

    [Fact]
    public void A_vertical_corridor_is_flooded_when_the_rooms_on_both_sides_are()
    {
        Draw("#####", "#~|~#", "#####");
        var corridor = TileAt(2, 1);
        TileAt(1, 1).SetFloodedGraphics(1);
        Assert.True(corridor.SetFloodedGraphics(1));

        corridor.RecheckPasilloFlooded();
        Assert.Equal((false, true), (corridor.IsFlooded(true), corridor.IsFloodedIgnoreBothLeftAndRight()));

        TileAt(3, 1).SetFloodedGraphics(1);
        corridor.RecheckPasilloFlooded();
        Assert.True(corridor.IsFlooded(true));
    }

    [Fact]
    public void An_energy_door_is_under_water_only_when_the_tile_above_is()
    {
        Draw("###", "#~#", "#~#", "###");
        var door = TileAt(1, 1);
        door.SetIsEnergyDoorFlooded();
        door.SetFloodedGraphics(1);
        Assert.False(door.IsFlooded(true));

        TileAt(1, 2).SetFloodedGraphics(1);
        Assert.True(door.IsFlooded(true));
    }

    [Fact]
    public void Floors_lie_deeper_up_the_grid_and_nearer_on_higher_layers()
    {
        Draw("...", "...", "...");
        var front = TileAt(1, 0).GetFloorZ();
        Assert.Equal(front + 32, TileAt(1, 1).GetFloorZ());
        Assert.Equal(front, Tile.GetFloorZ(Map, new TilePos(1, 1), 1));
        Assert.Equal(Map.GetReferenceZ() - 32, Tile.GetFloorZ(Map, new TilePos(1, 99), 0));
    }

    [Fact]
    public void The_outer_ring_becomes_wall()
    {
        Draw("....", "....", "....", "....");
        var walls = Map.TileList.Where(t => t.mTileInformation == ETileInformation.WALL).ToList();
        Assert.Equal(12, walls.Count);
        Assert.All(walls, t => Assert.True(t.mPosX is 0 or 3 || t.mPosY is 0 or 3));
        Assert.All(walls, t => Assert.Equal("", UsesOf(t)));
    }

    private static string UsesOf(Tile tile)
    {
        var uses = "";
        if (tile.IsWalkable())
            uses += "n";
        if (tile.mIsWalkableVentilation)
            uses += "v";
        if (tile.mIsWalkableVoid)
            uses += "o";
        if (tile.mIsWalkableCascade)
            uses += "c";
        return tile.IsCickable() ? uses + "t" : uses;
    }
}
