using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>What <see cref="KillTrial"/> starts and kills: the game, which completes a level or leaves the options again and again.</summary>
internal static class EndlessSaver
{
    public const string Word = "save-endlessly";

    /// <summary>Each completion and each visit to the options saves one more of these, which nothing else changes meanwhile.</summary>
    public static int Count => DataSaveManager.GetInstance().GetSoldierDeaths();

    public static void Run(string folder, string place)
    {
        App.DataFolder = folder;
        GameSetup.Prepare();
        var stage = new Stage(new Rehearsal());
        stage.Open(place);
        while (true)
        {
            if (place == "Menu")
                VisitOptions(stage);
            else
                Complete(stage, place);
        }
    }

    private static void VisitOptions(Stage stage)
    {
        CountOn();
        Stage.Game.SetGameState(GameState.OptionsSound);
        stage.Play.Step();
        Stage.Game.UnstackGameState();
    }

    private static void Complete(Stage stage, string level)
    {
        stage.AwaitControl();
        CountOn();
        Stage.Intern.CenterInTile(World.FindAll<LogicLevelExit>().First().GetCurrentTile()!);
        stage.Until(() => Scenes.ActiveName != level && Stage.IsSettled, "the next level");
        TellSaved();
        Stage.Game.LoadLevel(level, LevelMode.REGULAR, 0);
        stage.Arrive(level);
    }

    // The first word sets the killer off, so the save that he aims at is the one that follows.
    private static void CountOn()
    {
        TellSaved();
        DataSaveManager.GetInstance().AddSoldierDeaths(1);
    }

    private static void TellSaved() => Console.WriteLine($"saved {Count}");
}
