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
        var isExtraPage = false;
        if (GetPageOfCreature(id) is not { } page && !DMAController.GetInstance().FindEntry(id, out page, out isExtraPage))
        {
            if (isNew)
                mGameManager.SetLastDMAUnlocked(id);
            return false;
        }
        mLastUnlockedIsExtraPages = isExtraPage;
        mGameManager.SetLastDMAUnlocked(id);
        SetAnimation("NewDMA");
        mCurrentTimeSinceUnlockDMAStuffAnimation = 0;
        SetShown(true);
        mHudManager.DeactivateHudElement(NewsIcon);
        mHudManager.ActivateHudElement(NewsIcon);
        mHudManager.GetHudElement<HudAlienIconForUpdateDMA>(NewsIcon)?.SetAlienIcon(isExtraPage, page);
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

    private static int? GetPageOfCreature(string id) => id switch
    {
        "NUEVO_VERMIS" or "NUEVO_FULGIDUS" => 0,
        "NUEVO_SAGITTA" or "NUEVO_ORBIS" => 1,
        "NUEVO_OSCULUM" or "NUEVO_SAGITTA_NEO" => 2,
        "NUEVO_ULTOR" or "NUEVO_ULTOR_NEO" => 3,
        "NUEVO_FURAX" or "NUEVO_BLACK_FURAX" => 4,
        "NUEVO_ESPORA" or "NUEVO_ARANEA" => 5,
        "NUEVO_PARVUS" => 6,
        _ => null,
    };
}
