/*
 * Folds and unfolds the description of a catalogue entry. In Normal and Over, a touch-up on the
 * title or on its shown description notes the list's scroll position and which way to fold, then
 * enters Clicked. There Toggle acts once, provided the list has hardly moved, and the state goes
 * back to Over or Normal when nothing is held. Expand and UnExpand also update the list; the two
 * WithoutUpdatingList methods set only the flag.
 */
namespace NightShift.Game;

/// <summary>The title of an entry of the catalogue. A press on it, or on its description, unfolds and folds that.</summary>
public class HudDMAListTitle : HudDMAListDescription
{
    /// <summary>
    /// Far from the 0 to 1 that a scroll position spans, so an unset mDMAScroll fails the drift
    /// test in Toggle.
    /// </summary>
    private const float NoScroll = -10;

    /// <summary>A list that moves by more than this part of its way between the press and the next frame was being dragged.</summary>
    private const float MostDrift = 0.005f;

    internal HudDMAListDescription? mDescription;

    private bool mIsExpanded;
    private bool mHasToExpand, mHasToUnExpand;
    private float mDMAScroll = NoScroll;

    private HudDMAListDescription? ShownDescription => mIsExpanded ? mDescription : null;

    public override void Initialize()
    {
        // The arrow counts as a part of it.
        clickQuadOffsetLeft += 40;
        base.Initialize();
    }

    public bool IsExpanded() => mIsExpanded;

    public void SetExpandedWithoutUpdatingList() => mIsExpanded = true;

    public void SetUnExpandedWithoutUpdatingList() => mIsExpanded = false;

    public void Expand()
    {
        // Set before the list is updated, so that IsExpanded already gives the new answer while
        // that runs.
        mIsExpanded = true;
        mDMAController.UpdateDMAList(false, false);
        if (mDescription != null)
            mDMAController.Reveal(this, mDescription);
    }

    public void UnExpand()
    {
        mIsExpanded = false;
        mDMAController.UpdateDMAList(false, false);
        // A folded description must not keep the focus, so it passes to the title.
        if (mDescription != null && mHudManager.GetFocusedElement() == mDescription)
            mHudManager.SetFocus(this, true);
    }

    /// <summary>
    /// Sets just the flag that leads away from the present state. If that state changes before
    /// UpdateClicked looks, the flag no longer fits it and nothing is toggled.
    /// </summary>
    public void ExpandIfNeeded() => (mHasToExpand, mHasToUnExpand) = (!mIsExpanded, mIsExpanded);

    public override float GetHudHeight() => quad.height / mCameraManager.mZoom;

    public override void OnFocus()
    {
        base.OnFocus();
        mGameManager.SetHudElementToScrollTo(this);
    }

    public override void OnUnFocus()
    {
        base.OnUnFocus();
        mGameManager.SetHudElementToScrollTo(null);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var isFocused = (SubState == Over && HasFocus) || (ShownDescription is { } below && mHudManager.IsFocusedHudElement(below));
        if (isFocused)
            mArrow?.SetShown(IsBlinkOn || !mGameManager.mCursor.IsFocusModeActive);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal or Over => UpdateWaiting(),
        Clicked => UpdateClicked(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState == Deactivated)
            return;
        mArrow?.Show();
        if (newState.subState != Clicked)
        {
            lockTouchId = false;
            ClearLockedIds();
        }
        if (newState.subState == Over)
            TakeFocus();
        else if (newState.subState == Normal)
            (mHasToExpand, mHasToUnExpand, mDMAScroll) = (false, false, NoScroll);
        ShowLook(newState.subState);
    }

    private void ShowLook(int look)
    {
        ForceUpdateTextColor(ToSub(look));
        ShowArrow(look);
    }

    private void ShowArrow(int look) => mArrow?.SetAnimation(look switch { Over => "Over", Clicked => "Clicked", _ => "Normal" });

    private StatePair UpdateWaiting()
    {
        ShowArrow(SubState);
        if (!IsCatalogueOnTop)
            return currentState;
        // A folded description is null here, so only the title's own touch-up matters then.
        if (!mHasTouchUp && ShownDescription?.HasBeenClickedAndReleased() != true)
            return ToSub(IsPointedAt(this) || IsPointedAt(ShownDescription) ? Over : Normal);
        mDMAScroll = mDMAController.GetScrollPercentage();
        ExpandIfNeeded();
        return ToSub(Clicked);
    }

    private StatePair UpdateClicked()
    {
        // Toggle may have put on the Over look under a locked touch; the arrow must not be set
        // back while that lasts.
        if (!HasLockedTouch())
            ShowArrow(Clicked);
        if (mIsExpanded ? mHasToUnExpand : mHasToExpand)
            Toggle();
        var isHeld = HasLockedTouch() || mHasTouch || ShownDescription?.IsClickedDownOrStay() == true;
        return isHeld ? currentState : ToSub(HasFocus ? Over : Normal);
    }

    private void Toggle()
    {
        mDMAController.SetHasShownHint();
        AudioManager.GetInstance().PlayFx("FxDMADesplegar");
        // Pressed at 0.400 and now at 0.403, the list was at rest and the entry toggles; at 0.410
        // it was being dragged and the request is dropped.
        if (MathF.Abs(mDMAController.GetScrollPercentage() - mDMAScroll) < MostDrift)
        {
            if (mIsExpanded)
                UnExpand();
            else
                Expand();
        }
        mHasToExpand = mHasToUnExpand = false;
        if (HasLockedTouch())
            ShowLook(Over);
    }
}
