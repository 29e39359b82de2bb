using NightShift.Engine;
using static NightShift.Game.LogicAranea;

namespace NightShift.Game.Tests;

public sealed class AraneaTests
{
    // An L in space; the intern is walled in at 4,4.
    private const string Block = """
        **************
        **************
        ***####*******
        ***####*******
        ***####*******
        ***#.######***
        ***########***
        ***########***
        **************
        **************
        """;

    // A window at 5,5 and an outer door at 10,5. The intern is safe at 14,1 and, on his island at 8,2, bait.
    private const string Hull = """
        ****************
        ****************
        ****************
        #####%####?#####
        ###?????????####
        ###?????????####
        ###?????.???####
        ##############.#
        ################
        """;

    private const string Airlock = "<object template='Devices/Door' name='Red' tile='10,5'><LogicDoor mConnectableColor='RED'/></object>";

    private static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    private static string Spider(string tile, string fields = "", string kind = "Aranea") =>
        $"<object template='Characters/Creatures/{kind}' name='Spider' tile='{tile}'><LogicAranea {fields}/></object>";

    private static RoomStage OnHull(out LogicAranea spider, string intern = "14,1", string at = "2,6", string fields = "", string more = "")
    {
        var room = RoomStage.Build(Hull, Intern(intern) + Airlock + Spider(at, fields) + more);
        spider = room.Get<LogicAranea>("Spider");
        return room;
    }

    private static void AwaitTile(RoomStage room, LogicAranea spider, int x, int y) =>
        room.Until(() => spider.GetCurrentTile() == room.Tile(x, y), $"it is at {x},{y}", seconds: 60);

    [Theory]
    [InlineData("Clockwise",
        "CornerExternalTopRight 7,6 Left; CornerInternalBottomLeft 8,5 Down; CornerExternalTopRight 11,3 Left; " +
        "CornerExternalBottomRight 9,1 Up; CornerExternalBottomLeft 2,3 Right; CornerExternalTopLeft 4,8 Down")]
    [InlineData("CounterClockwise",
        "CornerExternalTopLeft 2,6 Right; CornerExternalBottomLeft 4,1 Up; CornerExternalBottomRight 11,3 Left; " +
        "CornerExternalTopRight 9,5 Down; CornerInternalBottomLeft 7,6 Left; CornerExternalTopRight 5,8 Down")]
    public void It_rounds_every_corner_in_either_sense(string sense, string corners)
    {
        using var room = RoomStage.Build(Block, Intern("4,4") + Spider("4,8", $"mAraneaInitialDirection='{sense}' mStartsDeactivated='true'"));
        var spider = room.Get<LogicAranea>("Spider");
        spider.Enable();
        var seen = new List<string>();
        while (seen.Count < 6)
        {
            room.Until(() => spider.CurrentMovement.ToString().StartsWith("Corner"), "it turns");
            var corner = spider.CurrentMovement;
            room.Until(() => spider.CurrentMovement != corner, "it has turned");
            seen.Add($"{corner} {spider.GetCurrentTile()!.mPosX},{spider.GetCurrentTile()!.mPosY} {spider.GetOrientation8()}");
        }
        Assert.Equal(corners, string.Join("; ", seen));
    }

    [Fact]
    public void Reversed_in_the_middle_of_a_corner_it_still_lands_on_the_wall()
    {
        using var room = RoomStage.Build(Block, Intern("4,4") + Spider("4,8"));
        var spider = room.Get<LogicAranea>("Spider");
        room.Until(() => spider.CurrentMovement == AraneaMovement.CornerExternalTopRight, "it turns");
        spider.Reverse();
        AwaitTile(room, spider, 7, 6);
        room.Until(() => spider.GetCurrentTile() == room.Tile(5, 8), "it is back", seconds: 1.2f);
    }

    [Theory]
    [InlineData("8,2", "free", true)]
    [InlineData("14,1", "free", false)]
    [InlineData("8,2", "steered", false)]
    [InlineData("14,1", "any", true)]
    [InlineData("14,1", "hot", false)]
    [InlineData("8,2", "hot", true)]
    public void It_breaks_in_for_somebody_or_when_told(string intern, string order, bool breaks)
    {
        using var room = OnHull(out var spider, intern);
        if (order != "free")
            spider.StartRemoteControl();
        if (order == "any")
            spider.DestroyWall();
        if (order == "hot")
            spider.DestroyHotWall();
        room.Wait(8);
        Assert.Equal(breaks, room.Tile(5, 5).IsVoid(false));
        Assert.Equal(breaks && intern == "8,2", spider.IsAttacking());
    }

