/*
 * Writes to a text box, a background picture, the credits or a cutscene sign, where one is
 * present. Boxes and pictures are passed in by the script, while credits and signs are looked up
 * at each call. When the target is null the command is skipped.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Commands for the text box that GetDialog() answers. A scene without that box goes on without it.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// With no box, GetTextFunctionsData is not run either, because ?. skips the argument along
    /// with the call.
    /// </summary>
    public static void SetText(IDialogBox? box, string text) => box?.SetText(mLuaModule.GetTextFunctionsData(text));

    public static void SetTouchable(IDialogBox? box) => box?.SetTouchable();

    public static void SetNotTouchable(IDialogBox? box) => box?.SetNotTouchable();

    /// <summary>
    /// No box counts as finished text; a false here would leave a script waiting for an end that
    /// cannot come.
    /// </summary>
    public static bool GetIsTextEnd(IDialogBox? box) => box is null || box.GetIsTextEnd();

    public static void SetTotalTimeToWriteText(IDialogBox? box, float seconds) => box?.SetTotalTimeToWriteText(seconds);

    public static void SetTimeBetweenCharacters(IDialogBox? box, float seconds) => box?.SetTimeBetweenCharacters(seconds);

    public static void SetTextIDS(string pack, string text) => mLuaModule.SetTextIDS(pack, text);

    public static void StartTransition(HudCutsceneBackgroundImage? picture, string name) => picture?.StartTransition(name);

    public static void SetSpeed(HudCutsceneBackgroundImage? picture, float speed) => picture?.SetSpeed(speed);

    public static void StopShowAnimationAtHalf() => mLuaModule.GetCredits()?.StopShowAnimationAtHalf();

    public static void EndStopAtHalf() => mLuaModule.GetCredits()?.EndStopAtHalf();

    /// <summary>
    /// Searches the world anew and reaches only the first sign found. EndIgnoreVavoveDead repeats
    /// the search and does not remember which sign was changed here.
    /// </summary>
    public static void StartIgnoreVavoveDead() => World.FindFirst<HudCutsceneSign>()?.IgnoreVavoveDead();

    public static void EndIgnoreVavoveDead() => World.FindFirst<HudCutsceneSign>()?.EndIgnoreVavoveDead();

    public static void DisableAllCredits() => mLuaModule.DisableAllCredits();

    public static void DontStopVideoAtEnd() => mGameManager.DontStopVideoAtEnd();
}
