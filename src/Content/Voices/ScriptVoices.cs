namespace NightShift.Content;

/// <summary>Finds what a level script lets be said: the face, the text and the voice stand next to each other there.</summary>
public sealed class ScriptVoices
{
    /// <param name="taken">Names of the voices that somebody else makes. Those found here join them: two scripts may say the same, but
    /// steps run side by side, and must not write the same file.</param>
    public ScriptVoices(string script, ILookup<(string? Pack, string? Id), string?> texts, ISet<string> taken)
    {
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
                    if (!taken.Add(name))
                        break;
                    if (texts[(pack, id)].FirstOrDefault() is { } text)
                        Lines.Add(new VoiceLine(name, speaker, text, call.Line));
                    else
                        Mistakes.Add(new ContentError(script, call.Line, $"the voice {name} has no text '{id}' in pack '{pack}'"));
                    break;
            }
        }
    }

    public List<VoiceLine> Lines { get; } = [];
    public List<ContentError> Mistakes { get; } = [];

    /// <summary>The English words of all texts in these files.</summary>
    public static ILookup<(string? Pack, string? Id), string?> ReadTexts(IEnumerable<string> files) => files
        .SelectMany(static file => XmlFile.Load(file).Descendants("TextPack"))
        .SelectMany(pack => pack.Elements("Text"))
        .ToLookup(t => ((string?)t.Parent!.Element("TextPackID"), (string?)t.Element("TextID")), t => (string?)t.Element("English"));
}
