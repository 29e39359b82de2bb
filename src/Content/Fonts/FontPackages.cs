using System.Diagnostics;

namespace NightShift.Content;

/// <summary>The fonts come as npm packages, listed in `content/fonts/package.json`.</summary>
public static class FontPackages
{
    /// <summary>Installs them unless they are there; returns every font file.</summary>
    public static IReadOnlyList<string> Install(string contentRoot)
    {
        string folder = Path.Combine(contentRoot, "fonts");
        string packages = Path.Combine(folder, "node_modules");
        string list = Path.Combine(folder, "package-lock.json");
        if (!File.Exists(list))
            return [];
        if (!Directory.Exists(packages))
            RunNpm(folder, list);
        return [.. Directory.EnumerateFiles(packages, "*.ttf", SearchOption.AllDirectories).Order(StringComparer.Ordinal)];
    }

    private static void RunNpm(string folder, string list)
    {
        bool windows = OperatingSystem.IsWindows();
        var start = new ProcessStartInfo(windows ? "cmd" : "npm", windows ? "/c npm ci --no-audit --no-fund" : "ci --no-audit --no-fund")
        {
            WorkingDirectory = folder,
            RedirectStandardOutput = true,
        };
        try
        {
            using Process npm = Process.Start(start)!;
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
