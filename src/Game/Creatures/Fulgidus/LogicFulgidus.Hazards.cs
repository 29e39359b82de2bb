using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Water, streams, and its deaths.
public partial class LogicFulgidus
{
    /// <summary>How far above its feet it burns.</summary>
    public float mFlameLift;

    private const int FrameOfCrushing = 8;

    private LogicInGame? mBabasKiller;
    private float _elapsedTime;
    private float _dieAudioLength;

    public override bool IsDead() => !IsEnabled() || State is LogicState.Deactivated or LogicFulgidusState.Die
        or LogicFulgidusState.DieByFlame or LogicFulgidusState.DieByBabas or LogicFulgidusState.DieAplastat;

    public override bool IsInsideWater() => GetCurrentTile()?.IsFlooded(true) == true;

    // It makes no splash, and its states say themselves when it looks wet.
    public override void OnInsideWater() { }

    public override void OnOutsideWater() { }

    public override void CheckWater() { }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        SetSpeedFactor(LogicWaterTongue.GetSpeed());
        if (!IsDead())
            SetNewState(To(LogicFulgidusState.InsideWaterTongue));
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        SetSpeedFactor(mSpeed);
        // Every reset calls this too, and must not end a shock into the fresh water.
        if (!mIsInsideWaterTongue || IsDead())
            return;
        if (IsAtEndOfStream)
            SetNewState(To(LogicFulgidusState.EndWaterTongue));
        else
            GetUp();
    }

    public override bool IsValidTileForBounce(Tile? aTile) =>
        base.IsValidTileForBounce(aTile) && !TileHas(aTile, mGameManager.LayerMaskEnergyDoor);

    public override void OnBounceMiddle()
    {
        mSprite.SetSize(sSize);
        mSprite.SetAnimation("WalkUp");
    }

    public override void OnInsideFlames()
    {
        base.OnInsideFlames();
        LogicFlame.CreateDieFlame(this, this, Vector3.Zero, 0, 1, 0, new Vector3(0, mFlameLift, 0));
    }

    public override void KillMe() => SetStateUnlessGone(LogicFulgidusState.Die);

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => SetStateUnlessGone(LogicFulgidusState.DieByFlame);

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller)
    {
        if (IsDead())
            return;
        mBabasKiller = aKiller;
        SetNewState(To(LogicFulgidusState.DieByBabas));
    }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        var isRolledOver = mBabasKiller != null && mBabasKiller.mType is InGameType.Orbis or InGameType.Sagitta;
        SetStateUnlessGone(isRolledOver ? LogicFulgidusState.DieAplastat : LogicState.Deactivated);
    }

    private void EnterStream()
    {
        HideSparks();
        // A stream may catch it in a shock or half way through a door.
        _fxShock?.Stop();
        ShowWhole();
        SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
        InitInsideWaterTongue();
        ShowSweptAlong();
    }

    private StatePair UpdateInStream()
    {
        UpdateInsideWaterTongue();
        return currentState;
    }

    private void ShowSweptAlong()
    {
        mSprite.SetAnimation("InsideWaterTongue");
        mSprite.SetSize(234.3f, 227.7f);
    }

    private void GetUp()
    {
        if (IsDead())
            return;
        ForceLookAtDown();
        SetNewState(To(LogicState.Idle));
    }

    private void DieCommon()
    {
        _fxDie?.Play();
        _elapsedTime = 0;
        mPhysicsMovableGuided?.Disable();
        // It may die in a shock or half way through a door.
        _fxShock?.Stop();
        HideSparks();
        ShowWhole();
    }

    private void EnterDie()
    {
        mSprite.Disable();
        DieCommon();
    }

    private StatePair UpdateDie() => (_elapsedTime += Time.Delta) >= _dieAudioLength ? Deactivated : currentState;

    private void EnterDieByFlame()
    {
        mFxDieByFlame?.Play();
        DieCommon();
    }

    private StatePair UpdateDieByBabas()
    {
        mSprite.Disable();
        return currentState;
    }

    private void EnterDieAplastat()
    {
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.GROUND_2);
        SetLookAtDown();
        mSprite.SetOffset(new Vector3(0, 50, 0));
        mSprite.Enable();
        mSprite.SetAnimation("DoorPassDown", FrameOfCrushing, GetOrientation8(), true);
    }
}
