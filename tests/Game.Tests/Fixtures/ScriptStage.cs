namespace NightShift.Game.Tests;

/// <summary>A small level whose scripts a test writes itself. A script is named by the end of its file's name.</summary>
internal sealed class ScriptStage : IDisposable
{
    private const string Level = "Stage";

    private readonly TestGame mGame = new();

    /// <summary>The first script starts with the level, and the stage is ready when it is about to run its first line.</summary>
    internal ScriptStage(string objects, params (string Name, string Text)[] scripts)
    {
        foreach (var (name, text) in scripts)
            mGame.Add(PathOf(name), text);
        var paths = string.Join(';', scripts.Select(static script => PathOf(script.Name)));
        mGame.AddLevel(Level, $"""
            <object name="Scripts"><LuaLoader LuasToLoad="{paths}" LuaToExecute="{PathOf(scripts[0].Name)}"/></object>
            {objects}
            """);
        TestGame.Start(Level);
        // As the game's own settings have it.
        TestGame.Manager.DisableCutscenesParalelExecution = false;
        TestGame.RunUntil(() => Lua.IsActiveCutscene(FullName(scripts[0].Name)));
    }

    internal static LuaModule Lua => LuaModule.GetInstance();

    internal List<string> Lines => mGame.Lines;

    internal static string FullName(string script) => $"{Level}-{script}_LUA";

    internal static bool IsRunning(string script) => Lua.IsActiveCutscene(FullName(script));

    /// <summary>Plays one script to its end.</summary>
    internal static ScriptStage Play(string text, string objects = "")
    {
        var stage = new ScriptStage(objects, ("Main", text));
        TestGame.RunUntil(static () => !IsRunning("Main"));
        return stage;
    }

    internal static void Die()
    {
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
        TestGame.Manager.DoGameAction(EGameAction.ResetLevel);
        TestGame.RunUntil(static () => TestGame.Manager.mIsResetingLevel);
        TestGame.RunUntil(static () => TestGame.Manager.IsNotResetingOrLoadingNextLevel());
    }

    public void Dispose() => mGame.Dispose();

    private static string PathOf(string script) => $"scripts/{FullName(script)}.txt";
}
