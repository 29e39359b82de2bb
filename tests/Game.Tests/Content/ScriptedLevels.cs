using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Loads every level that has scripts once, and keeps what they call. The last level stays loaded.</summary>
public sealed class ScriptedLevels : IDisposable
{
    private const string ScriptEnding = "_LUA.txt";

    private readonly ShippedGame mGame = new();

    public ScriptedLevels()
    {
        foreach (var scene in LoadedScene.Names)
        {
            // A guard brings his phrases along.
            var text = Resources.ReadText($"scenes/{scene}.xml")!;
            if (!text.Contains(ScriptEnding, StringComparison.Ordinal) && !text.Contains("Creatures/Soldier", StringComparison.Ordinal))
                continue;
            TestGame.Start(scene);
            HudElements.UnionWith(World.FindAll<HudElement>(includeInactive: true).Select(static element => element.Name));
            foreach (var script in LuaModule.GetInstance().mLuaCodes.Values)
            {
                Scripts.Add(script.Source.Name);
                Calls.AddRange(ScriptCall.AllIn(script));
            }
        }
        // Each scene's own test tells of the others; here they would fail every check of the scripts too.
        Mistakes = mGame.TakeFaults().FindAll(static line => line.Contains("LUA"));
    }

    public HashSet<string> Scripts { get; } = [];

    public List<ScriptCall> Calls { get; } = [];

    /// <summary>The names of what some level's HUD has.</summary>
    public HashSet<string> HudElements { get; } = [];

    /// <summary>What the game said of them while it loaded.</summary>
    public List<string> Mistakes { get; }

    public static IEnumerable<string> Files => Directory
        .EnumerateFiles(Resources.Root, "*" + ScriptEnding, SearchOption.AllDirectories).Select(Path.GetFileNameWithoutExtension)!;

    public void Dispose()
    {
        // The checks have also compiled wrong lines.
        mGame.TakeFaults();
        mGame.Dispose();
    }
}
