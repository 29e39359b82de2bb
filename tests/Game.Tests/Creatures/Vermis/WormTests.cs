using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>How a worm walks, stops and changes its mind.</summary>
public sealed class WormTests
{
    private const string Hall = """
        ##########
        #........#
        #........#
        #........#
        #........#
        #........#
        ##########
        #.######.#
        ##########
        """;

    private static readonly string[] sTurns = ["UpToRight", "DownToRight", "RightToUp", "RightToDown"];

    [Theory]
    [InlineData("", 166 / 270f)]
    [InlineData("mAlwaysTransformed='true'", 166 / 360f)]
    public void Calm_it_walks_at_three_quarters_of_its_speed(string fields, float secondsPerTile)
    {
        using var room = InCorridor(fields: fields);
        room.Do("until Worm is at 9,3");
        var start = Time.SinceStart;
        room.Do("until Worm is at 12,3");
        Assert.Equal(3 * secondsPerTile, Time.SinceStart - start, 0.04);
    }

    [Theory]
    [InlineData("Right Right Right Up Up")]
    [InlineData("Right")]
    public void In_every_turn_each_picture_stays_with_its_piece_and_each_piece_with_the_next(string body)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Worm("4,6", body));
        var (worm, turns) = (room.Worm(), new HashSet<string>());
        var pieces = worm.Pieces();
        for (var frame = 0; frame < 12000 && !worm.IsBlocked(); frame++)
        {
            // Drawn now to one corner and now to another, it gets through all turns.
            if (frame % 200 == 0)
                room.Intern.CenterInTile(room.Tile(frame % 400 == 0 ? 8 : 1, 1));
            if (frame % 700 == 0)
                worm.ForceTransform();
            room.Wait(1 / 60f);
            for (var i = 0; i < pieces.Count; i++)
            {
                var place = pieces[i].GetPosition().ToVector2();
                var picture = pieces[i].Sprite().Transform.Position.ToVector2();
                Assert.InRange(Vector2.Distance(picture, place + new Vector2(0, 25)), 0, i == 0 ? 50 : 45);
                if (i > 0)
                    Assert.InRange(Vector2.Distance(pieces[i - 1].GetPosition().ToVector2(), place), 115, 167);
            }
            if (worm.IsDoingTurn() && worm.Sprite().Current!.Name is { } name)
                turns.Add($"{Array.Find(sTurns, name.Contains)} {worm.Sprite().IsMirroredX}");
        }
        Assert.Equal(8, turns.Count);
    }

    [Fact]
    public void Caught_in_a_loop_it_calms_down_and_leaving_it_makes_it_angry()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Worm("3,4", "Left"));
        var worm = room.Worm();
        worm.ForceTransform();
        room.Do("until Worm is angry; expect Worm is angry for 8; until Worm is calm; expect Worm is calm for 10");
        room.Intern.CenterInTile(room.Tile(8, 1));
        room.Until(() => worm.GetTransformState() == TransformState.Transformed, "it has left the corner", 5);
    }

    [Theory]
    [InlineData("2,3", "", "walk 7,3")]
    [InlineData("7,3", "<object template='Characters/Creatures/Furax' tile='2,3'/>", "until he dies")]
    public void Who_can_go_round_a_stuck_worm_does(string intern, string hunter, string arrives)
    {
        const string Bypass = """
            ##########
            #........#
            #.######.#
            #........#
            ####.#####
            ####.#####
            ##########
            """;
        using var room = RoomStage.Build(Bypass, Intern(intern) + Worm("4,1", "Down Down") + hunter);
        room.Do($"until Worm is stuck; {arrives}");
    }

    [Fact]
    public void The_body_of_a_stuck_worm_still_kills()
    {
        using var room = InCorridor();
        room.Do("until Worm is stuck");
        room.Intern.CenterInTile(room.Worm().GetTail(2).GetCurrentTile()!);
        room.Do("until he dies within 1");
    }

    [Fact]
    public void With_nobody_left_it_goes_on_after_its_own_tail()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Worm("4,6", "Right Right"));
        room.Manager.BlockResetLevel();
        room.Intern.Disable();
        room.Wait(10);
        Assert.True(room.Worm().IsFollowing(room.Worm().GetTail(1)));
        Assert.All(room.Worm().Pieces(), piece => Assert.NotNull(piece.GetCurrentTile()));
    }

    [Fact]
    public void Its_own_body_stops_it_for_good()
    {
        const string grid = "#######\n#...#.#\n#.#.###\n#...###\n#.#####\n#.#####\n#######";
        using var room = RoomStage.Build(grid, Intern("5,5") + Worm("3,3", "Down Down Right Right Up Up Up Up"));
        room.Do("until Worm is stuck; expect Worm is at 2,3 and Worm is stuck for 10");
    }

    [Fact]
    public void A_pause_comes_a_step_later_and_lasts_until_it_is_resumed()
    {
        using var room = InCorridor();
        var worm = room.Worm();
        worm.PauseVermisAndTailsNextTile();
        room.Do("expect not script Worm:IsPaused() for 0.3; wait 0.35; expect script Worm:IsPaused()");
        var place = worm.GetPosition();
        room.Wait(3);
        Assert.Equal(place.X, worm.GetPosition().X);
        worm.ResumeVermisAndTails();
        room.Do("until Worm is at 12,3");
    }

    [Fact]
    public void An_excluded_tile_is_a_wall_until_a_script_frees_the_worm()
    {
        using var room = InCorridor("<object template='Utils/Node' name='Stop' tile='9,3'/>");
        var worm = room.Worm();
        worm.ExcludeTile(room.Get<Node>("Stop"));
        room.Do("until Worm is stuck; expect Worm is at 8,3 for 2");
        worm.ForceSetUnblocked();
        room.Do("until Worm is at 10,3; expect Worm is angry");
    }

    [Fact]
    public void It_gives_back_only_its_own_hold_on_a_door()
    {
        using var room = InCorridor(Door("9,3", "mDefaultNotActivated='false'"));
        var (worm, door) = (room.Worm(), room.Get<LogicDoor>("Door"));
        room.Until(() => worm.GetNextTile() == room.Tile(9, 3), "it heads for the door");
        door.SetBlockedForClose(true);
        worm.ForceInsideVoidState();
        worm.Disable();
        room.Do("press Door; expect Door is open for 2");
        door.SetBlockedForClose(false);
        room.Do("press Door; until Door is shut");
    }

    [Fact]
    public void A_meal_does_not_free_a_worm_that_is_stuck()
    {
        using var room = InCorridor("<object template='Characters/Fire' name='Fire' tile='11,1'/>");
        room.Do("until Worm is stuck");
        room.Manager.BlockResetLevel();
        room.Get<LogicFire>("Fire").CenterInTile(room.Tile(12, 3));
        room.Do("until Fire is dead; expect Worm is stuck and Worm is at 12,3 for 3");
    }

    [Fact]
    public void The_final_boss_is_faster_under_water_and_does_not_stop_long_for_a_meal()
    {
        var grid = Ring.Replace("#.......#\n#########", "#~~~~~~~#\n#########");
        using var room = RoomStage.Build(grid, Intern("4,3")
            + Worm("7,1", "Down Down Down Down Right Right Right Right Right Right", kind: "VermisBoss")
            + "<object template='Devices/SeaGate' tile='2,2'><LogicSeaGate mDefaultNotActivated='false'/></object>"
            + "<object template='Characters/Fire' name='Fire' tile='1,2'/>");
        room.Manager.BlockResetLevel();
        room.Do("until Worm is at 3,1");
        var start = Time.SinceStart;
        room.Do("until Worm is at 1,1");
        Assert.Equal(2 * 166 / 420f, Time.SinceStart - start, 0.04);
        room.Until(room.Worm().IsBlocked, "it bites");
        room.Until(() => !room.Worm().IsBlocked(), "it goes on", 1);
    }

    [Fact]
    public void The_intern_cannot_be_sent_onto_a_giant()
    {
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("4,5", "Right Right Right", kind: "VermisGiant")
            + Worm("4,1", "Left Left", name: "Small"));
        var small = room.Get<LogicVermis>("Small");
        Assert.True(small.CantGoToTileVermis(room.Worm().GetTail(0).GetCurrentTile()!));
        Assert.False(small.CantGoToTileVermis(small.GetTail(0).GetCurrentTile()!));
    }

    [Theory]
    [InlineData("", "Right Right Right Right Right", "segment 5 at 0,3 is not on the floor")]
    [InlineData("", "Right Left", "segment 2 at 5,3 lies on its own body")]
    [InlineData("", "UpRight", "segment 1 faces UpRight")]
    [InlineData("", "", "too few segments")]
    [InlineData("mIsFinalBoss='true'", "Right Right", "too few segments")]
    public void A_body_that_does_not_fit_is_reported_once_and_the_game_goes_on(string fields, string body, string mistake)
    {
        using var game = new ShippedGame();
        var scene = LoadedScene.Small(Intern("11,1") + Worm("5,3", body, fields), Corridor);
        scene.Play.Play(3);
        var fault = Assert.Single(game.TakeFaults());
        Assert.Contains("scenes/Small.xml", fault);
        Assert.Contains("Worm", fault);
        Assert.Contains(mistake, fault);
    }

    [Fact]
    public void A_worm_that_treads_on_the_spot_allocates_nothing()
    {
        using var room = InCorridor();
        room.Do("until Worm is stuck; wait 5");
        Allocations.AssertNone(() => room.Wait(1 / 60f));
    }
}
