using NightShift.Engine;
using static NightShift.Game.Tests.Gasworks;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class FlameLineTests
{
    private const string Corridor = "#.......#";

    /// <summary>The thrower faces up from the plan's column 4.</summary>
    [Theory]
    [InlineData(2, "#.......#/####f####/####f####")]
    [InlineData(7, "#.fffff.#/####f####/####f####")]
    [InlineData(8, "#.ffffff#/####f####/####f####")]
    [InlineData(7, "####fffff.#/####f######/####f######")]
    [InlineData(6, "#ffff####/####f####/####f####")]
    [InlineData(8, "#.#######/#f#######/#fffff###/####f####/####f####")]
    [InlineData(7, "#fffffff#")]
    [InlineData(9, "####f####/####f####")]
    [InlineData(0, "####.####")]
    public void Grown_or_laid_at_once_the_line_has_the_same_shape_and_can_be_shut(int flames, string plan)
    {
        foreach (var more in new[] { "", Running })
        {
            using var room = Build(plan, Thrower("4,2", "Up", flames, more));
            if (more == "")
            {
                room.Signal("Thrower", true);
                room.Wait(4);
            }
            room.AssertIs(plan);
            room.Signal("Thrower", false);
            room.Wait(1.2f);
            room.AssertIs(plan.Replace('f', '.'));
        }
    }

    [Fact]
    public void It_grows_a_tile_in_a_fifth_of_a_second_and_the_shortest_press_throws_it_whole()
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 6));
        room.Signal("Thrower", true);
        room.Wait(0.1f);
        room.Signal("Thrower", false);
        room.Wait(0.6f);
        room.AssertIs("#ffff...#");
        room.Until(() => LogicFlame.sFlameInstances.Has(room.Tile(6, 3)), "the last flame", 0.5f);
        room.Wait(1.2f);
        room.AssertIs(Corridor);
    }

    [Fact]
    public void A_new_value_shortens_it_at_once_and_lengthens_it_by_and_by()
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 5, more: Running));
        var thrower = room.Get<LogicFlameThrower>("Thrower");
        var first = room.Flame(1, 3);
        thrower.SetValue(2);
        room.Wait(1);
        room.AssertIs("#ff.....#");
        thrower.SetValue(6);
        room.AssertIs("#fff....#");
        room.Wait(1);
        room.AssertIs("#ffffff.#");
        Assert.Same(first, room.Flame(1, 3));
        Assert.True(FunctionCallerDelegates.MaxFlamesIs(thrower, 6));
    }

    [Fact]
    public void One_that_is_turned_up_beyond_its_room_can_still_be_shut()
    {
        using var room = Build("#...##", Thrower("0,3", flames: 3));
        room.Signal("Thrower", true);
        room.Wait(2);
        room.Get<LogicFlameThrower>("Thrower").SetValue(5);
        room.Signal("Thrower", false);
        room.Wait(2);
        room.AssertIs("#...##");
    }

    [Theory]
    [InlineData(2, "#f......#")]
    [InlineData(4, "#fff....#")]
    public void A_door_cuts_it_and_lets_it_through_again(int column, string cut)
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 6, more: Running) + Door($"{column},3", isOpen: true));
        room.Signal("Door", false);
        room.Wait(2);
        room.AssertIs(cut);
        room.Signal("Door", true);
        room.Wait(2);
        room.AssertIs("#ffffff.#");
    }

    [Fact]
    public void Two_throwers_share_flames_and_each_keeps_its_own()
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 5) + Thrower("8,3", "Left", 4, Running, "Other"));
        var shared = room.Flame(5, 3);
        room.Signal("Thrower", true);
        room.Wait(2);
        Assert.Equal(2, shared.GetFlameThrowerCount());
        room.Signal("Other", false);
        room.Wait(2);
        room.AssertIs("#fffff..#");
        Assert.Same(shared, room.Flame(5, 3));
    }

    [Fact]
    public void One_that_is_always_active_heeds_neither_signal_nor_power()
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 3, more: "ForceAlwaysActive='true'"));
        for (var life = 0; life < 3; life++)
        {
            room.AssertIs("#fff....#");
            room.Signal("Thrower", false);
            room.Get<LogicFlameThrower>("Thrower").PowerOff();
            room.Wait(2);
            room.AssertIs("#fff....#");
            room.Reset();
        }
    }

    [Fact]
    public void A_shell_smothers_its_flame_for_as_long_as_it_stays()
    {
        using var room = Build(Corridor, Thrower("0,3", flames: 3, more: Running));
        var flame = room.Flame(2, 3);
        var picture = flame.Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")!.GetComponent<GraphicsSprite>()!;
        for (var frame = 0; frame < 90; frame++)
        {
            flame.SagittaEntersFlame();
            room.Wait(Time.Delta);
            Assert.True(flame.IsFlameEnd());
            if (frame > 30)
                Assert.Equal(("End", picture.GetNumberOfFrames() - 1), (picture.GetCurrentAnimation(), picture.GetCurrentFrame()));
        }
        room.Do("expect 3,3 burns; until 2,3 burns within 0.2");
        room.Wait(1);
        Assert.StartsWith("Idle", picture.GetCurrentAnimation());
    }

    [Fact]
    public void Fire_that_stands_alone_fills_its_room_and_stays()
    {
        using var room = Build("#...#.#/#.....#", Thrower("6,4", "Left") + Door("4,3"));
        Assert.NotNull(LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(1, 3), 1));
        Assert.Null(LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(1, 3), 1));
        room.Wait(1.5f);
        room.AssertIs("#f..#.#/#ff...#");
        room.Wait(10);
        room.AssertIs("#fff#.#/#fff..#");
        room.AssertResetRestoresAll();
    }

    /// <summary>Below is the short way, behind a door; above it burns.</summary>
    [Fact]
    public void Who_waits_before_it_takes_the_way_that_has_opened_when_he_is_sent_once_more()
    {
        using var room = Build("#......#/#.####.#/#......#", Thrower("1,6", "Down", 1, Running) + Door("3,3"), "1,3");
        room.Do("tap 6,3; until he is at 1,4; expect he is at 1,4 for 1");
        room.Signal("Door", true);
        room.Do("until Door is open; wait 1; tap 6,3; until he is at 6,3 within 5");
    }
}
