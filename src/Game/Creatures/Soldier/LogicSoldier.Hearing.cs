using NightShift.Engine;

namespace NightShift.Game;

// What he hears, and how he looks into it. Noise travels on foot: each reach is in tiles of way, and 0 or less is deaf.
public partial class LogicSoldier
{
    public int mHeardDistanceUltor = 5;
    public int mHeardDistanceVermis = 5;
    public int mHeardDistanceSagitta = 3;
    public int mHeardDistanceVavove = 2;
    public int mHeardDistanceBestiola = -1;
    public int mHeardDistanceFurax = -1;
    public int mHeardDistanceDoor = 3;
    public int mHeardDistanceParvus = 3;
    public int mHeardDistanceOtherSoldierDied = 3;

    /// <summary>He only turns to a noise, unless it is the intern.</summary>
    public bool mOnlyLookAtWhenHeardSomething = true;

    public float mTimeLookingAtWhenHeardSomething = 3;
    public float mTimeToHearADoorSinceItCloses = 1;

    /// <summary>Seconds that he stands at the end of a search before he gives up.</summary>
    public float mTimeToReturnAfterInvestigateWalk = 1;

    private NearestByPath mHearing = null!;

    /// <summary>The way to the nearest noise of the last pass.</summary>
    private KM_Path mPathToHeard = null!;

    private LogicDoorBase? mDoorThatCanBeHeard;
    private float mCurrentTimeToHearADoorSinceItCloses;
    private Tile? mInvestigateTile;
    private bool mWasDoingInvestigateWalk;
    private bool mLastStateWasShot;

    private LogicInGame? Heard => mHearing.NearestSoFar;

    public int GetMaxHeardDistance(LogicInGame? aHeardTarget) => aHeardTarget?.mType switch
    {
        InGameType.Sagitta => mHeardDistanceSagitta,
        InGameType.Vermis or InGameType.VermisTail => mHeardDistanceVermis,
        InGameType.Door or InGameType.SystemDoor => mHeardDistanceDoor,
        InGameType.Vavove => mHeardDistanceVavove,
        InGameType.Bestiola => mHeardDistanceBestiola,
        InGameType.Ultor => mHeardDistanceUltor,
        InGameType.Soldier => mHeardDistanceOtherSoldierDied,
        InGameType.Furax => mHeardDistanceFurax,
        InGameType.Parvus => mHeardDistanceParvus,
        _ => -1,
    };

    private static bool IsDoor(LogicInGame? thing) => thing?.mType is InGameType.Door or InGameType.SystemDoor;

    private void InitializeHearing()
    {
        mHearing = new NearestByPath(
            this, FillPosibleHeard, static noise => noise.IsEnabled() && (!noise.IsDead() || noise.mType == InGameType.Soldier), Listen)
        {
            PassEnded = KeepPathToHeard,
        };
        mPathToHeard = new KM_Path(this);
        mPathToHeard.SetLayerMask(mGameManager.LayerMaskWallsAndHoles);
        mHearing.Probe.SetLayerMask(mGameManager.LayerMaskWallsAndHoles);
    }

    private void ResetHearing()
    {
        mHearing.ResetLevel();
        mPathToHeard.StopPathfind();
        mDoorThatCanBeHeard = null;
        mCurrentTimeToHearADoorSinceItCloses = 0;
        mWasDoingInvestigateWalk = false;
    }

    /// <summary>A noise must last into a second pass: the first finds the way, and the second tells him what it is.</summary>
    private bool HasHeardSomething()
    {
        mHearing.Step();
        return Heard != null && mPathToHeard.HasNonIntermediatePathfind();
    }

