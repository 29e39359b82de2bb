using NightShift.Engine;

namespace NightShift.Game.Tests;

public static class ContentFiles
{
    /// <summary>The XML files in and below a folder of the built content, named as scenes name them: "rooms/Ro".</summary>
    public static IEnumerable<string> NamesIn(string folder) => Directory
        .EnumerateFiles(Resources.PathOf(folder), "*.xml", SearchOption.AllDirectories)
        .Select(file => Path.ChangeExtension(Path.GetRelativePath(Resources.PathOf(folder), file), null).Replace('\\', '/'))
        .Order();
}
