/*
 * Walks him round mCentinelModeNodes by means of three states. CentinelIdle waits out the node's
 * time and searches the path to the next node, CentinelWalk follows it, and
 * CentinelWaitingForDoorToOpen holds him at a shut door and then resumes the walk.
 * mCurrentCentinelNode moves on when he sets out, not when he arrives. An alarm in the first two
 * states moves it back by one, so that the next node is again the one he stood at or was bound
 * for.
 */
using NightShift.Engine;

namespace NightShift.Game;

// A sentinel's round: from node to node and back to the first, with a wait and a facing at each.
public partial class LogicSoldier
{
    /// <summary>
    /// Tested as less than 0, so he leaves such a node only when urged on or alarmed.
    /// </summary>
    private const float HoldForGood = -1;

    public Node[] mCentinelModeNodes = [];

    /// <summary>Seconds that a door on his round must stay open before he trusts it.</summary>
    public float mTimeToConfirmOpenDoorWhenCentinelWaiting = 1;

    /// <summary>The node that he stands at or walks to.</summary>
    private int mCurrentCentinelNode;

    private float mCurrentCentinelIdleTime;
    private bool mHasFoundFirstCentinelNode;
    private bool mHasToSkipToNextCentinelNode;

    /// <summary>He knows that a door on his way is shut, so he does not stand before it first.</summary>
    private bool mHasSaidFoundClosedDoorPhrase;

    private LogicDoorBase? mDoorWaitingForOpen;

    private bool IsCentinelMode => mCentinelModeNodes.Length > 0;

    private Tile? NextCentinelTile => mCentinelModeNodes[(mCurrentCentinelNode + 1) % mCentinelModeNodes.Length].GetCurrentTile();

    /// <summary>He goes on at that node, counted from 0.</summary>
    public void SetCentinelNode(int aNodeNumber)
    {
        // With an empty round every number is refused, which also keeps StepBackTheRoute from
        // dividing by zero.
        if (aNodeNumber < 0 || aNodeNumber >= mCentinelModeNodes.Length)
        {
            Log.Warning($"{LogPrefix} : {Name} - SetCentinelNode() - his round has no node {aNodeNumber}");
            return;
        }
        if (IsDead())
            return;
        mCurrentCentinelNode = aNodeNumber;
        // With 4 nodes, 0 becomes 3, so that the next node, (3 + 1) % 4, is the one asked for.
        StepBackTheRoute();
        // While he is alert he keeps his state, and only his place in the round and his facing
        // change.
        if (!IsAlert)
            SetNewState(To(LogicSoldierState.CentinelIdle));
        LookAsTold(mCentinelModeNodes[aNodeNumber]);
    }

    private void ResetRound()
    {
        mHasFoundFirstCentinelNode = mHasToSkipToNextCentinelNode = mHasSaidFoundClosedDoorPhrase = false;
        mDoorWaitingForOpen = null;
    }

    private void AdvanceTheRoute()
    {
        mHasFoundFirstCentinelNode = true;
        mHasToSkipToNextCentinelNode = false;
        mCurrentCentinelNode = (mCurrentCentinelNode + 1) % mCentinelModeNodes.Length;
    }

    /// <summary>So that he heads for the current node again when he resumes.</summary>
    private void StepBackTheRoute()
    {
        mHasToSkipToNextCentinelNode = true;
        mCurrentCentinelNode = (mCurrentCentinelNode + mCentinelModeNodes.Length - 1) % mCentinelModeNodes.Length;
    }

    private void LookAsTold(Node node)
    {
        switch (node.mPatrolNodeOptions)
        {
            case PatrolNodeOptions.LookAtUp: ForceLookAtUp(); break;
            case PatrolNodeOptions.LookAtDown: ForceLookAtDown(); break;
            case PatrolNodeOptions.LookAtLeft: ForceLookAtLeft(); break;
            case PatrolNodeOptions.LookAtRight: ForceLookAtRight(); break;
        }
    }

    /// <summary>He plans as if every door were open.</summary>
    private void SearchNextNode()
    {
        Way.ResetExcludedTiles();
        if (NextCentinelTile is { } tile)
            SearchPathfind(tile);
    }

    private void EnterCentinelIdle()
    {
        mCurrentCentinelIdleTime = 0;
        if (!mHasFoundFirstCentinelNode)
        {
            // The last node counts as the current one, so that the next is node 0.
            mCurrentCentinelNode = mCentinelModeNodes.Length - 1;
            SearchNextNode();
        }
        else
        {
            StopPathfind();
            // Barred by another soldier, he has not reached the node, so its wait and its facing
            // do not apply.
            if (!mRouteIsBlockedByAnotherSoldier)
                ArriveAt(mCentinelModeNodes[mCurrentCentinelNode]);
        }
        Halt();
        mCurrentTime = 0;
    }

