using NightShift.Engine;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class ShockedWaterTests
{
    private const string Pool = """
        #######
        #~~~~.#
        #~~~~.#
        #######
        """;

    [Theory]
    [InlineData("4,1", true)]
    [InlineData("5,1", false)]
    public void It_kills_at_the_far_end_of_the_pool_but_not_beside_it(string intern, bool dies)
    {
        using var room = Flooded(Intern(intern));
        room.Water(1, 2).Shock(new Shocker().Creature);
        room.Do("expect 4,1 is under current; wait 0.2");
        Assert.Equal(dies, room.Intern.IsDead());
        room.AssertResetRestoresAll();
        room.Do("expect 4,1 is flooded and not 4,1 is under current for 1");
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void It_lasts_while_either_of_two_creatures_goes_on(int firstToStop)
    {
        using var room = Flooded(Intern("5,1"));
        Shocker[] both = [new(), new()];
        room.Water(1, 2).Shock(both[0].Creature);
        room.Water(4, 1).Shock(both[1].Creature);
        both[firstToStop].Stop();
        room.Do("until the screen shows Shock; expect 2,1 is under current for 4");
        both[1 - firstToStop].Stop();
        room.Do("until not 2,1 is under current and not 4,2 is under current within 2; wait 0.1");
        Assert.False(room.Shows("Shock") || room.Shows("WaterShocked"));
    }

    [Theory]
    [InlineData("Left", true)]
    [InlineData("Down", false)]
    public void A_terminal_fails_meanwhile_if_it_faces_the_water(string facing, bool fails)
    {
        using var room = Flooded(Intern("5,1") +
            $"<object template='Devices/Terminal' name='Terminal' tile='5,2'><LogicTerminal InitialOrientation='{facing}'/></object>");
        var (terminal, shocker) = (room.Get<LogicTerminal>("Terminal"), new Shocker());
        room.Water(1, 1).Shock(shocker.Creature);
        room.Wait(0.2f);
        Assert.Equal(fails, terminal.IsShocked());
        shocker.Stop();
        room.Until(() => !terminal.IsShocked(), "it works again");
    }

    private static RoomStage Flooded(string objects)
    {
        var room = RoomStage.Build(Pool, objects + Gate("2,3", isOpen: true));
        room.Do("until he has control");
        return room;
    }

    /// <summary>An electric creature that takes no part in the level and only says whether it is shocking.</summary>
    internal sealed class Shocker
    {
        private readonly Still mCreature = new SceneObject("Shocker").AddComponent<Still>();

        public Shocker() => mCreature.IsShocking = true;

        public LogicFulgidus Creature => mCreature;

        public void Stop() => mCreature.IsShocking = false;

        private sealed class Still : LogicFulgidus
        {
            private const int Shock = 4;

            public bool IsShocking { set => currentState = To(value ? Shock : LogicState.Idle); }
        }
    }
}
