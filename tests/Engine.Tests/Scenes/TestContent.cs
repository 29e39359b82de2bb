namespace NightShift.Engine.Tests;

/// <summary>A content folder of its own, gone after the test.</summary>
public sealed class TestContent : IDisposable
{
    private readonly string mOldRoot = Resources.Root;
    private readonly string mFolder = Directory.CreateTempSubdirectory("night-shift-").FullName;

    public TestContent()
    {
        GameLoop.Reset();
        Resources.Forget();
        ContentProblems.Clear();
        Resources.Root = mFolder;
    }

    public void Add(string path, string text)
    {
        var file = Resources.PathOf(path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    public void LoadScene(string text)
    {
        Add("scenes/Test.xml", text);
        NightShift.Engine.Scenes.Load("Test");
        GameLoop.RunFrame(1f / 60);
    }

    public void Dispose()
    {
        GameLoop.Reset();
        Resources.Forget();
        Directory.Delete(mFolder, recursive: true);
        Resources.Root = mOldRoot;
    }
}
