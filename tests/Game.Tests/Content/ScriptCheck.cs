namespace NightShift.Game.Tests;

/// <summary>Looks for one kind of mistake in all scripts of the game, and proves on a wrong line that it would find it.</summary>
[Collection(nameof(ScriptedLevels))]
public abstract class ScriptCheck(ScriptedLevels levels)
{
    /// <summary>A line with the mistake.</summary>
    protected abstract string WrongLine { get; }

    protected abstract bool IsWrong(ScriptCall call);

    [Fact]
    public void No_script_has_it() =>
        Assert.Empty(levels.Calls.Where(IsWrong).Select(static call => $"{call.Place}: {call.Name} {call.Text(0)}"));

    [Fact]
    public void It_would_be_found()
    {
        var compiler = new FunctionCaller();
        compiler.Initialize();
        var call = compiler.LoadString(WrongLine, out var isUnreadable);
        Assert.False(isUnreadable);
        Assert.True(IsWrong(new ScriptCall(levels.Calls[0].Script, "here", call)));
    }
}

[CollectionDefinition(nameof(ScriptedLevels))]
public sealed class ScriptedLevelsCollection : ICollectionFixture<ScriptedLevels>;
