using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A voice whose file is missing.</summary>
public class ScriptVoiceTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """PlayVoice("Assets/Resources/VoicesProfessorOstrakBrakkis/Nothing.wav")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "PlayVoice" or "PlayVoiceOffset" && call.Text(0) is { } voice
        && AudioClip.Load(voice.Replace("Assets/Resources/", "")) is null;
}