    private void FillPosibleHeard(List<LogicInGame> noises)
    {
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (GetNoticed(contact) is { } other && !noises.Contains(other) && CanBeHeard(other))
                noises.Add(other);
        }
        // The detector meets only what moves.
        if (mDoorThatCanBeHeard != null && !noises.Contains(mDoorThatCanBeHeard) && CanBeHeard(mDoorThatCanBeHeard))
            noises.Add(mDoorThatCanBeHeard);
    }

    private bool MakesNoise(LogicInGame thing)
    {
        if (!thing.IsEnabled() || GetMaxHeardDistance(thing) <= 0)
            return false;
        if (thing.mType == InGameType.Soldier)
            return thing.IsDying();
        return !thing.IsDead() && (!IsDoor(thing) || (thing == mDoorThatCanBeHeard && !IsInVisionRange(thing, mCanShotLayerMask)));
    }

    /// <summary>The intern is heard through walls; anything else only where he would see it if he turned.</summary>
    private bool CanBeHeard(LogicInGame thing)
    {
        if (!MakesNoise(thing))
            return false;
        // The way he faces while he listens becomes that of his post.
        mGuardOrientation = GetOrientation8();
        var layerMask = thing.mType == InGameType.Soldier ? mHeardDeadSoldierLayerMask : mCanShotLayerMask;
        return thing.mType == InGameType.Vavove || Sees(thing, layerMask, GetFacingTowards(thing));
    }

    private Orientation8 GetFacingTowards(LogicInGame thing)
    {
        var sectors = mGameConstants.Default_number_of_directions;
        var way = (thing.GetPosition() - mPhysicsParent.Position).ToVector2();
        return PhysicsOriented.ToOrientation8(PhysicsOriented.GetOrientationByDirectionProfessorOstrakVersion(way, sectors), sectors);
    }

    private void Listen(KM_Path probe, LogicInGame noise)
    {
        probe.SetMaxTileLength(GetMaxHeardDistance(noise));
        probe.SetLayerMask(IsDoor(noise) ? mGameManager.LayerMaskWallsWithoutDoors : mGameManager.LayerMaskWallsAndHoles);
        probe.FindPathfind(noise.GetGraphicsWorldPosition());
    }

    private void KeepPathToHeard()
    {
        if (mHearing.Shortest.HasPathfind())
            mPathToHeard.ClonePath(mHearing.Shortest);
        else
            mPathToHeard.StopPathfind();
    }

    /// <summary>He runs off without listening, and they start where he stood.</summary>
    private void ForgetWaysToNoises()
    {
        mHearing.Probe.StopPathfind();
        mHearing.Shortest.StopPathfind();
        mPathToHeard.StopPathfind();
    }

    private void UpdateDoorThatCanBeHeard()
    {
        if (mDoorThatCanBeHeard == null)
            return;
        mCurrentTimeToHearADoorSinceItCloses += Time.Delta;
        if (mCurrentTimeToHearADoorSinceItCloses >= mTimeToHearADoorSinceItCloses)
            mDoorThatCanBeHeard = null;
    }

    private StatePair ReactToHearing(bool spotsIntern)
    {
        mInvestigateTile = mPathToHeard.GetEndTile();
        if (mOnlyLookAtWhenHeardSomething && Heard!.mType != InGameType.Vavove)
            return To(LogicSoldierState.InvestigateLookAt);
        if (spotsIntern)
            mGameManager.GetVavove()?.SetSpottedBySoldier();
        Way.ClonePath(mPathToHeard);
        Way.SetLayerMask(mPathLayerMask);
        return To(LogicSoldierState.InvestigateWalk);
    }

    private void EnterInvestigateLookAt()
    {
        if (Heard != null)
            SetLookAtRotation(Heard.GetPosition());
        if (IsDoor(Heard))
            mDoorThatCanBeHeard = null;
        mHearing.SkipRest();
        Halt();
        mCurrentTime = 0;
    }

    private StatePair UpdateInvestigateLookAt()
    {
        if (CanShotTarget())
            return TakeAim(OnIntern.DropsPath);
        mCurrentTime += Time.Delta;
        if (mCurrentTime < mTimeLookingAtWhenHeardSomething)
            return currentState;
        return HasNonIntermediatePathfind() ? DefaultWalkState() : DefaultIdleState();
    }

    private void EnterInvestigateWalk()
    {
        mLastStateWasShot = State is LogicSoldierState.Shot or LogicSoldierState.StartShot;
        ForgetWaysToNoises();
        StartSteps(isFast: false);
        mCurrentTime = 0;
        SetSpeedFactor(mInvestigateSpeed);
    }

    private StatePair UpdateInvestigateWalk()
    {
        if (CanShotTarget())
        {
            mWasDoingInvestigateWalk = true;
            return TakeAim(OnIntern.Chases);
        }
        var isStuck = (!IsSearchingPathfind() && !HasNonIntermediatePathfind()) || MyTileGoingToIsExcludedTile(out _)
            || mRouteIsBlockedByAnotherSoldier;
        mCurrentTime = isStuck ? mCurrentTime + Time.Delta : 0;
        if (isStuck && mCurrentTime >= mTimeToReturnAfterInvestigateWalk / 2 && !mLastStateWasShot && !DoNotSayTargetLost)
            SayPhrase(LostIntern);
        if (isStuck && mCurrentTime >= mTimeToReturnAfterInvestigateWalk)
        {
            mGameManager.GetVavove()?.SetNotSpottedBySoldier();
            return mIsGuardMode ? To(LogicSoldierState.ReturnToGuard) : DefaultIdleState();
        }
        return HasNonIntermediatePathfind() ? Advance() : Stand();
    }
}
