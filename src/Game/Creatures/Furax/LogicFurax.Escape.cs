/*
 * Watches for five kinds of danger and steers the flight from them. InitializeEscape builds the
 * searches and FindMenaces fills the lists they read; both are needed before the checks can find
 * anything. The checks advance the searches, and WorstMenace then reads their nearest results
 * without advancing them, so the checks have to run first. UpdateEscapePath lets EscapeSearch
 * choose a tile, has a probe look for the way and copies that way into OwnPath on a later call.
 * From gas it may run to a working shower instead, which is a state of its own.
 */
namespace NightShift.Game;

// What it runs from, and where to.
public partial class LogicFurax
{
    /// <summary>In a duct it feels safe from creatures that are farther away than this many tiles.</summary>
    private const int SafeTilesInDuct = 3;

    /// <summary>Gas comes round corners: it flees from the tile this far along the way to the fountain.</summary>
    private const int StepsTowardsGas = 4;

    /// <summary>
    /// Weight of a tile that a ball is rolling over, against 1 for other tiles: such a tile can
    /// still be chosen, but counts for a quarter.
    /// </summary>
    private const float WorthOfTileInBallsWay = 0.25f;

    public bool mEscapeFromGas = true;
    /// <summary>
    /// Puts the fountain before living creatures in WorstMenace, and lets it make for a shower
    /// although a worm or a ball threatens.
    /// </summary>
    public bool mEscapeFromGasOverVermisAndUltor;
    public bool mEscapesFromVoid = true;
    public bool mEscapeFromUltorOnChase;

    /// <summary>Tiles of way at which it starts to run, and up to which it goes on running.</summary>
    public int mEscapeFromUltorTileDistance = 7, mEscapeFromUltorTileDistanceWhenEscaping = 10;

    /// <summary>
    /// The longer distance holds only in the Escape state. With a way of 6 tiles a calm one stays,
    /// while one already in flight runs on; without the gap it would waver at the edge.
    /// </summary>
    public int mEscapeFromVermisTileDistance = 4, mEscapeFromVermisTileDistanceWhenEscaping = 8;

    /// <summary>Steps that it looks ahead.</summary>
    public int mMaxEscapeTileExploration = 3;

    private List<LogicInGame> mLevelUltors = [];
    private List<LogicInGame> mLevelWormParts = [];
    private List<LogicInGame> mLevelGasFountains = [];
    private List<LogicInGame> mLevelShowers = [];
    private List<LogicInGame> mLevelVoidTiles = [];
    private NearestByPath mUltorSearch = null!, mVermisSearch = null!, mGasSearch = null!, mShowerSearch = null!, mVoidSearch = null!;
    /// <summary>
    /// Own copies of finished ways, so that they stay usable while the searches go on to their next
    /// pass.
    /// </summary>
    private KM_Path mPathToGasFountainToEscapeFrom = null!, mPathToOpenShower = null!, mPathToNextEscapeTileSearch = null!;
    private EscapeSearch mEscapeSearch = null!;
    private LogicInGame? mEnemyToEscapeFrom;
    /// <summary>
    /// The tile it last fled from, which stands in for the gas when the way to the fountain is
    /// missing.
    /// </summary>
    private Tile? mLastEnemyEscapeFromTile;
    private Tile? mNextEscapeTile;
    /// <summary>
    /// False from the choice of a new tile until the way to it has been copied into OwnPath, so
    /// that each way is copied once.
    /// </summary>
    private bool mHasSetEscapePath;
    private bool mHasToEscapeFromUltorThroughBrokenDoor;

    /// <summary>
    /// Null, or a machine that is not a LogicConnectable, counts as not running.
    /// </summary>
    private static bool IsRunning(LogicInGame? machine) =>
        machine is LogicConnectable { mIsFunctionActivated: true } && machine.IsEnabled();

    private static bool IsBreach(LogicInGame? tile) =>
        tile is LogicVoidTile voidTile && tile.IsEnabled() && voidTile.TileHasTurnedIntoVoid();

