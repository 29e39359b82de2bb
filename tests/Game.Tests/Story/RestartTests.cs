using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Every death leads to a restart, and whoever starts again has time to look about, wherever that is.</summary>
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
        StartEverywhere(stage, level, LooksAbout);
        if (World.FindAll<LogicPressButton>().Exists(static button => button.HardLevelLUA is not null))
        {
            Restart(stage, Stage.Game.RestartLevelAndChangeFlags);
            StartEverywhere(stage, $"the hard {level}", LooksAbout);
        }
        Mistakes.AssertNone(mMistakes);
    }

    [Theory]
    [MemberData(nameof(Levels))]
    public void Whoever_goes_on_pressing_a_key_after_the_opening_or_a_restart_comes_to_no_harm(string level)
    {
        using var game = new ShippedGame();
        var stage = Variation.AsWritten.NewStage();
        // He would like to be off already.
        Input.PressKey(Key.Right);
        stage.Open(level);
        stage.Play.Play(0.3f);
        Input.ReleaseKey(Key.Right);
        GoesOnPressing(stage, $"{level}, after its opening");
        StartEverywhere(stage, level, (stage, place) =>
        {
            Restart(stage, Stage.Game.ReturnToLastCheckpoint);
            GoesOnPressing(stage, place);
        });
        Mistakes.AssertNone(mMistakes);
    }

    // Scripts have something to say about many a creature's death, and some hold the level or its restart for it.
    [Theory]
    [MemberData(nameof(Levels))]
    public void He_starts_again_whoever_dies_before_him_or_after_him(string level)
    {
        using var game = new ShippedGame();
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level, isCompleted: true);
        StartEverywhere(stage, level, DiesWithAll);
        Mistakes.AssertNone(mMistakes);
    }

    [Theory]
    [InlineData("NivellPayroll", "YoghurtEaten")]
    [InlineData("NivellPayroll", "ChiefGrown")]
    [InlineData("NivellRun2", "Council")]
    [InlineData("NivellTeam", "DuctShut")]
    public void What_a_scene_has_changed_is_as_before_when_he_starts_again(string level, string change)
    {
        using var game = new ShippedGame();
        var stage = Variation.AsWritten.NewStage();
        stage.Open(level, isCompleted: true);
        var before = Picture();
        Stage.Game.SetGameEventHappened(change);
        stage.Play.Play(0.1f);
        Assert.NotEqual(before, Picture());
        Restart(stage, Stage.Game.ReturnToLastCheckpoint);
        stage.Play.Play(0.5f);
        Assert.Equal(before, Picture());

        string Picture() => string.Join(' ', World.FindAll<LogicInGame>(includeInactive: true)
            .FindAll(thing => thing.DeactivateIfGameEvent == change || thing.OnlyActivateIfGameEvent == change)
            .Select(static thing => thing.IsEnabled()));
    }

    private void StartEverywhere(Stage stage, string version, Action<Stage, string> test)
    {
        test(stage, $"{version}, at its beginning");
        foreach (var checkpoint in World.FindAll<LogicTriggerCheckpoint>().FindAll(static place => place.IsEnabled()))
        {
            var place = $"{version}, at {ContentProblems.PlaceOf(checkpoint.Owner)}";
            var before = Stage.Intern.GetInitialPosition();
            Stage.Intern.MoveToPosition(checkpoint.GetPosition().ToVector2(), true, true);
            stage.Await(checkpoint.IsActivated, 1);
            if (Stage.Intern.GetInitialPosition() == before)
                mMistakes.Add($"{place}: the checkpoint does not count");
            test(stage, place);
        }
    }

    private void DiesWithAll(Stage stage, string place)
    {
        Restart(stage, Stage.Game.ReturnToLastCheckpoint);
        stage.AwaitControl();
        foreach (var lead in (float[])[-2.5f, -2, -1.5f, -1, -0.5f, 0, 0.5f, 1.1f, 3])
        {
            stage.HasRestarted = false;
            if (lead < 0)
                Stage.Intern.KillMe();
            stage.Play.Play(MathF.Max(0, -lead));
            foreach (var other in World.FindAll<LogicInGame>().FindAll(static thing => thing is LogicCreature or LogicFire && !thing.IsDead()))
                other.KillMe();
            stage.Play.Play(MathF.Max(0, lead));
            Stage.Intern.KillMe();
            if (!stage.Await(() => stage.HasRestarted && WalkingWords.HasControl(stage), 60))
            {
                mMistakes.Add($"{place}: he never starts again when all others die {lead} s before him");
                return;
            }
        }
    }

    private void LooksAbout(Stage stage, string place)
    {
        Restart(stage, Stage.Game.ReturnToLastCheckpoint);
        if (stage.Await(() => stage.HasUnspokenDeath, TimeToLookAbout))
            mMistakes.Add($"{place}: he dies before he can look about");
    }

    // By the pace of his presses none counts as meant for a talk any more.
    private void GoesOnPressing(Stage stage, string place)
    {
        stage.Until(static () => Stage.IsSettled, "the picture");
        stage.HasRestarted = false;
        for (var presses = 0; presses < 8; presses = WalkingWords.HasControl(stage) ? presses + 1 : 0)
        {
            Input.PressKey(Key.Space);
            stage.Play.Play(0.1f);
            Input.ReleaseKey(Key.Space);
            stage.Play.Play(0.9f);
            if (!stage.HasUnspokenDeath && !stage.HasRestarted)
                continue;
            mMistakes.Add($"{place}: a key pressed too often sends him back");
            return;
        }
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
