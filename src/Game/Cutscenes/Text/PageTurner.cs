using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Turns the pages of a box's text: with its voice, on demand, or when the player skips. In between the box may hide its text.
/// </summary>
/// <param name="blockSkip">Called when a page has turned because its time was up.</param>
public sealed class PageTurner(DialogText text, Action blockSkip)
{
    private const int OnPause = HudSpriteResizableXTextBox.DialogControllerState.OnPause;
    private const float NoTiming = -1;

    public bool mForceNextText;

    /// <summary>Seconds that the pages share; -1 lets only the player turn them.</summary>
    public float mTotalTimeToWriteText = NoTiming;

    private float mTimeSinceTextStartedWriting;
    private bool mHasToHide, mHasToShow;

    private float TimeOfPage => mTotalTimeToWriteText * text.GetCurrentScrollPercOutOfTotal();

    public void Reset()
    {
        mForceNextText = mHasToHide = mHasToShow = false;
        mTotalTimeToWriteText = NoTiming;
    }

    public void ResetPageTimer() => mTimeSinceTextStartedWriting = 0;

    public void Hide() => mHasToHide = true;

    public void Show() => mHasToShow = true;

    /// <summary>The box's state for the next frame.</summary>
    public StatePair Update(StatePair state, HudSkipCutscene? skip)
    {
        if (state.mainState == OnPause)
        {
            if (!mHasToShow)
                return state;
            mHasToShow = false;
            text.GoToShow();
            return new StatePair(LogicComponent.LogicState.Idle);
        }
        var hasToGoOn = ReadSkip(skip);
        if (mHasToHide)
        {
            mHasToHide = false;
            text.GoToHide();
            return new StatePair(OnPause);
        }
        Turn(hasToGoOn);
        return state;
    }

    /// <summary>Consumes a press of the skip button. True when the text is to go on.</summary>
    private bool ReadSkip(HudSkipCutscene? skip)
    {
        var hasBeenClicked = skip != null && skip.HasBeenClicked();
        if (hasBeenClicked)
            SkipPage();
        var hasToGoOn = mForceNextText || hasBeenClicked;
        text.SetHasToScrollEndWaiting(hasToGoOn);
        return hasToGoOn;
    }

    private void Turn(bool hasToGoOn)
    {
        if (text.GetIsTextEnd())
            return;
        if (!text.GetHasToScroll() && hasToGoOn)
        {
            mForceNextText = false;
            text.ForceFillText();
        }
        mTimeSinceTextStartedWriting += Time.Delta;
        if (!text.GetHasToScroll() || mTotalTimeToWriteText == NoTiming || mTimeSinceTextStartedWriting < TimeOfPage)
            return;
        ResetPageTimer();
        text.SetHasToScrollEndWaiting(true);
        blockSkip();
    }

    /// <summary>The voice moves on as far as the text does.</summary>
    private void SkipPage()
    {
        var (scripts, pages) = (LuaModule.GetInstance(), text.GetCurrentScrollDialogs());
        if (pages < 2)
        {
            scripts.SkipText();
            return;
        }
        if (text.GetCurrentScrollIndex() + 1 == pages)
            scripts.SkipText();
        else if (mTotalTimeToWriteText != NoTiming)
        {
            var skipped = mTotalTimeToWriteText * text.GetScrollPercSoFar();
            scripts.SetVoiceTimeFromSplitText(skipped);
            scripts.AddSkippedSplitTextTimeToVoiceCutscene(skipped);
        }
        text.ForceFillText();
        text.UpdateNow();
        ResetPageTimer();
        text.SetHasToScrollEndWaiting(true);
        text.UpdateNow();
    }
}