    private void ArriveAt(Node node)
    {
        mCurrentCentinelIdleTime = node.mPatrolNodeOptions == PatrolNodeOptions.StopRoute ? HoldForGood : node.mTimeWaiting;
        // A node without a wait is passed through: the next path is searched at once, and its
        // facing is ignored.
        if (mCurrentCentinelIdleTime == 0)
            SearchNextNode();
        else
            LookAsTold(node);
    }

    /// <summary>The state that something seen or heard on the round puts him in.</summary>
    private StatePair? LeaveTheRoute(OnIntern habits)
    {
        // Sight goes before hearing, and the round steps back only when there is something to
        // react to.
        var sees = CanShotTarget();
        if (!sees && !HasHeardSomething())
            return null;
        StepBackTheRoute();
        return sees ? TakeAim(habits) : ReactToHearing(spotsIntern: true);
    }

    private StatePair UpdateCentinelIdle(ref bool rHasToForceNewState)
    {
        mCurrentTime += Time.Delta;
        if (LeaveTheRoute(OnIntern.Spots) is { } alarmed)
            return alarmed;
        // No waiting before the first node, when another soldier bars the way, or when
        // StepBackTheRoute has asked for a node again.
        var isUrged = !mHasFoundFirstCentinelNode || mRouteIsBlockedByAnotherSoldier || mHasToSkipToNextCentinelNode;
        if (!isUrged && (mCurrentCentinelIdleTime < 0 || mCurrentTime < mCurrentCentinelIdleTime))
            return currentState;
        // Tested before the path, since he needs none to his own tile; a round of one node comes
        // here after each wait.
        if (NextCentinelTile == GetCurrentTile())
        {
            // Entered anew, so that he waits and looks as this node says.
            AdvanceTheRoute();
            rHasToForceNewState = true;
        }
        else if (HasNonIntermediatePathfind())
        {
            AdvanceTheRoute();
            return To(LogicSoldierState.CentinelWalk);
        }
        else if (!IsSearchingPathfind())
        {
            SearchNextNode();
        }
        return currentState;
    }

    private void EnterCentinelWalk()
    {
        StartSteps(isFast: false);
        mCurrentTime = 0;
        mHasSaidFoundClosedDoorPhrase = false;
    }

    private StatePair UpdateCentinelWalk()
    {
        // Once set it stays set for this walk, so that StopAtDoor skips its wait of 3 seconds when
        // he comes to the shut tile.
        mHasSaidFoundClosedDoorPhrase |= MyPathContainsExcludedTile();
        if (LeaveTheRoute(OnIntern.Spots | OnIntern.DropsPath) is { } alarmed)
            return alarmed;
        if (MyTileGoingToIsExcludedTile(out var doorTile))
            return StopAtDoor(doorTile);
        if (!HasNonIntermediatePathfind() || mRouteIsBlockedByAnotherSoldier)
            return To(LogicSoldierState.CentinelIdle);
        // Only time spent standing at a door in one stretch counts.
        mCurrentTime = 0;
        return Advance();
    }

    private StatePair StopAtDoor(Tile? doorTile)
    {
        Play("Idle");
        mCurrentTime += Time.Delta;
        mHasSaidFoundClosedDoorPhrase |= mCurrentTime >= mTimeToWaitATileUnlocks;
        if (!mHasSaidFoundClosedDoorPhrase)
            return currentState;
        mDoorWaitingForOpen = mTileZonesController.GetDoor(doorTile);
        return To(LogicSoldierState.CentinelWaitingForDoorToOpen);
    }

    /// <summary>He waits with his back to the door.</summary>
    private void EnterWaitingForDoor()
    {
        mCurrentTime = 0;
        // He must face the door before the turn below reverses that; without a door tile he turns
        // round from wherever he looks.
        if (mDoorWaitingForOpen?.GetCurrentTile() is { } tile)
            SetLookAtRotation(tile.GetTileCenterWorldPosition().ToVector3());
        SetRotation(GetReverseOrientation(Sideways(GetOrientation8())));
        Halt();
    }

    private StatePair UpdateWaitingForDoor()
    {
        var sees = CanShotTarget();
        if (sees || HasHeardSomething())
        {
            mDoorWaitingForOpen = null;
            return sees ? TakeAim(OnIntern.Spots | OnIntern.DropsPath) : ReactToHearing(spotsIntern: true);
        }
        mHasSaidFoundClosedDoorPhrase = true;
        var isShut = mDoorWaitingForOpen != null && !mDoorWaitingForOpen.IsOpen();
        // A door that shuts again sets the time back to 0, so it must stay open for a whole
        // second; with no door at all the second simply runs.
        mCurrentTime = isShut ? 0 : mCurrentTime + Time.Delta;
        if (isShut || mCurrentTime < mTimeToConfirmOpenDoorWhenCentinelWaiting)
            return currentState;
        if (mDoorWaitingForOpen?.GetCurrentTile() is { } tile)
            mTilesBlockedByDoors.Remove(tile);
        mDoorWaitingForOpen = null;
        return To(LogicSoldierState.CentinelWalk);
    }
}
