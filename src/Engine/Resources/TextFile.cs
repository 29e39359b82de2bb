namespace NightShift.Engine;

/// <summary>A text of the built content: a script, a table. Its name is the file's, without folder and ending.</summary>
public sealed class TextFile
{
    private TextFile(string path, string text)
    {
        Path = path;
        Text = text;
    }

    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Path { get; }

    public string Text { get; }

    public static TextFile? Load(string path) => Resources.ReadText(path) is { } text ? new TextFile(path, text) : null;
}
