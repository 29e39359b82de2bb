using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class FulgidusTests
{
    private const string Hall = """
        ###############
        #.............#
        #.............#
        #.............#
        ###############
        #.............#
        ###############
        """;

    private const string Cross = """
        #########
        ####.####
        ####.####
        ####.####
        #.......#
        ####.####
        ####.####
        ####.####
        #########
        """;

    private const string Tank = "<object template='Devices/Tank' tile='13,1'/>";

    internal static string It(string tile, string fields = "", string name = "IT") =>
        $"<object template='Characters/Creatures/Fulgidus' name='{name}' tile='{tile}'><LogicFulgidus {fields}/></object>";

    [Fact]
    public void The_beat_follows_from_the_flickers_and_stays_as_it_was_without_one()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1"));
        var config = new FulgidusFlickerConfig { ShortFlickerAmount = 3, FromIdleToStartFlickering = 0.5f, GapBetweenShortFlickers = 0.25f };
        var (beat, marks, big) = (0f, Array.Empty<float>(), 0f);
        config.UpdateFlickeringConfiguration(ref beat, ref marks, ref big);
        config.ShortFlickerAmount = 0;
        room.ExpectFault("small flicker amount");
        config.UpdateFlickeringConfiguration(ref beat, ref marks, ref big);
        Assert.Equal([0.5f, 0.75f, 1, 1.25f, 2.25f], [.. marks, big, beat]);
    }

    [Fact]
    public void The_metronome_calls_each_flicker_once_a_phase()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + "<object name='Beat' tile='2,1'><LogicFulgidusController/></object>");
        var beat = room.Get<LogicFulgidusController>("Beat");
        room.Until(() => beat.GetShocking(false), "the second phase");
        var calls = "";
        room.Until(
            () => (calls += beat.NeedsIntermitente() ? "." : beat.NeedsBigIntermitente() ? "!" : "") != "" && beat.GetShocking(true),
            "its end");
        Assert.Equal(".!", calls);
    }

    [Fact]
    public void One_in_the_other_phase_shocks_while_the_first_rests_also_after_a_reset()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + It("3,4") + It("9,4", "mShockingPhase='true'", "Early"));
        for (var attempt = 0; attempt < 2; attempt++)
        {
            room.Do("expect Early shows Shock and not IT shows Shock; until IT shows Shock; expect not Early shows Shock for 1");
            room.Reset();
        }
    }

    [Theory]
    [InlineData("6,4", true)]
    [InlineData("5,5", true)]
    [InlineData("6,5", false)]
    [InlineData("7,4", false)]
    public void A_shock_reaches_the_four_neighbours(string intern, bool dies)
    {
        using var room = RoomStage.Build(Hall, Intern(intern) + It("5,4"));
        var it = room.Get<LogicFulgidus>("IT");
        room.Until(it.IsShocked, "it shocks");
        room.Wait(0.3f);
        Assert.Equal(dies, room.Intern.IsDead());
    }

    [Fact]
    public void It_crawls_four_tiles_and_a_half_a_beat_at_the_nearest_prey()
    {
        // The intern is the first in the list, and one tile further away.
        using var room = RoomStage.Build(Hall, Intern("13,5") + It("7,4") + OrbisTests.Orbis("1,4"));
        var it = room.Get<LogicFulgidus>("IT");
        room.Until(() => it.GetPosition().X < room.PlaceOf(6, 4).X, "it sets off");
        room.Until(it.IsShocked, "it shocks");
        Assert.InRange((room.PlaceOf(7, 4).X - it.GetPosition().X) / 166, 4.4f, 4.8f);
    }

    [Theory]
    [InlineData("1,4", "3,4", "Right", "7,4")]
    [InlineData("7,4", "5,4", "Right", "1,4")]
    [InlineData("4,1", "4,3", "Down", "4,7")]
    [InlineData("4,7", "4,5", "Down", "4,1")]
    public void It_slips_under_a_door_but_not_through_a_field(string start, string door, string facing, string intern)
    {
        using (var room = RoomStage.Build(Cross, Intern(intern) + It(start) + Door(door, facing)))
        {
            room.Until(() => room.Intern.IsDead(), "it gets him", 20);
            Assert.True(room.Get<LogicDoor>("Door").IsClosed());
        }
        using var held = RoomStage.Build(Cross, Intern(intern) + It(start) + EnergyDoor(door, facing));
        held.Do($"expect IT is at {start} for 12");
    }

    [Theory]
    [InlineData(LogicFulgidus.LogicFulgidusState.DoorPassStart)]
    [InlineData(LogicFulgidus.LogicFulgidusState.DoorPass)]
    [InlineData(LogicFulgidus.LogicFulgidusState.DoorPassEnd)]
    public void A_door_that_opens_over_it_does_not_hold_it_nor_does_a_reset(int state)
    {
        using var room = RoomStage.Build(Cross, Intern("7,4") + It("1,4") + Door("3,4"));
        var it = room.Get<LogicFulgidus>("IT");
        room.Until(() => it.GetCurrentState().mainState == state, "it is in the door");
        room.AssertResetRestoresAll();
        room.Until(() => it.GetCurrentState().mainState == state, "it is in the door again");
        room.Signal("Door", true);
        room.Until(() => room.Intern.IsDead(), "it gets him", 15);
    }

    [Fact]
    public void Dying_in_a_shock_it_leaves_no_rays()
    {
        using var room = RoomStage.Build(Cross, Intern("7,4") + It("1,4"));
        var it = room.Get<LogicFulgidus>("IT");
        room.Do("until the screen shows Rayo");
        LogicBabas.CreateDieBaba(room.Intern, it);
        room.Do("expect IT is dead and not the screen shows Rayo");
    }

    [Fact]
    public void Two_in_a_corridor_queue()
    {
        using var room = RoomStage.Build(Hall, Intern("13,1") + It("2,1") + It("1,1", "mShockingPhase='true'", "Early"));
        var (it, early) = (room.Get<LogicFulgidus>("IT"), room.Get<LogicFulgidus>("Early"));
        room.Until(() =>
        {
            Assert.NotEqual(it.GetCurrentTile(), early.GetCurrentTile());
            return room.Intern.IsDead();
        }, "the first gets him");
    }

    [Theory]
    [InlineData("flame")]
    [InlineData("goo")]
    [InlineData("script")]
    public void It_dies_and_comes_back(string cause)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + It("5,4") + Tank);
        var it = room.Get<LogicFulgidus>("IT");
        room.Until(it.IsShocked, "it shocks");
        if (cause == "flame")
            LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(5, 4), 2);
        else if (cause == "goo")
            LogicBabas.CreateDieBaba(null, it);
        else
            it.KillMe();
        room.Until(() => !it.IsEnabled(), "it is gone", 5);
        room.Wait(0.1f);
        Assert.Empty(LogicFulgidus.sTilesFulgidus);
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.Single(LogicFulgidus.AllFulgidus);
        room.Do("until IT shows Shock within 4");
    }

    [Fact]
    public void A_stream_carries_it_and_it_gets_up_again()
    {
        using var room = RoomStage.Build("""
            ##########
            #~~~~~~~~#
            ##########
            #........#
            ##########
            """, Intern("1,1") + It("3,3") + Gate("0,3", "Right"));
        room.Signal("Gate", true);
        room.Do("until IT shows InsideWaterTongue; until IT shows Idle; expect IT is at 8,3; until 1,3 is under current");
    }

    [Fact]
    public void Hunting_allocates_nothing()
    {
        using var room = RoomStage.Build(Hall, Intern("13,4") + It("1,4", "mSpeed='0.01'") + OrbisTests.Orbis("13,1"));
        room.Wait(12);
        Allocations.AssertNone(() => room.Wait(0.1f));
    }
}
