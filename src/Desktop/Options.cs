using System.Globalization;
using NightShift.Engine;

namespace NightShift.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    public const string Help = """
        Night Shift Intern

          --scene NAME        starts there instead of at the logos
          --edit NAME         paints the grid of content/scenes/NAME.xml
          --size 1600x900     size of the window
          --fullscreen        fills the screen
          --data FOLDER       keeps saved games there
          --screenshot FILE   saves a picture as PNG after --after seconds (2 unless set) and ends
          --proof WAY         shows that way of the scene's proof; ends with 0 if it went as written, else with 1
          --speed SPEED       with --proof: as on another machine, with taps of 0.1 s. "slow" trembles between 25 and 40 frames
                              a second, "hitches" now and then takes up to 0.1 s for one; or a number of frames a second
          --hurry             with --proof: as fast as can be, only the proof's pictures are drawn
          --pictures FOLDER   with --proof: where its pictures go (build/pictures unless set)
          --do "COMMANDS"     plays by itself, for example "wait 2; tap 640 360; shot a.png; quit"; "-" reads them from the input
          --help              shows this

        Ends with 0, with 1 if a command or a proof failed, with 2 if it cannot start, with 3 if it broke down.
        """;

    // What graphics drivers can draw. Far beyond it the window system ends the program.
    private const int LongestSide = 16384;

    private const string FirstScene = "Init";

    public string Scene { get; init; } = FirstScene;

    public string? Edited { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool IsFullScreen { get; init; }

    public string? DataFolder { get; init; }

    public string? Screenshot { get; init; }

    public string Seconds { get; init; } = "2";

    public string Commands { get; init; } = "";

    public string? Way { get; init; }

    /// <summary>The tests' own, unless set.</summary>
    public Pace? Pace { get; init; }

    public bool IsHurried { get; init; }

    public string PictureFolder { get; init; } = Path.Combine("build", "pictures");

    public bool WantsHelp { get; init; }

    /// <summary>Who names a scene reads the console, and may not be there to close a message box.</summary>
    public bool WantsBoxes => HasPlayer && Scene == FirstScene && Edited is null;

    /// <summary>Who names a size gets exactly that.</summary>
    public bool SuitsScreen => HasPlayer && !HasSize;

    private bool HasPlayer => Commands == "" && Screenshot is null && Way is null;

    private bool HasSize { get; init; }

    /// <exception cref="FormatException">Says what is wrong.</exception>
    public static Options Read(string[] words)
    {
        var options = new Options();
        var rest = new Queue<string>(words);
        while (rest.TryDequeue(out var name))
        {
            options = name switch
            {
                "--help" or "-h" => options with { WantsHelp = true },
                "--fullscreen" => options with { IsFullScreen = true },
                "--hurry" => options with { IsHurried = true },
                "--scene" => options with { Scene = Value() },
                "--edit" => options with { Edited = Value() },
                "--size" => ReadSize(options, Value()),
                "--data" => options with { DataFolder = Value() },
                "--screenshot" => options with { Screenshot = Value() },
                "--after" => options with { Seconds = ReadSeconds(Value()) },
                "--proof" => options with { Way = Value() },
                "--speed" => options with { Pace = Pace.Read(Value()) },
                "--pictures" => options with { PictureFolder = Value() },
                "--do" => options with { Commands = Value() },
                _ => throw new FormatException($"There is no option '{name}'."),
            };

            string Value() => rest.TryDequeue(out var value) && !string.IsNullOrWhiteSpace(value)
                ? value
                : throw new FormatException($"{name} needs a value.");
        }
        return options;
    }

    private static Options ReadSize(Options options, string size) =>
        size.Split('x') is [var width, var height] && int.TryParse(width, out var x) && int.TryParse(height, out var y)
        && x is > 0 and <= LongestSide && y is > 0 and <= LongestSide
            ? options with { Width = x, Height = y, HasSize = true }
            : throw new FormatException($"'{size}' is no size like 1600x900.");

    private static string ReadSeconds(string seconds) =>
        float.TryParse(seconds, CultureInfo.InvariantCulture, out _) ? seconds : throw new FormatException($"'{seconds}' is no number of seconds.");
}
