namespace NightShift.Game.Tests;

public class ScriptLanguageTests
{
    [Fact]
    public void Every_command_is_there_once_and_fits_its_method()
    {
        var table = CommandTable.Read().ToList();
        Assert.Equal(table.Count, table.DistinctBy(static command => command.mName).Count());
        Assert.All(table, static command => Assert.NotNull(command.functionDelegate));
        Mistakes.AssertNone(table.Where(static command => !CommandHandlers.MethodsOf(command).Any()).Select(static command => command.mName));
        foreach (var command in table)
        {
            Assert.All(CommandHandlers.MethodsOf(command).Where(static method => !method.TakesTheCall), method =>
                Assert.InRange(method.Parameters.Length, command.argTypes.Length, command.argTypes.Length + 1));
        }
    }

    [Fact]
    public void Every_command_says_what_it_does() => Mistakes.AssertNone(CommandTable.Read()
        .Where(static command => string.IsNullOrWhiteSpace(command.Description)).Select(static command => command.mName));

    [Theory]
    [InlineData("GetCount(\"never\") == -1", true)]
    [InlineData("3 > 2 and 2 >= 2", true)]
    [InlineData("3 < 2 or 2 <= 2", true)]
    [InlineData("True() or False() and False()", true)]
    [InlineData("(True() or False()) and False()", false)]
    [InlineData("Not((GetCount(\"never\") != -1) or (False()))", true)]
    [InlineData("IsEven(-2) and Not(IsEven(-3))", true)]
    [InlineData("Default() == Default()", false)]
    [InlineData("IsDialogActive() == False()", true)]
    [InlineData("HasFinishedCutscene(\"a == b or c\")", true)]
    [InlineData("And(False(),CountsToo(\"x\"))", false)]
    public void Conditions_mean_what_they_say(string condition, bool isTrue)
    {
        using var stage = ScriptStage.Play($"""
            GoToLabelIf("Yes",{condition.Replace("CountsToo", "HasFinishedCutscene")})
            End()
            --Yes
            Count("yes")
            End()
            """);
        Assert.DoesNotContain(stage.Lines, static line => line.Contains("LUA Module"));
        Assert.Equal(isTrue ? 1 : -1, ScriptStage.Lua.GetCount("yes"));
    }

    [Theory]
    [InlineData("WaitTime()", "Could not parse float -  Function: WaitTime parameter nº1")]
    [InlineData("end()", "Function name does not exist - end")]
    [InlineData("Nobody:KillMe()", "Object does not exist in scene - Nobody length 6")]
    [InlineData("Twin:KillMe()", "Object name is duplicated in scene - Twin")]
    [InlineData("CameraSetPosition(Twin)", "Object name is duplicated in scene - Twin Function: CameraSetPosition parameter nº1")]
    [InlineData("GetCount(\"a\"):SetText(\"x\")", "Funcion return value is not correct object type - GetCount(\"a\") to call function - SetText")]
    [InlineData("WaitCondition(GetCount(\"a\"))", "parameter nº 1 of type Bool is not the correct type, (now type is returned by funcion GetCount )")]
    [InlineData("Mark:SetLookAtRotation(1)", "parameter nº 1 of type Vector3 is missing")]
    [InlineData("PlayFxAtTime(\"FxCall\")", "parameter nº 2 of type Float is missing")]
    [InlineData("WaitCondition(More(2))", "parameter nº 2 of type Int is missing")]
    [InlineData("StartLUA(\"Hello (you)\")", "Function name does not exist - Hello")]
    public void A_mistake_says_where_it_is_and_ends_the_script_there(string line, string message)
    {
        using var stage = ScriptStage.Play($"""
            // A comment
            Count("before")

            {line}
            Count("after")
            """, """
            <object name="Twin"><Node/></object><object name="Twin"><Node/></object><object name="Mark"><Node/></object>
            """);
        Assert.Contains(stage.Lines, text => text.Contains(message));
        Assert.Contains(stage.Lines, text => text.EndsWith($"Line: 1 could not be loaded - {line}"));
        Assert.Contains(stage.Lines, text => text.StartsWith($"scripts/Stage-Main_LUA.txt(4): {line}: "));
        Assert.Equal(-1, ScriptStage.Lua.GetCount("after"));
    }

    [Fact]
    public void A_command_that_the_addressed_object_does_not_know_ends_the_script()
    {
        using var stage = ScriptStage.Play("Mark:ForceOpen()\nCount(\"unreached\")", """<object name="Mark"><Node/></object>""");
        Assert.Contains(stage.Lines, static text => text.Contains("Function ForceOpen() does not exist for type") && text.EndsWith("object name: Mark"));
        Assert.Contains(stage.Lines, static text => text.Contains("Forced cutscene End()") && text.EndsWith("Line: 0"));
        Assert.Contains(stage.Lines, static text => text.StartsWith("scripts/Stage-Main_LUA.txt(1): Mark:ForceOpen(): "));
        Assert.True(TestGame.Manager.HasError());
        Assert.Equal(-1, ScriptStage.Lua.GetCount("unreached"));
    }

    [Theory]
    [InlineData("Count(+\n\"a\")", "Count(\"a\")")]
    [InlineData("Count(+ \n\"a\")", "Count(+\"a\")")]
    [InlineData("Count(\"a\")\r\n\r\nEnd()+\r\n", "Count(\"a\")|End()")]
    [InlineData("// no\n@mesh;Door;Meshes/Door\nx\n+\nEnd()+", "x|End()")]
    [InlineData("Count(\"é中\")", "Count(\"é.\")")]
    public void Lines_are_joined_and_comments_left_out(string text, string lines)
    {
        using var game = new TestGame();
        game.Add("scripts/a.txt", text);
        var source = ScriptSource.Read(NightShift.Engine.TextFile.Load("scripts/a.txt")!);
        Assert.Equal(lines, string.Join('|', source.Lines.Select(static line => line.Text)));
        Assert.Equal(text.Contains('@') ? ["mesh;Door;Meshes/Door"] : [], source.Preloads);
    }
}
