using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What scripts take from the player and the game, counted for each script, and what they show on the whole screen.
public partial class LuaModule
{
    private const float CountdownOfStart = 1200;
    private const float CountdownAfterSalaNucli = 360;
    private const string VavoveArrow = "HudVavoveOutOfScreen";
    private const string AraneaArrow = "HudAraneaOutOfScreen";

    /// <summary>The arrow to the intern is hidden, and the camera leaves the intern alone.</summary>
    public bool mForceHideVavoveOutOfScreen;

    /// <summary>Scripts go on while the game is paused, but not behind a menu.</summary>
    public bool mIgnorePause;

    /// <summary>What scripts have added to the screen.</summary>
    private readonly HashSet<string> mHudElementsOfScripts = [];

    private HudCountdown? mHudCountdown;
    private bool mCountdownWasAdded;
    private float mSavedCountDown;
    private Cutscene? mCutsceneBlockingVavovePath;

    public void SetCountdown(float aTime)
    {
        if (!mHudManager.IsHudElementActive("HudCountdown"))
            DoShowAnimationIfNotAdded("HudCountdown");
        mCountdownWasAdded = true;
        mHudCountdown?.SetCountdown(aTime);
    }

    public void PauseCountdown() => ActiveCountdown?.PauseCountdown();

    public void ResumeCountdown()
    {
        mCountdownWasAdded = false;
        ActiveCountdown?.ResumeCountdown();
    }

    public void FinishCountdown() => ActiveCountdown?.FinishCountdown();

    public void DisableCountdown() => ActiveCountdown?.DoHideAnimation();

    /// <summary>Also when there is none.</summary>
    public bool HasFinishedCountdown() => ActiveCountdown?.HasFinishedCountdown() ?? true;

    public bool TimeLeftIsLessOrEqualThan(float aTime) => ActiveCountdown is { } countdown && countdown.mCurrentTime <= aTime;

    /// <summary>Keeps the time left for the next level.</summary>
    public void SaveCountdown()
    {
        var countdown = ActiveCountdown;
        countdown?.PauseCountdown();
        mSavedCountDown = countdown?.mCurrentTime ??
            (mGameManager.mComesFromNivellSalaNucli ? CountdownAfterSalaNucli : CountdownOfStart);
    }

    public void RestoreCountdown() => SetCountdown(mSavedCountDown);

    public void DoFadeOutEffect(float aDuration, float r, float g, float b) =>
        StartFade(LogicScreenFade.EFadeMode.FADE_TO_BLACK, aDuration, new Color(r, g, b));

    public void DoFadeInEffect(float aDuration, float r, float g, float b) =>
        StartFade(LogicScreenFade.EFadeMode.FADE_TO_GAME, aDuration, new Color(r, g, b));

    public void DoFadeEffect(float aDuration, float r, float g, float b) =>
        StartFade(LogicScreenFade.EFadeMode.FADE_TO_BLACK_AND_FADE_TO_GAME, aDuration, new Color(r, g, b));

    public void DoFlashEffect(float aIn, float aHold, float aOut, Vector3 aColor) =>
        mGameManager.StartScreenFlash(aIn, aHold, aOut, null, new Color(aColor.X, aColor.Y, aColor.Z));

    public void EndScreenBlack() => mGameManager.EndScreenBlack();

    public void ControlDisable()
    {
        var cutscene = mCurrentCutsceneExecuting!;
        if (cutscene.mIsTooLateToTalk)
        {
            End();
            return;
        }
        // Who would stop all other scripts lets a scene that has begun end first.
        if (cutscene is { mHoldsLevel: true, mDisableControlCount: 0 } && IsHoldingControl())
        {
            WaitCondition(false);
            return;
        }
        cutscene.mDisableControlCount++;
        mGameManager.DoGameAction(EGameAction.ControlDisable);
        if (cutscene.mHoldsLevel)
            mCutsceneHoldingLevel = cutscene;
    }

    /// <summary>Lets go of control. The player has it again when no script holds it any more.</summary>
    public void ControlEnable()
    {
        if (mCurrentCutsceneExecuting is not { mDisableControlCount: > 0 } cutscene)
            return;
        cutscene.mDisableControlCount = 0;
        LetLevelGo(cutscene);
        if (!IsHoldingControl())
            mGameManager.DoGameAction(EGameAction.ControlEnable);
    }

    /// <summary>Any script does.</summary>
    public bool IsHoldingControl() => mCutscenes.Exists(static cutscene => cutscene.mDisableControlCount > 0);

    /// <summary>It shows until a script takes it away again, or a restart all scripts.</summary>
    public void ActivateHudElement(string aName)
    {
        mHudElementsOfScripts.Add(aName);
        mHudManager.ActivateHudElement(aName);
    }

