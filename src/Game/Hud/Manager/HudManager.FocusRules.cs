namespace NightShift.Game;

// Where the nearest element would be the wrong one: the pause menu, the catalogue, the options and the lists of
// levels and profiles. The names are those of the elements on these screens.
public sealed partial class HudManager
{
    /// <summary>
    /// True when the move ends here. Otherwise the target, or none to look for the nearest element.
    /// </summary>
    private bool FindByRule(HudElement from, OrientationBasic direction, bool isScrolling, ref bool hasSounded, out HudElement? target)
    {
        target = null;
        switch (direction)
        {
            // The ends of the column of buttons; beside the last one stands the catalogue's page.
            case OrientationBasic.Up when from.Name == "HudPauseButtonContinue":
            case OrientationBasic.Down when from.Name == "HudPauseMenuButton":
                return true;
            case OrientationBasic.Up:
                target = FindAbove(from, isScrolling, ref hasSounded);
                return false;
            case OrientationBasic.Down:
                target = FindBelow(from, isScrolling);
                return false;
        }
        if (StaysSideways(from, direction))
            return true;
        target = direction == OrientationBasic.Left ? FindLeft(from) : FindRight(from, ref hasSounded);
        return false;
    }

    private HudElement? FindAbove(HudElement from, bool isScrolling, ref bool hasSounded)
    {
        if (from.Name == "HudPauseButtonRestart")
            return GetHudElement("HudPauseButtonSelectLevel");
        if (from.Name != ScrollBar)
            return null;
        if (isScrolling || !IsCatalogueAtTop())
            return GetValidDMAElement(OrientationBasic.Up, isScrolling);
        SoundOnce(ref hasSounded);
        return GetClosestDistanceDMATab();
    }

    private HudElement? FindBelow(HudElement from, bool isScrolling)
    {
        switch (from.Name)
        {
            case CatalogueButton when
                FirstActivated("HudPauseLogrosButtonA", "HudPauseLogrosButtonB", "HudPauseLogrosButtonC") is { } achievement:
                return achievement;
            case "ButtonBackOptionsLanguageSmall" or "ButtonBackOptionsLanguage"
                when mGameManager.GetCurrentGameState() == GameState.OptionsGraphics:
                return GetHudElement("CheckboxFullscreen");
            case ScrollBar:
                return GetValidDMAElement(OrientationBasic.Down, isScrolling);
            case "ButtonBackProfileBig" or "ButtonBackProfileSmall":
                return FirstActivated("ButtonProfile1Big", "ButtonProfile1Small");
            case "ButtonBackLevelBig" or "ButtonBackLevelSmall":
                return LastLevelOfFirstRow();
            case "HudPauseButtonContinue":
                return GetHudElement("HudPauseButtonSelectLevel");
            case "HudPauseButtonSelectLevel":
                return GetHudElement("HudPauseButtonRestart");
        }
        if (!from.IsDMATab())
            return null;
        return IsHudElementActive(ScrollBar) ? GetHudElement(ScrollBar) : GetValidDMAElement(OrientationBasic.Down, isScrolling);
    }

    private HudElement? FindLeft(HudElement from) => from.Name switch
    {
        "ButtonBackLevelBig" or "ButtonBackLevelSmall" => LastLevelOfFirstRow() ?? Focusable("PrevChapterButton"),
        "ButtonBackProfileBig" or "ButtonBackProfileSmall" => FirstActivated("ButtonProfile1Big", "ButtonProfile1Small"),
        _ => null,
    };

    private HudElement? FindRight(HudElement from, ref bool hasSounded)
    {
        // Beside a profile stands the button that deletes it, but not beside an empty one.
        if (from.Name is "ButtonProfile1Big" or "ButtonProfile1Small" or "ButtonProfile2Big" or "ButtonProfile2Small"
            or "ButtonProfile3Big" or "ButtonProfile3Small")
        {
            var hasDelete = GetHudElement($"ButtonProfile{from.Name["ButtonProfile".Length]}Delete")?.CanBeFocusedNow() == true;
            return hasDelete ? null : Focusable("ButtonBackProfileBig") ?? Focusable("ButtonBackProfileSmall");
        }
        if (from.Name != ScrollBar && !from.IsDMAElement())
            return null;
        SoundOnce(ref hasSounded);
        var scrolled = DMAController.GetInstance().GetScrollPercentage();
        if (IsHudElementActive(ScrollBar) && scrolled > 0.5f)
            return GetHudElement("HudPauseButtonRestart");
        return scrolled < 0.5f ? FirstActivated("HudPauseButtonSelectLevel") : null;
    }

