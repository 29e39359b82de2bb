/*
 * Passes caption commands to the shared mGameManager rather than to a target object, so these
 * methods carry no For attribute. Short argument lists are plain parameters, while the longer ones
 * are read by position from a CallInfo.
 */
using NightShift.Engine;

namespace NightShift.Game;

// What a camera writes over its picture, and subtitles.
public static partial class FunctionCallerDelegates
{
    public static void InitCameraMessages(int number) => mGameManager.InitializeCameraMessages(number);

    public static VarInfo AddCameraMessage(CallInfo call)
    {
        // Order matters: text, two floats, text, float, bool. A null string becomes "" before it
        // reaches the manager.
        mGameManager.AddCameraMessage(
            call.GetParam(0).StringValue ?? "", call.GetParam(1).FloatValue, call.GetParam(2).FloatValue,
            call.GetParam(3).StringValue ?? "", call.GetParam(4).FloatValue, call.GetParam(5).BoolValue);
        return default;
    }

    public static void DeleteCameraMessage(string text) => mGameManager.DeleteCameraMessage(text);

    public static VarInfo ShowSubtitleIfNeeded(CallInfo call)
    {
        // Scripts supply six values; the centred alignment and the final null are fixed here and
        // cannot be chosen by a script.
        mGameManager.ShowSubtitleIfNeeded(
            call.GetParam(0).FloatValue, call.GetParam(1).StringValue ?? "", call.GetParam(2).StringValue ?? "",
            call.GetParam(3).FloatValue, call.GetParam(4).FloatValue, call.GetParam(5).FloatValue,
            HudAlignment.Center, TextAlignment.Center, TextAnchor.MiddleCenter, null);
        return default;
    }
}
