/*
 * Makes sure that the font packages of the lock file are installed and lists their font files.
 * Install compares each locked version with the one in the package's own package.json, and runs
 * npm only when one differs or is missing. Whatever goes wrong with npm becomes a mistake in the
 * lock file.
 */
using System.Diagnostics;
using System.Text.Json.Nodes;

namespace NightShift.Content;

/// <summary>The fonts come as npm packages, listed in `content/fonts/package.json`.</summary>
public static class FontPackages
{
    public static string FolderIn(string contentRoot) => Path.Combine(contentRoot, "fonts", "node_modules");

    /// <summary>Installs them unless they are there; returns every font file.</summary>
    public static IReadOnlyList<string> Install(string contentRoot)
    {
        string folder = Path.Combine(contentRoot, "fonts");
        string list = Path.Combine(folder, "package-lock.json");
        // Without a lock file there is nothing to install, and the caller gets an empty list.
        if (!File.Exists(list))
            return [];
        if (!AreInstalled(list))
            RunNpm(folder, list);
        return [.. Directory.EnumerateFiles(FolderIn(contentRoot), "*.ttf", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
    }

    /// <summary>Every package of the lock file is there, in its version. After a pull some may not be.</summary>
    public static bool AreInstalled(string lockFile) =>
        Read(lockFile)!["packages"]!.AsObject().Where(package => package.Key != "").All(package =>
            JsonNode.DeepEquals(
                package.Value!["version"], Read(Path.Combine(Path.GetDirectoryName(lockFile)!, package.Key, "package.json"))?["version"]));

    /// <summary>
    /// A missing file gives null, so a package that is not there has no version to match the locked
    /// one and counts as not installed.
    /// </summary>
    private static JsonNode? Read(string file) => File.Exists(file) ? JsonNode.Parse(File.ReadAllText(file)) : null;

    private static void RunNpm(string folder, string list)
    {
        bool windows = OperatingSystem.IsWindows();
        // On Windows npm is a command script, which has to be started through cmd.
        var start = new ProcessStartInfo(windows ? "cmd" : "npm", windows ? "/c npm ci --no-audit --no-fund" : "ci --no-audit --no-fund")
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
        };
        try
        {
            using Process npm = Process.Start(start)!;
            // The output is dropped, but it must be read before the wait: npm would block on a
            // full pipe and never exit.
            npm.StandardOutput.ReadToEnd();
            npm.WaitForExit();
            if (npm.ExitCode != 0)
                throw new ContentError(list, 1, "npm could not install the fonts");
        }
        catch (System.ComponentModel.Win32Exception)
        {
            throw new ContentError(list, 1, "npm is needed to install the fonts: it comes with Node.js");
        }
    }
}
