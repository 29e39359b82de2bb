/*
 * Hands the root's turns on to the managers in fixed sequences: frame, fixed step, late frame,
 * pause, reset and end of level. The last loading step calls ResetToInitialLevelState, which
 * itself ends in ResetLevel; from the next frame on the root runs UpdateManagers instead of
 * loading steps. The sequences do not test the manager fields for null, so ObtainManagers must
 * have filled them before one is run.
 */
namespace NightShift.Game;

// The orders in which the managers get their turn. They differ on purpose: sounds, for one, fall silent before the logic
// is put back, but start again after it.
public partial class ManagerController
{
    public void UpdateComponentsListForAllManagers()
    {
        mLogicManager!.UpdateComponentsList();
        mPhysicsManager!.UpdateComponentsList();
        mGraphicsManager!.UpdateComponentsList();
        mAudioManager!.UpdateComponentsList();
    }

    /// <summary>
    /// Ends by calling ResetLevel, so a caller need not do both. The tile map is put back before
    /// the logic, and ResetToInitialLevelStateAfter waits until the other managers have had their
    /// turn.
    /// </summary>
    public void ResetToInitialLevelState()
    {
        mGameManager!.RestoreDactivatedByGameEvents();
        mGameManager.ResetToInitialLevelStateFlags();
        mGameManager.ResetToInitialLevelState();
        mCameraManager!.ResetToInitialLevelState();
        mAudioManager!.ResetToInitialLevelState();
        mGraphicsManager!.ResetToInitialLevelState();
        mInputManager!.ResetToInitialLevelState();
        mPhysicsManager!.ResetToInitialLevelState();
        TilemapModule.GetInstance().ResetToInitialLevelState();
        mLogicManager!.ResetToInitialLevelState();
        mGameManager.ResetToInitialLevelStateAfter();
        UpdateComponentsListForAllManagers();
        ResetLevel();
    }

    /// <summary>
    /// Works in three passes: no manager starts ResetLevel before all seven are through
    /// PreResetLevel, and PostResetLevel finds all of them reset. A step that relies on another
    /// manager's reset therefore belongs in a later pass.
    /// </summary>
    public void ResetLevel()
    {
        mGameManager!.PreResetLevel();
        mCameraManager!.PreResetLevel();
        mPhysicsManager!.PreResetLevel();
        mInputManager!.PreResetLevel();
        mAudioManager!.PreResetLevel();
        mLogicManager!.PreResetLevel();
        mGraphicsManager!.PreResetLevel();

        mGameManager.ResetLevel();
        mCameraManager.ResetLevel();
        mPhysicsManager.ResetLevel();
        mInputManager.ResetLevel();
        mLogicManager.ResetLevel();
        mAudioManager.ResetLevel();
        mGraphicsManager.ResetLevel();

        // Sits between the passes so that the logic is enabled after the last ResetLevel and
        // before the first PostResetLevel.
        mLogicManager.EnableAndSetInitialLogicState();

        mGameManager.PostResetLevel();
        mCameraManager.PostResetLevel();
        mPhysicsManager.PostResetLevel();
        mInputManager.PostResetLevel();
        mLogicManager.PostResetLevel();
        mAudioManager.PostResetLevel();
        mGraphicsManager.PostResetLevel();

        mGameManager.ReloadState();
        if (!IsLogosScene)
            mGameManager.DisableAllDMA();
        UpdateComponentsListForAllManagers();
        mGameManager.ResetFadeToGame();
        mGameManager.SetDefaultAraneaUtils();
        mGameManager.ExecuteResetLevelCutscene();
    }

    /// <summary>
    /// The game manager comes first and, through LateEndLevel, also last, when the other six have
    /// ended the level.
    /// </summary>
    public void OnEndLevel()
    {
        mGameManager!.OnEndLevel();
        mCameraManager!.OnEndLevel();
        mPhysicsManager!.OnEndLevel();
        mInputManager!.OnEndLevel();
        mLogicManager!.OnEndLevel();
        mAudioManager!.OnEndLevel();
        mGraphicsManager!.OnEndLevel();
        mGameManager.LateEndLevel();
    }

