/*
 * Drives two states that hand over to each other. PatrolIdle turns him on the spot, then picks a
 * room and waits for the path to it; PatrolWalk follows that path until it ends or another soldier
 * bars it. GetNextRoomCenter feeds both the path he walks and a second pathfinder that probes on
 * the way, and with any rooms to choose from it marks the chosen one as explored and makes it
 * mCurrentRoom. InitializePatrol must run before a walk, because it creates that second
 * pathfinder.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// With neither post nor round he wanders between the middles of the rooms, and looks about him in each.
public partial class LogicSoldier
{
    public enum IdleRotateMode { RotateRight, RotateLeft, Random }

    private const int LooksInARoom = 4;

    public IdleRotateMode mIdleRotateMode = IdleRotateMode.Random;

    /// <summary>Seconds between two quarter turns.</summary>
    public float mIdleLookAtTime = 0.5f;

    /// <summary>Seconds that he waits before a shut door.</summary>
    public float mTimeToWaitATileUnlocks = 3;

    private readonly List<LogicRoom> mExploredRooms = [];
    private KM_Path mPathToNextPatrolRoom = null!;
    private LogicRoom? mCurrentRoom;
    /// <summary>
    /// The room he searched for after waiting too long at a blocked tile; choosing it again sets
    /// mHasTriedAllRoomCenters.
    /// </summary>
    private LogicRoom? mRoomWhereIGotStuck;
    private bool mHasTriedAllRoomCenters;
    private bool mIdleRotateRight;
    private int mLookAtCount;
    private float mCurrentTimeToWaitATileUnlocks;

    private void InitializePatrol()
    {
        mPathToNextPatrolRoom = new KM_Path(this);
        mPathToNextPatrolRoom.SetLayerMask(mPathLayerMask);
    }

    private void ResetPatrol()
    {
        mExploredRooms.Clear();
        mPathToNextPatrolRoom.ResetLevel();
        mCurrentRoom = mRoomWhereIGotStuck = null;
        mHasTriedAllRoomCenters = false;
        mCurrentTimeToWaitATileUnlocks = 0;
    }

    private void EnterPatrolIdle()
    {
        Halt();
        StopPathfind();
        // State is still the one he comes from. After those two, (3, 0.5) lets the next look count
        // as the fourth, so he sets off almost at once; otherwise four looks of 0.5 seconds take 2
        // seconds.
        var hasLookedAlready = State is LogicSoldierState.InvestigateWalk or LogicState.Idle;
        (mLookAtCount, mCurrentTime) = hasLookedAlready ? (LooksInARoom - 1, mIdleLookAtTime) : (0, 0);
        mIdleRotateRight = mIdleRotateMode == IdleRotateMode.Random ? Dice.Value > 0.5f : mIdleRotateMode == IdleRotateMode.RotateRight;
    }

    private StatePair UpdatePatrolIdle()
    {
        if (CanShotTarget())
            return TakeAim(OnIntern.Chases);
        if (HasHeardSomething())
            return ReactToHearing(spotsIntern: false);
        if (HasFinishedPatrolIdle())
        {
            if (HasNonIntermediatePathfind())
            {
                // A path that ends on his own tile leads nowhere, so he looks about again instead
                // of walking.
                if (GetCurrentTile() != Way.GetEndTile())
                    return To(LogicSoldierState.PatrolWalk);
                StopPathfind();
                StartLookingAnew();
            }
            else if (!IsSearchingPathfind())
            {
                SearchNextRoom();
            }
        }
        UpdatPatrolIdleRotation();
        return currentState;
    }

    /// <summary>When no room is left to try, he hopes that the doors have opened meanwhile.</summary>
    private void SearchNextRoom()
    {
        SearchPathfind(GetNextRoomCenter());
        if (!mHasTriedAllRoomCenters)
            return;
        if (ImAtRoomCenter())
        {
            ResetKnownDoors();
            return;
        }
        mHasTriedAllRoomCenters = false;
        StartLookingAnew();
    }

    private void StartLookingAnew()
    {
        mLookAtCount = 0;
        mCurrentTimeToWaitATileUnlocks = 0;
        mCurrentTime = mIdleLookAtTime;
        UpdatPatrolIdleRotation();
        ResetKnownDoors();
    }

    /// <summary>
    /// With a single room the looks never end the idling, as there is nowhere else to go. The door
    /// wait is not reset on entering PatrolIdle, so a walk given up after 3 seconds leads straight
    /// to another search.
    /// </summary>
    private bool HasFinishedPatrolIdle() => (mLookAtCount >= LooksInARoom && LogicRoom.sAllRooms.Count > 1)
        || mCurrentTimeToWaitATileUnlocks >= mTimeToWaitATileUnlocks || mRouteIsBlockedByAnotherSoldier;

    /// <summary>He does not turn while he talks.</summary>
    private void UpdatPatrolIdleRotation()
    {
        // Held at 0.3 of the 0.5 seconds, so that he turns about 0.2 seconds after the talk ends.
        if (IsTalking)
            mCurrentTime = 0.6f * mIdleLookAtTime;
        mCurrentTime += Time.Delta;
        if (mCurrentTime < mIdleLookAtTime || IsTalking)
            return;
        mCurrentTime = 0;
        mLookAtCount++;
        if (HasFinishedPatrolIdle())
            return;
        // Two steps of the eight are a quarter turn, and 6 is the same turn backwards without a
        // negative remainder: 0 goes to 6, and 6 + 2 wraps to 0.
        if (Sideways(GetOrientation8()) is var facing and not Orientation8.Default)
            SetRotation((Orientation8)(((int)facing + (mIdleRotateRight ? 2 : 6)) % 8));
        Play("Idle");
    }

    private Tile? TileOf(LogicRoom room) => mTilemapModule.GetTile(room.Transform.Position.ToVector2());

    private bool ImAtRoomCenter()
    {
        foreach (var room in LogicRoom.sAllRooms)
        {
            if (TileOf(room) == GetCurrentTile())
                return true;
        }
        return false;
    }

    /// <summary>Each room once, in no fixed order, and then all over again.</summary>
    private Vector3 GetNextRoomCenter()
    {
        var rooms = LogicRoom.sAllRooms;
        if (rooms.Count == 0)
            return GetGraphicsWorldPosition();
        // The scan starts at a drawn index and wraps round: with 3 rooms and 1 drawn, it tries 1,
        // 2, 0.
        var first = DrawRoom();
        for (var i = 0; i < rooms.Count; i++)
        {
            if (rooms[(first + i) % rooms.Count] is var room && !mExploredRooms.Contains(room))
                return Choose(room);
        }
        // Every room is explored, so the list starts afresh; the room chosen last is passed over
        // for the one after it, which is the same room if there is just one.
        mExploredRooms.Clear();
        first = DrawRoom();
        return Choose(rooms[first] == mCurrentRoom ? rooms[(first + 1) % rooms.Count] : rooms[first]);
    }

    private static int DrawRoom() => Dice.Range(0, Math.Max(LogicRoom.sAllRooms.Count - 1, 1));

    private Vector3 Choose(LogicRoom room)
    {
        mExploredRooms.Add(room);
        mCurrentRoom = room;
        mHasTriedAllRoomCenters = room == mRoomWhereIGotStuck;
        return room.Transform.Position;
    }

    private void EnterPatrolWalk()
    {
        StartSteps(isFast: false);
        mCurrentTimeToWaitATileUnlocks = 0;
    }

    private StatePair UpdatePatrolWalk()
    {
        ProbeNextRoom();
        if (CanShotTarget())
            return TakeAim(OnIntern.Spots | OnIntern.DropsPath | OnIntern.StaysIfTold);
        if (HasHeardSomething())
            return ReactToHearing(spotsIntern: true);
        if ((!HasNonIntermediatePathfind() && !IsSearchingPathfind()) || mRouteIsBlockedByAnotherSoldier)
        {
            // Comes before StopPathfind, because TurnBack reads the end of the way to find the
            // barred room.
            if (mRouteIsBlockedByAnotherSoldier)
                TurnBack();
            StopPathfind();
            return To(LogicSoldierState.PatrolIdle);
        }
        if (!MyTileGoingToIsExcludedTile(out _) && !IsSearchingPathfind())
        {
            mCurrentTimeToWaitATileUnlocks = 0;
            return Advance();
        }
        mCurrentTimeToWaitATileUnlocks += Time.Delta;
        // By now mCurrentRoom may be a room that ProbeNextRoom chose, so this search can lead away
        // from the blocked tile.
        if (!IsSearchingPathfind() && mCurrentTimeToWaitATileUnlocks >= mTimeToWaitATileUnlocks && mCurrentRoom != null)
        {
            SearchPathfind(mCurrentRoom.Transform.Position);
            mRoomWhereIGotStuck = mCurrentRoom;
        }
        return Stand();
    }

    /// <summary>The other guard bars the way to this room, so any other comes first.</summary>
    private void TurnBack()
    {
        mExploredRooms.Clear();
        mExploredRooms.AddRange(LogicRoom.sAllRooms.Where(room => TileOf(room) == Way.GetEndTile()));
    }

    /// <summary>While he walks he keeps another room in mind, for when his way turns out shut.</summary>
    private void ProbeNextRoom()
    {
        // A path found here is only dropped: what remains is the room, in mCurrentRoom, and a
        // later update chooses another.
        if (mPathToNextPatrolRoom.HasNonIntermediatePathfind())
            mPathToNextPatrolRoom.StopPathfind();
        else if (!mPathToNextPatrolRoom.IsSearchingPathfind())
            mPathToNextPatrolRoom.FindPathfind(GetNextRoomCenter());
    }
}
