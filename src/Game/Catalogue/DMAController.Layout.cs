using System.Numerics;

namespace NightShift.Game;

// Places the rows of the page, at every step of a scroll. All lengths are those of a screen 1080 high.
public partial class DMAController
{
    /// <summary>Visible height of the list.</summary>
    public const float mPageFrameHeight = 600;

    /// <summary>Upper edge and middle of the list, from the middle of the screen.</summary>
    public const float ListTop = 110, ListMiddle = -200;

    private const float TextWidth = 820;
    private const float FactLeft = -375;
    private const float LinkColumn = 164;
    private const float FilmWidth = 738, FilmHeight = 415.125f, BelowFilm = 118;
    private const float ColleagueHeight = 230;

    /// <summary>What a page that fits its frame can scroll.</summary>
    private const float NoRange = 0.01f;

    private string mTextPack = "";
    private HudElement? mFirstElement;

    /// <summary>The window changed its size while a film filled it.</summary>
    private bool mAreRowsOutdated;

    /// <summary>One walk down the page. It is no field, since a layout may scroll and so start another.</summary>
    private struct Walk
    {
        public bool AreTextsNew;
        public bool SeeksEntry;
        public float Middle;

        /// <summary>Upper edge of the next row: 0 at the top of the frame, less below it.</summary>
        public float Cursor;
        public float Height;
        public float ScrollTarget;

        /// <summary>The entry just placed has left the frame at the top.</summary>
        public bool IsOffTop;

        /// <summary>A link that waits for the second of its pair.</summary>
        public HudDMAListLink? OpenLink;

        public void Advance(float by) => (Cursor, Height) = (Cursor - by, Height + by);
    }

    public void ShowList(bool lHasToScrollToElement)
    {
        HideList();
        UpdateDMAList(true, lHasToScrollToElement);
    }

    public void HideList()
    {
        Deactivate(MainDescription, nameof(HudDMAListColleague));
        mPooledRows.ForEach(mHudManager.DeactivateHudElement);
    }

    public bool IsFirstElement(HudElement aElement) => mFirstElement == null || mFirstElement == aElement;

    /// <summary>True when nothing of the page is left in the frame.</summary>
    /// <param name="aEventsChanged">Texts, colours and folds are set anew.</param>
    public bool UpdateDMAList(bool aEventsChanged, bool lHasToScrollToCurrentElement)
    {
        aEventsChanged |= mAreRowsOutdated;
        mAreRowsOutdated = mBlocked && aEventsChanged;
        if (mBlocked)
            return true;
        var (section, number) = Shown;
        var ids = section.PageAt(number)?.mElements ?? [];
        mFirstElement = null;
        var walk = new Walk
        {
            AreTextsNew = aEventsChanged,
            SeeksEntry = lHasToScrollToCurrentElement,
            Middle = mScrollDisplacement + ListMiddle,
            Cursor = mCurrentYStart,
            IsOffTop = true,
        };
        for (var i = 0; i < ids.Count; i++)
            LayOut(ref walk, section.Elements.GetValueOrDefault(ids[i]), i);

        var isLong = walk.Height > mPageFrameHeight;
        mActualPageHeight = isLong ? walk.Height - mPageFrameHeight : NoRange;
        if (isLong)
            Activate(ScrollBar, ScrollBarSelector);
        else
            Deactivate(ScrollBar, ScrollBarSelector);
        // Without a bar there would be no way back.
        if (!isLong && mCurrentYStart > 0)
        {
            mCurrentYStart = 0;
            return UpdateDMAList(false, false);
        }
        if (!lHasToScrollToCurrentElement)
            mCurrentElement = 0;
        ResetScrollBar();
        if (lHasToScrollToCurrentElement)
            ScrollToPercentage(isLong ? Math.Clamp(walk.ScrollTarget / mActualPageHeight, 0, 1) : 0);
        return walk.IsOffTop;
    }

