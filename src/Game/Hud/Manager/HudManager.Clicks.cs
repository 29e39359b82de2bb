using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Who gets a touch. The first element that takes it keeps it until it ends, unless it lets touches through.
public sealed partial class HudManager
{
    /// <summary>Seconds that a touch may last to mean what lay under it when it began, wherever the camera has gone since.</summary>
    private const double LongestTap = 0.3;

    /// <summary>Seconds between the two presses of a double click.</summary>
    private const double DoubleClickTime = 0.4;

    /// <summary>Pixels that the hand moves meanwhile.</summary>
    private const float DoubleClickReach = 30;

    // By touch id: what the camera showed when it began, and how long that holds.
    private readonly (Vector2 Center, Vector2 Size, double End)[] mViewsAtPress = new (Vector2, Vector2, double)[(int)ETouchId.None];

    // By touch id: its last press, and who got it.
    private readonly (Vector2 Place, double Time, GameState Screen, HudElement? Owner)[] mLastPresses =
        new (Vector2, double, GameState, HudElement?)[(int)ETouchId.None];

    // By touch id; each element keeps the same in its own slots.
    private readonly HudElement?[] lockedHudElements = new HudElement?[(int)ETouchId.None];
    private bool mIsClickTouchLocked;
    private bool mHasBeenPressedClick;

    /// <summary>Some element has taken a touch in this frame.</summary>
    public bool mHasBeenPressed;

    /// <summary>Offers one touch, given in pixels, to the elements. True when one has taken it.</summary>
    public bool DoClick(Vector2 aScreenPosition, ETouchId aTouchId, EClickPhase aPhase)
    {
        var hud = ScreenToHud(aScreenPosition);
        if (aPhase == EClickPhase.DOWN)
        {
            mViewsAtPress[(int)aTouchId] = (GetHudCenter(), ScreenViewSize, Time.SinceStart + LongestTap);
            KeepDoubleClickTogether(aTouchId, aScreenPosition);
        }
        var owner = OwnerOf(aTouchId);
        // What is dragged follows the finger over the level that shows now.
        mCurrentWorldClickPosition = owner is HudElementDeviceSlider ? HudToWorld(hud) : TouchToWorld(hud, aTouchId);
        SortHudElementsIfNeeded();
        if (GameManager.IsTVMode && aTouchId == ETouchId.Touch_Click && mNeedsMinimumDisplacementToFocus && mGameManager.IsMenuState())
            return false;
        if (IsCatalogueVideoFullScreen() && LeaveCatalogueVideo(aTouchId, aPhase))
            return true;
        var isTaken = owner == null ? OfferFree(aTouchId, aPhase, hud) : OfferLocked(owner, aTouchId, aPhase, hud);
        if (aPhase == EClickPhase.DOWN)
            mLastPresses[(int)aTouchId].Owner = OwnerOf(aTouchId);
        mHasBeenPressed |= isTaken;
        mHasBeenPressedClick |= isTaken && IsPointerButton(aTouchId);
        return isTaken || owner != null;
    }

    /// <summary>
    /// When the first half of a double click has closed or opened a screen, the second is not meant for what lies there now:
    /// it belongs to the same element, or to nobody.
    /// </summary>
    private void KeepDoubleClickTogether(ETouchId touchId, Vector2 place)
    {
        ref var last = ref mLastPresses[(int)touchId];
        var screen = mGameManager.GetCurrentGameState();
        if (last.Owner != null && last.Screen != screen && Time.SinceStart - last.Time < DoubleClickTime &&
            Vector2.Distance(last.Place, place) < DoubleClickReach)
            LockTouchId(touchId, last.Owner);
        last = (place, Time.SinceStart, screen, null);
    }

    /// <summary>What a touch at that place of the HUD means in the level.</summary>
    public Vector2 TouchToWorld(Vector2 hud, ETouchId aTouchId)
    {
        var (center, size, end) = aTouchId < ETouchId.None ? mViewsAtPress[(int)aTouchId] : default;
        return Time.SinceStart < end ? center + (hud / ScreenViewSize - new Vector2(0.5f)) * size : HudToWorld(hud);
    }

    private bool OfferFree(ETouchId touchId, EClickPhase phase, Vector2 hud)
    {
        var isTaken = false;
        var count = mGameManager.IsNotResetingOrLoadingNextLevel() ? activatedHudElementsOrderedList.Count : 0;
        for (var i = 0; i < count && i < activatedHudElementsOrderedList.Count; i++)
        {
            var element = activatedHudElementsOrderedList[i];
            // Nobody sees where the wheel's two fingers come down, so they must not press what happens to lie there.
            if (MousePinch.IsUnderWay && element is not HudMapController)
                continue;
            if (!IsInUse(element) || element.IsPaused() || !IsExempt(element) || !element.DoClick(touchId, phase, hud))
                continue;
            // A finger that has just lifted would never let go again.
            if (element.lockTouchId && phase != EClickPhase.UP)
                LockTouchId(touchId, element);
            isTaken = true;
            if (!element.canClickThrough)
                return true;
        }
        if (!isTaken && mHudDisabled && mCantControlSignEnabled && !mGameManager.mGamePaused &&
            mHudCantControl != null && IsHudElementActive(mHudCantControl.Name))
            mHudCantControl.Show(!IsPointerButton(touchId));
        return isTaken;
    }

