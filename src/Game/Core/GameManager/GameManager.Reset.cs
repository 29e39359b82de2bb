using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A reset: wait after the death, fade out, put everything back within one frame, fade in.
public partial class GameManager
{
    /// <summary>How the next reset looks.</summary>
    public enum ResetMode { FadeBlack, Babas, Interferences }

    private const float ResetFadeTime = 0.5f;
    private const float ResetVideoFadeTime = 1;

    public bool mIsResetingLevel;
    public bool mIsLoadingLevel;
    public bool mIsDoingFadeToGame;

    /// <summary>Set when a script fails.</summary>
    public bool mError;

    /// <summary>Every switch, wheel and button of the level.</summary>
    private readonly List<LogicConnectable> mLConnectables = [];

    public bool mDoingResetFadeOut;
    public bool mHasToResetLevelToInitialPosition;
    public float mResetLevelExtraTime;
    private float mCurrentResetLevelExtraTime;
    public bool mResetLevelBlocked;
    private ResetMode mResetMode;
    public int mCurrentResetLevelCutsceneFrames;
    public bool mLevelModeHasntBugs;
    private HudCutsceneSign? mCutsceneSign;

    public void StartResetLevel()
    {
        mIsResetingLevel = true;
        DoGameAction(EGameAction.ControlDisable);
        mCurrentResetLevelExtraTime = mResetLevelExtraTime;
    }

    /// <summary>Seconds that this one reset waits before its fade.</summary>
    public void SetResetLevelExtraTime(float aExtraTime) => mResetLevelExtraTime = aExtraTime;

    public void SetNextResetIsBabas() => mResetMode = ResetMode.Babas;

    public void SetNextResetIsInterferences() => mResetMode = ResetMode.Interferences;

    public void BlockResetLevel() => mResetLevelBlocked = true;

    public void UnblockResetLevel() => mResetLevelBlocked = false;

    public bool IsResetLevelBlocked() => mResetLevelBlocked;

    /// <summary>The death did not count after all.</summary>
    public void UnDie()
    {
        mResetLevelBlocked = mIsResetingLevel = false;
        mResetMode = ResetMode.FadeBlack;
        if (mVavove != null)
            mVavove.UnDie();
        if (!mLuaModule.IsHoldingControl())
            DoGameAction(EGameAction.ControlEnable);
    }

    public bool IsResetingLevel() => mIsResetingLevel;

    public bool IsLoadingLevel() => mIsLoadingLevel;

    public bool IsDoingFadeToGame() => mIsDoingFadeToGame;

    public bool IsDoingResetFadeOut() => mDoingResetFadeOut;

    public bool IsDoingResetLevelToInitialPosition() => mHasToResetLevelToInitialPosition;

    /// <summary>In the first frames after a reset; effects and sounds hold back.</summary>
    public bool IsResetLevelCutsceneFrames() => mCurrentResetLevelCutsceneFrames > 0;

    public bool HasFinishedLoadingLevel() => !mIsLoadingLevel && !mIsResetingLevel;

    public bool IsNotResetingOrLoadingNextLevel() => HasFinishedLoadingLevel() && !mIsDoingFadeToGame;

    public bool IsDoingVideoScreenFade() => !IsNotResetingOrLoadingNextLevel() &&
        mScreenFade.mFadeMode is LogicScreenFade.EFadeMode.VIDEO_FADE_TO_BLACK or LogicScreenFade.EFadeMode.VIDEO_FADE_TO_GAME;

    public bool IsDoingVideoFadeToGame() =>
        !IsNotResetingOrLoadingNextLevel() && mScreenFade.mFadeMode == LogicScreenFade.EFadeMode.VIDEO_FADE_TO_GAME;

    public bool HasError() => mError;

    public bool SetNoError() => mError = false;

    /// <summary>All is dark: now everything goes back to its place.</summary>
    public void OnFinishedResetLevelFadeToBlack()
    {
        SetGameState(GameState.Reset);
        mDMAController.DeactivateDMA();
        mManagerController.UpdateComponentsListForAllManagers();
        if (mHasToResetLevelToInitialPosition)
        {
            mManagerController.ResetToInitialLevelState();
            return;
        }
        // Also when a restart by the player came before that of a death.
        mResetMode = ResetMode.FadeBlack;
        mManagerController.ResetLevel();
    }

    public void RestoreDactivatedByGameEvents()
    {
        foreach (var changer in mTileTypeChangers)
            changer.DoTileChanges();
        mHasTodoResetElevatorAnimationAfterWait = false;
        mDataSaveManager.ClearAllGameData();
        foreach (var logic in mDeactivatedByGameEvents)
            logic.EnableEvenIfGameEvents();
        ForgetDeactivatedByGameEvents();
        mManagerController.UpdateComponentsListForAllManagers();
    }

