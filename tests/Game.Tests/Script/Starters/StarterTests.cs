namespace NightShift.Game.Tests;

public class StarterTests
{
    private static string Starter(string type, string values) =>
        LevelParts.Trigger("Starter", "1,1", $"<{type} {values}/>");

    private static string Trigger(string values) =>
        Starter("LuaTrigger", $"""LuaToExecuteAtEnter="scripts/Stage-Told_LUA.txt" ExecuteInAllScene="true" {values}""");

    private static ScriptStage Play(string starter, string main = "End()", string told = "Count(\"told\")") => new("""
        <tilemap>
        ###
        #.#
        ###
        </tilemap>
        """ + starter, ("Main", main), ("Told", told));

    private static int ToldAfter(float seconds)
    {
        TestGame.RunSeconds(seconds);
        return Math.Max(0, ScriptStage.Lua.GetCount("told"));
    }

    [Fact]
    public void A_trigger_may_wait_for_time()
    {
        using var stage = Play(Trigger("""MinTimeToExecute="1" """));
        Assert.Equal(0, ToldAfter(0.5f));
        Assert.Equal(1, ToldAfter(3));
    }

    [Fact]
    public void A_trigger_may_wait_for_an_event()
    {
        using var stage = Play(Trigger("""OnlyActivateIfGameEvent="ALARM" """));
        Assert.Equal(0, ToldAfter(1));
        TestGame.Manager.SetGameEventHappened("ALARM");
        Assert.Equal(1, ToldAfter(1));
    }

    [Fact]
    public void A_trigger_may_wait_for_deaths()
    {
        using var stage = Play(Trigger("""TotalDeathsToExecute="2" """));
        for (var deaths = 1; deaths <= 2; deaths++)
        {
            Assert.Equal(0, ToldAfter(1));
            ScriptStage.Die();
        }
        Assert.Equal(1, ToldAfter(1));
    }

    [Fact]
    public void A_trigger_may_hold_the_level_and_all_other_scripts()
    {
        using var stage = Play(Trigger("""HoldsLevel="true" MinTimeToExecute="0.2" """), "WaitTimeNow(1)", "ControlDisable()\nWaitTimeNow(4)");
        TestGame.RunUntil(static () => TestGame.Manager.mGamePaused && TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        TestGame.RunSeconds(1);
        Assert.True(ScriptStage.IsRunning("Main"));
        // The pause menu holds the speech too, and leaves the level as it found it.
        TestGame.Manager.SetGamePaused(true);
        TestGame.RunSeconds(5);
        TestGame.Manager.SetGamePaused(false);
        Assert.True(ScriptStage.IsRunning("Told") && TestGame.Manager.mGamePaused);

        TestGame.RunUntil(static () => !ScriptStage.IsRunning("Told"));
        Assert.True(ScriptStage.IsRunning("Main") && TestGame.Manager.mCanControlMainPlayer && !TestGame.Manager.mGamePaused);
        TestGame.RunUntil(static () => !ScriptStage.IsRunning("Main"));
    }

    [Fact]
    public void A_scene_is_heard_out_before_another_script_holds_the_level()
    {
        using var stage = Play(Trigger("""HoldsLevel="true" MinTimeToExecute="0.2" """), "ControlDisable()\nWaitTimeNow(2)",
            "ControlDisable()\nCount(\"told\")\nWaitTimeNow(1)");
        TestGame.RunUntil(static () => ScriptStage.IsRunning("Told"));
        Assert.Equal(0, ToldAfter(0.5f));
        TestGame.RunUntil(static () => !ScriptStage.IsRunning("Main"));
        Assert.Equal(1, ToldAfter(0.1f));
    }

    [Fact]
    public void Nobody_holds_a_restart()
    {
        using var stage = Play(Trigger("""HoldsLevel="true" """), "BlockResetLevel()\nWaitTimeNow(2)\nUnblockResetLevel()",
            "WaitCondition(HasFinishedFade())\nReturnToLastCheckpoint()\nControlDisable()\nWaitCondition(HasFinishedFade())");
        TestGame.RunUntil(static () => TestGame.Manager.mDoingResetFadeOut);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 3)]
    public void A_clock_starts_a_script_once_or_again_and_again(bool repeats, int times)
    {
        using var stage = Play(Starter("LuaTriggeredByTime",
            $"""code="scripts/Stage-Told_LUA.txt" TimeToExecute="0.5" RepeatExecution="{repeats}" """));
        TestGame.RunUntil(static () => ScriptStage.Lua.GetCount("told") > 0);
        Assert.Equal(times, ToldAfter(1.2f));
    }
}
