using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>How each death looks and how long it lasts.</summary>
public partial class LogicVavove
{
    private static readonly Vector2 sSizeInGas = new(226.15f, 311.54f);

    private readonly WormBite mWormBite = new(static facing => facing switch
    {
        Orientation8.Right or Orientation8.Left => new(AtBite: 0.95f, OnGround: 1, Shrink: (100, 290)),
        Orientation8.Down => new(AtBite: 1, OnGround: 0.85f, Shrink: (200, 240)),
        _ => new(AtBite: 1, OnGround: 1, Shrink: null),
    });

    private bool mHasPlayedGasPop;

    private void EnterDie()
    {
        CryAndDie();
        PlayDeath(State == LogicVavoveState.InsideVoid ? "DieVoid" : "Die");
    }

    private StatePair UpdateDie()
    {
        if (!mSprite.animationDone)
            return currentState;
        ShowRenderer(false);
        ChooseResetCover();
        return Finish();
    }

    private void EnterDieByBabas()
    {
        LeaveVoidPiece(EndVoidMode.ForceCenter);
        ChooseResetCover();
        mTimeToReset = 0;
        ForceResetLevelNow();
        PlayCrit();
        mFxBabas?.Play();
        DieCommonActions();
        PlayDeath("Die");
        mWormBite.Start(mSprite, mBabasKiller);
    }

    private StatePair UpdateDieByBabas()
    {
        UpdateForceReset();
        mWormBite.Update(mSprite, mBabasKiller);
        return currentState;
    }

    private void EnterDieByDisabling()
    {
        ChooseResetCover();
        CryAndDie();
        ShowRenderer(false);
    }

    private void EnterStartDieByGas()
    {
        mFxBabas?.Play();
        CryAndDie();
        mHasPlayedGasPop = false;
        PlayDeath("StartDieGas");
        mSprite.SetSize(sSizeInGas.X, sSizeInGas.Y);
    }

    private StatePair UpdateStartDieByGas()
    {
        if (!mHasPlayedGasPop && mSprite.GetCurrentFrame() > 2)
        {
            mHasPlayedGasPop = true;
            mFxBagPop?.Play();
        }
        if (!mSprite.animationDone)
            return currentState;
        ShowRenderer(false);
        return To(LogicVavoveState.DieByGas);
    }

    private void EnterDieByGas()
    {
        mGameManager.SetNextResetIsInterferences();
        DieCommonActions();
        DissolveInGas();
    }

    private StatePair UpdateDieByGas()
    {
        if (!mSprite.animationDone)
            return currentState;
        mSprite.Disable();
        return Finish();
    }

    private void EnterDieByFlame()
    {
        LeaveVoidPiece(EndVoidMode.Ignore);
        mGameManager.SetNextResetIsInterferences();
        mTimeToReset = 0.5f;
        mFxDieByFlame?.Play();
        CryAndDie();
        PlayDeath("Die");
    }

    private void EnterDieByShock()
    {
        SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        SetRegularSize();
        mTimeToReset = 0;
        mGameManager.SetNextResetIsInterferences();
        ForceResetLevelNow();
        CryAndDie();
        PlayDeath("Shocked");
    }

    private StatePair UpdateUntilReset()
    {
        UpdateForceReset();
        return currentState;
    }

    private void EnterDyingByVoid()
    {
        ShowWhere(sMiddleOfScreenInVoid);
        SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        SetVoidAnimation(true);
        DieCommonActions();
    }

    private StatePair UpdateDyingByVoid()
    {
        SetRegularSize();
        mIsActivatingTablet = false;
        SetVoidAnimation(true);
        UpdateInsideVoid();
        return currentState;
    }

    private void EnterDieByVoid()
    {
        SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
        SetVoidAnimation(true);
        mGameManager.SetNextResetIsInterferences();
        DieCommonActions();
    }

    private StatePair UpdateDieByVoid()
    {
        SetRegularSize();
        mIsActivatingTablet = false;
        UpdateInsideVoid();
        return Finish();
    }

