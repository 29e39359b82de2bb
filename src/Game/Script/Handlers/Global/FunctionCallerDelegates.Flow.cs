/*
 * Gives scripts their flow control, which mLuaModule carries out, and the small logic and
 * arithmetic functions that build its conditions. A condition is worked out first, for example
 * Less(GetCount(name), 3), and its finished bool is then passed to WaitCondition or GoToLabelIf.
 * The functions that compare and combine are pure, while waits, labels, counters and skip settings
 * live in mLuaModule.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The script itself: its course, waits, jumps, counters and values.
public static partial class FunctionCallerDelegates
{
    public static void End() => mLuaModule.End();

    public static void StartLUA(string script) => mLuaModule.StartLUA(script);

    public static void StopLUA(string script) => mLuaModule.StopLUA(script);

    public static bool HasFinishedCutscene(string script) => mLuaModule.HasFinishedCutscene(script);

    public static void EndAllCutscenesExceptThisOne() => mLuaModule.EndAllCutscenesExceptThisOne();

    /// <summary>
    /// Sets the same flag that PauseWithoutMenu sets and UnPauseWithoutMenu clears. It is a plain
    /// bool, not a counter, so one clearing call ends it however often it was set.
    /// </summary>
    public static void LUAScriptsStartIgnorePause() => mLuaModule.mIgnorePause = true;

    public static void LUAScriptsEndIgnorePause() => mLuaModule.mIgnorePause = false;

    public static void DebugBreak() => mLuaModule.DebugBreak();

    public static void QuitApplication() => App.Quit();

    public static void FrameStart() => mLuaModule.FrameStart();

    public static void WaitTimeSinceFrameStart(float seconds) => mLuaModule.WaitTimeSinceFrameStart(seconds);

    public static void WaitTime(float seconds) => mLuaModule.WaitTime(seconds);

    public static void WaitTimeNow(float seconds) => mLuaModule.WaitTimeNow(seconds);

    /// <summary>
    /// The condition arrives as a finished bool, so this call cannot watch it change; a new value
    /// can only come with a new call.
    /// </summary>
    public static void WaitCondition(bool condition) => mLuaModule.WaitCondition(condition);

    public static void WaitTimeOrCondition(float seconds, bool condition) => mLuaModule.WaitTimeOrCondition(seconds, condition);

    public static void WaitOneFrame() => mLuaModule.WaitOneFrame();

    public static void GoToLabel(string label) => mLuaModule.GoToLabel(label);

    /// <summary>
    /// Called whether or not the condition holds; mLuaModule receives the bool and decides about
    /// the jump.
    /// </summary>
    public static void GoToLabelIf(string label, bool condition) => mLuaModule.GoToLabelIf(label, condition);

    public static void SetLabelToReturnIfModeChange(string label) => mLuaModule.SetLabelToReturnIfModeChange(label);

    public static void EndLabelToReturnIfModeChange() => mLuaModule.EndLabelToReturnIfModeChange();

    public static void Count(string counter) => mLuaModule.Count(counter);

    public static void ResetCount(string counter) => mLuaModule.ResetCount(counter);

    /// <summary>
    /// Gives a plain int, so it can go straight into Less, More, Leq, Moreq or IsEven.
    /// </summary>
    public static int GetCount(string counter) => mLuaModule.GetCount(counter);

    public static bool True() => true;

    public static bool False() => false;

    public static bool Not(bool a) => !a;

    /// <summary>
    /// Both values are worked out before the call, so a false first value does not spare the second
    /// one's evaluation or its side effects. The same goes for Or.
    /// </summary>
    public static bool And(bool a, bool b) => a && b;

    public static bool Or(bool a, bool b) => a || b;

    /// <summary>The first value decides how both are read. Scripts rely on all other kinds being neither equal nor unequal.</summary>
    public static bool Eq(VarInfo a, VarInfo b) => a.Type switch
    {
        CType.Bool => a.BoolValue == b.BoolValue,
        CType.Int => a.IntValue == b.IntValue,
        _ => false,
    };

    /// <summary>
    /// Not the plain opposite of Eq. For Int 3 and Int 4 it gives true, but when the first value is
    /// neither Bool nor Int both Eq and Neq give false, whereas Not(Eq(a, b)) would give true.
    /// </summary>
    public static bool Neq(VarInfo a, VarInfo b) => a.Type is CType.Bool or CType.Int && !Eq(a, b);

    public static bool Less(int a, int b) => a < b;

    public static bool More(int a, int b) => a > b;

    public static bool Leq(int a, int b) => a <= b;

    public static bool Moreq(int a, int b) => a >= b;

    /// <summary>
    /// Tests the lowest bit, which also works for zero and negative numbers: 0 and -4 are even, and
    /// -3 has the bit set and is odd.
    /// </summary>
    public static bool IsEven(int number) => (number & 1) == 0;

    public static Vector3 Vector(float x, float y, float z) => new(x, y, z);

    public static void AddSkipButton() => mLuaModule.AddSkipButton();

    public static void AddSkipButtonIfClicked() => mLuaModule.AddSkipButtonIfClicked();

    public static void RemoveSkipButton() => mLuaModule.RemoveSkipButton();

    public static void ResetSkipTime() => mLuaModule.ResetSkipTime();

    public static void ForceHideSkip() => mLuaModule.ForceHideSkip();

    public static void StartSkipButtonNotShownEvenIfTouch() => mLuaModule.StartSkipButtonNotShownEvenIfTouch();

    public static void EndSkipButtonNotShownEvenIfTouch() => mLuaModule.EndSkipButtonNotShownEvenIfTouch();

    /// <summary>
    /// A plain flag: a second start adds nothing, and a single EndIgnoreSkipUntilVideoEnd clears
    /// it.
    /// </summary>
    public static void StartIgnoreSkipUntilVideoEnd() => mLuaModule.mIgnoreSkipUntilVideoEnd = true;

    public static void EndIgnoreSkipUntilVideoEnd() => mLuaModule.mIgnoreSkipUntilVideoEnd = false;
}
