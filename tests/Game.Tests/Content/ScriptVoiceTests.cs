using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A voice whose file is missing.</summary>
public class ScriptVoiceTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """PlayVoice("Assets/Resources/VoicesProfessorOstrakBrakkis/Nothing.wav")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "PlayVoice" or "PlayVoiceOffset" && call.Text(0) is { } voice
        && Load(voice) is null;

    /// <summary>Voices are made from the texts, so a new text may outlast its old time.</summary>
    [Fact]
    public void Nobody_is_cut_short()
    {
        var (cut, spoken) = (new HashSet<string>(), default(ScriptCall));
        foreach (var call in Levels.Calls)
        {
            if (call.Name == "FrameStart" || call.Script != spoken?.Script)
                spoken = null;
            if (call.Name == "PlayVoice")
                spoken = call;
            if (call.Name is not ("WaitTimeSinceFrameStart" or "WaitTimeNow"))
                continue;
            if (spoken?.Text(0) is { } voice && Load(voice)?.Length > call.Call.GetParamWithoutTransformingFunctions(0).FloatValue)
                cut.Add(spoken.ToString());
            spoken = null;
        }
        Mistakes.AssertNone(cut);
    }

    private static AudioClip? Load(string voice) => AudioClip.Load(voice.Replace("Assets/Resources/", ""));
}
