/*
 * Runs the fire character as a state machine whose other parts supply walking, device work and
 * deaths. Events such as water, streams and void call SetNewState, while UpdateState asks the
 * current state's update method which state should follow. ChangeState then undoes what the old
 * state left behind and calls the Enter method of the new one. The event handlers check IsDead
 * before they change state, so a death under way isn't interrupted by them. A level reset passes
 * through PreResetLevel, ResetLevel and PostResetLevel, which share out the clearing of orders,
 * camera flags, speech mode and physics layer.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// The fire character: scripts walk it about, have it talk and work devices, and let the player steer it for a while.
/// Its topics have files of their own: walking, activating, deaths.
/// </summary>
public partial class LogicFire : LogicInGame
{
    public class LogicFireState : LogicState
    {
        public const int Walk = 3;
        public const int Activate = 4;
        public const int Die = 5;

        /// <summary>Stepping back from a device.</summary>
        public const int ActivateEnd = 6;

        public const int InsideVoid = 10;

        /// <summary>Dead for good; waits for the level to start over.</summary>
        public const int ResetLevel = 11;

        public const int DieByBabas = 12;
        public const int DieByFlame = 13;
        public const int DieByOsculum = 14;
        public const int DieByParvus = 15;
        public const int DieByVoid = 17;
        public const int DyingByVoid = 18;
        public const int InsideWaterTongue = 19;
        /// <summary>
        /// UpdateState holds this state as it is; the way back to Idle is the OnBounceEnded
        /// callback set in Initialize.
        /// </summary>
        public const int EndWaterTongue = 20;

        // Only those who hunt know these.
        public const int Attack = 100;
        public const int Follow = 101;
        public const int DieByShock = 102;
        public const int DoAttackAnimation = 103;
    }

    /// <summary>It stands this much lower than its drawing, so that it covers what is at its feet.</summary>
    private const float BaseCorrection = -80;

    private static readonly Vector2 sSize = new(171, 312);
    /// <summary>
    /// Used from OnBounceMiddle on; the next ChangeState puts sSize back.
    /// </summary>
    private static readonly Vector2 sSizeInBounce = new(255.6f, 228);

    /// <summary>
    /// The three hunting states are left out. A new state needs an entry here and an arm in both
    /// UpdateState and ChangeState, whose default arms end in UnknownState.
    /// </summary>
    private static readonly int[] sStates =
    [
        LogicFireState.Walk, LogicFireState.Activate, LogicFireState.ActivateEnd, LogicFireState.Die, LogicFireState.DieByBabas,
        LogicFireState.InsideVoid, LogicFireState.ResetLevel, LogicFireState.DieByFlame, LogicFireState.DieByOsculum,
        LogicFireState.DieByParvus, LogicFireState.DieByVoid, LogicFireState.DyingByVoid, LogicFireState.InsideWaterTongue,
        LogicFireState.EndWaterTongue, LogicFireState.DieByShock,
    ];

    /// <summary>Share of the reference speed.</summary>
    public float mSpeed = 1;

    /// <summary>
    /// Walking, idling, dying and drifting all draw on this one sprite, so the last SetAnimation of
    /// a frame decides what shows.
    /// </summary>
    protected GraphicsSprite mSprite = null!;
    protected GraphicsSprite? mSpriteOver;
    protected CameraManager mCameraManager = null!;
    protected SpriteNamesOrientationMode _orientationMode = SpriteNamesOrientationMode.XUpDownAndTurns90;
    protected AudioComponent? _fxWalk;
    private GraphicsTileSync? mGraphicsTileSyncOver;
    private AudioComponent? _fxDie;
    private SpeakMode mSpeakMode;
    private bool mPhysicsEnabled;

    protected override string LogPrefix => "[ LOGIC Fire ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void Initialize()
    {
        base.Initialize();
        mSpeakMode = SpeakMode.Auto;
        mCameraManager = CameraManager.GetInstance();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mSpriteOver = OptionalPart<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Graphics");
        mGraphicsTileSyncOver = OptionalPart<GraphicsTileSync>("GraphicsParentOver");
        mGraphicsTileSyncOver?.Initialize();
        mPhysicsEnabled = true;
        SetWalkSpeed(mSpeed);
        InitActivationTimes();
        _fxWalk = FindSound("FxWalk");
        _fxDie = FindSound("FxDie");
        // WalkMask leaves characters out, so a way may lead through somebody standing there.
        // NextTileIsValidForWalk adds them again, which makes the fire wait in front of that tile
        // rather than plan a way round.
        SetPathfindLayerMask(WalkMask);
        // A bounce can end after the fire has died; without the check it would stand up again in
        // Idle.
        OnBounceEnded = () =>
        {
            if (!IsDead())
                LookDownAndStand();
        };
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(sStates);
    }

    /// <summary>
    /// The other reset methods here leave the death count alone, so it carries on through an
    /// ordinary reset and starts from zero only with this one.
    /// </summary>
    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mTimesDiedThisLevel = 0;
    }

    public override void PreResetLevel()
    {
        // Set without any step taken, so the camera may come along from the start of the level;
        // otherwise it would wait for the first walk.
        mLastMovedFire = true;
        mIsIdleStart = true;
        mMovedFireLastFrame = 0;
        mHasToHold = false;
        mSprite.SetSize(sSize);
        mSprite.SetOffset(Vector3.Zero);
        mSpeakMode = SpeakMode.Auto;
        mHasDoneActivate = false;
        EnablePhysics();
        // EnterIdle clears this flag again, so it is the empty target on the next line that keeps
        // UpdateIdle from taking up an old walk order after the reset.
        mHasFoundNonIntermediatePathfindWhenDoingWalkToPosition = true;
        mWalkToPositionTarget = null;
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        mIgnoreAutoCamera = false;
        base.ResetLevel();
        // Cleared after the base call, so the base reset still finds the value that was set.
        mHasToResetLevel = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mKillByAranea = false;
        // A fire that stands on no tile stays where the base reset left it.
        if (GetCurrentTile() is { } tile)
            MoveToPosition(tile, true, true);
        EnablePhysics();
        HideOverSprite();
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
        // Whatever the reset ended, a ride in a stream perhaps, may have turned it.
        ForceSetRotation(InitialOrientation);
        (mHudManager.GetHudElement("HudMapController") as HudMapController)?.SetFire(this);
    }

    public override void Reiniciar(LogicInGame aWhere)
    {
        // ResetLevel clears this flag. Carrying it across the base call keeps a
        // StartIgnoreFireCamera in force until EndIgnoreFireCamera, even when the character is
        // started again in between.
        var ignoresCamera = mIgnoreAutoCamera;
        base.Reiniciar(aWhere);
        mIgnoreAutoCamera = ignoresCamera;
    }

    /// <summary>
    /// SetIdleAnimation asks mSpeakMode for the name of the idle animation, and UpdateIdle calls it
    /// on every update. A change therefore shows without a new state, and lasts until EndForceSpeak
    /// or the next PreResetLevel.
    /// </summary>
    public void ForceSpeak() => mSpeakMode = SpeakMode.Force;

    public void ForceNotSpeak() => mSpeakMode = SpeakMode.ForceNot;

    public void EndForceSpeak() => mSpeakMode = SpeakMode.Auto;

    /// <summary>
    /// Both PreResetLevel and PostResetLevel call this, so a fire that was put on the auxiliary
    /// layer can be touched again after a reset.
    /// </summary>
    public void EnablePhysics()
    {
        RestoreToOriginalLayer();
        mPhysicsEnabled = true;
    }

    /// <summary>Nobody touches it any more.</summary>
    public void DisablePhysics()
    {
        MoveToLayer(mGameManager.AuxLayer);
        mPhysicsEnabled = false;
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        if (IsInShockedWater() && !IsDead())
            KillByShock();
    }

    /// <summary>
    /// The stream's speed is set before the death check, so it applies to a dead fire too; only the
    /// change of state is kept from it.
    /// </summary>
    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        SetWalkSpeed(LogicWaterTongue.GetSpeed());
        if (!IsDead())
            SetNewState(To(LogicFireState.InsideWaterTongue));
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        SetWalkSpeed(mSpeed);
        if (IsDead())
            return;
        // Only a ride or bounce that stops on the stream's last tile counts as its end and goes to
        // EndWaterTongue. Leaving on an earlier tile, or with no tile or stream known, just stands
        // the fire up facing down.
        var isAtEnd = mIsInsideWaterTongue && IsDoingWaterTongueOrBounce
            && mWaterTongue != null && GetCurrentTile() is { } tile && mWaterTongue.IsLastTile(tile);
        if (isAtEnd)
            SetNewState(To(LogicFireState.EndWaterTongue));
        else
            LookDownAndStand();
    }

    /// <summary>
    /// Borrows the Die animation without being dead, so the state stays as it is.
    /// </summary>
    public override void OnBounceMiddle()
    {
        mSprite.SetSize(sSizeInBounce);
        mSprite.SetAnimation("Die", GetOrientation8(), SpriteNamesOrientationMode.XUpDown);
    }

    public override void OnInsideVoid()
    {
        base.OnInsideVoid();
        if (!IsDead())
            SetNewState(To(LogicFireState.InsideVoid));
    }

    /// <summary>
    /// A fire that died in the void keeps its death state; Idle would cut the death short and skip
    /// the reset that follows it.
    /// </summary>
    public override void OnOutsideVoid()
    {
        base.OnOutsideVoid();
        if (!IsDead())
            SetNewState(To(LogicState.Idle));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // The camera has to come before UpdateOrder. It looks for a step taken while
        // mMovedFireLastFrame is 0, and UpdateOrder sets that to 60 on the same step, so in the
        // other order setting off would never be noticed. After a walk it takes 60 still updates
        // to count down to 0 again.
        UpdateCameraFollow();
        UpdateOrder();
        // Each arm gives the state wanted next, and currentState means to stay. Die lasts a single
        // update before ResetLevel, while DieByFlame and EndWaterTongue wait for a change from
        // elsewhere.
        return State switch
        {
            LogicState.Idle => UpdateIdle(),
            LogicFireState.Walk => UpdateWalk(),
            LogicFireState.Activate => UpdateActivate(),
            LogicFireState.ActivateEnd => UpdateActivateEnd(),
            LogicFireState.InsideVoid => UpdateDrift(),
            LogicFireState.InsideWaterTongue => UpdateRide(),
            LogicFireState.Die => To(LogicFireState.ResetLevel),
            LogicFireState.DieByBabas => UpdateDieByBabas(),
            LogicFireState.DieByOsculum => UpdateDieByOsculum(),
            LogicFireState.DieByParvus => UpdateDieByParvus(),
            LogicFireState.DieByShock => UpdateDieByShock(),
            LogicFireState.DyingByVoid or LogicFireState.DieByVoid => UpdateVoidDeath(),
            LogicFireState.ResetLevel => UpdateResetLevel(),
            LogicFireState.DieByFlame or LogicFireState.EndWaterTongue => currentState,
            LogicFireState.Attack or LogicFireState.Follow or LogicFireState.DoAttackAnimation => currentState,
            _ => UnknownState(),
        };
    }

    /// <summary>
    /// State is still the old state in here and newState the coming one, so leaving is handled
    /// first and entering in the switch below.
    /// </summary>
    protected override void ChangeState(StatePair newState)
    {
        var state = newState.mainState;
        mSprite.SetSize(sSize);
        mSprite.SetStringToRemoveForTurns("");
        // Has to run before the switch, because entering InsideWaterTongue picks a depth of its
        // own that this call would overwrite.
        SetGraphicsPositionParams(mGraphicsPositionParamsZ);
        // A ride can also be cut off by a death, so the path and the fire's own speed are seen to
        // here and not only in OnOutsideWaterTongue.
        if (State == LogicFireState.InsideWaterTongue)
        {
            mPath?.StopPathfind();
            SetWalkSpeed(mSpeed);
        }
        else if (State == LogicFireState.Walk)
        {
            _fxWalk?.Stop();
        }
        // ActivateEnd still belongs to the device, so only other states let go of it, a death in
        // the middle of the work included. This also runs when no device was in use, as from Idle
        // to Walk, and LeaveDevice must bear that.
        if (state is not (LogicFireState.Activate or LogicFireState.ActivateEnd))
            LeaveDevice();

        switch (state)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicFireState.Activate: EnterActivate(); break;
            case LogicFireState.ActivateEnd: EnterActivateEnd(); break;
            case LogicFireState.InsideVoid: EnterInsideVoid(); break;
            case LogicFireState.InsideWaterTongue: SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0); break;
            case LogicFireState.Die: EnterDie(); break;
            case LogicFireState.DieByBabas: EnterDieByBabas(); break;
            case LogicFireState.DieByFlame: EnterDieByFlame(); break;
            case LogicFireState.DieByOsculum: EnterDieByOsculum(); break;
            case LogicFireState.DieByParvus: EnterDieByParvus(); break;
            case LogicFireState.DieByShock: EnterDieByShock(); break;
            case LogicFireState.DyingByVoid: EnterDyingByVoid(); break;
            case LogicFireState.DieByVoid: EnterDieByVoid(); break;
            case LogicFireState.ResetLevel: EnterResetLevel(); break;
            // Walking needs no entry step, since WalkOrWait sets the animation and the sound on
            // each frame.
            case LogicFireState.Walk or LogicFireState.EndWaterTongue: break;
            case LogicFireState.Attack or LogicFireState.Follow or LogicFireState.DoAttackAnimation: break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterDeactivated()
    {
        // The fire no longer blocks taps on its tile. The path is dropped, but
        // mWalkToPositionTarget isn't touched here, so UpdateIdle can take the order up again
        // later.
        mHasToBlockTileForClick = false;
        StopPathfind();
    }

    private void EnterInsideVoid()
    {
        mHasToBlockTileForClick = false;
        SetIdleAnimation();
    }

    private StatePair UpdateDrift()
    {
        UpdateInsideVoid();
        // Set on each update, so it replaces the idle animation from EnterInsideVoid; a kill by
        // Aranea leaves the sprite alone.
        if (!mKillByAranea)
            mSprite.SetAnimation("Vacio");
        return currentState;
    }

    private StatePair UpdateRide()
    {
        UpdateInsideWaterTongue();
        return currentState;
    }

    /// <summary>
    /// A factor of 1 is the reference speed and 0.5 half of it; without a guided body the call does
    /// nothing.
    /// </summary>
    protected void SetWalkSpeed(float aFactor) =>
        mPhysicsMovableGuided?.SetSpeed(mGameConstants.Gameplay_ReferenceVelocityMovement * aFactor);

    private void LookDownAndStand()
    {
        // Turned first, because EnterIdle picks its animation by the orientation.
        ForceLookAtDown();
        SetNewState(To(LogicState.Idle));
    }
}
