using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A water outlet in a wall. Opened, it shoots a jet and then floods the tile before it, again and again if that falls dry;
/// shut, it cuts the flood off.
/// </summary>
public partial class LogicSeaGate : LogicMachine
{
    public sealed class LogicSeaGateState : LogicConnectableState
    {
        public const int Open = 3;
        public const int Opening = 4;
        public const int Closed = 5;
        public const int Closing = 6;
    }

    /// <summary>Seconds for which the outlet may be dry.</summary>
    public float timeToReopenWaterAfterExplosion = 0.5f;

    private float currentTimeToReopenWaterAfterExplosion;
    private Node mWaterInitNode = null!;
    private Tile? mWaterInitTile;
    private AudioComponent? mFxWater;
    private bool mIsForceClose;

    /// <summary>The jet of the last opening, until the flood has begun.</summary>
    private LogicWaterTongue? mWaterTongueCreated;

    protected override string LogPrefix => "[ LOGIC SEA GATE ]";

    protected override Vector2? ButtonPlace => InitialOrientation switch
    {
        Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => new(170, 85),
        Orientation8.Right => new(0, 250),
        Orientation8.Down or Orientation8.DownRight or Orientation8.DownLeft => new(-170, 85),
        _ => new(0, -180),
    };

    private LogicWater? Flood => LogicWater.sWaterInstances.At(mWaterInitTile);

    /// <summary>The outlet's tile, if water can be there.</summary>
    private Tile? Outlet => mWaterInitTile is { } tile
        && (tile.mIsWalkableNormal || tile.mIsWalkableVentilation || tile.mIsWalkableVoid
            || tile.GetSpecialTileOptions() == SpecialTileOptions.BlockedByVermisInLove) ? tile : null;

    public override void Initialize()
    {
        base.Initialize();
        FindSprites();
        mWaterInitNode = Part<Node>();
        PlaceWaterNode();
        mFxWater = FindSound("FxWater");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsForceClose = mIsHatchMoving = false;
        mWaterTongueCreated = null;
        // The boss's arm drags a gate about.
        PlaceWaterNode();
        mWaterInitTile = mTilemapModule.GetTile(GetWaterInitNodePosition().ToVector2());
        // Dragged into its own water it leaves that alone.
        if (mGameManager.mIsResetingLevel && Flood is { } flood && flood.IsOnlyConnectedSeaGate(this))
        {
            flood.DisconnectFromSeaGate(this);
            flood.Disable();
        }
    }

    /// <summary>Without a jet.</summary>
    public void ForceOpen()
    {
        SetLatches(true);
        SetNewState(To(LogicSeaGateState.Open));
    }

    public void ForceClose()
    {
        SetLatches(false);
        mIsForceClose = true;
        SetNewState(To(LogicSeaGateState.Closed));
    }

    /// <summary>A flood looks for its way back to here.</summary>
    public Vector3 GetWaterInitNodePosition() => mWaterInitNode.Transform.Position;

    public override void OnRemoteControlChange(bool aIsRemoteControlled)
    {
        base.OnRemoteControlChange(aIsRemoteControlled);
        if (State is LogicSeaGateState.Open or LogicSeaGateState.Closed)
            SetNewState(currentState);
    }

