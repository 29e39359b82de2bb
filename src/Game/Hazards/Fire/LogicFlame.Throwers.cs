namespace NightShift.Game;

// The throwers that keep the flame burning, and the doors that cut it off from them.
public partial class LogicFlame
{
    private readonly List<LogicFlameThrower> mFlameThrowers = [];
    private bool mHasToCheckPathsToFountain;
    private int mCurrentFlameThrowerToCheckIndex;

    /// <summary>Whom the running search is for; it may be gone from the list by the time of the answer.</summary>
    private LogicFlameThrower? mThrowerUnderCheck;

    public int GetFlameThrowerCount() => mFlameThrowers.Count;

    public bool HasFlameThrower(LogicFlameThrower aFlameThrower) => mFlameThrowers.Contains(aFlameThrower);

    public void AddFlameThrower(LogicFlameThrower aFlameThrower)
    {
        if (!HasFlameThrower(aFlameThrower))
            mFlameThrowers.Add(aFlameThrower);
    }

    public void RemoveFlameThrower(LogicFlameThrower aFlameThrower) => SetFlameThrowerNullIfItsTheSameAndExpand(aFlameThrower);

    /// <summary>Takes the thrower from this flame and from all of its flames that touch it.</summary>
    public void SetFlameThrowerNullIfItsTheSameAndExpand(LogicFlameThrower aFlamethrower)
    {
        var index = mFlameThrowers.IndexOf(aFlamethrower);
        if (index < 0)
            return;
        if (index <= mCurrentFlameThrowerToCheckIndex)
            mCurrentFlameThrowerToCheckIndex--;
        mFlameThrowers.RemoveAt(index);
        foreach (var side in mSides)
            side.Throwers.Remove(aFlamethrower);
        foreach (var side in mSides)
            sFlameInstances.At(mTilemapModule.GetTile(GetCurrentTile(), side.X, side.Y))?.RemoveFlameThrower(aFlamethrower);
    }

    /// <summary>A new flame becomes a part of that thrower's line; the last one is smaller.</summary>
    public void Join(LogicFlameThrower thrower, bool isRecalculating)
    {
        Bind(thrower, isRecalculating);
        ShrinkIfLast(thrower);
    }

    /// <summary>A growing line runs into this flame, which carries it on.</summary>
    public void TakeUp(LogicFlameThrower thrower, Orientation8 direction, bool setsMinimumTime, float standAloneTime)
    {
        Bind(thrower, isRecalculating: false);
        SaveFlameParameters();
        ShrinkIfLast(thrower);
        SpreadOn(direction, thrower);
        SetMinimumTime(setsMinimumTime);
        SetFlameToStartIfNeeded(standAloneTime);
    }

    /// <summary>A line that is laid anew finds this flame on its way. It burns on as if nothing had happened.</summary>
    public void Refresh(LogicFlameThrower thrower)
    {
        CancelEndFlame();
        ForceToIdle();
        Bind(thrower, isRecalculating: true);
        RestoreFlameParameters();
        SetMinimumTimeToDisappear();
        ShrinkIfLast(thrower);
    }

    public void SetFlameToStartIfNeeded(float aStandAloneTime)
    {
        if (IsFlameEnd() && mStandAloneFlame)
        {
            StartStandAloneFlame(aStandAloneTime);
        }
        else if (IsFlameEnd())
        {
            StartFlame();
        }
        else if (!IsFlameStart())
        {
            ForceToIdle();
            RestoreFlameParameters();
        }
        ResetTriedToCreate();
    }

    public void CheckFlameThrowerCountAndEndIfNeeded()
    {
        if (mFlameThrowers.Count == 0)
            EndFlame();
    }

    public void FlameThrowerRecalculateFlames()
    {
        foreach (var thrower in mFlameThrowers)
            thrower.ForceRecalculateFlames();
    }

    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (!IsEnabled() || mFlameThrowers.Count == 0 || GetCurrentTile() is not { } own)
            return;
        var side = Spread.FacingOf(aTile.mPosX - own.mPosX, aTile.mPosY - own.mPosY);
        if (aTile == own && !aIsOpen)
        {
            EndFlame();
            mFlameThrowers.Clear();
        }
        else if (side != Orientation8.Default && aIsOpen)
        {
            SideOf(side).IsPending = true;
        }
        else if (side != Orientation8.Default)
        {
            mCurrentFlameThrowerToCheckIndex = -1;
            StartNextFlamethrowerSearch();
        }
    }

    private void Bind(LogicFlameThrower thrower, bool isRecalculating)
    {
        thrower.AddFlame(this, isRecalculating);
        AddFlameThrower(thrower);
    }

    private void ShrinkIfLast(LogicFlameThrower thrower)
    {
        if (thrower.GetFlameCount() == thrower.GetMaxFlames())
            SetRandomSizeSmall();
    }

    private void UpdateCheckPathsToFountain()
    {
        if (!mHasToCheckPathsToFountain || !PathTest.TryFinish(this, out var isReachable))
            return;
        if (!isReachable && mThrowerUnderCheck != null)
            SetFlameThrowerNullIfItsTheSameAndExpand(mThrowerUnderCheck);
        StartNextFlamethrowerSearch();
    }

    private void StartNextFlamethrowerSearch()
    {
        mHasToCheckPathsToFountain = ++mCurrentFlameThrowerToCheckIndex < mFlameThrowers.Count;
        mThrowerUnderCheck = mHasToCheckPathsToFountain ? mFlameThrowers[mCurrentFlameThrowerToCheckIndex] : null;
        var obstacles = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskShower;
        if (mThrowerUnderCheck != null)
            PathTest.Start(this, mThrowerUnderCheck.GetFlameInitNodePosition(), obstacles);
    }
}
