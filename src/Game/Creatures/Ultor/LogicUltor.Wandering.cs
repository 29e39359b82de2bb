/*
 * Drives the calm life of the creature. UpdateIdle rests, searches a way to the next room and
 * hands over to Walk when the way is there; UpdateWalk returns to Idle at its end, which makes the
 * tour go round. WalkToPosition serves an errand from outside, and EscapeFromShower steps back out
 * of a shower; both end in Idle too. Gas comes first in all these updates.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// While it smells nothing: from room to room, on a script's errand, or out of a shower.
public partial class LogicUltor
{
    /// <summary>Seconds that it stands before it walks to a room.</summary>
    public float mIdleTime = 0.5f;

    /// <summary>Seconds that it stands after it has calmed down.</summary>
    public float mTimeToWaitUntilContinueAfterUnstransform = 1;

    /// <summary>
    /// Rooms already chosen in this round, whether or not they were reached.
    /// </summary>
    private readonly List<LogicRoom> mExploredRooms = [];
    /// <summary>
    /// Raised by entering Walk, which needs a finished path; it tells GetNextRoomCenter whether the
    /// round got anywhere.
    /// </summary>
    private bool mFoundPathToOneRoom;
    private float mCurrentIdleTime;
    private float mCurrentTimeToWaitUntilContinueAfterUnstransform;

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        SetLookAtDirectionAfterWalkToPosition(Orientation8.Default);
        SetNewState(To(LogicUltorState.WalkToPosition));
        // The search has to be under way before UpdateWalkToPosition runs, or that finds neither
        // search nor path and goes straight to Idle.
        SearchPathfind(aTarget.GetGraphicsWorldPosition());
    }

    /// <summary>Gas, a shower or prey, in this order; each test also takes its own timer or search a step on.</summary>
    private StatePair? NoticeSomething() =>
        HasToDieByGas() ? To(LogicUltorState.DieByGas)
        : HasToEscapeFromShower() ? To(LogicUltorState.EscapeFromShower)
        : CanChaseTarget() ? To(LogicUltorState.Smell)
        : null;

    private void EnterIdle()
    {
        // Clears what the last hunt left behind, so that the next scent can be followed and
        // sniffed to its end.
        mPathIsCut = mEndSmell = false;
        mFxWalk.PlayVibration = false;
        mFxWalk.PlayOneMoreAndStop();
        // State still names the state being left here, so the longer rest applies only after
        // calming down.
        mCurrentTimeToWaitUntilContinueAfterUnstransform = State == LogicUltorState.TransformToIdle ? mTimeToWaitUntilContinueAfterUnstransform : 0;
        // Showers count as solid for the paths planned from here, so that the tour leads round
        // them.
        SetPathfindLayerMask(SolidMask | mGameManager.LayerMaskShower);
        if (mIdleTime > 0)
            SetIdleAnimation();
        mCurrentIdleTime = 0;
    }

    private StatePair UpdateIdle()
    {
        // Both timers run at once and don't add up: after calming down it stands 1 second,
        // otherwise 0.5, with the default times.
        mCurrentTimeToWaitUntilContinueAfterUnstransform = MathF.Max(0, mCurrentTimeToWaitUntilContinueAfterUnstransform - Time.Delta);
        var hasRested = mCurrentTimeToWaitUntilContinueAfterUnstransform == 0;
        if (hasRested && mIdleTime <= 0)
            SetWalkAnimation();
        else
            SetIdleAnimation();
        FillPosibleTargets();
        mCurrentIdleTime += Time.Delta;
        if (NoticeSomething() is { } next)
            return next;
        // Without rooms there is nothing to tour, so it keeps watch where it stands.
        if (hasRested && (mIsGuardMode || LogicRoom.sAllRooms.Count == 0))
        {
            GuardHere();
            return To(LogicUltorState.GuardIdle);
        }
        // The search runs during the rest; a way that is found early waits here until both timers
        // are through.
        if (HasNonIntermediatePathfind())
            return hasRested && mCurrentIdleTime >= mIdleTime ? To(LogicUltorState.Walk) : currentState;
        // One search at a time. If it fails, the next call picks another room, because the failed
        // one is already in mExploredRooms.
        if (!IsSearchingPathfind())
            SearchPathfind(GetNextRoomCenter());
        return currentState;
    }

    /// <summary>
    /// Gives the first room in list order that this round hasn't chosen. When none is left, a new
    /// round begins with a random room.
    /// </summary>
    private Vector3 GetNextRoomCenter()
    {
        var rooms = LogicRoom.sAllRooms;
        if (rooms.Count == 0)
            return GetGraphicsWorldPosition();
        // With 3 rooms that can't be reached, the fourth call finds none here and turns guard mode
        // on.
        var room = rooms.Find(candidate => !mExploredRooms.Contains(candidate));
        if (room == null)
        {
            // It reached none of them.
            mIsGuardMode |= !mFoundPathToOneRoom;
            mFoundPathToOneRoom = false;
            mExploredRooms.Clear();
            room = rooms[Dice.Range(0, rooms.Count)];
        }
        // Noted on choice and not on arrival, or an unreachable room would be chosen again and
        // again.
        mExploredRooms.Add(room);
        return room.GetPosition();
    }

    private void EnterWalk()
    {
        SetWalkAnimation();
        mFoundPathToOneRoom = true;
    }

    private StatePair UpdateWalk()
    {
        SetWalkAnimation();
        if (NoticeSomething() is { } next)
            return next;
        // The way has ended or was lost; Idle then chooses the next room, unless it has become a
        // guard.
        if (!HasNonIntermediatePathfind())
            return To(mIsGuardMode ? LogicUltorState.GuardIdle : LogicState.Idle);
        Plod(slowest: 0.25f);
        return currentState;
    }

    /// <summary>It all but stops each time a foot comes down.</summary>
    private void Plod(float slowest)
    {
        // With mSpeed 0.5 and slowest 0.25, frames 1 and 4 give 0.3, frames 2 and 5 give 0.125,
        // and the others 0.5. It is set before ProcessPathfind so that it holds for this frame's
        // step.
        SetSpeedFactor(mSpeed * mSprite.GetCurrentFrame() switch { 1 or 4 => 0.6f, 2 or 5 => slowest, _ => 1 });
        ProcessPathfind();
    }

    /// <summary>
    /// Prey isn't looked for here, so a scent can't break off the errand; gas and showers can.
    /// </summary>
    private StatePair UpdateWalkToPosition()
    {
        SetWalkAnimation();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        if (HasToEscapeFromShower())
            return To(LogicUltorState.EscapeFromShower);
        if (IsSearchingPathfind() || HasPathfind())
        {
            ProcessPathfind();
            return currentState;
        }
        SetDirectionAfterWalkIfNeeded();
        return To(LogicState.Idle);
    }

    /// <summary>
    /// A touched shower or energy door counts only if it is on the creature's own tile or the one
    /// it is heading for, so brushing past one in the next tile doesn't turn it back.
    /// </summary>
    private bool HasToEscapeFromShower() =>
        (HasCollidedWith(InGameType.Shower, true) || HasCollidedWith(InGameType.EnergyDoor, true)) &&
        mLogicInGameCollided!.GetCurrentTile() is { } tile && (tile == GetCurrentTile() || tile == Route.GetTileIAmGoing(false));

    private void EnterEscapeFromShower()
    {
        // Leaves showers out of the mask, since it may stand in one and has to get out; EnterIdle
        // puts them back in.
        SetPathfindLayerMask(SolidMask | mGameManager.LayerMaskVentilation);
        // State is still the one being left. After TransformToIdle the way back is reckoned from
        // mOrientationBefore, not from how it faces now.
        GoTileBackwardsIfPossible(State == LogicUltorState.TransformToIdle ? mOrientationBefore : GetOrientation8());
    }

    private StatePair UpdateEscapeFromShower()
    {
        SetWalkAnimation();
        if (HasToDieByGas())
            return To(LogicUltorState.DieByGas);
        // With neither a way back nor a search running it gives up at once and returns to Idle.
        if (HasNonIntermediatePathfind())
            ProcessPathfind();
        else if (!IsSearchingPathfind())
            return To(LogicState.Idle);
        return currentState;
    }
}
