/*
 * Measures the script engine twice: a frame with 100 scripts waiting or looping, and the compiling
 * of 200 scripts of 50 lines. Run supplies the script texts and a small level whose LuaLoader
 * lists them, and loads it. MeasureRunning then starts them by name, and MeasureReading borrows
 * the function caller of the same LuaModule, so the level has to be loaded before either. Both
 * throw if the scripts do not work, since a broken script would give a time that means nothing.
 */
using System.Text;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A level that a hundred scripts tell at once, and the reading of two hundred.</summary>
internal static class ScriptBench
{
    private const int Running = 100;
    private const int Read = 200;

    /// <summary>
    /// Three ways to stay busy, dealt out in turn to 34, 33 and 33 scripts: one long wait, a jump
    /// back after every frame, and a condition to be tested again and again.
    /// </summary>
    private static readonly string[] sBusy =
    [
        "WaitTimeNow(1000000)",
        "--Loop\nWaitOneFrame()\nGoToLabel(\"Loop\")",
        "WaitCondition(GetCount(\"Never\") > 3 and (IsDialogActive() or Not(HasFinishedCutscene(\"Nobody\"))))",
    ];

    /// <summary>
    /// Ten calls of different shapes, with nested calls, methods, comparisons and text, repeated
    /// five times to make a script of 50 lines.
    /// </summary>
    private static readonly string[] sLines =
    [
        "FrameStart()", "CreateDialog()", "SetPicture(\"Vavove\",\"2aeo.aeo=aeoaeoQ\")", "SetTextIDS(\"Bench-0\",\"Line1\")",
        "GetDialog():SetText(GetTranslatedText(\"Bench-0\",\"Line1\"))", "CameraSetTransition(Mark,Default(),Medium())",
        "WaitCondition(CameraHasFinishedTransition() and GetCount(\"Taps\") >= 3)", "Mark:SetLookAtRotation(GetCameraPosition())",
        "PlayFxAtTime(\"FxCall\",1.5)", "WaitTimeSinceFrameStart(4)",
    ];

    public static void Run()
    {
        using var content = new BenchContent();
        var paths = new string[Running];
        for (var i = 0; i < Running; i++)
        {
            // The file is named Bench-0_LUA.txt, but the script is started as Bench-0 and looked
            // up as Bench-0_LUA; the three forms have to stay in step.
            Resources.Supply(paths[i] = $"Bench-{i}_LUA.txt", sBusy[i % sBusy.Length]);
            Resources.Supply($"Lua/UsedFiles/RESOURCES-Bench-{i}.xml", "<resources/>");
        }
        Resources.Supply("scenes/Bench.xml", $"""
            <scene><object template="Roots/Level"/><tilemap>...</tilemap><object template="Characters/Vavove" name="Vavove" tile="1,0"/>
            <object name="Mark"><Node/></object>
            <object><LuaLoader LuasToLoad="{string.Join(';', paths)}"/></object></scene>
            """);
        BenchContent.LoadLevel("Bench");
        MeasureRunning();
        MeasureReading();
    }

    private static void MeasureRunning()
    {
        var scripts = LuaModule.GetInstance();
        for (var i = 0; i < Running; i++)
            scripts.StartLUA($"Bench-{i}");
        // Two updates take the scripts past their first lines, so that one which ends at once is
        // caught by the check below and not timed as running.
        scripts.UpdateLua();
        scripts.UpdateLua();
        if (Enumerable.Range(0, Running).Any(i => !scripts.IsActiveCutscene($"Bench-{i}_LUA")))
            throw new InvalidOperationException("The scripts do not run");
        Measure.Print($"{Running} running scripts, a frame", 0.2, 1000, scripts.UpdateLua);
    }

    private static void MeasureReading()
    {
        var text = new StringBuilder();
        for (var i = 0; i < 50; i++)
            text.Append(sLines[i % sLines.Length]).Append('\n');
        var file = new TextFile("Bench.txt", text.ToString());
        var caller = LuaModule.GetInstance().mFunctionCaller;
        Measure.Print($"{Read} scripts of 50 lines compiled", 200, 10, () =>
        {
            for (var i = 0; i < Read; i++)
            {
                // Index 49 is the last of the 50 lines, and a null there is taken as a mistake in
                // the script. The source is read anew each time, so reading counts in the time.
                if (new LuaCode(ScriptSource.Read(file), caller).GetCodeCallInfo(49) is null)
                    throw new InvalidOperationException("The script has a mistake");
            }
        });
    }
}
