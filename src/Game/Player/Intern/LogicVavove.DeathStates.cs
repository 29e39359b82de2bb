using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// How each death looks and how long it lasts. Every one of them owes the level a reset, and keeps asking until it is
/// granted: resets can be blocked by a script, or the last one may not be over yet.
/// </summary>
public partial class LogicVavove
{
    private static readonly Vector2 sSizeInGas = new(226.15f, 311.54f);

    /// <summary>Seconds until a dying intern has the level start over, while its death goes on.</summary>
    private float mTimeToReset;

    /// <summary>This death has been granted its reset.</summary>
    private bool mHasForcedResetLevel;

    /// <summary>A reset is owed.</summary>
    private bool mHasToResetLevel;

    /// <summary>The corpse is to be seen until the screen is covered.</summary>
    private bool mDontDisableRendererOnResetLevel;

    private bool mIsDyingByVoidReset;
    private bool mHasPlayedGasPop;

    /// <summary>The goo of a worm has reached the ground.</summary>
    private bool mHasSetDieByBabasSecondPart;

    private void PreResetDeath()
    {
        mTimeToReset = 0;
        mHasForcedResetLevel = false;
        mDontDisableRendererOnResetLevel = false;
        mBabasKiller = null;
        mBestiolaKillingMe = null;
    }

    /// <summary>The player is given another chance: nothing is owed any more.</summary>
    public void UnDie() => mHasToResetLevel = false;

    public void ForceResetLevelNow()
    {
        mHasToResetLevel = true;
        AskForReset();
    }

    private void AskForReset()
    {
        if (!mHasToResetLevel || mGameManager.mResetLevelBlocked || !mGameManager.IsNotResetingOrLoadingNextLevel())
            return;
        mHasToResetLevel = false;
        if (mHasForcedResetLevel)
            return;
        mHasForcedResetLevel = true;
        mGameManager.DoGameAction(EGameAction.ResetLevel);
    }

    private void UpdateForceReset()
    {
        AskForReset();
        if (mGameManager.mResetLevelBlocked || mTimeToReset <= 0)
            return;
        mTimeToReset -= Time.Delta;
        if (mTimeToReset <= 0)
            ForceResetLevelNow();
    }

    private void ChooseResetCover()
    {
        if (GameManager.IsDLC)
            mGameManager.SetNextResetIsInterferences();
        else
            mGameManager.SetNextResetIsBabas();
    }

    private void PlayInterferenceVideo()
    {
        mGameManager.PlayVideo("InterferenceReset", 0, false);
        mAudioManager.PlayFx("FxInterferenceReset");
        mGameManager.mHudVideoPlayer?.SetChromaColor("InterferenceReset");
        mGameManager.EndHidePause();
        if (!GameManager.IsDLC)
            mGameManager.SetNextResetIsInterferences();
    }

    private void LeaveVoidPiece(EndVoidMode aMode)
    {
        if (mLogicVoidFlyingObject is { } piece)
            ForceOutSideVoid(piece, aMode);
    }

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

