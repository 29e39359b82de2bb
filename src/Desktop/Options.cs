using System.Globalization;

namespace NightShift.Desktop;

/// <summary>What the command line asks for.</summary>
internal sealed record Options
{
    private const string Help = """
        Night Shift Intern

          --scene NAME        starts there instead of at the logos
          --edit NAME         paints the grid of content/scenes/NAME.xml
          --size 1600x900     size of the window
          --fullscreen        fills the screen
          --data FOLDER       keeps saved games there
          --screenshot FILE   saves a picture as PNG after --after seconds (2 unless set) and ends
          --proof WAY         shows that way of the scene's proof; ends with 0 if it went as written, else with 1
          --hurry             with --proof: as fast as can be, only the proof's pictures are drawn
          --pictures FOLDER   with --proof: where its pictures go (build/pictures unless set)
          --do "COMMANDS"     plays by itself, for example "wait 2; tap 640 360; shot a.png; quit"; "-" reads them from the input
        """;

    public string Scene { get; init; } = "Init";

    public string? Edited { get; init; }

    public int Width { get; init; } = 1280;

    public int Height { get; init; } = 720;

    public bool IsFullScreen { get; init; }

    public string? DataFolder { get; init; }

    public string? Screenshot { get; init; }

    public string Seconds { get; init; } = "2";

    public string Commands { get; init; } = "";

    public string? Way { get; init; }

    public bool IsHurried { get; init; }

    public string PictureFolder { get; init; } = Path.Combine("build", "pictures");

    /// <summary>None when the game should not start; the reason is printed.</summary>
    public static Options? Read(string[] words)
    {
        var options = new Options();
        for (var i = 0; i < words.Length; i++)
        {
            if (words[i] is "--fullscreen" or "--hurry")
            {
                options = words[i] == "--hurry" ? options with { IsHurried = true } : options with { IsFullScreen = true };
                continue;
            }
            var value = i + 1 < words.Length ? words[i + 1] : null;
            var next = value is null ? null : words[i++] switch
            {
                "--scene" => options with { Scene = value },
                "--edit" => options with { Edited = value },
                "--size" => ReadSize(options, value),
                "--data" => options with { DataFolder = value },
                "--screenshot" => options with { Screenshot = value },
                "--after" when float.TryParse(value, CultureInfo.InvariantCulture, out _) => options with { Seconds = value },
                "--proof" => options with { Way = value },
                "--pictures" => options with { PictureFolder = value },
                "--do" => options with { Commands = value },
                _ => null,
            };
            if (next is null)
            {
                Console.WriteLine(Help);
                return null;
            }
            options = next;
        }
        return options;
    }

    private static Options? ReadSize(Options options, string size) =>
        size.Split('x') is [var width, var height] && int.TryParse(width, out var x) && int.TryParse(height, out var y) && x > 0 && y > 0
            ? options with { Width = x, Height = y }
            : null;
}
