namespace NightShift.Game.Tests;

[Collection(nameof(ScriptedLevels))]
public class CompiledScriptTests(ScriptedLevels levels)
{
    [Fact]
    public void Every_script_belongs_to_a_level_and_compiles_there()
    {
        Mistakes.AssertNone(levels.Mistakes);
        Mistakes.AssertNone(ScriptedLevels.Files.Except(levels.Scripts).Select(static script => $"scripts/{script}.txt: no level runs it"));
    }
}