    [Fact]
    public void A_stopped_break_leaves_the_wall_standing()
    {
        using var room = OnHull(out var spider, "8,2");
        room.Until(LogicBreakableTile.sAllBreakableTiles[0].IsBroken, "the first hit");
        spider.StartRemoteControl();
        spider.StopBreakWall();
        AwaitTile(room, spider, 8, 6);
        Assert.Equal(ETileInformation.WALL, room.Tile(5, 5).GetTileInformation());
    }

    [Theory]
    [InlineData("2,6", 5)]
    [InlineData("7,6", 10)]
    public void Saved_holes_and_webs_outlast_every_reset(string start, int column)
    {
        using var room = OnHull(out var spider, at: start);
        spider.DestroyWall();
        var gap = room.Tile(column, 5);
        room.Until(() => LogicAraneaUtils.sAraneaWebInstances.Has(gap), "it spins a web");
        var shape = LogicAraneaUtils.sAraneaWebInstances[gap].mWebType;
        for (var i = 0; i < 3; i++)
        {
            room.Manager.SaveAranea();
            room.Reset();
            room.Wait(6);
            Assert.True(LogicAraneaUtils.sAraneaWebInstances.At(gap) is { } web && web.IsEnabled() && web.mWebType == shape);
            Assert.True(column == 5 ? gap.IsVoid(false) : room.Get<LogicDoor>("Red").HasBeenBrokenByAranea());
        }
    }

    [Fact]
    public void A_leg_on_a_web_does_not_take_it_away_and_a_second_web_takes_its_place()
    {
        using var room = OnHull(out _);
        var web = LogicAraneaUtils.CreateNewWeb(room.PlaceOf(4, 3), LogicAraneaUtils.WebType.Up);
        LogicAraneaUtils.CreateLegHit(room.PlaceOf(4, 3), Orientation8.Right, true);
        room.Wait(1);
        Assert.Same(web, LogicAraneaUtils.CreateNewWeb(room.PlaceOf(4, 3), LogicAraneaUtils.WebType.Vertical));
        Assert.Same(web, LogicAraneaUtils.sAraneaWebInstances.At(room.Tile(4, 3)));
        Assert.True(web!.mWebType is LogicAraneaUtils.WebType.Left or LogicAraneaUtils.WebType.Right);
    }

    [Fact]
    public void A_script_places_a_broken_window_and_a_web()
    {
        using var room = OnHull(out var spider, more: "<object template='Utils/Node' name='Window' tile='5,5'/>");
        spider.ForceBrokenTile(room.Get<Node>("Window"));
        spider.ForceWeb(room.Get<Node>("Window"));
        AwaitTile(room, spider, 8, 6);
        Assert.True(room.Tile(5, 5).IsVoid(false));
        Assert.True(LogicAraneaUtils.sAraneaWebInstances.Has(room.Tile(5, 5)));
    }

    [Fact]
    public void An_open_door_that_it_crawls_through_is_held_and_gets_a_web()
    {
        using var room = RoomStage.Build(
            """
            ##############
            #*****#******#
            #************#
            ##############
            #.############
            ##############
            """,
            Intern("1,1") + Spider("2,3") + "<object template='Devices/Door' name='Red' tile='6,3'>" +
            "<LogicDoor mConnectableColor='RED' InitialOrientation='Right' mDefaultNotActivated='false'/></object>");
        var spider = room.Get<LogicAranea>("Spider");
        AwaitTile(room, spider, 5, 3);
        Assert.True(room.Get<LogicDoor>("Red").CharacterIsBlockingOpenDoor());
        AwaitTile(room, spider, 9, 3);
        Assert.True(LogicAraneaUtils.sAraneaWebInstances.Has(room.Tile(6, 3)));
    }

