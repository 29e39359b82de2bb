using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>Which of the two survives a meeting depends on where the sniffer looks.</summary>
public sealed class WormAndSnifferTests
{
    private static RoomStage Meet(string facing, string wormFields = "") => InCorridor(
        $"<object template='Characters/Creatures/Ultor' name='Sniffer' tile='7,3'><LogicUltor InitialOrientation='{facing}'/></object>",
        wormFields);

    [Fact]
    public void A_sniffer_that_faces_it_bursts_it_piece_by_piece()
    {
        using var room = Meet("Left");
        room.Do("until Worm is dead within 15; until Worm is gone; expect not Sniffer is dead for 2");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void One_that_looks_away_is_eaten()
    {
        using var room = Meet("Right");
        room.Do("until Worm shows Attack; until Sniffer is dead; until Worm is stuck and Worm is at 12,3 within 15");
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void A_worm_that_must_spare_it_stops_behind_it()
    {
        using var room = Meet("Right", "mVermisDoNotKillUltor='true'");
        room.Until(room.Worm().IsBlocked, "the worm stops");
        room.Do("expect not Sniffer is dead and not Worm shows Attack for 3");
    }
}
