/*
 * Covers calm swimming and the choice of prey. GetTargets gives each possible prey its own path
 * search in mFood, so CreatePaths must have set the layer masks before it. FoodInSight looks at
 * the finished searches, stores the winner in mFoodPath and mTarget, and restarts searches for the
 * next round. UpdatePatrolMove turns a choice into a charge, and the attack states keep calling
 * the same method to renew their target.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The fish at peace, and how it picks its food.
public partial class LogicOrbis
{
    private const float DoorProbeRadius = 50;

    /// <summary>Spores first, then humans.</summary>
    private readonly List<(LogicInGame Prey, KM_Path Search)> mFood = [];

    private PatrolMoveController? _patrolMoveController;
    /// <summary>
    /// The path mask counts characters as obstacles; the food mask may leave them out, so that prey
    /// is not hidden behind others.
    /// </summary>
    private int mPathLayerMask, mFoodLayerMask;

    /// <summary>The way to the food that was chosen last.</summary>
    private KM_Path mFoodPath = null!;

    /// <summary>Looks for a target that has moved during the charge.</summary>
    private KM_Path mPathSearch = null!;

    /// <summary>
    /// While false, FoodInSight returns before it touches the searches, so they stand still;
    /// entering patrol sets it true again.
    /// </summary>
    private bool mAutonomousMode = true;

    public override void SetAutonomous(bool aIsAutonomous)
    {
        mAutonomousMode = aIsAutonomous;
        if (!aIsAutonomous)
            SetStateIfAlive(LogicState.Idle);
    }

    public override void WalkToPosition(LogicInGame aTarget)
    {
        if (IsDead())
            return;
        base.WalkToPosition(aTarget);
        SetPathfindLayerMask(mPathLayerMask);
        SetNewState(To(LogicOrbisState.WalkToPosition));
    }

    private void EnterWalkToPosition()
    {
        StartSwimmingCalmly();
        // State is still the one being left: straight out of TransformToWater the fish is in its
        // small form, and the shadow must match.
        mSpriteSombra.SetAnimation(State == LogicOrbisState.TransformToWater ? SmallShadow : BigShadow);
    }

    private StatePair UpdateWalkToPosition()
    {
        Swim("WaterWalk");
        // Steps the path directly, without the water and door checks that ProcessPathfindOrWait
        // makes for a charge.
        ProcessPathfind();
        return HasFinishedPathfind() ? To(LogicState.Idle) : currentState;
    }

    private void EnterPatrolMove()
    {
        SetPathfindLayerMask(mPathLayerMask);
        _patrolMoveController?.ResetLevel();
        mTimeTillNextOnda = sPatrolWaves.NextGap();
        mSpriteSombra.SetAnimation(SmallShadow);
        mAutonomousMode = true;
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
        mWaterSplashDone = false;
        StartSwimmingCalmly();
        StopPathfind();
        // Drops a search left from the last charge, whose result GetPathToTarget could otherwise
        // take up in the next one.
        mPathSearch.StopPathfind();
    }

    private StatePair UpdatePatrolMove()
    {
        // Tested before food, so a pending node charge wins even when prey is already within
        // reach.
        if (IsNodeChargePending)
            return To(LogicOrbisState.CoordinatedByNodes);
        Swim("WaterWalk");
        if (FoodInSight())
            return ChargeAtFood();
        var tile = GetCurrentTile();
        // On a closed door's tile the fish backs out instead of patrolling. During the reset
        // cutscene only the patrol step is skipped; waves and the food search go on.
        if (Zones.GetDoor(tile) is { } door && door.IsClosed())
            BackOutOfDoor(tile);
        else if (!mGameManager.IsResetLevelCutsceneFrames())
            _patrolMoveController?.Update();
        MakeWaves(sPatrolWaves);
        return currentState;
    }

    private void BackOutOfDoor(Tile? door)
    {
        // Does nothing when there is no tile behind or it can't be walked on.
        if (mTilemapModule.GetTile(door, GetReverseOrientation(GetOrientation8())) is { } behind && behind.IsWalkable())
            MoveToPosition(behind, false, false);
    }

    private void StartSwimmingCalmly()
    {
        _fxSwimShark?.Stop();
        _fxSwimSmall?.Play();
        SetSpeedFactor(mNormalSpeed);
        // Coming from TransformToWater the body already swims, so the loop starts at once; from
        // other states a transformation plays first and mJustEnterAttack makes Swim wait for it.
        if (State == LogicOrbisState.TransformToWater)
        {
            PlaySwimming("WaterWalk");
            return;
        }
        MakeRipple();
        mJustEnterAttack = true;
        PlayFacing("WaterTransformToMove");
    }

    private void CreatePaths()
    {
        var walls = mGameManager.LayerMaskWalls | mGameManager.LayerMaskVentilation;
        mPathLayerMask = walls | mGameManager.LayerMaskCharacters;
        mFoodLayerMask = mFoodLayerMaskIgnoresCharacters ? walls : mPathLayerMask;
        SetPathfindLayerMask(mPathLayerMask);
        (mFoodPath, mPathSearch) = (CreateSearch(mFoodLayerMask), CreateSearch(mFoodLayerMask));
    }

    private void ResetSearches()
    {
        mPath!.ResetLevel();
        mPathSearch.ResetLevel();
        mFoodPath.ResetLevel();
        foreach (var (_, search) in mFood)
            search.ResetLevel();
    }

    /// <summary>
    /// Builds the list anew with a fresh search per prey. Spores are put first, so a Spore wins
    /// against a human at equal path length in the first pass of ChooseFood.
    /// </summary>
    private void GetTargets()
    {
        mTarget = null;
        mHumanTargets = FindAllOfKinds(InGameType.Vavove, InGameType.RandomGuy, InGameType.Soldier);
        mFood.Clear();
        foreach (var prey in FindAllOfKinds(InGameType.Spore).Concat(mHumanTargets))
            mFood.Add((prey, CreateSearch(mFoodLayerMask)));
    }

    /// <summary>One step of the searches. Each choice starts them all anew, so "nothing" is the usual answer even in a charge.</summary>
    private bool FoodInSight()
    {
        if (!mAutonomousMode)
            return false;
        var chosen = ChooseFood();
        if (chosen is var (prey, way))
        {
            // Must come before the loop below, which restarts the very search that way refers to.
            mFoodPath.ClonePath(way);
            mTarget = prey;
        }
        foreach (var (food, search) in mFood)
        {
            if (!IsWorthKilling(food))
                search.StopPathfind();
            else if (chosen is not null || !search.IsSearchingPathfind())
                search.FindPathfind(food);
        }
        return chosen is not null;
    }

    /// <summary>The one it must kill first; else the Spore of highest rank; else the nearest.</summary>
    private (LogicInGame Prey, KM_Path Way)? ChooseFood()
    {
        (LogicInGame Prey, KM_Path Way)? best = null;
        // First pass: the shortest way among searches that have finished by now. Those still
        // running don't compete, so a near prey can miss its turn to a farther one whose search
        // ended sooner.
        foreach (var (prey, search) in mFood)
        {
            if (CanSwimTo(prey, search) && (best is not { } nearest || search.GetPathLength() < nearest.Way.GetPathLength()))
                best = (prey, search);
        }
        if (best is not { } choice)
            return null;
        // Second pass: with a human at length 3, a Spore of rank 1 at 5 and one of rank 2 at 9,
        // the human is the nearest, the first Spore replaces it and the second wins by rank. Equal
        // ranks keep the earlier choice.
        foreach (var (prey, search) in mFood)
        {
            if (!CanSwimTo(prey, search))
                continue;
            if (prey == mLogicHasToKillFirst)
                return (prey, search);
            if (prey.mType == InGameType.Spore
                && (choice.Prey.mType != InGameType.Spore || prey.GetPrioritySpore() > choice.Prey.GetPrioritySpore()))
                choice = (prey, search);
        }
        return choice;
    }

    private static bool CanSwimTo(LogicInGame prey, KM_Path search) => IsWorthKilling(prey) && IsWading(prey)
        && !search.IsSearchingPathfind() && search.HasNonIntermediatePathfind() && search.mTilesPath.AreFlooded();

    /// <summary>
    /// Prey without a current tile gives null here and counts as out of the water.
    /// </summary>
    private static bool IsWading(LogicInGame prey) => prey.GetCurrentTile()?.IsFlooded(true) == true;

    /// <summary>
    /// Waiting means not stepping: the path is kept, so the fish goes on by itself once the next
    /// tile lets it. No next tile also means no step.
    /// </summary>
    private void ProcessPathfindOrWait()
    {
        if (CanAdvanceToNextTile(mPath!.GetTileIAmGoing(false)))
            ProcessPathfind();
    }

    /// <summary>It never leaves the water, and waits for a door that has only begun to shut; one that is solid stops it by itself.</summary>
    private bool CanAdvanceToNextTile(Tile? tile) => tile is not null && CanSwimOver(tile) && (!Zones.IsClosedOrClosingDoorTile(tile)
        || mGameManager.CheckSphere(
            tile, tile.GetTileCenterWorldPosition().ToVector3(), DoorProbeRadius, mGameManager.LayerMaskWallsAndHoles));

    /// <summary>
    /// Door tiles pass even when dry; whether the door is open is judged separately, in
    /// CanAdvanceToNextTile.
    /// </summary>
    private static bool CanSwimOver(Tile tile) => tile.IsFlooded(true) || Zones.IsDoorTile(tile);
}