    /// <summary>
    /// A tail is asked through its method and a LogicVermis through its field; a living part of
    /// neither type counts as moving.
    /// </summary>
    private static bool IsWormOnTheMove(LogicInGame part) =>
        IsLiving(part) && !(part is LogicVermisTail tail ? tail.IsBlocked() : part is LogicVermis { mBlocked: true });

    /// <summary>
    /// The list is fetched through a function because FindMenaces replaces the lists; a list handed
    /// over here would remain the old one. The same test picks the candidates and is passed on to
    /// the search.
    /// </summary>
    private NearestByPath NewSearch(Func<List<LogicInGame>> all, Predicate<LogicInGame> isValid, Action<KM_Path, LogicInGame> search) =>
        new(this, candidates =>
        {
            foreach (var candidate in all())
            {
                if (isValid(candidate))
                    candidates.Add(candidate);
            }
        }, isValid, search);

    private void InitializeEscape()
    {
        (mPathToGasFountainToEscapeFrom, mPathToOpenShower, mPathToNextEscapeTileSearch) = (NewProbe(), NewProbe(), NewProbe());
        mEscapeSearch = new EscapeSearch(IsValidExploreTile)
        {
            PrefersLaterDirection = true,
            WorthOf = tile => SagittaRollingOver(tile) != null ? WorthOfTileInBallsWay : 1,
        };
        // No layer mask is set for this search below, since SearchWayToUltor sets it anew for each
        // probe.
        mUltorSearch = NewSearch(() => mLevelUltors, IsLiving, SearchWayToUltor);
        mVermisSearch = NewSearch(() => mLevelWormParts, IsWormOnTheMove, SearchWayToWorm);
        mGasSearch = NewSearch(() => mLevelGasFountains, IsRunning,
            static (probe, fountain) => probe.FindPathfind(((LogicGasFountain)fountain).GetGasInitNodePosition()));
        mShowerSearch = NewSearch(() => mLevelShowers, IsRunning, static (probe, shower) => probe.FindPathfind(shower));
        mVoidSearch = NewSearch(() => mLevelVoidTiles, IsBreach, static (probe, breach) => probe.FindPathfind(breach.GetCurrentTile()!));

        mVermisSearch.Probe.SetLayerMask(mGameManager.LayerMaskBlockedCharacters | mGameManager.LayerMaskWallsAndHoles);
        mGasSearch.Probe.SetLayerMask(mGameManager.LayerMaskWalls | mGameManager.LayerMaskShower);
        mShowerSearch.Probe.SetLayerMask(MaskForWalking);
        mVoidSearch.Probe.SetLayerMask(mGameManager.LayerMaskWalls | mGameManager.LayerMaskVentilation);
        mVoidSearch.Probe.SetForceCanWalkThroughVoid(true);
        // A menace need not be reachable by its own body, so these probes skip the test of fit.
        // The shower is left out because it has to walk there itself.
        foreach (var search in new[] { mUltorSearch, mVermisSearch, mGasSearch, mVoidSearch })
            search.Probe.SetHasToCheckIfItFits(false);
        // Only finished passes are copied, so the gas check does not see a half-made result.
        mGasSearch.PassEnded = () => mPathToGasFountainToEscapeFrom.ClonePath(mGasSearch.Shortest);
        mShowerSearch.PassEnded = KeepWayToShower;
    }

    private void FindMenaces()
    {
        mLevelUltors = FindAllOfKinds(InGameType.Ultor);
        // The tails are copied at this moment, so mLevelVermisTails has to be filled beforehand.
        mLevelWormParts = [.. FindAllOfKinds(InGameType.Vermis), .. mLevelVermisTails];
        mLevelGasFountains = FindAllOfKinds(InGameType.GasFountain);
        mLevelShowers = FindAllOfKinds(InGameType.Shower);
        mLevelVoidTiles = FindAllOfKinds(InGameType.VoidTile);
    }

