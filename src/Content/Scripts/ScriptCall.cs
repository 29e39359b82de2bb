using System.Text.RegularExpressions;

namespace NightShift.Content;

/// <summary>A command of a level script whose first argument is a text; the second one is empty if it is none.</summary>
public sealed partial record ScriptCall(int Line, string Name, string First, string Second)
{
    private const string ScriptEnding = "_LUA.txt";

    public static IEnumerable<string> FindScripts(ContentFolder content) =>
        content.Files.Where(static file => file.EndsWith(ScriptEnding, StringComparison.Ordinal));

    public static IEnumerable<ScriptCall> ReadAll(string script)
    {
        string[] lines = File.ReadAllLines(script);
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].StartsWith("//", StringComparison.Ordinal))
                continue;
            foreach (Match call in Call().Matches(lines[i]))
                yield return new(i + 1, call.Groups["name"].Value, call.Groups["first"].Value, call.Groups["second"].Value);
        }
    }

    [GeneratedRegex("""(?<name>\w+)\("(?<first>[^"]*)"(\s*,\s*"(?<second>[^"]*)")?""")]
    private static partial Regex Call();
}
