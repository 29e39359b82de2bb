using NightShift.Engine;
using static System.FormattableString;

namespace NightShift.Game;

/// <summary>Names the level and the size of the screen, for pictures that go with a bug report.</summary>
public class HudTextCurrentLevel : HudTextButton
{
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => currentState;

    protected override void ChangeState(StatePair newState)
    {
        ForceUpdateTextColor(newState);
        if (newState != ToSub(Normal))
            return;
        isTouchable = false;
        UpdateText(false);
    }

    // Also a reset and a change of font ask for its own text.
    public override void UpdateText(bool aProcessTags) => SetText(
        $"Current Level: {mGameManager.GetCurrentLevelFullString()}\n"
        + Invariant($"device size: {mGameManager.GetDeviceSize()}  width inches: {Screen.Width / Screen.Dpi}"), false);
}
