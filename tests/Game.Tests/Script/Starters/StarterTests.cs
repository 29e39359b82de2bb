namespace NightShift.Game.Tests;

public class StarterTests
{
    private static string Starter(string type, string values) =>
        LevelParts.Trigger("Starter", "1,1", $"<{type} {values}/>");

    private static string Trigger(string values) =>
        Starter("LuaTrigger", $"""LuaToExecuteAtEnter="scripts/Stage-Told_LUA.txt" ExecuteInAllScene="true" {values}""");

    private static ScriptStage Play(string starter) => new("""
        <tilemap>
        ###
        #.#
        ###
        </tilemap>
        """ + starter, ("Main", "End()"), ("Told", "Count(\"told\")"));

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