    private void LayOut(ref Walk walk, DMAElement? entry, int place)
    {
        walk.IsOffTop = false;
        if (entry?.mElementType != DMAElement.Link)
            walk.OpenLink = null;
        if (entry is null)
            return;
        var stage = GetCorrectUnlockableIndex(entry.mDescriptions, entry.mElementType == DMAElement.Title ? "" : entry.elementid);
        if (stage == Locked)
            return;
        switch (entry.mElementType)
        {
            case DMAElement.Space:
                walk.IsOffTop = walk.Cursor > 0;
                walk.Advance(entry.amount);
                break;
            case DMAElement.Title when mDMAMainTitle != null:
                LayOutHeading(ref walk, mDMAMainTitle, entry.mDescriptions[stage].id);
                break;
            case DMAElement.Description when mDMAMainDescription != null:
                mDMAMainDescription.TextQuadSize.X = TextWidth;
                LayOutText(ref walk, mDMAMainDescription, 0, entry.mDescriptions[stage].id, gap: 25);
                break;
            case DMAElement.Video:
                LayOutFilm(ref walk, entry.additionalid);
                break;
            case DMAElement.TitleWithDescription:
                LayOutFact(ref walk, entry, stage, place);
                break;
            case DMAElement.Colleague when mColleague != null:
                LayOutColleague(ref walk, mColleague, entry, stage, place);
                break;
            case DMAElement.Link:
                LayOutLink(ref walk, entry, mDMALinks[place]);
                break;
        }
    }

    private void LayOutHeading(ref Walk walk, HudDMAListMainTitle row, string textId)
    {
        var language = TextModule.GetInstance().GetSelectedLanguage();
        var isExtra = ExtraPagesCondition();
        var height = !isExtra ? 120 : language == Language.SimplifiedChinese ? 220 : 190;
        var (size, gap) = !isExtra ? (3f, 0) : language == Language.Russian && mCurrentSubPage == 4 ? (2.1f, 0) : (2.5f, 10);
        if (isExtra)
            walk.Cursor -= 15;
        if (Place(walk, row, 0))
            row.Write(mTextPack, textId, false);
        ShowUnlessOffTop(ref walk, row, height);
        walk.Advance(height + gap);
        row.SetCharacterSize(size);
    }

    private void LayOutColleague(ref Walk walk, HudDMAListColleague row, DMAElement entry, int stage, int place)
    {
        if (walk.SeeksEntry && place == mCurrentElement)
            walk.ScrollTarget = walk.Height;
        if (Place(walk, row, 0))
        {
            row.Write(mTextPack, entry.mDescriptions[stage].id, false);
            row.ShowPortrait(entry.additionalid);
        }
        ShowUnlessOffTop(ref walk, row, ColleagueHeight);
        walk.Advance(ColleagueHeight);
    }

    private void LayOutText(ref Walk walk, HudDMAListElement row, float x, string textId, float gap)
    {
        if (Place(walk, row, x))
            row.Write(mTextPack, textId, false);
        ShowUnlessOffTop(ref walk, row, row.GetHudHeight());
        walk.Advance(row.GetHudHeight() + gap);
    }

    private void LayOutFilm(ref Walk walk, string name)
    {
        if (mHudVideoPlayerDMA != null && mHudVideoPlayerDMA.CanWork())
        {
            var film = mHudVideoPlayerDMA;
            mHudManager.ActivateHudElement(film);
            var file = mGameManager.GetProperVideoName(name);
            if (file != film.GetVideoName())
                film.LoadVideo(file, 0, true);
            film.SetTransform(walk.Middle, walk.Cursor + ListTop - FilmHeight / 2, FilmWidth, FilmHeight);
            walk.IsOffTop = walk.Cursor > FilmHeight;
            if (walk.IsOffTop)
                film.Hide();
            else
                film.Show();
            walk.Advance(FilmHeight);
        }
        walk.Advance(BelowFilm);
    }

