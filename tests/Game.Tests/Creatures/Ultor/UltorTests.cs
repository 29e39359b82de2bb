using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class UltorTests
{
    private const string Grid = """
        ################
        #..............#
        ################
        """;

    private static string Scene(int intern, string more = "", string fields = "mGuardAreaTileDistance='0'") =>
        $"<object template='Characters/Vavove' name='Vavove' tile='{intern},1'/>" +
        $"<object template='Characters/Creatures/Ultor' name='Removals' tile='1,1'><LogicUltor {fields}/></object>{more}";

    private static void MakeSmellIntern(RoomStage room, int until)
    {
        var ultor = room.Get<LogicUltor>("Removals");
        room.Wait(0.3f);
        ultor.ForceSmell(room.Intern);
        room.Until(() => ultor.GetCurrentState().mainState == until, $"it is in state {until}", seconds: 8);
    }

    private static string Door(string kind = "Door") =>
        $"<object template='Devices/{kind}' name='Door' tile='2,1'><Logic{kind} InitialOrientation='Right'/></object>";

    [Theory]
    [InlineData(5, false, true)]
    [InlineData(8, false, false)]
    [InlineData(3, true, true)]
    [InlineData(6, true, false)]
    public void It_smells_five_tiles_far_and_three_through_a_door(int intern, bool hasDoor, bool isSmelt)
    {
        using var room = RoomStage.Build(Grid, Scene(intern, hasDoor ? Door() : ""));
        Assert.Equal(isSmelt, room.Stage.Await(room.Get<LogicUltor>("Removals").IsSmellingOrChasing, 3));
    }

    [Fact]
    public void A_door_that_is_blown_up_under_its_blows_stays_open()
    {
        using var room = RoomStage.Build(Grid, Scene(4, Door()));
        var door = room.Get<LogicDoor>("Door");
        room.Until(door.IsDestroyedByUltor, "it batters the door");
        room.Wait(0.6f);
        door.OnBestiolaExplosion(null);
        room.Do("expect Door is open for 2");
    }

    /// <summary>Its way leads round corners, so a gap in it would set it running against a wall.</summary>
    [Fact]
    public void A_door_that_is_shut_while_it_sniffs_does_not_stop_it()
    {
        using var room = RoomStage.Build("########\n#......#\n###.####\n#......#\n########", Scene(1).Replace("name='Removals' tile='1,1'", "name='Removals' tile='1,3'") +
            "<object template='Devices/Door' name='Door' tile='3,2'><LogicDoor mDefaultNotActivated='false'/></object>");
        MakeSmellIntern(room, LogicUltor.LogicUltorState.Smell);
        room.Get<LogicDoor>("Door").ForceClose();
        room.Until(room.Intern.IsDead, "it has come for him");
    }

    [Fact]
    public void A_flood_behind_the_door_that_it_batters_ends_its_way()
    {
        using var room = RoomStage.Build("######\n####.#\n####.#\n####.#\n####.#\n####~#\n#...~#\n######",
            Scene(4).Replace("name='Vavove' tile='4,1'", "name='Vavove' tile='4,6'") + Door().Replace("2,1", "3,1") + Waterworks.Gate("5,1", "Left"));
        MakeSmellIntern(room, LogicUltor.LogicUltorState.HitObstacle);
        room.Get<LogicSeaGate>("Gate").ForceOpen();
        room.Until(() => room.Get<LogicUltor>("Removals").GetCurrentState().mainState == LogicUltor.LogicUltorState.GuardIdle, "it gives up");
    }

    [Fact]
    public void Called_away_while_it_sniffs_it_leaves_no_whiffs()
    {
        using var room = RoomStage.Build(Grid, Scene(5));
        MakeSmellIntern(room, LogicUltor.LogicUltorState.Smell);
        room.Do("expect Removals shows Smell");
        room.Get<LogicUltor>("Removals").WalkToPosition(room.Intern);
        Assert.False(World.Find("Removals")!.FindChild("GraphicsParent/GraphicsScaler/Smell1")!.GetComponent<AtlasSprite>()!.Enabled);
    }

    /// <summary>On the way that it had smelt before, it would run against nothing for ever.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Called_or_washed_away_while_it_sniffs_it_smells_anew_from_there(bool isCalled)
    {
        using var room = RoomStage.Build("#######\n#.....#\n#.....#\n#.....#\n#######", Scene(2).Replace("tile='1,1'", "tile='3,3'") +
            "<object template='Utils/Node' name='Place' tile='4,3'/><object template='Devices/Shower' name='Shower' tile='3,3'/>");
        MakeSmellIntern(room, LogicUltor.LogicUltorState.Smell);
        if (isCalled)
            room.Get<LogicUltor>("Removals").WalkToPosition(room.Get<Node>("Place"));
        else
            room.Get<LogicShower>("Shower").ForceOpen();
        room.Until(room.Intern.IsDead, "it has come for him", seconds: 15);
    }

    [Fact]
    public void Shut_in_on_one_tile_it_stands_still()
    {
        using var room = RoomStage.Build(Grid, Scene(14, Door(), "mGuardAreaTileDistance='3'"));
        room.Do("wait 1; expect Removals shows Idle for 5");
    }

    [Fact]
    public void A_pulsar_lets_it_smell_the_whole_level()
    {
        using var room = RoomStage.Build(Grid, Scene(14, Door()));
        room.Wait(1);
        room.Get<LogicUltor>("Removals").OnPulsar();
        room.Until(room.Get<LogicUltor>("Removals").IsSmelling, "it sniffs", seconds: 1);
        room.Until(room.Intern.IsDead, "it has come for him");
    }

    [Theory]
    [InlineData(true, true, LogicUltor.LogicUltorState.TransformToIdle)]
    [InlineData(true, false, LogicUltor.LogicUltorState.TransformToIdle)]
    [InlineData(false, true, LogicUltor.LogicUltorState.HitObstacle)]
    public void A_system_door_holds_and_only_some_give_up(bool givesUp, bool isPowered, int state)
    {
        using var room = RoomStage.Build(Grid, Scene(3, Door("SystemDoor"), $"mGuardAreaTileDistance='0' DoEndHitDoorAfterTime='{(givesUp ? "true" : "false")}'"));
        if (!isPowered)
            room.Get<LogicSystemDoor>("Door").PowerOff(false);
        var ultor = room.Get<LogicUltor>("Removals");
        room.Until(() => ultor.GetCurrentState().mainState == LogicUltor.LogicUltorState.HitObstacle, "the first blow");
        room.Wait(5);
        Assert.Equal(state, ultor.GetCurrentState().mainState);
        room.Do("expect not he is dead");
    }

    [Fact]
    public void A_system_door_that_opens_under_its_blows_lets_it_through()
    {
        using var room = RoomStage.Build(Grid, Scene(3, Door("SystemDoor")));
        room.Until(() => room.Get<LogicUltor>("Removals").GetCurrentState().mainState == LogicUltor.LogicUltorState.HitObstacle, "the first blow");
        room.Get<LogicSystemDoor>("Door").ForceOpen();
        room.Until(room.Intern.IsDead, "it has come for him", seconds: 5);
    }

    [Fact]
    public void It_batters_a_shut_shell_to_death()
    {
        using var room = RoomStage.Build(Grid, Scene(14, "<object template='Characters/Creatures/Sagitta' name='Mail' tile='3,1'/>" +
            "<object template='Devices/Door' tile='12,1'><LogicDoor InitialOrientation='Right'/></object>"));
        room.Until(() => !room.Get<LogicSagitta>("Mail").IsEnabled(), "the shell is gone", seconds: 8);
        room.Do("expect not Removals is dead");
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(4, false)]
    public void In_a_flood_it_smells_one_tile_far(int intern, bool isCaught)
    {
        using var room = RoomStage.Build(Grid.Replace('.', '~'), Scene(8, Waterworks.Gate("12,2", isOpen: true)));
        room.Do($"look at 3,1; tap {intern},1");
        Assert.Equal(isCaught, room.Stage.Await(room.Intern.IsDead, 12));
    }

    [Fact]
    public void It_tours_the_rooms()
    {
        using var room = RoomStage.Build(Grid, Scene(14, "<object template='Rooms/Room' tile='5,1'/><object template='Rooms/Room' tile='2,1'/>", ""));
        var ultor = room.Get<LogicUltor>("Removals");
        room.Until(() => ultor.GetCurrentTile() == room.Tile(5, 1), "the first room");
        room.Until(() => ultor.GetCurrentTile() == room.Tile(2, 1), "the second room");
    }

    [Fact]
    public void Without_rooms_it_keeps_walking_about_its_post()
    {
        using var room = RoomStage.Build(Grid, Scene(14, fields: ""));
        var ultor = room.Get<LogicUltor>("Removals");
        foreach (var column in new[] { 4, 1, 3, 1 })
            room.Until(() => ultor.GetCurrentTile() == room.Tile(column, 1), $"it has come to column {column}");
    }

    [Theory]
    [InlineData("swarm", 5)]
    [InlineData("blast", 0)]
    [InlineData("goo", 1)]
    public void It_dies_in_its_time_and_a_reset_brings_it_back(string cause, float seconds)
    {
        using var room = RoomStage.Build(Grid, Scene(14));
        var ultor = room.Get<LogicUltor>("Removals");
        Action kill = cause switch
        {
            "swarm" => ultor.KillByParvus,
            "blast" => () => ultor.OnBestiolaExplosion(null),
            _ => () => LogicBabas.CreateDieBaba(null, ultor),
        };
        kill();
        room.Until(() => !ultor.IsEnabled(), "it is gone", seconds + 0.5f);
        room.Reset();
        room.Do("expect not Removals is dead and Removals is at 1,1");
    }

    [Fact]
    public void Adrift_it_makes_no_steps()
    {
        using var room = RoomStage.Play("rooms/Airlock");
        room.Do("wait 1; press Red; until Removals is adrift; wait 0.6");
        var steps = World.Find("Removals")!.GetComponentInChildren<AudioComponentRandomFootStep>()!;
        for (var i = 0; i < 30; i++)
        {
            Assert.False(steps.IsPlaying());
            room.Wait(0.1f);
        }
    }

    [Fact]
    public void A_reset_at_any_moment_of_the_charge_puts_all_back()
    {
        using var room = RoomStage.Play("rooms/Ultor");
        for (var seconds = 0.1f; seconds < 6; seconds += 0.5f)
        {
            room.Do("walk 4,4; until Removals shows Smell");
            room.Wait(seconds);
            room.AssertResetRestoresAll();
        }
    }
}
