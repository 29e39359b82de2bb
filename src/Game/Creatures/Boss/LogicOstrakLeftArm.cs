/*
 * Runs the arm through a cycle of Idle, GroundHits, Attack, Wait and FinishAttack, and back to
 * Idle. ChangeState prepares each state as it is entered, and the matching update method watches a
 * timer or the animation and returns the next state. The target tile is chosen on entering
 * GroundHits and tested again before the blow. During the blow the player is hit by collision, but
 * worms are found by comparing tiles.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The chief's arm under the floor. It knocks on a tile near the intern, and then comes up through it.</summary>
public partial class LogicOstrakLeftArm : LogicInGame
{
    public sealed class LogicOstrakLeftArmState : LogicState
    {
        public const int GroundHits = 3;
        public const int Attack = 4;
        public const int Wait = 5;
        public const int FinishAttack = 6;
    }

    /// <summary>Seconds after a reset in which it does not even begin to wait.</summary>
    private const float GraceTime = 3;

    private const float AttackRadius = 65;
    private const float AttackSizeFactor = 1.15f;
    private static readonly Vector3 sRaisedOffset = new(0, 40, 0);

    /// <summary>Cracks in the floor that go with its first blow.</summary>
    public LogicGroundCrash? mGroundCrash;

    /// <summary>Is dragged to the hole of each blow.</summary>
    public LogicSeaGate? seaGate;

    /// <summary>Seconds between two attacks.</summary>
    public float mIdleTime = 4;

    /// <summary>Seconds of one knock, of the blow, of standing after it, and of sinking back.</summary>
    public float mGroundHitsTime = 1, mAttackTime = 1, mWaitTime = 0.5f, mFinishAttackTime = 1;

    public int mNumGroundHits = 3;

    private GraphicsSprite mSprite = null!;
    private Vector2 mSpriteInitialSize;
    private SphereCollider mCollider = null!;
    private AudioComponent?[] _fxHits = [];
    private AudioComponent? _fxAttack;
    private LogicVavove? mPlayer;
    private Tile? mTargetTile, mIdleTile;
    private Vector2 mPlaceOfSeaGate;
    private float idleTimer, waitTimer, mTimeSinceReset;
    private int numGroundHits;
    /// <summary>
    /// Cleared on entering Attack and FinishAttack, so that ShiftOnceAfterFrame can act once in
    /// each.
    /// </summary>
    private bool mHasSetOffset;

    protected override string LogPrefix => "[ LOGIC BOSS ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void Initialize()
    {
        SetIdleInitialState();
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        _fxHits = [FindSound("FxHitA"), FindSound("FxHitB"), FindSound("FxHitC")];
        _fxAttack = FindSound("FxAttack");
        mIdleTile = GetCurrentTile();
        // These three times are read only here, so changing them later does not alter the
        // animations; mWaitTime is read at each update.
        mSprite.SetAnimationTime("GroundHits", mGroundHitsTime);
        mSprite.SetAnimationTime("Attack", mAttackTime);
        mSprite.SetAnimationTime("FinishAttack", mFinishAttackTime);
        mCollider = Part<SphereCollider>("PhysicsParent");
        mTileZoneController = TileZonesController.GetInstance();
        // CanStrike rejects a tile with anything from these layers close to it, unless the player
        // or a worm is on that tile.
        mLayerMaskForSelectTile = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharacters;
        // Each blow is sized from this and not from the current size, so the enlargement does not
        // build up: 100 becomes 115 every time.
        mSpriteInitialSize = mSprite.GetSize();
        if (seaGate != null)
            mPlaceOfSeaGate = seaGate.Transform.Position.ToVector2();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // The search for worms happens only here, so HoldsWorm and AreWormsDying work on this list
        // until the next such reset.
        FindWorms();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mCollider.Enabled = false;
        mVermisTile = -1;
        mTimeSinceReset = idleTimer = waitTimer = 0;
        numGroundHits = 0;
        // UpdateFinishAttack hands the gate the place of each blow, so a reset has to give it back
        // the place noted in Initialize.
        if (seaGate == null)
            return;
        // The gate may have had its turn in this reset already.
        seaGate.SetInitialPosition(mPlaceOfSeaGate);
        seaGate.MoveToPosition(mPlaceOfSeaGate, true, true);
    }

    /// <summary>
    /// A kill only breaks off the attack: EnterIdle turns the collider off and hides the sprite,
    /// and the cycle can begin again.
    /// </summary>
    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) => SetNewState(To(LogicState.Idle));

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation) =>
        SetNewState(To(LogicState.Idle));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicOstrakLeftArmState.GroundHits, LogicOstrakLeftArmState.Attack, LogicOstrakLeftArmState.Wait,
            LogicOstrakLeftArmState.FinishAttack);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Looked up until there is one. Without a player, EnterGroundHits finds no tile.
        if (mPlayer == null)
            mPlayer = mGameManager.mVavove;
        // Counts in every state that is updated, but not during the reset cutscene, and stops once
        // GraceTime is reached.
        if (!mGameManager.IsResetLevelCutsceneFrames() && mTimeSinceReset < GraceTime)
            mTimeSinceReset += Time.Delta;
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicOstrakLeftArmState.GroundHits => UpdateGroundHits(),
            LogicOstrakLeftArmState.Attack => UpdateAttack(),
            LogicOstrakLeftArmState.Wait => UpdateWait(),
            LogicOstrakLeftArmState.FinishAttack => UpdateFinishAttack(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: StopPathfind(); break;
            case LogicOstrakLeftArmState.GroundHits: EnterGroundHits(); break;
            case LogicOstrakLeftArmState.Attack: EnterAttack(); break;
            case LogicOstrakLeftArmState.Wait: mSprite.SetAnimation("Idle"); break;
            case LogicOstrakLeftArmState.FinishAttack: EnterFinishAttack(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        SetGraphicsPositionParams(GraphicsZ.ATMOS_SUELO_1);
        mCollider.Enabled = false;
        if (mIdleTile is not null)
            MoveToPosition(mIdleTile, true, false);
        mSprite.Disable();
    }

    private StatePair UpdateIdle()
    {
        // The order matters: idleTimer grows only when the two tests before it let it through.
        // With the default times, the first attack therefore starts no sooner than 3 + 4 = 7
        // seconds after a reset. Losing control of the player pauses the timer without clearing
        // it.
        if (!mGameManager.mCanControlMainPlayer || mTimeSinceReset < GraceTime || (idleTimer += Time.Delta) < mIdleTime)
            return currentState;
        idleTimer = 0;
        return To(LogicOstrakLeftArmState.GroundHits);
    }

    private void EnterGroundHits()
    {
        mTargetTile = mPlayer != null && mPlayer.GetCurrentTile() is { } origin ? GetAttackTile(origin, mAttackRange) : null;
        if (mTargetTile is null)
        {
            // The sprite has not been enabled yet, so nothing shows. UpdateIdle has already
            // cleared idleTimer, so a full mIdleTime passes before the next try.
            mNewStateToSet = To(LogicState.Idle);
            return;
        }
        mSprite.Enable();
        // Has to come before the move, or the target would be taken for the resting place.
        mIdleTile ??= GetCurrentTile();
        MoveToPosition(mTargetTile, true, false);
        mSprite.SetSize(mSpriteInitialSize);
        mSprite.SetAnimation("GroundHits");
        SetSpriteOffset(Vector3.Zero);
        PlayHitSound();
        if (mTargetTile.IsFlooded(true))
            mSprite.ForceOnInsideWater();
        else
            mSprite.ForceOnOutsideWater();
    }

    private StatePair UpdateGroundHits()
    {
        if (!mGameManager.mCanControlMainPlayer || !mSprite.IsAnimationDone())
            return currentState;
        // EnterGroundHits has already made the first knock. With 3, the ends of the animation
        // count 1 and 2, each starting another knock, and the third leads on: three knocks in all.
        // A value of 1 or less still gives one.
        if (++numGroundHits >= mNumGroundHits)
        {
            numGroundHits = 0;
            // Things may have moved during the knocking, so the tile is tested again. The player
            // may have left it; a free tile is struck all the same.
            return To(CanStrike(mTargetTile!) ? LogicOstrakLeftArmState.Attack : LogicState.Idle);
        }
        PlayHitSound();
        mSprite.SetAnimation("GroundHits", 1);
        return currentState;
    }

    private void EnterAttack()
    {
        SetGraphicsPositionParams(GraphicsZ.PERSONAJES);
        _fxAttack?.Play();
        if (mGroundCrash != null)
            mGroundCrash.EndGroundCrash();
        // Stays on through Wait and FinishAttack until EnterIdle, but only UpdateAttack looks for
        // a collision with the player.
        mCollider.Enabled = true;
        mCollider.Radius = AttackRadius;
        mSprite.SetSize(mSpriteInitialSize * AttackSizeFactor);
        mSprite.SetAnimation("Attack");
        mHasSetOffset = false;
    }

    private StatePair UpdateAttack()
    {
        var tile = GetCurrentTile();
        // The shift must stand first in the condition: it is needed on dry tiles too, and its
        // single true result limits the splash to one.
        if (ShiftOnceAfterFrame(2, sRaisedOffset) && tile is not null && tile.IsFlooded(true))
            LogicWaterSplash.CreateNewWaterSplashOnda(tile.GetTileCenterWorldPosition().ToVector3(), Orientation8.Up);
        if (HasCollidedWith(InGameType.Vavove) && LogicCreature.IsLiving(mPlayer))
            LogicBabas.CreateDieBaba(this, mPlayer);
        // HoldsWorm also sets mVermisTile, which the next line uses as index, so it must be called
        // first. One dying piece anywhere in the list holds back another explosion.
        if (HoldsWorm(tile) && !AreWormsDying())
            mVermisToCheckTiles[mVermisTile].StartKillByMultiExplosion();
        return mSprite.IsAnimationDone() ? To(LogicOstrakLeftArmState.Wait) : currentState;
    }

    private StatePair UpdateWait()
    {
        if ((waitTimer += Time.Delta) < mWaitTime)
            return currentState;
        waitTimer = 0;
        return To(LogicOstrakLeftArmState.FinishAttack);
    }

    private void EnterFinishAttack()
    {
        mHasSetOffset = false;
        mSprite.SetAnimation("FinishAttack");
    }

    private StatePair UpdateFinishAttack()
    {
        ShiftOnceAfterFrame(5, Vector3.Zero);
        if (!mSprite.IsAnimationDone())
            return currentState;
        // The arm is still at the struck tile here; EnterIdle takes it away only after this.
        if (seaGate != null)
            seaGate.ReiniciarSaveNewPosition(GetPosition());
        return To(LogicState.Idle);
    }

    /// <summary>True in the frame in which it does so.</summary>
    private bool ShiftOnceAfterFrame(int frame, Vector3 offset)
    {
        // A frame of 2 means that the shift comes at frame 3 or at the first later one seen, so a
        // skipped frame does no harm.
        if (mHasSetOffset || mSprite.GetCurrentFrame() <= frame)
            return false;
        mHasSetOffset = true;
        SetSpriteOffset(offset);
        return true;
    }

    private void SetSpriteOffset(Vector3 offset)
    {
        mSprite.SetOffset(offset);
        mSprite.ForceUpdateOffset();
    }

    /// <summary>
    /// The upper bound is not drawn, so three sounds give 0, 1 or 2. A sound that was not found is
    /// null and that knock is silent.
    /// </summary>
    private void PlayHitSound() => _fxHits[Dice.Range(0, _fxHits.Length)]?.Play();
}
