using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The lines of a script file that say something, joined where one goes on in the next.</summary>
public sealed class ScriptSource
{
    /// <summary>A line to compile and its number in the file.</summary>
    public readonly record struct Line(string Text, int Number);

    private ScriptSource(TextFile file) => (Name, Path) = (file.Name, file.Path);

    public string Name { get; }

    public string Path { get; }

    public List<Line> Lines { get; } = [];

    /// <summary>What the lines with an @ want to have loaded.</summary>
    public List<string> Preloads { get; } = [];

    public static ScriptSource Read(TextFile file)
    {
        var source = new ScriptSource(file);
        var texts = file.Text.Split('\n');
        for (var i = 0; i < texts.Length; i++)
        {
            var text = WithoutWideCharacters(texts[i]);
            if (text is "" or "\r" || text.StartsWith("//", StringComparison.Ordinal))
                continue;
            if (text[0] == '@')
            {
                source.Preloads.Add(text[1..]);
                continue;
            }
            if (text[^1] == '\r')
                text = text[..^1];
            var number = i + 1;
            while (text.Length > 0 && text[GetLastNonSpaceCharacterIndex(text)] == '+')
            {
                text = text[..^1];
                if (i + 1 < texts.Length)
                    text += texts[++i];
            }
            source.Lines.Add(new Line(text, number));
        }
        return source;
    }

    /// <summary>0 when there is none.</summary>
    private static int GetLastNonSpaceCharacterIndex(string text) => Math.Max(0, text.AsSpan().LastIndexOfAnyExcept(" \r\n"));

    private static string WithoutWideCharacters(string text) => text.AsSpan().ContainsAnyExceptInRange('\0', '\u00ff')
        ? string.Create(text.Length, text, static (result, source) =>
        {
            for (var i = 0; i < source.Length; i++)
                result[i] = source[i] > 255 ? '.' : source[i];
        })
        : text;
}
