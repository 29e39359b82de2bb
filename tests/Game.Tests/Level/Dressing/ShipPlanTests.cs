namespace NightShift.Game.Tests;

public class ShipPlanTests : IDisposable
{
    private static readonly string[] sShip =
    [
        "############",
        "#....#~~~~~#",
        "#....#~~~~~#",
        "#....#~~~~~#",
        "##.#####.###",
        "#..........#",
        "#..........#",
        "############",
    ];

    public void Dispose() => GameSetup.Forget();

    [Fact]
    public void Doorways_part_rooms_and_belong_to_none()
    {
        var plan = new ShipPlan(Grids.Make(sShip), new(1), ShipMood.Cold);
        Assert.Equal(3, plan.Rooms.Count);
        Assert.True(plan.IsDoorway(2, 3));
        Assert.Null(plan.RoomAt(2, 3));
        Assert.Equal(ShipTheme.Corridor, plan.ThemeAt(4, 1));
        Assert.Equal(ShipTheme.Wet, plan.ThemeAt(8, 5));
    }

    [Fact]
    public void A_corridor_one_tile_wide_is_no_row_of_doorways()
    {
        var plan = new ShipPlan(Grids.Make("#########", "#.......#", "####.####", "####.####", "####.####", "#.......#", "#########"), new(1));
        Assert.False(plan.IsDoorway(4, 3));
        Assert.Single(plan.Rooms);
    }

    [Fact]
    public void Space_on_the_outer_ring_stays_space_when_the_game_walls_it_in()
    {
        var map = Grids.Make("#### ", "#..  ", "#### ");
        var plan = new ShipPlan(map, new(1));
        map.InitTileMap(true);
        Assert.True(plan.IsSpace(4, 1) && !plan.IsWall(4, 1) && plan.IsWall(0, 1));
    }

    [Fact]
    public void Decor_stays_the_same_until_the_level_is_called_otherwise()
    {
        Assert.Equal(Decorate("First"), Decorate("First"));
        Assert.NotEqual(Decorate("First"), Decorate("Second"));

        static string Decorate(string level)
        {
            var plan = new ShipPlan(Grids.Make(sShip), TileDice.For(level));
            var decor = new WallDecor(plan, new(plan));
            decor.Decorate(1, 4, 7);
            decor.Decorate(6, 10, 7);
            decor.Decorate(3, 7, 3);
            return string.Join(' ', decor.Hung);
        }
    }

    [Fact]
    public void A_kerb_parts_what_floods_from_what_stays_dry_unless_floor_there_can_tear()
    {
        var plan = new ShipPlan(Grids.Make("########", "#~~.##~#", "#~~#####", "#.#~.~.#", "########"), new(1));
        plan.MakeTearable(new(4, 1));
        (int X, int Y)[] sides = [(1, 0), (-1, 0), (0, 1), (0, -1)];
        var kerbs = from tile in plan.Tiles
                    from side in sides
                    where plan.HasKerb(tile.x, tile.y, side.X, side.Y)
                    select (tile.x, tile.y, side.X, side.Y);
        Assert.Equal([(5, 1, 1, 0), (1, 2, 0, -1), (2, 3, 1, 0)], kerbs);
    }

    [Fact]
    public void Nothing_hangs_behind_what_the_author_placed()
    {
        var plan = new ShipPlan(Grids.Make(sShip), new(1));
        for (var x = 6; x <= 10; x++)
            plan.Take(x, 6);
        var decor = new WallDecor(plan, new(plan));
        decor.Decorate(6, 10, 7);
        Assert.Empty(decor.Hung);
    }

    [Fact]
    public void A_lamp_behind_a_button_shines_but_does_not_show()
    {
        using var ship = new DressedShip("""
            ######
            #....#
            ##.###
            #....#
            #....#
            ######
            """, "<object template='Devices/Door' tile='2,3'><LogicDoor InitialOrientation='Down'/></object>");
        var plan = new ShipPlan(ship.Map, new(1));
        var lights = new LightPlan(plan);
        PlacedObjects.Note(plan, lights);
        var decor = new WallDecor(plan, lights);
        decor.Decorate(1, 1, 3);
        Assert.Empty(decor.Hung);
        Assert.Single(lights.Lights, light => light.Kind == LightKind.Lamp);
    }

    [Theory]
    [InlineData(ShipMood.Service, "LampService 3.5, LampService 9.5, LampService 15.5")]
    [InlineData(ShipMood.Alarm, "LampAlarm 3.5, LampAlarm 15.5")]
    public void Lamps_leave_dark_between_them_and_beacons_keep_away_from_doors(ShipMood mood, string lamps)
    {
        var plan = new ShipPlan(Grids.Make(new('#', 19), new('.', 19), new('.', 19), new('#', 19)), new(1), mood);
        plan.Doors.Add(new(9, 1));
        var decor = new WallDecor(plan, new(plan));
        decor.DecorateAll();
        Assert.Equal(lamps, string.Join(", ", decor.Hung.Where(thing => WallDecor.IsLamp(thing.Picture))
            .Select(lamp => FormattableString.Invariant($"{lamp.Picture} {lamp.X}"))));
    }
}
