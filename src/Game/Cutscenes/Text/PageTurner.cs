using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Turns the pages of a box's text: with its voice, on demand, or when the player skips.</summary>
public sealed class PageTurner(DialogText text)
{
    private const float NoTiming = -1;

    public bool mForceNextText;

    /// <summary>Seconds that the pages share; -1 lets only the player turn them.</summary>
    public float mTotalTimeToWriteText = NoTiming;

    private float mTimeSinceTextStartedWriting;

    private float TimeOfPage => mTotalTimeToWriteText * text.GetCurrentScrollPercOutOfTotal();

    public void Reset() => (mForceNextText, mTotalTimeToWriteText) = (false, NoTiming);

    public void ResetPageTimer() => mTimeSinceTextStartedWriting = 0;

    /// <summary>Consumes a press of the skip button. True when the text is to go on.</summary>
    public bool ReadSkip(HudSkipCutscene? skip)
    {
        var hasBeenClicked = skip != null && skip.HasBeenClicked();
        if (hasBeenClicked)
            SkipPage();
        var hasToGoOn = mForceNextText || hasBeenClicked;
        text.SetHasToScrollEndWaiting(hasToGoOn);
        return hasToGoOn;
    }

    /// <summary>True when a page has turned because its time was up.</summary>
    public bool Update(bool hasToGoOn)
    {
        if (text.GetIsTextEnd())
            return false;
        if (!text.GetHasToScroll() && hasToGoOn)
        {
            mForceNextText = false;
            text.ForceFillText();
        }
        mTimeSinceTextStartedWriting += Time.Delta;
        if (!text.GetHasToScroll() || mTotalTimeToWriteText == NoTiming || mTimeSinceTextStartedWriting < TimeOfPage)
            return false;
        ResetPageTimer();
        text.SetHasToScrollEndWaiting(true);
        return true;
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
            var skipped = TimeOfPage;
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
