namespace NightShift.Content;

/// <summary>Voices: of the lines in `content/voices/`, and of every line that a level script speaks.</summary>
public sealed class VoiceKind : IContentKind
{
    public const string Folder = "VoicesProfessorOstrakBrakkis";

    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        if (content.Find("voices", "speakers.txt").FirstOrDefault() is not { } speakers)
            yield break;
        foreach (string file in content.Find("voices", ".lines"))
            yield return new VoiceStep(content.Relative(file), speakers, file, script: null);
        var texts = ScriptVoices.ReadTexts(content.Find("XML/textdata", ".xml"));
        var taken = content.Find("voices", ".lines").SelectMany(File.ReadLines).Select(line => line.Split(' ')[0]).ToHashSet();
        foreach (string script in ScriptCall.FindScripts(content).Where(IsTalking))
            yield return new VoiceStep(content.Relative(script) + " voices", speakers, script, new ScriptVoices(script, texts, taken));
    }

    private static bool IsTalking(string script) => File.ReadAllText(script).Contains("PlayVoice", StringComparison.Ordinal);
}
