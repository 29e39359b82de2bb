using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the engine must know of this game before it loads the first scene.</summary>
public static class GameSetup
{
    private static readonly Lazy<Action> sRestoreStatics = new(StaticFields.Remember);

    public static void Prepare()
    {
        GameLayers.Define();
        TileMapElement.Register();
    }

    /// <summary>
    /// As if the program had just started, for tests and benchmarks: no object, module, table or loaded file is left.
    /// The first call learns what "just started" is, so it has to come before the first game.
    /// </summary>
    public static void Forget()
    {
        GameLoop.Reset();
        Resources.Forget();
        ContentProblems.Clear();
        sRestoreStatics.Value();
        Prepare();
    }
}
