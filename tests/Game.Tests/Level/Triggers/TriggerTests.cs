using NightShift.Engine;

namespace NightShift.Game.Tests;

public class TriggerTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private Visitor Play(string objects)
    {
        mGame.AddLevel("Level", """
            <tilemap>
            ########
            #......#
            #......#
            ########
            </tilemap>
            """ + LevelParts.Character("Intern", "1,1", """<Visitor mType="Vavove"/>""") + objects);
        TestGame.Play("Level");
        return Find<Visitor>("Intern");
    }

    private static T Find<T>(string name) where T : class => World.Find(name)!.GetComponent<T>()!;

    private static void Put(LogicInGame what, int x, int y)
    {
        what.MoveToPosition(TilemapModule.GetInstance().GetTile(new TilePos(x, y))!, true, true);
        TestGame.Run(8);
    }

    [Fact]
    public void A_trigger_notices_whom_it_accepts_while_they_are_inside()
    {
        var intern = Play(
            LevelParts.Character("Worm", "6,1", """<Visitor mType="Vermis"/>""")
            + LevelParts.Trigger("ForIntern", "3,1", "<LogicTrigger/>")
            + LevelParts.Trigger("ForWorms", "3,1", """<LogicTrigger mOnlyAffectsVavove="false" mAcceptedEnablers="Vermis"/>""")
            + LevelParts.Trigger("ForAll", "3,1", """<LogicTrigger mOnlyAffectsVavove="false"/>"""));
        Assert.Equal("---", WhoNotices());

        Put(intern, 3, 1);
        Assert.Equal("I-A", WhoNotices());
        Put(intern, 1, 1);
        Assert.Equal("---", WhoNotices());
        Put(Find<Visitor>("Worm"), 3, 1);
        Assert.Equal("-WA", WhoNotices());

        static string WhoNotices() => string.Concat(
            Find<LogicTrigger>("ForIntern").IsActivated() ? 'I' : '-',
            Find<LogicTrigger>("ForWorms").IsActivated() ? 'W' : '-',
            Find<LogicTrigger>("ForAll").IsActivated() ? 'A' : '-');
    }

    [Fact]
    public void A_worm_counts_once_by_its_head()
    {
        Play(LevelParts.Character("Head", "6,1", """<Visitor mType="Vermis"/>""")
            + LevelParts.Character("Tail1", "5,2", """<Visitor mType="VermisTail" Head="Head"/>""")
            + LevelParts.Character("Tail2", "6,2", """<Visitor mType="VermisTail" Head="Head"/>""")
            + LevelParts.Trigger("Trigger", "3,1", """<LogicTrigger mOnlyAffectsVavove="false"/>"""));
        Put(Find<Visitor>("Tail1"), 3, 1);
        Put(Find<Visitor>("Tail2"), 3, 1);

        var trigger = Find<LogicTrigger>("Trigger");
        Assert.Equal(1, trigger.NumCollisions());
        Assert.Equal([Find<Visitor>("Head")], trigger.GetNumCollisionSet());
        Assert.False(trigger.HasCollision(InGameType.Vermis));
    }

    [Fact]
    public void The_exit_takes_the_intern_to_the_next_level()
    {
        mGame.AddLevel("Next");
        var intern = Play(LevelParts.Trigger("Exit", "5,1", """<LogicTriggerLoadLevel LevelToLoad="Next"/>"""));
        var left = LogicTriggerLoadLevel.GetExitEvent(Scenes.ActiveName);
        Assert.False(TestGame.Manager.GameEventHappened(left));
        Put(intern, 5, 1);
        TestGame.RunUntil(static () => Scenes.ActiveName == "Next");
        Assert.True(TestGame.Manager.GameEventHappened(left));
    }

    [Fact]
    public void An_exit_that_was_refused_tries_again()
    {
        mGame.AddLevel("Next");
        var intern = Play(LevelParts.Trigger("Exit", "5,1", """<LogicTriggerLoadLevel LevelToLoad="Next"/>"""));
        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        Put(intern, 5, 1);
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        Put(intern, 5, 1);
        TestGame.RunUntil(static () => Scenes.ActiveName == "Next");
    }

    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 2)]
    [InlineData(false, true, 1)]
    [InlineData(true, true, 2)]
    public void A_checkpoint_counts_once_unless_it_may_count_again(bool canSaveAgain, bool diesOnIt, int times)
    {
        var intern = Play(LevelParts.Trigger(
            "Checkpoint", "3,1", $"""<LogicTriggerCheckpoint EventName="HERE" CanSaveMultipleTimes="{canSaveAgain}"/>""",
            """<object name="Start"><Node DoesNotNeedPhysics="true"/></object>"""));
        var raised = 0;
        for (var i = 0; i < 2; i++)
        {
            Put(intern, 3, 1);
            if (TestGame.Manager.GameEventHappened("HERE"))
                raised++;
            TestGame.Manager.RemoveGameEventHappened("HERE");
            if (diesOnIt)
            {
                TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
                TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
                Assert.False(TestGame.Manager.GameEventHappened("HERE"));
            }
            Put(intern, 1, 1);
        }
        Assert.Equal(times, raised);
    }

    // The switches stand in this order: d turns the blocker off while active, e turns it on. Capitals are active.
    [Theory]
    [InlineData("OR", "", true)]
    [InlineData("OR", "de", false)]
    [InlineData("OR", "De", false)]
    [InlineData("OR", "DE", true)]
    [InlineData("OR", "dE", true)]
    [InlineData("OR", "d", true)]
    [InlineData("AND", "D", true)]
    [InlineData("AND", "d", true)]
    [InlineData("AND", "De", false)]
    [InlineData("AND", "DE", true)]
    public void Switches_open_and_close_a_way(string mode, string switches, bool isClosed)
    {
        var objects = $"""
            <object name="Blocker" tile="3,2"><LogicPathBlocker mTriggersActivateMode="{mode}"/>
              <object name="PhysicsParent"><BoxCollider/></object></object>
            """;
        for (var i = 0; i < switches.Length; i++)
        {
            var enables = char.ToLower(switches[i]) == 'e' ? "EnableWhenTriggerIsActive" : "DisableWhenTriggerIsActive";
            objects += LevelParts.Trigger($"Switch{i}", char.IsUpper(switches[i]) ? "5,1" : "6,2",
                $"""<LogicTriggerPathBlocker mFuraxBlockers="Blocker" mActivateMode="{enables}"/>""");
        }
        var intern = Play(objects);
        Put(intern, 5, 1);
        Assert.Equal(isClosed, World.Find("Blocker")!.FindChild("PhysicsParent")!.GetComponent<BoxCollider>()!.Enabled);
    }
}
