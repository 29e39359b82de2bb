namespace NightShift.Content;

/// <summary>All files below `content/`, listed once. Installed packages are left out.</summary>
public sealed class ContentFolder
{
    public ContentFolder(string root)
    {
        Root = Path.GetFullPath(root);
        Files = [.. Walk(Root).Order(StringComparer.Ordinal)];
    }

    public string Root { get; }
    public IReadOnlyList<string> Files { get; }

    /// <summary>Path below the content folder, with forward slashes.</summary>
    public string Relative(string file) => Path.GetRelativePath(Root, file).Replace('\\', '/');

    /// <summary>Files below a subfolder with the given extension.</summary>
    public IEnumerable<string> Find(string folder, string extension)
    {
        string start = Path.Combine(Root, folder) + Path.DirectorySeparatorChar;
        return Files.Where(f => f.StartsWith(start, StringComparison.Ordinal) && f.EndsWith(extension, StringComparison.Ordinal));
    }

    private static IEnumerable<string> Walk(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(folder))
            if (!Path.GetFileName(file).StartsWith('.'))
                yield return file;
        foreach (string sub in Directory.EnumerateDirectories(folder))
            if (Path.GetFileName(sub) != "node_modules")
                foreach (string file in Walk(sub))
                    yield return file;
    }
}
