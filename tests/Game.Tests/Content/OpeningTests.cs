using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The scene that opens the first level leaves nothing behind, wherever the player skips it.</summary>
public sealed partial class OpeningTests : IDisposable
{
    private const string Level = "NivellAigua7Simple";
    private const string Script = $"{Level}-Intro_LUA";
    private const string Steps = "OpeningSteps";

    private readonly ShippedGame mGame = new();
    private readonly int mLines;

    /// <summary>The same scene with shorter pauses, and a frame after each line: so a press can come anywhere. It plays every time.</summary>
    public OpeningTests()
    {
        var path = $"scripts/{Script}.txt";
        var lines = TextFile.Load(path)!.Text.Split('\n')
            .Where(static line => line.Length > 0 && !line.StartsWith("//") && !line.Contains("EventHappened")).ToList();
        mLines = lines.Count(IsStep);
        var stepped = lines.SelectMany(static line =>
            IsStep(line) ? [Pause().Replace(line, "(0.4)"), $"Count(\"{Steps}\")", "WaitOneFrame()"] : new[] { line });
        Resources.Get(path, _ => new TextFile(path, string.Join('\n', stepped)));
    }

    public void Dispose() => mGame.Dispose();

    private static bool IsStep(string line) => !line.StartsWith("--") && !line.StartsWith("End()");

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Skipped_at_any_line_it_leaves_the_game_as_if_it_had_ended_by_itself(bool onlyOnce)
    {
        TestGame.Start(Level);
        var expected = Play(int.MaxValue, onlyOnce);
        Assert.Contains("control True", expected);
        for (var line = 1; line <= mLines; line++)
            Assert.Equal($"{line}: {expected}", $"{line}: {Play(line, onlyOnce)}");
    }

    /// <summary>From that line on the player presses the skip button, once or all the time. Tells how the game stands afterwards.</summary>
    private static string Play(int skippedFrom, bool onlyOnce)
    {
        var scripts = LuaModule.GetInstance();
        var debugging = GameManager.GetInstance().Debugging.DebuggingGeneral;
        if (!scripts.IsActiveCutscene(Script))
            scripts.StartLUA(Script);
        TestGame.Run(2);
        TestGame.RunUntil(() => scripts.GetCount(Steps) >= skippedFrom || scripts.HasFinishedCutscene(Script));
        debugging.AutoSkipCutscenes = true;
        if (onlyOnce)
        {
            TestGame.Run(1);
            debugging.AutoSkipCutscenes = false;
        }
        TestGame.RunUntil(() => scripts.HasFinishedCutscene(Script));
        debugging.AutoSkipCutscenes = false;
        TestGame.RunSeconds(3);
        return Describe();
    }

    private static string Describe()
    {
        var game = GameManager.GetInstance();
        var (hud, camera) = (HudManager.GetInstance(), CameraManager.GetInstance());
        var place = camera.mCamera.Transform.Position - game.mVavove!.GetPosition();
        return string.Join(", ",
            $"control {game.mCanControlMainPlayer}",
            $"HUD disabled {hud.mHudDisabled}",
            $"paused {game.IsGamePaused()}",
            $"camera {place.X:F0} {place.Y:F0} zoom {camera.GetCameraZoom():F3} following {camera.IsFollowingTarget()}",
            $"song {World.FindAll<AudioComponentSong>().Single(static song => song.IsPlaying()).Name}",
            $"sounds at {SoundStage.Fx("FxCall").GetAudioSource()!.Volume:F2}",
            $"intern {game.mVavove.GetCurrentState()}",
            string.Join(' ', hud.GetActivatedHudElementsList().Select(static element => element.Name).Order()));
    }

    [GeneratedRegex(@"(?<=Wait\w+)\([\d.]+\)")]
    private static partial Regex Pause();
}
