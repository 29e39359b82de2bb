using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>A sniffer that keeps watch looks down the screen, and what the worm does depends on that.</summary>
public sealed class WormAndSnifferTests
{
    private const string Shaft = "#####\n#.#.#\n#.###\n#.###\n#.###\n#.###\n#.###\n#.###\n#.###\n#.###\n#.###\n#####";

    private static RoomStage Meet(string tile, string body, string fields = "") => RoomStage.Build(Shaft, $"""
        {Intern("3,10")} {Worm(tile, body, fields)}
        <object template='Characters/Creatures/Ultor' name='Sniffer' tile='1,5'><LogicUltor mGuardAreaTileDistance='0'/></object>
        """);

    [Theory]
    [InlineData("1,3", "Up Up", "")]
    [InlineData("1,8", "Down Down", "mVermisDoNotKillUltor='true'")]
    public void It_waits_before_one_that_faces_it_or_must_be_spared_until_that_is_gone(string tile, string body, string fields)
    {
        using var room = Meet(tile, body, fields);
        room.Until(room.Worm().IsBlocked, "the worm stops");
        room.Do("expect not Sniffer is dead and not Worm is dead and not Worm is at 1,5 for 5");
        room.Get<LogicUltor>("Sniffer").KillMe();
        room.Do("until Worm is at 1,5");
    }

    [Fact]
    public void It_eats_one_from_behind_and_goes_on()
    {
        using var room = Meet("1,8", "Down Down");
        room.Do("until Worm shows Attack; until Sniffer is dead");
        room.Until(room.Worm().NoNeedToFear, "it reaches the end of the shaft");
        Assert.Equal(room.Tile(1, 1), room.Worm().GetCurrentTile());
    }
}
