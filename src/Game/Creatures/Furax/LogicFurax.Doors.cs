/*
 * Takes the goal that a door search has left in mFoundGoal, walks to the door's side or to a
 * terminal, and waits there until the target can be reached. Both door states first ask for
 * interruptions and reasons to leave, then call TakeFoundGoal, which copies the way and sets
 * mDoorReal, mCurrentDoorPosition and mTerminalReal together. Door events come in from outside
 * these states: they drop the goal, exclude tiles from the way or ask for new searches. A change
 * of goal may cost a moment's hesitation and a thought, both counted down in UpdateThinking.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Walking to the door that it has chosen, waiting there, and what it makes of doors that move.
public partial class LogicFurax
{
    /// <summary>With prey nearer than this there is no time to think.</summary>
    private const float TooCloseToThink = 366;

    public LogicDoorBase[] mDoorsToIgnore = [];

    /// <summary>Seconds that one of a pack hesitates before it walks to a door.</summary>
    public float mTimeBeforeGoToDoorWalkWhenCoordinated = 0.2f;

    /// <summary>
    /// The door it is bound for or waiting at, null without a goal; replaced only after
    /// TakeFoundGoal has compared it with the new one.
    /// </summary>
    protected LogicDoorBase? mDoorReal;

    /// <summary>
    /// A set, so ignoring a door twice still takes only one DontIgnoreDoor to undo.
    /// </summary>
    private readonly HashSet<LogicInGame> mDoorsToIgnoreList = [];
    private int mCurrentDoorPosition = NoSide;
    /// <summary>
    /// Seconds of standing still that are left. UpdateThinking counts them down to 0 and shows no
    /// queued thought before then.
    /// </summary>
    private float mCurrentTimeBeforeGoToDoorWalk;
    private bool mIsValidThinkWhenBackToDoorState;

    /// <summary>
    /// True when the goal door is active but its tile is still barred from the way, as after
    /// OnDoorChange excluded it and it opened again.
    /// </summary>
    private bool IsAvoidingOpenGoalDoor =>
        mDoorReal != null && mDoorReal.mIsFunctionActivated && HasExcludedDoorTile(mDoorReal.GetCurrentTile());

    public bool IsIgnoreDoor(LogicDoorBase aDoor) => mDoorsToIgnoreList.Contains(aDoor);

    /// <summary>
    /// Ignoring a door that is not the goal only records it. If it is the goal, the goal is dropped
    /// before the thinking starts, and the whole pack is told to search for doors again.
    /// </summary>
    public void IgnoreDoor(LogicInGame aDoor)
    {
        mDoorsToIgnoreList.Add(aDoor);
        if (aDoor != mDoorReal)
            return;
        mDoorReal = null;
        ThinkOfAnotherGoal();
    }

    public void DontIgnoreDoor(LogicInGame aDoor) => mDoorsToIgnoreList.Remove(aDoor);

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is not (InGameType.Door or InGameType.SystemDoor))
            return;
        // An opening and a closing can both change whether the direct way is free, so this comes
        // before the two are told apart.
        mHasToResetDirectPath = true;
        if (aIsOpen)
        {
            // A target that was out of reach may be reachable through the door that has just
            // opened.
            mUnreachableTargets.Clear();
            mHasToResetUnreachableTargets = true;
        }
        else if (aType == InGameType.Door && mTileZoneController.GetDoor(aTile) is { mIgnoreFuraxBlockers: false }
            && HasNonIntermediatePathfind() && OwnPath.GetTilesPath().Contains(aTile)
            && GetCurrentTile() is { } own && EscapeSearch.Distance(own, aTile) > 1)
        {
            // It does not fall for the same door twice, until it has been to see it.
            ExcludeTile(aTile, isDoorTile: true);
        }
    }

    /// <summary>
    /// New waiting places make earlier search results stale, whichever door they belong to. The
    /// goal is dropped only if it is this door, and without the thought that IgnoreDoor brings.
    /// </summary>
    public void OnDoorWaitsChanged(LogicDoorBase aDoor)
    {
        ResetSearches();
        if (aDoor != mDoorReal)
            return;
        mDoorReal = null;
        LeaveDoorTable();
    }

    private void ThinkOfAnotherGoal()
    {
        mTerminalReal = null;
        LeaveDoorTable();
        ThinkNow();
        // The others may have chosen their doors with this one's choice in mind, so they have to
        // choose again too.
        foreach (var furax in sAllFurax)
            furax.mHasToResetSearchDoor = true;
    }

    private void GiveUpDoor()
    {
        LeaveDoorTable();
        ResetSearches();
        mDoorReal = null;
        mCurrentDoorPosition = NoSide;
    }

    /// <summary>
    /// Only a calm one that heeds its pack waits; the others keep whatever time they have left.
    /// </summary>
    private void HesitateIfInPack()
    {
        if (!mIsTransformed && mIsCoordinated && !mIgnoreOtherCoordinatedForWallSearch)
            mCurrentTimeBeforeGoToDoorWalk = mTimeBeforeGoToDoorWalkWhenCoordinated;
    }

    private void EnterWaitingAtDoor()
    {
        SetIdleAnimation();
        HesitateIfInPack();
        mHasToResetSearchDoor = true;
        // Where State reads as one of these, ThinkAboutNewGoal queues no thought for a new goal.
        mIsValidThinkWhenBackToDoorState =
            State is not (LogicState.Idle or LogicFuraxState.Speak or LogicFuraxState.EscapeToShower or LogicFuraxState.Escape);
    }

    private StatePair UpdateWaitingAtDoor()
    {
        if (mDoorReal != null)
        {
            // Stays set once the door has been seen broken, even after the goal changes;
            // SearchWayToUltor then picks the layer mask without doors.
            mHasToEscapeFromUltorThroughBrokenDoor |= mDoorReal.IsCrashedOrDestroyed();
            // It stands before the open door and sees it, so the tile may be used again.
            if (mDoorReal.mIsFunctionActivated)
                RemoveExcludedTile(mDoorReal.GetCurrentTile(), isDoorTile: true);
        }
        if ((Interruption(AtDoors) ?? LeavesDoor()) is { } next)
            return next;
        TakeFoundGoal();
        // A terminal needs only a way to it. Without one, the way must also end on another tile,
        // or it would switch to walking and arrive at once.
        if (mFoundGoal is { } goal && (goal.Terminal != null
            ? mPathToDoorTerminal.HasPathfind()
            : mPathToDoorClosestToTarget.HasPathfind() && GetCurrentTile() != mPathToDoorClosestToTarget.GetEndTile()))
        {
            return To(LogicFuraxState.ChaseWaitingForOpenDoorWalk);
        }
        // It faces the door only from the very tile it was given; at a terminal or elsewhere it
        // just stands.
        if (mDoorReal != null && mTerminalReal == null && SideOf(mDoorReal, mCurrentDoorPosition) is { } side && side == GetCurrentTile())
            SetLookAtDoor(mDoorReal);
        else
            SetIdleAnimation();
        return currentState;
    }

    /// <summary>
    /// Tried in order: a lost target outranks a free run at it, and that outranks talking. Null
    /// means it stays with the door.
    /// </summary>
    private StatePair? LeavesDoor()
    {
        if (HasLostTarget)
            return BackToIdle(wasTransformed: false);
        if (CanRunAtTarget)
            return GetTransformStateIfNeeded(!WantsToTalk && !IsThinking(), LogicFuraxState.Chase);
        return AddressesColleague() ? To(LogicFuraxState.Speak) : null;
    }

    private void EnterWalkToDoor()
    {
        HesitateIfInPack();
        // A skip left over from changing form must not swallow the first change of mind on this
        // walk.
        mIgnoreNextThink = false;
    }

    private StatePair UpdateWalkToDoor()
    {
        if ((Interruption(AtDoorsBreathingTwice) ?? LeavesDoor()) is { } next)
            return next;
        TakeFoundGoal();
        // Without a way and with no search running, the walk is over, whether it reached the goal
        // or found no way on.
        if (!IsSearchingPathfind() && !HasNonIntermediatePathfind())
            return ArriveAtGoal();
        if (IsThinking())
            return currentState;
        // An ambush replaces the door goal, so door and table are given up.
        if (mHasToAmbush)
        {
            Lurk();
            mDoorReal = null;
            LeaveDoorTable();
        }
        else if (HasPathfind())
        {
            if (mCurrentTimeBeforeGoToDoorWalk > 0)
                SetIdleAnimation();
            else
                ProcessPathfindOrWait(aCheckForOpenDoor: true);
        }
        return currentState;
    }

    /// <summary>
    /// Having come to the door it may see that it is open, so the bar on its tile is lifted. The
    /// terminal is used only from the end tile of its way; anywhere else it waits.
    /// </summary>
    private StatePair ArriveAtGoal()
    {
        if (IsAvoidingOpenGoalDoor)
            RemoveExcludedTile(mDoorReal!.GetCurrentTile(), isDoorTile: true);
        return To(mTerminalReal != null && GetCurrentTile() == mPathToDoorTerminal.GetEndTile()
            ? LogicFuraxState.ChaseOpenDoorWithTerminalActivate
            : LogicFuraxState.ChaseWaitingForOpenDoorIdle);
    }

    private void TakeFoundGoal()
    {
        if (mFoundGoal is not var (door, side, terminal))
            return;
        ClonePathUnlessNonValidState(terminal != null ? mPathToDoorTerminal : mPathToDoorClosestToTarget);
        // Has to be worked out before the fields are overwritten below. With a terminal only the
        // terminal counts: the same terminal with another door is no new goal.
        var isNew = terminal != null ? terminal != mTerminalReal : door != mDoorReal || side != mCurrentDoorPosition;
        if (isNew && mDoThinkingAnimation)
            ThinkAboutNewGoal();
        (mDoorReal, mCurrentDoorPosition, mTerminalReal) = (door, side, terminal);
    }

    private void ThinkAboutNewGoal()
    {
        // Whichever of these reasons applies, the request to skip one thought is used up with it.
        if (mIgnoreNextThink || mIsTransformed || mIgnoreOtherCoordinatedForWallSearch
            || DistanceBetween(this, mCurrentTargetWithPath!) < TooCloseToThink)
        {
            mIgnoreNextThink = false;
        }
        else if (mIsValidThinkWhenBackToDoorState)
        {
            mCurrentTimeBeforeGoToDoorWalk = mTimeBeforeGoToDoorWalkWhenCoordinated;
            // A change of mind that is taken back before it shows needs no thought.
            mHasToDoThinkAnimation = mHasToDoThinkAnimation == 1 ? 0 : 1;
        }
    }

    private void SetLookAtDoor(LogicInGame? aDoor)
    {
        if (aDoor == null || aDoor.GetCurrentTile() is not { } tile)
            return;
        if (!IsThinking())
            SetIdleAnimation();
        // Offsets of up to 1 count as none. With (0.5, 40) it turns Up; with (30, -200) it turns
        // Right, because sideways goes first.
        var way = tile.GetTileCenterWorldPosition() - GetPosition().ToVector2();
        FaceSidewaysFirst(MathF.Abs(way.X) > 1 ? way.X : 0, MathF.Abs(way.Y) > 1 ? way.Y : 0);
        if (!IsThinking())
            SetIdleAnimation();
    }

    private void FaceSidewaysFirst(float x, float y)
    {
        if (x != 0)
            SetRotation(x > 0 ? Orientation8.Right : Orientation8.Left);
        else if (y != 0)
            SetRotation(y > 0 ? Orientation8.Up : Orientation8.Down);
    }
}
