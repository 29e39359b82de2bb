using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Choosing prey: by kind first and by distance second, one path search at a time. Each success starts the choice anew.
public partial class LogicFurax
{
    /// <summary>How a way to a candidate is looked for. It falls back on each only when those before found none.</summary>
    private enum Approach
    {
        Direct,
        ThroughDoors,
        ThroughDoorsAndPack,
        ThroughPack,
    }

    /// <summary>The prey that it has a way to, if only through doors.</summary>
    public LogicInGame? mCurrentTargetWithPath;

    // By approach.
    private readonly HashSet<LogicInGame>[] mAlreadySearched = [[], [], [], []];
    private KM_Path[] mTargetPaths = [];
    private KM_Path mPathToCurrentTarget = null!;

    /// <summary>No door that it can get to leads to these.</summary>
    private readonly HashSet<LogicInGame> mUnreachableTargets = [];

    private List<LogicInGame> mHumanTargets = [];
    private List<LogicInGame> mBestiolaTargets = [];
    private List<LogicInGame> mOrbisTargets = [];
    private List<LogicSagitta> mLevelSagittas = [];
    private List<LogicFurax> mFuraxToSpeakList = [];
    private List<LogicSoldier> mLevelSoldiers = [];
    private LogicInGame? mTargetToSearch;
    private bool mCurrentPathIncludesWalls;
    private bool mCurrentPathIncludesOtherFuraxCoordinated;
    private bool mDoesNotHavePathWithoutWallsToCurrentTarget;
    private bool mIgnoreOtherCoordinatedForWallSearch;
    private bool mIsLastAttemptToSearchCurrentTarget;
    private bool mHasTriedSearchIncludingFuraxBlockers;
    private bool mHasToResetSearchTarget;
    private bool mHasToResetUnreachableTargets;

    private KM_Path mPathToDirectTarget = null!;
    private KM_Path mPathToDirectTargetSearch = null!;
    private LogicInGame? mDirectPathTargetSearch;
    private bool mFoundDirectPath;
    private bool mHasToResetDirectPath;

    /// <summary>It first looks for a way that keeps out of the guards' lines of fire.</summary>
    private bool AvoidsLinesOfFire => mLevelSoldiers.Count > 0 && !mHasTriedSearchIncludingFuraxBlockers;

    public LogicInGame? GetCurrentTargetWithPath() => mCurrentTargetWithPath;

    public void SetNullVermisTile() => mHasToResetSearchTarget = true;

    /// <summary>Busy with something else, it keeps the path that it has.</summary>
    protected virtual void ClonePathUnlessNonValidState(KM_Path aPathToClone)
    {
        if (!mIsDoingWalkToPosition && State is not (LogicFuraxState.Attack or LogicFuraxState.EscapeToShower or LogicFuraxState.Escape
            or LogicFuraxState.AttackVermisTail or LogicFuraxState.WaitingForSagitta or LogicFuraxState.WalkToPosition
            or LogicFuraxState.ChaseOpenDoorWithTerminalActivate or LogicFuraxState.Stop or LogicFuraxState.GuardUntilDirectPath
            or LogicFuraxState.GoToWaitingSagittaNode or LogicFuraxState.InsideShip or LogicFuraxState.InsideWaterTongue
            or LogicFuraxState.WaterTongueEnd))
        {
            OwnPath.ClonePath(aPathToClone);
        }
    }

    private static bool IsCivilian(LogicInGame who) =>
        who.mType is InGameType.Vavove or InGameType.Fire or InGameType.RandomGuy or InGameType.Ro;

    private static bool IsDifferentType(LogicInGame? last, LogicInGame? current) =>
        last == null || current == null || (IsCivilian(last) ? !IsCivilian(current) : last.mType != current.mType);

    private void InitializeTargets()
    {
        mTargetPaths = [mPathToCurrentTarget = NewProbe(), NewProbe(), NewProbe(), NewProbe()];
        (mPathToDirectTarget, mPathToDirectTargetSearch) = (NewProbe(), NewProbe());
    }

    private void FindPrey()
    {
        mHumanTargets = FindAllOfKinds(InGameType.Vavove, InGameType.Fire, InGameType.Ro, InGameType.RandomGuy, InGameType.Soldier);
        mBestiolaTargets = FindAllOfKinds(InGameType.Bestiola);
        mOrbisTargets = FindAllOfKinds(InGameType.Orbis);
        mLevelSagittas = FindAll<LogicSagitta>(InGameType.Sagitta);
        mLevelSoldiers = FindAll<LogicSoldier>(InGameType.Soldier);
        // Segments are not in the level before its first reset; their heads know them.
        mLevelVermisTails = [.. FindAll<LogicVermis>(InGameType.Vermis)
            .SelectMany(static worm => Enumerable.Range(0, worm.GetTailCount()).Select(worm.GetTail))];
        mFuraxToSpeakList = FindAll<LogicFurax>(InGameType.Furax);
        mFuraxToSpeakList.Remove(this);
    }

