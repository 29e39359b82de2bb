using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Walking: tells the intern which direction keys are down and which are new. What they mean he knows himself.
public sealed partial class InputPC
{
    /// <summary>The newest last.</summary>
    private readonly List<Orientation8> mWaysHeld = [];

    private readonly List<Orientation8> mWaysPressed = [];

    /// <summary>The stick is pushed, and has to come back before that is a press again.</summary>
    private bool mIsStickAway;

    private void Walk()
    {
        var flick = ReadFlick();
        mWaysPressed.Clear();
        foreach (var way in sWays)
        {
            if (way == flick || Input.WasPressed(way.Arrow) || Input.WasPressed(way.Letter) || mPad.WasPressed(way.Button))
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

    // That the stick gets there is a press too, but at a slant only one, and none for the pieces of a puzzle. It may tremble on its way.
    private Way? ReadFlick()
    {
        Way? flick = null;
        var most = StickDown;
        foreach (var way in sWays)
        {
            if (Vector2.Dot(mPad.LeftStick, way.Stick) is var tilt && tilt > most)
                (flick, most) = (way, tilt);
        }
        var wasAway = mIsStickAway;
        mIsStickAway = flick is not null || (wasAway && mPad.LeftStick.Length() > StickDown / 2);
        return wasAway || mGameManager.mVavove is { IsDestroyed: false } intern && intern.IsDoingPuzzle() ? null : flick;
    }

    private bool IsHeld(Way way) => Input.IsDown(way.Arrow) || Input.IsDown(way.Letter) || mPad.IsDown(way.Button) ||
        Vector2.Dot(mPad.LeftStick, way.Stick) > StickDown;
}
