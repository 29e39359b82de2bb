/*
 * Winds scripts down, one at a time or all together. End works on whatever
 * mCurrentCutsceneExecuting points to, so code that ends another script sets that field first, as
 * EndAllExecutingCutscenes does. A level reset takes a different path: PreResetLevel drops the
 * running scripts without calling End and clears shared state itself, and PostResetLevel then
 * tidies the HUD. OnEndLevel ends the scripts through End and afterwards lets go of codes,
 * resources and faces.
 */
using NightShift.Engine;

namespace NightShift.Game;

// What a script gives back when it ends, and what becomes of the scripts when the level is reset or left.
public partial class LuaModule
{
    private LogicFire? mLogicFire;

    /// <summary>Ends this script. All that it took from the player and the game comes back.</summary>
    public void End()
    {
        if (mCurrentCutsceneExecuting is not { } cutscene)
            return;
        if (mGameManager.IsDebugging)
            Log.Info($"[ LUA MODULE ] : End() - {cutscene.mName}");
        CheckHasToEndFollowCamera();
        ControlEnable();
        RemoveSkipButton();
        // Dialog, video, voice and blocked path each have a field that names the script using
        // them. Comparing with it keeps a script that ends from shutting the dialog of another one
        // that still talks.
        if (cutscene == mCutsceneUsingDialog)
        {
            DeactivateDialog();
            SetDelaysTo0();
            mCutsceneUsingDialog = null;
        }
        if (cutscene == mCutscenePlayingVideo && !mGameManager.IsDoingVideoScreenFade())
            mGameManager.StopVideo();
        DeactivateBackgroundImage();
        if (cutscene == mCutscenePlayingVoice)
            mAudioManager.StopVoice();
        mHudManager.EnableCantControlSign();
        HudEndTempDisableAll();
        // RunLine stops at this flag and UpdateLua then takes the script out of mCutscenes; End
        // itself leaves that list alone.
        mEndedCutscene = true;
        if (cutscene == mCutsceneBlockingVavovePath)
            UnBlockVavovePath();
    }

    public void EndAllExecutingCutscenes()
    {
        // Scripts still waiting to start have run no line, so they are dropped without End.
        // EndQueued comes before the loop because it also removes its scripts from mCutscenes,
        // which keeps them from being ended twice.
        mCutscenesToAdd.Clear();
        EndQueued();
        for (var i = 0; i < mCutscenes.Count; i++)
        {
            mCurrentCutsceneExecuting = mCutscenes[i];
            End();
        }
        mCutscenes.Clear();
        mCutscenesToRemove.Clear();
    }

    /// <summary>He has got out. What runs may still give him what he has earned, but stops him no more to tell him something.</summary>
    public void EndTalksOfLevel()
    {
        foreach (var cutscene in mCutscenes)
        {
            cutscene.mIsTooLateToTalk = true;
            // StopAfterFrame only fills mCutscenesToRemove, so mCutscenes does not change under
            // this foreach.
            if (cutscene.mDisableControlCount > 0)
                StopAfterFrame(cutscene);
        }
    }

    /// <summary>The level begins afresh.</summary>
    public void ResetLevelToInitialState()
    {
        EndAllExecutingCutscenes();
        mLogicFire = World.FindFirst<LogicFire>();
    }

    /// <summary>The reset itself puts back what scripts held, so they just vanish.</summary>
    public void PreResetLevel()
    {
        mIgnoreStopVideo = mPlayedCurrentFrameVoice = mIgnoreSkipUntilVideoEnd = mChapterTitleActive = mForceHideVavoveOutOfScreen = false;
        mSkipButtonHiddenEvenIfTouched = mIgnorePlayVoice = mIgnorePause = mHasToSetVoiceTime = mHasSetReturnToNormalViewInstruction = false;
        mCurrentCara = "";
        if (mSkipUntilVideoEnd)
        {
            mSkipUntilVideoEnd = false;
            mHudManager.DeactivateHudElement(ConfirmationBackground);
        }
        mTimeSinceLastSkiptimeSinceFrameStart = 0;
        if (!mGameManager.IsDoingVideoScreenFade())
            mGameManager.StopVideo();
        mCutscenes.Clear();
        // No End runs here, so the owners must be forgotten by hand, or a field would go on naming
        // a script that no longer runs.
        mCutscenePlayingVoice = mCutsceneUsingDialog = mCutscenePlayingVideo = mCutsceneBlockingVavovePath = mCutsceneHoldingLevel = null;
        mTotalCutscenesUsingSkipButton = 0;
        mHudPause = Find<HudPause>("HudPause");
    }

    public void PostResetLevel()
    {
        HideHudElementsOfScripts();
        if (mCountdownWasAdded && mHudCountdown != null)
            mHudManager.AddHudElement(mHudCountdown);
        foreach (var credits in HudCutsceneCreditsText.sHudCutsceneCredits)
        {
            mHudManager.DeactivateHudElement(credits);
            credits.Disable();
        }
        mLastCreditText = null;
        EndIgnoreCutsceneMusicFade();
    }

    public void OnEndLevel()
    {
        EndAllExecutingCutscenes();
        mHudCutsceneDialogsText = null;
        mHudCutsceneDialogsPicture = null;
        mLuaCodes.Clear();
        ForgetResources();
        // A null value marks a face that GetFace could not find. The others were added to the HUD
        // there and have to leave it before the dictionary forgets them.
        foreach (var face in mHudSpriteFaceResources.Values)
        {
            if (face != null)
                mHudManager.RemoveHudElement(face);
        }
        mHudSpriteFaceResources.Clear();
    }

    /// <summary>Plays the level again in its other mode.</summary>
    public void RestartLevelAndChangeFlags()
    {
        if (!VavoveOrFireAreDeadOrIsResetingLevel())
            mGameManager.RestartLevelAndChangeFlags();
        mIsResetingLevelAndChanginFlags = true;
    }

    public bool IsResetingLevelAndChangingFlags() => mIsResetingLevelAndChanginFlags;

    public bool VavoveOrFireAreDeadOrIsResetingLevel()
    {
        if (mLogicFire == null)
            mLogicFire = World.FindFirst<LogicFire>();
        // A dead LogicFire counts only while it is enabled; a dead mVavove counts regardless.
        return !mGameManager.IsNotResetingOrLoadingNextLevel() ||
            (mLogicFire != null && mLogicFire.IsDead() && mLogicFire.IsEnabled()) ||
            (mGameManager.mVavove != null && mGameManager.mVavove.IsDead());
    }
}