    private void ResetTargets()
    {
        mCurrentTargetWithPath = mCurrentChaseTarget = mDirectPathTargetSearch = null;
        mCurrentPathIncludesWalls = mCurrentPathIncludesOtherFuraxCoordinated = mDoesNotHavePathWithoutWallsToCurrentTarget = false;
        mIgnoreOtherCoordinatedForWallSearch = mFoundDirectPath = false;
        mHasToResetDirectPath = mHasToResetUnreachableTargets = true;
        mUnreachableTargets.Clear();
        ResetSearches();
    }

    private void UpdateHasToResetSearchTarget()
    {
        if (!mHasToResetSearchTarget)
            return;
        mHasToResetSearchTarget = mHasTriedSearchIncludingFuraxBlockers = mIsLastAttemptToSearchCurrentTarget = false;
        StopTargetPaths();
        ForgetSearchedTargets();
        mTargetToSearch = null;
        if (!mHasToResetUnreachableTargets && !mIsCoordinated)
            return;
        mUnreachableTargets.Clear();
        mHasToResetUnreachableTargets = false;
    }

    private void StopTargetPaths()
    {
        foreach (var path in mTargetPaths)
            path.StopPathfind();
    }

    private void ForgetSearchedTargets()
    {
        foreach (var searched in mAlreadySearched)
            searched.Clear();
    }

    private bool IsValidTarget(LogicInGame? aTarget, bool aEvenIfUnreachable = false) =>
        IsLiving(aTarget) && (aEvenIfUnreachable || !mUnreachableTargets.Contains(aTarget)) && !HasGivenUp(aTarget);

    /// <summary>One step of the choice; true while it has a target worth having.</summary>
    private bool CanChaseTarget()
    {
        if (HasFound(Approach.Direct))
        {
            if (mCurrentPathIncludesWalls || mCurrentPathIncludesOtherFuraxCoordinated || mTargetToSearch == mCurrentTargetWithPath
                || IsDifferentType(mCurrentTargetWithPath, mTargetToSearch)
                || mPathToCurrentTarget.GetPathTileLength() < OwnPath.GetPathTileLength())
                Adopt(Approach.Direct);
            else
                mPathToCurrentTarget.StopPathfind();
        }
        else if (HasFound(Approach.ThroughDoors))
            Adopt(Approach.ThroughDoors);
        else if (mIsCoordinated && HasFound(Approach.ThroughDoorsAndPack))
            Adopt(Approach.ThroughDoorsAndPack);
        else if (mIsCoordinated && HasFound(Approach.ThroughPack))
            Adopt(Approach.ThroughPack);
        else if (!Array.Exists(mTargetPaths, static path => path.IsSearchingPathfind()))
            SearchNextTarget();
        return IsValidTarget(mCurrentTargetWithPath);
    }

    private bool HasFound(Approach approach) => mTargetPaths[(int)approach].HasNonIntermediatePathfind();

    private void Adopt(Approach approach)
    {
        mCurrentTargetWithPath = mTargetToSearch;
        mCurrentPathIncludesWalls = approach is Approach.ThroughDoors or Approach.ThroughDoorsAndPack;
        mCurrentPathIncludesOtherFuraxCoordinated = approach is Approach.ThroughPack or Approach.ThroughDoorsAndPack;
        mIgnoreOtherCoordinatedForWallSearch = approach == Approach.ThroughDoorsAndPack;
        mHasToResetSearchTarget = true;
        // A way through walls is not for walking: the search for a door takes over.
        if (mCurrentPathIncludesWalls)
            mDoesNotHavePathWithoutWallsToCurrentTarget |= mTargetToSearch == mCurrentChaseTarget;
        else
            ClonePathUnlessNonValidState(mTargetPaths[(int)approach]);
        if (approach == Approach.ThroughPack && mTargetToSearch != null)
            mUnreachableTargets.Remove(mTargetToSearch);
    }

    private void SearchNextTarget()
    {
        if (mCurrentTargetWithPath != null && mTargetToSearch == mCurrentTargetWithPath && mIsLastAttemptToSearchCurrentTarget)
            mDoesNotHavePathWithoutWallsToCurrentTarget = true;
        mTargetToSearch = GetNextTarget(out var approach);
        if (mTargetToSearch == null)
        {
            ResetSearches();
            ForgetSearchedTargets();
            mUnreachableTargets.Clear();
            return;
        }
        mAlreadySearched[(int)approach].Add(mTargetToSearch);
        mIsLastAttemptToSearchCurrentTarget = approach == Approach.ThroughPack;
        StopTargetPaths();
        if (approach is Approach.ThroughDoors or Approach.ThroughDoorsAndPack && !ExistsWaitableDoor())
            return;
        var path = mTargetPaths[(int)approach];
        path.SetLayerMask(MaskFor(approach));
        path.FindPathfind(mVermisTailTile?.GetTileCenterWorldPosition().ToVector3() ?? mTargetToSearch.GetGraphicsWorldPosition());
    }

