/*
 * Starts the game from the command line and turns the outcome into an exit code: 0 for help or
 * success, 1 for a run that was not content, 2 when it cannot start, 3 after a crash. Options come
 * first, since all later steps read them; then the crash handlers, then checks of the game's
 * folder, files and scene. Only after these does Play open the window and hand over to ProofShow
 * or a Director.
 */
using System.Xml;
using NightShift.Desktop;
using NightShift.Engine;
using NightShift.Game;

const string Title = "Night Shift Intern";
const int CannotStart = 2, Crashed = 3;

Options options;
try
{
    options = Options.Read(args);
}
catch (FormatException mistake)
{
    // Tell reads the options, which have no value yet, so this message goes straight to the
    // console.
    Console.Error.WriteLine($"{mistake.Message} --help lists the options.");
    return CannotStart;
}
if (options.WantsHelp)
{
    Console.WriteLine(Options.Help);
    return 0;
}
// Set before anything uses it: the crash log and the lock of SoleGame both go into this folder.
if (options.DataFolder is { } folder)
    App.DataFolder = folder;
// An exception on another thread does not reach the catch around Play; here it still gets its log
// and exit code 3.
AppDomain.CurrentDomain.UnhandledException += (_, crash) => Environment.Exit(TellOfCrash(crash.ExceptionObject));
WindowFailure.Happened += reason => Environment.Exit(Tell(reason, CannotStart));
if (!Directory.Exists(Resources.Root))
    return Tell($"The folder {Resources.Root} is missing. Unpack the whole archive, then start the game from there.", CannotStart);
// Half a game could write over a whole profile.
if (Resources.FindDamage() is { } damage)
    return Tell($"A file of the game is damaged. If you have changed it, mend it there; if not, unpack the archive again.\n{damage}", CannotStart);
if (!Scenes.Exists(options.Scene))
    return Tell($"There is no scene '{options.Scene}'.", CannotStart);
try
{
    return Play();
}
catch (Exception crash)
{
    // Caught here, the window is gone by now and cannot cover the message.
    return TellOfCrash(crash);
}

int Play()
{
    IDisposable? hold = null;
    // A proof begins with a profile of its own.
    if (options.Way is null && !SoleGame.TryBegin(out hold))
        return Tell("The game is already running. Two at a time would write over each other's progress.", CannotStart);
    // Null for a proof or where the folder cannot be written, which using allows. Disposal runs
    // backwards, so the folder stays held until the window is gone.
    using var sole = hold;
    using var signals = new EndSignals();
    using var window = new GameWindow(Title, options.Width, options.Height, options.IsFullScreen, options.SuitsScreen);
    Screen.IsGiven = options.IsFullScreen || !options.SuitsScreen;
    GameWindow.SetIcon(Resources.PathOf("icon/icon.png"));
    GameSetup.Prepare();
    if (options.Way is not null)
        return ProofShow.Run(window, options);
    var director = new Director(window);
    if (options.Edited is null)
        Scenes.Load(options.Scene);
    else if (!OpenPainter(options.Edited))
        return CannotStart;
    // With 3 seconds and a.png this hands over "wait 3", "shot a.png" and "quit", ahead of the
    // commands below.
    if (options.Screenshot is { } file)
        director.AddEach($"wait {options.Seconds}", $"shot {file}", "quit");
    if (options.Commands == "-")
        director.Listen(Console.In);
    else
        director.Add(options.Commands);
    director.Run();
    return director.IsContent ? 0 : 1;
}

int TellOfCrash(object crash)
{
    var log = CrashLog.Write(crash);
    // Tell only names the log, so the exception itself is printed when there is no log or no box.
    if (log is null || !options.WantsBoxes)
        Console.Error.WriteLine(crash);
    return Tell($"The game has broken down. {(log is null ? "No log could be written." : $"What happened is written in {log}")}", Crashed);
}

int Tell(string text, int exitCode)
{
    Console.Error.WriteLine(text);
    if (options.WantsBoxes)
        SystemBox.Show(Title, text);
    return exitCode;
}

// False makes Play return CannotStart. Exceptions of other kinds pass on to the catch around Play
// and count as a crash.
static bool OpenPainter(string scene)
{
    var path = Path.Combine("content", "scenes", scene + ".xml");
    try
    {
        GridPainter.Open(path);
        return true;
    }
    catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException or FormatException or XmlException)
    {
        Console.Error.WriteLine($"{path} cannot be painted: {trouble.Message}");
        return false;
    }
}
