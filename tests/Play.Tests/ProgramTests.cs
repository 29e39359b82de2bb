using System.Diagnostics;

namespace NightShift.Play.Tests;

/// <summary>The program as a player starts it, told what to do by its command line.</summary>
public class ProgramTests
{
    [Theory]
    [InlineData("rooms/Showcase", "until Night Shift; tap Crate; show", 0, "ok tap Crate")]
    [InlineData("rooms/Showcase", "tap Nobody", 1, "failed tap Nobody: there is no such object")]
    [InlineData("rooms/Nowhere", "", 2, "There is no scene 'rooms/Nowhere'.")]
    public async Task It_plays_by_itself_and_says_how_it_went(string scene, string commands, int code, string answer)
    {
        var program = Path.Combine(AppContext.BaseDirectory, "NightShiftIntern.dll");
        var start = new ProcessStartInfo("dotnet", [program, "--scene", scene, "--do", commands + "; quit"])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        using var game = Process.Start(start)!;
        var errors = game.StandardError.ReadToEndAsync();
        var output = await game.StandardOutput.ReadToEndAsync() + await errors;
        await game.WaitForExitAsync();
        Assert.Contains(answer, output);
        Assert.Equal(code, game.ExitCode);
    }
}
