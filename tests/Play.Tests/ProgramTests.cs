using System.Diagnostics;

namespace NightShift.Play.Tests;

/// <summary>The program as a player starts it, told what to do by its command line.</summary>
public class ProgramTests
{
    [Theory]
    [InlineData("rooms/Showcase", "until Night Shift; tap Crate; show", 0, "ok tap Crate")]
    [InlineData("rooms/Detour", "tap HudPause; until Start over; scene rooms/Detour; tap HudPause; until Start over", 0, "ok scene")]
    [InlineData("Menu", "scene rooms/Detour; tap ButtonOptions", 1, "failed tap ButtonOptions: there is no such object")]
    [InlineData("rooms/Detour", "scene rooms/Showcase; tap Crate", 0, "ok tap Crate")]
    [InlineData("rooms/Showcase", "tap Nobody", 1, "failed tap Nobody: there is no such object")]
    [InlineData("rooms/Nowhere", "", 2, "There is no scene 'rooms/Nowhere'.")]
    public async Task It_plays_by_itself_and_says_how_it_went(string scene, string commands, int code, string answer) =>
        await AssertAnswer(["--scene", scene, "--do", commands + "; quit"], code, answer);

    [Theory]
    [InlineData("wrong", 0, "Detour-spikes-06.png")]
    [InlineData("nowhere", 1, "rooms/Detour has no way 'nowhere'")]
    public async Task It_shows_a_proof_and_takes_its_pictures(string way, int code, string answer) => await AssertAnswer(
        ["--scene", "rooms/Detour", "--proof", way, "--hurry", "--pictures", Path.Combine(AppContext.BaseDirectory, "pictures")], code, answer);

    [Theory]
    [InlineData("--help", 0, "--scene NAME")]
    [InlineData("--fast", 2, "There is no option '--fast'.")]
    [InlineData("--data|", 2, "--data needs a value.")]
    [InlineData("--size|big", 2, "'big' is no size")]
    [InlineData("--size|99999x720", 2, "'99999x720' is no size")]
    [InlineData("--scene|Nonsense", 2, "There is no scene 'Nonsense'.")]
    [InlineData("--do|record /nowhere/a.wav; quit", 1, "failed record /nowhere/a.wav")]
    [InlineData("--after|0.1|--screenshot|/nowhere/a;b.png", 1, "failed shot /nowhere/a;b.png")]
    [InlineData("--scene|rooms/Detour|--proof|nowhere|--pictures|/dev/null/a", 1, "A picture could not be written")]
    public async Task A_mistake_gets_a_clear_line(string arguments, int code, string answer) =>
        await AssertAnswer(arguments.Split('|'), code, answer);

    [Fact]
    public async Task A_second_game_on_the_same_saves_is_refused()
    {
        var folder = Directory.CreateTempSubdirectory("night-shift-twice-").FullName;
        string[] Arguments(string commands) => ["--data", folder, "--scene", "rooms/Showcase", "--do", commands];
        using (var first = Start(Arguments("wait 60; quit")))
        {
            while (!File.Exists(Path.Combine(folder, "running")))
                await Task.Delay(50);
            await AssertAnswer(Arguments("quit"), 2, "The game is already running.");
            first.Kill();
            await first.WaitForExitAsync();
        }
        // However it ended, it no longer stands in the way.
        await AssertAnswer(Arguments("quit"), 0, "");
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public async Task Told_to_end_it_saves_as_when_its_window_is_closed()
    {
        var folder = Directory.CreateTempSubdirectory("night-shift-end-").FullName;
        using var game = Start(["--data", folder, "--scene", "Menu", "--do",
            "wait 3; tap ButtonOptions; wait 1; tap ButtonSoundOptions; wait 1; drag 778 433 900 433; wait 600"]);
        while (await game.StandardOutput.ReadLineAsync() is { } line && !line.StartsWith("ok drag"))
            Assert.DoesNotContain("failed", line);
        Process.Start("kill", ["-TERM", $"{game.Id}"]).Dispose();
        await game.WaitForExitAsync();
        Assert.Equal(0, game.ExitCode);
        Assert.Contains("<Music>1.000</Music>", File.ReadAllText(Path.Combine(folder, "Profile1.save")));
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("", "There is no screen here: DISPLAY is not set.")]
    [InlineData(":4711", "The screen ':4711' cannot be reached.")]
    public async Task A_screen_that_is_not_there_is_named(string display, string answer) =>
        await AssertAnswer(["--do", "quit"], 2, answer, display);

    private static async Task AssertAnswer(string[] arguments, int code, string answer, string? display = null)
    {
        using var game = Start(arguments, display);
        var errors = game.StandardError.ReadToEndAsync();
        var output = await game.StandardOutput.ReadToEndAsync() + await errors;
        await game.WaitForExitAsync();
        Assert.Contains(answer, output);
        Assert.Equal(code, game.ExitCode);
    }

    private static Process Start(string[] arguments, string? display = null)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "NightShiftIntern.dll");
        var start = new ProcessStartInfo("dotnet", [program, .. arguments])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        if (display is not null)
            start.Environment["DISPLAY"] = display;
        return Process.Start(start)!;
    }
}
