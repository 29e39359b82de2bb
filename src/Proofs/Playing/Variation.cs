using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What differs from one player to the next, and must not decide whether a level is won.</summary>
public sealed record Variation(string Name, int Seed = 1, int Width = 1280, int Height = 720, float Lateness = 0,
    bool IsCompleted = false, bool IsRestarted = false, Pace? Pace = null)
{
    public static readonly Variation AsWritten = new("as written");

    public static readonly IReadOnlyList<Variation> Others =
    [
        new("seed 2", Seed: 2),
        new("seed 3", Seed: 3),
        new("seed 4", Seed: 4),
        new("4:3", Width: 960),
        // On a screen of under eleven inches all cameras are closer, and the title bar of a maximised window takes some height.
        new("small", Width: 1024, Height: 523),
        new("completed", IsCompleted: true),
        new("late", Lateness: 0.5f),
        new("restarted", IsRestarted: true),
        new("slow", Pace: Pace.Slow),
        new("hitches", Pace: Pace.Hitches),
    ];

    /// <summary>A fresh game without a window.</summary>
    public Stage NewStage() => new(new Rehearsal(Seed, Width, Height, Pace));

    public void Play(Way way)
    {
        var stage = NewStage();
        stage.Open(way.Scene, IsCompleted || way.IsFromCompleted);
        if (IsRestarted)
            Restart(stage);
        new Performance(stage) { Lateness = Lateness }.Play(way);
    }

    /// <summary>By the pause menu, as soon as there is something to see.</summary>
    private static void Restart(Stage stage)
    {
        foreach (var name in (ReadOnlySpan<string>)["HudPause", "HudPauseButtonRestart", "ButtonAccept"])
        {
            var button = HudManager.GetInstance().GetHudElement(name)!;
            stage.Until(button.CanClick, name);
            stage.Play.Play(0.2f);
            stage.Hand.Tap(button);
        }
        stage.Until(() => stage.HasRestarted && Stage.IsSettled, "the restart");
        stage.Until(static () => LuaModule.GetInstance().IsDialogActive(), "the opening again");
    }
}
