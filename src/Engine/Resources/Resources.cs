using System.Xml;

namespace NightShift.Engine;

/// <summary>
/// Built content by path below the content folder. What is missing is none, never an exception:
/// the caller logs what it misses and goes on.
/// </summary>
public static class Resources
{
    private static readonly Dictionary<(Type, string), object> sLoaded = [];
    private static readonly Dictionary<string, string> sSupplied = [];

    /// <summary>Folder of the built content.</summary>
    public static string Root { get; set; } = FindRoot();

    public static bool Exists(string path) => sSupplied.ContainsKey(path) || File.Exists(PathOf(path));

    /// <summary>A text that counts as the file of that path until <see cref="Forget"/>.</summary>
    public static void Supply(string path, string text) => sSupplied[path] = text;

    public static string PathOf(string path) => PathIn("", path);

    /// <summary>Names come from scripts and lists too: one that leads out of the folder stands for a file that isn't there.</summary>
    public static string PathIn(string folder, string name)
    {
        var root = Path.GetFullPath(Path.Combine(Root, folder));
        var file = name.Any(char.IsControl) ? "" : Path.GetFullPath(Path.Combine(root, name.Replace('\\', '/')));
        return file == root || file.StartsWith(root + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? file : Path.Combine(root, "-");
    }

    public static string? ReadText(string path) =>
        sSupplied.TryGetValue(path, out var text) ? text : Exists(path) ? File.ReadAllText(PathOf(path)) : null;

    /// <summary>Loads once, then answers from memory. <paramref name="load"/> may answer none.</summary>
    public static T? Get<T>(string path, Func<string, T?> load) where T : class => (T?)Get(typeof(T), path, load);

    internal static object? Get(Type type, string path, Func<string, object?> load)
    {
        if (sLoaded.TryGetValue((type, path), out var known))
            return known;
        var loaded = load(path);
        if (loaded is not null)
            sLoaded[(type, path)] = loaded;
        return loaded;
    }

    public static Template? LoadTemplate(string path) => Get(path, Template.Load);

    /// <summary>All of that kind that are in memory.</summary>
    public static IEnumerable<T> Loaded<T>() where T : class => sLoaded.Values.OfType<T>();

    /// <summary>A text file of the content that is cut off or garbled, and where. None when all are whole.</summary>
    public static string? FindDamage() =>
        Directory.EnumerateFiles(Root, "*.xml", SearchOption.AllDirectories).AsParallel().Select(DamageIn).FirstOrDefault(static damage => damage is not null);

    public static void Forget()
    {
        sLoaded.Clear();
        sSupplied.Clear();
    }

    private static string? DamageIn(string file)
    {
        try
        {
            using var reader = XmlReader.Create(file);
            while (reader.Read())
                continue;
            return null;
        }
        catch (Exception damage) when (damage is XmlException or IOException or UnauthorizedAccessException)
        {
            return $"{Path.GetRelativePath(Root, file)}: {damage.Message}";
        }
    }

    private static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            foreach (var candidate in new[] { "content-built", "build/content" })
            {
                var path = Path.Combine(folder.FullName, candidate);
                if (Directory.Exists(path))
                    return path;
            }
        }
        return Path.Combine(AppContext.BaseDirectory, "content-built");
    }
}
