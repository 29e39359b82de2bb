namespace NightShift.Engine;

/// <summary>Which scene is on, and the change to another one.</summary>
public static class Scenes
{
    private static string? sWanted;

    public static string ActiveName { get; private set; } = "";

    public static bool IsLoadPending => sWanted is not null;

    /// <summary>Counts on with every scene that is loaded.</summary>
    internal static int Changes { get; private set; }

    public static bool Exists(string name) => Resources.Exists($"scenes/{name}.xml");

    /// <summary>The scene changes between this frame and the next; what is marked persistent stays.</summary>
    public static void Load(string name) => sWanted = name;

    internal static void ChangeIfWanted()
    {
        if (sWanted is not { } name)
            return;
        sWanted = null;
        Log.ForgetFaults();
        World.DestroyScene();
        World.Sweep();
        AudioClip.UnloadSilent();
        App.ForgetScene();
        Changes++;
        ActiveName = name;
        if (SceneFile.Load($"scenes/{name}.xml") is { } scene)
            scene.Build();
        else
            Log.Error($"There is no scene '{name}'.");
    }

    internal static void Reset()
    {
        sWanted = null;
        ActiveName = "";
        Log.ForgetFaults();
    }
}
