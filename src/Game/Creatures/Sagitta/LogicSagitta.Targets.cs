namespace NightShift.Game;

// Sitting, it measures the way to each human in turn, and then looks up the way to the nearest once more.
public partial class LogicSagitta
{
    private const float NoDistance = 100000;

    /// <summary>They all set off together, once each has a way.</summary>
    public LogicSagitta[] mCoordinatedSagittas = [];

    private readonly List<LogicInGame> mHumanTargetsAlreadySearched = [];
    private List<LogicInGame> mHumanTargets = [];
    private LogicInGame? mHumanTarget;
    private LogicInGame? mCurrentMinimumTileDistanceTarget;
    private float mMinimumTileDistance;

    /// <summary>The search under way is the last one, to the nearest.</summary>
    private bool mIsMinimumTileDistanceTarget;

    private bool mNextSearchMaxPriority;

    private bool CanCoordinate => State is not (LogicState.Deactivated or LogicSagittaState.TransformProtectClose
        or LogicSagittaState.Protected or LogicSagittaState.Die or LogicSagittaState.DieByParvus);

    private bool HasSearchedAll => mHumanTargetsAlreadySearched.Count >= GetEnabledHumanTargetsCount();

    public bool HasPathTo(LogicInGame aLogic) => HasNonIntermediatePathfind() && aLogic == mHumanTarget;

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is not (InGameType.Door or InGameType.SystemDoor))
            return;
        mNextSearchMaxPriority = true;
        ResetSearch();
    }

    public override void SearchPathfindToObject(LogicComponent aTarget)
    {
        mPath?.SetPriority(mNextSearchMaxPriority ? 1 : 0);
        mNextSearchMaxPriority = false;
        base.SearchPathfindToObject(aTarget);
        mPath?.SetPriority(0);
    }

    private void EnterIdle()
    {
        SetPathfindRecalculateBlocked(false);
        StartIdleAnimation();
        StopPathfind();
        ResetSearch();
        mHumanTarget = null;
        mFxRoll?.Stop();
    }

    private StatePair UpdateIdle(bool isEnemyNear)
    {
        UpdateIdleAnimation();
        if (IsInDanger(isEnemyNear))
            return To(LogicSagittaState.TransformProtectClose);
        if (!HasNonIntermediatePathfind() || mHumanTarget == null)
        {
            if (!IsSearchingPathfind())
                SearchOn();
            return currentState;
        }
        if (!CoordinatedSagittasHavePath())
            return currentState;
        if (!mIsMinimumTileDistanceTarget)
        {
            TakeMeasure();
            return currentState;
        }
        // From here on the route is fixed: it rolls into a door that shuts instead of steering round.
        SetPathfindRecalculateBlocked(true);
        return To(LogicSagittaState.TransformWalkClose);
    }

    private void TakeMeasure()
    {
        if (GetPathTileLength() < mMinimumTileDistance)
            (mMinimumTileDistance, mCurrentMinimumTileDistanceTarget) = (GetPathTileLength(), mHumanTarget);
        StopPathfind();
        SearchNearestIfKnown();
    }

    private void SearchOn()
    {
        if (SearchNearestIfKnown())
            return;
        if (HasSearchedAll)
            ResetSearch();
        if (!HasSearchedAll && (mHumanTarget = GetNextHumanTarget()) != null)
            SearchPathfindToObject(mHumanTarget);
    }

    private bool SearchNearestIfKnown()
    {
        if (!IsLiving(mCurrentMinimumTileDistanceTarget) || !HasSearchedAll)
            return false;
        mIsMinimumTileDistanceTarget = true;
        SearchPathfindToObject(mHumanTarget = mCurrentMinimumTileDistanceTarget);
        return true;
    }

    private LogicInGame? GetNextHumanTarget()
    {
        foreach (var human in mHumanTargets)
        {
            if (!IsLiving(human) || mHumanTargetsAlreadySearched.Contains(human))
                continue;
            mHumanTargetsAlreadySearched.Add(human);
            return human;
        }
        return null;
    }

    private int GetEnabledHumanTargetsCount()
    {
        var count = 0;
        foreach (var human in mHumanTargets)
            count += IsLiving(human) ? 1 : 0;
        return count;
    }

    private bool CoordinatedSagittasHavePath() =>
        Array.TrueForAll(mCoordinatedSagittas, static other => other == null || !other.CanCoordinate || other.HasNonIntermediatePathfind());

    private void ResetSearch()
    {
        mHumanTargetsAlreadySearched.Clear();
        mIsMinimumTileDistanceTarget = false;
        mMinimumTileDistance = NoDistance;
        mCurrentMinimumTileDistanceTarget = null;
    }
}
