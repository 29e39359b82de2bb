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
}
