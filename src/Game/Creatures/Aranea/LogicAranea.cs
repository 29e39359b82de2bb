using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The spider. It lives in the void, crawls along the hull, and breaks in where somebody is behind a window or a door.
/// It searches no paths: each movement follows from the tiles around it. Its facing is the side of the wall that it holds.
/// </summary>
public partial class LogicAranea : LogicCreature
{
    /// <summary>The scorched one: it is on fire, and has bones.</summary>
    public bool IsChamuscada;

    /// <summary>What it adds to the level's pools of breaches and of marks.</summary>
    public int mPrecreatedVoidStartPointInstances = 5, mPrecreatedAraneaUtilsInstances = 10;

    private TileZonesController mTileZoneController = null!;
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private PhysicsComponent mTriggerFireDetector = null!;
    private AudioComponentRandomFootStep? mFxMove;
    private AudioComponent? mFxNotice, mFxSmash, mFxAttack, mFxBabas;
    private AudioComponentAudioSource? mFxDieByFlame;
    private bool mIsMisplaced;

    protected override string LogPrefix => "[ LOGIC ARANEA ]";

    private Orientation8 Wall => GetOrientation8();

    private HullStance Stance => new(GetCurrentTile(), Wall);

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsParent.Rotation = mPhysicsParent.Rotation = mInitialRotation = Quaternion.Identity;
        FilterUnusedOrientations();
        mTileZoneController = TileZonesController.GetInstance();
        mTimeToStopAbsorbSinceRoomIsEmpty = MathF.Max(mTimeToStopAbsorbSinceRoomIsEmpty, 0.5f);
        mTriggerFireDetector = Part<PhysicsComponent>("TriggerFireDetector");
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        FindSounds();
        FindSprites();
        FindPiezasRotas();
        if (IsChamuscada)
        {
            FindFire();
            CreateBones();
        }
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        AddLightControllers();
        mGameManager.SubscribeToInfraredChanges(this);
    }

    public override void PreResetLevel()
    {
        mFxMove?.Stop();
        mNextWebIsWide = mForceNextCantStep = false;
        mLogicInGamesToKill.Clear();
        ResetLooks();
        ResetHeat();
        StopRemoteControl();
        ReleaseAllDoors();
        mAraneaDirection = mAraneaInitialDirection;
        base.PreResetLevel();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SnapToTile(resetsCollisions: true);
        EndPiezasRotas();
        SetRotation(InitialOrientation);
        mLastHeatPosition = null;
        mCurrentTime = mIdleTimeBetweenMovements;
        SetIdleAnimation();
        ResetFire();
        foreach (var bone in mAraneaBones)
            bone.Disable();
        CheckPlace();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdatePiezasRotas();
        FollowMainSprite();
    }

    public override void ForceLookAtDown() => ForceLookAt(Orientation8.Down);

    public override void ForceLookAtRight() => ForceLookAt(Orientation8.Right);

    public override void ForceLookAtLeft() => ForceLookAt(Orientation8.Left);

    public override void ForceLookAtUp() => ForceLookAt(Orientation8.Up);

    private void ForceLookAt(Orientation8 aOrientation)
    {
        SnapToTile(resetsCollisions: true);
        SetRotation(aOrientation);
        foreach (var sprite in mSprites)
            sprite.ForceEndAnimation();
        mCurrentMovement = AraneaMovement.Idle;
        mTileGoingTo = mLastHeatPosition = null;
        mCurrentTime = mIdleTimeBetweenMovements;
        mIsMisplaced &= !HasFoothold();
    }

    private void FilterUnusedOrientations() => InitialOrientation = InitialOrientation switch
    {
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => Orientation8.Up,
        Orientation8.Right or Orientation8.Left => InitialOrientation,
        _ => Orientation8.Down,
    };

    private void FindSounds()
    {
        mFxMove = OptionalPart<AudioComponentRandomFootStep>("FxMoure");
        mFxNotice = FindSound("FxNotice");
        mFxSmash = FindSound("FxEnvestir");
        mFxAttack = FindSound("FxAtacar");
        mFxBabas = FindSound("FxBabas");
        mFxDieByFlame = OptionalPart<AudioComponentAudioSource>("FxDieByFlame");
        if (mFxDieByFlame != null)
            mFxDieByFlame.mActivatePitchVariation = true;
    }

    private void SnapToTile(bool resetsCollisions)
    {
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile, true, resetsCollisions);
    }

    private void CheckPlace()
    {
        var wasMisplaced = mIsMisplaced;
        mIsMisplaced = !HasFoothold();
        // One that waits for its script may be parked anywhere.
        if (mIsMisplaced && !wasMisplaced && IsEnabled())
            ContentProblems.Add(Owner, "the spider needs three tiles of void in a row, along a wall on the side that it faces");
    }

    private bool IsHull(Tile? tile) => tile is not null && (IsWall(tile) || mTileZoneController.IsDoorTile(tile));

    // As the level is drawn, whatever is open or torn out just now. One tile of its wall may be a gap.
    private bool HasFoothold()
    {
        var walls = 0;
        for (var ahead = -1; ahead <= 1; ahead++)
        {
            if (Stance[ahead, 0] is not { } under || !(under.IsVoid(false) || under.CanBeTurnedIntoVoid()))
                return false;
            if (IsHull(Stance[ahead, 1]))
                walls++;
        }
        return walls >= 2;
    }
}