    private void ResetEscape()
    {
        foreach (var search in (ReadOnlySpan<NearestByPath>)[mUltorSearch, mVermisSearch, mGasSearch, mShowerSearch, mVoidSearch])
            search.ResetLevel();
        mEscapeSearch.ResetLevel();
        mEnemyToEscapeFrom = null;
        mNextEscapeTile = mLastEnemyEscapeFromTile = null;
    }

    private void SearchWayToUltor(KM_Path probe, LogicInGame ultor)
    {
        // Set again for each search, because a broken door seen in the meantime changes which
        // walls count.
        probe.SetLayerMask(mGameManager.LayerMaskShower | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskBlockedCharacters
            | (mHasToEscapeFromUltorThroughBrokenDoor ? mGameManager.LayerMaskWallsWithoutDoors : mGameManager.LayerMaskWallsAndHoles));
        // Only Escape uses the longer limit; on the way to a shower the shorter one applies, as it
        // does in calm.
        probe.SetMaxTileLength(State == LogicFuraxState.Escape ? mEscapeFromUltorTileDistanceWhenEscaping : mEscapeFromUltorTileDistance);
        probe.FindPathfind(ultor);
    }

    private void SearchWayToWorm(KM_Path probe, LogicInGame part)
    {
        probe.SetMaxTileLength(State == LogicFuraxState.Escape ? mEscapeFromVermisTileDistanceWhenEscaping : mEscapeFromVermisTileDistance);
        probe.FindPathfind(part);
    }

    /// <summary>
    /// Runs when a shower pass ends. If the nearest shower has stopped or no full way was found,
    /// the old way is cleared too, so HasPathToOpenShower cannot answer from it.
    /// </summary>
    private void KeepWayToShower()
    {
        if (IsRunning(mShowerSearch.Nearest) && mShowerSearch.Shortest.HasNonIntermediatePathfind())
            mPathToOpenShower.ClonePath(mShowerSearch.Shortest);
        else
            mPathToOpenShower.StopPathfind();
    }

    private bool HasToEscapeFromUltor() => IsMenacedBy(mUltorSearch);

    private bool HasToEscapeFromVermis() => IsMenacedBy(mVermisSearch);

    /// <summary>
    /// Advances the search and then judges its nearest result. Outside ducts any living creature
    /// found is enough, since the probe's length limit has already set the range; in a duct it must
    /// also be nearer than three tile widths.
    /// </summary>
    private bool IsMenacedBy(NearestByPath creatures)
    {
        creatures.Step();
        return IsLiving(creatures.Nearest)
            && (!IsInDuct || DistanceBetween(this, creatures.Nearest) < SafeTilesInDuct * mGameManager.GetTileXSize());
    }

    /// <summary>
    /// With the setting off the search is not advanced either. Otherwise a fountain counts only
    /// while it runs and the last finished pass has left a full way to it.
    /// </summary>
    private bool HasToEscapeFromGas()
    {
        if (!mEscapeFromGas)
            return false;
        mGasSearch.Step();
        return IsRunning(mGasSearch.Nearest) && mPathToGasFountainToEscapeFrom.HasNonIntermediatePathfind();
    }

    private bool HasPathToOpenShower()
    {
        mShowerSearch.Step();
        return IsRunning(mShowerSearch.Nearest) && mPathToOpenShower.HasNonIntermediatePathfind();
    }

    private bool HasToEscapeFromVoidTile()
    {
        if (!mEscapesFromVoid)
            return false;
        mVoidSearch.Step();
        return IsBreach(mVoidSearch.Nearest);
    }

