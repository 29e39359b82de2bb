using System.Xml;
using NightShift.Desktop;
using NightShift.Engine;
using NightShift.Game;

if (Options.Read(args) is not { } options)
    return 2;
if (!Scenes.Exists(options.Scene))
{
    Console.Error.WriteLine($"There is no scene '{options.Scene}'.");
    return 2;
}
if (!GameWindow.HasScreen)
{
    Console.Error.WriteLine("There is no screen here; ./play brings a virtual one.");
    return 2;
}
if (options.DataFolder is { } folder)
    App.DataFolder = folder;
using var window = new GameWindow("Night Shift Intern", options.Width, options.Height, options.IsFullScreen);
GameSetup.Prepare();
if (options.Way is not null)
    return ProofShow.Run(window, options);
var director = new Director(window);
if (options.Edited is null)
    Scenes.Load(options.Scene);
else if (!OpenPainter(options.Edited))
    return 2;
if (options.Screenshot is { } file)
    director.Add($"wait {options.Seconds}; shot {file}; quit");
if (options.Commands == "-")
    director.Listen(Console.In);
else
    director.Add(options.Commands);
director.Run();
return director.IsContent ? 0 : 1;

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
