using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The main menu as players get it, with a table of levels made for the test.</summary>
internal sealed class MenuStage : IDisposable
{
    private readonly ShippedGame mGame = new();

    /// <summary>Levels are named with chapter and number; any scene will do.</summary>
    internal MenuStage(params (string Scene, int Chapter, int Level)[] levels)
    {
        Play = new Rehearsal(width: 1920, height: 1080);
        Play.Load("Menu");
        WaitFor("Menu");
        if (levels.Length == 0)
            return;
        var table = GameDataLoaderModule.GetInstance().GetLevelInfoData();
        table.Clear();
        foreach (var (scene, chapter, level) in levels)
            table[scene] = new LevelInfo { mChapter = chapter, mLevelNumber = level, mAlternativeNumber = -1 };
        Open("Menu");
    }

    internal Rehearsal Play { get; }

    internal static GameManager Game => GameManager.GetInstance();

    internal static HudManager Hud => HudManager.GetInstance();

    internal static DataSaveManager Save => DataSaveManager.GetInstance();

    internal void ExpectFault(string part) => mGame.ExpectFault(part);

    internal void Open(string scene)
    {
        Game.LoadLevel(scene, LevelMode.REGULAR, 0);
        Play.Step(5);
        WaitFor(scene);
    }

    private void WaitFor(string scene) => Play.WaitUntil(
        () => Scenes.ActiveName == scene && ManagerController.LevelIsLoaded && Game.IsNotResetingOrLoadingNextLevel(), scene);

    internal void Tap(string button, float seconds = 0.5f)
    {
        Play.Tap(World.Find(button) ?? throw new InvalidOperationException($"There is no {button}"));
        Play.Play(seconds);
    }

    internal void Swipe(float way)
    {
        var start = new Vector2(960, 150);
        Play.Drag(start, start + new Vector2(way, 0));
        Play.Play(1);
    }

    internal static string LookOf(string button) => Hud.GetHudElement<HudSprite>(button)!.GetSprite() is { } sprite && sprite.GetComponent<Renderer>()!.Enabled
        ? sprite.GetCurrentAnimation()
        : "";

    public void Dispose() => mGame.Dispose();
}
