using System.Xml.Linq;

namespace NightShift.Content;

/// <summary>Finds what a level script lets be said: the face, the text and the voice stand next to each other there.</summary>
public static class ScriptVoices
{
    public static List<VoiceLine> Read(string script, IReadOnlyList<string> texts, StepOutput output)
    {
        var found = new List<VoiceLine>();
        string speaker = "", pack = "", id = "";
        foreach (ScriptCall call in ScriptCall.ReadAll(script))
        {
            switch (call.Name)
            {
                case "SetPicture":
                    speaker = call.First;
                    break;
                case "SetTextIDS":
                    (pack, id) = (call.First, call.Second);
                    break;
                case "PlayVoice" or "PlayVoiceOffset":
                    string name = Path.GetFileNameWithoutExtension(call.First);
                    if (found.Exists(line => line.Name == name))
                        break;
                    if (FindText(texts, pack, id) is { } text)
                        found.Add(new VoiceLine(name, speaker, text, call.Line));
                    else
                        output.Report(new ContentError(script, call.Line, $"the voice {name} has no text '{id}' in pack '{pack}'"));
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
}
