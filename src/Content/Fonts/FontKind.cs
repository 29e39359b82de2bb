namespace NightShift.Content;

/// <summary>The fonts listed in `fonts/fonts.txt`.</summary>
public sealed class FontKind(IReadOnlyList<string> installed) : IContentKind
{
    private static readonly string[] SystemFolders =
    [
        "/usr/share/fonts", "/usr/local/share/fonts", "/Library/Fonts", "/System/Library/Fonts",
        Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".local/share/fonts"),
    ];

    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        string list = Path.Combine(content.Root, "fonts", "fonts.txt");
        if (!File.Exists(list))
            yield break;
        string[] texts = [.. content.Files.Where(f => f.EndsWith(".xml", StringComparison.Ordinal))];
        int line = 0;
        foreach (string text in File.ReadLines(list))
        {
            line++;
            string[] words = text.StartsWith('#') ? [] : text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0)
                continue;
            if (words.Length < 2 || (words.Length > 2 && words[2] != "used"))
                throw new ContentError(list, line, "a font is: name file [used]");
            string[] file = words[1].Split('#');
            if (Find(file[0]) is { } path)
                yield return new FontStep("fonts/" + words[0], path, file.Length > 1 ? int.Parse(file[1]) : 0, list, line, words.Length > 2 ? texts : null);
            else if (file[0].StartsWith('@'))
                throw new ContentError(list, line, $"no font '{file[0]}' in the installed packages");
            else
                Console.WriteLine($"note: {file[0]} is not installed, so the game does without {words[0]} and the language that needs it (Debian: fonts-noto-cjk)");
        }
    }

    private string? Find(string file) =>
        file.StartsWith('@')
            ? installed.FirstOrDefault(f => f.Replace('\\', '/').EndsWith("/" + file, StringComparison.Ordinal))
            : SystemFolders.Where(Directory.Exists).SelectMany(f => Directory.EnumerateFiles(f, file, SearchOption.AllDirectories)).FirstOrDefault();
}