    private void LayOutFact(ref Walk walk, DMAElement entry, int stage, int place)
    {
        var (title, arrow, description) = (mDMATitles[place], mDMAArrows[place], mDMADescriptions[place]);
        title.TextQuadSize.X = description.TextQuadSize.X = TextWidth;
        if (Place(walk, title, FactLeft))
        {
            FoldAndColor(title, entry);
            title.Write(mTextPack, entry.additionalid, true);
        }
        mHudManager.ActivateHudElement(arrow);
        arrow.positionOffset =
            new Vector2(walk.Middle - 555 + arrow.GetExtraOffsetX(), walk.Cursor + ListTop - 160 + arrow.GetExtraOffsetY());
        arrow.RecalculateTransforms();

        var height = title.GetHudHeight();
        ShowUnlessOffTop(ref walk, title, height);
        if (walk.IsOffTop)
        {
            arrow.Hide();
        }
        else
        {
            arrow.Show();
            mFirstElement ??= title;
        }
        walk.Advance(title.IsExpanded() ? height - 16 : height);
        if (walk.SeeksEntry && place == mCurrentElement)
        {
            title.SetExpandedWithoutUpdatingList();
            walk.ScrollTarget = walk.Height - (height + RoomAboveEntry);
            mHudManager.SetFocus(title, false);
        }
        arrow.SetExpanded(title.IsExpanded());
        if (title.IsExpanded())
            LayOutText(ref walk, description, FactLeft, entry.mDescriptions[stage].id, gap: 22);
        else
            mHudManager.DeactivateHudElement(description);
    }

    private static float RoomAboveEntry => TextModule.GetInstance().GetSelectedLanguage() switch
    {
        Language.Russian => 74,
        Language.Japanese or Language.SimplifiedChinese => 75,
        Language.Korean => 69,
        _ => 77,
    };

    /// <summary>What is new, or solves the level, stands out; the rest folds up to make room for it.</summary>
    private void FoldAndColor(HudDMAListTitle title, DMAElement entry)
    {
        var hasNews = mGameManager.HasJustUpdatedDMAElements();
        // The first fact about somebody who shares the page comes with his own event.
        var isNew = mGameManager.IsDMAJustUpdatedElement(entry.elementid) ||
            entry.mDescriptions.Exists(stage => mGameManager.IsDMAJustUpdatedElement(stage.unlockdata));
        var standsOut = isNew || (!hasNews && mGameManager.IsLevelDMAHint(entry.elementid));
        if (isNew || (standsOut && !mHasShownHintAndDeactivated))
            title.SetExpandedWithoutUpdatingList();
        else if (!standsOut && (hasNews || (mLevelHintIsUnLocked && !mHasShownHintAndDeactivated)))
            title.SetUnExpandedWithoutUpdatingList();
        (title.NormalColor, title.OverColor) = standsOut ? (hintColor, hintColorHover) : (blueColor, blueColorHover);
        title.ClickedColor = clickedColor;
        title.UpdateTextColor();
    }

    private void LayOutLink(ref Walk walk, DMAElement entry, HudDMAListLink row)
    {
        row.SetLinkID(entry.additionalid);
        // The search answers page 0 for an entry whose page is locked.
        var target = Main.PageAt(row.GetPage());
        var key = Main.FindNamed(entry.additionalid)?.elementid;
        if (target is null || !IsPageUnlocked(row.GetPage()) ||
            (key is null ? Main.Order[row.GetPage()] != entry.additionalid : !target.mElements.Contains(key)))
            return;
        var first = walk.OpenLink;
        if (first != null)
            walk.Advance(first.GetHudHeight());
        walk.OpenLink = first == null ? row : null;
        LayOutText(ref walk, row, first == null ? -LinkColumn : LinkColumn, entry.elementid, gap: 40);
    }

    /// <summary>Puts a row at the cursor. True when it needs its text.</summary>
    private bool Place(in Walk walk, HudDMAListElement row, float x)
    {
        var isNew = !mHudManager.IsHudElementActive(row.Name);
        row.positionOffset = new Vector2(walk.Middle + x, walk.Cursor + ListTop);
        if (isNew)
            mHudManager.ActivateHudElement(row);
        row.RecalculateTransforms();
        return isNew || walk.AreTextsNew;
    }

    private static void ShowUnlessOffTop(ref Walk walk, HudDMAListElement row, float height)
    {
        walk.IsOffTop = walk.Cursor > height;
        if (walk.IsOffTop)
            row.Hide();
        else
            row.Show();
    }
}
