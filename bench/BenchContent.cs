using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A fresh game on the shipped content, with a profile of its own.</summary>
internal sealed class BenchContent : IDisposable
{
    private readonly DirectoryInfo mSaves = Directory.CreateTempSubdirectory("bench");

    public BenchContent()
    {
        GameSetup.Forget();
        App.DataFolder = mSaves.FullName;
    }

    public static void LoadLevel(string name)
    {
        Scenes.Load(name);
        do
            GameLoop.RunFrame(0.01f);
        while (!ManagerController.LevelIsLoaded);
    }

    public void Dispose()
    {
        GameSetup.Forget();
        mSaves.Delete(recursive: true);
    }

    /// <summary>Loads a scene that is written in the benchmark, and forgets it afterwards.</summary>
    public static void InLevel(string scene, Action measure)
    {
        using var content = new BenchContent();
        Resources.Supply("scenes/Bench.xml", scene);
        LoadLevel("Bench");
        measure();
    }
}