    private void StartDeath(int aState, bool aWasVisible)
    {
        switch (aState)
        {
            case LogicVavoveState.Die:
                CryAndDie();
                PlayDeath(State == LogicVavoveState.InsideVoid ? "DieVoid" : "Die");
                break;
            case LogicVavoveState.DieByBabas:
                StartDieByBabas();
                break;
            case LogicVavoveState.DieByDisabling:
                ChooseResetCover();
                CryAndDie();
                ShowRenderer(false);
                break;
            case LogicVavoveState.ResetLevel:
                StartResetLevel(aWasVisible);
                break;
            case LogicVavoveState.StartDieByGas:
                mFxBabas?.Play();
                CryAndDie();
                mHasPlayedGasPop = false;
                PlayDeath("StartDieGas");
                mSprite.SetSize(sSizeInGas.X, sSizeInGas.Y);
                break;
            case LogicVavoveState.DieByGas:
                mGameManager.SetNextResetIsInterferences();
                DieCommonActions();
                DissolveInGas();
                break;
            case LogicVavoveState.DieByFlame:
                LeaveVoidPiece(EndVoidMode.Ignore);
                mGameManager.SetNextResetIsInterferences();
                mTimeToReset = 0.5f;
                mFxDieByFlame?.Play();
                CryAndDie();
                PlayDeath("Die");
                break;
            case LogicVavoveState.DieByVoid:
                SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
                SetVoidAnimation(true);
                mGameManager.SetNextResetIsInterferences();
                DieCommonActions();
                break;
            case LogicVavoveState.DyingByVoid:
                ShowWhere(sMiddleOfScreenInVoid);
                SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
                SetVoidAnimation(true);
                DieCommonActions();
                break;
            case LogicVavoveState.DieByShot:
                mGameManager.SetNextResetIsInterferences();
                CryAndDie();
                PlayDeath("DieShoot");
                break;
            case LogicVavoveState.DieByParvus:
                PlayInterferenceVideo();
                CryAndDie();
                DissolveInGas();
                break;
            case LogicVavoveState.DieByBestiolaTrapStart:
                PlayCrit();
                PlayDeath("Die");
                break;
            case LogicVavoveState.DieByAraneaWeb:
                StartDieByAraneaWeb();
                break;
            case LogicVavoveState.StartBestiolaTongue:
                mIsActivatingTablet = false;
                SetIdleOrAlert();
                StopPathfind();
                break;
            case LogicVavoveState.DieByAranea:
                mCanDieByAranea = false;
                LeaveVoidPiece(EndVoidMode.Ignore);
                mGameManager.SetNextResetIsBabas();
                mTimeToReset = 0.5f;
                CryAndDie();
                SetRegularSize();
                ScaleSprite(0.9f);
                PlayDeath("Die");
                break;
            case LogicVavoveState.DieByOrbisRoll:
                PlayInterferenceVideo();
                CryAndDie();
                break;
            case LogicVavoveState.DieByShock:
                SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_1);
                SetRegularSize();
                mTimeToReset = 0;
                mGameManager.SetNextResetIsInterferences();
                ForceResetLevelNow();
                CryAndDie();
                PlayDeath("Shocked");
                break;
            case LogicVavoveState.DieByPinchos:
                DieCommonActions();
                PlayCrit();
                mTimeToReset = 0.5f;
                mSprite.Disable();
                mDontDisableRendererOnResetLevel = false;
                mGameManager.SetNextResetIsInterferences();
                break;
            default:
                LogUnknownState("ChangeState", aState);
                break;
        }
    }

    private void DissolveInGas()
    {
        PlayDeath("DieGas");
        mFxOssos?.Play();
        mSprite.SetSize(sSizeInGas.X, sSizeInGas.Y);
    }

    private void StartDieByBabas()
    {
        LeaveVoidPiece(EndVoidMode.ForceCenter);
        ChooseResetCover();
        mTimeToReset = 0;
        ForceResetLevelNow();
        PlayCrit();
        mFxBabas?.Play();
        DieCommonActions();
        PlayDeath("Die");
        mHasSetDieByBabasSecondPart = mBabasKiller is not { mType: InGameType.Vermis };
        if (!mHasSetDieByBabasSecondPart && IsKillerSideways)
            ScaleSprite(0.95f);
    }

    private bool IsKillerSideways => mBabasKiller!.GetOrientation8() is Orientation8.Right or Orientation8.Left;

    private void StartDieByAraneaWeb()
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

    private void StartResetLevel(bool aWasVisible)
    {
        mIsActivatingTablet = false;
        mIsDyingByVoidReset = State is LogicVavoveState.DieByVoid or LogicVavoveState.DyingByVoid;
        mDontDisableRendererOnResetLevel = mIsDyingByVoidReset
            || State is LogicVavoveState.DieByShot or LogicVavoveState.DieByAraneaWeb
            || mSprite.GetCurrentAnimation().Contains("Xafat")
            || mBabasKiller is { mType: InGameType.Furax };
        HideWalkPositionMarker();
        mHasToResetLevel = true;
        AskForReset();
        // As long as the reset is owed it stays as it was.
        if (!mDontDisableRendererOnResetLevel)
            ShowRenderer(mHasToResetLevel && aWasVisible);
        if (mIsDyingByVoidReset)
            SetSyncLayer(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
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

    private StatePair UpdateDeath()
    {
        switch (State)
        {
            case LogicVavoveState.Die:
                if (!mSprite.animationDone)
                    break;
                ShowRenderer(false);
                ChooseResetCover();
                return Finish();
            case LogicVavoveState.DieByOrbisRoll:
                return Finish();
            case LogicVavoveState.DieByBabas:
                UpdateForceReset();
                UpdateDieByBabas();
                break;
            case LogicVavoveState.DieByDisabling or LogicVavoveState.DieByBestiolaTrapStart:
                break;
            case LogicVavoveState.DieByShock or LogicVavoveState.DieByFlame:
                UpdateForceReset();
                break;
            case LogicVavoveState.ResetLevel:
                if (mHasToResetLevel && !mDontDisableRendererOnResetLevel)
                    mSprite.Disable();
                UpdateForceReset();
                if (mIsDyingByVoidReset)
                    UpdateInsideVoid();
                break;
            case LogicVavoveState.StartDieByGas:
                if (!mHasPlayedGasPop && mSprite.GetCurrentFrame() > 2)
                {
                    mHasPlayedGasPop = true;
                    mFxBagPop?.Play();
                }
                if (!mSprite.animationDone)
                    break;
                ShowRenderer(false);
                return LogicVavoveState.Pair(LogicVavoveState.DieByGas);
            case LogicVavoveState.DieByGas:
                if (!mSprite.animationDone)
                    break;
                mSprite.Disable();
                return Finish();
            case LogicVavoveState.DieByVoid:
                SetRegularSize();
                mIsActivatingTablet = false;
                UpdateInsideVoid();
                return Finish();
            case LogicVavoveState.DyingByVoid:
                SetRegularSize();
                mIsActivatingTablet = false;
                SetVoidAnimation(true);
                UpdateInsideVoid();
                break;
            case LogicVavoveState.DieByShot or LogicVavoveState.DieByParvus:
                if (mSprite.animationDone)
                    return Finish();
                break;
            case LogicVavoveState.DieByAraneaWeb:
                if (SinkIntoWeb())
                    return Finish();
                break;
            case LogicVavoveState.StartBestiolaTongue:
                SetIdleOrAlert();
                if (mBestiolaKillingMe == null || !mBestiolaKillingMe!.IsDead())
                    break;
                UnBlockMovement();
                return LogicVavoveState.Pair(LogicState.Idle);
            case LogicVavoveState.DieByAranea:
                if (!mCanDieByAranea)
                    break;
                mSprite.Disable();
                UpdateForceReset();
                break;
            case LogicVavoveState.DieByPinchos:
                mTimeToReset -= Time.Delta;
                if (mTimeToReset <= 0)
                    return Finish();
                break;
            default:
                LogUnknownState("UpdateState", State);
                break;
        }
        return currentState;
    }

    private static StatePair Finish() => LogicVavoveState.Pair(LogicVavoveState.ResetLevel);

    // The worm pulls it down: from the front it shrinks, from the side more slowly, from behind it is hidden.
    private void UpdateDieByBabas()
    {
        if (mBabasKiller is not { mType: InGameType.Vermis } worm)
            return;
        var facing = worm.GetOrientation8();
        if (!mHasSetDieByBabasSecondPart)
        {
            if (!worm.HasToSetDieGroundPosition())
                return;
            mHasSetDieByBabasSecondPart = true;
            if (facing == Orientation8.Up)
                mSprite.Disable();
            else if (facing == Orientation8.Down)
                ScaleSprite(0.85f);
        }
        if (!mSprite.IsEnabled())
            return;
        if (IsKillerSideways)
            mSprite.Shrink(100, 290);
        else if (facing == Orientation8.Down)
            mSprite.Shrink(200, 240);
    }

    private bool SinkIntoWeb()
    {
        var isUpright = GetWeb()?.mEffectOrientationOriginal is Orientation8.Up or Orientation8.Down;
        var (speed, depth) = isUpright ? (30f, -50f) : (3f, -5f);
        var y = MathF.Max(mSprite.Transform.LocalPosition.Y - speed * Time.Delta, depth);
        mSprite.Transform.LocalPosition = new Vector3(0, y, 0);
        return y <= depth;
    }

    private void LogUnknownState(string aMethod, int aState) =>
        Log.Warning($"[ LOGIC VAVOVE ] : {Name} - {aMethod}_Automatic() - Este estado no esta! - {aState}");
}
