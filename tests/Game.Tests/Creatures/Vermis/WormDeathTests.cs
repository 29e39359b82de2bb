using NightShift.Engine;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>The ends of a worm. Those who bring them are stand-ins of the right kind.</summary>
public sealed class WormDeathTests
{
    private const string Thrower = "<object template='Hazards/FlameThrower' tile='1,4'/>";

    private static string Killer(InGameType kind) => $"""
        <object name='Killer' tile='11,1'><LogicInGame mType='{kind}' DoesNotNeedPhysics='true'/></object>
        """;

    private static void AwaitBossRest(RoomStage room) =>
        room.Until(() => room.Worm().GetCurrentState().mainState == LogicVermis.LogicVermisState.WaitForReset, "it has burst");

    /// <summary>Seconds until each piece is gone.</summary>
    private static double[] TimeEnds(RoomStage room)
    {
        var (pieces, start) = (room.Worm().Pieces(), Time.SinceStart);
        var ends = new double[pieces.Count];
        room.Until(() =>
        {
            for (var i = 0; i < ends.Length; i++)
                ends[i] = pieces[i].IsShown() ? Time.SinceStart - start : ends[i];
            return !pieces.Exists(WormRoom.IsShown);
        }, "all pieces are gone");
        return ends;
    }

    [Theory]
    [InlineData(-1, new[] { 0.2, 0.7, 1.2, 1.7, 2.2 })]
    [InlineData(0, new[] { 0.5, 0.2, 0.7, 1.2, 1.7 })]
    [InlineData(2, new[] { 1.5, 1.0, 0.5, 0.2, 0.7 })]
    public void The_chain_runs_from_where_it_is_hit_to_both_ends(int segment, double[] bursts)
    {
        using var room = InCorridor();
        room.Worm().Pieces()[segment + 1].StartKillByMultiExplosion();
        var ends = TimeEnds(room);
        for (var i = 0; i < ends.Length; i++)
            Assert.Equal(bursts[i] - 0.2, ends[i] - ends.Min(), 0.06);
        room.Do("until Worm is gone");
    }

    [Fact]
    public void The_third_shot_is_the_last_and_the_guard_then_aims_at_each_piece()
    {
        using var room = InCorridor(Killer(InGameType.Soldier));
        var (worm, guard) = (room.Worm(), room.Get<LogicInGame>("Killer"));
        worm.OnShotBySoldier(null);
        worm.GetTail(2).OnShotBySoldier(null);
        Assert.False(worm.HasToDieBySoldier());
        worm.OnShotBySoldier(null);
        Assert.True(worm.HasToDieBySoldier());

        worm.KillByMultiExplosion(guard.GetPath(), guard);
        foreach (var piece in worm.Pieces())
        {
            room.Until(() => guard.GetCurrentState().mainState == LogicSoldier.LogicSoldierState.ContinueVermisKillShot, "he shoots");
            Assert.Same(piece, worm.GetCurrentMultiExplosion());
            guard.SetNewState(default);
        }
    }

    [Theory]
    [InlineData(-1, new[] { 1, 2, 3, 4 })]
    [InlineData(1, new[] { 2, 1, 0 })]
    [InlineData(3, new[] { 4, 3, 2, 1, 0 })]
    public void A_sniffer_is_led_along_the_body(int segment, int[] over)
    {
        using var room = InCorridor(Killer(InGameType.Ultor));
        var (worm, sniffer) = (room.Worm(), room.Get<LogicInGame>("Killer"));
        if (segment < 0)
            worm.KillByMultiExplosion(sniffer.GetPath(), sniffer);
        else
            worm.GetTail(segment).KillByMultiExplosion(sniffer.GetPath(), sniffer);
        Assert.Equal(over.Select(i => worm.Pieces()[i].GetCurrentTile()), sniffer.GetPath()!.GetTilesPath());
    }

