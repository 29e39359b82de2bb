/*
 * Stops and resumes the game by pausing layers of mManagerController, in a form chosen by the two
 * flags of SetGamePaused. That method sends a real change to StartPause or EndPause, and itself
 * handles a menu that opens over a camera-only pause. The earlier pause is then remembered in a
 * flag, and the one-argument SetGamePaused brings it back when the menu closes. A timed pause is
 * counted down by UpdateTimedUnpause, which needs a call per frame.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Three ways to pause: only the game, while the camera goes on; the game and all around it; the same with the pause menu.
public partial class GameManager
{
    private const float SecondsOfTimedPause = 2;

    public bool mGamePaused;

    /// <summary>
    /// True for a paused layer. It is read by key without a check, so a layer must have an entry
    /// before it is asked about or changed, or the lookup throws.
    /// </summary>
    private readonly Dictionary<BasicComponent.ELayer, bool> mLayersState = [];

    /// <summary>Only the game is paused, without the menu.</summary>
    public bool mUpdateCameraWhenPaused;

    /// <summary>The menu came over such a pause, which returns when the menu closes.</summary>
    private bool mHasToPauseAndUpdateCameraWhenUnpaused;

    /// <summary>A film of that pause stands still behind the menu, and goes on with it.</summary>
    private bool mHasToPlayFilmOfPause;
    private float mTimeToUnpauseWithoutMenu;
    private bool mPauseWasHiddenWhenPaused;
    private bool mPauseHidden;
    private bool mPausedSongBeforePause;
    public bool mDontStartPauseStateOnPause;
    private bool mHasDoneAPlayingGameState;

    public bool IsGamePaused() => mGamePaused;

    public bool IsGamePausedAndInMenu() => mGamePaused && !mUpdateCameraWhenPaused;

    public bool HasToUpdateCameraWhenPaused() => mUpdateCameraWhenPaused;

    /// <summary>
    /// Sets only the flag and the tilemap; layers, menu and video are handled by SetGamePaused.
    /// </summary>
    public override void Pause()
    {
        mGamePaused = true;
        mTilemapModule.Pause();
    }

    public override void Unpause()
    {
        mGamePaused = false;
        mTilemapModule.Unpause();
    }

    public void SetGamePaused(bool aPaused)
    {
        SetGamePaused(aPaused, true, true);
        if (aPaused || !mHasToPauseAndUpdateCameraWhenUnpaused)
            return;
        mHasToPauseAndUpdateCameraWhenUnpaused = false;
        // The menu's pause has just been ended in full, so the camera-only pause is started
        // afresh. It comes back without a timer and lasts until someone ends it.
        SetGamePaused(true, false, false);
        mTimeToUnpauseWithoutMenu = 0;
        if (mHasToPlayFilmOfPause)
            UnPauseVideo();
    }

    public void SetGamePaused(bool aPaused, bool aActivatePauseMenuHudElements, bool aIsHardPause)
    {
        if (aPaused == mGamePaused)
        {
            // Asking for the state that already holds does nothing, with one exception: the menu
            // is wanted while the camera-only pause is on. That pause is then turned into a menu
            // pause without ending in between.
            if (!aPaused || !aActivatePauseMenuHudElements || !mUpdateCameraWhenPaused)
                return;
            mUpdateCameraWhenPaused = false;
            mHasToPauseAndUpdateCameraWhenUnpaused = true;
            // Counts only a video that has a name and is not marked as playing before the pause.
            mHasToPlayFilmOfPause = mHudVideoPlayer != null && mHudVideoPlayer.mVideoName.Length > 0 && !mHudVideoPlayer.mWasPlayingBeforePause;
            if (mHasToPlayFilmOfPause)
                PauseVideo();
            StartPauseState(HasNewsForCatalogue(), true);
        }
        else if (aPaused)
            StartPause(aActivatePauseMenuHudElements, aIsHardPause);
        else
            EndPause(aActivatePauseMenuHudElements || aIsHardPause);
    }

    /// <summary>Stops the game but not the camera, for a short while if wanted.</summary>
    public void PauseWithoutMenu(bool aSetTimeToUnpause) => PauseWithoutMenu(aSetTimeToUnpause, aIsHardPause: false);

    public void PauseWithoutMenuHard(bool aSetTimeToUnpause) => PauseWithoutMenu(aSetTimeToUnpause, aIsHardPause: true);

    /// <summary>A menu that has come over the pause stays; the level then goes on when that closes.</summary>
    public void UnPauseWithoutMenu()
    {
        // Clearing the flag is enough here: the menu keeps the game paused, and closing it no
        // longer brings the earlier pause back.
        if (mHasToPauseAndUpdateCameraWhenUnpaused)
            mHasToPauseAndUpdateCameraWhenUnpaused = false;
        else
            SetGamePaused(false, false, false);
    }

    public void CancelPauseWithoutMenu()
    {
        // Ends only a pause that is still counting down. One without a timer has 0 here and stays.
        if (mTimeToUnpauseWithoutMenu > 0)
            UnPauseWithoutMenu();
        mTimeToUnpauseWithoutMenu = 0;
    }

    public void SetDontStartPauseStateOnPause(bool aDontStartPauseStateOnPause) =>
        mDontStartPauseStateOnPause = aDontStartPauseStateOnPause;

    /// <summary>True when the layer was running until now.</summary>
    public bool PauseLayer(BasicComponent.ELayer aLayer) => SetLayerPaused(aLayer, true);

    public bool UnpauseLayer(BasicComponent.ELayer aLayer) => SetLayerPaused(aLayer, false);

    public bool IsLayerPaused(BasicComponent.ELayer aLayer) => mLayersState[aLayer];

    /// <summary>Remembers the pause button while help screens are up.</summary>
    public void SavePlayingState() => mPauseHidden = mHudPause != null && mHudPause.isHidden;

    public void RestorePlayingState()
    {
        // Can only hide the button again; a button that was visible when saved is left as it is
        // now.
        if (mPauseHidden && mHudPause != null)
            mHudPause.HidePause();
    }

    private bool SetLayerPaused(BasicComponent.ELayer layer, bool paused)
    {
        if (mLayersState[layer] == paused)
            return false;
        mLayersState[layer] = paused;
        return true;
    }

    /// <summary>
    /// The test for mHudPause comes first because ShowNewsInCatalogue uses it without a check
    /// whenever this is true.
    /// </summary>
    private bool HasNewsForCatalogue() => mHudPause != null && HasJustUpdatedDMAElements();

    private void PauseWithoutMenu(bool aSetTimeToUnpause, bool aIsHardPause)
    {
        SetGamePaused(true, false, aIsHardPause);
        // Must follow SetGamePaused, since a hard pause goes through StartPauseState, which sets
        // the timer to 0.
        mTimeToUnpauseWithoutMenu = aSetTimeToUnpause ? SecondsOfTimedPause : 0;
    }

    private void StartPause(bool withMenu, bool isHard)
    {
        mGamePaused = true;
        if (mHudVideoPlayer != null)
            mHudVideoPlayer.PauseVideo();
        // The camera goes on only when there is neither a menu nor a hard pause.
        mUpdateCameraWhenPaused = !withMenu && !isHard;
        mManagerController.Pause(BasicComponent.ELayer.GAME);
        if (withMenu || isHard)
            StartPauseState(HasNewsForCatalogue(), withMenu);
    }

    private void EndPause(bool all)
    {
        mGamePaused = false;
        RemoveShowCaseLevelSelector();
        if (mPausedSongBeforePause)
            mAudioManager.ContinueSong();
        mManagerController.Unpause(BasicComponent.ELayer.GAME);
        mManagerController.Unpause(BasicComponent.ELayer.GAME_AND_CUTSCENES);
        if (all)
        {
            // The camera-only pause leaves the HUD and audio layers running, so they are resumed
            // only for a menu or hard pause.
            mManagerController.Unpause(BasicComponent.ELayer.HUD);
            mManagerController.Unpause(BasicComponent.ELayer.AUDIO);
            if (mManagerController.startingGameState == GameState.Playing && !mDontStartPauseStateOnPause)
                SetGameStatePlaying();
        }
        mUpdateCameraWhenPaused = false;
        if (mHudVideoPlayer != null)
            mHudVideoPlayer.UnPauseVideo();
    }

    private void StartPauseState(bool aUnlockingDMASuffNow, bool aStartPauseState)
    {
        if (IsVideoPlaying() && mCurrentLevelName == "NivellAigua7Simple")
        {
            mAudioManager.PauseSong();
            mPausedSongBeforePause = true;
        }
        // A countdown must not run out behind the menu and end the pause there.
        mTimeToUnpauseWithoutMenu = 0;
        mInputManager.ResetGamepadUsingCursor();
        mManagerController.Pause(BasicComponent.ELayer.HUD);
        mManagerController.Pause(BasicComponent.ELayer.GAME_AND_CUTSCENES);
        mManagerController.Pause(BasicComponent.ELayer.AUDIO);
        mPauseWasHiddenWhenPaused = mHudPause != null && mHudPause.isHidden;
        // A hard pause without menu ends here: the layers are stopped, but game state and focus
        // stay untouched.
        if (!aStartPauseState)
            return;
        if (!mDontStartPauseStateOnPause)
        {
            if (aUnlockingDMASuffNow)
                ShowNewsInCatalogue();
            SetGameState(aUnlockingDMASuffNow ? GameState.PauseDMA : GameState.PauseLogros);
        }
        mHudManager.SetFocusDependingOnSwitchMode();
    }

    private void ShowNewsInCatalogue()
    {
        if (mHudPause!.mLastUnlockedIsExtraPages)
            mDMAController.ForceHintToShowIsExtraPages();
        else
            mDMAController.EndForceHintToShowIsExtraPages();
        // The flag is used up here, so further pauses leave mLastUnlocked alone until it is set
        // again.
        if (!mHasDoneAPlayingGameState)
            return;
        mHasDoneAPlayingGameState = false;
        mDMAController.mLastUnlocked = mLastDMAUnlock;
    }

    private void UpdateTimedUnpause()
    {
        if (mTimeToUnpauseWithoutMenu <= 0)
            return;
        // With steps of 0.5 s, a pause of 2 s goes to 1.5, 1, 0.5 and 0, and ends on the fourth
        // call.
        mTimeToUnpauseWithoutMenu -= Time.Delta;
        if (mTimeToUnpauseWithoutMenu > 0)
            return;
        mTimeToUnpauseWithoutMenu = 0;
        UnPauseWithoutMenu();
    }
}
