using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Menus without a touch: arrows move the focus, the confirm button clicks what has it.
public sealed partial class HudManager
{
    private const string MoveFx = "FxMoveFocusedElement";
    private const string ScrollBar = DMAController.ScrollBar;
    private const string CatalogueButton = "HudPauseDMAButton";
    private const float DistanceToTakeFocusBack = 350;

    /// <summary>An element less far away than this in the direction of a move counts as beside, not beyond.</summary>
    private const float LeastStep = 25;

    public HudElement? mFocusedElement;
    private HudElement? mLastFocusedElement;

    /// <summary>Has been told that it has the focus.</summary>
    private HudElement? mShownFocus;

    /// <summary>The tab to return to from the top of the catalogue's list.</summary>
    private HudElement? mLastDMATab;
    private HudElement? mLastDMAElement;

    // The focus belongs to the keys until the pointer has moved far enough from here.
    private bool mNeedsMinimumDisplacementToFocus;
    private Vector2 mPositionToDisplaceFrom;
    private bool mIsUnselecting;

    /// <param name="IsArrows">Not the pointer puts it there. The element may have been drawn anew since it last had the focus.</param>
    public void SetFocus(HudElement? aElement, bool IsArrows)
    {
        // A button takes the focus anew for as long as it is pressed.
        if (aElement != mFocusedElement)
            mLastFocusedElement = mFocusedElement;
        mFocusedElement = aElement;
        if (IsArrows)
            mShownFocus = null;
    }

    public HudElement? GetFocusedElement() => mFocusedElement;

    public HudElement? GetLastFocusedElement() => mLastFocusedElement;

    public bool IsFocusedHudElement(HudElement aElement) =>
        mNeedsMinimumDisplacementToFocus && mFocusedElement != null && ReferenceEquals(mFocusedElement, aElement);

    /// <summary>An element is drawing itself as no longer focused.</summary>
    public bool IsUnselecting() => mIsUnselecting;

    public void SetFocusedElementToNull()
    {
        var element = mFocusedElement;
        mFocusedElement = mShownFocus = null;
        if (element == null)
            return;
        mIsUnselecting = true;
        element.UpdateResolution();
        mIsUnselecting = false;
    }

    public bool NeedsMinimumDisplacementToFocus() => mNeedsMinimumDisplacementToFocus;

    public void CancelNeedsMinimumDisplacement()
    {
        mNeedsMinimumDisplacementToFocus = false;
        SetFocusedElementToNull();
    }

    public bool HasMovedEnough() =>
        Vector2.Distance(mGameManager.TVModeInputPosition, mPositionToDisplaceFrom) > DistanceToTakeFocusBack;

    /// <summary>What lies under the pointer gets the focus, else what the screen starts with.</summary>
    public void ResetFocusOrSetToCurrentElement()
    {
        var wasDisabled = mHudDisabled;
        mHudDisabled = false;
        var element = FindUnderPointer(0, true, true);
        mHudDisabled = wasDisabled;
        if (element != null)
            SetFocus(element, false);
        else
            mGameManager.ResetInitialFocus();
    }

    public void SetFocusDependingOnSwitchMode()
    {
        if (IsPointerMode)
        {
            if (mGameManager.IsMenuState())
                SetFocusedElementToNull();
            mNeedsMinimumDisplacementToFocus = false;
        }
        else
        {
            mNeedsMinimumDisplacementToFocus = true;
            if (mFocusedElement == null && mGameManager.IsMenuState())
                ResetFocusOrSetToCurrentElement();
        }
        if (mGameManager.mVavove != null && mCurrentConnectable == null)
            ResetCurrentConnectable();
    }

    public void OnSwitchModeChange() => SetFocusDependingOnSwitchMode();

    public void SetFocusOnDeactivateCursorMode()
    {
        if (!mGameManager.IsMenuState())
            return;
        mNeedsMinimumDisplacementToFocus = true;
        ResetFocusOrSetToCurrentElement();
        mNeedsMinimumDisplacementToFocus = false;
    }

    /// <summary>Keys or a gamepad steer: what has the focus keeps it, and looks like it.</summary>
    private void ShowFocus()
    {
        // A row that a held key scrolls out of the frame keeps the focus, or the list would stop.
        if (mFocusedElement is { } focused && !(IsActivated(focused) && (focused.CanBeFocusedNow() || focused.IsDMAElement())))
            SetFocusedElementToNull();
        if (mFocusedElement != null && !ReferenceEquals(mFocusedElement, mShownFocus))
            mFocusedElement.OnFocus();
        mShownFocus = mFocusedElement;
    }

    private bool IsPointerMode => GameManager.IsTVMode && mGameManager.mCursor != null && mGameManager.mCursor.GetCursorModeActive();

    private void GiveFocusBackToPointer()
    {
        if (!mNeedsMinimumDisplacementToFocus || !IsPointerMode)
            return;
        if (mGameManager.IsMenuState() ? HasMovedEnough() : mGameManager.GetCurrentGameState() == GameState.Playing)
            CancelNeedsMinimumDisplacement();
    }

