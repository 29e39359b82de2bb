using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One tile of a gas cloud. It passes the gas on to its neighbours, lasts while a fountain feeds it,
/// and goes up at the first flame, leaving a flame for the next tile to go up at.
/// </summary>
public partial class LogicGas : LogicInGame
{
    public sealed class LogicGasState : LogicState
    {
        /// <summary>Billowing in; it does no harm yet.</summary>
        public const int Start = 2;
        public const int End = 3;
        public const int GasIdle = 4;
        public const int Explosion = 5;
    }

    public static readonly TileTable<LogicGas> sGasInstances = [];
    public static ObjectPool? sGasPool;

    /// <summary>Tiles that are going up. Only the first of a chain is heard.</summary>
    public static int sDoingExplosionCount;

    private static readonly HazardContacts<LogicGas> sContacts = new(
        static (other, gas, contact) => other.NotifyEnterGas(gas, contact),
        static (other, gas, contact) => other.NotifyExitGas(gas, contact));

    private PhysicsComponent? mTrigger;
    private Collider mCollider = null!;
    private AudioComponent? mFxGas;
    private LogicFlame? mGasExplosionFlame;
    private bool mIsCountedAsExploding;

    /// <summary>A door has closed on it; no flame reaches it there.</summary>
    private bool mIsClosedDoorTile;

    public LogicGas()
    {
        mFountains = SourceLinks<LogicGasFountain>.Of(this);
        mSpread = new Spread((x, y) => TryCreateNewGas(x, y));
    }

    protected override string LogPrefix => "[ LOGIC GAS ]";

    /// <summary>The caller enters it in <see cref="sGasInstances"/> and connects it.</summary>
    public static LogicGas? CreateNewGas(Vector3 aPosition, Orientation8 aStartOrientation, bool aIsGasFountainInitGas, Tile aTile)
    {
        if (sGasPool?.Spawn<LogicGas>(aPosition.ToVector2()) is not { } gas)
            return null;
        gas.SetOverSpriteEnabled(!CanEnter(gas.mTilemapModule.GetTile(aTile, 0, 1)));
        gas.SetStartLittle(false);
        gas.SetGasParams(aStartOrientation, aIsGasFountainInitGas);
        gas.RandomizeSize();
        gas.mDoorCut.LookAround(aTile);
        gas.StartGas();
        return gas;
    }

    public override void Initialize()
    {
        base.Initialize();
        InitializeLooks();
        mTrigger = GetComponentInChildren<PhysicsComponent>(includeInactive: true);
        mCollider = GetComponentInChildren<Collider>(includeInactive: true) ?? Part<SphereCollider>();
        mFxGas = FindSound("FxGas");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mGameManager.SubscribeToDoorChanges(this);
    }

    public override void ResetLevel()
    {
        mIsClosedDoorTile = false;
        mGasExplosionFlame = null;
        mFountains.Reset();
        base.ResetLevel();
        mInstantExpansion = mIsTileMapBorder = false;
        mDoorCut.Reset();
    }

    public override void Disable()
    {
        // Afterwards it no longer knows who was inside.
        sContacts.Release(this, mPhysicsComponent);
        base.Disable();
    }

    public void StartGas() => SetNewState(To(LogicGasState.Start));

    public void GoToIdle() => SetNewState(To(LogicGasState.GasIdle));

    public void EndGas()
    {
        if (State != LogicState.Deactivated)
            SetNewState(To(LogicGasState.End));
    }

    public void ForceExplosion()
    {
        if (State != LogicState.Deactivated)
            SetNewState(To(LogicGasState.Explosion));
    }

    public override void OnBestiolaExplosion(CollisionInfo? aCollision) => ForceExplosion();

    public bool IsGasEnd() => State == LogicGasState.End;

    public bool IsEndingOrDeactivated() => State is LogicState.Deactivated or LogicGasState.End or LogicGasState.Explosion;

