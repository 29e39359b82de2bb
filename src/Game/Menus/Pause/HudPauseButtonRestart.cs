using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Starts the level anew, or from its last checkpoint. Near the end of the story nobody is left to start with: then it only complains.</summary>
public class HudPauseButtonRestart : HudPauseButton
{
    private const string ErrorFx = "FxSystemErrorRestartButton";
    private const float FlickerTime = 0.25f;
    private const float ErrorTime = 1.3f;

    private bool mNoClonesLeft;
    private bool mLastWasNormal;
    private float mCurrentTimeFlicker;

    public override void Initialize()
    {
        mNoClonesLeft = false;
        base.Initialize();
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (buttonText != null)
        {
            buttonText.textID = mGameManager.HasReachedCheckpoint ? "RestartFromCheckpoint" : "Restart";
            buttonText.UpdateText(false);
        }
        mLastWasNormal = true;
        mCurrentTimeFlicker = FlickerTime;
        mNoClonesLeft = mGameManager.mComesFromNivellSalaNucli && mGameManager.mCurrentLevelName
            is "NivellFinal2" or "NivellFinal3" or "NivellFinal4" or "NivellFinal5" or "NivellSalaNucli";
    }

    public override void OnDeactivateHudElement()
    {
        base.OnDeactivateHudElement();
        mAudioManager.StopFx(ErrorFx);
    }

    public override bool CanBeFocusedNow() => base.CanBeFocusedNow() && !mNoClonesLeft;

    protected override void ChangeState(StatePair newState)
    {
        if (!mNoClonesLeft)
            base.ChangeState(newState);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (!mNoClonesLeft)
            return;
        if (mHasTouch)
            ShowClicked();
        else
            Flicker();
        if (!mHasTouchUp)
            return;
        ShowClicked();
        mCurrentTimeFlicker = ErrorTime;
        mAudioManager.PlayFx(ErrorFx);
    }

    private void ShowClicked()
    {
        mLastWasNormal = false;
        SetButtonAnimation("Clicked", mOrientation);
    }

    private void Flicker()
    {
        mCurrentTimeFlicker -= Time.Delta;
        if (mCurrentTimeFlicker > 0)
            return;
        mAudioManager.StopFx(ErrorFx);
        mCurrentTimeFlicker = FlickerTime;
        SetButtonAnimation(mLastWasNormal ? "Clicked" : "Normal", mOrientation);
        mLastWasNormal = !mLastWasNormal;
    }

    public override void DoButtonAction()
    {
        if (mNoClonesLeft)
            return;
        var question = mGameManager.HasReachedCheckpoint ? "RestartFromCheckpoint" : "RestartLevel";
        mGameManager.StartGameStateConfirmation(Restart, "Confirmation", question, confirmationMustUnstack, null, false);
    }

    private void Restart()
    {
        mAudioManager.SetPauseSongAndUnPauseWhenReseted();
        mGameManager.mResetLevelExtraTime = 0;
        mGameManager.DoGameAction(EGameAction.ResetLevelFromPause);
    }
}