    private void EnterDieByShot()
    {
        mGameManager.SetNextResetIsInterferences();
        CryAndDie();
        PlayDeath("DieShoot");
    }

    private void EnterDieByParvus()
    {
        PlayInterferenceVideo();
        CryAndDie();
        DissolveInGas();
    }

    private void EnterDieByOrbisRoll()
    {
        PlayInterferenceVideo();
        CryAndDie();
    }

    private void EnterDieByBestiolaTrapStart()
    {
        PlayCrit();
        PlayDeath("Die");
    }

    private void EnterStartBestiolaTongue()
    {
        mIsActivatingTablet = false;
        SetIdleOrAlert();
        StopPathfind();
    }

    private StatePair UpdateStartBestiolaTongue()
    {
        SetIdleOrAlert();
        if (mBestiolaKillingMe == null || mBestiolaKillingMe.KeepsHoldOf(this))
            return currentState;
        UnBlockMovement();
        return To(LogicState.Idle);
    }

    private void EnterDieByAraneaWeb()
    {
        mAudioManager.PlayFx("FxVideoFallarLlengua");
        LeaveVoidPiece(EndVoidMode.ForceCenter);
        mGameManager.SetNextResetIsInterferences();
        CryAndDie();
        BounceEffect.CreateNewBounceEffect(GetWeb()?.GetPosition() ?? GetPosition(), 2, Orientation8.Down, false);
        PlayDeath("Die");
        if (!mGraphicsManager.IsInfraredActive())
            SetGraphicsPositionParams(20, GraphicsZ.PERSONAJES);
    }

    private StatePair UpdateDieByAraneaWeb()
    {
        var isUpright = GetWeb()?.mEffectOrientationOriginal is Orientation8.Up or Orientation8.Down;
        var (speed, depth) = isUpright ? (30f, -50f) : (3f, -5f);
        var y = MathF.Max(mSprite.Transform.LocalPosition.Y - speed * Time.Delta, depth);
        mSprite.Transform.LocalPosition = new Vector3(0, y, 0);
        return y <= depth ? Finish() : currentState;
    }

    private void EnterDieByAranea()
    {
        mCanDieByAranea = false;
        LeaveVoidPiece(EndVoidMode.Ignore);
        mGameManager.SetNextResetIsBabas();
        mTimeToReset = 0.5f;
        CryAndDie();
        SetRegularSize();
        ScaleSprite(0.9f);
        PlayDeath("Die");
    }

    private StatePair UpdateDieByAranea()
    {
        if (!mCanDieByAranea)
            return currentState;
        mSprite.Disable();
        return UpdateUntilReset();
    }

    private void EnterDieByPinchos()
    {
        DieCommonActions();
        PlayCrit();
        mTimeToReset = 0.5f;
        mSprite.Disable();
        mDontDisableRendererOnResetLevel = false;
        mGameManager.SetNextResetIsInterferences();
    }

    private StatePair UpdateDieByPinchos()
    {
        mTimeToReset -= Time.Delta;
        return mTimeToReset <= 0 ? Finish() : currentState;
    }

    private static StatePair Finish() => To(LogicVavoveState.ResetLevel);

    private void CryAndDie()
    {
        PlayCrit();
        DieCommonActions();
    }

    private void PlayDeath(string aAnimation)
    {
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        SetAnimation(aAnimation);
    }

    private void DissolveInGas()
    {
        PlayDeath("DieGas");
        mFxOssos?.Play();
        mSprite.SetSize(sSizeInGas.X, sSizeInGas.Y);
    }

    private void LeaveVoidPiece(EndVoidMode aMode)
    {
        if (mLogicVoidFlyingObject is { } piece)
            ForceOutSideVoid(piece, aMode);
    }

    private void SetSyncLayer(GraphicsZ aLayer)
    {
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = aLayer;
    }

    private void ScaleSprite(float aFactor)
    {
        var size = mSprite.GetSize() * aFactor;
        mSprite.SetSize(size.X, size.Y);
    }
}
