using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A script that leads to nowhere.</summary>
public class ScriptExitTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """LoadLevel("Nowhere")""";

    protected override bool IsWrong(ScriptCall call) => call.Name is "LoadLevel" && call.Text(0) is { } level && !Scenes.Exists(level);
}