    [Fact]
    public void Ten_bites_kill_it_unless_it_gets_away_in_between()
    {
        using var room = InCorridor(Killer(InGameType.Furax) + Door("8,3"));
        var (worm, hunter) = (room.Worm(), room.Get<LogicInGame>("Killer"));
        bool[] Bite(int times) => [.. Enumerable.Range(0, times).Select(_ => worm.GetTail(3).TakeFuraxAttack(hunter, null))];
        room.Do("until Worm is stuck");
        Assert.DoesNotContain(true, Bite(9));
        room.Do("press Door; until not Worm is stuck");
        Assert.Equal(9, Array.IndexOf(Bite(10), true));
        room.Do("until Worm is gone");
    }

    [Theory]
    [InlineData("blast", 0, 0.1)]
    [InlineData("spider", 0, 0.1)]
    [InlineData("trap", 0.1, 1)]
    [InlineData("swarm", 4.9, 5.1)]
    [InlineData("fire", 0.5, 4)]
    [InlineData("set down by the void", 0.1, 1)]
    public void Other_ends_take_all_pieces_at_once_and_a_reset_brings_them_back(string end, double earliest, double latest)
    {
        using var room = InCorridor(Thrower + "<object template='Characters/Creatures/BestiolaTrap' name='Killer' tile='0,0'/>");
        var worm = room.Worm();
        var segment = worm.GetTail(1);
        switch (end)
        {
            case "blast": segment.OnBestiolaExplosion(null); break;
            case "spider": worm.Pieces().ForEach(static piece => piece.KillByAranea()); break;
            case "trap": segment.OnBestiolaTrap(room.Get<LogicBestiolaTrap>("Killer"), null); break;
            case "swarm": segment.KillByParvus(); break;
            case "fire": segment.OnInsideFlames(); break;
            default:
                worm.ForceInsideVoidState();
                segment.OnOutsideVoid();
                break;
        }
        Assert.All(TimeEnds(room), seconds => Assert.InRange(seconds, earliest, latest));
        Assert.All(worm.Pieces(), static piece => Assert.True(piece.IsDead()));
        room.AssertResetRestoresAll();
        Assert.All(worm.Pieces(), static piece => Assert.True(piece.IsShown() && !piece.IsDead()));
        room.Do("until Worm is at 12,3");
    }

    [Theory]
    [InlineData(false, "11,3")]
    [InlineData(true, "10,3")]
    public void The_final_boss_bursts_at_a_door_or_when_its_tiles_are_used_up_and_its_spare_comes(bool hasDoor, string last)
    {
        const string body = "Right Right Right Right Right Right";
        using var room = RoomStage.Build(Corridor, Intern("11,1") + (hasDoor ? Door("11,3") : "")
            + Worm("7,3", body, "mVermisDeRepuestoForMultiExplosion='Spare'", kind: "VermisBoss")
            + Worm("7,3", body, name: "Spare", kind: "VermisBoss"));
        room.Until(room.Worm().MultiExplosionStarted, "it is hit");
        room.Do($"expect Spare is gone and Worm is at {last}");
        AwaitBossRest(room);
        room.Do("expect Spare is gone for 1.9; until Worm is gone; expect not Spare is dead");
        // Without a spare of its own, that is the end.
        room.Do("until Spare is gone");
    }

    [Fact]
    public void The_final_boss_spares_what_lies_behind_its_node_and_may_be_its_own_spare()
    {
        const string fields = "mVermisDeRepuestoForMultiExplosion='Worm' mMaxVermisTailsToKillOnMultiExplosionNode='Hole'";
        using var room = RoomStage.Build(Corridor, Intern("11,1") + "<object template='Utils/Node' name='Hole' tile='7,3'/>"
            + Worm("6,3", "Right Right Right Right Right", fields, kind: "VermisBoss"));
        AwaitBossRest(room);
        Assert.Equal([false, false, false, true, true, true], room.Worm().Pieces().Select(WormRoom.IsShown));
        room.Do("until Worm is at 7,3 and not Worm is dead");
        Assert.All(room.Worm().Pieces(), static piece => Assert.True(piece.IsShown()));
    }
}
