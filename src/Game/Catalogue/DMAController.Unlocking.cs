using NightShift.Engine;

namespace NightShift.Game;

// Which entries and pages are open, and which entry asks to be seen.
public partial class DMAController
{
    private const int Locked = -1;
    private const int NoStages = -2;
    private const string NoBlock = "NoBlock";
    private const int SubPagesLookedAt = 5;

    /// <summary>The entry to open on next, or "".</summary>
    public string mLastUnlocked = "";

    private bool mLevelHintIsUnLocked;
    private bool mHintToShowIsExtraPages;
    private bool mHasShownHintThisLevel;

    /// <summary>The player has had his look at the level's hint.</summary>
    private bool mHasShownHintAndDeactivated;

    /// <summary>The page that a creature's first appearance opens.</summary>
    public static int? GetPageOfCreature(string id) => id switch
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

    /// <summary>The stage to show: -1 while the entry is locked, -2 when it has none.</summary>
    public int GetCorrectUnlockableIndex(List<DMAUnlockableString> aUnlockables, string aElementId)
    {
        if (aUnlockables.Count == 0)
            return NoStages;
        for (var i = aUnlockables.Count - 1; i >= 0; i--)
        {
            if (IsReached(aUnlockables[i], aElementId))
                return i;
        }
        if (mGameManager.ForceAllDMAToUnlockText < 0)
            return Locked;
        var forced = Math.Min(mGameManager.ForceAllDMAToUnlockText, aUnlockables.Count - 1);
        Log.Info($" CAS B {forced}");
        return forced;
    }

    private bool IsReached(DMAUnlockableString stage, string elementId) => stage.type switch
    {
        "Level" => mGameManager.GameEventHappened(elementId) || mGameManager.GameEventHappened(stage.id) ||
            stage.unlockdata == NoBlock || IsLevelPassed(stage.unlockdata),
        "Logro" => stage.unlockdata == NoBlock ||
            LogrosModule.GetInstance().IsLogroUnlockedFull(GetLogroLevel(stage.unlockdata), GetLogroId(stage.unlockdata)),
        "Event" => mGameManager.GameEventHappened(stage.id) || stage.unlockdata == NoBlock ||
            mGameManager.GameEventHappened(stage.unlockdata),
        _ => false,
    };

    // Chapter and number count together: replaying a late level of an early chapter opens nothing of a later one.
    private static bool IsLevelPassed(string level)
    {
        var place = (Chapter: GameManager.GetLevelChapter(level), Number: GameManager.GetLevelNumber(level));
        var profile = DataSaveManager.GetInstance();
        return place is { Chapter: not -1, Number: not -1 } &&
            (place.CompareTo((GameManager.GetLevelChapter(), GameManager.GetLevelNumber())) < 0 ||
                place.CompareTo((profile.GetMaxChapter(), profile.GetMaxLevel())) < 0);
    }

    /// <summary>Of the key of an achievement, like "NivellCafe_B".</summary>
    public static string GetLogroLevel(string aStr) => aStr[..Math.Max(0, aStr.Length - 2)];

    public static string GetLogroId(string aStr) => aStr[Math.Max(0, aStr.Length - 1)..];

    public bool IsPageUnlocked(int aPage) => Main.PageAt(aPage) is { } page && PageHasUnlockedElement(page, aPage);

    public bool IsSubPageUnlocked(int aSubPage) => Extras.PageAt(aSubPage) is { } page && SubPageHasUnlockedElement(page, aSubPage);

    public bool PageHasUnlockedElement(DMAPage aPage, int aPageOrder)
    {
        if (aPageOrder < 0 || aPageOrder >= Main.Order.Count)
            return false;
        foreach (var id in aPage.mElements)
        {
            var stage = CanOpenPage(id, aPageOrder) ? StageOf(id, Main) : Locked;
            if (stage == NoStages)
                Log.Info($" POSSIBLE ERROR NO UNLOCKABLE ELEMENTS FOUND FOR PAGE {aPageOrder}");
            if (stage != Locked)
                return true;
        }
        return aPage.mElements.Count == 0;
    }

    /// <summary>What only dresses a page does not open it.</summary>
    private bool CanOpenPage(string id, int page) => !id.Contains("VIDEO") && !id.Contains("TOP_SPACE") && page switch
    {
        <= 5 => true,
        6 => !GameManager.IsDLC || !id.Contains("LETTERS_MAIN_TITLE"),
        7 => !mGameManager.HasDMAItems && !id.Contains("MAIN_TITLE"),
        _ => false,
    };

