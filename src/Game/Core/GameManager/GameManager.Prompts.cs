using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// What tutorials and scripts wait for the player to do, and the question for a rating.
public partial class GameManager
{
    public bool AskedRateAppOnce;

    public bool mHasPressedAnyKeyCredits;
    public bool mHasPressedAnyKey;
    public bool mHasPressedCenterJoyconKey;
    public bool mHasRemovedJoyconsOrIsHandheld;
    private Vector3 mDragTutorialStartValue;
    private Vector3 mMoveTutorialStartValue;

    public void StartDragTutorial()
    {
        if (mCameraManager != null)
            mDragTutorialStartValue = mCameraManager.GetCameraPosition();
    }

    public void StartMoveTutorial()
    {
        if (mVavove != null)
            mMoveTutorialStartValue = mVavove.GetGraphicsWorldPosition();
    }

    public void StartZoomTutorial() { }

    public bool HasDoneZoomOutTutorial() => GetMapController()?.IsFarViewModeOn() ?? false;

    public bool HasDoneZoomInTutorial() => GetMapController() is not { } map || !map.IsFarViewModeOn() || map.IsDoingBackToFarView();

    public bool HasDoneMoveTutorial(float aAmount) =>
        mVavove != null && Vector3.Distance(mVavove.GetGraphicsWorldPosition(), mMoveTutorialStartValue) >= aAmount;

    public bool HasDoneDragTutorial(float aAmount) =>
        Vector3.Distance(mCameraManager.GetCameraPosition(), mDragTutorialStartValue) >= aAmount;

    public void StartTouchedAnyKey() => mHasPressedAnyKeyCredits = false;

    public bool HasTouchedAnyKey() => mHasPressedAnyKeyCredits;

    public void SetHasPressedAnyKeyCredits(bool aHasPressedAnyKeyCredits) => mHasPressedAnyKeyCredits = aHasPressedAnyKeyCredits;

    public void StartPressAnyKey() => mHasPressedAnyKey = false;

    public bool HasPressedAnyKey() => mHasPressedAnyKey;

    public void SetHasPressedAnyKey(bool aHasPressedAnyKey) => mHasPressedAnyKey = aHasPressedAnyKey;

    public void StartPressCenterJoyconKey() => mHasPressedCenterJoyconKey = false;

    public bool HasPressedCenterJoyconKey() => mHasPressedCenterJoyconKey;

    public void SetHasPressedCenterJoyconKey(bool aHasPressedCenterJoyconKey) => mHasPressedCenterJoyconKey = aHasPressedCenterJoyconKey;

    public void StartRemovedJoyconsOrIsHandheld() => mHasRemovedJoyconsOrIsHandheld = false;

    public bool HasRemovedJoyconsOrIsHandheld() => mHasRemovedJoyconsOrIsHandheld;

    public void SetHasRemovedJoyconsOrIsHandheld(bool aHasRemovedJoyconsOrIsHandheld) =>
        mHasRemovedJoyconsOrIsHandheld = aHasRemovedJoyconsOrIsHandheld;

    private string OwnStoreAddress => IsDLC ? StoreAddressDLC : StoreAddress;

    /// <summary>Nobody is asked while there is no place to send him to.</summary>
    public void DisplayRateAppMessage()
    {
        if (OwnStoreAddress.Length == 0)
            return;
        mGameStateModule.SetNextConfirmationStateIsSureOrLater();
        StartGameStateConfirmation(
            RateAppReal, textModule.GetTranslatedText("Menu", "RateThisApp"), aMustUnstack: true, aConfirmationCancel: null, aIsSkipVideo: false);
        RememberRateAppWasAsked();
    }

    public void RateAppReal()
    {
        if (OwnStoreAddress.Length > 0)
            App.OpenLink(OwnStoreAddress);
    }

    public void OnaskForReviewDontAskAgainEvent()
    {
        RememberRateAppWasAsked();
        AskedRateAppOnce = true;
    }

    public void OnaskForReviewWillOpenMarketEvent() => OnaskForReviewDontAskAgainEvent();

    public void OnaskForReviewRemindMeLaterEvent() => AskedRateAppOnce = true;

    public void TryRateApp() { }

    public bool FinishedRateApp() => true;

    public bool IsReview() => false;

    public bool IsNotAnApp() => false;

    private void RememberRateAppWasAsked()
    {
        if (mDataSaveManager.HasAskedRateApp())
            return;
        mDataSaveManager.SetHasAskedRateApp(true);
        mDataSaveManager.SaveGame();
    }
}
