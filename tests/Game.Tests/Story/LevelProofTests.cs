using System.Numerics;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>What every level of the story must stand, beyond its ways as they are written.</summary>
public sealed class LevelProofTests : IDisposable
{
    /// <summary>They teach walking and pressing, or are a rest.</summary>
    private static readonly string[] sNoPuzzles = ["NivellAigua7Simple", "NivellNegre3", "NivellCafe", "NivellRun1"];

    private readonly ShippedGame mGame = new();

    public static TheoryData<string> Levels => [.. Campaign.Levels];

    public static TheoryData<string> Puzzles => [.. Campaign.Levels.Except(sNoPuzzles)];

    public static TheoryData<string, string> Variations()
    {
        var rows = new TheoryData<string, string>();
        foreach (var level in Campaign.Levels)
        {
            foreach (var variation in Variation.Others)
                rows.Add(level, variation.Name);
        }
        return rows;
    }

    public static TheoryData<string, bool> FirstViews()
    {
        var rows = new TheoryData<string, bool>();
        foreach (var level in Campaign.Levels)
        {
            rows.Add(level, false);
            if (Resources.ReadText($"scenes/{level}.xml")!.Contains("HardLevelLUA"))
                rows.Add(level, true);
        }
        return rows;
    }

    public void Dispose() => mGame.Dispose();

    [Theory]
    [MemberData(nameof(Variations))]
    public void The_winning_way_wins_for_everybody(string level, string variation) =>
        Variation.Others.Single(other => other.Name == variation).Play(Campaign.WayOf(level, "win"));

    [Theory]
    [MemberData(nameof(Levels))]
    public void It_also_wins_for_him_who_skips_the_opening(string level)
    {
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level);
        stage.Until(static () => LuaModule.GetInstance().IsDialogActive(), "the opening");
        ScreenWords.Next(stage);
        ScreenWords.Skip(stage);
        new Performance(stage).Play(Campaign.WayOf(level, "win"));
    }

    // A script that takes the controls too early leaves the view beside the room.
    [Theory]
    [MemberData(nameof(FirstViews))]
    public void The_view_is_in_its_place_before_his_first_step(string level, bool isHard)
    {
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level, isHard);
        if (isHard)
        {
            var performance = new Performance(stage);
            foreach (var line in Campaign.WayOf(level, "C").Lines.Skip(1).TakeWhile(_ => !stage.HasRestarted))
                performance.Play(line);
        }
        stage.Play.Play(1);
        stage.AwaitControl();
        stage.Play.Play(1.5f);
        var (start, view) = (Stage.Intern.GetCurrentTile(), HudManager.GetInstance().GetHudCenter());
        foreach (var key in new[] { Key.Left, Key.Right, Key.Up, Key.Down }.TakeWhile(_ => Stage.Intern.GetCurrentTile() == start))
        {
            Input.PressKey(key);
            stage.Play.Play(0.25f);
            Input.ReleaseKey(key);
            stage.Play.Play(1);
        }
        Assert.InRange(Vector2.Distance(view, HudManager.GetInstance().GetHudCenter()), 0, 1.1f * TileMapElement.TileSize);
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Direction_keys_lead_wherever_a_tap_does(string level)
    {
        Variation.AsWritten.NewStage().Open(level);
        var byTap = WithinReach(static tile => tile.IsWalkable() && tile.mSpecialTileOptions != SpecialTileOptions.Spikes);
        var byKeys = WithinReach(static tile =>
            Stage.Intern.IsWalkableTileConditionsArrows(tile) || TileZonesController.GetInstance().IsDoorTile(tile));
        Assert.Equal([], byTap.Where(static tile => tile.mIsClickable).Except(byKeys).Select(static tile => tile.Print()));
    }

    // Left alone, it takes nearly a minute.
    [Fact]
    public void The_secret_ending_can_be_skipped()
    {
        var stage = Variation.AsWritten.NewStage();
        Review.Replace("scripts/NivellRun2-Ending_LUA.txt", "IsPercentageDone(100)", "IsPercentageDone(0)");
        new Performance(stage).Open(Campaign.WayOf(Campaign.Levels[^1], "win"));
        stage.Until(static () => Stage.Game.GameEventHappened("Council"), "the secret ending", Stage.LongestScene);
        var start = Time.SinceStart;
        while (!LuaModule.GetInstance().HasFinishedCutscene("NivellRun2-Council_LUA"))
        {
            ScreenWords.Next(stage);
            stage.Play.Play(0.5f);
        }
        Assert.InRange(Time.SinceStart - start, 0.5f, 15);
    }

    [Theory]
    [MemberData(nameof(Puzzles))]
    public void Pressing_everything_wins_only_where_the_proof_says_so(string level) =>
        Assert.Equal(Proof.Load(level)!.LazyWins, new LazyPlayer(Variation.AsWritten.NewStage()).Wins(level));

    [Fact]
    public void The_lazy_player_does_find_an_exit_behind_one_door()
    {
        Review.Supply(Review.Three);
        Resources.Supply($"scenes/{Review.Room}.xml", """
            <scene>
              <object template="Roots/Level"/>
              <tilemap>
                #########
                #...#...#
                #.......#
                #...#...#
                #########
              </tilemap>
              <object template="Characters/Vavove" name="Vavove" tile="2,2"/>
              <object template="Devices/Door" tile="4,2"><LogicDoor InitialOrientation="Right"/></object>
              <object template="Triggers/LevelExit" tile="6,2"/>
            </scene>
            """);
        Assert.True(new LazyPlayer(Variation.AsWritten.NewStage()).Wins(Review.Room));
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void The_proof_wins_loses_and_earns_every_achievement(string level)
    {
        Variation.AsWritten.NewStage().Open(level);
        AssertSays("win", "until he leaves");
        if (level != Campaign.Levels[0])
            Campaign.WayOf(level, "wrong");
        var achievements = Review.Module.GetLevelLogrosIDs(level);
        Assert.Contains("A", achievements);
        achievements.ForEach(id => AssertSays(id, $"until achievement {id} is saved"));

        void AssertSays(string way, string words) =>
            Assert.Contains(Campaign.WayOf(level, way).Lines, line => line.Text.StartsWith(words, StringComparison.Ordinal));
    }

    private static HashSet<Tile> WithinReach(Func<Tile, bool> canEnter)
    {
        var reached = new HashSet<Tile>();
        var next = new Queue<Tile>([Stage.Intern.GetCurrentTile()!]);
        while (next.TryDequeue(out var tile))
        {
            foreach (var side in (ReadOnlySpan<Orientation8>)[Orientation8.Left, Orientation8.Right, Orientation8.Up, Orientation8.Down])
            {
                if (TilemapModule.GetInstance().GetTile(tile, side) is { } near && canEnter(near) && reached.Add(near))
                    next.Enqueue(near);
            }
        }
        return reached;
    }
}