    public override void ResetToInitialLevelState()
    {
        mCutSceneToExecuteWhenResetLevel = "";
        if (mVavove != null)
            mVavove.SetInitialPosition(mRealVavoveInitialPosition.ToVector2());
        mError = false;
        ClearDoorSubscriptions();
        SetupObjectsThatOccupyTiles();
        LogicConnectable.RecalculateAllConnectables();
        mHudManager.ResetToInitialLevelState();
        EmptyLevelTables(When.FreshStart);
        levelToLoad = "";
        mKillCount.Clear();
        mLogrosModule.ResetToInitialLevelState();
        mHasTodoResetElevatorAnimation = mDoingResetElevatorAnimation = false;
        LogicTerminal.mHasActivatedTerminalWithItsHudThisLevel = false;
        LogicTerminal.mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel = false;
        if (!mError && !mManagerController.IsLogosScene)
            mDMAController.ResetToInitialLevelState();
    }

    public void ResetToInitialLevelStateAfter()
    {
        mTileZonesController.SetupDoorTilesResetToInitialLevelState();
        mVoidController.ResetToInitialLevelState();
        mTileZonesController.CalculateLevelTileZones();
        mLuaModule.ResetLevelToInitialState();
        SetGamePaused(false);
        mCutSceneToExecuteWhenResetLevel = "";
        if (mResetElevator != null)
            mResetElevator.Disable();
        DestroyPendingGameObjects();
        mLevelModeHasntBugs = World.FindFirst<LogicParvus>() is null;
        InitVermisManualCircuits();
        mLConnectables.Clear();
        mLConnectables.AddRange(World.FindAll<LogicSwitch>());
        mLConnectables.AddRange(World.FindAll<LogicWheel>());
        mLConnectables.AddRange(World.FindAll<LogicPressButton>());
    }

    public void InitVermisManualCircuits()
    {
        ClearVermisCircuits();
        if (World.FindFirst<LogicVermis>(includeInactive: true) is null)
            return;
        foreach (var circuit in LogicManager.GetInstance().FindAllInLevel<LogicCircuitVermisManual>())
            circuit.AddToLevelCircuits();
        CircuitVermis.PreCalculateAllLevelBasicCircuitsCruillasAndTunnels();
        CircuitVermis.SortCircuits();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mHasDoneCenterCursorFirstTime = mHasDoneRemoveJoyCons = true;
        mTimeSinceDisableControl = 1;
        StayInWonLevel();
        mPausedSongBeforePause = false;
        CollectGarbage();
        App.VSync = true;
        mTimeScrollingUp = mTimeScrollingDown = 0;
        mHasScrolledUpThisFrame = mHasScrolledDownThisFrame = false;
        mIsPuzzleActive = mPlayFxWhenStopScrolling = mWasDoingPuzzle = false;
        mHeldByTriggers = null;
        LogicBabas.sCutNextBabas = false;
        HasExplodedSomething = false;
        mLuaModule.EndScreenBlack();
        mNeedsToSyncStreaming = mRotationSwitchSilenced = mIsLoadingCutsceneVideo = false;
        ResetLevelStaticStuff();
        mDontStartPauseStateOnPause = false;
        DeactivatePersistentAssets();
        mHudManager.PreResetLevel();
        mPathfindingModule.PreResetLevel();
        mLuaModule.PreResetLevel();
        mVoidController.PreResetLevel();
        mTilemapModule.PreResetLevel();
        mCurrentResetLevelCutsceneFrames = mFramesToWaitForResetCutscene;
        DoGameAction(EGameAction.ControlEnable);
    }

    public override void ResetLevel()
    {
        mHasToPauseAndUpdateCameraWhenUnpaused = mDoingChangeLevelFadeOut = false;
        DeactivatePersistentAssets();
        SetGamePaused(false);
        mResetLevelBlocked = false;
        mResetLevelExtraTime = defaultDieResetLevelExtraTime;
        mHudManager.ResetLevel();
        DoGameAction(EGameAction.ControlEnable);
        if (!IsDoingVideoScreenFade())
            StopVideo();
        mGameStateModule.ResetLevel();
        mLogrosModule.ResetLevel();
        UpdateLogros();
        mStatsModule.ResetLevel();
        if (mVavove != null)
            mCameraManager.CameraSetPosition(mVavove);
        else if (mIsMenuLevel)
            mCameraManager.CameraSetPositionVector(Vector3.Zero, true);
        FindActiveHudElement(ref mHudPause, "HudPause");
        FindActiveHudElement(ref mHudVavoveOutOfScreen, "HudVavoveOutOfScreen");
        FindActiveHudElement(ref mHudAraneaOutOfScreen, "HudAraneaOutOfScreen");
    }

    public override void PostResetLevel()
    {
        if (IsDebugging)
            ActivateDebugMode();
        mComesFromChangeLevel = false;
        mAlienZoneModule.PostResetLevel();
        mWaterExpandSynchronizerModule.PostResetLevel();
        mHudManager.PostResetLevel();
        mCutsceneSign = World.FindFirst<HudCutsceneSign>();
        if (mLevelModeHasntBugs)
            HideSwarmHud();
        if (!mManagerController.IsLogosScene)
            mLuaModule.PostResetLevel();
        RemoveShowCaseLevelSelector();
        HideInfraredPicture();
        if (ShowFPS)
            mHudManager.ActivateHudElement("HudTextFPSCounter");
    }

