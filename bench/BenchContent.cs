using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A fresh game on the shipped content, with files that the benchmark adds for as long as it runs.</summary>
internal sealed class BenchContent : IDisposable
{
    private readonly DirectoryInfo mSaves = Directory.CreateTempSubdirectory("bench");
    private readonly List<string> mFiles = [];

    public BenchContent()
    {
        GameSetup.Forget();
        App.DataFolder = mSaves.FullName;
    }

    public void Write(string path, string text)
    {
        var file = Resources.PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
        mFiles.Add(file);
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
        mFiles.ForEach(File.Delete);
        mSaves.Delete(recursive: true);
    }

    /// <summary>Loads a scene that is written in the benchmark, with a profile of its own, and forgets both afterwards.</summary>
    public static void InLevel(string scene, Action measure)
    {
        GameSetup.Forget();
        var saves = Directory.CreateTempSubdirectory("bench");
        App.DataFolder = saves.FullName;
        Resources.Supply("scenes/Bench.xml", scene);
        LoadLevel("Bench");
        measure();
        GameSetup.Forget();
        saves.Delete(recursive: true);
    }
}
