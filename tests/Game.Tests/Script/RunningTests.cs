namespace NightShift.Game.Tests;

public class RunningTests
{
    [Theory]
    [InlineData("WaitTime(0.5)|WaitTime(0.5)", 60)]
    [InlineData("WaitTimeNow(0.5)|WaitTimeNow(0.5)", 60)]
    [InlineData("WaitOneFrame()|WaitOneFrame()|WaitOneFrame()|WaitTime(0.5)", 30)]
    [InlineData("WaitOneFrame()|WaitOneFrame()|WaitOneFrame()|WaitTimeNow(0.5)", 36)]
    [InlineData("WaitTimeNow(0.5)|WaitOneFrame()|WaitOneFrame()|WaitOneFrame()|WaitTimeNow(0.5)", 66)]
    [InlineData("FrameStart()|WaitTimeNow(0.2)|WaitTimeSinceFrameStart(0.5)", 30)]
    [InlineData("FrameStart()|WaitTimeNow(0.7)|WaitTimeSinceFrameStart(0.5)", 42)]
    [InlineData("WaitTimeOrCondition(0.5,False())", 30)]
    [InlineData("WaitTimeOrCondition(0.5,True())", 0)]
    [InlineData("WaitOneFrame()|WaitOneFrame()", 4)]
    [InlineData("GoToLabel(\"On\")|WaitTime(9)|--On", 1)]
    [InlineData("GoToLabelIf(\"On\",False())|End()|--On|WaitTime(9)", 0)]
    [InlineData("WaitTime(0.1)|End()|WaitTime(9)", 6)]
    public void A_script_takes_its_time(string lines, int frames)
    {
        using var stage = new ScriptStage("", ("Main", lines.Replace('|', '\n')));
        Assert.InRange(TestGame.RunUntil(static () => !ScriptStage.IsRunning("Main")), frames, frames + 2);
    }

    [Fact]
    public void A_wait_that_a_change_of_steering_cuts_off_does_not_shorten_the_next()
    {
        using var stage = new ScriptStage("", ("Main", "SetLabelToReturnIfModeChange(\"Again\")\nWaitTimeNow(9)\n--Again\nWaitTimeNow(0.5)"));
        TestGame.RunSeconds(0.6f);
        ScriptStage.Lua.OnSwitchModeChange();
        Assert.InRange(TestGame.RunUntil(static () => !ScriptStage.IsRunning("Main")), 30, 32);
    }

    [Fact]
    public void A_frame_runs_a_thousand_lines_of_a_script_at_most()
    {
        var lines = string.Concat(Enumerable.Repeat("Count(\"lines\")\n", 2500));
        using var stage = new ScriptStage("", ("Main", "WaitOneFrame()\n" + lines));
        TestGame.RunUntil(static () => ScriptStage.Lua.GetCount("lines") > 0);
        Assert.Equal(1000, ScriptStage.Lua.GetCount("lines"));
        TestGame.Run(1);
        Assert.Equal(2000, ScriptStage.Lua.GetCount("lines"));
    }

    [Fact]
    public void An_event_that_starts_another_script_loses_no_line()
    {
        using var stage = new ScriptStage("""
            <object name="Woken"><LuaTrigger LuaToExecuteAtEnter="scripts/Stage-Other_LUA.txt" ExecuteInAllScene="true" OnlyActivateIfGameEvent="Go"/></object>
            """,
            ("Main", "SetGameEventHappened(\"Go\")\nGoToLabel(\"On\")\n--On\nCount(\"after\")\nWaitTime(9)"), ("Other", "Count(\"other\")\nWaitTime(9)"));
        TestGame.RunSeconds(0.5f);
        Assert.Equal((1, 1), (ScriptStage.Lua.GetCount("after"), ScriptStage.Lua.GetCount("other")));
    }

    [Fact]
    public void Control_comes_back_when_no_script_holds_it()
    {
        using var stage = new ScriptStage("",
            ("Main", "ControlDisable()\nControlDisable()\nStartLUA(\"Stage-Other\")\nWaitTime(0.5)\nControlEnable()\nWaitTime(1)"),
            ("Other", "ControlDisable()\nWaitTime(1)"));
        TestGame.RunSeconds(0.8f);
        Assert.True(ScriptStage.IsRunning("Main") && ScriptStage.IsRunning("Other"));
        Assert.False(TestGame.Manager.mCanControlMainPlayer);
        TestGame.RunSeconds(0.4f);
        Assert.False(ScriptStage.IsRunning("Other"));
        Assert.True(TestGame.Manager.mCanControlMainPlayer);
    }

    [Theory]
    [InlineData("StopLUA(\"Stage-Holder\")")]
    [InlineData("EndAllCutscenesExceptThisOne()")]
    [InlineData("Broken:ForceOpen()")]
    public void A_script_that_is_ended_leaves_nothing_behind(string end)
    {
        var holds = "ControlDisable()\nHudTempDisableAll()\nBlockVavovePath()\n";
        var isOwnMistake = end.StartsWith("Broken");
        using var stage = new ScriptStage("""<object name="Broken"><Node/></object>""",
            ("Main", $"StartLUA(\"Stage-Holder\")\nWaitTimeNow(0.5)\n{(isOwnMistake ? "" : end)}\nWaitTimeNow(1)"),
            ("Holder", $"{holds}WaitTimeNow({(isOwnMistake ? "0.4" : "9")})\n{(isOwnMistake ? end : "")}\nWaitTime(9)"));
        TestGame.RunSeconds(0.3f);
        Assert.False(TestGame.Manager.mCanControlMainPlayer);
        TestGame.RunSeconds(0.4f);
        Assert.True(ScriptStage.IsRunning("Main"));
        Assert.False(ScriptStage.IsRunning("Holder"));
        Assert.True(TestGame.Manager.mCanControlMainPlayer);
        Assert.False(HudManager.GetInstance().mHudDisabled);
    }

    [Fact]
    public void A_death_ends_all_scripts_and_gives_control_back()
    {
        using var stage = new ScriptStage("", ("Main", "ControlDisable()\nCount(\"starts\")\nWaitTime(99)"));
        ScriptStage.Die();
        Assert.False(ScriptStage.IsRunning("Main"));
        TestGame.RunSeconds(1);
        Assert.True(TestGame.Manager.mCanControlMainPlayer);
        Assert.Equal(1, ScriptStage.Lua.GetCount("starts"));
    }
}
