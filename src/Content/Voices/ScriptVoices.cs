using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace NightShift.Content;

/// <summary>Finds what a level script lets be said: the face, the text and the voice stand next to each other there.</summary>
public static partial class ScriptVoices
{
    public static List<VoiceLine> Read(string script, IReadOnlyList<string> texts, StepOutput output)
    {
        var found = new List<VoiceLine>();
        string speaker = "", pack = "", id = "";
        string[] lines = File.ReadAllLines(script);
        for (int i = 0; i < lines.Length; i++)
        {
            if (lines[i].StartsWith("//", StringComparison.Ordinal) || Call().Match(lines[i]) is not { Success: true } call)
                continue;
            string first = call.Groups["first"].Value, second = call.Groups["second"].Value;
            switch (call.Groups["name"].Value)
            {
                case "SetPicture":
                    speaker = first;
                    break;
                case "SetTextIDS":
                    (pack, id) = (first, second);
                    break;
                default:
                    string name = Path.GetFileNameWithoutExtension(first);
                    if (found.Exists(line => line.Name == name))
                        break;
                    if (FindText(texts, pack, id) is { } text)
                        found.Add(new VoiceLine(name, speaker, text, i + 1));
                    else
                        output.Report(new ContentError(script, i + 1, $"the voice {name} has no text '{id}' in pack '{pack}'"));
                    break;
            }
        }
        return found;
    }

    private static string? FindText(IReadOnlyList<string> files, string pack, string id) => files
        .SelectMany(file => XDocument.Load(file).Descendants("TextPack"))
        .Where(p => (string?)p.Element("TextPackID") == pack)
        .SelectMany(p => p.Elements("Text"))
        .Where(t => (string?)t.Element("TextID") == id)
        .Select(t => (string?)t.Element("English"))
        .FirstOrDefault();

    [GeneratedRegex("""(?<name>SetPicture|SetTextIDS|PlayVoice)\("(?<first>[^"]*)"(\s*,\s*"(?<second>[^"]*)")?""")]
    private static partial Regex Call();
}
