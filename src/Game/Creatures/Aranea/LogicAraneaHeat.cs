using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The spider's warmth on one tile, seen only in infrared. It floods all floor that it can reach, a ring a frame.</summary>
public class LogicAraneaHeat : LogicInGame
{
    public sealed class LogicAraneaHeatState : LogicState
    {
        public const int Start = 2;
        public const int End = 3;
        public const int AraneaHeatIdle = 4;

        /// <summary>Its floor is torn out; it comes back with it.</summary>
        public const int TempVoid = 5;
    }

    public static readonly TileTable<LogicAraneaHeat> sAraneaHeatInstances = [];
    public static ObjectPool? sAraneaHeatPool;

    private GraphicsSprite mSprite = null!;
    private TileZonesController mTileZonesController = null!;
    private Spread mSpread = null!;
    private bool mIsNearDoorTile;

    protected override string LogPrefix => "[ LOGIC ARANEA HEAT ]";

    private bool FollowsCharacters => mGameManager.mAraneaHeatMode == AraneaHeatMode.CharacterZone;

    private bool IsOverVoid => GetCurrentTile()?.IsVoid(false) == true;

    /// <param name="lResetExpansionIfAlreadyCreated">Heat that is there spreads anew: to where a door had cut it off.</param>
    public static void TryCreateNewAraneaHeat(
        Tile? referenceTile, int tileDisplacementX = 0, int tileDisplacementY = 0, bool lResetExpansionIfAlreadyCreated = false)
    {
        if (TilemapModule.GetInstance().GetTile(referenceTile, tileDisplacementX, tileDisplacementY) is not { } tile
            || !tile.IsWalkable(false, true, false, false)
            || TileZonesController.GetInstance().GetDoor(tile)?.IsOpenOrOpening() == false)
            return;
        if (sAraneaHeatInstances.At(tile) is { } present)
        {
            if (present.IsEndingOrDeactivated())
                present.StartAraneaHeat();
            else if (lResetExpansionIfAlreadyCreated)
                present.mSpread.AddAll();
        }
        else if (sAraneaHeatPool?.Spawn<LogicAraneaHeat>(tile.GetTileCenterWorldPosition()) is { } heat)
        {
            heat.mIsNearDoorTile = heat.mTileZonesController.IsDoorTile(tile) || heat.mTileZonesController.IsNearDoorTile(tile);
            heat.StartAraneaHeat();
            sAraneaHeatInstances[tile] = heat;
        }
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>();
        mTileZonesController = TileZonesController.GetInstance();
        mSpread = new Spread((x, y) => TryCreateNewAraneaHeat(GetCurrentTile(), x, y));
    }

    public bool IsEndingOrDeactivated() => State is LogicAraneaHeatState.End or LogicState.Deactivated;

    public bool IsStartOrIdle() =>
        State is LogicAraneaHeatState.Start or LogicAraneaHeatState.AraneaHeatIdle or LogicAraneaHeatState.TempVoid;

    /// <summary>Ends the whole area.</summary>
    public void EndHeat()
    {
        var waiting = new Stack<Tile?>([GetCurrentTile()]);
        while (waiting.TryPop(out var tile))
        {
            if (sAraneaHeatInstances.At(tile) is not { } heat || !heat.IsStartOrIdle())
                continue;
            heat.EndHeatWithoutRec();
            if (FollowsCharacters ? mTileZonesController.IsDoorTile(tile) : mTileZonesController.IsClosedOrClosingDoorTile(tile))
                continue;
            foreach (var (x, y) in Sides.UpDownRightLeft)
                waiting.Push(mTilemapModule.GetTile(tile, x, y));
        }
    }

    /// <summary>Ends this tile only.</summary>
    public void EndHeatWithoutRec()
    {
        if (State != LogicState.Deactivated)
            SetNewState(To(LogicAraneaHeatState.End));
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicAraneaHeatState.Start, LogicAraneaHeatState.End, LogicAraneaHeatState.AraneaHeatIdle, LogicAraneaHeatState.TempVoid);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => currentState,
        LogicAraneaHeatState.Start or LogicAraneaHeatState.AraneaHeatIdle => UpdateWarm(),
        LogicAraneaHeatState.End => UpdateEnd(),
        LogicAraneaHeatState.TempVoid => UpdateTempVoid(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.Disable(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicAraneaHeatState.Start: Fade(isOut: false); break;
            case LogicAraneaHeatState.AraneaHeatIdle: EnterGlow(); break;
            case LogicAraneaHeatState.End or LogicAraneaHeatState.TempVoid: EnterCooling(newState.mainState); break;
            default: UnknownState(newState); break;
        }
    }

    private void StartAraneaHeat()
    {
        SetNewState(To(LogicAraneaHeatState.Start));
        mSpread.AddAll();
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        sAraneaHeatInstances.RemoveOwn(GetCurrentTile(), this);
    }

    private void EnterGlow()
    {
        mSprite.SetAnimationTime("Idle", Dice.Range(1, 1.3f));
        mSprite.SetAnimation("Idle");
        mSprite.SetRandomFrame();
        UpdateVisible();
    }

    private StatePair UpdateWarm()
    {
        mSpread.TryPending();
        UpdateVisible();
        if (FollowsCharacters && mIsNearDoorTile && !mTileZonesController.TileZoneHasCharacter(GetCurrentTile()))
        {
            EndHeat();
            return To(LogicAraneaHeatState.End);
        }
        if (IsOverVoid)
            return To(LogicAraneaHeatState.TempVoid);
        return mSprite.animationDone ? To(LogicAraneaHeatState.AraneaHeatIdle) : currentState;
    }

    // From the one way of cooling to the other, it does not fade out a second time.
    private void EnterCooling(int entered)
    {
        if (State != (entered == LogicAraneaHeatState.End ? LogicAraneaHeatState.TempVoid : LogicAraneaHeatState.End))
            Fade(isOut: true);
    }

    private StatePair UpdateEnd()
    {
        UpdateVisible();
        return mSprite.animationDone ? Deactivated : currentState;
    }

    private StatePair UpdateTempVoid()
    {
        if (!IsOverVoid && LogicVoidTile.sVoidTileInstances.At(GetCurrentTile())?.IsRespawning() != true)
        {
            // It asks its neighbours again: some may have been away too.
            mSpread.AddAll();
            return To(LogicAraneaHeatState.Start);
        }
        Show(!mSprite.animationDone && mGameManager.IsInfraredActive());
        return currentState;
    }

    private void Fade(bool isOut)
    {
        mSprite.SetAnimationTime("Start", Dice.Range(0.25f, 0.35f));
        mSprite.SetAnimation("Start", loopReverse: isOut);
        UpdateVisible();
    }

    private void UpdateVisible() => Show(mGameManager.IsInfraredActive());

    private void Show(bool isShown)
    {
        if (mSprite.IsEnabled() != isShown)
            mSprite.SetEnabled(isShown);
    }
}
