/*
 * Runs the per-frame work of a level: scripts, pathfinding, the main update and the late update.
 * UpdateManager advances the HUD and the game state module before the level, and keeps UpdateLevel
 * for frames that are not paused. LateUpdateManager then places scrolling, faces and screen
 * overlays. The timed unstack is armed by UnstackGameState with a time and counted down here,
 * paused or not.
 */
using NightShift.Engine;

namespace NightShift.Game;

// What happens each frame of a loaded level. The root controller calls these at fixed places of its frame.
public partial class GameManager
{
    /// <summary>Talking faces on the HUD.</summary>
    public readonly List<HudSpriteFace> mSpriteFacesToUpdate = [];

    private bool mMustUnstack;
    private float mTotalUnstackTime;
    private float mActualUnstackTime;
    public bool mEndParvusMinigame;

    public void UpdateLua()
    {
        if (mHudVideoPlayer != null)
            mHudVideoPlayer.UpdateVideoIsLoaded();
        // Scripts stand still until streaming is in step, and that wait cannot end while the game
        // is paused.
        if (mNeedsToSyncStreaming && !mGamePaused && HasLoadedAllStreamings())
            SetNeedsToSyncStreaming(false);
        if (mNeedsToSyncStreaming)
            return;
        // A pause stops the scripts unless the fade into the game is running. Outside the menu,
        // mIgnorePause or IsHoldingLevel also keeps them going; in the menu neither does.
        if (mGamePaused && !mIsDoingFadeToGame && (IsGamePausedAndInMenu() || (!mLuaModule.mIgnorePause && !mLuaModule.IsHoldingLevel)))
            return;
        if (mIsMenuLevel && GetCurrentGameState() != GameState.MainMenu)
            return;
        mLuaModule.UpdateLua();
    }

    public void PreUpdateManager() { }

    public void UpdatePathfinding()
    {
        if (!mGamePaused && !IsResetLevelCutsceneFrames())
            mPathfindingModule.UpdatePathfinding(Time.Delta);
    }

    public override void UpdateManager()
    {
        // Holds 1 while the player has control; otherwise it climbs by the frame time from its
        // current value and stops at 1.
        mTimeSinceDisableControl = mCanControlMainPlayer ? 1 : MathF.Min(mTimeSinceDisableControl + Time.Delta, 1);
        mHudManager.UpdateManager();
        mGameStateModule.UpdateGameStateModule();
        RaiseResetElevator();
        if (!mGamePaused)
            UpdateCheckpointElevatorAnimation();
        // Frames longer than MaxDeltaTimeForUpdates are not counted, so a stutter cannot use up
        // the countdown.
        if (mCurrentResetLevelCutsceneFrames > 0 && Time.Delta <= MaxDeltaTimeForUpdates)
            mCurrentResetLevelCutsceneFrames--;
        if (!mGamePaused)
            UpdateLevel();
        mStatsModule.Update();
        UpdateTimedUnpause();
        // PlayVideo is tried again each frame until it answers true.
        if (mIsLoadingCutsceneVideo && mHudVideoPlayer != null && mHudVideoPlayer.PlayVideo())
            mIsLoadingCutsceneVideo = false;
        UpdateResetCountdown();
        UpdateDebugMode();
        UpdateTimedUnstack();
        UpdateSaveTrouble();
    }

    public override void LateUpdateManager()
    {
        mHudManager.LateUpdateManager();
        // Lowered after the HUD's late update, so the flag lasts no longer than the frame in which
        // it was raised.
        mEndParvusMinigame = false;
        LateUpdateScrolling();
        for (var i = 0; i < mSpriteFacesToUpdate.Count; i++)
            mSpriteFacesToUpdate[i].UpdateStuff();
        mDebugConsole?.LateUpdateDebugLog();
        mScreenFade.UpdateSizeAndPosition();
        mScreenFlash.UpdateSizeAndPosition();
        mBlackForVideos.UpdateSizeAndPosition();
        mScreenAlarm.UpdateSizeAndPosition();
        if (!mManagerController.IsLogosScene)
            UpdateIsMovingCamera();
    }

    public void UpdateHideHud() => mCursor.UpdateHideHud();

    public override void OnApplicationQuitControl()
    {
        // Quitting may come before the modules exist, hence the null checks; saving comes after
        // both have been told.
        mGameStateModule?.OnApplicationQuitControl();
        mTilemapModule?.OnApplicationQuitControl();
        SaveAtLast();
    }

    public void AddSpriteFaceToUpdate(HudSpriteFace aFace) => mSpriteFacesToUpdate.Add(aFace);

    private void UpdateLevel()
    {
        // The tile dictionaries are refreshed before door changes go out, so whatever a subscriber
        // looks up in them is of this frame.
        LogicFulgidus.UpdateAllFulgidusTileDictionary();
        LogicBestiola.UpdateAllBestiolaTileDictionary();
        LogicFurax.UpdateAllFuraxTileDictionary();
        LogicSoldier.UpdateAllSoldierTileDictionary();
        LogicParvus.UpdateAllBugsTileDictionary();
        UpdateDoorChangesNotification();
        mTileZonesController.Update();
        mVoidController.Update();
        mAlienZoneModule.Update();
        mWaterExpandSynchronizerModule.Update();
        UpdateCheckSphereTilesDictionary();
    }

    private void UpdateTimedUnstack()
    {
        if (!mMustUnstack)
            return;
        mActualUnstackTime += Time.Delta;
        // The time must be exceeded, not just reached: with 0.5 seconds and frames of 0.2, the
        // third call (0.6) unstacks.
        if (mActualUnstackTime <= mTotalUnstackTime)
            return;
        UnstackGameState();
        mMustUnstack = false;
    }
}
