using System.Numerics;
using System.Xml.Linq;
using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Helpdesk calls whoever keeps failing in one place.</summary>
public sealed class HintTests
{
    /// <summary>Nothing goes wrong there.</summary>
    private static readonly string[] sOthers = ["NivellAigua7Simple", "NivellCafe", "NivellRun1"];

    public static TheoryData<string> Levels => [.. Campaign.Levels.Except(sOthers)];

    // The winning way is cut short wherever he comes upon a hint, by six restarts.
    [Theory]
    [MemberData(nameof(Levels))]
    public void The_third_and_the_sixth_restart_in_one_place_bring_a_hint(string level)
    {
        var count = 1;
        for (var place = 0; place < count; place++)
        {
            using var game = new ShippedGame();
            var stage = Variation.AsWritten.NewStage();
            stage.Open(level);
            // One may wait for its checkpoint.
            var hints = World.FindAll<LuaTrigger>(includeInactive: true).FindAll(static hint =>
                hint.TotalDeathsAfterActivationToExecute == 3 && (hint.IsEnabled() || hint.OnlyActivateIfGameEvent.Length > 0));
            Assert.True(hints.Count > 0, $"scenes/{level}.xml: no Triggers/Hint lies where he starts");
            // Those of the hard version and those by time too.
            Assert.All(World.FindAll<LuaTrigger>(includeInactive: true).FindAll(static trigger => trigger.LuaToExecuteAtEnter?.Text.Contains("\"Advice\"") == true),
                static trigger => Assert.True(trigger.HoldsLevel, ContentProblems.PlaceOf(trigger.Owner)));
            count = hints.Count;
            PlayUntilHeIsAt(stage, hints[place]);
            var spoken = Enumerable.Range(1, 2).Where(_ => SpeaksAfterRestart(stage)).ToList();
            var view = ViewOf(stage);
            spoken.AddRange(Enumerable.Range(3, 4).Where(_ => SpeaksAfterRestart(stage)));
            Assert.True(spoken is [3, 6], $"{ContentProblems.PlaceOf(hints[place].Owner)}: Helpdesk speaks at the restarts [{string.Join(", ", spoken)}]");
            Assert.InRange(Vector2.Distance(view, ViewOf(stage)), 0, Stage.Game.GetTileXSize());
        }
    }

    [Fact]
    public void A_hint_by_time_does_not_come_again_at_each_restart() => Mistakes.AssertNone(
        from level in Campaign.Levels
        from trigger in XDocument.Parse(Resources.ReadText($"scenes/{level}.xml")!).Descendants(nameof(LuaTrigger))
        where trigger.Attribute(nameof(LuaTrigger.HoldsLevel)) is not null && trigger.Attribute(nameof(LuaTrigger.MinTimeAfterTriggerToExecute)) is not null
        where trigger.Attribute(nameof(LuaTrigger.DeathsToWaitAfterExecutedOnce)) is null && trigger.Attribute(nameof(LuaTrigger.ResetTimeWhenResetLevel)) is null
        select $"{level}: {trigger.Attribute(nameof(LuaTrigger.LuaToExecuteAtEnter))?.Value}");

    private static void PlayUntilHeIsAt(Stage stage, LuaTrigger hint)
    {
        var hasBeenThere = false;
        void Watch()
        {
            // The checkpoint may lie a step further on.
            if (hasBeenThere && !hint.CheckCollisions() && WalkingWords.HasControl(stage))
                throw new OperationCanceledException();
            hasBeenThere |= hint.CheckCollisions();
        }
        stage.Play.Stepped += Watch;
        Assert.Throws<OperationCanceledException>(() => new Performance(stage).Play(Campaign.WayOf(stage.Scene, "win")));
        stage.Play.Stepped -= Watch;
        stage.Hand.Release();
    }

    private static Vector2 ViewOf(Stage stage)
    {
        stage.AwaitControl();
        // A hint may leave him the controls, and the view makes room for its box.
        stage.Until(static () => !IsAdvising(), "the end of the hint");
        stage.Play.Play(1);
        return HudManager.GetInstance().GetHudCenter();
    }

    private static bool IsAdvising() => LuaModule.GetInstance().IsDialogActive() && LuaModule.GetInstance().mCurrentTextID == "Advice";

    private static bool SpeaksAfterRestart(Stage stage)
    {
        stage.AwaitControl();
        stage.HasRestarted = false;
        Stage.Game.ReturnToLastCheckpoint();
        stage.Until(() => WalkingWords.HasRestarted(stage), "the restart");
        if (!stage.Await(IsAdvising, 3))
            return false;
        AssertNothingMovesUntilHeHasControl(stage);
        return true;
    }

    // Whoever listens loses neither his life nor his lead.
    private static void AssertNothingMovesUntilHeHasControl(Stage stage)
    {
        // A spider's marks do not walk: the next of its steps takes an old one.
        var places = World.FindAll<LogicInGame>().FindAll(static thing => thing.IsEnabled() && thing is not LogicAraneaUtils)
            .ConvertAll(static thing => (Thing: thing, Place: thing.GetPosition()));
        stage.AwaitControl();
        var mover = places.Find(static known => known.Thing == null || (known.Thing.GetPosition() - known.Place).ToVector2().Length() > 20).Thing;
        Assert.True(mover is null, $"{stage.Scene}: {mover?.Name} moves while Helpdesk speaks");
    }
}