    /// <summary>One press of an arrow, or the list of the catalogue scrolling under the focus.</summary>
    public void MoveFocusedElement(OrientationBasic aDirection, bool aIsScrolling)
    {
        if (IsFocusHeld())
            return;
        if (!aIsScrolling)
        {
            mNeedsMinimumDisplacementToFocus = true;
            mPositionToDisplaceFrom = mGameManager.TVModeInputPosition;
        }
        if (mFocusedElement == null && !StartFocus(aDirection))
            return;

        var from = mFocusedElement!;
        var hasSounded = false;
        HudElement? to;
        if (from.IsDMAElement() && aDirection is (OrientationBasic.Up or OrientationBasic.Down))
        {
            to = FromCatalogueRow(from, aDirection, aIsScrolling);
        }
        else
        {
            if (FindByRule(from, aDirection, aIsScrolling, ref hasSounded, out to))
                return;
            to = Adjust(from, to ?? FindNearest(from, aDirection), aDirection);
        }
        if (to == null)
            return;
        if (to != from && !aIsScrolling && from.Name != ScrollBar)
            SoundMove(from, to, hasSounded);
        mLastFocusedElement = from;
        mFocusedElement = to;
    }

    private bool IsFocusHeld() => !mGameManager.IsNotResetingOrLoadingNextLevel() || IsCatalogueVideoFullScreen();

    /// <summary>The first arrow only shows where the focus is, except on the way into the catalogue.</summary>
    private bool StartFocus(OrientationBasic direction)
    {
        ResetFocusOrSetToCurrentElement();
        if (mFocusedElement == null)
            return false;
        if (mFocusedElement.Name == CatalogueButton && mGameManager.GetCurrentGameState() == GameState.PauseDMA && IsHudElementActive(ScrollBar))
        {
            SetFocus(GetHudElement(ScrollBar), true);
            return true;
        }
        if (mFocusedElement.IsDMATab() && direction == OrientationBasic.Down)
            return true;
        if (!mFocusedElement.IsDMAElement())
            AudioManager.GetInstance().PlayFx(MoveFx);
        return false;
    }

    private HudElement? FromCatalogueRow(HudElement from, OrientationBasic direction, bool isScrolling)
    {
        var isTop = direction == OrientationBasic.Up && !isScrolling && IsCatalogueAtTop() && DMAController.GetInstance().IsFirstElement(from);
        return isTop && IsActivated(mLastDMATab) ? mLastDMATab : GetValidDMAElement(direction, isScrolling);
    }

    private static bool IsCatalogueAtTop() => Maths.Approximately(DMAController.GetInstance().mCurrentYStart, 0);

    private void SoundMove(HudElement from, HudElement to, bool hasSounded)
    {
        if (to.IsDMAElement())
            mGameManager.PlayFxWhenStopScrolling();
        else if (!hasSounded && !(to.Name == ScrollBar && (from.IsDMATab() || from.IsDMAElement() || from.Name == CatalogueButton)))
            AudioManager.GetInstance().PlayFx(MoveFx);
    }

    /// <summary>The nearest element that lies beyond a small margin in that direction, else the one that has the focus.</summary>
    private HudElement FindNearest(HudElement from, OrientationBasic direction)
    {
        var isSideways = direction is OrientationBasic.Left or OrientationBasic.Right;
        var way = direction switch
        {
            OrientationBasic.Up => Vector2.UnitY,
            OrientationBasic.Down => -Vector2.UnitY,
            OrientationBasic.Left => -Vector2.UnitX,
            _ => Vector2.UnitX,
        };
        return FindNearest(from, element =>
            Vector2.Dot(element.Transform.Position.ToVector2() - from.Transform.Position.ToVector2(), way) > LeastStep &&
            !(isSideways && (element.IsDMAElement() || element.IsDMATab() != from.IsDMATab()))) ?? from;
    }

    private HudElement? FindNearest(HudElement from, Predicate<HudElement> isWanted)
    {
        HudElement? nearest = null;
        var least = float.MaxValue;
        foreach (var element in activatedHudElementsOrderedList)
        {
            if (!element.CanBeFocusedNow() || !isWanted(element))
                continue;
            var distance = Vector2.Distance(element.Transform.Position.ToVector2(), from.Transform.Position.ToVector2());
            if (distance >= least)
                continue;
            least = distance;
            nearest = element;
        }
        return nearest;
    }

    /// <summary>The next row of the catalogue; where there is none, the list scrolls.</summary>
    public HudElement? GetValidDMAElement(OrientationBasic aDirection, bool aIsScrolling)
    {
        var from = mFocusedElement!;
        var hasScrollBar = IsHudElementActive(ScrollBar);
        if (aIsScrolling)
        {
            var row = aDirection is OrientationBasic.Up or OrientationBasic.Down ? FindRowInTheMiddle() : null;
            return row ?? (hasScrollBar ? GetHudElement(ScrollBar) : from);
        }
        if (aDirection is OrientationBasic.Left or OrientationBasic.Right)
            return from;

        var sign = aDirection == OrientationBasic.Up ? 1 : -1;
        var next = FindNearest(from, element =>
            element.IsDMAElement() && (element.Transform.Position.Y - from.Transform.Position.Y) * sign > 0);
        if (next != null)
            return next;
        if (hasScrollBar)
        {
            mGameManager.mForcedScrollAmount = -250 * sign;
            return from;
        }
        if (aDirection == OrientationBasic.Down)
            return from;
        if (!IsActivated(mLastDMATab))
            return null;
        AudioManager.GetInstance().PlayFx(MoveFx);
        return mLastDMATab;
    }

