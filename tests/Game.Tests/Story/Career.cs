using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>One player with one profile, who gets everywhere through the menus and the exits.</summary>
internal sealed class Career : IDisposable
{
    private const int Columns = 5;

    private readonly ShippedGame mGame = new();
    private Stage mStage = null!;
    private int mStarts;

    public Career() => StartTheProgram();

    public static DataSaveManager Save => DataSaveManager.GetInstance();

    public void Dispose() => mGame.Dispose();

    /// <summary>Nothing but the saved games is left of the run before.</summary>
    public void StartTheProgram()
    {
        if (mStarts > 0)
            GameLoop.Quit();
        GameSetup.Forget();
        mStage = new Stage(new Rehearsal(seed: ++mStarts));
        mStage.Open("Menu");
    }

    public void Do(string lines)
    {
        foreach (var line in lines.Split("; "))
            new Performance(mStage).Play(new SourceText(line, nameof(Career), 1));
    }

    /// <summary>In the level that the game is on its way to.</summary>
    public void Play(string level, string way)
    {
        mStage.Arrive(level);
        new Performance(mStage).Play(Campaign.WayOf(level, way));
    }

    /// <summary>Sits through all that follows a level's exit, then leaves the next level by its pause.</summary>
    public void GoToTheMenu()
    {
        mStage.Until(() => Scenes.ActiveName != mStage.Scene && Stage.IsSettled, "what follows the exit", Stage.LongestScene);
        if (Scenes.ActiveName != "Menu")
        {
            mStage.Arrive(Scenes.ActiveName);
            Do("wait 1; skip; until not somebody speaks; wait 0.5; press HudPause; wait 0.5; press HudPauseMenuButton; press ButtonAccept");
        }
        mStage.Arrive("Menu");
    }

    public void Choose(string level)
    {
        OpenNightOf(level);
        Do($"press {ButtonOf(level)}");
    }

    public void OpenNightOf(string level)
    {
        Do("wait 1; press ButtonSelectLevel; wait 1");
        while (HudManager.GetInstance().GetHudElement("PrevChapterButton")!.CanClick())
            Do("press PrevChapterButton; wait 1");
        for (var chapter = GameManager.GetLevelChapter(Campaign.Levels[0]); chapter < GameManager.GetLevelChapter(level); chapter++)
            Do("press NextChapterButton; wait 1");
    }

    public static string ButtonOf(string level)
    {
        var (row, column) = Math.DivRem(GameManager.GetLevelNumber(level) - 1, Columns);
        return $"ButtonLevel_{row}_{column}";
    }
}
