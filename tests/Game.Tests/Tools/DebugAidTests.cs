using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class DebugAidTests
{
    [Fact]
    public void The_console_shows_the_last_five_lines_and_loses_the_oldest_every_two_seconds()
    {
        using var room = RoomStage.Play("rooms/DebugAids");
        room.Manager.ActivateDebugMode();
        room.Wait(1.5f);
        for (var i = 1; i <= 6; i++)
            DebugConsole.GetInstance().DebugLog($"line {i}");
        room.Wait(1.9f);
        Assert.Equal("65432", Shown());
        room.Wait(2.2f);
        Assert.Equal("654", Shown());

        string Shown() => string.Concat(room.Frames.Visible.OfType<TextMesh>().Where(line => line.Text.StartsWith("line"))
            .OrderByDescending(line => line.Transform.Position.Y).Select(line => line.Text[^1]));
    }

    [Fact]
    public void The_figures_are_those_of_the_game_and_the_overlay_goes_with_debug_mode()
    {
        using var room = RoomStage.Play("rooms/DebugAids");
        Assert.DoesNotContain("60", room.Frames.Texts);
        room.Manager.Debugging.DebuggingGeneral.ShowFPS = true;
        room.Reset();
        room.Wait(2);
        Assert.Contains("60", room.Frames.Texts);
        Assert.Contains(room.Frames.Texts, text => text.Contains("FPS: 60.00 - Avg: 60.00 - Avg ms  : 016.6667\nTotalMem : "));
        Assert.Contains(room.Frames.Texts, text => text.StartsWith("Current Level: ") && text.EndsWith("Large  width inches: 12.8"));

        room.Manager.ActivateDebugMode();
        room.Manager.DeactivateDebugMode();
        room.Wait(0.2f);
        Assert.DoesNotContain(room.Frames.Texts, text => text.StartsWith("Resolution"));
    }

    [Fact]
    public void The_texture_changer_goes_round_its_textures_and_passes_over_gaps()
    {
        using var room = RoomStage.Play("rooms/DebugAids");
        var changer = room.Get<HudTileMapTextureChanger>("HudTileMapTextureChanger");
        var (first, second) = (changer.mTilemapTextures[0], changer.mTilemapTextures[1]);
        changer.mTilemapTextures = [first, null, second];
        var floor = World.Find("group_0_0")!.GetComponent<MeshRenderer>()!.SharedMaterial!;
        foreach (var next in new[] { second, first, second })
        {
            room.Frames.Tap(changer.Owner);
            room.Wait(0.5f);
            Assert.Same(next, floor.MainTexture);
            Assert.Contains("Tilemap Texture: " + next!.Name, room.Frames.Texts);
        }
        changer.mTilemapTextures = [];
        changer.SetTileMapTexture(0);
        Assert.Same(second, floor.MainTexture);
    }

    [Fact]
    public void The_profiler_is_silent_until_it_is_switched_on_and_starts_anew_after_a_report()
    {
        using var game = new ShippedGame();
        var play = new Rehearsal();
        play.Load("Menu");
        play.Step(1100);
        Assert.DoesNotContain(game.Lines, line => line.Contains("Profiler"));

        var profiler = PerformanceProfiler.GetInstance()!;
        (profiler.activateProfiler, profiler.resetTimeEachPrint, profiler.numberOfFramesBetweenPrints) = (true, true, 60);
        profiler.ResetAllCounters();
        profiler.EndSection("never started");
        profiler.StartSection("half");
        play.Step(30);
        profiler.EndSection("half");
        play.Step(90);
        var shares = game.Lines.Where(line => line.Contains(" %  ")).Select(line => line.Split(" - ")[1].Split(' ')[0]);
        Assert.Equal([50, 0], shares.Select(share => (int)Math.Round(System.Xml.XmlConvert.ToDouble(share))));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_cheat_is_there_only_for_cheaters_and_leads_to_a_level_that_exists(bool mayCheat)
    {
        using var game = new ShippedGame();
        var play = new Rehearsal();
        play.Load("Menu");
        play.Play(3);
        play.Tap(World.Find("ButtonOptions")!);
        play.Play(1);
        var manager = GameManager.GetInstance();
        manager.Debugging.DebuggingGeneral.AllowCheats = mayCheat;
        play.Step(2);
        Assert.Equal(mayCheat, play.Texts.Contains("Unlock all levels"));

        var before = manager.GetLastLevelPlayed();
        play.TapWorld(World.Find("ButtonUnlockAllLevels")!.Transform.Position);
        play.Play(1);
        Assert.Equal(mayCheat ? GameState.SelectLevel : GameState.Options, manager.GetCurrentGameState());
        Assert.Equal(mayCheat, manager.GetLastLevelPlayed() != before);
        Assert.True(!mayCheat || Scenes.Exists(manager.GetLastLevelPlayed()));
    }
}
