using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The requests that buttons, input and scripts make of the whole game.
public partial class GameManager
{
    private const string CancelSound = "FxButtonCancelar";
    private const string VavoveController = "HudVavoveController";

    public LogicVavove? mVavove;
    public bool mCanControlMainPlayer;

    public float mTimeSinceDisableControl;
    public bool mIsGodModeActive;

    public LogicVavove? GetVavove() => mVavove;

    public bool GetCanControlMainPlayer() => mCanControlMainPlayer;

    public float GetTimeSinceDisableControl() => mTimeSinceDisableControl;

    public void DoGameAction(EGameAction aAction)
    {
        switch (aAction)
        {
            case EGameAction.ControlDisable:
                SetControl(false);
                break;
            // Whoever has got out walks no more.
            case EGameAction.ControlEnable when !mIsLeavingLevel:
                SetControl(true);
                break;
            case EGameAction.SkipCutscene:
                mLuaModule.SkipText();
                break;
            case EGameAction.Pause:
                mHudManager.SaveControlEnabledAndEnableHud();
                SetGamePaused(true, true, true);
                break;
            case EGameAction.Unpause:
                LeavePause();
                break;
            case EGameAction.ResetLevel when HasFinishedLoadingLevel() && !mIsLeavingLevel:
                if (!LeaveAfterSalaNucli())
                    StartReset(toInitialPosition: false);
                break;
            case EGameAction.ResetLevelFromPause:
                if (LeaveAfterSalaNucli())
                    break;
                mIsResetingLevel = true;
                DoGameAction(EGameAction.ControlDisable);
                mDoingResetFadeOut = true;
                mCurrentResetLevelExtraTime = 0;
                StartResetFadeOut(LogicScreenFade.EFadeMode.FADE_TO_BLACK, ResetFadeTime, Color.Black, "");
                break;
            case EGameAction.ResetLevelToInitialPosition when HasFinishedLoadingLevel():
                StartReset(toInitialPosition: true);
                break;
            case EGameAction.ESC:
                GoBack();
                break;
        }
    }

    public void SetGodMode(bool aGodMode)
    {
        mIsGodModeActive = aGodMode;
        if (mVavove != null)
            mVavove.SetGodModeActive(aGodMode);
    }

    public bool IsGodModeActive() => mIsGodModeActive;

    /// <summary>Tells everybody who waits in a scene that it was skipped.</summary>
    public void SendSkipToSubscribers()
    {
        for (var i = 0; i < mSubscribedToSkip.Count; i++)
            mSubscribedToSkip[i].OnSkip();
    }

    /// <summary>Draws a sign that lies near the edge of the screen inwards.</summary>
    public void MakeHudFloatEffect(HudElement aHudElement)
    {
        var fromCentre = aHudElement.Transform.Position.ToVector2() - mHudManager.GetHudCenter();
        var half = mHudManager.GetHudHalfSize();
        var beyond = Vector2.Max(Vector2.Zero, Vector2.Abs(fromCentre) + mFloatStartDistance - half);
        var inwards = new Vector2(fromCentre.X < 0 ? 1 : -1, fromCentre.Y < 0 ? 1 : -1);
        aHudElement.positionOffset = mHudFloatRadium * inwards * beyond / half;
        aHudElement.RecalculateTransforms();
    }

    /// <summary>After the ship's core there is no way back but to the menu.</summary>
    private bool LeaveAfterSalaNucli()
    {
        if (!mComesFromNivellSalaNucli)
            return false;
        LoadLevel("Menu", LevelMode.REGULAR, LoadLevelFadeOutTimeFromGame);
        return true;
    }

    private void StartReset(bool toInitialPosition)
    {
        mHasToResetLevelToInitialPosition = toInitialPosition;
        StartResetLevel();
    }

