using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Whoever starts again has time to look about, at each checkpoint and in both versions of a level.</summary>
public sealed class RestartTests
{
    private const float TimeToLookAbout = 10;

    private readonly List<string> mMistakes = [];

    public static TheoryData<string> Levels => [.. Campaign.Levels];

    [Theory]
    [MemberData(nameof(Levels))]
    public void He_lives_for_ten_seconds_wherever_he_starts_again(string level)
    {
        using var game = new ShippedGame();
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level, isCompleted: true);
        StartEverywhere(stage, level);
        if (World.FindAll<LogicPressButton>().Exists(static button => button.HardLevelLUA is not null))
        {
            Restart(stage, Stage.Game.RestartLevelAndChangeFlags);
            StartEverywhere(stage, $"the hard {level}");
        }
        Mistakes.AssertNone(mMistakes);
    }

    private void StartEverywhere(Stage stage, string version)
    {
        LooksAbout(stage, $"{version}, at its beginning");
        foreach (var checkpoint in World.FindAll<LogicTriggerCheckpoint>().FindAll(static place => place.IsEnabled()))
        {
            var place = $"{version}, at {ContentProblems.PlaceOf(checkpoint.Owner)}";
            var before = Stage.Intern.GetInitialPosition();
            Stage.Intern.MoveToPosition(checkpoint.GetPosition().ToVector2(), true, true);
            stage.Await(checkpoint.IsActivated, 1);
            if (Stage.Intern.GetInitialPosition() == before)
                mMistakes.Add($"{place}: the checkpoint does not count");
            LooksAbout(stage, place);
        }
    }

    private void LooksAbout(Stage stage, string place)
    {
        Restart(stage, Stage.Game.ReturnToLastCheckpoint);
        if (stage.Await(() => stage.HasUnspokenDeath, TimeToLookAbout))
            mMistakes.Add($"{place}: he dies before he can look about");
    }

    private static void Restart(Stage stage, Action how)
    {
        stage.Until(static () => Stage.Game.HasFinishedLoadingLevel(), "the end of the last restart");
        stage.HasRestarted = false;
        how();
        stage.Until(() => stage.HasRestarted, "the restart");
        stage.HasUnspokenDeath = false;
    }
}