    /// <summary>Sliders and selectors change their value instead; some buttons have nothing beside them.</summary>
    private bool StaysSideways(HudElement from, OrientationBasic direction)
    {
        var isLeft = direction == OrientationBasic.Left;
        switch (from.Name)
        {
            case "ButtonSelectProfile" or "ButtonDefault" or "ButtonSelectLevelSmall" or "ButtonContinue" or "ButtonApply"
                or "ButtonSelectProfileSmall" or "ButtonOptionsSmall" or "ButtonSelectLevel" or "ButtonQuit" or "ButtonOptions"
                or "CheckboxFullscreen" or "ButtonContinueSmall":
                return true;
            case "ComboboxQuality" or "ComboboxResolution" when from is HudSpriteCombobox selector:
                selector.ChangeValue(isLeft ? -1 : 1);
                AudioManager.GetInstance().PlayFx(MoveFx);
                return true;
            case "SliderEffects" or "SliderMusic" or "SliderVoices" or "SliderSensibility" when from is HudSlider slider:
                slider.SetValue(slider.GetValue() + (isLeft ? -0.15f : 0.1f));
                slider.SetTimeSinceClick();
                return true;
            case "PrevChapterButton" when isLeft && Focusable(from.Name) != null:
            case "NextChapterButton" when !isLeft && Focusable(from.Name) != null:
                var back = FirstActivated("ButtonBackLevelBig", "ButtonBackLevelSmall");
                mLastFocusedElement = back ?? from;
                if (back != null)
                    AudioManager.GetInstance().PlayFx(MoveFx);
                return true;
            case ScrollBar or "HudPauseMenuButton":
                return isLeft;
            default:
                return isLeft && from.IsDMAElement();
        }
    }

    /// <summary>Corrects what the nearest element would be in the list of levels and at the end of the catalogue's tabs.</summary>
    private HudElement Adjust(HudElement from, HudElement target, OrientationBasic direction)
    {
        switch (direction)
        {
            case OrientationBasic.Right:
                if (target.Name is "ButtonBackLevelBig" or "ButtonBackLevelSmall")
                    target = Focusable("NextChapterButton") ?? target;
                if (!DMAController.GetInstance().IsMostRightTab(from))
                    return target;
                var extras = from.Name is "HudPauseDMAExtrasButton" or "HudPauseDMAAlienButton"
                    ? null
                    : Focusable("HudPauseDMAExtrasButton") ?? Focusable("HudPauseDMAAlienButton");
                return extras ?? Focusable("HudPauseButtonContinue") ?? target;
            case OrientationBasic.Up or OrientationBasic.Down:
                var row = direction == OrientationBasic.Up ? 1 : 2;
                return target.Name switch
                {
                    "NextChapterButton" => Focusable($"ButtonLevel_{row}_4") ?? from,
                    "PrevChapterButton" => Focusable($"ButtonLevel_{row}_0") ?? from,
                    _ => target,
                };
            default:
                return target;
        }
    }

    private HudElement? LastLevelOfFirstRow()
    {
        for (var column = 4; column >= 0; column--)
        {
            if (GetHudElement($"ButtonLevel_0_{column}") is { } button && button.CanBeFocusedNow())
                return button;
        }
        return null;
    }

    private HudElement? Focusable(string name) =>
        IsHudElementActive(name) && activatedHudElements[name].CanBeFocusedNow() ? activatedHudElements[name] : null;

    private HudElement? FirstActivated(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
        {
            if (IsHudElementActive(name))
                return activatedHudElements[name];
        }
        return null;
    }

    private static void SoundOnce(ref bool hasSounded)
    {
        hasSounded = true;
        AudioManager.GetInstance().PlayFx(MoveFx);
    }
}