    public void DeactivatePersistentAssets()
    {
        DeactivateGameObject(mScreenFlash);
        DeactivateGameObject(mScreenAlarm);
        DeactivateGameObject(mBlackForVideos);
    }

    public void ReloadState()
    {
        mGameStateModule.ReloadState();
        mLogrosModule.OnReloadState();
    }

    /// <summary>Brings the picture back, in the way it went.</summary>
    public void ResetFadeToGame()
    {
        mCameraManager.LateUpdateManager();
        mDoingResetFadeOut = false;
        mIsDoingFadeToGame = mIsResetingLevel = true;
        if (mHasToResetLevelToInitialPosition)
            StartFadeToGame(LogicScreenFade.EFadeMode.FADE_TO_GAME, ResetFadeTime, Color.White, "");
        else if (mScreenFade.mFadeMode is LogicScreenFade.EFadeMode.VIDEO_FADE_TO_BLACK or LogicScreenFade.EFadeMode.VIDEO_FADE_TO_GAME)
            StartFadeToGame(LogicScreenFade.EFadeMode.VIDEO_FADE_TO_GAME, ResetVideoFadeTime, Color.Black, mScreenFade.mVideoName);
        else
            StartFadeToGame(LogicScreenFade.EFadeMode.FADE_TO_GAME, ResetFadeTime, Color.Black, "");
    }

    /// <summary>The first picture of a scene comes out of the black.</summary>
    public void SetScreenFadeoToBlack() =>
        StartFadeToGame(LogicScreenFade.EFadeMode.FADE_TO_GAME, ResetFadeTime, Color.Black, "");

    public void HasFinishedResetLevel() =>
        mIsLoadingLevel = mIsResetingLevel = mIsDoingFadeToGame = mHasToResetLevelToInitialPosition = false;

    public void ExecuteResetLevelCutscene()
    {
        if (mCutSceneToExecuteWhenResetLevel.Length > 0)
        {
            mLuaModule.StartExecutingLua(mCutSceneToExecuteWhenResetLevel, null);
            mLuaModule.NextUpdateIsForced();
        }
        StartCheckpointElevatorAnimation();
    }

    private void UpdateResetCountdown()
    {
        if (!mIsResetingLevel || mDoingResetFadeOut || mIsDoingFadeToGame || mResetLevelBlocked)
            return;
        if (mCurrentResetLevelExtraTime > 0)
        {
            mCurrentResetLevelExtraTime -= Time.Delta;
            return;
        }
        mDoingResetFadeOut = true;
        mCurrentResetLevelExtraTime = 0;
        if (mHasToResetLevelToInitialPosition)
        {
            StartResetFadeOut(LogicScreenFade.EFadeMode.FADE_TO_BLACK, ResetFadeTime, Color.White, "");
            return;
        }
        if (mResetMode == ResetMode.FadeBlack)
            StartResetFadeOut(LogicScreenFade.EFadeMode.FADE_TO_BLACK, ResetFadeTime, Color.Black, "");
        else
        {
            StartResetFadeOut(
                LogicScreenFade.EFadeMode.VIDEO_FADE_TO_BLACK, ResetVideoFadeTime, Color.Black,
                mResetMode == ResetMode.Babas ? "BabasReset" : "InterferenceReset");
        }
    }

    private void StartResetFadeOut(LogicScreenFade.EFadeMode mode, float duration, Color color, string video) =>
        StartOwnScreenFade(mode, duration, OnFinishedResetLevelFadeToBlack, null, color, video);

    private void StartFadeToGame(LogicScreenFade.EFadeMode mode, float duration, Color color, string video) =>
        StartOwnScreenFade(mode, duration, null, HasFinishedResetLevel, color, video);

    private void FindActiveHudElement<T>(ref T? field, string name) where T : HudElement
    {
        if (field == null && mHudManager.IsHudElementActive(name))
            field = mHudManager.GetHudElement<T>(name);
    }

    public void HideSwarmHud()
    {
        foreach (var bug in LogicParvus.sHudParvus)
            Hide(bug);
        foreach (var bug in LogicParvus.sHudParvusWhenDie)
            Hide(bug);
        if (LogicParvus.sHudParvusPantallaRota is { } broken)
            Hide(broken);

        void Hide(HudElement element)
        {
            mHudManager.DeactivateHudElement(element);
            element.Disable();
        }
    }

    private void HideInfraredPicture()
    {
        if (mHudManager.GetHudElement("HudInfrared")?.GetComponentInChildren<MeshRenderer>(includeInactive: true) is { } picture)
            picture.Enabled = false;
    }
}
