using static NightShift.Game.LogicFurax;
using static NightShift.Game.Tests.FuraxRoom;

namespace NightShift.Game.Tests;

public sealed class FuraxDangerTests
{
    private const string Tank = "<object template='Devices/Tank' tile='14,5'/>";

    [Theory]
    [InlineData("Furax", "flame", 1)]
    [InlineData("Furax", "goo", 1)]
    [InlineData("Furax", "blast", 1)]
    [InlineData("Furax", "swarm", 0)]
    [InlineData("BlackFurax", "flame", 1)]
    [InlineData("BlackFurax", "goo", 1)]
    [InlineData("BlackFurax", "swarm", 0)]
    public void It_dies_once_and_is_back_after_a_reset(string kind, string cause, int counted)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Creature(kind, "Sales", "4,4") + Tank);
        var sales = room.Sales();
        for (var twice = 0; twice < 2; twice++)
        {
            switch (cause)
            {
                case "flame": LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(4, 4), 1); break;
                case "goo": LogicBabas.CreateDieBaba(room.Intern, sales); break;
                case "blast": sales.OnBestiolaExplosion(null); break;
                default: sales.KillByParvus(); break;
            }
        }
        room.Until(() => !sales.IsEnabled(), "it is gone", 6);
        sales.KillMe();
        Assert.False(sales.IsEnabled());
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal(counted, StatsModule.GetInstance().GetFuraxDeaths());
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData(false, 3)]
    [InlineData(true, 1.5f)]
    public void Gas_kills_a_guard_in_half_the_time(bool isGuard, float seconds)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Sales("4,4", "mEscapeFromGas='false'") +
            Gasworks.Fountain("0,4", more: Gasworks.Running));
        if (isGuard)
            room.Sales().SetGuard(room.Sales(), Orientation8.Down);
        room.Until(() => room.Sales().HasCollidedWith(InGameType.Gas, true), "the gas has come");
        Assert.InRange(room.SecondsUntil(room.Sales().IsDead, "it chokes"), seconds - 0.05f, seconds + 0.1f);
    }

    [Fact]
    public void Fleeing_it_has_no_time_to_think()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Sales("4,4") + Creature("Ultor", "Big", "2,4"));
        room.Until(() => room.Sales().IsIn(LogicFuraxState.Escape), "it flees");
        room.Wait(0.2f);
        room.Sales().ForceThink();
        room.Do("expect not Sales shows Think for 0.5");
    }

    [Theory]
    [InlineData("10,4", true)]
    [InlineData("11,4", false)]
    public void It_flees_Removals_from_seven_tiles(string place, bool flees)
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Sales("3,4") +
            Creature("Ultor", "Big", place, "mGuardAreaTileDistance='0'"));
        room.Wait(1);
        Assert.Equal(flees, room.Sales().GetCurrentTile() != room.Tile(3, 4));
    }

    [Fact]
    public void It_steps_out_of_the_way_of_a_ball()
    {
        using var room = RoomStage.Build(Hall, Intern("14,4") + Creature("Sagitta", "Mail", "1,4") +
            Sales("6,4", "mStartsDeactivated='true'"));
        room.Until(() => room.Get<LogicSagitta>("Mail").IsTileInChasePath(room.Tile(6, 4)), "it has taken aim");
        room.Sales().Enable();
        room.Until(() => room.Sales().IsIn(LogicFuraxState.Escape), "it dodges", 3);
        room.Until(() => room.Sales().GetCurrentTile()!.mPosY != 4, "it has left the row", 1);
    }

    [Fact]
    public void Flight_ends_its_fierce_start_only_until_the_reset()
    {
        using var room = RoomStage.Build(Hall, Intern("1,1") + Creature("Ultor", "Big", "12,4", "mGuardAreaTileDistance='0'") +
            Sales("6,4", "mStartsTransformed='true' mDeactivateStartsTransformedOnEscape='true'"));
        room.Until(() => !room.Sales().mStartsTransformed, "it has lost its nerve");
        room.Sales().mDeactivateStartsTransformedOnEscape = false;
        room.Reset();
        Assert.True(room.Sales().mStartsTransformed);
    }

    [Theory]
    [InlineData("Furax", true)]
    [InlineData("Furax", false)]
    [InlineData("BlackFurax", false)]
    public void It_runs_from_a_breach_or_is_swept_out(string kind, bool flees)
    {
        const string Airlock = """
            ############****
            ############****
            #.....?????#****
            #.....??????****
            #.....?????#****
            ############****
            #.##########****
            ############****
            """;
        using var room = RoomStage.Build(Airlock, Intern("1,1") + Door("Red", "11,4") +
            Creature(kind, "Sales", "7,4", $"mEscapesFromVoid='{(flees ? "true" : "false")}'"));
        room.Signal("Red", isOn: true);
        room.Wait(15);
        Assert.Equal(flees, room.Sales().IsEnabled());
        StatsModule.GetInstance().OnEndLevel();
        Assert.Equal(flees ? 0 : 1, StatsModule.GetInstance().GetFuraxDeaths());
        room.AssertResetRestoresAll();
    }

    [Theory]
    [InlineData("Furax")]
    [InlineData("BlackFurax")]
    public void A_stream_sets_it_down_at_its_end(string kind)
    {
        using var room = RoomStage.Build(Hall.Replace("#..............#", "#~~~~~~~~~~~~~~#"),
            Intern("1,1") + Creature(kind, "Sales", "4,4") + Waterworks.Gate("0,4", "Right"));
        room.Signal("Gate", isOn: true);
        room.Wait(10);
        room.Do("expect not Sales is at 4,4 and Sales is in state Idle and Sales wades");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void It_stops_before_a_flame()
    {
        using var room = RoomStage.Build(WormRoom.Corridor, Intern("11,3") + Sales("2,3") +
            "<object template='Devices/Tank' tile='11,1'/>");
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(6, 3), 1000);
        room.Do("until Sales is at 5,3; wait 1; expect Sales is at 5,3 and Sales faces Down and not Sales is dead for 3");
    }
}
