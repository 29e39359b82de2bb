namespace NightShift.Game;

/// <summary>Beside an item in the list of achievements: opens the catalogue at the entry that the item unlocked.</summary>
public class HudMenuLogroButton : HudSpriteButton
{
    private string mPageToOpen = "";
    private DMAController mDMAController = null!;

    public override void Initialize()
    {
        base.Initialize();
        mDMAController = DMAController.GetInstance();
    }

    public void SetPageToOpen(string aLevel, string aID) => mPageToOpen = $"{aLevel}_{aID}";

    public override void DoButtonAction()
    {
        var isExtra = !GameManager.IsDLC;
        mDMAController.mLastUnlocked = isExtra ? mDMAController.GetExtrasIDFromData(mPageToOpen) : mDMAController.GetIDFromData(mPageToOpen);
        if (isExtra)
            mDMAController.ForceHintToShowIsExtraPages();
        mGameManager.SetGameState(GameState.PauseDMA);
        mHudManager.GetHudElement<HudPauseDMAButton>(nameof(HudPauseDMAButton))?.Select();
        mDMAController.mLastUnlocked = "";
        if (isExtra)
            mDMAController.EndForceHintToShowIsExtraPages();
    }
}
