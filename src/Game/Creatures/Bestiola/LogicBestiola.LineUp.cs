using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The group's march to its room, each to a tile of its own.
public partial class LogicBestiola
{
    public float mLineUpSpeed = 0.5f;

    /// <summary>Frames in a row without a group or a room before it gives up.</summary>
    public int mMinFramesToCancelLineUp = 10;

    private const float TimeToDealTilesAgain = 2;

    private LogicRoom? mRoomToTrap;
    private Tile? mTileInRoom;
    private KM_Path mPathToPositionInRoom = null!;
    private float mTimeSearchingSameTileInRoom;
    private int mFramesToCancelLineUp;
    private bool mNextLineUpDoesNotNeedTransform;

    /// <summary>The next line-up begins without its little dance.</summary>
    public void ForceTransformLineup() => mNextLineUpDoesNotNeedTransform = true;

    /// <summary>Sends it to that room, unless it is on its way to one.</summary>
    public void LineUp(LogicRoom aRoomToGo)
    {
        if (IsLiningUp() || IsDead())
            return;
        mBiggestReachableRoom = aRoomToGo;
        SetNewState(To(LogicBestiolaState.LineUp));
    }

    private void SetRoomToTrapToNull(bool aIsReset)
    {
        mTileInRoom = null;
        if (mRoomToTrap != null && !aIsReset)
            mRoomToTrap.UnAssignTileInRoom(this);
        mRoomToTrap = null;
    }

    private bool HasToCancelLineUp()
    {
        mFramesToCancelLineUp = HasToLineUp() ? 0 : mFramesToCancelLineUp + 1;
        return mFramesToCancelLineUp > 0 && mFramesToCancelLineUp >= mMinFramesToCancelLineUp;
    }

    private StatePair LeaveGroup(int next)
    {
        mLineUpID = NoLineUp;
        SetRoomToTrapToNull(false);
        return To(next);
    }

    private StatePair CancelLineUp(bool chases)
    {
        SettleHere();
        return LeaveGroup(chases ? LogicBestiolaState.TransformToChase : LogicBestiolaState.TransformToIdle);
    }

    private StatePair LeaveForGas()
    {
        SettleHere();
        return LeaveGroup(LogicBestiolaState.FindSafeZoneIdle);
    }

    private StatePair LookForAnotherRoom()
    {
        SettleHere();
        SetRoomToTrapToNull(false);
        return To(LogicBestiolaState.LineUp);
    }

    private void EnterTransformToLineUp()
    {
        if (mNextLineUpDoesNotNeedTransform)
            return;
        SetSpeedFactor(mLineUpSpeed);
        StartTransformToLineUp();
    }

    private void StartTransformToLineUp()
    {
        mFxTransform?.Play();
        mCreatedBigBaba = State is LogicBestiolaState.TransformToChase or LogicBestiolaState.Chase;
        if (mCreatedBigBaba)
            SetTransformToIdleAnimation();
        else
            SetTransformToLineUpAnimation();
        StartBabasAnimation();
    }

    private StatePair UpdateTransformToLineUp()
    {
        if (!mNextLineUpDoesNotNeedTransform)
            UpdateTransformDrool();
        var cancels = HasToCancelLineUp();
        if (!cancels && !mNextLineUpDoesNotNeedTransform && !mSprite.IsAnimationDone())
            return currentState;
        mNextLineUpDoesNotNeedTransform = false;
        return cancels ? CancelLineUp(chases: false) : To(LogicBestiolaState.LineUp);
    }

    private void EnterLineUp()
    {
        StartSteps();
        SetSpeedFactor(mLineUpSpeed);
        // By index: the list grows as they get to know each other.
        var others = mReachableLineUpBestiolas;
        for (var one = 0; one < others.Count; one++)
        {
            for (var another = 0; another < others.Count && others[one].mLineUpID == mLineUpID; another++)
                others[another].AddReachableBestiola(others[one]);
        }
        mIsReadyToGoToRoom = mImLeadAndImReadyToGoToRoom = false;
        StopPathfind();
        SetLineUpIdleAnimation();
        mFramesToCancelLineUp = 0;
    }

