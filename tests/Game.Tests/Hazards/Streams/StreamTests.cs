using NightShift.Engine;
using NightShift.Proofs;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

public sealed class StreamTests
{
    /// <summary>Below each course: a cell for the intern, with the gate that makes this a level with water.</summary>
    private const string Cell = "/#########/#~#######/#########";

    /// <param name="row">In which the stream starts, at the left.</param>
    /// <param name="path">The way out of each tile, and a T where it forks.</param>
    [Theory]
    [InlineData("#~~~~####", 3, "RRRR")]
    [InlineData("#~~!~####", 3, "RRRR")]
    [InlineData("###~#####/###~#####/#~~~#####", 3, "RRUUU")]
    [InlineData("###~#####/#~~~#####/###~#####", 4, "RRRT")]
    [InlineData("#~~~#####/#~~~#####/#~~~#####", 4, "RRR")]
    [InlineData("##~~~####/##~#~####/#~~~~####", 3, "RRRUULLDD")]
    [InlineData("#~~~~~~~~", 3, "RRRRRRR")]
    [InlineData("#~#######", 3, "R")]
    [InlineData("#########", 3, "")]
    public void It_runs_straight_turns_with_a_corridor_forks_at_a_T_and_always_ends(string rows, int row, string path)
    {
        using var room = Course(rows);
        var stream = Shoot(room, 1, row, Orientation8.Right);
        room.Until(() => stream.GetCurrentState().mainState > LogicWaterTongue.LogicWaterTongueState.Start, "it flows");
        Assert.Equal(path, string.Concat(stream.TilesPath.Select(static entry => $"{entry.orientation}"[..1] + (entry.fork ? "T" : ""))));
        AssertAllEnd(room);
    }

    [Fact]
    public void Two_that_meet_both_end_where_they_are()
    {
        using var room = Course("#~~~~~~~#");
        var (left, right) = (Shoot(room, 1, 3, Orientation8.Right), Shoot(room, 7, 3, Orientation8.Left));
        room.Until(() => room.Tile(4, 3).HaveWaterTongue(), "they meet");
        room.Until(() => left.HasEnded() && right.HasEnded(), "both end", 0.2f);
        AssertAllEnd(room);
    }

    [Fact]
    public void A_door_that_opens_ahead_lets_it_go_on_and_is_free_again_afterwards()
    {
        using var room = Course("#~~~~~~~#", Door("6,3"));
        var stream = Shoot(room, 1, 3, Orientation8.Right);
        room.Until(() => stream.TilesPath.Count == 5, "it heads for the door");
        room.Signal("Door", true);
        room.Until(() => room.Tile(7, 3).HaveWaterTongue(), "it is through", 2);
        AssertAllEnd(room);
        room.Signal("Door", false);
        room.Do("until Door is shut within 2");
    }

    [Fact]
    public void A_part_that_ends_leaves_a_newer_one_on_its_tile()
    {
        using var room = Course("#~~~~~~~#");
        var tile = room.Tile(3, 3);
        var (older, newer) = (Lay(), Lay());
        older.Disable();
        Assert.Same(newer, LogicWaterTonguePart.sWaterTonguePartInstances.At(tile));
        Assert.True(tile.HaveWaterTongue());

        LogicWaterTonguePart Lay() => LogicWaterTonguePart.CreateNewWaterTonguePart(room.PlaceOf(3, 3), Orientation8.Up, false, tile)!;
    }

    [Fact]
    public void At_a_fork_chance_decides_and_he_lands_at_the_end_of_either_arm()
    {
        using var room = RoomStage.Play("rooms/Stream");
        var landings = new HashSet<string>();
        for (var ride = 0; ride < 8; ride++)
        {
            room.Signal("Gate", true);
            room.Do("until he is swept along; until not he is swept along; wait 1.5");
            room.Do("expect he is in state Idle");
            landings.Add(room.Intern.GetCurrentTile()!.Print());
            room.Reset();
        }
        Assert.Equal([room.Tile(10, 1).Print(), room.Tile(10, 7).Print()], landings.Order());
    }

