using NightShift.Engine;

namespace NightShift.Game;

// Opening and closing, the tabs, and turning the pages.
public partial class DMAController
{
    public const string mExtrasTab = "HudPauseDMAExtrasButton";
    public const string ReturnTab = "HudPauseDMAAlienButton";
    public const string SwitchLeft = "HudDMASwitchLeft", SwitchRight = "HudDMASwitchRight";

    private const string SwitchLeftKey = "HudDMASwitchLeftButton", SwitchRightKey = "HudDMASwitchRightButton";
    private const string PageName = "HudDMAPageName";
    private const int DiaryPage = 7;

    /// <summary>It is open.</summary>
    public bool mDMAActive;

    public int mCurrentPage;
    public int mCurrentSubPage;

    /// <summary>Names of the tabs, by the number of their page and sub-page.</summary>
    public string[] mPageTab = [], mSubPageTab = [];

    /// <summary>The place on the page of the entry to open.</summary>
    private int mCurrentElement = -1;

    /// <summary>The page of the last news, until the player opens the catalogue.</summary>
    public int? mNewestPage;

    private bool mBlocked;

    // The diary is a sub-page where there are items to collect, else a page.
    private void ChooseTabs()
    {
        string[] creatures = ["Vermis", "Sagitta", "Osculum", "Ultor", "Furax", "Aranea", "Parvus"];
        string[] items = ["Videogame", "Book", "Film", "Music"];
        mPageTab = Tabs(mGameManager.HasDMAItems ? creatures : [.. creatures, "Diario"]);
        mSubPageTab = Tabs(mGameManager.HasDMAItems ? [.. items, "Diario", "Alien"] : [.. items, "Alien"]);

        static string[] Tabs(string[] stems) => Array.ConvertAll(stems, static stem => $"HudPauseDMA{stem}Button");
    }

    public void ActivateDMA()
    {
        // Back from the options or from a question, the player finds his place again.
        var (isResumed, place) = (mDMAActive, mCurrentYStart);
        mBlocked = false;
        mLevelHintIsUnLocked = HasLevelHints && AnyHintUnlocked();
        var (page, subPage, entry, isFound) = isResumed ? (mCurrentPage, mCurrentSubPage, 0, false) : Locate(GetHintToShow());
        mDMAActive = true;
        mNewestPage = null;
        Activate(nameof(HudDMAListScroll));
        if (page < Main.Order.Count)
        {
            if (mHintToShowIsExtraPages || page == GetLastActiveDMAPage())
                SetCurrentSubPage(subPage, mHintToShowIsExtraPages ? entry : 0, Orientation8.Left);
            else
                SetCurrentPage(page, entry, Orientation8.Left, -1);
            mLastWasManualScroll = false;
            mCurrentElement = entry;
            ShowList(isFound);
            if (isResumed)
                ScrollToPosition(place);
        }
        else
        {
            Log.Warning($"[ DMA Controller ] : DMA page {page} does not exist.");
        }
        mGameManager.ClearLastDMAUnlockList();
        mHudManager.GetHudElement<HudPauseDMAButton>(nameof(HudPauseDMAButton))?.Select();
    }

    private (int Page, int SubPage, int Entry, bool IsFound) Locate(string hint)
    {
        if (hint == "")
        {
            var unread = mNewestPage ?? mCurrentPage;
            return (IsPageUnlocked(unread) ? unread : FindOpenPage(0, 1) ?? unread, mCurrentSubPage, 0, false);
        }
        if (GetPageOfCreature(hint) is { } creature)
        {
            (mCurrentYStart, mIsMaxScroll) = (0, false);
            var heading = FindColleague(creature, hint);
            return (creature, mCurrentSubPage, Math.Max(0, heading), heading >= 0);
        }
        FindEntry(hint, mHintToShowIsExtraPages, out var page, out var entry, out var isFound);
        return mHintToShowIsExtraPages
            ? (mCurrentPage, isFound ? page : mCurrentSubPage, entry, isFound)
            : (page, mCurrentSubPage, entry, isFound);
    }

    /// <summary>The place on that page of the heading that waits for the creature, or -1 for whoever the page is named after.</summary>
    private int FindColleague(int page, string creature) => Main.PageAt(page)?.mElements.FindIndex(id =>
        Main.Elements.GetValueOrDefault(id) is { mElementType: DMAElement.Colleague } entry &&
        entry.mDescriptions.Exists(stage => stage.unlockdata == creature)) ?? -1;

    /// <summary>The portrait of the colleague under whose heading the entry stands, or "" for whoever the page is named after.</summary>
    public string GetColleague(string id, int page)
    {
        var entries = Main.PageAt(page)?.mElements ?? [];
        for (var i = GetPageOfCreature(id) is null ? entries.IndexOf(id) : FindColleague(page, id); i >= 0; i--)
        {
            if (Main.Elements.GetValueOrDefault(entries[i]) is { mElementType: DMAElement.Colleague } heading)
                return heading.additionalid;
        }
        return "";
    }

