namespace NightShift.Engine;

/// <summary>A text of the built content: a script, a table. Its name is the file's, without folder and ending.</summary>
public sealed class TextFile(string path, string text)
{
    public string Name => System.IO.Path.GetFileNameWithoutExtension(Path);

    public string Path => path;

    public string Text => text;

    public static TextFile? Load(string path) => Resources.ReadText(path) is { } text ? new TextFile(path, text) : null;
}
