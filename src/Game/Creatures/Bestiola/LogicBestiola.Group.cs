namespace NightShift.Game;

// Finding the others and a room for a trap: one search of each kind at a time, the candidates taking turns.
public partial class LogicBestiola
{
    public static int sCurrentLineUpID;

    /// <summary>Tiles of way between neighbours of a group.</summary>
    public int mMaxLineUpTileDistance = 4;

    public int mMinNumberOfBestiolesToLineUp = 4;

    private const int NoLineUp = -1;

    private readonly List<LogicBestiola> mReachableLineUpBestiolas = [];
    private readonly List<LogicBestiola> mReachableSameIDCount = [];
    private int mLineUpID = NoLineUp;
    private KM_Path mPathToOtherBestiola = null!, mPathToRoom = null!, mPathToBiggestReachableRoom = null!;
    private LogicBestiola? mCurrentBestiolaLineUpSearch;
    private LogicRoom? mCurrentRoomSearch, mBiggestReachableRoom, mInvalidatedByPulsarRoom;
    private int mCurrentBestiolaToSearchLineUpIndex, mCurrentRoomToSearchIndex;
    private bool mFoundPathLastBestiolaLineUpSearch, mFoundPathLastRoomSearch;

    public int GetLineUpID() => mLineUpID;

    public LogicRoom? GetBiggestReachableRoom() => mBiggestReachableRoom;

    /// <summary>A pulsar spoils the room that it has chosen, until the next reset.</summary>
    public void OnPulsar()
    {
        var leadsRoom = mLeadBestiola?.mBiggestReachableRoom;
        switch (State)
        {
            case LogicBestiolaState.LineUp:
                mInvalidatedByPulsarRoom = leadsRoom ?? mInvalidatedByPulsarRoom;
                RestartLineUp(false);
                break;
            case LogicBestiolaState.LineUpTransformIntoTrap or LogicBestiolaState.LineUpFindPositionInRoom
                or LogicBestiolaState.TrapWaitingOtherBestiolas or LogicBestiolaState.TrapStart or LogicBestiolaState.TrapEnd:
                mInvalidatedByPulsarRoom = mRoomToTrap ?? mInvalidatedByPulsarRoom ?? leadsRoom;
                if (mRoomToTrap != null)
                    SetRoomToTrapToNull(false);
                break;
            case LogicBestiolaState.Trap when mRoomToTrap?.IsVermisInsideTrap() != true:
                mInvalidatedByPulsarRoom = mRoomToTrap ?? mInvalidatedByPulsarRoom ?? leadsRoom;
                if (mRoomToTrap != null && mRoomToTrap.IsTrapActive())
                    mRoomToTrap.DeactivateTrap();
                break;
        }
    }

    /// <summary>Spoils a room for it, as a pulsar does.</summary>
    public void SetInvalidatedByPulsarRoom(LogicRoom aRoom)
    {
        mInvalidatedByPulsarRoom = aRoom;
        if (mRoomToTrap != aRoom)
            return;
        if (IsTurnedIntoTrap())
            aRoom.DeactivateTrap();
        SetRoomToTrapToNull(false);
    }

    private void InitializeLineUp()
    {
        (mPathToOtherBestiola, mPathToRoom, mPathToBiggestReachableRoom) = (NewPath(this), NewPath(this), NewPath(this));
        mPathToPositionInRoom = NewPath(this);
        mPathToPositionInRoom.SetLayerMask(mGameManager.LayerMaskCharacters | mGameManager.LayerMaskWallsAndHoles);
    }

    private void ResetLineUp()
    {
        mCurrentRoomSearch = mBiggestReachableRoom = mInvalidatedByPulsarRoom = null;
        mCurrentBestiolaLineUpSearch = null;
        mNextLineUpDoesNotNeedTransform = false;
        mLineUpID = NoLineUp;
        mFramesToCancelLineUp = 0;
        RestartLineUp(true);
    }