    /// <summary>Stops the logic and graphics of exactly that layer; some layers take managers along.</summary>
    public void Pause(BasicComponent.ELayer aLayer)
    {
        if (aLayer == BasicComponent.ELayer.GAME)
            mGameManager!.Pause();
        mLogicManager!.PauseLayer(aLayer);
        mGraphicsManager!.PauseLayer(aLayer);
        // Pausing GAME does not call the audio manager's Pause; that takes a separate call with
        // AUDIO. Layers other than these two reach just logic and graphics.
        if (aLayer == BasicComponent.ELayer.GAME)
        {
            mPhysicsManager!.Pause();
            mCameraManager!.Pause();
            mInputManager!.Pause();
        }
        if (aLayer == BasicComponent.ELayer.AUDIO)
            mAudioManager!.Pause();
    }

    /// <summary>
    /// Repeats the conditions and the order of Pause, not its reverse. A manager added to one has
    /// to be added to the other, or it stays paused.
    /// </summary>
    public void Unpause(BasicComponent.ELayer aLayer)
    {
        if (aLayer == BasicComponent.ELayer.GAME)
            mGameManager!.Unpause();
        mLogicManager!.UnpauseLayer(aLayer);
        mGraphicsManager!.UnpauseLayer(aLayer);
        if (aLayer == BasicComponent.ELayer.GAME)
        {
            mPhysicsManager!.Unpause();
            mCameraManager!.Unpause();
            mInputManager!.Unpause();
        }
        if (aLayer == BasicComponent.ELayer.AUDIO)
            mAudioManager!.Unpause();
    }

    protected override void OnFixedStep()
    {
        // Fixed steps may fall between loading steps, when manager fields can still be null.
        if (!IsLevelLoaded())
            return;
        mInputManager!.FixedUpdateManager();
        mGameManager!.FixedUpdateManager();
        mLogicManager!.FixedUpdateManager();
        mPhysicsManager!.FixedUpdateManager();
        mGraphicsManager!.FixedUpdateManager();
        mAudioManager!.FixedUpdateManager();
        mPerformanceProfiler!.FixedUpdateManager();
        mCameraManager!.FixedUpdateManager();
    }

    private void UpdateManagers()
    {
        // Has to come before the check below: while priority songs are missing the rest of the
        // frame is dropped, and this call is what still runs for them. The fixed step and the late
        // frame do not wait for the songs.
        mAudioManager!.UpdateLoadingList();
        if (!mAudioManager.AllPrioritySongsAreLoaded(1))
            return;
        if (!IsLogosScene)
            mGameManager!.UpdateLua();
        mGameManager!.PreUpdateManager();
        mInputManager!.UpdateManager();
        UpdateComponentsListForAllManagers();
        mGameManager.UpdatePathfinding();
        mGameManager.UpdateManager();
        mLogicManager!.UpdateManager();
        mPhysicsManager!.UpdateManager();
        mGraphicsManager!.UpdateManager();
        // A start-up scene gets no sound update unless it is also the language scene: IsLogosScene
        // alone skips it, both flags together run it.
        if (!IsLogosScene || IsInitLanguage)
            mAudioManager.UpdateManager();
        mPerformanceProfiler!.UpdateManager();
        mCameraManager!.UpdateManager();
    }

    /// <summary>
    /// The camera goes first here, though it is last in UpdateManagers and in the fixed step.
    /// </summary>
    private void LateUpdateManagers()
    {
        mCameraManager!.LateUpdateManager();
        mInputManager!.LateUpdateManager();
        mGameManager!.LateUpdateManager();
        mLogicManager!.LateUpdateManager();
        mPhysicsManager!.LateUpdateManager();
        mGraphicsManager!.LateUpdateManager();
        mAudioManager!.LateUpdateManager();
        mPerformanceProfiler!.LateUpdateManager();
        mGameManager.UpdateHideHud();
    }
}
