namespace NightShift.Content;

/// <summary>Speaks all lines of one file.</summary>
public sealed class VoiceStep(string name, string speakers, string file, IReadOnlyList<string> texts, bool isScript) : IContentStep
{
    private const string Anyone = "Anyone";

    public string Name => name;
    public int Version => 2;
    public IReadOnlyList<string> Inputs { get; } = [speakers, file, .. texts];
    public IReadOnlyList<string> Converted { get; } = isScript ? [speakers] : [speakers, file];

    public void Build(StepOutput output)
    {
        Dictionary<string, Speaker> known = Speaker.ReadAll(speakers);
        List<VoiceLine> lines = isScript ? ScriptVoices.Read(file, texts, output) : ReadLines(output);
        foreach (VoiceLine line in lines)
        {
            if (!known.TryGetValue(line.Speaker, out Speaker? speaker) && !known.TryGetValue(Anyone, out speaker))
            {
                output.Report(new ContentError(file, line.Line, $"nobody called '{line.Speaker}' can speak: see {Path.GetFileName(speakers)}"));
                continue;
            }
            using Stream target = output.Create($"{VoiceKind.Folder}/{line.Name}.wav");
            new VoicePainter(speaker, line.Text).Paint().WriteWave(target);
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
