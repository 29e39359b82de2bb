/*
 * Reads the arguments, installs the fonts if needed, and then either writes one contact sheet or
 * builds the content into build/content. The exit code is 0 for success, 1 for mistakes in the
 * content and 2 for wrong arguments.
 */
using System.Diagnostics;
using NightShift.Content;

// content [--only PATTERN] [--sheet DRAWING out.png]
string root = FindRoot();
var content = new ContentFolder(Path.Combine(root, "content"));
var watch = Stopwatch.StartNew();
var lastShown = TimeSpan.Zero;
string? only = null;
string? sheet = null, sheetFile = null;

for (int i = 0; i < args.Length; i++)
{
    switch (args[i])
    {
        // The guard sends an option without its value to the usage text.
        case "--only" when i + 1 < args.Length:
            only = args[++i];
            break;
        case "--sheet" when i + 2 < args.Length:
            (sheet, sheetFile) = (args[++i], args[++i]);
            break;
        default:
            Console.Error.WriteLine("usage: content [--only PATTERN] [--sheet DRAWING out.png]");
            return 2;
    }
}

try
{
    // Comes before the build, since FontKind looks up its files in the installed packages.
    var fonts = new DrawingFonts(FontPackages.Install(content.Root));
    if (sheet != null)
    {
        ContactSheet.Write(content, fonts, sheet, sheetFile!);
        return 0;
    }
    var build = new ContentBuild(content, Path.Combine(root, "build", "content"),
        [new DrawingKind(fonts), new FontKind(), new SoundKind(), new SongKind(), new VoiceKind(), new ScriptKind(), new FilmKind(fonts)])
    { Progress = ShowProgress };
    IReadOnlyList<ContentError> errors = build.Run(only);
    foreach (ContentError error in errors)
        Console.Error.WriteLine(error);
    Console.WriteLine($"content: {build.Built} of {build.Total} built in {watch.Elapsed.TotalSeconds:F1} s");
    return errors.Count == 0 ? 0 : 1;
}
catch (ContentError error)
{
    // Mistakes land here when they are thrown outside a step's own build, as by the font list or
    // npm; Run collects the others and returns them.
    Console.Error.WriteLine(error);
    return 1;
}

void ShowProgress(string step, int left)
{
    // Called from several build threads at once, so the lock guards the time last shown. As that
    // starts at zero, builds under four seconds show no progress.
    lock (watch)
    {
        if (watch.Elapsed - lastShown < TimeSpan.FromSeconds(4))
            return;
        lastShown = watch.Elapsed;
        Console.WriteLine($"content: {step}, {left} to go");
    }
}

// Works from any folder of the project, and from a copy without the sources.
static string FindRoot()
{
    for (string? folder = Environment.CurrentDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        if (Directory.Exists(Path.Combine(folder, "content")) && File.Exists(Path.Combine(folder, "NightShift.slnx")))
            return folder;
    return Environment.CurrentDirectory;
}
