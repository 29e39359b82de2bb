namespace NightShift.Game;

/// <summary>
/// A file is written beside the old one and takes its place only when it is complete, so whatever stops the program
/// leaves one or the other whole.
/// </summary>
internal static class WholeFile
{
    internal static void Write(string path, Action<Stream> fill)
    {
        path = RealPath(path);
        var unfinished = path + ".new";
        using (var stream = File.Create(unfinished))
        {
            fill(stream);
            stream.Flush(flushToDisk: true);
        }
        File.Move(unfinished, path, overwrite: true);
    }

    /// <summary>Who keeps his saves elsewhere, behind a link, finds them there.</summary>
    internal static string RealPath(string path) => new FileInfo(path) is { LinkTarget: not null } link
        ? link.ResolveLinkTarget(returnFinalTarget: true)!.FullName
        : path;
}