    public override bool IsEndingFireOrGas() => !IsEnabled() || IsGasEnd();

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicGasState.Start, LogicGasState.End, LogicGasState.GasIdle, LogicGasState.Explosion);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicGasState.Start => UpdateStart(),
        LogicGasState.GasIdle => UpdateGasIdle(),
        LogicGasState.End => UpdateEnd(),
        LogicGasState.Explosion => IsFlameStillHere() ? currentState : Deactivated,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        CountAsExploding(newState.mainState == LogicGasState.Explosion);
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicGasState.Start: EnterStart(); break;
            case LogicGasState.GasIdle: EnterGasIdle(); break;
            case LogicGasState.End: EnterEnd(); break;
            case LogicGasState.Explosion: EnterExplosion(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        mSprite.SetOffset(Vector3.Zero);
        Vanish();
    }

    private void EnterDeactivated()
    {
        mGasExplosionFlame = null;
        Vanish();
        sGasInstances.RemoveOwn(GetCurrentTile(), this);
    }

    private void EnterStart()
    {
        Fill();
        mSpread.AddAll();
        ShowStart();
    }

    private StatePair UpdateStart()
    {
        mFountains.UpdateTest();
        currentTimeToExpandGas += Time.Delta;
        if (CheckExplosion())
            return To(LogicGasState.Explosion);
        if (!CanLast())
            return Ending();
        if (HasBillowedIn())
            return To(LogicGasState.GasIdle);
        if (!mInstantExpansion)
            return currentState;
        Expand();
        mInstantExpansion = false;
        return To(LogicGasState.GasIdle);
    }

    private void EnterGasIdle()
    {
        Fill();
        ShowIdle();
    }

    private StatePair UpdateGasIdle()
    {
        UpdateWallSprite();
        currentTimeToExpandGas = MathF.Min(currentTimeToExpandGas + Time.Delta, mTimeToExpandGas);
        sContacts.Tell(this, mTrigger);
        mFountains.UpdateTest();
        if (CheckExplosion())
            return To(LogicGasState.Explosion);
        if (!CanLast())
            return Ending();
        if (mInstantExpansion || currentTimeToExpandGas >= mTimeToExpandGas)
            Expand();
        mInstantExpansion = false;
        return currentState;
    }

    private void EnterEnd()
    {
        mFountains.Forget();
        sContacts.Release(this, mPhysicsComponent);
        mCollider.Enabled = false;
        ShowEnd();
    }

    private StatePair UpdateEnd()
    {
        if (CheckExplosion())
            return To(LogicGasState.Explosion);
        if (mFountains.IsFed && !IsShut(GetCurrentTile()))
            return To(LogicGasState.Start);
        return mSprite.IsAnimationDone() ? Deactivated : currentState;
    }

    private void EnterExplosion()
    {
        sContacts.Release(this, mPhysicsComponent);
        Vanish();
        ShowBlast();
        if (GetCurrentTile() is { } tile)
            mGasExplosionFlame = LogicFlame.sFlameInstances.At(tile) ?? LogicFlame.Light(tile, true);
    }

    // A flame that has gone out may burn elsewhere by the next frame.
    private bool IsFlameStillHere() =>
        mGasExplosionFlame != null && mGasExplosionFlame.IsEnabled() && mGasExplosionFlame.GetCurrentTile() == GetCurrentTile();

    private void CountAsExploding(bool isExploding)
    {
        if (isExploding == mIsCountedAsExploding)
            return;
        mIsCountedAsExploding = isExploding;
        if (isExploding && sDoingExplosionCount == 0)
        {
            mAudioManager.PlayFx("FxGasExplosion1");
            mAudioManager.PlayFx("FxGasExplosion2");
        }
        sDoingExplosionCount = Math.Max(0, sDoingExplosionCount + (isExploding ? 1 : -1));
    }

    /// <summary>The first flame found decides, also when it is going out.</summary>
    private bool CheckExplosion() =>
        !mIsClosedDoorTile && (FlameAt(0, 0) ?? FlameAt(0, 1) ?? FlameAt(0, -1) ?? FlameAt(1, 0) ?? FlameAt(-1, 0)) is { } flame
        && !flame.IsFlameEnd();

    private LogicFlame? FlameAt(int x, int y) => LogicFlame.sFlameInstances.At(mTilemapModule.GetTile(GetCurrentTile(), x, y));

    private bool CanLast() => mFountains.IsFed && GetCurrentTile() is { } tile && !tile.IsVoid(false) && !tile.IsFlooded(true);

    private StatePair Ending() => mFountains.WasLastLossForced ? Deactivated : To(LogicGasState.End);

    private void Fill()
    {
        mFxGas?.Play();
        currentTimeToExpandGas = 0;
        mIsClosedDoorTile = false;
        mCollider.Enabled = true;
    }

    private void Vanish()
    {
        HideSprites();
        mCollider.Enabled = false;
        mFxGas?.Stop();
    }
}
