namespace NightShift.Game;

// Which door leads to prey behind walls. First the doors are ranked by their ways to the prey; then it tries their terminals,
// and last their sides. Each goal found starts the search anew, so a frame without one is usual and changes nothing.
public partial class LogicFurax
{
    private const int NoSide = -1;

    /// <summary>A door, and either the side to wait on (1 right or above, 2 left or below) or the terminal to work.</summary>
    private readonly record struct DoorGoal(LogicDoorBase Door, int Side, LogicTerminal? Terminal);

    public bool mIsSearchingPathFromDoorsToTarget = true;

    /// <summary>Each belongs to a door, and starts there.</summary>
    private readonly List<KM_Path> mPathsFromDoorsToTarget = [];

    private readonly List<LogicDoorBase> mDoorsWithPathSortedByDistanceToTarget = [];
    private readonly HashSet<LogicDoorBase> mUnreachableDoors = [];
    private Comparison<KM_Path> mNearerToPreyThenToItself = null!;
    private KM_Path mPathToDoorClosestToTarget = null!;
    private LogicInGame? mTargetToSearchClosestDoor;
    private LogicDoorBase? mDoorSearchingPath;
    private bool mHasToResetSearchDoor;

    /// <summary>How many sides of the door in hand it has asked a way to; so also the number of the last.</summary>
    private int mSidesAsked;

    private bool mIsSearchingPathToTerminals;
    private bool mSearchCanGoToTerminal;
    private bool mHasFinishedSearchCanGoToTerminal;
    private bool mHasSearchedPathFindToConnectedTerminal;

    private bool NeedsDoor => mCurrentPathIncludesWalls && State switch
    {
        LogicState.Deactivated or LogicFuraxState.Attack or LogicFuraxState.Die or LogicFuraxState.AttackVermisTail
            or LogicFuraxState.ChaseOpenDoorWithTerminalActivate or LogicFuraxState.DieByParvus or LogicFuraxState.InsideWaterTongue
            or LogicFuraxState.WaterTongueEnd => false,
        LogicFuraxState.GuardUntilDirectPath => mReachedGuardTile,
        _ => true,
    };

    private static bool HasWaitableSide(LogicDoorBase door) => door.mIsFuraxWaitableDoorLeftDown || door.mIsFuraxWaitableDoorRightUp;

    private static bool IsWaitableDoor(LogicDoorBase aDoor) => HasWaitableSide(aDoor) || aDoor.IsConnectedToTerminal();

    private static Tile? SideOf(LogicDoorBase door, int side) => side switch
    {
        1 => door.GetFirstDoorPosition(),
        2 => door.GetSecondDoorPosition(),
        _ => null,
    };

    private bool ExistsWaitableDoor() => mPathsFromDoorsToTarget.Exists(static path => IsWaitableDoor(path.mDoorBase!));

    private void InitializeDoors()
    {
        mPathToDoorClosestToTarget = NewProbe();
        mNearerToPreyThenToItself = (a, b) => a.GetPathTileLength() != b.GetPathTileLength()
            ? a.GetPathTileLength().CompareTo(b.GetPathTileLength())
            : DistanceBetween(a.mLogic, this).CompareTo(DistanceBetween(b.mLogic, this));
        InitializeTerminals();
    }

    private void FindDoors()
    {
        foreach (var path in mPathsFromDoorsToTarget)
            path.StopPathfind();
        mPathsFromDoorsToTarget.Clear();
        foreach (var door in LogicManager.GetInstance().FindAllInLevel<LogicDoorBase>())
        {
            if (door.mType != InGameType.EnergyDoor)
                mPathsFromDoorsToTarget.Add(new KM_Path(door));
        }
    }

    private void ResetDoors()
    {
        foreach (var path in mPathsFromDoorsToTarget)
            path.ResetLevel();
        mDoorsWithPathSortedByDistanceToTarget.Clear();
        mDoorsToIgnoreList.Clear();
        mDoorsToIgnoreList.UnionWith(mDoorsToIgnore);
        mHasFinishedSearchCanGoToTerminal = false;
        ResetTerminals();
    }

    private void UpdateHasToResetSearchDoor()
    {
        if (!mHasToResetSearchDoor)
            return;
        mHasToResetSearchDoor = mIsSearchingPathToTerminals = false;
        mIsSearchingPathFromDoorsToTarget = true;
        mPathToDoorClosestToTarget.StopPathfind();
        mTargetToSearchClosestDoor = null;
        mUnreachableDoors.Clear();
    }

    private DoorGoal? CanMoveToClosestDoor(LogicInGame prey)
    {
        if (!ExistsWaitableDoor())
            return null;
        if (!mIsSearchingPathFromDoorsToTarget)
            return mIsSearchingPathToTerminals ? TryTerminals() : TrySides();
        if (prey != mTargetToSearchClosestDoor)
            AskDoorsTheWayTo(prey);
        if (!mPathsFromDoorsToTarget.Exists(static path => path.IsSearchingPathfind()))
            RankDoors();
        return null;
    }

    private void AskDoorsTheWayTo(LogicInGame prey)
    {
        mDoorsWithPathSortedByDistanceToTarget.Clear();
        mUnreachableDoors.Clear();
        mTargetToSearchClosestDoor = prey;
        var mask = mGameManager.LayerMaskWallsWithoutDoors
            | (prey.mType == InGameType.VermisTail ? mGameManager.LayerMaskFuraxBlockersNotSoldiers : MaskOfBlockers);
        foreach (var path in mPathsFromDoorsToTarget)
        {
            path.SetLayerMask(mask);
            if (IsWaitableDoor(path.mDoorBase!))
                path.FindPathfind(prey.GetGraphicsWorldPosition());
            else
                path.StopPathfind();
        }
    }