    public void DeactivateDMA()
    {
        mDMAActive = mBlocked = false;
        SetHasShownHint();
        Deactivate(nameof(HudDMAListScroll), MainTitle, MainDescription, SwitchLeft, SwitchRight, SwitchLeftKey, SwitchRightKey);
        Deactivate(sPauseButtons);
        HideList();
    }

    /// <param name="subpage">-1 keeps the current one.</param>
    public void SetCurrentPage(int page, int entryopen, Orientation8 aDirectionToSetPageIfItsNotUnlocked, int subpage)
    {
        var focused = mHudManager.GetFocusedElement();
        if (!mBlocked)
            TurnTo(page, entryopen, aDirectionToSetPageIfItsNotUnlocked == Orientation8.Left ? -1 : 1, subpage);
        if (focused != null && focused.IsDMATab() && !focused.IsEnabled())
            mHudManager.SetFocus(mHudManager.GetClosestDistanceDMATab(), true);
    }

    public void SetCurrentSubPage(int subpage, int entryopen, Orientation8 aDirectionToSetPageIfItsNotUnlocked) =>
        SetCurrentPage(GetLastActiveDMAPage(), entryopen, aDirectionToSetPageIfItsNotUnlocked, subpage);

    private void TurnTo(int page, int entry, int step, int subPage)
    {
        if (mHudDMAListScroll != null)
            mHudDMAListScroll.ResetAcceleration();
        var last = GetLastActiveDMAPage();
        if (GameManager.IsDLC || page != last)
            page = FindOpenPage(page, step) ?? (step < 0 ? 0 : last);
        else if (subPage != -1)
            subPage = FindOpenSubPage(subPage, step) ?? (step < 0 ? 0 : Extras.Order.Count - 1);
        if (subPage == -1)
            subPage = mCurrentSubPage;
        var isExtra = !GameManager.IsDLC && page == last;
        ShowTabs(isExtra ? mSubPageTab : mPageTab, isExtra ? subPage : page, isExtra ? mPageTab : mSubPageTab);
        Deactivate(nameof(HudVideoPlayerDMA));

        var isOtherPage = page != mCurrentPage || (isExtra && subPage != mCurrentSubPage);
        var isOtherEntry = entry != mCurrentElement;
        (mCurrentPage, mCurrentSubPage, mCurrentElement, mLastWasManualScroll) = (page, subPage, entry, false);
        ActivateSwitches();
        ShowPageName();
        HideList();
        if (isOtherPage)
        {
            // The new page may have no heading.
            Deactivate(MainTitle);
            mDMATitles.ForEach(static title => title.SetUnExpandedWithoutUpdatingList());
            (mCurrentYStart, mIsMaxScroll) = (0, false);
        }
        UpdateDMAList(isOtherPage || isOtherEntry, false);
        if (page == last)
        {
            ScrollToPercentage(1);
            ScrollToPercentage(0);
        }
        ResetScrollBar();
    }

    private void ShowTabs(string[] shown, int selected, string[] hidden)
    {
        Activate(shown);
        mHudManager.GetHudElement<HudCatalogueTab>(shown.ElementAtOrDefault(selected) ?? "")?.Select();
        Deactivate(hidden);
        Deactivate(mExtrasTab);
    }

    /// <summary>On the plate between the arrows, where it stays when the heading has scrolled away.</summary>
    private void ShowPageName()
    {
        var (section, number) = Shown;
        mTextPack = number >= 0 && number < section.Order.Count ? CatalogueSection.PackOf(section.Order[number]) : "";
        if (mHudManager.GetHudElement<HudText>(PageName) is not { } plate)
            return;
        (plate.textPack, plate.textID) = (mTextPack, section.PageAt(number)?.maintitleid ?? "");
        plate.UpdateText(false);
    }

    private (CatalogueSection Section, int Number) Shown => ExtraPagesCondition() ? (Extras, mCurrentSubPage) : (Main, mCurrentPage);

    /// <summary>On to the next open page or back to the one before, round and round.</summary>
    public void ChangePage(int aIncrement)
    {
        if (mBlocked)
            return;
        var target = mCurrentPage + aIncrement;
        if (!GameManager.IsDLC && IsExtraPages())
            ChangeSubPage(aIncrement);
        else if (!GameManager.IsDLC)
            ChangePageBeforeExtras(aIncrement);
        else if (aIncrement > 0)
            SetCurrentPage(FindOpenPage(target, 1) ?? 0, 0, Orientation8.Left, 0);
        else if ((FindOpenPage(target, -1) ?? FindOpenPage(GetLastActiveDMAPage(), -1)) is { } page)
            SetCurrentPage(page, 0, Orientation8.Right, 0);
    }