    [Fact]
    public void Heat_that_follows_characters_leaves_a_room_some_time_after_them()
    {
        using var room = RoomStage.Play("rooms/Hull");
        room.Get<LogicAranea>("Spider").StartRemoteControl();
        room.Do("press Eye; until 6,4 is warm; press Red; walk 13,3; press Red");
        room.Do("expect 6,4 is warm for 4; until not 6,4 is warm within 3; expect 13,5 is warm for 2");
    }

    [Fact]
    public void Heat_that_follows_the_spider_ends_at_a_door_as_it_shuts()
    {
        using var room = RoomStage.Play("rooms/Hull");
        room.Manager.mAraneaHeatMode = AraneaHeatMode.AraneaZone;
        room.Manager.SubscribeToDoorChanges(room.Get<LogicAranea>("Spider"));
        room.Do("press Eye; until 6,4 is warm; wait 0.5; expect not 13,4 is warm; press Red; until 13,4 is warm within 2");
        room.Do("wait 1; press Red; until not 13,4 is warm within 2; expect 6,4 is warm");
    }

    [Fact]
    public void Heat_that_comes_back_with_its_floor_spreads_once_more()
    {
        using var room = RoomStage.Play("rooms/Hull");
        room.Get<LogicAranea>("Spider").StartRemoteControl();
        room.Do("press Eye; until 7,4 is warm");
        Tile[] torn = [room.Tile(6, 4), room.Tile(7, 4)];
        Array.ForEach(torn, static tile => tile.SetSpecialTileOptions(SpecialTileOptions.VoidTile));
        LogicAraneaHeat.sAraneaHeatInstances[torn[1]].EndHeatWithoutRec();
        room.Do("wait 1; expect not 7,4 is warm");
        Array.ForEach(torn, static tile => tile.SetSpecialTileOptions(SpecialTileOptions.None));
        room.Do("until 7,4 is warm within 1");
    }

    [Fact]
    public void Heat_is_not_tracked_in_the_level_after_one_that_shows_it()
    {
        using var room = RoomStage.Play("rooms/Hull");
        Assert.True(TileZonesController.GetInstance().HasToManageAraneaHeat());
        room.Frames.Load("rooms/Detour");
        room.Until(static () => Scenes.ActiveName == "rooms/Detour" && ManagerController.LevelIsLoaded, "the next level");
        Assert.False(TileZonesController.GetInstance().HasToManageAraneaHeat());
    }

    [Fact]
    public void A_door_that_is_blown_up_before_its_first_hit_stays_open()
    {
        using var room = OnHull(out var spider, "8,2", "10,6");
        room.Manager.SetGodMode(true);
        spider.DestroyWall();
        room.Until(() => spider.GetCurrentState().mainState == LogicAraneaState.BreakWallStart, "it winds up", 60);
        room.Get<LogicDoor>("Red").OnBestiolaExplosion(null);
        room.Do("expect Red is open for 4");
    }

    // The door is between an inner and an outer corner: no step ever leads past it.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_door_is_held_only_while_it_is_there(bool settles)
    {
        using var room = RoomStage.Build(Block.Replace("***#.######***", "***#.####?#***"),
            Intern("4,4") + Spider("4,8", $"mIdleOnlyWhenChangeDirection='{settles}'") + Airlock.Replace("10,5", "9,4"));
        var (spider, door) = (room.Get<LogicAranea>("Spider"), room.Get<LogicDoor>("Red"));
        for (var lap = 0; lap < 2; lap++)
        {
            room.Until(() => spider.CurrentMovement == AraneaMovement.CornerInternalBottomLeft, "it turns", seconds: 60);
            Assert.True(door.CharacterIsBlockingClosedDoor());
            AwaitTile(room, spider, 6, 1);
            Assert.False(door.CharacterIsBlockingClosedDoor());
        }
    }

