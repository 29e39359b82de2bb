namespace NightShift.Content;

/// <summary>Speaks all lines of one file.</summary>
/// <param name="script">What the file lets be said, if it is a level script.</param>
public sealed class VoiceStep(string name, string speakers, string file, ScriptVoices? script) : IContentStep
{
    private const string Anyone = "Anyone";

    public string Name => name;
    public int Version => 5;
    public IReadOnlyList<string> Inputs { get; } = [speakers, file];
    public IReadOnlyList<string> Converted { get; } = script is null ? [speakers, file] : [speakers];
    public string Excerpt => string.Join('\n', script?.Lines.Select(static line => $"{line.Name} {line.Text}") ?? []);

    public void Build(StepOutput output)
    {
        script?.Mistakes.ForEach(output.Report);
        SoundFiles.WritePacked(output, Speak(script?.Lines ?? ReadLines(output), output));
    }

    private IEnumerable<(string Path, Sound Sound)> Speak(List<VoiceLine> lines, StepOutput output)
    {
        Dictionary<string, Speaker> known = Speaker.ReadAll(speakers);
        foreach (VoiceLine line in lines)
        {
            if (known.TryGetValue(line.Speaker, out Speaker? speaker) || known.TryGetValue(Anyone, out speaker))
                yield return ($"{VoiceKind.Folder}/{line.Name}", new VoicePainter(speaker, line.Text).Paint());
            else
                output.Report(new ContentError(file, line.Line, $"nobody called '{line.Speaker}' can speak: see {Path.GetFileName(speakers)}"));
        }
    }

    /// <summary>`Name Speaker: text`</summary>
    private List<VoiceLine> ReadLines(StepOutput output)
    {
        var lines = new List<VoiceLine>();
        string[] all = File.ReadAllLines(file);
        for (int i = 0; i < all.Length; i++)
        {
            if (all[i].Trim() == "" || all[i][0] == '#')
                continue;
            string[] parts = all[i].Split(':', 2, StringSplitOptions.TrimEntries);
            string[] words = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length == 2 && words.Length == 2)
                lines.Add(new VoiceLine(words[0], words[1], parts[1], i + 1));
            else
                output.Report(new ContentError(file, i + 1, "write 'Name Speaker: text'"));
        }
        return lines;
    }
}
