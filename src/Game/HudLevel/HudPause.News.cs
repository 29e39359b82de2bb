using NightShift.Engine;

namespace NightShift.Game;

// A creature seen for the first time, or a new page: the button waves, and an icon tells which.
public partial class HudPause
{
    private const string NewsIcon = "HudAlienIconForUpdateDMA";

    /// <summary>Seconds from the end of an announcement until pausing no longer opens the catalogue.</summary>
    private const float NewsAfterglow = 3;

    /// <summary>Seconds that an announcement takes.</summary>
    public float mTimeToCheckNewDMA = 7;

    public bool mLastUnlockedIsExtraPages;

    private float mCurrentTimeSinceUnlockDMAStuffAnimation;

    public bool IsNewDMAInfoBeingUnlocked() => mCurrentTimeSinceUnlockDMAStuffAnimation < 0.72f * mTimeToCheckNewDMA;

    public bool GetLastUnlockedIsExtraPages() => mLastUnlockedIsExtraPages;

    /// <summary>Announces a new entry of the catalogue; false when it has none of that name.</summary>
    public bool DoUnlockDMAStuffAnimation(string id)
    {
        var isNew = id.Contains("NUEVO");
        var (isExtraPage, isFound) = (false, true);
        var directory = DMAController.GetInstance();
        var page = DMAController.GetPageOfCreature(id) ?? directory.FindEntry(id, true, out isExtraPage, out isFound);
        if (!isFound)
        {
            if (isNew)
                mGameManager.SetLastDMAUnlocked(id);
            return false;
        }
        mLastUnlockedIsExtraPages = isExtraPage;
        if (!isExtraPage)
            directory.mNewestPage = page;
        mGameManager.SetLastDMAUnlocked(id);
        SetAnimation("NewDMA");
        mCurrentTimeSinceUnlockDMAStuffAnimation = 0;
        SetShown(true);
        mHudManager.DeactivateHudElement(NewsIcon);
        mHudManager.ActivateHudElement(NewsIcon);
        mHudManager.GetHudElement<HudAlienIconForUpdateDMA>(NewsIcon)?.SetAlienIcon(isExtraPage, page, directory.GetColleague(id, page));
        return true;
    }

    private void UpdateNews()
    {
        var end = mTimeToCheckNewDMA + NewsAfterglow;
        if (mCurrentTimeSinceUnlockDMAStuffAnimation >= end)
            return;
        mCurrentTimeSinceUnlockDMAStuffAnimation += Time.Delta;
        if (mCurrentTimeSinceUnlockDMAStuffAnimation >= 0.8f * mTimeToCheckNewDMA)
            mHudManager.DeactivateHudElement(NewsIcon);
        if (mCurrentTimeSinceUnlockDMAStuffAnimation >= end)
            mGameManager.ClearLastDMAUnlockList();
    }
}