    private HudElement? FindRowInTheMiddle()
    {
        HudElement? nearest = null;
        foreach (var element in activatedHudElementsOrderedList)
        {
            if (element.IsDMAElement() && element.CanBeFocusedNow() &&
                (nearest is null || MathF.Abs(element.positionOffset.Y + 125) < MathF.Abs(nearest.positionOffset.Y + 125)))
                nearest = element;
        }
        return nearest;
    }

    public HudElement? GetClosestDistanceDMATab() => IsActivated(mLastDMATab)
        ? mLastDMATab
        : FindNearest(mFocusedElement!, static element => element.IsDMATab()) ?? GetHudElement("HudPauseButtonContinue");

    public void SetLastDMATabIfNull(HudElement aHudElement)
    {
        if (mLastDMATab == null)
            mLastDMATab = aHudElement;
    }

    public HudElement? GetLastDMAElement() => mLastDMAElement;

    public void FocusCurrentPageTab()
    {
        var catalogue = DMAController.GetInstance();
        foreach (var element in activatedHudElementsOrderedList)
        {
            var isCurrent = element switch
            {
                HudPauseDMAChangePageButton tab => tab.Page == catalogue.mCurrentPage,
                HudPauseDMAChangeSubPageButton tab => tab.Page == catalogue.mCurrentSubPage,
                _ => false,
            };
            if (!isCurrent)
                continue;
            SetFocus(element, true);
            return;
        }
    }

    /// <summary>The focus is on the tab of the page that shows already.</summary>
    public bool CurrentTabIsAlienAndSame() =>
        mFocusedElement is HudPauseDMAChangePageButton tab && tab.IsDMATab() && !DMAController.GetInstance().IsExtraPages() &&
        tab.Page == DMAController.GetInstance().mCurrentPage;

    /// <summary>The confirm button pressed in a menu.</summary>
    public bool ClickFocusedElement(bool aNeedsPressUpA)
    {
        if (GameManager.IsTVMode && !mNeedsMinimumDisplacementToFocus)
            return false;
        if (IsCatalogueVideoFullScreen())
        {
            mGameManager.DoGameAction(EGameAction.ESC);
            return false;
        }
        if (mFocusedElement == null || !mFocusedElement.CanClick() || !mFocusedElement.CanClickFocused())
            return false;
        if (IsCatalogueBackground(mFocusedElement))
        {
            if (!IsHudElementActive("HudVideoPlayerDMA") || DMAController.GetInstance().mCurrentYStart >= 300)
                return false;
            // A click brings the focus along, but a film cannot hold it.
            var focused = mFocusedElement;
            ForceDoClick("HudVideoPlayerDMA");
            mFocusedElement = focused;
            return true;
        }
        if (mFocusedElement is HudSlider slider)
            SetToDefault(slider);
        mFocusedElement.ForceDoClick();
        return true;
    }

    private bool IsCatalogueBackground(HudElement element) =>
        element.Name == ScrollBar || (element.IsDMAElement() && !element.CanBeFocusedNow()) || CurrentTabIsAlienAndSame();

    private static void SetToDefault(HudSlider slider)
    {
        var audio = AudioManager.GetInstance();
        switch (slider.Name)
        {
            case "SliderSensibility":
                slider.SetValue(InputManager.GetInstance().DefaultTVDistance);
                InputManager.GetInstance().SetTVDistance(InputManager.GetInstance().DefaultTVDistance);
                break;
            case "SliderEffects": slider.SetValue(audio.DefaultFxVolume); break;
            case "SliderMusic": slider.SetValue(audio.DefaultMusicVolume); break;
            case "SliderVoices": slider.SetValue(audio.DefaultVoiceVolume); break;
        }
    }

    public bool ClickFocusedElementStay() => HoldFocusedElement(EClickPhase.STAY);

    public bool ClickFocusedElementUp() => HoldFocusedElement(EClickPhase.UP);

    private bool HoldFocusedElement(EClickPhase phase)
    {
        if ((GameManager.IsTVMode && !mNeedsMinimumDisplacementToFocus) || mFocusedElement == null)
            return false;
        if (mFocusedElement.CanClick() && mFocusedElement.CanAClickStay() && mFocusedElement.CanClickFocused() && !IsCatalogueBackground(mFocusedElement))
            mFocusedElement.DoClick(ETouchId.AButton, phase, mFocusedElement.Transform.Position.ToVector2());
        return false;
    }
}
