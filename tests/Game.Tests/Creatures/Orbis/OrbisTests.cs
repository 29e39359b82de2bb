using NightShift.Engine;
using static NightShift.Game.LogicOrbis;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class OrbisTests
{
    private const string Lane = """
        ###############
        #.............#
        #.##.##########
        #.............#
        ###############
        """;

    private const string Pool = """
        ###############
        #~~~~~~~~~~~~.#
        #~~~~~~~~~~~~.#
        #~~~~~~~~~~~~.#
        ###############
        """;

    internal static string Orbis(string tile, string fields = "", string name = "Orbis") =>
        $"<object template='Characters/Creatures/Orbis' name='{name}' tile='{tile}'><LogicOrbis {fields}/></object>";

    private static string Place(string name, string tile) => $"<object template='Utils/Node' name='{name}' tile='{tile}'/>";

    private static string Spore(string name, string tile, int priority = 1) => Place(name + "Post", tile) +
        $"<object template='Characters/Creatures/Spore' name='{name}' tile='{tile}'>" +
        $"<LogicSpore mPatrolNodes='{name}Post' priority='{priority}'/></object>";

    private static string Fish(string tile, string fields = "", string nodes = "Home") =>
        Gate("6,4", isOpen: true) + Place("Home", tile) + Orbis(tile, $"mPatrolNodes='{nodes}' {fields}");

    private static bool IsIn(LogicOrbis orbis, int state) => orbis.GetCurrentState().mainState == state;

    public static TheoryData<string, string, bool> Sights => new()
    {
        { "1,3", "", true },
        { "4,2", "", false },
        { "12,1", "", false },
        { "1,3", Door("6,3"), false },
        { "1,3", Door("6,3", isOpen: true), true },
        { "1,3", EnergyDoor("6,3", "Right"), true },
        { "1,3", Spore("Between", "6,3"), false },
        { "1,3", FulgidusTests.It("6,3"), true },
    };

    [Theory]
    [MemberData(nameof(Sights))]
    public void The_ball_rolls_only_at_whom_it_sees_in_line(string intern, string between, bool rolls)
    {
        using var room = RoomStage.Build(Lane, Intern(intern) + Orbis("12,3") + between);
        room.Wait(1);
        Assert.Equal(rolls, room.Get<LogicOrbis>("Orbis").GetCurrentTile() != room.Tile(12, 3));
    }

    [Fact]
    public void A_bite_from_the_side_shows_in_front_of_the_goo()
    {
        using var room = RoomStage.Play("rooms/Orbis");
        room.Do("tap 3,3; until he dies; wait 0.2; expect Lifeguard shows WaterDoAttack and Lifeguard faces Left");
        var farToNear = room.Frames.Visible.OfType<AtlasSprite>().Select(static sprite => sprite.Current?.Name ?? "").ToList();
        Assert.InRange(farToNear.LastIndexOf("DieBabasStartUp"), 0, farToNear.FindIndex(static name => name.StartsWith("WaterDoAttack")));
    }

    public static TheoryData<string, string, string> Stoppers => new()
    {
        { "", "", "1,3" },
        { "", "mRollSpeed='1'", "1,3" },
        { "", "mRollSpeed='4'", "1,3" },
        { Door("2,3"), "", "3,3" },
        { "<object template='Devices/Terminal' tile='2,3'><LogicTerminal InitialOrientation='Right'/></object>", "", "3,3" },
        { Orbis("1,3", "mMaxSearchDistance='0'", "Other"), "", "3,3" },
        { Spore("A", "1,3") + Spore("B", "2,3") + Spore("C", "3,3"), "", "1,3" },
    };

    [Theory]
    [MemberData(nameof(Stoppers))]
    public void It_comes_to_rest_in_the_middle_of_a_tile_before_what_stops_it(string stopper, string fields, string end)
    {
        using var room = Bowl(stopper, fields);
        var ball = room.Get<LogicOrbis>("Orbis");
        room.Until(() => IsIn(ball, LogicOrbisState.Stunt), "it is dizzy", 8);
        room.Until(() => IsIn(ball, LogicOrbisState.Wait), "it rests", 1.1f);
        room.Do($"expect Orbis is at {end}");
        Assert.Equal(ball.GetCurrentTile()!.GetTileCenterWorldPosition(), ball.GetPosition().ToVector2());
    }

    [Fact]
    public void A_door_that_opens_ahead_lengthens_the_roll()
    {
        using var room = Bowl(Door("2,3"), "mRollSpeed='1.5'");
        room.Signal("Door", true);
        room.Do("until Orbis shows FloorStunt; expect Orbis is at 1,3");
    }

    [Fact]
    public void It_bounces_off_what_it_cannot_push()
    {
        using var room = Bowl("<object name='Pillar' layer='Character' tile='2,3'><SphereCollider Radius='70'/></object>");
        room.Do("until Orbis shows FloorStunt within 6; expect Orbis is at 3,3");
    }

    [Fact]
    public void Rolling_it_cannot_be_shocked_and_its_line_lies_ahead()
    {
        using var room = Bowl("");
        var ball = room.Get<LogicOrbis>("Orbis");
        ball.KillByShock();
        Assert.False(ball.IsDead());
        Tile[] tiles = [room.Tile(1, 3), room.Tile(0, 3), room.Tile(13, 3), ball.GetCurrentTile()!, room.Tile(1, 2)];
        Assert.Equal([true, false, false, false, false], tiles.Select(ball.IsTileInChasePath));
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_spore_gets_one_blob()
    {
        using var room = Bowl(Spore("Pin", "1,3"));
        room.Do("until Orbis shows FloorStunt");
        Assert.Single(World.FindAll<LogicBabas>());
    }

    public static TheoryData<string, string, string> Menus => new()
    {
        { Spore("Far", "12,3") + Spore("Near", "2,3"), "", "Near" },
        { Spore("Far", "12,3", priority: 2) + Spore("Near", "2,3"), "", "Far" },
        { Spore("Far", "12,3") + Spore("Dry", "13,1", priority: 2), "", "Far" },
        { Spore("Near", "2,3"), "mLogicHasToKillFirst='Vavove'", "Vavove" },
    };

    [Theory]
    [MemberData(nameof(Menus))]
    public void The_fish_eats_by_rank_before_distance(string food, string fields, string first)
    {
        using var room = RoomStage.Build(Pool, Intern("9,1") + Fish("5,3", fields) + food);
        var eaten = room.Get<LogicInGame>(first);
        room.Until(() => IsIn(room.Get<LogicOrbis>("Orbis"), LogicOrbisState.MakeAttack), "it bites");
        Assert.True(eaten is LogicSpore { IsUnderGoo: true } || eaten.IsDead());
    }

    [Fact]
    public void It_waits_more_than_a_second_before_it_charges()
    {
        using var room = RoomStage.Build(Pool, Intern("13,2") + Fish("5,2"));
        room.Do("expect Orbis shows WaterWalk for 2; tap 12,2; until Orbis shows WaterTransformToAttack");
        room.Do("expect Orbis is at 5,2 for 1.15; until he dies within 1.6");
    }

    [Fact]
    public void It_goes_round_its_nodes_until_its_first_prey_is_dead()
    {
        using var room = RoomStage.Build(Pool, Intern("13,1") + Spore("First", "13,3") + Place("A", "1,1") + Place("B", "10,3") +
            Fish("5,2", "IsCoordinatedByNodes='true' mLogicHasToKillFirst='First' mNodesToDoWhenCoordinated='A; B'"));
        var fish = room.Get<LogicOrbis>("Orbis");
        foreach (var tile in new[] { room.Tile(1, 1), room.Tile(10, 3), room.Tile(1, 1) })
            room.Until(() => fish.GetCurrentTile() == tile, "the next node", 5);
        room.Get<LogicSpore>("First").KillMe();
        room.Until(fish.IsFish, "it calms down", 3);
    }

    [Fact]
    public void It_takes_no_dry_way_round_a_door_that_shuts_in_front_of_it()
    {
        using var room = RoomStage.Build(
            """
            ###############
            ##...........##
            ##.#########.##
            #~~~~~~~~~~~~~#
            ###############
            """,
            Intern("7,3") + Gate("1,2", isOpen: true) + Place("Home", "1,1") + Place("There", "13,1") + Door("7,1", isOpen: true) +
            Orbis("1,1", "mPatrolNodes='Home; There'"));
        room.Do("until Orbis is at 4,1");
        room.Signal("Door", false);
        var fish = room.Get<LogicOrbis>("Orbis");
        for (var seconds = 0; seconds < 8; seconds++)
        {
            room.Wait(1);
            Assert.True(fish.IsFish() && fish.GetCurrentTile()!.IsFlooded(true));
        }
    }

    [Fact]
    public void A_script_sends_it_to_a_place()
    {
        using var room = RoomStage.Build(Pool, Intern("13,2") + Fish("5,2") + Place("There", "9,3"));
        var fish = room.Get<LogicOrbis>("Orbis");
        fish.WalkToPosition(room.Get<Node>("There"));
        room.Until(fish.IsFish, "it patrols again");
        room.Do("expect Orbis is at 9,3");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_holds_its_place_in_a_stream_and_ends_as_its_floor_does(bool floods)
    {
        using var room = RoomStage.Build(Pool, Intern("13,1") + Gate("0,2", "Right") +
            Place("Home", "4,2") + Orbis("4,2", "mPatrolNodes='Home'"));
        room.Signal("Gate", true);
        room.Until(() => room.Shows("WaterAttackX"), "it swims against the stream");
        room.Signal("Gate", floods);
        room.Do("expect Orbis is at 4,2 for 8");
        Assert.Equal((floods, !floods), (room.Get<LogicOrbis>("Orbis").IsFish(), room.Get<LogicOrbis>("Orbis").IsInBall()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Biscuit_hunts_the_fish_by_himself_or_when_told(bool byHimself)
    {
        using var room = RoomStage.Build(Pool, Intern("13,1") + Place("There", "11,2") + Fish("2,2", nodes: "Home; There") +
            "<object template='Characters/Ro' name='Ro' tile='13,3'/>");
        if (byHimself)
            room.Get<LogicRo>("Ro").SetAutonomous(true);
        else
            room.Get<LogicRo>("Ro").Attack(room.Get<LogicOrbis>("Orbis"));
        room.Until(() => !room.Get<LogicOrbis>("Orbis").IsEnabled(), "it is eaten", 15);
    }

    [Fact]
    public void Biscuit_lets_go_of_a_fish_when_a_script_puts_him_elsewhere()
    {
        using var room = RoomStage.Build(Pool, Intern("13,1") + Fish("8,3") + "<object template='Characters/Ro' name='Ro' tile='13,3'/>");
        var fish = room.Get<LogicOrbis>("Orbis");
        room.Get<LogicRo>("Ro").Attack(fish);
        room.Until(fish.IsMovementBlocked, "he snaps at it");
        room.Get<LogicRo>("Ro").Reiniciar(room.Intern);
        Assert.False(fish.IsMovementBlocked() || fish.IsDead());
    }

    [Fact]
    public void Removals_strikes_a_fish_that_charges_into_it()
    {
        using var room = RoomStage.Build(Pool, Intern("12,2") + Fish("2,2", "mFoodLayerMaskIgnoresCharacters='true'") +
            "<object template='Characters/Creatures/Ultor' name='Ultor' tile='7,2'/>");
        room.Until(room.Get<LogicOrbis>("Orbis").IsDead, "it is struck", 6);
        Assert.False(room.Intern.IsDead());
    }

    [Theory]
    [InlineData("flame")]
    [InlineData("goo")]
    [InlineData("shock")]
    public void The_ball_dies_stays_dead_and_comes_back(string cause)
    {
        using var room = RoomStage.Build(Lane, Intern("1,1") + Orbis("12,3") + "<object template='Devices/Tank' tile='13,1'/>");
        var ball = room.Get<LogicOrbis>("Orbis");
        if (cause == "flame")
            LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(12, 3), 2);
        else if (cause == "goo")
            LogicBabas.CreateDieBaba(null, ball);
        else
            ball.KillByShock();
        room.Until(() => !ball.IsEnabled(), "it is gone", 5);
        ball.KillMe();
        Assert.True(IsIn(ball, LogicComponent.LogicState.Deactivated));
        room.Reset();
        room.Do("walk 1,2; tap 1,3; until he dies");
    }

    [Fact]
    public void A_fish_without_nodes_hunts_too()
    {
        using var room = RoomStage.Build(Pool, Intern("13,2") + Gate("6,4", isOpen: true) + Orbis("2,2"));
        room.Do("wait 1; tap 10,2; until he dies");
    }

    /// <summary>The intern has shown himself in the upper lane, and stepped aside.</summary>
    private static RoomStage Bowl(string objects, string fields = "")
    {
        var room = RoomStage.Build(Lane, Intern("4,2") + Orbis("13,3", fields) + objects);
        room.Intern.CenterInTile(room.Tile(6, 3));
        room.Until(() => IsIn(room.Get<LogicOrbis>("Orbis"), LogicOrbisState.Roll), "it rolls");
        room.Intern.CenterInTile(room.Tile(13, 1));
        room.Wait(0.3f);
        return room;
    }
}
