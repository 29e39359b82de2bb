/*
 * Takes a plate through its states: at rest, launched, in flight, gone or given up, hidden, and
 * growing back. UpdateState answers the next state and ChangeState runs the entry step for it,
 * while the movement itself comes from UpdateIntoVoidCommonActions. SetGraphics supplies the tile,
 * home position and look that the entry steps of GoToVoid and Respawn use, so it belongs before
 * them. Entry steps also undo one another: TakeOff starts the sound and lifts the plate to the
 * flying layer, Rest and LieAtHome reverse that.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A floor plate that the void tears out: it spins from tile to tile to a breach and out into space, with whoever stood on
/// it. The same object also grows a plate back.
/// </summary>
public partial class LogicVoidFlyingObject : LogicInGame
{
    public sealed class LogicVoidFlyingObjectState : LogicState
    {
        public const int Respawn = 5;
        public const int GoToVoidStart = 6;
        public const int GoToVoid = 7;

        /// <summary>Far enough outside the map.</summary>
        public const int AlreadyGoneVoid = 9;

        /// <summary>It found no way out; hidden, it lasts until its rider has noticed.</summary>
        public const int WillDeactivate = 10;
    }

    /// <summary>
    /// Keeps overlapping pieces apart: the first lies at 0.0005, the third at 0.0015.
    /// </summary>
    private const float DepthBetweenPieces = 0.0005f;
    /// <summary>
    /// With eight steps the priorities run from 10 to 17.
    /// </summary>
    private const int FirstDoorPriority = 10;
    private const int DoorPriorities = 8;

    public static ObjectPool? sVoidFlyingObjectPool;

    /// <summary>Pieces made in this level; each has a depth of its own.</summary>
    public static int mCount;

    /// <summary>
    /// Shared by all pieces, so that each new one takes the next step in turn.
    /// </summary>
    private static int sPriorityAssign;

    /// <summary>Whole plates a second, while it grows back.</summary>
    public float mRespawnSpeed = 1;

    /// <summary>In fifties of units a second.</summary>
    public float mGoToVoidSpeed = 15;

    /// <summary>In hundreds of degrees a second.</summary>
    public float mTileRotationSpeedMin = -1, mTileRotationSpeedMax = 1;

    protected Transform mGraphicsScaler = null!;
    /// <summary>
    /// Home: where the plate lies at rest, returns after a flight and grows back.
    /// </summary>
    protected Vector2 mTileGraphicsInitialPosition;
    /// <summary>
    /// In degrees a second, drawn anew at each launch; the sign gives the sense of the turn.
    /// </summary>
    protected float mTileRotationSpeed;
    /// <summary>
    /// When set, a piece that already flies straight for a breach skips the path search.
    /// </summary>
    protected bool IsAraneaBone;

    private TileZonesController mTileZoneController = null!;
    private GraphicsTileSyncForVoidTiles? mGraphicsTileSyncForVoidTiles;
    private Renderer mRenderer = null!;
    private MeshRenderer? mUndersideRenderer;
    private AudioComponent? mFxVoid;
    /// <summary>
    /// Null for a piece without a tile of its own: it then registers no tiles in flight, shows no
    /// plate look, and picks the nearest breach when it has no target.
    /// </summary>
    private LogicVoidTile? mVoidTile;
    private PlateLook? mLook;
    private BounceEffect? mEffect;
    private Orientation8 mOrientationForBounce = Orientation8.Default;
    private bool mHasFinishedRespawn;
    /// <summary>
    /// Updates left before a piece that gave up is deactivated.
    /// </summary>
    private int mFramesToDeactivate;
    private int mDoorChangesPriority;
    private float mZDisplacement;

    protected override string LogPrefix => "[ LOGIC VOID FLYING OBJECT ]";

    /// <summary>
    /// Gives null while there is no pool. The place where the piece is spawned becomes its home.
    /// </summary>
    public static LogicVoidFlyingObject? CreateNewVoidFlyingObject(Vector2 aPosition) =>
        sVoidFlyingObjectPool?.Spawn<LogicVoidFlyingObject>(aPosition, static piece => piece.mTileGraphicsInitialPosition = piece.GetInitialPosition());

    public override void Initialize()
    {
        base.Initialize();
        // So that hundreds of them do not all look for a new way in the frame in which a door closes.
        mDoorChangesPriority = FirstDoorPriority + sPriorityAssign;
        // Runs from 0 to 7 and round again, so the ninth piece shares its priority with the first.
        sPriorityAssign = (sPriorityAssign + 1) % DoorPriorities;
        mZDisplacement = DepthBetweenPieces * ++mCount;
        mTileZoneController = TileZonesController.GetInstance();
        // Null when the sync is of another kind; the depth calls then do nothing.
        mGraphicsTileSyncForVoidTiles = mGraphicsTileSyncInterface as GraphicsTileSyncForVoidTiles;
        // A plain renderer will do for flying, but only a mesh renderer can take on the look of a
        // plate.
        mRenderer = OptionalPart<Renderer>("GraphicsParent/GraphicsScaler/Graphics") ?? Part<MeshRenderer>("GraphicsParent/GraphicsScaler/Graphics");
        mUndersideRenderer = OptionalPart<MeshRenderer>("GraphicsParent/GraphicsScaler/Graphics/Underside");
        mGraphicsScaler = GetGraphicsScalerTransform() ?? mRenderer.Transform;
        mFxVoid = FindSound("FxVoid");
        // Turns the setting into units a second, 15 into 750. It changes the field in place, so a
        // second run would multiply again.
        mGoToVoidSpeed *= 50;
        // Needs mPath to exist, since Route is set up here along with the two search paths.
        InitializePaths();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // Its orange edge would seem hot.
        if (mUndersideRenderer != null && mGameManager.LevelContainsInfrared())
        {
            mUndersideRenderer.SharedMaterial = GraphicsManager.GetInstance().GetInfraredManager()
                .AddColdInfrared(mUndersideRenderer.SharedMaterial, mUndersideRenderer, true);
        }
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // OnDoorChange depends on this to hear of closing doors.
        mGameManager.SubscribeToDoorChanges(this);
    }

    public override void ResetLevel()
    {
        // Dropped before the base reset, so if that changes the state, EndEffect has nothing to
        // end.
        mEffect = null;
        base.ResetLevel();
        mSetAlreadyCrossedVoidStartPoint = mHasRemovedTileWhenDisabled = false;
        // The link to the tile does not outlast a reset; SetGraphics has to make it again.
        mVoidTile = null;
        mLastTileGoingTo = null;
        ResetVoidStartPointSearch(false);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Registers from the tile where the piece is now; one that ignores others ends up holding
        // none.
        SetTileDictionaryToInitialPosition();
        mLastTileGoingTo = GetCurrentTile();
    }

    /// <summary>Takes the look of a tile's plate; without one it flies unseen.</summary>
    public void SetGraphics(LogicVoidTile aVoidTile, Vector2 aInitialPosition, PlateLook? aLook)
    {
        (mVoidTile, mTileGraphicsInitialPosition, mLook) = (aVoidTile, aInitialPosition, aLook);
        // A plate that lies on a breach gets its outward direction here, before any target is
        // chosen. Elsewhere the direction is left alone.
        LeaveThrough(BreachOn(aVoidTile.GetCurrentTile()));
    }

    public void GoToVoid(Orientation8 aOrientationForBounceEffect)
    {
        mOrientationForBounce = aOrientationForBounceEffect;
        SetNewState(To(LogicVoidFlyingObjectState.GoToVoidStart));
    }

    public void Respawn() => SetNewState(To(LogicVoidFlyingObjectState.Respawn));

    public bool IsGoingToVoid() => State is LogicVoidFlyingObjectState.GoToVoidStart or LogicVoidFlyingObjectState.GoToVoid;

    public bool TileIsFlyingToVoid() => IsGoingToVoid() || State == LogicVoidFlyingObjectState.AlreadyGoneVoid;

    public bool IsRespawning() => State == LogicVoidFlyingObjectState.Respawn;

    /// <summary>
    /// The flag is also set at rest, so it counts only together with the respawn state.
    /// </summary>
    public bool HasFinishedRespawn() => IsRespawning() && mHasFinishedRespawn;

    public void SetFinishedRespawn(bool aRespawn) => mHasFinishedRespawn = aRespawn;

    public void SetGraphicsScale(Vector3 aScale) => mGraphicsScaler.LocalScale = aScale;

    public Vector3 GetCurrentGraphicsScale() => mGraphicsScaler.LocalScale;

    public Vector3 GetTileGraphicsPosition() => GetGraphicsWorldPosition();

    public override int GetDoorChangesPriority() => mDoorChangesPriority;

    /// <summary>
    /// Does nothing: a piece ends by way of its states.
    /// </summary>
    public override void KillMe() { }

    /// <summary>
    /// At 100 degrees a second, a frame of 0.02 seconds turns it by 2 degrees.
    /// </summary>
    protected virtual void SetCurrentRotation() => mGraphicsScaler.Rotate(new Vector3(0, 0, Time.Delta * mTileRotationSpeed));

    /// <summary>
    /// Starts at 0, 90, 180 or 270 degrees, so neighbouring plates do not look alike.
    /// </summary>
    protected virtual void SetInitialRotation() => mGraphicsScaler.LocalAngles = new Vector3(0, 0, 90 * Dice.Range(0, 4));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicVoidFlyingObjectState.GoToVoidStart, LogicVoidFlyingObjectState.GoToVoid, LogicVoidFlyingObjectState.Respawn,
            LogicVoidFlyingObjectState.AlreadyGoneVoid, LogicVoidFlyingObjectState.WillDeactivate);
    }

    /// <summary>
    /// The countdown for giving up starts at 2: the first update compares 2 and stays, the second
    /// compares 1 and deactivates. A piece that is gone is deactivated at its next update.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicVoidFlyingObjectState.GoToVoidStart or LogicVoidFlyingObjectState.GoToVoid => UpdateFlight(),
        LogicVoidFlyingObjectState.AlreadyGoneVoid => Deactivated,
        LogicVoidFlyingObjectState.WillDeactivate => mFramesToDeactivate-- < 2 ? Deactivated : currentState,
        LogicVoidFlyingObjectState.Respawn => UpdateRespawn(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        // A piece that gave up is hidden at once, though its state lasts a little longer.
        Show(newState.mainState is not (LogicState.Deactivated or LogicVoidFlyingObjectState.WillDeactivate));
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: OnDeactivate(); break;
            case LogicVoidFlyingObjectState.GoToVoidStart: EnterLaunch(); break;
            case LogicVoidFlyingObjectState.GoToVoid: EnterFlight(); break;
            case LogicVoidFlyingObjectState.AlreadyGoneVoid: EnterGone(); break;
            case LogicVoidFlyingObjectState.WillDeactivate: EnterWillDeactivate(); break;
            case LogicVoidFlyingObjectState.Respawn: EnterRespawn(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        mTileGoingTo = null;
        ResetVoidStartPointSearch(false);
        SetTileDictionaryToInitialPosition();
        // Also lets go of the tiles taken just above if the piece ignores others.
        SetCharacterOnTile(null);
        LieAtHome(GraphicsZ.GROUND_0, size: 1);
        // Marks the plate as full size, so the growth step has nothing to do in a later flight.
        mHasFinishedRespawn = true;
        StopPathfind();
    }

    private void OnDeactivate()
    {
        mVoidTile?.RemoveDisableFlyingObject(this);
        // Done while the piece is still where its flight ended; the next step moves it home.
        SetCharacterOnTile(null);
        LieAtHome(GraphicsZ.TILES_VOLADORAS, size: 1);
        RemoveFromTileDictionary();
        StopPathfind();
        ResetVoidStartPointSearch(false);
        EndEffect();
    }

    private void EnterRespawn()
    {
        ShowPlate(isBroken: false);
        ResetVoidStartPointSearch(false);
        RemoveFromTileDictionary();
        // Only forgotten here, not set down as SetCharacterOnTile would do.
        mCharacterOnTile = null;
        mHasFinishedRespawn = false;
        LieAtHome(GraphicsZ.GROUND_0, size: 0);
        // Comes last, because LieAtHome moves the plate and syncs its parts, and the depth set
        // here has to stand after that.
        LieAmongPlates();
    }

    private StatePair UpdateRespawn()
    {
        UpdateRespawnAnimation();
        return currentState;
    }

    private void UpdateRespawnAnimation()
    {
        if (mHasFinishedRespawn)
            return;
        // Grows from the current size: at speed 1 and 0.02 seconds, 0.99 becomes 1.01, which ends
        // the growth and is cut to exactly 1.
        var size = mGraphicsScaler.LocalScale.X + Time.Delta * mRespawnSpeed;
        mHasFinishedRespawn = size > 1;
        SetGraphicsScale(mHasFinishedRespawn ? Vector3.One : new Vector3(size, size, 1));
    }

    private void EnterLaunch()
    {
        TakeOff();
        // A launch during a level reset raises no dust.
        if (!mGameManager.IsResetingLevel())
            RaiseDust();
        ShowPlate(isBroken: true);
        // Lists no breaches, and the route is stopped below. A path handed over by
        // SetPathToVoidStartPoint must therefore come after the launch, or it is lost.
        ResetVoidStartPointSearch(false);
        if (mGraphicsTileSyncInterface is { } sync)
            sync.Offset = Scatter(40);
        // Shifts the plate within its parent by up to 50 on each axis, so it swings round the
        // turning point instead of spinning on its middle. Rest sets it back to zero.
        mRenderer.Transform.LocalPosition = Scatter(50).ToVector3();
        mHasRemotedTileFromDictionaryAfterLeavingShip = false;
        // With the default limits this gives -100 to 100 degrees a second; a draw of 0.4 gives 40.
        mTileRotationSpeed = Dice.Range(mTileRotationSpeedMin, mTileRotationSpeedMax) * 100;
        SetInitialRotation();
        StopPathfind();
        mTotalDistanceOutOfShip = mTotalDistanceOutOfTileMap = 0;
    }

    private void EnterFlight()
    {
        TakeOff();
        // Takes the first step on entry, without waiting for an update. The answer is not used
        // here; UpdateFlight asks again.
        UpdateIntoVoidCommonActions();
    }

    private StatePair UpdateFlight()
    {
        // A plate torn out before it was full size goes on growing in flight.
        UpdateRespawnAnimation();
        return To(UpdateIntoVoidCommonActions());
    }

    private void EnterGone()
    {
        // Only stops sound and offsets; the piece stays out there until deactivation takes it
        // home.
        Rest(GraphicsZ.TILES_VOLADORAS);
        EndEffect();
    }

    private void EnterWillDeactivate()
    {
        StopPathfind();
        mFramesToDeactivate = 2;
    }

    private void TakeOff()
    {
        mFxVoid?.Play();
        // Its own depth applies only in flight; on the ground it goes back to zero.
        mGraphicsTileSyncForVoidTiles?.SetZDisplacement(mZDisplacement);
        SetDrawLayer(GraphicsZ.TILES_VOLADORAS);
    }

    private void Rest(GraphicsZ layer)
    {
        mFxVoid?.Stop();
        mGraphicsTileSyncForVoidTiles?.SetZDisplacement(0);
        mRenderer.Transform.LocalPosition = Vector3.Zero;
        SetDrawLayer(layer);
    }

    private void LieAtHome(GraphicsZ layer, float size)
    {
        // One that was never used has no home on the grid, and no depth on the ground there.
        Rest(mTilemapModule.CheckPosition(mTileGraphicsInitialPosition) ? layer : GraphicsZ.TILES_VOLADORAS);
        // Home is used as it stands, even off the grid; only the layer above depends on that
        // check.
        MoveToPosition(mTileGraphicsInitialPosition, true, true);
        SetGraphicsScale(new Vector3(size, size, 1));
        mGraphicsScaler.LocalAngles = Vector3.Zero;
        UpdateTileSyncComponents();
    }

    // The paint on its tile is back before it, and must not vanish under it.
    private void LieAmongPlates()
    {
        // Changes the depth alone and keeps the place; without a map the depth stays as it was.
        if (mTilemapModule.GetTileMapGame() is { } map)
            mGraphicsScaler.Position = mGraphicsScaler.Position with { Z = ShipDepths.Floor(map) + ShipDepths.Plates };
    }

    protected void SetDrawLayer(GraphicsZ layer)
    {
        if (mGraphicsTileSyncInterface is { } sync)
            sync.PositionType = layer;
    }

    private void Show(bool isShown)
    {
        mRenderer.Enabled = isShown;
        if (mUndersideRenderer != null)
            mUndersideRenderer.Enabled = isShown;
    }

    private void ShowPlate(bool isBroken)
    {
        // Leaves the renderer untouched if there is no tile or no mesh to swap. With a tile but no
        // look, the mesh becomes null and nothing is drawn.
        if (mVoidTile == null || mRenderer is not MeshRenderer plate)
            return;
        plate.SharedMaterial = mLook?.Material;
        plate.SharedMesh = isBroken ? mLook?.Broken : mLook?.Whole;
        // The underside shows only on a torn plate; a whole one lies flat and has none.
        if (mUndersideRenderer != null)
            mUndersideRenderer.SharedMesh = isBroken ? mLook?.Underside : null;
    }

    private void RaiseDust()
    {
        var place = (mTileGraphicsInitialPosition + Scatter(60)).ToVector3();
        // The size is drawn between 1 and 1.2, and the place up to 60 from home on each axis. The
        // effect may be null, so its users check.
        mEffect = BounceEffect.CreateNewBounceEffect(place, 1 + Dice.Range(0, 0.2f), mOrientationForBounce, false);
        mEffect?.SetGraphicsPositionParams(-50, GraphicsZ.GROUND_2);
    }

    // The dust is long over by then, and may be another piece's.
    private void EndEffect()
    {
        // Only an effect that began less than a tile width from this home is ended; any other runs
        // on, and the reference is dropped either way.
        if (mEffect != null && Vector2.Distance(mEffect.GetInitialPosition(), mTileGraphicsInitialPosition) < mGameManager.GetTileXSize())
            mEffect.ForceEnd();
        mEffect = null;
    }

    /// <summary>
    /// Draws each axis by itself, so the result fills a square: with 40, a corner is about 57 away.
    /// </summary>
    private static Vector2 Scatter(float most) => new(Dice.Range(-most, most), Dice.Range(-most, most));
}