    private bool OfferLocked(HudElement owner, ETouchId touchId, EClickPhase phase, Vector2 hud)
    {
        var isTaken = false;
        if (mGameManager.IsNotResetingOrLoadingNextLevel())
        {
            for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
            {
                var element = activatedHudElementsOrderedList[i];
                if (element == owner || !IsInUse(element) || (mHudDisabled && !element.IgnoreHudDisabled))
                    continue;
                if (!element.lockTouchId && element.canClickThrough && element.clickPriority >= owner.clickPriority && element.CanClick(touchId))
                    isTaken |= element.DoClick(touchId, phase, hud);
            }
            if (IsInUse(owner) && !owner.IsStacked() && IsExempt(owner))
                isTaken |= owner.DoClick(touchId, phase, hud);
        }
        if (phase == EClickPhase.UP)
            UnlockTouchId(touchId);
        return isTaken;
    }

    /// <summary>Takes touches although the HUD may be disabled.</summary>
    private bool IsExempt(HudElement element) =>
        !mHudDisabled || element.IgnoreHudDisabled || element.Layer == BasicComponent.ELayer.MENU;

    private static bool IsPointerButton(ETouchId touchId) => touchId is ETouchId.Touch_Click or ETouchId.Touch_Drag;

    public bool IsCatalogueVideoFullScreen() =>
        mGameManager.mHudVideoPlayer != null && mGameManager.mHudVideoPlayer.mDMAFullscreen && mGameManager.IsGamePausedAndInMenu();

    /// <summary>Any tap closes a video of the catalogue that fills the screen.</summary>
    private bool LeaveCatalogueVideo(ETouchId touchId, EClickPhase phase)
    {
        if (touchId <= ETouchId.Touch_5 ? phase != EClickPhase.UP
            : phase != EClickPhase.DOWN || touchId is not (ETouchId.Touch_Click or ETouchId.AButton))
            return false;
        if (phase == EClickPhase.DOWN && GetHudElement("HudVideoPlayerDMA") is { } player)
            LockTouchId(touchId, player);
        else
            UnlockTouchId(touchId);
        mGameManager.DoGameAction(EGameAction.ESC);
        return true;
    }

    private HudElement? OwnerOf(ETouchId touchId) => touchId < ETouchId.None ? lockedHudElements[(int)touchId] : null;

    /// <summary>Binds a touch to an element. The first owner keeps it.</summary>
    public void LockTouchId(ETouchId aTouchID, HudElement aHudElement)
    {
        if (aTouchID >= ETouchId.None || IsTouchIDLocked(aTouchID))
            return;
        lockedHudElements[(int)aTouchID] = aHudElement;
        mIsClickTouchLocked |= aTouchID == ETouchId.Touch_Click;
        aHudElement.Lock(aTouchID);
    }

    public void UnlockTouchId(ETouchId aTouchID)
    {
        if (aTouchID >= ETouchId.None)
            return;
        mIsClickTouchLocked &= aTouchID != ETouchId.Touch_Click;
        if (OwnerOf(aTouchID) is { IsDestroyed: false } owner)
            owner.Release(aTouchID);
        lockedHudElements[(int)aTouchID] = null;
    }

    public bool IsTouchIDLocked(ETouchId aTouchID) => OwnerOf(aTouchID) != null;

    public bool IsLockedTouchIdHudElement(ETouchId aTouchID, HudElement aHudElement) =>
        ReferenceEquals(OwnerOf(aTouchID), aHudElement);

    public bool IsClickTouchLocked() => mIsClickTouchLocked;

    public void ClearLockedHudElements()
    {
        for (var id = ETouchId.Touch_1; id < ETouchId.None; id++)
            UnlockTouchId(id);
    }

    public bool HasBeenPressed() => mHasBeenPressed;

    public bool HasBeenPressedClick() => mHasBeenPressedClick;

    /// <summary>A whole click on an element that shows, wherever it is.</summary>
    public void ForceDoClick(string aName)
    {
        if (activatedHudElements.TryGetValue(aName, out var element))
            element.ForceDoClick();
    }

    public bool IsOverHudElement(out HudElement? aElement) => IsOverHudElement(0, false, false, out aElement);

    public bool IsOverHudElement(int aMinOverHudPriority, bool aOnlyTouchable, out HudElement? aElement) =>
        IsOverHudElement(aMinOverHudPriority, aOnlyTouchable, false, out aElement);

    /// <summary>What lies under the pointer, unless the focus belongs to the keys.</summary>
    public bool IsOverHudElement(int aMinOverHudPriority, bool aOnlyTouchable, bool aOnlyCanBeFocusedNow, out HudElement? aElement)
    {
        aElement = mNeedsMinimumDisplacementToFocus ? null : FindUnderPointer(aMinOverHudPriority, aOnlyTouchable, aOnlyCanBeFocusedNow);
        return aElement != null;
    }

    public HudElement? FindUnderPointer(int aMinOverHudPriority, bool aOnlyTouchable, bool aOnlyCanBeFocusedNow)
    {
        var hud = ScreenToHud(mGameManager.TVModeInputPosition);
        var world = HudToWorld(hud);
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
        {
            var element = activatedHudElementsOrderedList[i];
            if (!IsExempt(element) || element.Order < GetMinimumGraphicsZForHover() ||
                (aOnlyTouchable && !element.isTouchable) || element.IsTempDisabled() || element.MinOverHudPriority < aMinOverHudPriority)
                continue;
            if (element.IsOverHudElement(element.isMapElement ? world : hud) && (!aOnlyCanBeFocusedNow || element.CanBeFocusedNow()))
                return element;
        }
        return null;
    }
}