    [Theory]
    [InlineData("Aranea", true)]
    [InlineData("Aranea", false)]
    [InlineData("AraneaQuemada", true)]
    [InlineData("AraneaQuemada", false)]
    public void Dying_it_lets_go_of_its_door_and_a_reset_brings_it_back(string kind, bool isBurnt)
    {
        using var room = RoomStage.Build(Hull, Intern("14,1") + Airlock + Spider("7,6", kind: kind));
        var (spider, door) = (room.Get<LogicAranea>("Spider"), room.Get<LogicDoor>("Red"));
        AwaitTile(room, spider, 10, 6);
        Assert.True(door.CharacterIsBlockingClosedDoor());
        if (isBurnt)
            LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(11, 6), 2);
        else
            spider.KillByParvus();
        room.Until(spider.IsDead, "it dies", seconds: 2);
        Assert.False(door.CharacterIsBlockingClosedDoor());
        room.Until(() => !spider.IsEnabled(), "it is gone", seconds: 3);
        Assert.Equal(kind == "AraneaQuemada" && !isBurnt ? 5 : 0, World.FindAll<LogicAraneaBone>().Count);
        room.Until(static () => World.FindFirst<LogicAraneaBone>() == null, "the bones have flown off");
        // One that was gone for long is updated once more in the frame of the reset, and already patrols.
        room.AssertResetRestoresAll(except: "Spider at 7,6");
        AwaitTile(room, spider, 8, 6);
    }

    [Fact]
    public void A_reset_at_any_moment_of_a_break_restores_all()
    {
        using var room = OnHull(out var spider);
        for (var seconds = 0.5f; seconds < 11; seconds += 0.9f)
        {
            spider.DestroyWall();
            room.Wait(seconds);
            room.AssertResetRestoresAll();
        }
    }

    [Fact]
    public void The_sign_points_at_it_off_the_screen_but_not_while_it_climbs_or_in_a_scene()
    {
        using var room = RoomStage.Build(Hull.Replace("****************", new string('*', 60)).Replace("?#####", "?" + new string('#', 49)),
            Intern("14,1") + Airlock + Spider("50,6"));
        var sign = room.Get<HudAraneaOutOfScreen>("HudAraneaOutOfScreen").GetComponentInChildren<Renderer>()!;
        room.Until(() => sign.Enabled, "it shows", seconds: 2);
        room.Get<LogicAranea>("Spider").Climb();
        room.Wait(1.5f);
        Assert.False(sign.Enabled);
        room.Until(() => sign.Enabled, "it is back", seconds: 1);

        // Nor in a scene, even if somebody pauses that.
        foreach (var action in (ReadOnlySpan<EGameAction>)[EGameAction.ControlDisable, EGameAction.Pause, EGameAction.Unpause])
        {
            GameManager.GetInstance().DoGameAction(action);
            room.Wait(0.3f);
            Assert.False(sign.Enabled);
        }
    }

    [Theory]
    [InlineData("4,7", "")]
    [InlineData("4,6", "InitialOrientation='Up'")]
    [InlineData("13,5", "")]
    [InlineData("15,6", "")]
    public void Without_void_along_a_wall_it_says_so_once_and_stands_still(string tile, string fields)
    {
        using var game = new ShippedGame();
        var scene = LoadedScene.Small(Intern("14,1") + Airlock + Spider(tile, fields), Hull);
        var spider = scene.Placed<LogicAranea>().Single();
        var place = spider.GetCurrentTile();
        scene.Play.Play(3);
        Assert.Same(place, spider.GetCurrentTile());
        Assert.Contains("'Spider': the spider needs three tiles of void", Assert.Single(game.TakeFaults()));
    }

    [Fact]
    public void It_turns_back_before_blank_sky()
    {
        using var room = RoomStage.Build(
            """
            **************
            **************
            ********-*****
            **##########**
            **#.########**
            **##########**
            **************
            """,
            Intern("3,2") + Spider("5,4"));
        AwaitTile(room, room.Get<LogicAranea>("Spider"), 6, 4);
        AwaitTile(room, room.Get<LogicAranea>("Spider"), 3, 4);
    }

    [Fact]
    public void Crawling_and_glowing_allocate_nothing_between_two_steps()
    {
        using var room = OnHull(out var spider, at: "4,6", fields: "mWalkSpeed='0.01'", more: "<object template='Devices/Infrared' tile='3,2'/>");
        room.Wait(2);
        List<LogicInGame> all = [spider, .. World.FindAll<LogicAraneaHeat>(), .. World.FindAll<LogicAraneaUtils>()];
        Allocations.AssertNone(() => all.ForEach(static thing =>
        {
            thing.UpdateComponent();
            thing.LateUpdateComponent();
        }));
    }
}
