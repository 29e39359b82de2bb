using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Walking with the keys: a press is a step, a held key one after the other.
public sealed partial class InputPC
{
    /// <summary>More, and he would go on long after the fingers have stopped.</summary>
    private const int MostPressesAhead = 2;

    /// <summary>Fingers are quicker than his feet: these wait for the step that he is making.</summary>
    private readonly List<Press> mPressesAhead = [];

    /// <summary>Has turned him round, and is still held.</summary>
    private Way? mWayBack;

    /// <summary>Where a terminal has called him.</summary>
    private Tile? mCalledTo;

    /// <summary>The stick is pushed, and has to come back before it makes another step.</summary>
    private bool mIsStickAway;

    private void Walk()
    {
        var flick = ReadFlick();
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
        // A click sends him elsewhere, and so does a terminal.
        var calledTo = intern.GetReachedTerminalTile();
        if (floor.HasBeenTouchDownReal() || (calledTo is not null && !ReferenceEquals(calledTo, mCalledTo)))
            mPressesAhead.Clear();
        mCalledTo = calledTo;
        if (mWayBack is not null && !IsHeld(mWayBack))
        {
            mWayBack = null;
            intern.EndWayBack();
        }
        RememberPresses(intern, flick);
        var held = ChooseHeld(intern);
        if (mPressesAhead.Count == 0)
        {
            if (held is not null && intern.IsReadyForStep(held.Facing))
                intern.TrySearchPathfindArrows(held.Facing, false);
            return;
        }
        var (pressed, hasGoneOn) = mPressesAhead[0];
        var isAlone = keysHeld == (IsHeld(pressed) ? 1 : 0);
        if (!intern.IsReadyForPressedStep(pressed.Facing, isAlone))
            return;
        mPressesAhead.RemoveAt(0);
        mWayBack = intern.IsWayBack(pressed.Facing) ? pressed : null;
        // For a turn that comes a tile later he first goes on, but only once.
        var isTurnAhead = intern.HasTurnAhead(pressed.Facing);
        if (isTurnAhead && hasGoneOn)
            return;
        if (isTurnAhead)
            mPressesAhead.Insert(0, new Press(pressed, HasGoneOn: true));
        // A second key is often held before the door that it is for, and must not stop him there.
        else if (held is not null && held != pressed && !intern.IsDoingPuzzle() &&
            !intern.CanStep(pressed.Facing) && intern.CanStep(held.Facing))
            return;
        intern.TrySearchPathfindArrows(pressed.Facing, true);
    }

    private void RememberPresses(LogicVavove intern, Way? flick)
    {
        foreach (var way in sWays)
        {
            var isFlick = way == flick && !intern.IsDoingPuzzle();
            if (!isFlick && !Input.WasPressed(way.Arrow) && !Input.WasPressed(way.Letter) && !mPad.WasPressed(way.Button))
                continue;
            if (intern.IsWayBack(way.Facing))
                mPressesAhead.Clear();
            else if (mPressesAhead.Count == MostPressesAhead)
                mPressesAhead.RemoveAt(MostPressesAhead - 1);
            mPressesAhead.Add(new Press(way, HasGoneOn: false));
        }
    }

    // That the stick gets there is a press too, but at a slant only one. It may tremble on its way.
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
        return wasAway ? null : flick;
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

    /// <param name="HasGoneOn">For a turn that came too early he has gone on by a tile, and takes it there or not at all.</param>
    private readonly record struct Press(Way Way, bool HasGoneOn);
}
