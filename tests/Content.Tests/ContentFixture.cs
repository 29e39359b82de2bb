namespace NightShift.Content.Tests;

/// <summary>A content folder of its own, built into another.</summary>
public sealed class ContentFixture : IDisposable
{
    private readonly string root = Directory.CreateTempSubdirectory("content-tests").FullName;

    public int Built { get; private set; }

    public string Put(string name, string text)
    {
        string path = Path.Combine(root, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
        return path;
    }

    public void Delete(string name) => File.Delete(Path.Combine(root, "content", name));

    public string Output(string name) => Path.Combine(root, "build", name);

    /// <summary>Builds and returns the mistakes as they are printed, without the folder.</summary>
    public string[] Build(string? only = null)
    {
        string folder = Path.Combine(root, "content");
        var build = new ContentBuild(new ContentFolder(folder), Path.Combine(root, "build"),
            [new DrawingKind(new DrawingFonts([])), new FontKind(), new SoundKind(), new SongKind(), new VoiceKind(), new ScriptKind()]);
        string[] errors = [.. build.Run(only).Select(e => e.ToString().Replace(folder + Path.DirectorySeparatorChar, ""))];
        Built = build.Built;
        return errors;
    }

    public void Dispose() => Directory.Delete(root, recursive: true);
}
