using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class PathfindingTests : WalkingFixture
{
    private static readonly string[] sRing =
    [
        "#########",
        "#.......#",
        "#.#####.#",
        "#.......#",
        "#########",
    ];

    private static string TilesOf(KM_Path path) => string.Join(" ", path.mTilesPath.Select(t => $"{t.mPosX},{t.mPosY}"));

    private static void FinishSearches()
    {
        for (var frames = 0; frames < 20; frames++)
            Search.UpdatePathfinding(0.01f);
    }

    [Theory]
    [InlineData(1f / 30)]
    [InlineData(1f / 60)]
    [InlineData(1f / 144)]
    public void A_walker_goes_round_corners_on_centre_lines_and_stops_on_the_tile(float frame)
    {
        Draw(
            "#########",
            "#...#...#",
            "#.#.#.#.#",
            "#.#...#.#",
            "#########");
        var walker = PlaceWalker(1, 1);
        walker.SearchPathfind(TileAt(7, 1));
        var tiles = new List<Tile?>();
        var last = walker.GetPosition();
        var (wasWalking, hasTurned, lastDirection) = (false, false, Vector2.Zero);
        Run(10, () =>
        {
            var position = walker.GetPosition();
            var center = Grid.GetTile(position.ToVector2())!.GetTileCenterWorldPosition();
            var aside = MathF.Min(MathF.Abs(position.X - center.X), MathF.Abs(position.Y - center.Y));
            Assert.True(aside < 0.01f, $"off the line at {position}");
            var step = Vector3.Abs(position - last);
            var isWalking = walker.HasPathfind();
            // The step after a corner is a single unit long.
            if (wasWalking && isWalking)
                Assert.Equal(hasTurned ? 1 : 400 * frame, step.X + step.Y, 0.01f);
            var direction = walker.GetPath()!.GetLastdirection();
            hasTurned = wasWalking && direction != lastDirection;
            lastDirection = direction;
            (wasWalking, last) = (isWalking, position);
            if (tiles.LastOrDefault() != walker.GetCurrentTile())
                tiles.Add(walker.GetCurrentTile());
        }, frame);
        Assert.True(walker.HasFinishedPathfind());
        Assert.Equal(TileAt(7, 1), walker.GetCurrentTile());
        Assert.Equal(15, tiles.Count);
        Assert.True(Vector2.Distance(CenterOf(7, 1).ToVector2(), walker.GetPosition().ToVector2()) < 400 * frame + 1);
        Assert.Equal(walker.GetPosition().ToVector2(), walker.GetPhysicsParentTransform().Position.ToVector2());
    }

    // An open hall has many ways of one length, and the search finds now this one, now that. The second goal is out of reach.
    [Theory]
    [InlineData(18, 12, 18, 12)]
    [InlineData(18, 14, 17, 12)]
    public void A_walker_does_not_turn_round_on_its_way(int column, int row, int lastColumn, int lastRow)
    {
        var wall = new string('#', 20);
        var cell = $"#{new string('#', 17)}.#";
        Draw([wall, cell, wall, .. Enumerable.Repeat($"#{new string('.', 18)}#", 12), wall]);
        var walker = PlaceWalker(1, 1);
        walker.SearchPathfind(TileAt(column, row));
        var left = float.MaxValue;
        Run(14, () =>
        {
            var way = Vector3.Abs(CenterOf(lastColumn, lastRow) - walker.GetPosition());
            Assert.InRange(way.X + way.Y, 0, left + 1);
            left = way.X + way.Y;
        });
        Assert.Equal(TileAt(lastColumn, lastRow), walker.GetCurrentTile());
    }

    // Both ways round are of one length.
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void It_turns_round_when_its_way_is_cut_off_or_a_shorter_one_opens(bool isCut)
    {
        Draw(sRing);
        var walker = PlaceWalker(1, 2);
        var path = walker.GetPath()!;
        path.ExcludeTile(isCut ? TileAt(7, 3) : TileAt(1, 1));
        walker.SearchPathfind(isCut ? TileAt(7, 2) : TileAt(3, 1));
        Run(1);
        path.ResetExcludedTiles();
        if (isCut)
            path.ExcludeTile(TileAt(7, 1));
        Run(isCut ? 6 : 3.5f);
        Assert.Equal(path.mEndTile, walker.GetCurrentTile());
    }

    [Fact]
    public void Carried_off_its_way_it_finds_another()
    {
        Draw(sRing);
        var walker = PlaceWalker(1, 1);
        walker.SearchPathfind(TileAt(7, 1));
        Run(0.8f);
        walker.MoveToPosition(TileAt(3, 3), true, true);
        Run(6);
        Assert.Equal(TileAt(7, 1), walker.GetCurrentTile());
    }

    /// <summary>As fast as a stream carries, and faster. The frames tremble, so that each bend is met anew.</summary>
    [Theory]
    [InlineData(1200, 0.02f, 0.04f)]
    [InlineData(1200, 0.002f, 0.1f)]
    [InlineData(2000, 0.002f, 0.1f)]
    [InlineData(1600, 0.1f, 0.1f)]
    public void However_fast_it_goes_it_leaves_no_bend(float speed, float shortest, float longest)
    {
        Draw(
            "############",
            "#..#...##..#",
            "##.#.#.#..##",
            "##.#.#...###",
            "#..#.###.###",
            "#.##.#...#.#",
            "#....#.###.#",
            "######.....#",
            "############");
        var chance = new Random(1);
        for (var round = 0; round < 20; round++)
        {
            var walker = PlaceWalker(1, 7, $"Walker{round}");
            walker.GetPhysicsMovableGuided()!.SetSpeed(speed);
            walker.SearchPathfind(TileAt(10, 3));
            for (var time = 0f; time < 8 && !walker.HasFinishedPathfind(); time += Time.Delta)
            {
                GameLoop.RunFrame(shortest + chance.NextSingle() * (longest - shortest));
                Assert.True(Grid.GetTile(walker.GetPosition().ToVector2())!.IsWalkable(), $"in the wall at {walker.GetPosition() / Tile} in round {round}");
            }
            Assert.Equal(TileAt(10, 3), walker.GetCurrentTile());
            walker.Owner.Destroy();
        }
    }

    [Fact]
    public void A_target_out_of_reach_gives_the_nearest_tile_on_the_way_and_is_tried_again()
    {
        Draw(
            "########",
            "#...#..#",
            "#...#..#",
            "########");
        var walker = PlaceWalker(1, 1);
        var path = walker.GetPath()!;
        walker.SearchPathfind(TileAt(6, 1));
        Run(3);
        Assert.True(path.IsIntermediatePosition());
        Assert.Equal(TileAt(3, 1), walker.GetCurrentTile());
        Assert.True(path.GetSameUnreachablePathCounter() > 0);

        // A tap on a wall changes nothing.
        path.FindPathfind(CenterOf(4, 1));
        Assert.Equal(TileAt(6, 1), path.mEndTile);
    }

    [Fact]
    public void Colliders_excluded_tiles_and_a_longest_way_shape_the_search()
    {
        Draw(
            "#######",
            "#.....#",
            "#.....#",
            "#.....#",
            "#######");
        var walker = PlaceWalker(1, 2);
        var path = new KM_Path(walker);
        path.FindPathfind(TileAt(5, 2));
        FinishSearches();
        Assert.Equal("2,2 3,2 4,2 5,2", TilesOf(path));

        PlaceWall(3, 2);
        Manager.mTilesOccupied[TileAt(3, 2)] = 1;
        path.ExcludeTile(TileAt(3, 1));
        path.FindPathfind(TileAt(5, 2));
        FinishSearches();
        Assert.Equal(6, path.mTilesPath.Count);
        Assert.Contains(TileAt(3, 3), path.mTilesPath);
        Assert.Equal(Layers.Find("Character"), walker.GetPhysicsComponent()!.GetCurrentLayer());

        path.SetMaxTileLength(3);
        path.FindPathfind(TileAt(5, 2));
        FinishSearches();
        Assert.False(path.HasPathfind());
        Assert.False(path.IsSearchingPathfind());
    }

    [Fact]
    public void New_searches_go_by_priority_and_replans_wait_for_their_turn()
    {
        Draw("#######", "#.....#", "#######");
        var walker = PlaceWalker(1, 1);
        var paths = Enumerable.Range(0, 3).Select(i => new KM_Path(walker) { mPriority = i == 2 ? 5 : 0 }).ToArray();
        foreach (var path in paths)
            path.FindPathfind(TileAt(5, 1));
        Manager.mMaxPathFindingUpdateTime = 1e-9f;
        Manager.mMinimumPathsToUpdatePerFrame = 0;
        var order = new List<int>();
        for (var frame = 0; frame < 6; frame++)
        {
            Search.UpdatePathfinding(0.01f);
            order.AddRange(Enumerable.Range(0, 3).Where(i => paths[i].HasPathfind() && !order.Contains(i)));
        }
        Assert.Equal([2, 0, 1], order);

        Manager.mMaxPathFindingUpdateTime = 1;
        paths[0].UpdatePathfind(false);
        Search.UpdatePathfinding(0.3f);
        Assert.True(paths[0].IsSearchingPathfind() && paths[0].HasPathfind());
        Search.UpdatePathfinding(0.3f);
        Assert.False(paths[0].IsSearchingPathfind());
    }

    [Fact]
    public void A_follower_stops_near_its_target_and_sets_off_again_when_left_behind()
    {
        Draw("############", "#..........#", "############");
        var target = PlaceWalker(5, 1, "Target");
        var walker = PlaceWalker(1, 1);
        walker.SearchPathfind(target, true);
        Run(3);
        float Gap() => Vector3.Distance(walker.GetPosition(), target.GetPosition());
        Assert.InRange(Gap(), 90, 170);

        target.MoveToPosition(TileAt(10, 1), true, true);
        Run(4);
        Assert.InRange(Gap(), 90, 170);
    }

    // At first it has no way yet.
    [Theory]
    [InlineData(0, 1)]
    [InlineData(0.5f, 3)]
    public void Told_to_stop_it_ends_its_walk_on_the_next_tile(float seconds, int column)
    {
        Draw("##########", "#........#", "##########");
        var walker = PlaceWalker(1, 1);
        walker.SearchPathfind(TileAt(8, 1));
        Run(seconds);
        walker.StopAtNextTile();
        Run(2);
        Assert.True(walker.HasFinishedPathfind());
        Assert.Equal(TileAt(column, 1), walker.GetCurrentTile());
    }

    [Fact]
    public void Paths_can_be_cut_reversed_and_copied()
    {
        Draw("#######", "#.....#", "#######");
        var walker = PlaceWalker(1, 1);
        var (a, b, c, d) = (TileAt(2, 1), TileAt(3, 1), TileAt(4, 1), TileAt(5, 1));
        var path = new KM_Path(walker);
        foreach (var tile in new[] { a, b, c, a, d })
            path.AddTileAtTheEnd(tile);
        path.ForceHasPath();
        Assert.Equal(3, path.ShortenPathIfTilesAreRepeated(5));
        Assert.Equal([a, d], path.mTilesPath);

        path.mTilesPath.Clear();
        path.mTilesPath.AddRange([a, b, c]);
        path.mStartTile = TileAt(1, 1);
        path.mCurrentPathPos = 1;
        path.ReversePath();
        Assert.Equal([b, a, TileAt(1, 1)], path.mTilesPath);
        Assert.Equal(1, path.mCurrentPathPos);
        Assert.Equal(TileAt(1, 1), path.mEndTile);

        var copy = new KM_Path(walker);
        path.SetLayerMask(7);
        path.UpdatePathfind(false);
        copy.ClonePath(path);
        Assert.Equal(path.mTilesPath, copy.mTilesPath);
        Assert.Equal(7, copy.GetLayerMask());
        Assert.Equal(Search.UpdatePathFindQueueContains(path), Search.UpdatePathFindQueueContains(copy));
    }

    [Fact]
    public void A_group_walks_side_by_side_and_who_has_no_way_there_goes_alone()
    {
        Draw("#######", "#.....#", "#.....#", "#######");
        Manager.Debugging.DebuggingPathfind.Pathfind_UseSmooth = true;
        var (leader, beside, far) = (PlaceWalker(1, 1, "Leader"), PlaceWalker(1, 2, "Beside"), PlaceWalker(5, 2, "Far"));
        leader.SearchPathfind(CenterOf(3, 1), [leader, far, beside], true);
        Assert.Equal([CenterOf(3, 1).ToVector2()], leader.GetPath()!.GetSmoothPath());
        Assert.Equal([CenterOf(3, 2).ToVector2()], beside.GetPath()!.GetSmoothPath());
        Assert.Equal([leader, beside], leader.GetPath()!.GetExclusionsList());
        Assert.Equal(CenterOf(3, 1).ToVector2(), far.GetPath()!.GetDesiredEndPosition());
    }

    [Fact]
    public void Only_one_mover_reserves_a_tile()
    {
        Draw("#######", "#.....#", "#######");
        var (first, second) = (PlaceWalker(1, 1), PlaceWalker(5, 1));
        Assert.True(PrefetchSystem.TryPrefetch(TileAt(3, 1), first));
        Assert.True(PrefetchSystem.TryPrefetch(TileAt(3, 1), first));
        Assert.False(PrefetchSystem.TryPrefetch(TileAt(3, 1), second));
        Assert.True(PrefetchSystem.TryPrefetch(TileAt(2, 1), first));
        Assert.True(PrefetchSystem.TryPrefetch(TileAt(3, 1), second));
        second.Disable();
        Assert.True(PrefetchSystem.TryPrefetch(TileAt(3, 1), first));
    }
}
