using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>What <see cref="KillTrial"/> starts and kills: the game, which leaves a level or the options again and again.</summary>
internal static class EndlessSaver
{
    public const string Word = "save-endlessly";

    /// <summary>Each save holds one more than the last of these, which nothing else changes meanwhile.</summary>
    public static int Count => DataSaveManager.GetInstance().GetSoldierDeaths();

    public static void Run(string folder, string place)
    {
        App.DataFolder = folder;
        GameSetup.Prepare();
        var stage = new Stage(new Rehearsal());
        stage.Open(place);
        while (true)
        {
            DataSaveManager.GetInstance().AddSoldierDeaths(1);
            if (place == "Menu")
            {
                Stage.Game.SetGameState(GameState.OptionsSound);
                stage.Play.Step();
                Stage.Game.UnstackGameState();
            }
            else
            {
                Stage.Game.LoadLevel(place, LevelMode.REGULAR, 0);
                stage.Play.Step(5);
                stage.Arrive(place);
            }
            Console.WriteLine($"saved {Count}");
        }
    }
}