    private void ChangeSubPage(int increment)
    {
        var isForward = increment > 0;
        if (FindOpenSubPage(mCurrentSubPage + increment, isForward ? 1 : -1) is { } subPage)
            SetCurrentSubPage(subPage, 0, isForward ? Orientation8.Left : Orientation8.Right);
        else if (isForward)
            SetCurrentPage(0, 0, Orientation8.Left, 0);
        else if (FindOpenPage(GetLastActiveDMAPage() - 1, -1) is { } page)
            SetCurrentPage(page, 0, Orientation8.Right, 0);
    }

    private void ChangePageBeforeExtras(int increment)
    {
        var (target, last, lastSubPage) = (mCurrentPage + increment, GetLastActiveDMAPage(), Extras.Order.Count - 1);
        var hasExtras = mGameManager.HasDMAItems && AnyExtrasUnlocked(-1);
        var hasDiaryPage = !mGameManager.HasDMAItems;
        if (increment > 0)
        {
            var leadsToDiary = hasDiaryPage && mCurrentPage != DiaryPage && IsPageUnlocked(DiaryPage);
            if (target < last && IsPageUnlocked(target))
                SetCurrentPage(target, 0, Orientation8.Left, -1);
            else if (hasExtras && FindOpenSubPage(0, 1) is { } first && first < lastSubPage)
                SetCurrentSubPage(first, 0, Orientation8.Left);
            else
                SetCurrentPage(leadsToDiary ? DiaryPage : 0, 0, Orientation8.Left, -1);
        }
        else if (IsPageUnlocked(target))
            SetCurrentPage(target, 0, Orientation8.Right, -1);
        else if (hasExtras && FindOpenSubPage(lastSubPage, -1) is { } subPage)
            SetCurrentSubPage(subPage, 0, Orientation8.Right);
        else if (FindOpenPage(last - (hasDiaryPage && mCurrentPage == DiaryPage ? 2 : 1), -1) is { } page)
            SetCurrentPage(page, 0, Orientation8.Right, 0);
    }

    private int? FindOpenPage(int from, int step) => FindOpen(from, step, Main.Order.Count, IsPageUnlocked);

    private int? FindOpenSubPage(int from, int step) => FindOpen(from, step, Extras.Order.Count, IsSubPageUnlocked);

    private static int? FindOpen(int from, int step, int count, Func<int, bool> isOpen)
    {
        for (var i = from; i >= 0 && i < count; i += step)
        {
            if (isOpen(i))
                return i;
        }
        return null;
    }

    public void ActivateSwitches()
    {
        var hasSwitches = IsPageUnlocked(0) && (IsPageUnlocked(1) || (GameManager.IsDLC && IsPageUnlocked(6)));
        if (hasSwitches)
            Activate(SwitchRight, SwitchLeft);
        else
            Deactivate(SwitchRight, SwitchLeft);
        if (hasSwitches && mGameManager.IsUsingGamepad())
            Activate(SwitchRightKey, SwitchLeftKey);
        else
            Deactivate(SwitchRightKey, SwitchLeftKey);
    }

    public void OnSwitchModeChange()
    {
        if (mDMAActive && IsOnTop)
            ActivateSwitches();
    }

    private bool IsOnTop => mGameManager.GetCurrentGameState() == GameState.PauseDMA;

    public bool IsMostRightTab(HudElement aElement)
    {
        if (aElement.Name is mExtrasTab or ReturnTab || (GameManager.IsDLC && aElement.Name == "HudPauseDMAParvusButton"))
            return true;
        return IsExtraPages()
            ? FindOpenSubPage(Extras.Order.Count - 1, -1) is { } subPage && aElement.Name == mSubPageTab[subPage]
            : FindOpenPage(GetLastActiveDMAPage() - 1, -1) is { } page && aElement.Name == mPageTab[page];
    }

    /// <summary>The last page shows.</summary>
    public bool IsExtraPages() => mCurrentPage == GetLastActiveDMAPage();

    public int GetLastActiveDMAPage() => Main.Order.Count - 1;

    public int GetCurrentPage() => mCurrentPage;

    public int GetLastOpenPage() => mCurrentPage;

    public int GetDefaultPage() => 0;

    public int GetCurrentSubPage() => mCurrentSubPage;

    public bool IsDMAActive() => mDMAActive;

    /// <summary>Neither the list nor the page changes until <see cref="UnBlock"/>.</summary>
    public void Block() => mBlocked = true;

    public void UnBlock() => mBlocked = false;

    public bool IsBlocked() => mBlocked;
}
