using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>The loops, tunnels and crossroads that a level has for its worms.</summary>
public sealed class CircuitTests : IDisposable
{
    private const string Grid = """
        ############
        #..#.....#.#
        #..#.....###
        #####.######
        #........#.#
        #####.######
        ############
        """;

    private readonly RoomStage mRoom = RoomStage.Build(Grid, Intern("10,2") + Worm("3,2", "Right Right") + Door("6,2")
        + "<object template='Characters/Creatures/VermisCircuit'>"
        + string.Concat(((string[])["4,4", "5,4", "5,5", "4,5"]).Select(static at => $"<object template='Utils/Node' tile='{at}'/>"))
        + "</object>");

    public void Dispose() => mRoom.Dispose();

    private string LoopsAt(int x, int y) => string.Join(' ', CircuitVermis.sLevelCircuits.GetValueOrDefault(mRoom.Tile(x, y), [])
        .Select(static loop => $"{loop.Priority}:{loop.GetNumberOfTiles()}/{loop.GetCircuitLength()}"));

    [Theory]
    [InlineData(1, 4, "5:4/4")]
    [InlineData(6, 5, "6:6/8")]
    [InlineData(5, 5, "8:4/8 6:6/8")]
    [InlineData(7, 5, "6:6/8")]
    [InlineData(6, 4, "")]
    [InlineData(2, 2, "")]
    public void Blocks_of_four_and_of_six_are_loops_and_drawn_ones_come_first(int x, int y, string loops) =>
        Assert.Equal(loops, LoopsAt(x, y));

    [Fact]
    public void A_block_of_six_holds_a_worm_only_while_its_target_is_abreast()
    {
        mRoom.Intern.CenterInTile(mRoom.Tile(7, 2));
        Assert.NotNull(CircuitVermis.CheckIfItsCircuitAndItsInside(mRoom.Tile(7, 5), mRoom.Intern));
        mRoom.Intern.CenterInTile(mRoom.Tile(8, 2));
        Assert.Null(CircuitVermis.CheckIfItsCircuitAndItsInside(mRoom.Tile(7, 5), mRoom.Intern));
    }

    [Fact]
    public void A_corridor_is_a_tunnel_and_a_crossing_with_one_door_never()
    {
        Assert.True(LogicVermis.EsTunnel(mRoom.Tile(2, 2)));
        Assert.False(LogicVermis.EsTunnel(mRoom.Tile(5, 2)));
        Assert.True(LogicVermis.EsCruilla(mRoom.Tile(5, 2)));
        Assert.False(LogicVermis.EsCruilla(mRoom.Tile(7, 5)));
    }

    [Fact]
    public void A_fresh_start_finds_them_again_after_the_worm_has_died()
    {
        mRoom.Worm().KillMe();
        mRoom.Do("until Worm is gone");
        mRoom.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.Equal(["6:6/8", "8:4/8 6:6/8"], [LoopsAt(7, 5), LoopsAt(5, 5)]);
    }
}
