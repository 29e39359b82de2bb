namespace NightShift.Engine;

/// <summary>A text of the built content: a script, a table. Its name is the file's, without folder and ending.</summary>
public sealed class TextFile
{
    private TextFile(string name, string text)
    {
        Name = name;
        Text = text;
    }

    public string Name { get; }

    public string Text { get; }

    public static TextFile? Load(string path) =>
        Resources.ReadText(path) is { } text ? new TextFile(Path.GetFileNameWithoutExtension(path), text) : null;
}
