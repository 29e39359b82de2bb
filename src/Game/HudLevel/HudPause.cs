using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The pause button. New entries of the catalogue are announced on it, see HudPause.News.cs.</summary>
public partial class HudPause : HudSpriteWithBackground
{
    private const string FpsCounter = "HudTextFPSCounter";

    /// <summary>Developers skip the level by holding the button that many seconds.</summary>
    public float mTimeToSkipLevel = 5;

    public float mScaleLARGE = 0.6f;
    public float mScaleMEDIUM = 0.8f;
    public float mScaleSMALL = 1;
    public string mButtonFxName = "FxMenuButton";

    public bool isHidden;

    private Vector2 mInitSize;
    private Renderer? myRendererUnder;
    private float mTimePressed;

    /// <summary>The button has done something else during this press.</summary>
    private bool mCancelClick;
    private bool mHasToStartHidePauseWhenVideoReady;

    /// <summary>Updates without a touch until a press counts: the finger may be there from before.</summary>
    private int mNeedsKeyUp;

    public override void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        InitializeSprite();
        mInitSize = mSprite.GetSize();
        SetSpriteSizeDependingOnDevice();
        isHidden = mLastUnlockedIsExtraPages = false;
        base.Initialize();
        myRendererUnder = mSpriteUnder?.GetRenderer();
    }

    public override void PreResetLevel()
    {
        mNeedsKeyUp = 0;
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasToStartHidePauseWhenVideoReady = isHidden = mCancelClick = false;
        mTimePressed = 0;
        SetAnimation("Pause");
        mCurrentTimeSinceUnlockDMAStuffAnimation = mTimeToCheckNewDMA;
    }

    public override void Pause()
    {
        base.Pause();
        mCurrentTimeSinceUnlockDMAStuffAnimation = mTimeToCheckNewDMA;
        SetShown(false);
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetSpriteSizeDependingOnDevice();
        RecalculateTransforms();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        HideFromGamepad();
    }

    public void PlayFX() => AudioManager.GetInstance().PlayFx(mButtonFxName);

    /// <summary>Hides as soon as the video is there that it would disturb.</summary>
    public void HidePause() => mHasToStartHidePauseWhenVideoReady = true;

    public void ForceHidePause()
    {
        isHidden = true;
        mHasToStartHidePauseWhenVideoReady = false;
        SetShown(false);
    }

    public void EndHidePause()
    {
        isHidden = mHasToStartHidePauseWhenVideoReady = false;
        if (myRenderer is { Enabled: false })
            mNeedsKeyUp = 2;
        SetShown(true);
        HideFromGamepad();
    }

    public bool IsHidden() => isHidden;

    /// <summary>It shows, or will as soon as the pause is over.</summary>
    public bool IsInPlace => !isHidden
        && (mGameManager.IsUsingGamepad() ? IsNewDMAInfoBeingUnlocked() : !mHudManager.IsHudElementActive("HudChapterTitle"));

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mHasToStartHidePauseWhenVideoReady && mHudManager.IsHudElementActive("HudVideoPlayer")
            && mHudManager.GetHudElement("HudVideoPlayer")?.GetRenderer() is { Enabled: true })
            ForceHidePause();
        if (mGameManager.AreCheatsAllowed && Input.WasPressed(Key.F12))
            ToggleGodMode();
        if (mSprite.IsAnimationDone())
            SetAnimation("Pause");
        UpdateNews();
        UpdatePress();
        if (mNeedsKeyUp > 0 && !mHasTouch)
            mNeedsKeyUp--;
        return currentState;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        SetShown(IsInPlace);
    }

    private void UpdatePress()
    {
        if (!mGameManager.IsNotResetingOrLoadingNextLevel() || mNeedsKeyUp > 0 || (mGameManager.IsVideoPlaying() && mGameManager.IsChromaVideo()))
        {
            mTimePressed = 0;
            return;
        }
        if (HasBeenTouchDown())
        {
            mGameManager.ForceHudEffect();
            PlayFX();
        }
        if (mHasTouchUp && !mCancelClick)
            TogglePause();
        if (mHasTouch)
        {
            SetAnimation("Clicked");
            mTimePressed += Time.Delta;
            if (mGameManager.AreCheatsAllowed)
                UpdateCheats();
            return;
        }
        mTimePressed = 0;
        mCancelClick = false;
    }

    private void TogglePause()
    {
        if (mGameManager.IsGamePausedAndInMenu())
        {
            mGameManager.DoGameAction(EGameAction.Unpause);
            return;
        }
        mHudManager.DeactivateHudElement(NewsIcon);
        mGameManager.DoGameAction(EGameAction.Pause);
    }

    private void UpdateCheats()
    {
        if (!mCancelClick && mTimePressed >= 0.4f * mTimeToSkipLevel)
        {
            mCancelClick = true;
            if (mHudManager.IsHudElementActive(FpsCounter))
                mHudManager.DeactivateHudElement(FpsCounter);
            else
                mHudManager.ActivateHudElement(FpsCounter);
            ToggleGodMode();
        }
        if (mTimePressed < mTimeToSkipLevel)
            return;
        ToggleGodMode();
        mGameManager.LoadNextLevel();
    }

    private void ToggleGodMode() => mGameManager.SetGodMode(!mGameManager.IsGodModeActive());

    private void HideFromGamepad()
    {
        if (mGameManager.IsUsingGamepad() && !IsNewDMAInfoBeingUnlocked())
            SetShown(false);
    }

    private void SetShown(bool isShown)
    {
        isTouchable = isShown;
        if (myRenderer != null)
            myRenderer.Enabled = isShown;
        if (myRendererUnder != null)
            myRendererUnder.Enabled = isShown;
    }

    private void SetSpriteSizeDependingOnDevice() => SetSpriteSize(mInitSize * mGameManager.GetDeviceSize() switch
    {
        DeviceSize.Large => mScaleLARGE,
        DeviceSize.Medium => mScaleMEDIUM,
        _ => mScaleSMALL,
    });
}
