/*
 * Compiles a whole script on construction and keeps its calls by line index, along with the line
 * of each label and the beat of each line. Compile goes through the lines once and stops at the
 * first mistake; that line and those behind it keep a null call, for which FunctionCaller.Call
 * does nothing. Objects are looked up by name in this pass, so they have to be registered before a
 * script is constructed.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A compiled script: a call for each line, and where its labels are.</summary>
public sealed class LuaCode
{
    private const string NoLabel = "Error: No label";
    private const string KeyFrame = "--KeyFrame-";

    private readonly CallInfo?[] codeCallInfos;
    private readonly Dictionary<string, int> mLabelPosition = [];
    private readonly string?[] mFrame;

    public LuaCode(ScriptSource source, FunctionCaller aFunctionCaller)
    {
        Source = source;
        codeCallInfos = new CallInfo?[source.Lines.Count];
        mFrame = new string?[source.Lines.Count];
        // Comes last, because it reads Source and fills both arrays.
        Compile(aFunctionCaller);
    }

    public ScriptSource Source { get; }

    public int Length => codeCallInfos.Length;

    /// <summary>Name of the beat that a line belongs to.</summary>
    public string GetLabel(int aLine) => mFrame[aLine] ?? NoLabel;

    /// <summary>-1 without such a label.</summary>
    public int GetLabelLine(string aLabel) => mLabelPosition.GetValueOrDefault(aLabel, -1);

    public CallInfo? GetCodeCallInfo(int aLine) => codeCallInfos[aLine];

    public string GetCodeString(int aLine) => Source.Lines[aLine].Text;

    /// <summary>File and line.</summary>
    public string PlaceOf(int aLine) => $"{Source.Path}({Source.Lines[aLine].Number})";

    /// <summary>In one line, for whoever has to mend it.</summary>
    public void Report(int aLine, string? aMistake) => ContentProblems.Add($"{PlaceOf(aLine)}: {GetCodeString(aLine)}: {aMistake ?? "it fails"}");

    private void Compile(FunctionCaller functionCaller)
    {
        var frame = NoLabel;
        for (var i = 0; i < Length; i++)
        {
            var text = GetCodeString(i);
            if (GameManager.GetInstance().DebugLuaInstructions)
                Log.Info($"{text} {i}");
            // Too short even for a bare "--": the line keeps a null call, and GetLabel answers
            // NoLabel for it.
            if (text.Length < 2)
                continue;
            var call = functionCaller.LoadString(text, out var isWrong);
            if (isWrong)
            {
                Log.Error($" [ LUA Module ] Error: Cutscene: {Source.Name} KeyFrame: {frame} Line: {i} could not be loaded - {text}");
                Report(i, functionCaller.Mistake);
                return;
            }
            // Done before mFrame is filled, so a label line already belongs to the beat it opens.
            if (text.StartsWith("--", StringComparison.Ordinal))
                AddLabel(text, i, ref frame);
            codeCallInfos[i] = call;
            mFrame[i] = frame;
        }
    }

    private void AddLabel(string text, int line, ref string frame)
    {
        // The key is the whole line with its dashes, so GetLabelLine has to be asked with the same
        // text.
        if (!mLabelPosition.TryAdd(text, line))
            Report(line, "the label is there twice; the first counts");
        // "--KeyFrame-Intro-Bucle" opens the beat "Intro". A label without the marker leaves the
        // current beat as it is.
        if (text.Contains(KeyFrame, StringComparison.Ordinal))
            frame = text.Replace(KeyFrame, "").Replace("-Bucle", "");
    }
}
