using NightShift.Engine;

namespace NightShift.Game.Tests;

public class BakedShipTests
{
    private const string Grid = """
        ############
        #xx~#~==..##
        #xx~|~_.?%*#
        #~~~#~#.?#*#
        #.......$#*#
        ############
        """;

    private const string Changer = """
        <object name="Changer" tile="7,1">
          <NodeTileTypeChanger Change_On_Challenge="true" SpecialTileOptionsChallenge="CanBeTurnedIntoVoid"/>
        </object>
        """;

    [Fact]
    public void Walls_props_and_ducts_take_after_the_floor_beside_them()
    {
        using var ship = new DressedShip(Grid, Changer);
        Assert.All([ship.Tile(1, 4), ship.Tile(7, 4), ship.Tile(3, 5), ship.Tile(0, 2)], tile => Assert.True(tile.CanBeWater(), $"{tile}"));
        Assert.All([ship.Tile(6, 3), ship.Tile(8, 4), ship.Tile(2, 0)], tile => Assert.False(tile.CanBeWater(), $"{tile}"));
        Assert.True(ship.Tile(4, 4).IsPasilloVerticalFlooded());
        Assert.Equal(
            [SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid, SpecialTileOptions.NearBreakableVoid, SpecialTileOptions.NearBreakableWall],
            [ship.Tile(8, 3).mSpecialTileOptions, ship.Tile(10, 3).mSpecialTileOptions, ship.Tile(10, 4).mSpecialTileOptions]);
    }

    [Fact]
    public void Water_finds_its_pieces_and_each_tile_shows_a_level_of_its_own()
    {
        using var room = RoomStage.Build(
            Grid.Replace('?', '.').Replace('$', '.').Replace('%', '#'), """<object template="Characters/Vavove" name="Vavove" tile="2,1"/>""");
        var (pool, other, door) = (room.Tile(3, 4), room.Tile(5, 3), room.Tile(4, 3));
        Assert.Single(LogicWater.sWaterRenderersLEFT[door]);
        Assert.Single(LogicWater.sWaterRenderers[room.Tile(3, 5)]);

        pool.SetFloodedGraphics(1);
        other.SetFloodedGraphics(0.4f);
        door.RecheckPasilloFlooded();
        room.Wait(0.1f);

        var piece = Assert.Single(LogicWater.sWaterRenderers[pool]);
        Assert.Same(piece.mNormalMaterial!.Shader, piece.mRenderer.SharedMaterial!.Shader);
        var flood = pool.mTileMap.Flood!;
        Assert.Equal([1, 0, 0.4f], [flood.LevelAt(3.5f, 4.5f), flood.LevelAt(4.2f, 3.5f), flood.LevelAt(4.7f, 3.5f)]);
        // Up the foot of the wall, and under the props.
        Assert.Equal([1, 0, 1], [flood.LevelAt(3.5f, 5.1f), flood.LevelAt(3.5f, 5.4f), flood.LevelAt(2.5f, 4.5f)]);
    }

    [Fact]
    public void What_can_tear_or_break_has_pieces_of_its_own_and_a_hole_gets_a_rim()
    {
        using var ship = new DressedShip(Grid, Changer);
        var floor = ship.Part("Graphics")!.Children[0];
        Assert.Equal("Layer 0", floor.Name);
        Assert.All(["8_2", "8_1", "7_1", "9_3"], tile => Assert.NotNull(floor.FindDescendant($"independant_tile_{tile}")));
        Assert.Null(floor.FindDescendant("independant_tile_7_2"));
        Assert.NotNull(ship.Part("Graphics/Paintings Level 1 - Other")!.FindDescendant("independant_tile_9_3"));

        Assert.Empty(Rims());
        ship.Tile(8, 2).SetIsTemporaryVoid(true);
        ship.Wait(0.1f);
        Assert.NotEmpty(Rims());
        ship.Tile(8, 2).SetIsTemporaryVoid(false);
        ship.Wait(0.1f);
        Assert.Empty(Rims());

        List<MeshRenderer> Rims() => ship.Part("TornEdges")!.GetComponentsInChildren<MeshRenderer>();
    }

    [Fact]
    public void A_rim_that_is_torn_during_the_infrared_view_is_as_cold_as_the_ship()
    {
        using var room = RoomStage.PlayWith("rooms/Airlock", """<object template="Devices/Infrared" tile="5,3"/>""");
        var graphics = GraphicsManager.GetInstance();
        graphics.ForceActivateInfrared();
        foreach (var isVoid in new[] { true, false, true })
        {
            room.Tile(5, 6).SetIsTemporaryVoid(isVoid);
            room.Wait(0.1f);
            Assert.All(Rims(), static rim => Assert.Equal("Infrared/Cold", rim.SharedMaterial!.Shader.Name));
        }
        Assert.NotEmpty(Rims());
        graphics.ForceDeactivateInfrared();
        room.Wait(0.1f);
        Assert.All(Rims(), static rim => Assert.Equal(Shader.Transparent, rim.SharedMaterial!.Shader));

        List<MeshRenderer> Rims() => World.FindFirst<TornEdges>()!.Owner.FindChild("TornEdges")!.GetComponentsInChildren<MeshRenderer>();
    }
}