    private void EnterEscape()
    {
        // The door goal goes first, so that nothing of the hunt steers the flight.
        GiveUpDoor();
        mEscapeSearch.PreviousGoal = GetCurrentTile();
        mEscapeSearch.ForgetScore();
        mEnemyToEscapeFrom = null;
        mNextEscapeTile = mLastEnemyEscapeFromTile = null;
        mCurrentExtraTimeToEscapeFromSagitta = 0;
        // Copy, probe and shortest way are all stopped, so a shower counts only once a new search
        // has found the way from here.
        mPathToOpenShower.StopPathfind();
        mShowerSearch.Probe.StopPathfind();
        mShowerSearch.Shortest.StopPathfind();
        mPathToNextEscapeTileSearch.StopPathfind();
        StopPathfind();
        // Set before the call below, which would otherwise look for a way left in the probe by an
        // earlier flight.
        mHasSetEscapePath = true;
        UpdateEscapePath();
    }

    private StatePair UpdateEscape()
    {
        if (mStartsTransformed && mDeactivateStartsTransformedOnEscape)
        {
            // Cleared before the change of form, or this branch would be taken again on coming
            // back to Escape. The value for after a reset stays as it was.
            mStartsTransformed = false;
            return UnTransformInto(LogicFuraxState.Escape);
        }
        // All five are worked out before any is used: each call advances its own search, and a
        // short-circuited condition would leave some standing still.
        var (gas, breach, ultor) = (HasToEscapeFromGas(), HasToEscapeFromVoidTile(), HasToEscapeFromUltor());
        var (worm, ball) = (HasToEscapeFromVermis(), HasToEscapeFromSagitta());
        var takesShower = gas && HasPathToOpenShower() && (!(ball || worm) || mEscapeFromGasOverVermisAndUltor);

        // Choking and attacks come first. It calms down only when no menace is left and its way
        // has been walked to the end.
        var next = InterruptionOfFlight()
            ?? (!(gas || breach || ultor || worm || ball || HasPathfind()) ? BackToIdle(wasTransformed: false)
            : takesShower ? To(LogicFuraxState.EscapeToShower)
            : currentState);
        // A ball remembered any longer would still come first in WorstMenace.
        if (!ball || next != currentState)
            mSagittaToEscapeFrom = null;
        if (next == currentState)
            Flee();
        return next;
    }

    /// <summary>What gets in its way dies all the same.</summary>
    private StatePair? InterruptionOfFlight() =>
        mIsChoking ? To(LogicFuraxState.DieByGas) : AttackDue() is { } attack ? GetTransformStateIfNeeded(true, attack) : null;

    private void Flee()
    {
        UpdateEscapePath();
        if (HasPathfind())
        {
            ProcessPathfindOrWait();
        }
        else if (!mPathToNextEscapeTileSearch.IsSearchingPathfind())
        {
            // The tile is reached or has no way to it, so the next choice starts with a fresh
            // score and knows this tile as the previous goal.
            LeaveGoalBehind();
            SetWalkAnimation();
        }
    }

    private void LeaveGoalBehind()
    {
        mEscapeSearch.ForgetScore();
        mEscapeSearch.PreviousGoal = mNextEscapeTile;
    }

    private void UpdateEscapePath()
    {
        // The way found since the last call is taken up before a new tile is chosen. Until then it
        // keeps walking the old one, so a change of goal from A to B causes no halt.
        if (mPathToNextEscapeTileSearch.HasPathfind() && !mHasSetEscapePath)
        {
            OwnPath.ClonePath(mPathToNextEscapeTileSearch);
            mHasSetEscapePath = true;
        }
        var menace = WorstMenace();
        // Scores made against another menace say nothing about this one, so they are dropped.
        if (menace != null && menace != mEnemyToEscapeFrom)
        {
            mEnemyToEscapeFrom = menace;
            mEscapeSearch.ForgetScore();
        }
        if (menace == null || TileToFleeFrom(menace) is not { } danger || GetCurrentTile() is not { } own)
        {
            StopPathfind();
            mPathToNextEscapeTileSearch.StopPathfind();
            return;
        }
        mLastEnemyEscapeFromTile = danger;
        var goal = mEscapeSearch.Choose(own, danger, mNextEscapeTile, mMaxEscapeTileExploration, neverGoesBack: menace is LogicGasFountain);
        // An unchanged goal needs no new search, and one still running is left to finish;
        // restarting it at each change might keep it from ever ending.
        if ((mNextEscapeTile is not null && goal == mNextEscapeTile) || mPathToNextEscapeTileSearch.IsSearchingPathfind())
            return;
        // Must come before the new goal is stored, since it records the old one as the previous
        // goal.
        if (!HasPathfind())
            LeaveGoalBehind();
        mNextEscapeTile = goal;
        mHasSetEscapePath = false;
        if (goal is null)
            return;
        mPathToNextEscapeTileSearch.SetLayerMask(mGameManager.LayerMaskCharacters | mGameManager.LayerMaskWalls);
        mPathToNextEscapeTileSearch.FindPathfind(goal);
    }

