using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Walking with the keys: a press is a step, a held key one after the other.
public sealed partial class InputPC
{
    /// <summary>More, and he would go on long after the fingers have stopped.</summary>
    private const int MostPressesAhead = 2;

    /// <summary>Fingers are quicker than his feet: these wait for the step that he is making.</summary>
    private readonly List<Way> mPressesAhead = [];

    /// <summary>Has turned him round, and is still held.</summary>
    private Way? mWayBack;

    private void Walk()
    {
        var keysHeld = 0;
        foreach (var way in sWays)
            keysHeld += IsHeld(way) ? 1 : 0;
        if (keysHeld == 0 && mPressesAhead.Count == 0 && mWayBack is null)
            return;
        if (mGameManager.mVavove is not { IsDestroyed: false } intern ||
            !mHudManager.IsHudElementActive("HudVavoveController") ||
            mHudManager.GetHudElement("HudVavoveController") is not { } floor || floor.IsTempDisabled())
        {
            mPressesAhead.Clear();
            mWayBack = null;
            if (keysHeld > 0)
                mHudManager.ShowHudCantControl();
            return;
        }
        // A click sends him elsewhere.
        if (floor.HasBeenTouchDownReal())
            mPressesAhead.Clear();
        if (mWayBack is not null && !IsHeld(mWayBack))
        {
            mWayBack = null;
            intern.EndWayBack();
        }
        RememberPresses(intern);
        var held = ChooseHeld(intern);
        if (mPressesAhead.Count == 0)
        {
            if (held is not null && intern.IsReadyForStep(held.Facing))
                intern.TrySearchPathfindArrows(held.Facing, false);
            return;
        }
        var pressed = mPressesAhead[0];
        var isAlone = keysHeld == (IsHeld(pressed) ? 1 : 0);
        if (!intern.IsReadyForPressedStep(pressed.Facing, isAlone))
            return;
        mPressesAhead.RemoveAt(0);
        if (intern.IsWayBack(pressed.Facing))
            mWayBack = pressed;
        // A second key is often held before the door that it is for, and must not stop him there.
        if (held is null || held == pressed || intern.IsDoingPuzzle() || intern.CanStep(pressed.Facing) || !intern.CanStep(held.Facing))
            intern.TrySearchPathfindArrows(pressed.Facing, true);
    }

    private void RememberPresses(LogicVavove intern)
    {
        foreach (var way in sWays)
        {
            if (!Input.WasPressed(way.Arrow) && !Input.WasPressed(way.Letter) && !mPad.WasPressed(way.Button))
                continue;
            if (intern.IsWayBack(way.Facing))
                mPressesAhead.Clear();
            else if (mPressesAhead.Count == MostPressesAhead)
                mPressesAhead.RemoveAt(MostPressesAhead - 1);
            mPressesAhead.Add(way);
        }
    }

    private Way? ChooseHeld(LogicVavove intern)
    {
        Way? chosen = null;
        var lowest = int.MaxValue;
        foreach (var way in sWays)
        {
            if (IsHeld(way) && intern.RankStep(way.Facing) is var rank && rank < lowest)
                (chosen, lowest) = (way, rank);
        }
        return chosen;
    }

    private bool IsHeld(Way way) => Input.IsDown(way.Arrow) || Input.IsDown(way.Letter) || mPad.IsDown(way.Button) ||
        Vector2.Dot(mPad.LeftStick, way.Stick) > StickDown;
}
