/*
 * Records what the player finds out as persistent events, and scrolls the catalogue by key, by a
 * set distance or towards an element. TryScrollUp and TryScrollDown note the key for this frame
 * and scroll once it has been held long enough. LateUpdateScrolling has to run after them: it adds
 * up the holding times, then clears the notes. A target element or a forced amount advances only
 * in a frame without key scrolling, and the target goes first.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The catalogue: what the player has found out, and scrolling through it.
public partial class GameManager
{
    private const float ScrollSpeed = 800;

    /// <summary>Seconds a key is held before the list moves, and before the focus moves along.</summary>
    private const float ScrollDelay = 0.15f;
    private const float ScrollFocusDelay = 0.4f;

    private string mLastDMAUnlock = "";

    private readonly List<string> mLastDMAUnlockList = [];
    private float mTimeScrollingUp;
    private float mTimeScrollingDown;
    private bool mHasScrolledUpThisFrame;
    private bool mHasScrolledDownThisFrame;
    private HudElement? mHudElementToScrollTo;
    public float mForcedScrollAmount;
    /// <summary>
    /// A countdown of late updates, not a flag: TryChangePage sets 2, the first update leaves 1,
    /// and the second reaches 0 and focuses the tab.
    /// </summary>
    private int mHasToFocusTabNextFrame;
    private bool mPlayFxWhenStopScrolling;

    /// <summary>Unlocks an entry, with the title and the film that belong to a description.</summary>
    public void RegisterHability(string id)
    {
        // An entry already known plays no second animation.
        if (GameEventHappened(id))
            return;
        if (mHudPause != null)
            mHudPause.DoUnlockDMAStuffAnimation(id);
        SetPersistentEventHappened(id);
        // "X_DESCRIPTION" also records "X_MAIN_TITLE" and "X_VIDEO"; an id without that part
        // records only itself.
        if (!id.Contains("_DESCRIPTION"))
            return;
        SetPersistentEventHappened(id.Replace("_DESCRIPTION", "_MAIN_TITLE"));
        SetPersistentEventHappened(id.Replace("_DESCRIPTION", "_VIDEO"));
    }

    public void SetLastDMAUnlocked(string id)
    {
        mLastDMAUnlock = id;
        // Ids pile up here until ClearLastDMAUnlockList, while mLastDMAUnlock keeps just the
        // newest.
        mLastDMAUnlockList.Add(id);
    }

    public bool IsDMAJustUpdatedElement(string id) => mLastDMAUnlockList.Contains(id);

    public bool HasJustUpdatedDMAElements() => mLastDMAUnlockList.Count > 0;

    public void ClearLastDMAUnlockList() => mLastDMAUnlockList.Clear();

    public string[] GetLevelHints() => mManagerController.mLevelDMAHintsIds;

    public bool IsLevelDMAHint(string id) => GetLevelHints().Contains(id);

    public void DisableAllDMA() => mDMAController.DisableAllDMA();

    public void SetHudElementToScrollTo(HudElement? aElement)
    {
        mHudElementToScrollTo = aElement;
        // A distance left over from before would otherwise go on once the element is reached.
        mForcedScrollAmount = 0;
    }

    public void SetForcedScrollAmount(float aForcedScrollAmount) => mForcedScrollAmount = aForcedScrollAmount;

    public float GetTimeScrollingUp() => mTimeScrollingUp;

    public void PlayFxWhenStopScrolling() => mPlayFxWhenStopScrolling = true;

    public bool CanScrollConditions()
    {
        if (mHudManager.mFocusedElement is not { } focused || GetCurrentGameState() != GameState.PauseDMA || IsCatalogueVideoLarge())
            return false;
        // Either the scroll bar itself has the focus, or a catalogue entry has it while the bar is
        // active.
        return focused.Name == DMAController.ScrollBar || (mHudManager.IsHudElementActive(DMAController.ScrollBar) && focused.IsDMAElement());
    }

    public void TryChangePageRight() => TryChangePage("HudDMASwitchRight", "NextChapterButton");

    public void TryChangePageLeft() => TryChangePage("HudDMASwitchLeft", "PrevChapterButton");

    public void TryScrollUp(float aAmount)
    {
        if (!mGamePaused || !CanScrollConditions())
            return;
        // Noted before the delay is tested: otherwise the holding time would stay at 0 and
        // scrolling would never begin. If both directions are tried in one frame, the later call
        // wins.
        mHasScrolledUpThisFrame = true;
        mHasScrolledDownThisFrame = false;
        if (mTimeScrollingUp < ScrollDelay)
            return;
        // At full amount after 1 second the speed is 1100 + 700 = 1800, which is 36 in a frame of
        // 0.02 s; the cap of 10000 is met after about 3.6 s. Amounts up to 0.85 ignore the time:
        // 0.425 gives a speed of 500.
        mDMAController.Scroll(-ScrollOfFrame(aAmount, mTimeScrollingUp));
        // At the very top the focus stays where it is.
        if (mTimeScrollingUp >= ScrollFocusDelay && mDMAController.GetScrollPercentage() > 0)
            mHudManager.MoveFocusedElement(OrientationBasic.Up, true);
    }

    public void TryScrollDown(float aAmount)
    {
        if (!mGamePaused || !CanScrollConditions())
            return;
        mHasScrolledDownThisFrame = true;
        mHasScrolledUpThisFrame = false;
        if (mTimeScrollingDown < ScrollDelay)
            return;
        mDMAController.Scroll(ScrollOfFrame(aAmount, mTimeScrollingDown));
        if (mTimeScrollingDown >= ScrollFocusDelay && mDMAController.GetScrollPercentage() < 1)
            mHudManager.MoveFocusedElement(OrientationBasic.Down, true);
    }

    /// <summary>A key held all the way scrolls faster and faster.</summary>
    private static float ScrollOfFrame(float amount, float seconds) => Time.Delta *
        (amount > 0.85f ? MathF.Min(10000, 1100 + 700 * seconds * seconds) : amount / 0.85f * 1000);

    private bool IsCatalogueVideoLarge() => mHudVideoPlayer != null && mHudVideoPlayer.mDMAFullscreen;

    private void TryChangePage(string pageButton, string chapterButton)
    {
        if (mGamePaused && GetCurrentGameState() == GameState.PauseDMA && !IsCatalogueVideoLarge())
        {
            // A paused catalogue without this button ends here and never tries the chapter button.
            if (!mHudManager.IsHudElementActive(pageButton))
                return;
            mHudManager.GetHudElement(pageButton)?.ForceDoClick();
            mHasToFocusTabNextFrame = 2;
        }
        else if (GetCurrentGameState() == GameState.SelectLevel && mHudManager.IsHudElementActive(chapterButton))
            mHudManager.GetHudElement(chapterButton)?.ForceDoClick();
    }

    private void LateUpdateScrolling()
    {
        if (mHasToFocusTabNextFrame > 0 && --mHasToFocusTabNextFrame == 0)
            mHudManager.FocusCurrentPageTab();

        mTimeScrollingUp = mHasScrolledUpThisFrame ? mTimeScrollingUp + Time.Delta : 0;
        mTimeScrollingDown = mHasScrolledDownThisFrame ? mTimeScrollingDown + Time.Delta : 0;
        if (mTimeScrollingUp >= ScrollFocusDelay || mTimeScrollingDown >= ScrollFocusDelay)
        {
            // Holding a key for 0.4 s gives up the automatic scroll; a shorter press only
            // interrupts it.
            mHudElementToScrollTo = null;
            mPlayFxWhenStopScrolling = false;
        }
        if (!mHasScrolledUpThisFrame && !mHasScrolledDownThisFrame)
        {
            mPlayFxWhenStopScrolling = false;
            if (mHudElementToScrollTo != null)
                ScrollToElement(mHudElementToScrollTo);
            else if (mForcedScrollAmount != 0)
                ScrollByForcedAmount();
        }
        mHasScrolledUpThisFrame = mHasScrolledDownThisFrame = false;
    }

    private void ScrollToElement(HudElement target)
    {
        // A row hangs from its place: all of it must come above the lower edge of the frame.
        var height = target.positionOffset.Y;
        // The quad's height is divided by the zoom to match the list's measure. Were ListTop 0,
        // the frame 500 and the row 80, lowest would be -420: a row at -40 scrolls up, one at -450
        // scrolls down, and one between has arrived. A disabled target is dropped at once.
        var lowest = DMAController.ListTop - DMAController.mPageFrameHeight + target.quad.height / mCameraManager.mZoom;
        if (target.IsEnabled() && height > -50)
            mDMAController.Scroll(-ScrollSpeed * Time.Delta);
        else if (target.IsEnabled() && height < lowest)
            mDMAController.Scroll(ScrollSpeed * Time.Delta);
        else
            mHudElementToScrollTo = null;
    }

    private void ScrollByForcedAmount()
    {
        // A step never exceeds what is left and keeps its sign. With -20 to go and frames of 0.02
        // s, the first step is -16 and the second -4.
        var step = MathF.CopySign(MathF.Min(ScrollSpeed * Time.Delta, MathF.Abs(mForcedScrollAmount)), mForcedScrollAmount);
        mDMAController.Scroll(step);
        mForcedScrollAmount -= step;
        var place = mDMAController.GetScrollPercentage();
        if (step < 0 ? place >= 0.01f : place <= 0.99f)
            return;
        // Within a hundredth of the end it is heading for, the list snaps to that end and the
        // remaining distance is dropped.
        mDMAController.ScrollToPercentage(step < 0 ? 0 : 1);
        mForcedScrollAmount = 0;
    }
}