    private void SetControl(bool enabled)
    {
        var action = enabled ? EGameAction.ControlEnable : EGameAction.ControlDisable;
        mCanControlMainPlayer = enabled;
        mTimeSinceDisableControl = enabled ? 1 : 0;
        mHudManager.DoGameAction(action);
        if (GetCurrentGameState() == GameState.Playing)
        {
            foreach (var arrow in (ReadOnlySpan<string>)["HudVavoveOutOfScreen", "HudAraneaOutOfScreen"])
            {
                if (!enabled)
                    mHudManager.DeactivateHudElement(arrow);
                else if (!IsHudVavoveOutOfScreenForceHidden())
                    mHudManager.ActivateHudElement(arrow);
            }
        }
        if (!enabled && mCutsceneSign != null)
            mCutsceneSign.UpdateRenderer();
        if (enabled && IsHudVavoveOutOfScreenForceHidden())
            mHudManager.HudTempDisableElement(VavoveController);
    }

    private void LeavePause()
    {
        if (GetCurrentGameState() == GameState.SkipVideo)
            LeaveSkipVideo(aUnpause: false);
        if (mHudVideoPlayer != null && mHudVideoPlayer.mIsInDMA)
        {
            mHudManager.GetHudElement<HudVideoPlayerDMA>("HudVideoPlayerDMA")?.ForceSetSmall();
            mHudVideoPlayer.StopVideo();
        }
        if (mCursor.GetCursorModeActive())
            mHudManager.CancelNeedsMinimumDisplacement();
        mHudManager.SetFocusedElementToNull();
        SetGamePaused(false);
        mHudManager.DeactivateHudElement("HudTextFPSCounter");
        if (ShowFPS)
            mHudManager.ActivateHudElement("HudTextFPSCounter");
        mHudManager.RestoreControlEnabled();
        HidePauseAgain();
        mInputManager.ResetGamepadUsingCursor();
    }

    private void GoBack()
    {
        if (IsDirectoryFilmLarge())
        {
            mHudManager.GetHudElement<HudVideoPlayerDMA>("HudVideoPlayerDMA")?.OnEscAction();
            return;
        }
        switch (GetCurrentGameState())
        {
            case GameState.Playing or GameState.Cutscene:
                if (mHudManager.ExistHudElement("HudPause") && IsNotResetingOrLoadingNextLevel() &&
                    !(IsVideoPlaying() && IsChromaVideo()) && (!mGamePaused || mLuaModule.IsHoldingLevel))
                    DoGameAction(EGameAction.Pause);
                break;
            case GameState.SelectLevel or GameState.SelectProfile or GameState.Options or GameState.OptionsGraphics
                or GameState.OptionsLanguage or GameState.OptionsSound or GameState.OptionsControl:
                mAudioManager.PlayFx(CancelSound);
                UnstackGameState();
                break;
            case GameState.PauseDMA when IsUsingGamepad():
                mAudioManager.PlayFx(CancelSound);
                SetGameState(GameState.PauseLogros);
                break;
            case GameState.PauseDMA or GameState.PauseLogros:
                DoGameAction(EGameAction.Unpause);
                break;
            case GameState.Confirmation:
                mAudioManager.PlayFx(CancelSound);
                // Whoever backs out of that question has not said that his game may be lost.
                if (mIsAskingToQuit)
                    UnstackGameState();
                else
                    CancelGameStateConfirmation();
                break;
            case GameState.SkipVideo:
                mAudioManager.PlayFx(CancelSound);
                LeaveSkipVideo(aUnpause: true);
                break;
        }
    }

    private bool IsDirectoryFilmLarge() => mHudVideoPlayer != null && mHudVideoPlayer is { mIsInDMA: true, mDMAFullscreen: true } &&
        mHudManager.IsHudElementActive("HudVideoPlayerDMA");

    private void LeaveSkipVideo(bool aUnpause)
    {
        HidePauseAgain();
        mHudManager.GetHudElement<HudSkipCutscene>("HudSkipCutscene")?.CancelSkipUntilVideoEnd(aUnpause);
    }

    private void HidePauseAgain()
    {
        if (mPauseWasHiddenWhenPaused && mHudPause != null)
            mHudPause.ForceHidePause();
    }
}
