using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The game on a content folder that the benchmark writes itself.</summary>
internal sealed class BenchContent : IDisposable
{
    private readonly string mUsual = Resources.Root;
    private readonly DirectoryInfo mFolder = Directory.CreateTempSubdirectory("bench");

    public BenchContent()
    {
        GameSetup.Forget();
        Resources.Root = mFolder.FullName;
        App.DataFolder = Resources.PathOf("saves");
    }

    public static void Write(string path, string text)
    {
        var file = Resources.PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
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
        Resources.Root = mUsual;
        mFolder.Delete(recursive: true);
        GameSetup.Forget();
    }
}
