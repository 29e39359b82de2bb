/*
 * Parses the embedded command texts into FunctionInfo objects, one for each line that is neither
 * empty nor starts with '#'. Both Read methods are lazy, so a bad line throws only when the
 * enumeration gets there.
 */
using System.Text.RegularExpressions;

namespace NightShift.Game;

/// <summary>Reads the vocabulary of the scripts from the texts in "Script/Commands", which people read too.</summary>
public static partial class CommandTable
{
    private static readonly string[] sTexts = ["global", "objects"];

    public static IEnumerable<FunctionInfo> Read() => sTexts.SelectMany(Read);

    /// <summary>The commands of one of the texts.</summary>
    public static IEnumerable<FunctionInfo> Read(string name)
    {
        using var stream = typeof(CommandTable).Assembly.GetManifestResourceStream($"Commands/{name}.txt")!;
        using var reader = new StreamReader(stream);
        while (reader.ReadLine() is { } line)
        {
            // A line of blanks or an indented '#' is not skipped and ends in the FormatException.
            if (line.Length > 0 && line[0] != '#')
                yield return ReadCommand(line);
        }
    }

    private static FunctionInfo ReadCommand(string line)
    {
        if (Signature().Match(line) is not { Success: true } match)
            throw new FormatException($"'{line}' is no command");
        // "Bool IsInValidTile(Logic thing) Text" gives the result Bool, one argument type Logic
        // and the description "Text". Without a result the command is Void. The addressed object
        // is not listed.
        var result = match.Groups["result"];
        return new FunctionInfo(
            match.Groups["name"].Value,
            result.Success ? Enum.Parse<CType>(result.ValueSpan) : CType.Void,
            [.. match.Groups["type"].Captures.Select(static type => Enum.Parse<CType>(type.ValueSpan))])
        {
            Description = line[match.Length..],
        };
    }

    /// <summary>
    /// The repeated type group keeps all its captures, in order; parameter names are dropped.
    /// </summary>
    [GeneratedRegex(@"^((?<result>\w+) )?(?<name>\w+)\(((?<type>\w+) \w+(, )?)*\)( |$)")]
    private static partial Regex Signature();
}