    public bool SubPageHasUnlockedElement(DMAPage aSubPage, int aSubPageOrder) =>
        aSubPageOrder >= 0 && aSubPageOrder < Extras.Order.Count &&
        (aSubPage.mElements.Count == 0 || aSubPage.mElements.Exists(id => !id.Contains("MAIN_TITLE") && StageOf(id, Extras) != Locked));

    public bool PageOrSubPageHasUnlockedElement(DMAPage aPage, int aPageOrder, bool extraPages) =>
        extraPages ? SubPageHasUnlockedElement(aPage, aPageOrder) : PageHasUnlockedElement(aPage, aPageOrder);

    private int StageOf(string id, CatalogueSection section) =>
        section.Elements.TryGetValue(id, out var entry) ? GetCorrectUnlockableIndex(entry.mDescriptions, "") : Locked;

    /// <summary>The list shows a sub-page.</summary>
    public bool ExtraPagesCondition() => IsExtraPages() && !GameManager.IsDLC;

    public bool AnyExtrasUnlocked(int aExcept) => Enumerable.Range(0, SubPagesLookedAt).Any(i => i != aExcept && IsSubPageUnlocked(i));

    public bool IsHintUnlockedByLevel(string aHint) => Main.Elements.TryGetValue(aHint, out var entry) &&
        (entry.mDescriptions.Count == 0 || entry.mDescriptions.Exists(static stage => IsLevelPassed(stage.unlockdata)));

    public bool AnyHintUnlocked() => mGameManager.GetLevelHints().Any(IsHintUnlocked);

    /// <summary>Its own event may have brought it, or that of the creature it is about.</summary>
    private bool IsHintUnlocked(string id) =>
        mGameManager.GameEventHappened(id) || IsHintUnlockedByLevel(id) || StageOf(id, Main) != Locked;

    /// <summary>What was just unlocked; else the first known one of the level's hints, once.</summary>
    public string GetHintToShow()
    {
        if (mLastUnlocked != "")
            return mLastUnlocked;
        if (!mLevelHintIsUnLocked || mHasShownHintThisLevel || !HasLevelHints)
            return "";
        mHasShownHintThisLevel = true;
        return mGameManager.GetLevelHints().FirstOrDefault(IsHintUnlocked, "");
    }

    private bool HasLevelHints => mGameManager.GetLevelHints().Length > 0 && mGameManager.mLevelStateFlags == LevelMode.REGULAR;

    /// <summary>Answers the page. Looks first where the last hint was.</summary>
    public int FindEntry(string id, bool aForceFindExtraPagesIfNotFound, out bool aIsExtraPages, out bool found)
    {
        aIsExtraPages = mHintToShowIsExtraPages;
        FindEntry(id, aIsExtraPages, out var page, out _, out found);
        if (found || !aForceFindExtraPagesIfNotFound)
            return page;
        aIsExtraPages = !aIsExtraPages;
        FindEntry(id, aIsExtraPages, out page, out _, out found);
        return page;
    }

    /// <summary>By the id of an entry, of a stage or of a page. An entry whose page is still locked is found on page 0.</summary>
    public void FindEntry(string id, bool extrapages, out int page, out int element, out bool found)
    {
        var section = extrapages ? Extras : Main;
        var key = section.FindNamed(id)?.elementid;
        (page, element, found) = (0, 0, key is not null);
        foreach (var (pageId, candidate) in section.Pages)
        {
            var place = key is not null ? candidate.mElements.IndexOf(key) : pageId == id ? 0 : -1;
            if (place < 0 || !PageOrSubPageHasUnlockedElement(candidate, 0, extrapages))
                continue;
            (page, element, found) = (Math.Max(0, section.Order.IndexOf(pageId)), place, true);
            return;
        }
    }

    public string GetIDFromData(string lData) => Main.FindWaitingFor(lData);

    public string GetExtrasIDFromData(string lData) => Extras.FindWaitingFor(lData);

    public void ForceHintToShowIsExtraPages() => mHintToShowIsExtraPages = true;

    public void EndForceHintToShowIsExtraPages() => mHintToShowIsExtraPages = false;

    public void ForceShowLastUnlocked(string id) => mLastUnlocked = id;

    public void SetHasShownHint() => mHasShownHintAndDeactivated = mHasShownHintThisLevel;

    public void ResetLevel() => (mHintToShowIsExtraPages, mLastUnlocked) = (false, "");
}
