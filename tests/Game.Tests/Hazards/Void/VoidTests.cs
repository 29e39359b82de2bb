using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class VoidTests
{
    /// <summary>A hall with a way to space at each end, behind an inner door that can be shut.</summary>
    private const string Hall = """
        *****************
        ***###########***
        ***###?????###***
        ***???????????***
        ***###??.??###***
        ***###########***
        *****************
        """;

    /// <summary>A short airlock, and a cell for the intern.</summary>
    private const string Lock = """
        #####*****
        #####*****
        #????*****
        #####*****
        #.###*****
        #####*****
        """;

    private static string Doors(bool isOpen) => $"""
        <object template="Characters/Vavove" name="Vavove" tile="8,2"/>
        {Door("West", 3, "RED", isOpen)} {Door("WestInner", 5, "YELLOW", true)}
        {Door("East", 13, "GREEN", isOpen)} {Door("EastInner", 11, "BLUE", true)}
        """;

    private static string Door(string name, int column, string color, bool isOpen) => $"""
        <object template="Devices/Door" name="{name}" tile="{column},3">
          <LogicDoor mConnectableColor="{color}" InitialOrientation="Right" mDefaultNotActivated="{(isOpen ? "false" : "true")}"/>
        </object>
        """;

    private static int Flying => World.FindAll<LogicVoidFlyingObject>().Count(static piece => piece.IsEnabled());

    [Fact]
    public void A_breach_that_starts_open_has_emptied_its_rooms_and_nothing_flies()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: true));
        for (var life = 0; life < 2; life++)
        {
            Assert.Equal(0, Flying);
            Assert.Equal(20, LogicVoidTile.sAllVoidTiles.Count(static tile => tile.TileHasTurnedIntoVoid()));
            Assert.Equal(["VoidStartPoint-West", "VoidStartPoint-East"], [ExitOf(room, 7, 4), ExitOf(room, 9, 4)]);
            room.AssertResetRestoresAll();
        }
    }

    [Fact]
    public void Rooms_with_a_broken_wall_between_them_are_two_again_when_the_level_begins_anew()
    {
        using var room = RoomStage.Build("""
            ##########
            #?########
            #??%.....#
            ##########
            """, """
            <object template="Characters/Vavove" name="Vavove" tile="7,1"/>
            <object template="Devices/Door" tile="1,2"><LogicDoor mConnectableColor="RED"/></object>
            """);
        var zones = TileZonesController.GetInstance();
        Assert.False(zones.AreSameZonesOrLinked(room.Tile(1, 1), room.Tile(5, 1)));
        LogicBreakableTile.sBreakableTileInstances.At(room.Tile(3, 1))!.ForceBreakTileIdle();
        room.Wait(2);
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.False(zones.AreSameZonesOrLinked(room.Tile(1, 1), room.Tile(5, 1)));
    }

    [Fact]
    public void With_one_of_two_breaches_shut_the_hole_stays_and_leads_to_the_other()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: true));
        room.Do("press West; wait 2; expect 6,3 is torn out");
        Assert.Equal("VoidStartPoint-East", ExitOf(room, 6, 3));
        room.Do("press East; wait 2; expect not 6,3 is torn out and not 12,3 is torn out");
        Assert.Equal(0, Flying);
    }

    [Fact]
    public void A_rider_whose_way_is_shut_is_carried_to_the_other_breach()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: false));
        room.Do("walk 7,4; press East; press West; until he is adrift; press WestInner");
        room.Until(room.Intern.IsDead, "he is lost");
        Assert.True(room.Intern.GetPosition().X > room.PlaceOf(13, 3).X);
    }

    [Fact]
    public void A_rider_who_is_turned_back_passes_the_tile_that_he_came_from()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: false));
        room.Do("walk 4,3; press East; until he is adrift; until he is at 7,3; press West; press EastInner; until he dies within 10");
    }

    [Fact]
    public void Sent_back_to_where_the_floor_took_him_he_walks_there_once_he_is_set_down()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: false));
        room.Do("walk 7,4; press East; until he is adrift; tap 7,4; press EastInner; until not he is adrift; expect not he is at 7,4");
        room.Do("until he is at 7,4 within 5");
    }

    [Fact]
    public void A_tile_is_still_tapped_for_a_moment_after_it_went()
    {
        using var room = RoomStage.Play("rooms/Void");
        var tile = LogicVoidTile.sVoidTileInstances[room.Tile(7, 5)];
        room.Do("press Red; until 7,5 is torn out; wait 0.6");
        Assert.True(tile.IsStillClickable());
        room.Wait(0.15f);
        Assert.False(tile.IsStillClickable());
    }

    [Fact]
    public void Who_leaves_on_a_diagonal_dies_slowly_like_everybody_and_all_pieces_come_back_to_their_pool()
    {
        using var room = RoomStage.Play("rooms/Void");
        var aim = new SceneObject("Aim").AddComponent<Node>();
        aim.Transform.Position = room.PlaceOf(16, 2);
        LogicVoidStartPoint.sVoidStartPointInstances[room.Tile(12, 5)].CalculateOutOfShipDirection(room.Tile(12, 5), aim, aim);
        room.Manager.BlockResetLevel();
        room.Do("walk 8,5; press Red; until he dies");
        Assert.True(room.Intern.IsEnabled());
        Assert.InRange(room.Intern.GetCurrentTile()!.mPosX, 12, 14);
        room.Until(static () => Flying == 0, "the last piece is gone", seconds: 8);
    }

    [Fact]
    public void Floor_grows_back_under_its_paint()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: false));
        room.Do("press East; until 6,2 is torn out; press EastInner; until not 6,2 is torn out; wait 0.5");
        var tile = room.Tile(6, 2);
        var plate = World.FindAll<LogicVoidFlyingObject>().First(piece => piece.IsRespawning() && piece.GetCurrentTile() == tile);
        var paint = new BakedPieces(tile.mTileMap).PaintingsOf(tile);
        Assert.NotEmpty(paint);
        Assert.All(paint, painting => Assert.True(painting.Enabled && painting.Bounds.Max.Z < plate.GetGraphicsWorldPosition().Z));
    }

    [Fact]
    public void What_is_torn_out_is_as_cold_in_infrared_as_the_floor_that_is_left()
    {
        using var room = RoomStage.Build(Hall, Doors(isOpen: false) + "<object template='Devices/Infrared' name='Eye' tile='8,4'/>");
        room.Do("press Eye; press East; until 6,2 is torn out");
        var flying = World.FindAll<LogicVoidFlyingObject>().First(static piece => piece.IsEnabled());
        Assert.All(flying.GetComponentsInChildren<MeshRenderer>(), static part => Assert.Equal("Infrared/Cold", part.SharedMaterial?.Shader.Name));
    }

    [Fact]
    public void A_broken_wall_lets_space_in_and_a_second_one_hands_it_on()
    {
        using var room = RoomStage.Build(
            """
            **************
            **************
            ######%#######
            #???#?????#..#
            #???%????????#
            #???#??.??#..#
            ##############
            ##############
            """,
            "<object template='Characters/Vavove' name='Vavove' tile='7,2'/>" +
            "<object template='Devices/Door' tile='10,3'><LogicDoor mConnectableColor='RED' InitialOrientation='Right'/></object>");
        var (outer, inner) = (WallAt(room, 6, 5), WallAt(room, 4, 3));
        outer.StartBreakTile();
        room.Do("expect not 6,4 is torn out for 1");
        Assert.Equal(ETileInformation.WALL, room.Tile(6, 5).GetTileInformation());
        outer.ForceBreakTileIdle();
        room.Do("until 5,3 is torn out");
        room.Do("expect not 3,3 is torn out and not 11,3 is torn out and 5,3 is torn out for 3");
        inner.StartBreakTile();
        inner.ForceBreakTileIdle();
        room.Do("until 1,4 is torn out; expect 1,4 is torn out for 5");
        room.Until(static () => Flying == 0, "the last piece is gone", seconds: 3);
        room.AssertResetRestoresAll();
        Assert.All(World.FindAll<MeshRenderer>().Where(static piece => piece.Name.StartsWith("independant")), static piece => Assert.True(piece.Enabled));
    }

    [Theory]
    [InlineData("rooms/Void")]
    [InlineData("rooms/Hull")]
    public void Fifty_resets_at_any_moment_give_the_same_room(string scene)
    {
        using var room = RoomStage.Play(scene);
        var chance = new Random(3);
        for (var i = 0; i < 50; i++)
        {
            room.Do("press Red");
            LogicBreakableTile.sAllBreakableTiles.ForEach(static wall => wall.ForceBreakTileIdle());
            room.Wait(chance.NextSingle() * 2);
            room.AssertResetRestoresAll();
        }
    }

    [Theory]
    [InlineData("Furax")]
    [InlineData("BlackFurax")]
    [InlineData("Ultor")]
    [InlineData("Sagitta")]
    [InlineData("Bestiola")]
    [InlineData("Soldier")]
    [InlineData("Parvus")]
    public void A_creature_rides_its_plate_out_and_is_back_after_a_reset(string kind)
    {
        using var room = RoomStage.Build(Lock, $"""
            <object template="Characters/Vavove" name="Vavove" tile="1,1"/>
            <object template="Characters/Creatures/{kind}" name="Rider" tile="2,3"/>
            {Door("Lock", 4, "RED", false)}
            """);
        var rider = room.Get<LogicInGame>("Rider");
        room.Get<LogicDoor>("Lock").ForceOpen();
        room.Until(rider.IsInsideVoid, "it is swept off its feet", seconds: 4);
        room.Until(() => rider.GetPosition().X > room.Tile(5, 3).GetTileCenterWorldPosition().X, "it is outside", seconds: 3);
        room.Until(rider.IsDead, "it is lost", seconds: 10);
        room.Until(static () => Flying == 0, "the last piece is gone", seconds: 5);
        // The dead drift on, far beyond the grid.
        room.Wait(8);
        room.AssertResetRestoresAll(except: "Rider");
        Assert.False(rider.IsDead() || rider.IsInsideVoid());
        Assert.True(rider.GetCurrentTile()!.IsWalkable());
    }

    [Theory]
    [InlineData("#####\n#.??#\n#####")]
    [InlineData("#%###\n#...#\n#####")]
    public void A_level_without_a_door_on_loose_floor_is_reported_once_and_goes_on(string grid)
    {
        using var game = new ShippedGame();
        LoadedScene.Small("", grid).Play.Play(1);
        var fault = Assert.Single(game.TakeFaults());
        Assert.Contains("scenes/Small.xml", fault);
        Assert.Contains("no door on such floor", fault);
    }

    private static LogicBreakableTile WallAt(RoomStage room, int x, int y) => LogicBreakableTile.sBreakableTileInstances[room.Tile(x, y)];

    private static string ExitOf(RoomStage room, int x, int y) => LogicVoidTile.sVoidTileInstances[room.Tile(x, y)].GetStartPointToExitShip()!.Name;
}