    private StatePair UpdateLineUp(bool chases)
    {
        if (IsInsideGas())
            return LeaveForGas();
        if ((chases && mCanJumpChase) || HasCollidedWithHuman())
            return LeaveGroup(LogicBestiolaState.TransformToChase);
        if (HasToCancelLineUp())
            return CancelLineUp(chases);
        if (!HasNonIntermediatePathfind())
            SetLineUpIdleAnimation();
        else if (!ProcessPathfindOrWaitLineUp() && Lead is { } ahead && ahead != this)
            Follow(ahead);
        UpdateLeadBestiola();
        if (Lead is not { } lead)
            return currentState;
        if (IsUsable(lead.mBiggestReachableRoom) && HasCollidedWith(lead.mBiggestReachableRoom, true))
            return To(LogicBestiolaState.LineUpFindPositionInRoom);
        if (!HasNonIntermediatePathfind() && !IsSearchingPathfind())
            Follow(lead);
        return currentState;
    }

    private void Follow(LogicBestiola lead)
    {
        if (!lead.IsReadyToGoToRoom())
            SearchPathfind(lead);
        else if (IsUsable(lead.mBiggestReachableRoom))
            SearchPathfind(lead.mBiggestReachableRoom);
    }

    private void EnterFindPositionInRoom()
    {
        mTimeSearchingSameTileInRoom = 0;
        mFxCaminar?.Play();
        mIsReadyToGoToRoom = true;
        SetSpeedFactor(mLineUpSpeed);
        mRoomToTrap = Lead?.mBiggestReachableRoom;
        mTileInRoom ??= mRoomToTrap?.AssignTileInRoom(this, false);
        StopPathfind();
        if (mTileInRoom is not null)
            mPathToPositionInRoom.FindPathfind(mTileInRoom);
        mFramesToCancelLineUp = 0;
    }

    private StatePair UpdateFindPositionInRoom(bool chases)
    {
        if (IsInsideGas())
            return LeaveForGas();
        if (chases && mCanJumpChase)
            return LeaveGroup(LogicBestiolaState.TransformToChase);
        if (HasToCancelLineUp())
            return CancelLineUp(chases);
        if (!IsUsable(mRoomToTrap) || (mTileInRoom is null && Lead == null))
            return LookForAnotherRoom();
        mTileInRoom ??= Lead!.mBiggestReachableRoom?.AssignTileInRoom(this, false);
        if (HasReachedTileInRoom())
            return To(LogicBestiolaState.LineUpTransformIntoTrap);
        WalkToTileInRoom();
        mTimeSearchingSameTileInRoom = HasNonIntermediatePathfind() ? 0 : mTimeSearchingSameTileInRoom + Time.Delta;
        if (mTimeSearchingSameTileInRoom > TimeToDealTilesAgain)
            DealTilesAgain();
        return currentState;
    }

    private bool HasReachedTileInRoom() =>
        mTileInRoom is not null && Vector2.Distance(Place, mTileInRoom.GetTileCenterWorldPosition()) <= Nudge;

    /// <summary>The way leads round the others, so it is searched again and again.</summary>
    private void WalkToTileInRoom()
    {
        if (!HasNonIntermediatePathfind())
            SetLineUpIdleAnimation();
        else if (!ProcessPathfindOrWaitLineUp() && mTileInRoom is not null && !mPathToPositionInRoom.IsSearchingPathfind())
            mPathToPositionInRoom.FindPathfind(mTileInRoom);
        if (mTileInRoom is null)
        {
            StopPathfind();
            mPathToPositionInRoom.StopPathfind();
        }
        else if (!mPathToPositionInRoom.IsSearchingPathfind())
        {
            mPath!.ClonePath(mPathToPositionInRoom);
            mPathToPositionInRoom.FindPathfind(mTileInRoom);
        }
    }

    /// <summary>It is cut off from its tile: all who are still on their way take the nearest instead, itself last.</summary>
    private void DealTilesAgain()
    {
        var walking = mReachableLineUpBestiolas.FindAll(other => other.mLineUpID == mLineUpID && other.IsFindingPositionInRoom());
        ForceUnassignTile();
        walking.ForEach(static other => other.ForceUnassignTile());
        walking.ForEach(static other => other.ForceAssignTile());
        ForceAssignTile();
    }

    private void ForceUnassignTile()
    {
        mRoomToTrap?.UnAssignTileInRoom(this);
        mTimeSearchingSameTileInRoom = 0;
        mTileInRoom = null;
    }

    private void ForceAssignTile() => mTileInRoom = mRoomToTrap?.AssignTileInRoom(this, true);
}