    public override void OnInfraredDisabled() => ReturnFromInfrared();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicSeaGateState.Open, LogicSeaGateState.Opening, LogicSeaGateState.Closed, LogicSeaGateState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        UpdateSprites();
        return State switch
        {
            LogicState.Idle or LogicSeaGateState.Open or LogicSeaGateState.Closed when !mIsPowered =>
                To(LogicConnectableState.Disconnected),
            LogicState.Idle => To(mIsFunctionActivated ? LogicSeaGateState.Open : LogicSeaGateState.Closed),
            LogicState.Deactivated => currentState,
            LogicConnectableState.Disconnected => UpdateDisconnected(),
            LogicSeaGateState.Open => UpdateOpen(),
            LogicSeaGateState.Opening => To(LogicSeaGateState.Open),
            LogicSeaGateState.Closed => mActivateSignalRecieved ? To(LogicSeaGateState.Opening) : currentState,
            LogicSeaGateState.Closing => To(LogicSeaGateState.Closed),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        var isForced = mIsForceClose;
        mIsForceClose = false;
        mSpriteWater.SetEnabled(newState.mainState is LogicState.Idle or LogicSeaGateState.Opening or LogicSeaGateState.Closed);
        mFxWater?.Stop();
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: break;
            case LogicConnectableState.Disconnected: EnterDisconnected(isForced); break;
            case LogicSeaGateState.Open: EnterOpen(); break;
            case LogicSeaGateState.Opening: EnterOpening(); break;
            case LogicSeaGateState.Closed: EnterClosed(isForced); break;
            case LogicSeaGateState.Closing: EnterClosing(); break;
            default: LogUnknownState("[ LOGIC SEA GATE  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterIdle() => ShowButton(SpriteNames.Get(ButtonFamily, mIsFunctionActivated ? "On" : "Off"));

    /// <summary>Without power it stays as it is.</summary>
    private void EnterDisconnected(bool isForced)
    {
        currentTimeToReopenWaterAfterExplosion = timeToReopenWaterAfterExplosion;
        Show(mIsFunctionActivated ? "OpenDisconnected" : "IdleDisconnected");
        ShowButton(SpriteNames.Get(ButtonFamily, "Disconnected"));
        if (mIsFunctionActivated)
            OpenWater();
        else
            CloseWater(isForced);
    }

    private StatePair UpdateDisconnected()
    {
        if (!mIsFunctionActivated)
            mFxWater?.Stop();
        else if (HasFallenDry())
            OpenWater();
        return currentState;
    }

    private void EnterOpen()
    {
        currentTimeToReopenWaterAfterExplosion = timeToReopenWaterAfterExplosion;
        ShowOpen();
    }

    private StatePair UpdateOpen()
    {
        if (mDeactivateSignalRecieved)
            return To(LogicSeaGateState.Closing);
        if (HasFallenDry() && (mWaterTongueCreated == null || mWaterTongueCreated.HasFinish()))
        {
            OpenWater();
            mWaterTongueCreated = null;
        }
        return currentState;
    }

    private void EnterOpening()
    {
        MoveHatch(isOpening: true);
        ShowOpen();
        if (mWaterInitTile is { } tile && !tile.IsFlooded(true))
            mWaterTongueCreated = LogicWaterTongue.CreateNewWaterTongue(
                GetWaterInitNodePosition(), InitialOrientation, true, tile, true);
    }

    private void EnterClosed(bool isForced)
    {
        ShowClosed(mIsRemoteControlled ? "IdleDisconnected" : "IdleConnected");
        CloseWater(isForced);
    }

    private void EnterClosing()
    {
        MoveHatch(isOpening: false);
        ShowClosed("IdleDisconnected");
    }

    private bool HasFallenDry()
    {
        // Water that has drained away keeps its tile until the next reset.
        var isDry = Flood is not { } flood || flood.HasDrained();
        currentTimeToReopenWaterAfterExplosion = isDry ? currentTimeToReopenWaterAfterExplosion + Time.Delta : 0;
        return isDry && currentTimeToReopenWaterAfterExplosion >= timeToReopenWaterAfterExplosion;
    }

    private void OpenWater()
    {
        if (Outlet is not { } tile)
            return;
        // New water begins by drying its tile.
        if (Flood is not { } flood || !flood.IsWaterNow())
            LogicWater.CreateNewWater(tile.GetTileCenterWorldPosition().ToVector3(), InitialOrientation, true, tile, null, false);
        Flood?.ConnectToSeaGate(this);
    }

    /// <summary>A shut doorway has kept this gate, but passes nothing on: so all water is told.</summary>
    private void CloseWater(bool isForced)
    {
        foreach (var water in LogicWater.sWaterInstances.Values)
            water.DisconnectFromSeagate(this, false, isForced);
    }

    private void PlaceWaterNode()
    {
        Vector2? ahead = InitialOrientation switch
        {
            Orientation8.Up => Vector2.UnitY,
            Orientation8.Right => Vector2.UnitX,
            Orientation8.Down => -Vector2.UnitY,
            Orientation8.Left => -Vector2.UnitX,
            Orientation8.Default => Vector2.Zero,
            _ => null,
        };
        if (ahead is null)
            return;
        mWaterInitNode.Transform.Position = mGraphicsParent.Position + (ahead.Value * TileMapElement.TileSize).ToVector3();
        // Or the node's own reset would take it back.
        mWaterInitNode.SetInitialPosition(GetWaterInitNodePosition().ToVector2());
    }
}