    private void RestartLineUp(bool aIsReset)
    {
        mPathToPositionInRoom.StopPathfind();
        mPathToRoom.StopPathfind();
        mPathToBiggestReachableRoom.StopPathfind();
        mPathToOtherBestiola.StopPathfind();
        mCurrentBestiolaToSearchLineUpIndex = mCurrentRoomToSearchIndex = 0;
        mReachableLineUpBestiolas.Clear();
        mFoundPathLastRoomSearch = mFoundPathLastBestiolaLineUpSearch = false;
        SetRoomToTrapToNull(aIsReset);
        mLeadBestiola = null;
    }

    private bool IsUsable([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicRoom? room) =>
        room != null && room != mInvalidatedByPulsarRoom;

    private void ForgetSpoiledRoom()
    {
        if (mInvalidatedByPulsarRoom == null)
            return;
        if (mBiggestReachableRoom == mInvalidatedByPulsarRoom)
            mBiggestReachableRoom = null;
        if (mRoomToTrap == mInvalidatedByPulsarRoom && !IsTurnedIntoTrap())
            SetRoomToTrapToNull(false);
    }

    private bool HasToLineUp()
    {
        UpdateReachableLineUpBestiolas();
        var isAble = CanLineUp();
        var hasRoom = HasPathToAllowedRoom();
        var areEnough = IsThereEnoughReachableBestiolasWithSameID();
        return isAble && hasRoom && areEnough && !IsOverVoid();
    }

    private bool IsOverVoid() => GetCurrentTile()?.IsVoid(false) == true;

    private void UpdateReachableLineUpBestiolas()
    {
        for (var i = mReachableLineUpBestiolas.Count - 1; i >= 0; i--)
        {
            var other = mReachableLineUpBestiolas[i];
            if (other.IsDead() || !other.CanLineUp() || (other.mLineUpID != mLineUpID && other.mLineUpID != NoLineUp))
                mReachableLineUpBestiolas.RemoveAt(i);
        }
        var tested = mCurrentBestiolaLineUpSearch;
        if (mPathToOtherBestiola.HasNonIntermediatePathfind())
        {
            if (tested != null && !mReachableLineUpBestiolas.Contains(tested))
            {
                mReachableLineUpBestiolas.Add(tested);
                tested.AddReachableBestiola(this);
            }
            mPathToOtherBestiola.StopPathfind();
            mFoundPathLastBestiolaLineUpSearch = true;
        }
        else if (!mPathToOtherBestiola.IsSearchingPathfind())
        {
            if (!mFoundPathLastBestiolaLineUpSearch && tested != null)
                mReachableLineUpBestiolas.Remove(tested);
            mFoundPathLastBestiolaLineUpSearch = false;
            mCurrentBestiolaLineUpSearch = TakeTurn(AllBestioles, ref mCurrentBestiolaToSearchLineUpIndex,
                static (self, other) => other != self && other.CanLineUp() && !other.IsDead() && other.mLineUpID == self.mLineUpID);
            mPathToOtherBestiola.SetMaxTileLength(mMaxLineUpTileDistance);
            if (mCurrentBestiolaLineUpSearch != null)
                mPathToOtherBestiola.FindPathfind(mCurrentBestiolaLineUpSearch);
        }
    }

    private void AddReachableBestiola(LogicBestiola aOtherBestiola)
    {
        if (aOtherBestiola == this || aOtherBestiola.mLineUpID != mLineUpID || mReachableLineUpBestiolas.Contains(aOtherBestiola))
            return;
        mReachableLineUpBestiolas.Add(aOtherBestiola);
        aOtherBestiola.AddReachableBestiola(this);
    }

    /// <summary>The next that qualifies, going round the list at most once.</summary>
    private T? TakeTurn<T>(List<T> all, ref int index, Func<LogicBestiola, T, bool> qualifies) where T : class
    {
        for (var tried = 0; tried < all.Count; tried++)
        {
            var candidate = all[index % all.Count];
            index = (index + 1) % all.Count;
            if (qualifies(this, candidate))
                return candidate;
        }
        return null;
    }

    private bool HasPathToAllowedRoom()
    {
        if (mBiggestReachableRoom != null && !IsUsable(mBiggestReachableRoom))
        {
            mPathToRoom.StopPathfind();
            DropBiggestRoom();
        }
        if (mPathToRoom.HasNonIntermediatePathfind() && IsUsable(mCurrentRoomSearch))
        {
            if (!mPathToBiggestReachableRoom.HasPathfind() || mBiggestReachableRoom == null
                || IsBetter(mCurrentRoomSearch, mPathToRoom, mBiggestReachableRoom, mPathToBiggestReachableRoom))
            {
                mPathToBiggestReachableRoom.ClonePath(mPathToRoom);
                mBiggestReachableRoom = mCurrentRoomSearch;
            }
            mPathToRoom.StopPathfind();
            mFoundPathLastRoomSearch = true;
        }
        else if (!mPathToRoom.IsSearchingPathfind())
        {
            if (!mFoundPathLastRoomSearch && mCurrentRoomSearch != null && mCurrentRoomSearch == mBiggestReachableRoom)
                DropBiggestRoom();
            mFoundPathLastRoomSearch = false;
            mCurrentRoomSearch = TakeTurn(LogicRoom.sAllRooms, ref mCurrentRoomToSearchIndex, static (self, room) =>
                room.mIsBestiolaTrapAllowed && !room.IsTrapActiveOrDesactivating() && room.IsEnabled() && self.IsUsable(room));
            if (mCurrentRoomSearch != null)
                mPathToRoom.FindPathfind(mCurrentRoomSearch);
        }
        return mBiggestReachableRoom != null;
    }

    private void DropBiggestRoom()
    {
        mPathToBiggestReachableRoom.StopPathfind();
        mBiggestReachableRoom = null;
    }

    /// <summary>Larger, or as large and nearer.</summary>
    private static bool IsBetter(LogicRoom? room, KM_Path way, LogicRoom? other, KM_Path otherWay)
    {
        var (size, otherSize) = (room?.GetRoomSize() ?? 0, other?.GetRoomSize() ?? 0);
        return size > otherSize || (size == otherSize && way.HasNonIntermediatePathfind() && otherWay.HasNonIntermediatePathfind()
            && way.GetPathTileLength() < otherWay.GetPathTileLength());
    }

    /// <summary>A group that is large enough and has a room gets its id here.</summary>
    private bool IsThereEnoughReachableBestiolasWithSameID()
    {
        mReachableSameIDCount.Clear();
        mReachableSameIDCount.Add(this);
        CountReachableBestiolesWithTheSameIDRec(mReachableSameIDCount);
        if (mReachableSameIDCount.Count < mMinNumberOfBestiolesToLineUp)
            return false;
        // Without a room the id would not spread, and alone with it this one would be lost to the group for good.
        if (mLineUpID == NoLineUp && mBiggestReachableRoom != null)
            SetLineUpIDToReachableRec(sCurrentLineUpID++, this);
        return true;
    }

    private void CountReachableBestiolesWithTheSameIDRec(List<LogicBestiola> rReachableSameIDCount)
    {
        foreach (var other in mReachableLineUpBestiolas)
        {
            if (other.mLineUpID != mLineUpID || !other.CanLineUp() || rReachableSameIDCount.Contains(other))
                continue;
            rReachableSameIDCount.Add(other);
            other.CountReachableBestiolesWithTheSameIDRec(rReachableSameIDCount);
        }
    }

    private void SetLineUpIDToReachableRec(int aLineUpID, LogicBestiola aReachableBestiola)
    {
        mLineUpID = aLineUpID;
        if (aReachableBestiola != this && !mReachableLineUpBestiolas.Contains(aReachableBestiola))
            mReachableLineUpBestiolas.Add(aReachableBestiola);
        for (var i = 0; i < mReachableLineUpBestiolas.Count && mBiggestReachableRoom != null; i++)
        {
            var other = mReachableLineUpBestiolas[i];
            if (other.mLineUpID == aLineUpID || !other.CanLineUp())
                continue;
            other.SetLineUpIDToReachableRec(aLineUpID, aReachableBestiola);
            if (!other.IsLineUpState())
                other.SetNewState(To(LogicBestiolaState.TransformToLineUp));
        }
    }
}
