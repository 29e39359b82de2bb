/*
 * Runs the guard as a state machine. On each update KeepWatch refreshes doors, speech and excluded
 * tiles, then UpdateState calls the method of the current state, whose result names the state to
 * be in; ChangeState prepares the new one. Initialize finds his parts and readies sight, hearing
 * and patrol. A level reset has three steps: PreResetLevel forgets the doors, ResetLevel clears
 * the fields of each concern, and PostResetLevel puts him on his tile and enters it in the claims
 * that all guards share. Idle is the crossing from which DefaultIdleState picks his routine.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Security. He holds a post, walks a round of nodes or wanders from room to room, and shoots the nearest thing that he
/// sees in front of him. The intern he also follows.
/// </summary>
public partial class LogicSoldier : LogicCreature
{
    /// <summary>
    /// A new state needs a case in both UpdateState and ChangeState, or it ends in UnknownState,
    /// and it has to be registered in InitializeValidStates. The numbers from DieByBabas to
    /// DieByVoid must stay in one unbroken run, because they are registered by a loop.
    /// </summary>
    public sealed class LogicSoldierState : LogicState
    {
        public const int Shot = 3;
        public const int Guard = 4;
        public const int InvestigateWalk = 5;
        public const int InvestigateLookAt = 6;
        public const int StartShot = 7;
        public const int PatrolWalk = 8;
        public const int PatrolIdle = 9;
        public const int ShotAndChase = 10;
        public const int Die = 11;
        public const int StartShotAndChase = 12;
        public const int ReturnToGuard = 13;
        public const int InsideVoid = 14;
        public const int WalkToPosition = 15;
        public const int WalkToPositionShot = 16;
        public const int WalkToPositionIdle = 17;
        public const int WalkToPositionStopAndShot = 18;
        public const int CentinelIdle = 20;
        public const int CentinelWalk = 21;
        public const int CentinelWaitingForDoorToOpen = 22;
        public const int DieByBabas = 23;

        /// <summary>He fires at each piece of the worm that he has killed, just before it bursts.</summary>
        public const int ContinueVermisKillShot = 24;

        public const int DieByOsculum = 25;
        public const int DieByBestiolaTrapStart = 26;
        public const int DieByFlame = 27;
        public const int DieByVoid = 28;
    }

    /// <summary>
    /// ChangeState restores this size at each change, so a state that draws him larger or smaller
    /// need not clean up after itself.
    /// </summary>
    private const float SpriteWidth = 215.3f;
    private const float SpriteHeight = 328.46f;

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 0.5f;

    /// <summary>The same while he chases or looks for somebody.</summary>
    public float mInvestigateSpeed = 1;

    /// <summary>
    /// Filled by Initialize, and null before that in spite of its type.
    /// </summary>
    private GraphicsSprite mSprite = null!;
    private AudioComponent? mFxDieByFlame, mFxShot, mFxLaser;
    private AudioComponentRandomFootStep? mFxWalk;
    private TileZonesController mTileZonesController = null!;
    private int mPathLayerMask;

    /// <summary>Seconds; each state counts something of its own.</summary>
    private float mCurrentTime;

    protected override string LogPrefix => "[ LOGIC Soldier ]";

    /// <summary>His own path, which is there once he is initialised.</summary>
    private KM_Path Way => mPath!;

    private bool IsAlert => State is LogicSoldierState.Shot or LogicSoldierState.InvestigateWalk or LogicSoldierState.InvestigateLookAt
        or LogicSoldierState.StartShot or LogicSoldierState.ShotAndChase or LogicSoldierState.StartShotAndChase;

    /// <summary>For sight and turns a diagonal counts as its side.</summary>
    private static Orientation8 Sideways(Orientation8 facing) => facing switch
    {
        Orientation8.UpRight or Orientation8.DownRight => Orientation8.Right,
        Orientation8.UpLeft or Orientation8.DownLeft => Orientation8.Left,
        _ => facing,
    };

    /// <summary>
    /// Half the number of the facing is the index of the side, so 6 takes entry 3. The division
    /// drops the remainder, and an odd number would quietly take the entry of the number below it.
    /// A diagonal therefore has to be turned into a main facing first, as LineOfFire does.
    /// </summary>
    private static TilePos StepOf(Orientation8 mainFacing) => Sides.Clockwise[(int)mainFacing / 2];

    public override void Initialize()
    {
        base.Initialize();
        SetInitialRotation(Quaternion.Identity);
        mGuardOrientation = GetOrientation8();
        mSprite = Part<GraphicsSprite>();
        SetSpeedFactor(mSpeed);
        mTileZonesController = TileZonesController.GetInstance();
        // Doors are left out of the walls, so a path may lead through a shut one. What keeps him
        // off is the list of excluded tiles, which holds only doors that he has seen shut.
        mPathLayerMask = mGameManager.LayerMaskWallsWithoutDoors | mGameManager.LayerMaskVentilation;
        SetPathfindLayerMask(mPathLayerMask);
        // He keeps to his plan until he stands before what is in its way.
        mUpdateMyPath = false;
        (mFxDieByFlame, mFxShot, mFxLaser) = (FindSound("FxDieByFlame"), FindSound("FxShot"), FindSound("FxLaser"));
        mFxWalk = OptionalPart<AudioComponentRandomFootStep>("FxCaminar");
        // The pattern also fails for a missing sound, so no separate null test is needed.
        if (mFxDieByFlame is AudioComponentAudioSource scream)
            scream.mActivatePitchVariation = true;
        InitializeLaser();
        InitializeSight();
        InitializeHearing();
        InitializePatrol();
        CreateFuraxBlocker();
        LoadPhrases();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // The detector's sphere gets the longest of his sight and hearing distances as they stand
        // now. If one of them is raised later, the calculation has to run again, or contacts
        // beyond the old radius go unnoticed.
        CalculateMaxEnemyDetectorDistance();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Searches the world for doors and takes them all as open. PreResetLevel later reuses this
        // list and only resets what he believes.
        FindDoors();
        // From here on UpdateAllSoldierTileDictionary keeps his tiles up to date for the other
        // guards.
        sAllSoldiers.Add(this);
        CheckRound();
    }

    public override void PreResetLevel()
    {
        AimAt(null, this);
        base.PreResetLevel();
        // Doors seen shut in the last attempt must not bend his new paths, so each counts as open
        // again and its doorway is queued for another look.
        ResetKnownDoors();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetSpeech();
        ResetShots();
        ResetHearing();
        ResetPatrol();
        ResetRound();
        ResetStepping();
        // DefaultIdleState reads this flag first, so restoring it returns him to the routine he
        // was set up with.
        mIsGuardMode = mIsDefaultGuardMode;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // He is centred before his tile is read again as his post, so post and claim name the tile
        // he ends up on. Entering the claim here lets other guards find the tile taken without
        // waiting for the next refresh of the tables.
        if (GetCurrentTile() is { } tile)
            CenterInTile(tile);
        SetRotation(InitialOrientation);
        mGuardTile = GetCurrentTile();
        sClaims.Enter(this, mGuardTile);
    }

    /// <summary>
    /// The facing also becomes the one stored for his post, so a caller who only wants to turn him
    /// for a moment changes that as well.
    /// </summary>
    public override void SetRotation(Orientation8 aOrientation)
    {
        base.SetRotation(aOrientation);
        mGuardOrientation = aOrientation;
    }

    public override void SetLookAtRotation(Vector3 aPosition)
    {
        base.SetLookAtRotation(aPosition);
        // A shot and a death last as long as their animation, and this one never ends.
        if (!IsFiring && !IsDead())
            Play("Idle");
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicSoldierState.Guard, LogicSoldierState.InvestigateWalk, LogicSoldierState.InvestigateLookAt,
            LogicSoldierState.PatrolWalk, LogicSoldierState.PatrolIdle, LogicSoldierState.CentinelWaitingForDoorToOpen,
            LogicSoldierState.CentinelWalk, LogicSoldierState.CentinelIdle, LogicSoldierState.StartShot, LogicSoldierState.Shot,
            LogicSoldierState.StartShotAndChase, LogicSoldierState.ShotAndChase, LogicSoldierState.Die,
            LogicSoldierState.ReturnToGuard, LogicSoldierState.InsideVoid, LogicSoldierState.WalkToPosition,
            LogicSoldierState.WalkToPositionShot, LogicSoldierState.WalkToPositionStopAndShot, LogicSoldierState.WalkToPositionIdle);
        // Relies on the numbers running from 23 to 28 without a gap. ContinueVermisKillShot lies
        // in that range and is registered here too, although it is no death.
        for (var state = LogicSoldierState.DieByBabas; state <= LogicSoldierState.DieByVoid; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Goes before the state's own step, so that the step already works with the doors seen and
        // the tiles excluded in this update.
        KeepWatch();
        // Returning currentState means that he stays as he is. The deaths by trap and by flame do
        // so without end, while the one by Osculum moves on to Deactivated when its animation is
        // done.
        return State switch
        {
            LogicState.Idle => DefaultIdleState(),
            LogicSoldierState.Guard => UpdateGuard(),
            LogicSoldierState.ReturnToGuard => UpdateReturnToGuard(),
            LogicSoldierState.InvestigateWalk => UpdateInvestigateWalk(),
            LogicSoldierState.InvestigateLookAt => UpdateInvestigateLookAt(),
            LogicSoldierState.PatrolIdle => UpdatePatrolIdle(),
            LogicSoldierState.PatrolWalk => UpdatePatrolWalk(),
            LogicSoldierState.CentinelIdle => UpdateCentinelIdle(ref rHasToForceNewState),
            LogicSoldierState.CentinelWalk => UpdateCentinelWalk(),
            LogicSoldierState.CentinelWaitingForDoorToOpen => UpdateWaitingForDoor(),
            LogicSoldierState.StartShot => UpdateStartShot(),
            LogicSoldierState.Shot => UpdateShot(),
            LogicSoldierState.StartShotAndChase => UpdateStartShotAndChase(),
            LogicSoldierState.ShotAndChase => UpdateShotAndChase(),
            LogicSoldierState.ContinueVermisKillShot => UpdateVermisKillShot(),
            LogicSoldierState.WalkToPosition => UpdateWalkToPosition(),
            LogicSoldierState.WalkToPositionShot => UpdateScriptedShot(isWalking: true),
            LogicSoldierState.WalkToPositionStopAndShot => UpdateScriptedShot(isWalking: false),
            LogicSoldierState.WalkToPositionIdle => Stand(),
            LogicSoldierState.InsideVoid or LogicSoldierState.DieByVoid => UpdateAdrift(),
            LogicSoldierState.Die => UpdateDie(),
            LogicSoldierState.DieByBabas => UpdateDieByBabas(),
            LogicSoldierState.DieByOsculum => mSprite.IsAnimationDone() ? Deactivated : currentState,
            LogicState.Deactivated or LogicSoldierState.DieByBestiolaTrapStart or LogicSoldierState.DieByFlame => currentState,
            _ => UnknownState(),
        };
    }

    /// <summary>
    /// State still names the state he leaves, and newState the one he enters. The flag for a
    /// blocked route depends on that pair: from PatrolWalk to PatrolIdle it is kept, from
    /// PatrolWalk to StartShot it is cleared.
    /// </summary>
    protected override void ChangeState(StatePair newState)
    {
        // Size, laser and speed go back to their defaults before the switch, so that an entry
        // method can set its own. Moved below the switch, these lines would undo what the entry
        // method has just set.
        mSprite.SetSize(SpriteWidth, SpriteHeight);
        mLaserRenderer.Enabled = false;
        // Who has given way to another guard must still know it when he stands.
        mRouteIsBlockedByAnotherSoldier &= (State, newState.mainState)
            is (LogicSoldierState.PatrolWalk, LogicSoldierState.PatrolIdle)
            or (LogicSoldierState.CentinelWalk, LogicSoldierState.CentinelIdle);
        SetSpeedFactor(mSpeed);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicSoldierState.Guard: EnterGuard(); break;
            case LogicSoldierState.ReturnToGuard: EnterReturnToGuard(); break;
            case LogicSoldierState.InvestigateWalk: EnterInvestigateWalk(); break;
            case LogicSoldierState.InvestigateLookAt: EnterInvestigateLookAt(); break;
            case LogicSoldierState.PatrolIdle: EnterPatrolIdle(); break;
            case LogicSoldierState.PatrolWalk: EnterPatrolWalk(); break;
            case LogicSoldierState.CentinelIdle: EnterCentinelIdle(); break;
            case LogicSoldierState.CentinelWalk: EnterCentinelWalk(); break;
            case LogicSoldierState.CentinelWaitingForDoorToOpen: EnterWaitingForDoor(); break;
            case LogicSoldierState.StartShot: EnterStartShot(); break;
            case LogicSoldierState.Shot: EnterShot(); break;
            case LogicSoldierState.StartShotAndChase: EnterStartShotAndChase(); break;
            case LogicSoldierState.ShotAndChase: EnterShotAndChase(); break;
            case LogicSoldierState.ContinueVermisKillShot: StandAndFire(); break;
            case LogicSoldierState.WalkToPosition: StartSteps(isFast: false); break;
            case LogicSoldierState.WalkToPositionShot: EnterScriptedShot(isWalking: true); break;
            case LogicSoldierState.WalkToPositionStopAndShot: EnterScriptedShot(isWalking: false); break;
            case LogicSoldierState.InsideVoid or LogicSoldierState.WalkToPositionIdle: Halt(); break;
            case LogicSoldierState.Die or LogicSoldierState.DieByBestiolaTrapStart: DieCommon(); break;
            case LogicSoldierState.DieByBabas: EnterDieByBabas(); break;
            case LogicSoldierState.DieByOsculum: EnterDieByOsculum(); break;
            case LogicSoldierState.DieByFlame: EnterDieByFlame(); break;
            case LogicSoldierState.DieByVoid: EnterDieByVoid(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>What goes on in every state.</summary>
    private void KeepWatch()
    {
        // For a dead guard the doors, his phrase, the excluded tiles and the hunters' box stay as
        // they were; only the laser and the detector are still brought up to date.
        var isAlive = !IsDead();
        if (isAlive)
        {
            UpdateDoorThatCanBeHeard();
            // Has to come before UpdateExcludedTiles, which copies the tiles of shut doors into
            // his paths. The other way round, a door just seen shut would be excluded one update
            // late.
            UpdateVisibleDoors();
            UpdateTextTime();
            UpdateExcludedTiles();
        }
        UpdateLaser(State);
        BringAlong(mTriggerEnemyDetector);
        if (isAlive)
            SetFuraxBlocketAtPlace();
    }

    private void EnterIdle()
    {
        // DefaultIdleState leaves Idle for another state whichever way it chooses, so these lines
        // act as a reset each time he falls back on his routine.
        mHasSaidFoundPhrase = false;
        mHasToSkipToNextCentinelNode = true;
        Halt();
        StopPathfind();
    }

    /// <summary>
    /// Guard mode is asked first and wins over a round of nodes. Off his post he gets
    /// ReturnToGuard, so Guard is chosen only on the tile that PostResetLevel or later code has
    /// stored.
    /// </summary>
    private StatePair DefaultIdleState() => mIsGuardMode
        ? To(GetCurrentTile() == mGuardTile ? LogicSoldierState.Guard : LogicSoldierState.ReturnToGuard)
        : To(IsCentinelMode ? LogicSoldierState.CentinelIdle : LogicSoldierState.PatrolIdle);

    /// <summary>
    /// Guard mode has no walk of its own, so it takes the idle choice, which also brings him back
    /// to his post when he is off it.
    /// </summary>
    private StatePair DefaultWalkState() =>
        mIsGuardMode ? DefaultIdleState() : To(IsCentinelMode ? LogicSoldierState.CentinelWalk : LogicSoldierState.PatrolWalk);

    private void Play(string animation) => mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDown, this);

    private StatePair Stand()
    {
        Play("Idle");
        return currentState;
    }

    /// <summary>
    /// Stops the sound of his steps and shows him standing but leaves his path alone, which is why
    /// EnterIdle also calls StopPathfind.
    /// </summary>
    private void Halt()
    {
        mFxWalk?.Stop();
        Play("Idle");
    }

    /// <summary>
    /// Sets only the sound of his steps. How fast he moves is set apart from it, by SetSpeedFactor.
    /// </summary>
    private void StartSteps(bool isFast)
    {
        if (isFast)
            mFxWalk?.SetFast();
        else
            mFxWalk?.SetNormal();
        mFxWalk?.Play();
    }

    private void CheckRound()
    {
        foreach (var node in mCentinelModeNodes)
        {
            // A node without a tile is reported as well: the call then gives null, which is not
            // true. The check only reports, and the node stays in his round.
            if (node.GetCurrentTile()?.IsWalkable() != true)
                ContentProblems.Add(Owner, $"the node '{node.Name}' of his round is not on floor");
        }
    }
}