    private int MaskFor(Approach approach)
    {
        var pack = mIsCoordinated && !mUnderPulsarEffect ? mGameManager.LayerMaskFuraxCoordinated : 0;
        return approach switch
        {
            Approach.Direct => MaskForWalking | pack | (AvoidsLinesOfFire ? mGameManager.LayerMaskFuraxBlockers : 0),
            Approach.ThroughDoors => MaskOfBlockers | pack,
            Approach.ThroughDoorsAndPack => MaskOfBlockers,
            _ => MaskForWalking,
        };
    }

    private LogicInGame? GetNextTarget(out Approach approach)
    {
        approach = Approach.Direct;
        ReleaseVermisTailTile();
        var target = NextOnOpenWays();
        if (target == null && AvoidsLinesOfFire)
        {
            mHasTriedSearchIncludingFuraxBlockers = true;
            mAlreadySearched[(int)approach].Clear();
            target = NextOnOpenWays();
        }
        target ??= NextFavourite(approach = Approach.ThroughDoors);
        if (!mIsCoordinated)
            return target;
        return target ?? NextFavourite(approach = Approach.ThroughDoorsAndPack) ?? NextFavourite(approach = Approach.ThroughPack);
    }

    private LogicInGame? NextOnOpenWays() =>
        (mUnderPulsarEffect ? Nearest(mFuraxToSpeakList, Approach.Direct) : null)
        ?? (mIsCoordinated ? ReserveBlockedVermisTail() : null)
        ?? NextFavourite(Approach.Direct)
        ?? Nearest(mOrbisTargets, Approach.Direct)
        ?? Nearest(mLevelSagittas, Approach.Direct)
        ?? (mNeverCoordinate || mUnderPulsarEffect
            ? null
            : Nearest(mFuraxToSpeakList, Approach.Direct, static other => other.IsAvailableToSpeak()));

    /// <summary>Only these are worth a wait at a door.</summary>
    private LogicInGame? NextFavourite(Approach approach) =>
        Nearest(mBestiolaTargets, approach, static food => food is not LogicBestiola bestiola || !bestiola.IsTurnedIntoTrap())
        ?? Nearest(mHumanTargets, approach);

    /// <summary>As the crow flies; of two equally near ones the first.</summary>
    private LogicInGame? Nearest<T>(List<T> candidates, Approach approach, Predicate<T>? suits = null) where T : LogicInGame
    {
        var evenIfUnreachable = approach is Approach.ThroughDoorsAndPack or Approach.ThroughPack;
        var own = GetFloorPhysicsWorldPosition().ToVector2();
        var (nearest, least) = ((LogicInGame?)null, float.PositiveInfinity);
        foreach (var candidate in candidates)
        {
            if (mAlreadySearched[(int)approach].Contains(candidate) || !IsValidTarget(candidate, evenIfUnreachable))
                continue;
            var distance = Vector2.Distance(own, candidate.GetFloorPhysicsWorldPosition().ToVector2());
            if (distance < least && suits?.Invoke(candidate) != false)
                (nearest, least) = (candidate, distance);
        }
        return nearest;
    }

    /// <summary>Whether no door is shut between it and its target. A yes holds until a search comes back without a way.</summary>
    private bool HasDirectPathToTarget()
    {
        var target = mCurrentTargetWithPath;
        if (target != mDirectPathTargetSearch || mHasToResetDirectPath)
        {
            mPathToDirectTargetSearch.StopPathfind();
            mDirectPathTargetSearch = null;
            mFoundDirectPath = true;
            mHasToResetDirectPath = false;
        }
        if (mPathToDirectTargetSearch.HasNonIntermediatePathfind())
        {
            mPathToDirectTarget.ClonePath(mPathToDirectTargetSearch);
            mPathToDirectTargetSearch.StopPathfind();
            mFoundDirectPath = true;
        }
        else if (!mPathToDirectTargetSearch.IsSearchingPathfind())
        {
            if (!mFoundDirectPath && target != null)
                mPathToDirectTarget.StopPathfind();
            if (IsValidTarget(target, aEvenIfUnreachable: true))
            {
                mDirectPathTargetSearch = target;
                mPathToDirectTargetSearch.SetLayerMask(MaskForWalking);
                mPathToDirectTargetSearch.FindPathfind(target!);
            }
            mFoundDirectPath = false;
        }
        return mPathToDirectTarget.HasNonIntermediatePathfind();
    }
}