    private void HideHudElementsOfScripts()
    {
        foreach (var name in mHudElementsOfScripts)
            mHudManager.DeactivateHudElement(name);
        mHudElementsOfScripts.Clear();
    }

    public void HudTempDisableAll()
    {
        mCurrentCutsceneExecuting!.mTempDisableHudCount = mHudManager.GetActiveHudCount();
        mHudManager.HudTempDisableAll();
    }

    /// <summary>Only when this script has disabled something, but then for all scripts.</summary>
    public void HudEndTempDisableAll()
    {
        if (mCurrentCutsceneExecuting is not { mTempDisableHudCount: > 0 } cutscene)
            return;
        mHudManager.HudEndTempDisableAll();
        cutscene.mTempDisableHudCount = 0;
    }

    public void HudTempDisableElement(string aName)
    {
        mCurrentCutsceneExecuting!.mTempDisableHudCount++;
        mHudManager.HudTempDisableElement(aName);
    }

    public void HudEndTempDisableElement(string aName)
    {
        if (TakeTempDisable())
            mHudManager.HudEndTempDisableElement(aName);
    }

    public void HudTempDisableObject(LogicInGame aObject)
    {
        mCurrentCutsceneExecuting!.mTempDisableHudCount++;
        mHudManager.HudTempDisableObject(aObject);
    }

    public void HudEndTempDisableObject(LogicInGame aObject)
    {
        if (TakeTempDisable())
            mHudManager.HudEndTempDisableObject(aObject);
    }

    /// <summary>The first script that blocks the intern is the one that can let him go.</summary>
    public void BlockVavovePath()
    {
        if (mGameManager.mIsMenuLevel || mGameManager.mVavove is not { } vavove)
            return;
        vavove.BlockPath();
        mCutsceneBlockingVavovePath ??= mCurrentCutsceneExecuting;
    }

    public void UnBlockVavovePath()
    {
        if (mGameManager.mIsMenuLevel)
            return;
        if (mCutsceneBlockingVavovePath is null || mCutsceneBlockingVavovePath == mCurrentCutsceneExecuting)
        {
            if (mGameManager.mVavove != null)
                mGameManager.mVavove.UnBlockPath();
            mCutsceneBlockingVavovePath = null;
        }
        CheckHasToEndFollowCamera();
    }

    public void SetHasDoneFollowCamera() => mCurrentCutsceneExecuting!.mHasDoneFollowCamera = true;

    /// <summary>A camera that this script made follow the intern lets go of him once it is there.</summary>
    public void CheckHasToEndFollowCamera()
    {
        if (mCurrentCutsceneExecuting is { mHasDoneFollowCamera: true } && mGameManager.mVavove != null &&
            mCameraManager.GetCameraFollowTarget() == mGameManager.mVavove)
            mCameraManager.CameraStopFollowTargetOnceReached();
    }

    public void ForceHideVavoveOutOfScreen()
    {
        mForceHideVavoveOutOfScreen = true;
        mHudManager.DoNotShowCantControlDueToTempDisable();
        ForceHideArrow(VavoveArrow, true);
        if (mGameManager.mVavove != null)
            mGameManager.mVavove.HideWalkPositionMarker();
    }

    public void EndForceHideVavoveOutOfScreen()
    {
        mForceHideVavoveOutOfScreen = false;
        mHudManager.EndDoNotShowCantControlDueToTempDisable();
        ForceHideArrow(VavoveArrow, false);
    }

    public void ForceHideAraneaOutOfScreen() => ForceHideArrow(AraneaArrow, true);

    public void EndForceHideAraneaOutOfScreen() => ForceHideArrow(AraneaArrow, false);

    public void DisableOOF() => Find<HudVavoveOutOfScreen>(VavoveArrow)?.ForceHide();

    public void EnableOOF() => Find<HudVavoveOutOfScreen>(VavoveArrow)?.EndForceHide();

    private HudCountdown? ActiveCountdown => FindActive<HudCountdown>("HudCountdown");

    private void StartFade(LogicScreenFade.EFadeMode mode, float duration, Color color) =>
        mGameManager.StartScreenFade(mode, duration, null, null, color, "");

    private bool TakeTempDisable()
    {
        if (mCurrentCutsceneExecuting is not { mTempDisableHudCount: > 0 } cutscene)
            return false;
        cutscene.mTempDisableHudCount--;
        return true;
    }

    /// <summary>An arrow that does not show is woken for the call.</summary>
    private void ForceHideArrow(string name, bool isHidden)
    {
        if (Find<HudVavoveOutOfScreen>(name) is not { } arrow)
            return;
        var isActive = mHudManager.IsHudElementActive(name);
        if (!isActive)
            mHudManager.ActivateHudElement(arrow);
        if (isHidden)
            arrow.ForceHide();
        else
            arrow.EndForceHide();
        if (!isActive)
            mHudManager.DeactivateHudElement(arrow);
    }
}