    /// <summary>
    /// A ball comes before all else and a breach last. Between them a living worm goes before an
    /// Ultor, and the setting decides whether the fountain goes before or after that creature.
    /// </summary>
    private LogicInGame? WorstMenace()
    {
        var creature = IsLiving(mVermisSearch.Nearest) ? mVermisSearch.Nearest
            : IsLiving(mUltorSearch.Nearest) ? mUltorSearch.Nearest : null;
        var fountain = IsRunning(mGasSearch.Nearest) ? mGasSearch.Nearest : null;
        return mSagittaToEscapeFrom
            ?? (mEscapeFromGasOverVermisAndUltor ? fountain ?? creature : creature ?? fountain)
            ?? (IsBreach(mVoidSearch.Nearest) ? mVoidSearch.Nearest : null);
    }

    private Tile? TileToFleeFrom(LogicInGame menace)
    {
        if (menace is not LogicGasFountain)
            return menace.GetCurrentTile();
        // Keeping the last danger tile stops the danger from jumping to the fountain itself when
        // its way is lost for a moment.
        if (!mPathToGasFountainToEscapeFrom.HasNonIntermediatePathfind())
            return mLastEnemyEscapeFromTile ?? menace.GetCurrentTile();
        var way = mPathToGasFountainToEscapeFrom.GetTilesPath();
        // With a way of 5 tiles it flees from index 4, the last one; with 4 tiles or fewer, from
        // the fountain's own tile.
        return way.Count > StepsTowardsGas ? way[StepsTowardsGas] : menace.GetCurrentTile();
    }

    /// <summary>
    /// Tiles claimed by another are refused, so a pack does not flee onto the same tile. Closed
    /// doors are refused as well.
    /// </summary>
    private bool IsValidExploreTile(Tile t) =>
        base.CheckIfTileIsValidForWalk(t) && !mTileZoneController.IsClosedDoorTile(t) && !sClaims.IsTakenByOther(t, this);

    private void EnterEscapeToShower()
    {
        GiveUpDoor();
        OwnPath.ClonePath(mPathToOpenShower);
    }

    private StatePair UpdateEscapeToShower()
    {
        // All four searches advance before any early return, so none falls behind while another
        // decides.
        var (gas, ultor, worm, shower) = (HasToEscapeFromGas(), HasToEscapeFromUltor(), HasToEscapeFromVermis(), HasPathToOpenShower());
        if (InterruptionOfFlight() is { } next)
            return next;
        if (HasToEscapeFromSagitta() || (worm && !mEscapeFromGasOverVermisAndUltor))
            return To(LogicFuraxState.Escape);
        // On the shower's rim the fountain seems out of reach already, but the gas is not.
        if (HasNonIntermediatePathfind() && mTileZoneController.IsActivatedShowerTile(GetCurrentTile()))
        {
            ProcessPathfindOrWait();
            return currentState;
        }
        // An Ultor alone keeps it on its way to the shower even when the gas is gone.
        if (!gas && !ultor)
            return BackToIdle(wasTransformed: false);
        if (!shower)
            return To(LogicFuraxState.Escape);
        if (HasNonIntermediatePathfind())
            ProcessPathfindOrWait();
        else
            OwnPath.ClonePath(mPathToOpenShower);
        return currentState;
    }
}
