/*
 * Drives one floor tile through its states: UpdateState picks the next state and ChangeState runs
 * the matching Enter method, which sets floor or hole, pieces and graphics. In Void the tile waits
 * for mTimeToExpandVoid and then tears out its neighbours through mSpread and
 * ExpandVoidToNearTiles, passing its route on. Once its zone has no open breach it goes to
 * Respawn, or waits under a door that has void on more than one side. SetInitialTile has to come
 * before Register, which files the tile under mTile.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A tile whose floor can fly out into space. Torn out, it hands the void on to its neighbours; cut off from every open
/// breach, it grows back.
/// </summary>
public partial class LogicVoidTile : LogicInGame
{
    public sealed class LogicVoidTileState : LogicState
    {
        /// <summary>The floor grows back.</summary>
        public const int Respawn = 5;

        /// <summary>Under a closed door with nothing left on either side.</summary>
        public const int UnderDoorButCantRespawn = 8;

        public const int Void = 9;

        /// <summary>Under a broken wall: gone for good.</summary>
        public const int Disappeared = 10;
    }

    /// <summary>Seconds in which a tap on the hole still counts as meant for the floor.</summary>
    private const float TimeStillClickable = 0.7f;

    /// <summary>
    /// A roll at or below this is silent: 0.2 plays nothing, 0.5 plays the sound.
    /// </summary>
    private const float ShareOfSilentTiles = 0.33f;

    public static readonly List<LogicVoidTile> sAllVoidTiles = [];
    public static readonly TileTable<LogicVoidTile> sVoidTileInstances = [];

    /// <summary>Seconds until its neighbours go too.</summary>
    public float mTimeToExpandVoid = 0.2f;

    private TileZonesController mTileZoneController = null!;
    private Spread mSpread = null!;
    private AudioComponentRandomFx? mFxVoidTile;
    private Tile? mTile;
    /// <summary>
    /// Keeps UpdateState from growing the floor back, both from Void and from
    /// UnderDoorButCantRespawn.
    /// </summary>
    private bool mIsBreakableTile;
    private bool mIsVoidDoorStartPointTile;
    private float currentTimeToExpandVoid;
    private float mTimeSinceTurnedIntoVoid;

    protected override string LogPrefix => "[ LOGIC VOID TILE ]";

    private bool IsUnderSurroundedDoor => mIsVoidDoorStartPointTile && IsBreachSurrounded;

    private bool IsBreachSurrounded => LogicVoidStartPoint.sVoidStartPointInstances.At(mTile)?.IsSurroundedByVoid() == true;

    public override void Initialize()
    {
        base.Initialize();
        mTileZoneController = TileZonesController.GetInstance();
        mSpread = new Spread(ExpandVoidToNearTiles);
        mFxVoidTile = OptionalPart<AudioComponentRandomFx>("FxVoidTile");
    }

    public override void PreResetLevel()
    {
        StopPathfind();
        DeactivateAllFlyingObjects();
        base.PreResetLevel();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        ClearGraphics();
    }

    public void Register()
    {
        sVoidTileInstances[mTile!] = this;
        // Duplicates are not checked for, so call it once for each Unregister, which removes a
        // single entry.
        sAllVoidTiles.Add(this);
    }

    public void Unregister()
    {
        sVoidTileInstances.RemoveOwn(mTile, this);
        sAllVoidTiles.Remove(this);
    }

    public void SetInitialTile(Tile t) => mTile = t;

    public override Tile? GetCurrentTile() => mTile;

    public void SetIsVoidDoorStartPointTile(bool aItIs) => mIsVoidDoorStartPointTile = aItIs;

    public void SetIsBreakableTile() => mIsBreakableTile = true;

    public bool GetIsBreakableTile() => mIsBreakableTile;

    /// <summary>
    /// Checks neither doors nor the present state, which is left to the caller. For the piece to
    /// find its way out, the route has to be set before, as EnterVoid hands it over.
    /// </summary>
    public void ForceSetOnVoid() => SetNewState(To(LogicVoidTileState.Void));

    public void SetDisappearedForever() => SetNewState(To(LogicVoidTileState.Disappeared));

    public void SetToUnderDoorButCantRespawn()
    {
        if (State is not (LogicVoidTileState.UnderDoorButCantRespawn or LogicVoidTileState.Disappeared))
            SetNewState(To(LogicVoidTileState.UnderDoorButCantRespawn));
    }

    /// <summary>
    /// Respawn is not among them: the tile counts as floor from the moment it starts to grow back.
    /// </summary>
    public bool TileHasTurnedIntoVoid() =>
        State is LogicVoidTileState.UnderDoorButCantRespawn or LogicVoidTileState.Void or LogicVoidTileState.Disappeared;

    public bool IsRespawning() => State == LogicVoidTileState.Respawn;

    public bool IsStillClickable() => mTimeSinceTurnedIntoVoid < TimeStillClickable;

    public override int GetDoorChangesPriority() => 2;

    public override void KillMe() { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicVoidTileState.Void, LogicVoidTileState.Respawn, LogicVoidTileState.UnderDoorButCantRespawn, LogicVoidTileState.Disappeared);
    }

    /// <summary>
    /// Unless it is breakable, a tile under a door starts to grow back once its breach has void on
    /// one side at most.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicVoidTileState.Disappeared => currentState,
        LogicVoidTileState.Void => UpdateVoid(),
        LogicVoidTileState.UnderDoorButCantRespawn => mIsBreakableTile || IsBreachSurrounded ? currentState : To(LogicVoidTileState.Respawn),
        LogicVoidTileState.Respawn => IsFlyingObjectRespawning() ? currentState : To(LogicState.Idle),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicVoidTileState.Void: EnterVoid(); break;
            case LogicVoidTileState.UnderDoorButCantRespawn: EnterUnderDoor(); break;
            case LogicVoidTileState.Respawn: EnterRespawn(); break;
            case LogicVoidTileState.Disappeared: EnterDisappeared(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        // State is still the one being left here; coming from Respawn, the route has been dropped
        // already.
        if (State != LogicVoidTileState.Respawn)
            ForgetRoute();
        BecomeFloor();
        // The growing copy goes before the real plate is shown, so that the two do not overlap.
        DeactivateAllRespawningObjects();
        ShowPlate(true);
    }

    private void EnterDeactivated()
    {
        ForgetRoute();
        BecomeFloor();
        // BecomeFloor has just set this to 0, which would count as clickable; 0.7 is not below
        // 0.7, so IsStillClickable now answers no.
        mTimeSinceTurnedIntoVoid = TimeStillClickable;
    }

    /// <summary>
    /// The tile is floor again at once, while the plate stays hidden until its copy has finished
    /// growing and EnterIdle shows it.
    /// </summary>
    private void EnterRespawn()
    {
        ForgetRoute();
        BecomeFloor();
        DeactivateAllRespawningObjects();
        ShowPlate(false);
        Keep(GetRespawnFlyingObject());
    }

    private void EnterVoid()
    {
        mTimeSinceTurnedIntoVoid = currentTimeToExpandVoid = 0;
        mSpread.AddAll();
        // BecomeHole runs first: it reads the size of a copy still growing and disables it, so the
        // new piece starts at that size, say 0.4, instead of jumping to full.
        var piece = GetGoingToVoidTileFlyingObject(BecomeHole());
        Keep(piece);
        if (Dice.Value <= ShareOfSilentTiles || mFxVoidTile == null || piece == null)
            return;
        mFxVoidTile.SetLogicInGame(piece);
        mFxVoidTile.Play();
    }

    private StatePair UpdateVoid()
    {
        // With a wait of 0.2 and updates of 0.1 seconds the neighbours are tried on the second
        // update, and on each one after it in this state, as the time stays capped at 0.2.
        currentTimeToExpandVoid = MathF.Min(currentTimeToExpandVoid + Time.Delta, mTimeToExpandVoid);
        if (currentTimeToExpandVoid >= mTimeToExpandVoid)
            mSpread.TryPending();
        mTimeSinceTurnedIntoVoid = MathF.Min(mTimeSinceTurnedIntoVoid + Time.Delta, TimeStillClickable);
        if (mIsBreakableTile || mTileZoneController.IsConnectedToOpenVoidStartPoint(mTile))
            return currentState;
        return To(IsUnderSurroundedDoor ? LogicVoidTileState.UnderDoorButCantRespawn : LogicVoidTileState.Respawn);
    }

    private void EnterUnderDoor()
    {
        mTimeSinceTurnedIntoVoid = TimeStillClickable;
        var grown = BecomeHole();
        // Coming from Void the plate has flown off already, so no second piece is sent.
        if (State == LogicVoidTileState.Void)
            return;
        currentTimeToExpandVoid = 0;
        GetGoingToVoidTileFlyingObject(grown);
    }

    /// <summary>
    /// Sends no piece off, and UpdateState has no way out of this state.
    /// </summary>
    private void EnterDisappeared()
    {
        mTimeSinceTurnedIntoVoid = TimeStillClickable;
        BecomeHole();
    }

    private void BecomeFloor()
    {
        mTimeSinceTurnedIntoVoid = currentTimeToExpandVoid = 0;
        mSpread.Clear();
        mTile?.SetIsTemporaryVoid(false);
        ShowPaintings(true);
    }

    /// <summary>Answers how far the plate had grown back, if it was at that.</summary>
    private float? BecomeHole()
    {
        // Read before the next line disables the copy; null means that nothing was growing back,
        // and the piece flies at full size.
        var grown = mFlyingObjects.Find(static piece => piece.IsRespawning())?.GetCurrentGraphicsScale().X;
        DeactivateAllRespawningObjects();
        mTile?.SetIsTemporaryVoid(true);
        ShowPaintings(false);
        ShowPlate(false);
        return grown;
    }

    private void ExpandVoidToNearTiles(int tileDisplacementX, int tileDisplacementY)
    {
        // Only floor, whole or growing back, is taken, and a shut door on that tile holds the void
        // off.
        if (Neighbour(tileDisplacementX, tileDisplacementY) is not { } next || !next.CanExpandVoid())
            return;
        // The route goes first, because EnterVoid hands it to the piece; if the neighbour has one
        // as short, it keeps that.
        if (Route.HasPathfind())
            next.ConnectPathFromVoidStartPoint(Route);
        else
            Log.Error($" ERROR NO PATHFIND {mTile!.Print()}");
        next.ForceSetOnVoid();
    }

    // An energy door always says that it is open, and never that it is opening.
    private bool CanExpandVoid() => State is LogicState.Idle or LogicVoidTileState.Respawn &&
        (mTileZoneController.GetDoor(mTile) is not { } door || door.IsOpenOrOpening() || door.IsOpen());

    private LogicVoidTile? Neighbour(int x, int y) => sVoidTileInstances.At(mTilemapModule.GetTile(mTile, x, y));
}
