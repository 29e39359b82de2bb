namespace NightShift.Game.Tests;

/// <summary>Looks for one kind of mistake in all scripts of the game, and proves on a wrong line that it would find it.</summary>
[Collection(nameof(ScriptedLevels))]
public abstract class ScriptCheck(ScriptedLevels levels)
{
    protected ScriptedLevels Levels => levels;

    /// <summary>A line with the mistake.</summary>
    protected abstract string WrongLine { get; }

    protected abstract bool IsWrong(ScriptCall call);

    [Fact]
    public void No_script_has_it() =>
        Mistakes.AssertNone(levels.Calls.Where(IsWrong).Select(static call => call.ToString()));

    [Fact]
    public void It_would_be_found() => Assert.True(IsWrong(Compile(WrongLine)));

    /// <summary>The line may name "Mark" and "Followed", two nodes.</summary>
    protected ScriptCall Compile(string line)
    {
        var compiler = new FunctionCaller();
        compiler.Initialize();
        foreach (var name in (string[])["Mark", "Followed"])
            compiler.RegisterObject(name, new Node { mType = InGameType.Node });
        var call = compiler.LoadString(line, out var isUnreadable);
        Assert.False(isUnreadable);
        return new ScriptCall(levels.Calls[0].Script, "here", call, line);
    }
}

[CollectionDefinition(nameof(ScriptedLevels))]
public sealed class ScriptedLevelsCollection : ICollectionFixture<ScriptedLevels>;
