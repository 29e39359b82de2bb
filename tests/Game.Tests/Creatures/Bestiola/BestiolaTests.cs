using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;
using static NightShift.Game.LogicBestiola;
using static NightShift.Game.Tests.Canteen;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

public sealed class BestiolaTests
{
    private const string Corridor = """
        #################
        #################
        #...............#
        #################
        #.#.#############
        #################
        """;

    private const string Hall = """
        #################
        #...............#
        #...............#
        #...............#
        #################
        #.#.#############
        #################
        """;

    private const string Shaft = """
        #######
        ##.####
        ##.####
        ##.####
        ##.####
        ##...##
        #######
        #######
        """;

    private static readonly string sLookingOn = Intern("1,1");

    /// <summary>Gives the level its flames.</summary>
    private static readonly string sTank = Thing("Devices/Tank", "Tank", "3,1");

    [Theory]
    [InlineData("7,3", true)]
    [InlineData("8,3", false)]
    public void It_notices_a_human_at_five_tiles(string intern, bool isNoticed)
    {
        using var room = RoomStage.Build(Corridor, Intern(intern) + Catering("2,3", Stays));
        room.Wait(0.5f);
        Assert.Equal(isNoticed, room.Catering().IsChaseOrJumpState());
    }

    [Theory]
    [InlineData(11, true)]
    [InlineData(14, false)]
    public void It_follows_its_human_up_to_ten_tiles(int column, bool isFollowed)
    {
        using var room = RoomStage.Build(Corridor, Intern("7,3") + Catering("2,3", Stays));
        room.UntilIn(LogicBestiolaState.Chase);
        room.Intern.CenterInTile(room.Tile(column, 3));
        room.Wait(0.3f);
        Assert.Equal(isFollowed, room.Catering().IsFollowing(room.Intern));
    }

    [Theory]
    [InlineData("5,3", LogicBestiolaState.JumpStart)]
    [InlineData("5,3", LogicBestiolaState.JumpEnd)]
    [InlineData("7,3", LogicBestiolaState.Chase)]
    public void Whoever_is_inside_a_lift_is_safe_from_it(string place, int state)
    {
        using var room = RoomStage.Build(Corridor, Intern(place) + Thing("Devices/Elevator", "Lift", place) + Catering("2,3", Stays));
        room.UntilIn(state);
        room.Get<LogicElevator>("Lift").GoDown();
        room.UntilIn(LogicComponent.LogicState.Idle, 12);
        room.Do("expect not he has died for 3");
        Assert.False(room.Intern.IsMovementBlocked());
    }

    [Fact]
    public void A_door_that_shuts_on_its_way_ends_the_chase()
    {
        using var room = RoomStage.Build(Corridor, Intern("7,3") + Catering("2,3", Stays) + SideDoor("6,3", isOpen: true));
        room.UntilIn(LogicBestiolaState.Chase);
        room.Do("press Door");
        room.UntilIn(LogicBestiolaState.TransformToIdle, 0.5f);
        room.Do("expect not he has died for 5");
    }