    private void RankDoors()
    {
        mPathsFromDoorsToTarget.Sort(mNearerToPreyThenToItself);
        mDoorsWithPathSortedByDistanceToTarget.Clear();
        foreach (var path in mPathsFromDoorsToTarget)
        {
            if (path.HasNonIntermediatePathfind())
                mDoorsWithPathSortedByDistanceToTarget.Add(path.mDoorBase!);
        }
        mIsSearchingPathFromDoorsToTarget = false;
        mHasToResetSearchDoor |= mDoorsWithPathSortedByDistanceToTarget.Count == 0;
        StartAtBestDoor(withTerminals: mCanOpenDoors);
    }

    private void StartAtBestDoor(bool withTerminals)
    {
        mIsSearchingPathToTerminals = withTerminals;
        mHasSearchedPathFindToConnectedTerminal = mSearchCanGoToTerminal = false;
        mSidesAsked = 0;
        mDoorSearchingPath = null;
        mPathToDoorClosestToTarget.StopPathfind();
    }

    private void StrikeOffDoorInHand()
    {
        if (mDoorSearchingPath != null)
            mUnreachableDoors.Add(mDoorSearchingPath);
        mHasSearchedPathFindToConnectedTerminal = mSearchCanGoToTerminal = false;
        mSidesAsked = 0;
    }

    private DoorGoal? TryTerminals()
    {
        LogicTerminal? terminal = null;
        if (mHasSearchedPathFindToConnectedTerminal)
        {
            StrikeOffDoorInHand();
        }
        else if (mSearchCanGoToTerminal)
        {
            terminal = CanMoveToDoorTerminal(mDoorSearchingPath, out mHasFinishedSearchCanGoToTerminal);
            mSearchCanGoToTerminal = !mHasFinishedSearchCanGoToTerminal;
        }
        if (mSearchCanGoToTerminal)
            return null;
        if (BestDoor(needsTerminal: true) is not { } door)
        {
            mUnreachableDoors.Clear();
            StartAtBestDoor(withTerminals: false);
            return null;
        }
        if (door != mDoorSearchingPath)
            StrikeOffDoorInHand();
        if (!mHasFinishedSearchCanGoToTerminal)
        {
            mSearchCanGoToTerminal = true;
            mDoorSearchingPath = door;
            return null;
        }

        mHasFinishedSearchCanGoToTerminal = false;
        mHasSearchedPathFindToConnectedTerminal = true;
        if (!IsValidTerminal(terminal, mDoorSearchingPath))
            return null;
        mHasToResetSearchDoor = true;
        sListOfOccupiedDoorsAndTerminals[this] = terminal!;
        ClonePathUnlessNonValidState(mPathToDoorTerminal);
        return new DoorGoal(mDoorSearchingPath!, NoSide, terminal);
    }

    private DoorGoal? TrySides()
    {
        var path = mPathToDoorClosestToTarget;
        var isUsable = CanGoToDoor(mDoorSearchingPath);
        if (isUsable && path.HasNonIntermediatePathfind())
        {
            mHasToResetSearchDoor = true;
            ClonePathUnlessNonValidState(path);
            if (State != LogicFuraxState.GuardUntilDirectPath)
                sListOfOccupiedDoorsAndTerminals[this] = mDoorSearchingPath!;
            return new DoorGoal(mDoorSearchingPath!, mSidesAsked, null);
        }
        if (!isUsable || (mSidesAsked == 2 && !path.IsSearchingPathfind()))
        {
            StrikeOffDoorInHand();
            path.StopPathfind();
        }
        if (!path.IsSearchingPathfind())
            AskWayToNextSide();
        return null;
    }

    private void AskWayToNextSide()
    {
        if (BestDoor(needsTerminal: false) is not { } door)
        {
            mUnreachableTargets.Add(mTargetToSearchClosestDoor!);
            mHasToResetSearchDoor = true;
            return;
        }
        if (door != mDoorSearchingPath)
            StrikeOffDoorInHand();
        mDoorSearchingPath = door;
        if (SideOf(door, ++mSidesAsked) is not { } side || !DoorIsFree(door))
            return;
        var pack = mIsCoordinated && !mIgnoreOtherCoordinatedForWallSearch ? mGameManager.LayerMaskFuraxCoordinated : 0;
        mPathToDoorClosestToTarget.SetLayerMask(MaskForWalking | pack);
        mPathToDoorClosestToTarget.FindPathfind(side);
    }

    /// <summary>It leaves alone the terminal of a door that a hunter was the last to move.</summary>
    private LogicDoorBase? BestDoor(bool needsTerminal)
    {
        foreach (var door in mDoorsWithPathSortedByDistanceToTarget)
        {
            if (!mUnreachableDoors.Contains(door) && CanGoToDoor(door) && HasWaitableSide(door)
                && (!needsTerminal || (DoorHasFreeTerminal(door) && door.IsClosed() && door.WasLastNotActivatedByFurax())))
            {
                return door;
            }
        }
        return null;
    }

    private bool CanGoToDoor(LogicDoorBase? aDoor) => aDoor != null
        && (!mIsCoordinated || DoorIsFree(aDoor) || DoorHasFreeTerminal(aDoor)) && !aDoor.IsDead() && !IsIgnoreDoor(aDoor);

    /// <summary>A door or a terminal that is its own goal, or nobody's.</summary>
    private bool DoorIsFree(LogicInGame aDoor) =>
        sListOfOccupiedDoorsAndTerminals.GetValueOrDefault(this) == aDoor || !sListOfOccupiedDoorsAndTerminals.ContainsValue(aDoor);
}
