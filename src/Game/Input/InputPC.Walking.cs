using NightShift.Engine;

namespace NightShift.Game;

// Walking: tells the intern which direction keys are down and which are new. What they mean he knows himself.
public sealed partial class InputPC
{
    /// <summary>The newest last.</summary>
    private readonly List<Orientation8> mWaysHeld = [];

    private readonly List<Orientation8> mWaysPressed = [];

    private void Walk()
    {
        mWaysPressed.Clear();
        foreach (var way in sWays)
        {
            if (way == mFlick || Input.WasPressed(way.Arrow) || Input.WasPressed(way.Letter) || mPad.WasPressed(way.Button))
                mWaysPressed.Add(way.Facing);
            if (!IsHeld(way))
                mWaysHeld.Remove(way.Facing);
            else if (!mWaysHeld.Contains(way.Facing))
                mWaysHeld.Add(way.Facing);
        }
        if (mGameManager.mVavove is { IsDestroyed: false } intern &&
            mHudManager.IsHudElementActive("HudVavoveController") &&
            mHudManager.GetHudElement("HudVavoveController") is { } floor && !floor.IsTempDisabled())
            intern.FollowArrows(mWaysHeld, mWaysPressed);
        else if (mWaysPressed.Count > 0)
            mHudManager.ShowHudCantControl();
    }

    private bool IsHeld(Way way) => Input.IsDown(way.Arrow) || Input.IsDown(way.Letter) || mPad.IsDown(way.Button) ||
        IsPushed(mPad.LeftStick, way);
}