    [Theory]
    [InlineData("void")]
    [InlineData("hiding")]
    [InlineData("flame")]
    [InlineData("killed")]
    public void Whatever_ends_a_jump_frees_tiles_and_intern(string end)
    {
        using var room = RoomStage.Build(Corridor, Intern("5,3") + Catering("2,3", "mExplosionRadium='20'") + sTank);
        var creature = room.Catering();
        room.UntilIn(LogicBestiolaState.JumpEnd);
        Assert.Contains(room.Tile(4, 3), sTilesOccupiedByTongue.Keys);
        Assert.True(room.Intern.IsMovementBlocked());
        switch (end)
        {
            case "void": creature.OnInsideVoid(); break;
            case "hiding": creature.HideForever(0.01f); break;
            case "flame": LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(3, 3), 1); break;
            default: creature.KillMe(); break;
        }
        room.Wait(0.4f);
        Assert.Empty(sTilesOccupiedByTongue);
        Assert.False(room.Get<LogicBestiolaTongue>("Tongue").IsEnabled());
        Assert.False(room.Intern.IsMovementBlocked() || room.Intern.IsDead());
    }

    [Fact]
    public void No_door_shuts_on_a_tongue()
    {
        using var room = RoomStage.Build(Corridor, Intern("5,3") + Catering("2,3") + SideDoor("3,3", isOpen: true));
        room.Until(() => sTilesOccupiedByTongue.ContainsKey(room.Tile(4, 3)), "the tongue is through the door");
        Assert.True(room.Get<LogicDoor>("Door").CharacterIsBlockingOpenDoor());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_door_that_it_hangs_on_is_held_until_it_drops_or_dies(bool dies)
    {
        using var room = RoomStage.Build(Corridor, Intern("5,3") + Catering("2,3") + SideDoor("4,3"));
        var door = room.Get<LogicDoor>("Door");
        room.Do("press Door; wait 0.5; press Door");
        room.UntilIn(LogicBestiolaState.JumpStunt);
        Assert.True(door.CharacterIsBlockingClosedDoor());
        if (dies)
            room.Catering().KillMe();
        else
            room.UntilIn(LogicBestiolaState.Chase, 2.5f);
        Assert.False(door.CharacterIsBlockingClosedDoor());
        Assert.Equal(room.PlaceOf(3, 3).X, room.Catering().GetPosition().X, 1f);
    }

    [Theory]
    [InlineData("Creatures/Soldier", "<LogicSoldier mIsDefaultGuardMode='true' InitialOrientation='Right'/>")]
    [InlineData("Bystanders/Clerk", "")]
    [InlineData("Fire", "")]
    public void It_is_seen_again_after_eating_somebody_else(string human, string fields)
    {
        using var room = RoomStage.Build(Corridor, sLookingOn + Catering("2,3", Stays) + Thing($"Characters/{human}", "Meal", "5,3", fields));
        room.UntilIn(LogicBestiolaState.Attack);
        room.Do("expect Meal shows DieByOsculum");
        var (eater, meal) = (room.Catering(), room.Get<LogicInGame>("Meal"));
        room.Until(() => !meal.IsEnabled() || eater.GetCurrentState().mainState != LogicBestiolaState.Attack, "it has eaten", 2.2f);
        room.Do("expect A shows Transform and Meal is dead and A is at 5,3");
    }

    [Fact]
    public void A_tongue_that_meets_him_and_a_wall_at_once_crashes_and_does_not_hold_him_for_ever()
    {
        using var room = RoomStage.Build(Hall, Intern("5,3") + Catering("5,4", Stays + " mStartsDeactivated='true'"));
        // Shot down from this low, the tip starts at the wall behind him.
        room.Catering().Enable();
        room.Catering().MoveToPosition(room.PlaceOf(5, 4).ToVector2() - new Vector2(0, 40), true, true);
        room.UntilIn(LogicBestiolaState.JumpStunt);
        room.Do("until he dies within 10");
    }

    // Its picture is taller then, and the tongue starts higher up.
    [Fact]
    public void Shot_in_the_middle_of_a_turn_the_tongue_clears_the_wall_above()
    {
        using var room = RoomStage.Build(Corridor, Intern("13,3") + Catering("7,3", Stays));
        room.Do("tap 8,3");
        room.UntilIn(LogicBestiolaState.JumpEnd);
        Assert.True(room.Intern.IsMovementBlocked());
    }

    [Fact]
    public void Crashed_into_the_wall_below_it_is_still_drawn_on_the_floor()
    {
        using var room = RoomStage.Build(Shaft, Intern("2,2") + Catering("2,6", Stays));
        room.UntilIn(LogicBestiolaState.JumpStart);
        room.Intern.CenterInTile(room.Tile(4, 2));
        room.UntilIn(LogicBestiolaState.JumpStunt);
        var edge = room.PlaceOf(2, 2).Y - TileMapElement.TileSize / 2;
        var feet = room.Catering().Owner.FindChild("GraphicsParent/GraphicsScaler/Graphics")!.Transform;
        var lowest = float.PositiveInfinity;
        room.Until(() =>
        {
            lowest = MathF.Min(lowest, feet.Position.Y);
            return room.Catering().GetCurrentState().mainState == LogicBestiolaState.Chase;
        }, "it drops back", 5);
        Assert.InRange(lowest, edge - 20, edge + 20);
    }

    // The floor ends there for it, but its tongue flies on.
    [Theory]
    [InlineData("2,6", "2,2", "2,1", "2,2")]
    [InlineData("2,2", "2,6", "2,7", "2,6")]
    [InlineData("2,4", "6,4", "7,4", "6,4")]
    [InlineData("6,4", "2,4", "1,4", "2,4")]
    [InlineData("2,2", "2,3", "2,4 2,5 2,6 2,7", "2,3")]
    public void Crashed_into_a_wall_with_something_before_it_it_drops_back_onto_the_floor(string from, string prey, string things, string landing)
    {
        var rows = Enumerable.Range(0, 9).Select(row => new string([.. Enumerable.Range(0, 9).Select(column =>
            row is 0 or 8 || column is 0 or 8 ? '#' : things.Contains($"{column},{8 - row}") ? 'x' : '.')]));
        using var room = RoomStage.Build(string.Join('\n', rows), Intern(prey) + Catering(from, Stays));
        room.UntilIn(LogicBestiolaState.JumpStart);
        room.Intern.CenterInTile(room.Tile(4, 6));
        room.UntilIn(LogicBestiolaState.JumpStunt);
        room.UntilIn(LogicBestiolaState.Chase, 6);
        Assert.Equal(landing, Report.Of(room.Catering().GetCurrentTile()));
    }

    [Fact]
    public void It_runs_from_a_door_that_is_being_battered()
    {
        using var room = RoomStage.Build(Corridor,
            sLookingOn + Catering("6,3", Stays) + SideDoor("5,3") + Thing("Characters/Creatures/Ultor", "Removals", "4,3"));
        room.UntilIn(LogicBestiolaState.Escape);
        Assert.True(room.Get<LogicDoor>("Door").IsDoorHittenByUltor() && room.Get<LogicDoor>("Door").IsClosed());
    }

    [Theory]
    [InlineData("dies")]
    [InlineData("is put elsewhere")]
    [InlineData("is put elsewhere for good")]
    public void A_meal_that_is_cut_short_still_restarts_the_level(string how)
    {
        using var room = RoomStage.Build(Corridor, Intern("5,3") + Catering("2,3"));
        room.UntilIn(LogicBestiolaState.Attack);
        switch (how)
        {
            case "dies": room.Catering().KillMe(); break;
            case "is put elsewhere": room.Catering().Reiniciar(room.PlaceOf(9, 3)); break;
            default: room.Catering().ReiniciarSaveNewPosition(room.PlaceOf(9, 3)); break;
        }
        room.Do("until he has died; until the level restarts within 10");
    }

    [Theory]
    [InlineData("shot", 1)]
    [InlineData("flame", 1)]
    [InlineData("flattened", 0)]
    [InlineData("void", 0)]
    public void Each_death_counts_once_and_a_reset_undoes_it(string death, int kills)
    {
        using var room = RoomStage.Build(Corridor, sLookingOn + sTank + Catering("9,3", Stays + " mShotsToDie='2'")
            + "<object name='Ball' tile='1,1'><LogicInGame mType='Sagitta' DoesNotNeedPhysics='true'/></object>");
        var creature = room.Catering();
        switch (death)
        {
            case "shot":
                creature.OnShotBySoldier(null);
                Assert.False(creature.IsDead());
                creature.OnShotBySoldier(null);
                creature.OnInsideFlames();
                break;
            case "flame": LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(9, 3), 1); break;
            case "flattened":
                LogicBabas.CreateDieBaba(room.Get<LogicInGame>("Ball"), creature);
                room.Until(() => room.Shows("Xafat"), "it lies flat", 2);
                break;
            default:
                creature.KillByVoidStart();
                creature.KillByVoidStart();
                creature.Disable();
                break;
        }
        room.Until(() => !creature.IsEnabled(), "it is gone", 6);
        creature.OnInsideFlames();
        creature.OnBestiolaExplosion(null);
        creature.KillMe();
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal((1, kills), (StatsModule.GetInstance().GetOsculumDeaths(), room.Manager.GetBestiolaKillCount()));
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("10,5", true)]
    [InlineData("9,4", true)]
    [InlineData("10,4", true)]
    [InlineData("10,3", false)]
    [InlineData("11,5", false)]
    public void A_blast_reaches_two_tiles(string other, bool isReached)
    {
        using var room = RoomStage.Build(Hall, sLookingOn + Catering("8,5", Stays) + Catering(other, Stays, "B"));
        room.Catering().OnInsideFlames();
        room.Wait(1.5f);
        Assert.Equal(isReached, room.Catering("B").IsDead());
    }

    [Theory]
    [InlineData("10,4", "8,4", true)]
    [InlineData("8,5", "8,3", true)]
    [InlineData("8,3", "8,5", true)]
    [InlineData("10,5", "8,4", true)]
    [InlineData("10,3", "8,4", true)]
    [InlineData("9,5", "8,3", true)]
    [InlineData("9,3", "8,5", true)]
    [InlineData("10,3", "8,5", false)]
    [InlineData("11,4", "8,4", false)]
    public void A_blast_kills_the_intern_near_it(string intern, string catering, bool dies)
    {
        using var room = RoomStage.Build(Hall, Intern(intern) + Catering(catering, Stays));
        room.Catering().OnInsideFlames();
        room.Wait(0.6f);
        Assert.Equal(dies, room.Intern.IsDead());
    }

    [Fact]
    public void A_reset_in_mid_jump_restores_all()
    {
        using var room = RoomStage.Build(Corridor, Intern("5,3") + Catering("2,3", Stays) + SideDoor("3,3"));
        room.Do("press Door");
        room.UntilIn(LogicBestiolaState.JumpEnd);
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData(Hall, 1)]
    [InlineData(Corridor, 2)]
    [InlineData(Corridor, 3)]
    public void Wanderers_keep_going_and_stay_near_home(string grid, int seed)
    {
        const string Near = "mIdleAreaTileDistance='3'";
        using var room = RoomStage.Build(grid, sLookingOn + Catering("6,3", Near) + Catering("7,3", Near, "B") + Catering("8,3", Near, "C"), seed);
        for (var round = 0; round < 6; round++)
        {
            var visits = new HashSet<(LogicBestiola Who, Tile Where)>();
            for (var look = 0; look < 100; look++)
            {
                room.Wait(0.2f);
                visits.UnionWith(AllBestioles.Select(creature => (creature, creature.GetCurrentTile()!)));
            }
            Assert.All(visits.GroupBy(visit => visit.Who), tiles => Assert.True(tiles.Count() > 1, $"{tiles.Key.Name} stands still"));
            Assert.All(visits, visit => Assert.InRange(visit.Where.mPosX, 1, 13));
        }
    }

    [Fact]
    public void Wandering_allocates_nothing()
    {
        using var room = RoomStage.Build(Hall, sLookingOn + Catering("6,4", "mIdleAreaTileDistance='1'"));
        room.Wait(120);
        Allocations.AssertNone(() => room.Wait(2));
    }

    [Fact]
    public void It_runs_from_a_flame_but_not_to_an_excluded_tile()
    {
        using var room = RoomStage.Build(Corridor, sLookingOn + sTank + Catering("4,3", Stays) + Thing("Utils/Node", "Taboo", "8,3"));
        room.Catering().ExcludeEscapeTile(room.Get<Node>("Taboo"));
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(2, 3), 1000);
        room.Until(() => room.Catering().GetCurrentTile() == room.Tile(7, 3), "it has run", 4);
        room.Do("expect not A is at 8,3 and A runs away for 5");
    }

    [Fact]
    public void Its_appetite_beats_a_flame_that_is_no_nearer()
    {
        using var room = RoomStage.Build(Corridor, Intern("9,3") + sTank + Catering("6,3"));
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(3, 3), 1000);
        room.UntilIn(LogicBestiolaState.Attack, 3);
    }

    [Fact]
    public void It_walks_out_of_gas()
    {
        using var room = RoomStage.Build(Corridor, sLookingOn + Catering("1,3", Stays) + Gasworks.Fountain("0,3", more: Gasworks.Running));
        room.Until(() => room.Catering().GetCurrentTile()!.mPosX > 8, "it is far from the fountain", 20);
    }

    [Fact]
    public void It_opens_a_grate_and_does_not_shoot_into_the_duct()
    {
        const string Grid = """
            #####
            ##.##
            ##=##
            #...#
            #...#
            #####
            """;
        using var room = RoomStage.Build(Grid, Intern("2,1") + Catering("2,4") + Thing("Devices/Grate", "Grate", "2,3"));
        room.UntilIn(LogicBestiolaState.Chase);
        room.Do("until he dies within 8");
    }

    [Fact]
    public void A_script_walks_it_to_a_place()
    {
        using var room = RoomStage.Build(Hall, sLookingOn + Catering("2,3", Stays) + Thing("Utils/Node", "Place", "9,5"));
        room.Catering().WalkToPosition(room.Get<Node>("Place"));
        room.UntilIn(LogicComponent.LogicState.Idle);
        room.Do("expect A is at 9,5 for 3");
    }

    [Fact]
    public void Its_steps_are_heard_also_when_a_script_sends_it_off_as_it_calms_down()
    {
        using var room = RoomStage.Build(Corridor, Intern("7,3") + Catering("2,3", Stays) + SideDoor("6,3", isOpen: true) + Thing("Utils/Node", "Place", "4,3"));
        room.UntilIn(LogicBestiolaState.Chase);
        room.Do("press Door");
        room.UntilIn(LogicBestiolaState.TransformToIdle, 0.5f);
        room.Catering().WalkToPosition(room.Get<Node>("Place"));
        room.UntilIn(LogicBestiolaState.WalkToPosition);
        Assert.True(World.Find("A")!.FindChild("FxCaminar")!.GetComponent<AudioComponentRandomFootStep>()!.IsPlaying());
    }
}
