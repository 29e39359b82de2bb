namespace NightShift.Game;

// At his post: one tile and one facing, to which he returns after every alarm.
public partial class LogicSoldier
{
    /// <summary>He holds the place where he starts. This goes before a round.</summary>
    public bool mIsDefaultGuardMode;

    private bool mIsGuardMode;
    private Tile? mGuardTile;
    private Orientation8 mGuardOrientation;

    public void SetGuard()
    {
        mGuardTile = GetCurrentTile();
        mGuardOrientation = GetOrientation8();
        mIsGuardMode = true;
    }

    public void EndGuard() => mIsGuardMode = false;

    private void EnterGuard()
    {
        mGuardTile = GetCurrentTile();
        if (mGuardOrientation != Orientation8.Default)
            SetRotation(Sideways(mGuardOrientation));
        Halt();
    }

    private StatePair UpdateGuard()
    {
        if (CanShotTarget())
            return TakeAim(OnIntern.Spots | OnIntern.StaysIfTold);
        if (HasHeardSomething())
            return ReactToHearing(spotsIntern: true);
        return mIsGuardMode ? currentState : To(LogicState.Idle);
    }

    private void EnterReturnToGuard()
    {
        mHasSaidFoundPhrase = false;
        StartSteps(isFast: false);
        SearchWayToPost();
    }

    private void SearchWayToPost()
    {
        if (mGuardTile is not null)
            SearchPathfind(mGuardTile);
    }

    /// <summary>Where there is no way on, he takes his new post.</summary>
    private StatePair UpdateReturnToGuard()
    {
        if (CanShotTarget())
            return TakeAim(OnIntern.Chases);
        if (!HasNonIntermediatePathfind() && !IsSearchingPathfind())
            return To(LogicSoldierState.Guard);
        if (!mIsGuardMode)
            return To(LogicState.Idle);
        if (!(MyTileGoingToIsExcludedTile(out _) && !IsSearchingPathfind()) && !mRouteIsBlockedByAnotherSoldier)
            return Advance();
        StopPathfind();
        StopWaitingForOther();
        SearchWayToPost();
        return Stand();
    }
}
