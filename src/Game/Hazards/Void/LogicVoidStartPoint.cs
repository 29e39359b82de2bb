/*
 * Runs a breach as a small state machine and keeps the zones and void tiles around it informed.
 * UpdateState opens an idle breach when its door opens and, while it is open, switches between the
 * two open states as floor beside it goes or returns; ChangeState then registers the breach with
 * its zones and starts the void on its own tile. Closing does not come from UpdateState but from
 * Close, which OnDoorChange calls. PreResetLevel has to run before PostResetLevel, because it
 * looks up mVoidStartPointTile.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A breach in the hull, where space gets in: under a door, with which it opens and closes, or in a broken wall.</summary>
public partial class LogicVoidStartPoint : LogicInGame
{
    public sealed class LogicVoidStartPointState : LogicState
    {
        public const int Open = 2;

        /// <summary>Open, and a neighbour has no floor.</summary>
        public const int OpenInContactWithVoid = 3;
    }

    /// <summary>
    /// Holds one breach per tile: a later Register on the same tile takes the entry over.
    /// </summary>
    public static readonly TileTable<LogicVoidStartPoint> sVoidStartPointInstances = [];
    public static readonly List<LogicVoidStartPoint> sAllVoidStartPoints = [];
    public static ObjectPool? sVoidStartPointPool;

    /// <summary>Its door starts closed.</summary>
    public bool mDefaultNotActivated;

    /// <summary>Degrees of the fan in which things fly off, unless markers say otherwise.</summary>
    public float OutOfShipDirectionDefaultAngle = 100;

    private TileZonesController mTileZoneController = null!;
    private VoidController mVoidController = null!;
    private Transform mVoidSpaceDirectionNode = null!;
    private Tile? mVoidStartPointTile;
    private LogicDoorBase? mDoor;
    /// <summary>
    /// Written only by UpdateConnectedToVoid on a change of state, so it tells how things stood
    /// when the present state was entered.
    /// </summary>
    private bool mIsOpenAndNextToOutsideShip;
    private Vector2 mMinOutOfShipDirection, mMaxOutOfShipDirection;

    protected override string LogPrefix => "[ LOGIC  VOID START POINT ]";

    private bool IsDoorOpen => mDoor != null && mDoor.IsOpenOrOpening();

    public override void Initialize()
    {
        base.Initialize();
        mVoidSpaceDirectionNode = GetComponentInChildren<Node>(includeInactive: true)?.Transform ?? Transform;
        mVoidController = VoidController.GetInstance();
        mTileZoneController = TileZonesController.GetInstance();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mGameManager.SubscribeToDoorChanges(this);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mVoidStartPointTile = mTilemapModule.GetTile(GetInitialPosition());
        mIgnoreInstaExpand = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (!mTileZoneController.IsDoorTile(mVoidStartPointTile))
        {
            // A wall makes itself a new one when it breaks again.
            Unregister();
            Disable();
        }
        else if (mDefaultNotActivated)
        {
            // Idle lasts only while the door is shut: UpdateState opens the breach again if it
            // finds the door open.
            Close();
        }
        else
        {
            Open();
        }
    }

    /// <summary>
    /// Files the breach under aTile, but Unregister looks under mVoidStartPointTile, so both must
    /// be the same tile for the entry to be found.
    /// </summary>
    public void Register(Tile aTile)
    {
        sVoidStartPointInstances[aTile] = this;
        if (!sAllVoidStartPoints.Contains(this))
            sAllVoidStartPoints.Add(this);
    }

    public void Unregister()
    {
        sVoidStartPointInstances.RemoveOwn(mVoidStartPointTile, this);
        sAllVoidStartPoints.Remove(this);
    }

    public void SetDoor(LogicDoorBase? aDoor) => mDoor = aDoor;

    public void Open() => SetNewState(To(LogicVoidStartPointState.Open));

    public void Close() => SetNewState(To(LogicState.Idle));

    public bool IsOpen() => State is LogicVoidStartPointState.Open or LogicVoidStartPointState.OpenInContactWithVoid;

    /// <summary>Open with outer space beside it, and not just with torn floor.</summary>
    public bool IsOpenAndConnectedtToVoid() => mIsOpenAndNextToOutsideShip;

    /// <summary>
    /// False for a closed breach even with space right beside it, because the flag needs both.
    /// </summary>
    public bool HasOutsideShipVoidNear() => mIsOpenAndNextToOutsideShip;

    /// <summary>
    /// One side without floor is not enough; two are, such as the rooms before and behind a door.
    /// </summary>
    public bool IsSurroundedByVoid() => mTilemapModule.GetNearTileHasVoidCount(mVoidStartPointTile, false) > 1;

    public Tile? GetVoidStartPointTile() => mVoidStartPointTile;

    public override Tile? GetCurrentTile() => mVoidStartPointTile;

    public Vector2 GetVoidSpaceDirectionPosition() => mVoidSpaceDirectionNode.Position.ToVector2();

    public override int GetDoorChangesPriority() => 1;

    /// <summary>
    /// Handles only the closing of its own door; the opening is noticed by UpdateState. Once the
    /// instant expansion is done, the controller is also told which breach the tile under the door
    /// led to, or null if it led to none.
    /// </summary>
    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        if (aType is not (InGameType.Door or InGameType.SystemDoor) || aTile != mVoidStartPointTile || aIsOpen || !IsOpen())
            return;
        Close();
        if (mVoidController.HasDoneInstaExpand())
            mVoidController.OnCloseVoidStartPoint(VoidTileOn(aTile)?.GetStartPointToExitShip());
    }

    /// <summary>Somewhere within the fan; shorter than 1 towards its middle.</summary>
    public Vector2 GetOutOfShipDirection() => Vector2.Lerp(mMaxOutOfShipDirection, mMinOutOfShipDirection, Dice.Value);

    /// <summary>Two markers are the edges of the fan, one is its middle; without any it opens straight into space.</summary>
    public void CalculateOutOfShipDirection(Tile t, Node? aOutOfShipDirection1, Node? aOutOfShipDirection2)
    {
        // Counts only when no space lies beside the tile; the markers are then ignored.
        var middle = TowardsBorder(t);
        if (mTilemapModule.GetNearTileHasVoid(t, true)?.GetTileCenterWorldPosition() is { } space)
        {
            // Measured from the centre of the space tile outside, not from the breach itself.
            Vector2 Towards(Node marker) => (marker.Transform.Position.ToVector2() - space).NormalizedOrZero();
            if (aOutOfShipDirection1 != null && aOutOfShipDirection2 != null)
            {
                (mMinOutOfShipDirection, mMaxOutOfShipDirection) = (Towards(aOutOfShipDirection1), Towards(aOutOfShipDirection2));
                return;
            }
            middle = aOutOfShipDirection1 != null ? Towards(aOutOfShipDirection1)
                : aOutOfShipDirection2 != null ? Towards(aOutOfShipDirection2)
                : (space - t.GetTileCenterWorldPosition()).NormalizedOrZero();
        }
        // With the default of 100 degrees and a middle of (1, 0) the edges are about (0.64, -0.77)
        // and (0.64, 0.77). Halfway between them GetOutOfShipDirection gives (0.64, 0), which is
        // why its vectors get shorter there.
        mMinOutOfShipDirection = RotateVector(middle, -OutOfShipDirectionDefaultAngle / 2);
        mMaxOutOfShipDirection = RotateVector(middle, OutOfShipDirectionDefaultAngle / 2);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicVoidStartPointState.Open, LogicVoidStartPointState.OpenInContactWithVoid);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => IsDoorOpen ? To(LogicVoidStartPointState.Open) : currentState,
        LogicVoidStartPointState.Open or LogicVoidStartPointState.OpenInContactWithVoid => To(
            mTilemapModule.NearTileHasVoid(mVoidStartPointTile, false)
                ? LogicVoidStartPointState.OpenInContactWithVoid
                : LogicVoidStartPointState.Open),
        LogicState.Deactivated => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated:
                UpdateConnectedToVoid(false);
                break;
            case LogicVoidStartPointState.Open:
                UpdateConnectedToVoid(true);
                LinkZonesOfOpenDoor();
                break;
            case LogicVoidStartPointState.OpenInContactWithVoid:
                UpdateConnectedToVoid(true);
                OpenVoidTileIfNeeded();
                break;
            default:
                LogUnknownState("[ LOGIC VOID START POINT  ]", "ChangeState", newState.mainState);
                break;
        }
    }

    private void LinkZonesOfOpenDoor()
    {
        // IsDoorOpen is false without a door, so mDoor is not null past it.
        if (IsDoorOpen && mDoor!.GetCurrentTile() is { } tile)
            mTileZoneController.ForceOpenDoorChange(tile);
    }

    /// <summary>
    /// Next to space the route ends on this very tile. Further inside, the tile borrows the route
    /// of a neighbour without floor; the first side that gives one wins, since
    /// CheckInsideShipNearTilesVoid does nothing for a tile that has a route.
    /// </summary>
    private void OpenVoidTileIfNeeded()
    {
        if (VoidTileOn(mVoidStartPointTile) is not { } own)
            return;
        if (mTilemapModule.NearTileHasVoid(mVoidStartPointTile, true))
        {
            own.ConnectToVoidStartPoint();
            return;
        }
        foreach (var (x, y) in Sides.RightLeftUpDown)
            own.CheckInsideShipNearTilesVoid(x, y);
    }

    private static LogicVoidTile? VoidTileOn(Tile? tile) => LogicVoidTile.sVoidTileInstances.At(tile);

    /// <summary>
    /// The x borders are tested first, so a corner tile points along x; on a map 20 wide, x = 19
    /// gives (1, 0). Away from the border the answer is zero, and a fan turned from zero stays
    /// zero.
    /// </summary>
    private static Vector2 TowardsBorder(Tile tile) =>
        tile.mPosX == 0 ? -Vector2.UnitX
        : tile.mPosX == tile.mTileMap.tileMapSizeX - 1 ? Vector2.UnitX
        : tile.mPosY == 0 ? -Vector2.UnitY
        : tile.mPosY == tile.mTileMap.tileMapSizeY - 1 ? Vector2.UnitY
        : Vector2.Zero;

    private static Vector2 RotateVector(Vector2 v, float degrees) => Vector2.Transform(v, Matrix3x2.CreateRotation(float.DegreesToRadians(degrees)));
}