    [Theory]
    [InlineData("Ro", true)]
    [InlineData("Fire", false)]
    public void It_carries_some_and_not_others(string character, bool isCarried)
    {
        using var room = Course("#~~~~~~~#", $"<object template='Characters/{character}' name='Other' tile='3,3'/>");
        Shoot(room, 1, 3, Orientation8.Right);
        AssertAllEnd(room);
        room.Wait(1);
        var other = room.Get<LogicFire>("Other");
        Assert.Equal(isCarried ? 7 : 3, other.GetCurrentTile()!.mPosX);
        Assert.False(other.IsInsideWaterTongue());
    }

    [Theory]
    [InlineData("Sagitta", true, true)]
    [InlineData("Spore", true, true)]
    [InlineData("Furax", true, true)]
    [InlineData("BlackFurax", true, true)]
    [InlineData("Ultor", true, false)]
    [InlineData("Bestiola", false, false)]
    [InlineData("Soldier", false, false)]
    public void A_creature_that_it_catches_is_let_go_again(string kind, bool isCaught, bool isCarried)
    {
        var round = kind == "Spore" ? "<LogicSpore mPatrolNodes='Post'/>" : "";
        using var room = Course("#~~~~~~~#", "<object template='Utils/Node' name='Post' tile='3,3'/>" +
            $"<object template='Characters/Creatures/{kind}' name='Other' tile='3,3'>{round}</object>");
        var other = room.Get<LogicInGame>("Other");
        Shoot(room, 1, 3, Orientation8.Right);
        room.Until(() => room.Tile(6, 3).HaveWaterTongue(), "it has passed", 2);
        Assert.Equal(isCaught, other.IsInsideWaterTongue());
        if (isCarried)
            room.Until(() => other.GetCurrentTile() == room.Tile(7, 3), "it has been carried to the wall", 1);
        else
            room.Do("expect not Other is at 7,3 for 0.5");
        AssertAllEnd(room);
        room.Wait(3);
        Assert.False(other.IsInsideWaterTongue() || other.IsDead());
        Assert.DoesNotContain("Tongue", Report.StateOf(other));
    }

    [Fact]
    public void It_puts_out_the_flames_in_its_way_and_carries_him_through_unburnt()
    {
        using var room = RoomStage.Build(
            "#########\n#~~~~~~~#\n#########",
            Intern("2,1") + Gate("0,1", "Right") + "<object template='Hazards/FlameThrower' tile='8,0'/>");
        room.Do("until he has control");
        LogicFlame.CreateNewStandAloneFlame(room.PlaceOf(5, 1), 999);
        room.Do("until 5,1 burns");
        room.Signal("Gate", true);
        room.Do("until a stream runs over 6,1; expect not 5,1 burns; until he wades; expect he is at 7,1 and he is in state Idle");
    }

    private static RoomStage Course(string rows, string objects = "")
    {
        var room = RoomStage.Build($"#########/{rows}{Cell}".Replace('/', '\n'), Intern("1,1") + Gate("1,2") + objects);
        room.Do("until he has control");
        return room;
    }

    private static LogicWaterTongue Shoot(RoomStage room, int column, int row, Orientation8 way) =>
        LogicWaterTongue.CreateNewWaterTongue(room.PlaceOf(column, row), way, true, room.Tile(column, row), true)!;

    private static void AssertAllEnd(RoomStage room)
    {
        room.Until(() => World.FindAll<LogicWaterTongue>().Count + World.FindAll<LogicWaterTongueJet>().Count == 0, "all has run dry", 5);
        Assert.Equal(0, WaterExpandSynchronizerModule.GetInstance().GetActiveTongues());
        Assert.Empty(LogicWaterTonguePart.sWaterTonguePartInstances);
        Assert.Empty(LogicWaterTongueJet.sWaterTongueJetInstances);
    }
}
