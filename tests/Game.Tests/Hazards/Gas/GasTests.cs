using NightShift.Engine;
using static NightShift.Game.Tests.Gasworks;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class GasTests
{
    private const string Corridor = "#.......#";
    private const string Full = "#ggggggg#";

    [Fact]
    public void It_creeps_a_tile_in_1_4_seconds()
    {
        using var room = Build(Corridor, Fountain("0,3"));
        room.Signal("Fountain", true);
        room.Wait(4 * 1.4f - 0.3f);
        room.AssertIs("#gggg...#");
        room.Wait(0.7f);
        room.AssertIs("#ggggg..#");
    }

    [Theory]
    [InlineData("#.#/#g#/###", "1,3", "Up")]
    [InlineData("###/#g#/#.#", "1,5", "Down")]
    [InlineData("###/#g./###", "0,4", "Right")]
    [InlineData("###/.g#/###", "2,4", "Left")]
    public void A_fountain_begins_on_the_tile_it_faces(string plan, string tile, string facing)
    {
        using var room = Build(plan, Fountain(tile, facing, Running));
        room.AssertIs(plan);
    }

    [Theory]
    [InlineData("First", "Second")]
    [InlineData("Second", "First")]
    public void Of_two_fountains_either_keeps_the_cloud(string one, string other)
    {
        using var room = Build(Corridor, Fountain("0,3", "Right", Filling, "First") + Fountain("8,3", "Left", Filling, "Second"));
        room.Signal(one, false);
        room.Wait(2);
        room.AssertIs(Full);
        room.Signal(other, false);
        room.Wait(0.3f);
        Assert.All(LogicGas.sGasInstances.Values, static gas => Assert.True(gas.IsGasEnd()));
        room.Wait(1);
        room.AssertIs(Corridor);
    }

    [Fact]
    public void A_cloud_that_was_parted_goes_as_a_whole()
    {
        using var room = Build(Corridor, Fountain("0,3", more: Filling));
        room.Gas(4, 3).Disable();
        room.Signal("Fountain", false);
        room.Wait(2);
        room.AssertIs(Corridor);
    }

    [Theory]
    [InlineData(2, "#g......#")]
    [InlineData(4, "#ggg....#")]
    public void A_door_cuts_off_what_lies_behind_it_and_lets_it_in_again(int column, string cut)
    {
        using var room = Build(Corridor, Fountain("0,3", more: Filling) + Door($"{column},3", isOpen: true));
        for (var round = 0; round < 2; round++)
        {
            room.AssertIs(Full);
            room.Signal("Door", false);
            room.Wait(3);
            room.AssertIs(cut);
            room.Signal("Door", true);
            room.Wait(9);
        }
    }

    [Fact]
    public void A_door_takes_nothing_from_a_cloud_that_has_another_way()
    {
        using var room = Build("#...#/#.#.#/#...#", Fountain("0,3", more: Filling) + Door("2,3", isOpen: true));
        room.Signal("Door", false);
        room.Wait(3);
        room.AssertIs("#ggg#/#g#g#/#g.g#");
    }

    [Fact]
    public void Scripts_open_it_and_shut_it_without_a_fade()
    {
        using var room = Build(Corridor, Fountain("0,3"));
        var fountain = room.Get<LogicGasFountain>("Fountain");
        FunctionCallerDelegates.ForceOpen(fountain);
        room.Wait(10);
        room.AssertIs(Full);
        FunctionCallerDelegates.ForceClose(fountain);
        room.Wait(Time.Delta);
        room.AssertIs(Corridor);
    }

    [Fact]
    public void Without_power_an_open_fountain_goes_on_feeding()
    {
        using var room = Build(Corridor, Fountain("0,3", more: Filling));
        room.Get<LogicGasFountain>("Fountain").PowerOff();
        room.Gas(7, 3).OnBestiolaExplosion(null);
        room.Do("until there is no gas within 1");
        room.Wait(12);
        room.AssertIs(Full);
    }

    [Fact]
    public void A_chain_roars_once_and_the_next_roars_again()
    {
        using var room = Build(Corridor, Fountain("0,3", more: Filling) + Door("4,3", isOpen: true));
        for (var round = 0; round < 2; round++)
        {
            room.Gas(7, 3).ForceExplosion();
            room.Until(() => LogicGas.sDoingExplosionCount == 7, "all of it goes up", 0.2f);
            room.Do("expect FxGasExplosion1 sounds and FxGasExplosion2 sounds");
            // A tile that goes in mid-blast is counted off too.
            room.Gas(4, 3).OnDoorChange(room.Tile(4, 3), false, InGameType.Door, true);
            room.Until(static () => LogicGas.sDoingExplosionCount == 0, "it is over", 2);
            room.Wait(12);
            room.Do("expect not FxGasExplosion sounds");
        }
    }

    [Theory]
    [InlineData("fade")]
    [InlineData("force")]
    [InlineData("blast")]
    public void Who_lives_through_it_is_out_of_it_afterwards(string end)
    {
        using var room = Build(
            Corridor, Fountain("0,3", more: Filling) + "<object template='Characters/Fire' name='Fire' tile='5,3'/>");
        var survivor = room.Get<LogicFire>("Fire");
        room.Until(survivor.IsInsideGas, "it stands in the gas", 1);
        switch (end)
        {
            case "fade": room.Gas(5, 3).EndGas(); break;
            case "force": room.Gas(5, 3).Disable(); break;
            default: room.Gas(5, 3).ForceExplosion(); break;
        }
        Assert.False(survivor.IsInsideGas());
    }

    [Fact]
    public void Fresh_gas_is_harmless_until_it_has_filled_its_tile()
    {
        using var room = Build(Corridor, Fountain("0,3"), intern: "1,3");
        room.Signal("Fountain", true);
        room.Wait(0.3f);
        Assert.False(room.Intern.IsDead());
        room.Do("until he dies within 0.3");
    }

    [Fact]
    public void Gas_that_has_gone_takes_no_notice_of_doors()
    {
        using var room = Build(Corridor, Fountain("0,3", more: Filling) + Door("4,3", isOpen: true));
        var gone = room.Gas(4, 3);
        room.Signal("Fountain", false);
        room.Wait(2);
        gone.OnDoorChange(room.Tile(4, 3), false, InGameType.Door, false);
        gone.OnDoorChange(room.Tile(4, 4), false, InGameType.Door, false);
        Assert.False(gone.IsEnabled());
        room.AssertIs(Corridor);
    }

    [Theory]
    [InlineData(2, "mGasInstancesNumber is 2, but gas can fill 3 tiles")]
    [InlineData(3, null)]
    public void Too_small_a_pool_is_said_once_and_the_level_goes_on(int size, string? words)
    {
        using var game = new ShippedGame();
        Resources.Supply("scenes/Wrong.xml", $"""
            <scene>
              <object template="Roots/Level" name="Level"><ManagerController mGasInstancesNumber="{size}"/></object>
              <tilemap>
                #######
                #.=.#.#
                #######
              </tilemap>
              {Intern("5,1")}{Fountain("0,1", more: Filling)}
            </scene>
            """);
        new LoadedScene("Wrong").Play.Play(3);
        Assert.Equal(3, LogicGas.sGasInstances.Count);
        if (words is not null)
            Assert.Matches($"scenes/Wrong.xml.*Level.*{words}", Assert.Single(game.TakeFaults()));
    }
}
