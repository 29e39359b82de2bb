using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Every death owes the level a reset, and keeps asking until it is granted: resets can be blocked by a script, or the
/// last one may not be over yet.
/// </summary>
public partial class LogicVavove
{
    /// <summary>Seconds until a dying intern has the level start over, while its death goes on.</summary>
    private float mTimeToReset;

    /// <summary>This death has been granted its reset.</summary>
    private bool mHasForcedResetLevel;

    /// <summary>A reset is owed.</summary>
    private bool mHasToResetLevel;

    /// <summary>The corpse is to be seen until the screen is covered.</summary>
    private bool mDontDisableRendererOnResetLevel;

    private bool mIsDyingByVoidReset;

    private void PreResetDeath()
    {
        mTimeToReset = 0;
        mHasForcedResetLevel = false;
        mDontDisableRendererOnResetLevel = false;
        mBabasKiller = null;
        mBestiolaKillingMe = null;
    }

    /// <summary>The player is given another chance: nothing is owed any more, and the intern gets up where it fell.</summary>
    public void UnDie()
    {
        mHasToResetLevel = false;
        if (IsAboutToRestartLevel)
            Reiniciar(GetGraphicsWorldPosition());
    }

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

    private void EnterResetLevel(bool aWasVisible)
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

    private StatePair UpdateResetLevel()
    {
        if (mHasToResetLevel && !mDontDisableRendererOnResetLevel)
            mSprite.Disable();
        UpdateForceReset();
        if (mIsDyingByVoidReset)
            UpdateInsideVoid();
        return currentState;
    }
}
