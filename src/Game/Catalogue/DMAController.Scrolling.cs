using System.Numerics;

namespace NightShift.Game;

// How far the list has moved. Wheel, drag, bar and keys all end here.
public partial class DMAController
{
    /// <summary>Where the thumb of the bar stands at the start and at the end of a page.</summary>
    private const float mMaxScrollY = 85, mMinScrollY = -425;

    private const float LongestStep = 25;

    private const float RoomBelowText = 20;

    /// <summary>0 at the top of the page, and never less.</summary>
    public float mCurrentYStart;

    /// <summary>By how much the page is longer than its frame.</summary>
    private float mActualPageHeight;

    private float mScrollDisplacement;
    private bool mIsMaxScroll;
    private bool mLastWasManualScroll;

    /// <summary>The heights in the world between which the list shows.</summary>
    public (float Bottom, float Top) Frame
    {
        get
        {
            var (middle, zoom) = (mHudManager.GetHudCenter().Y, CameraManager.GetInstance().mZoom);
            return (middle + (ListTop - mPageFrameHeight) * zoom, middle + ListTop * zoom);
        }
    }

    /// <summary>What is cut off takes no touch either.</summary>
    public bool IsInFrame(Vector2 touch) => mHudManager.HudToWorld(touch).Y is var y && y >= Frame.Bottom && y <= Frame.Top;

    public void ScrollToPosition(float aScrollPosition)
    {
        if (!IsOnTop)
            return;
        var old = mCurrentYStart;
        // Folding can leave the list beyond its end: from there too it only moves up.
        var wanted = Math.Clamp(aScrollPosition, 0, MathF.Max(old, mActualPageHeight));
        var isAtEnd = mIsMaxScroll && wanted >= old;
        if (!isAtEnd && wanted != old)
        {
            mCurrentYStart = wanted;
            // Folding can leave the whole page above its frame, and the way back must stay open.
            isAtEnd = UpdateDMAList(false, false) && (wanted > old || mBlocked);
            if (isAtEnd)
            {
                mCurrentYStart = old;
                UpdateDMAList(false, false);
            }
        }
        ResetScrollBar();
        mLastWasManualScroll = true;
        mIsMaxScroll |= isAtEnd;
    }

    public void ScrollToPercentage(float aPercentage)
    {
        if (!IsOnTop)
            return;
        // Or a bar that is pulled slowly would stick just before the end, with the last line cut off.
        mIsMaxScroll = false;
        ScrollToPosition(mActualPageHeight * aPercentage);
        mIsMaxScroll = aPercentage > 0.98f;
    }

    /// <summary>One frame's step of the wheel or the keys.</summary>
    public void Scroll(float aAmount)
    {
        if (CanScroll())
            ForceScroll(Math.Clamp(aAmount, -LongestStep, LongestStep));
    }

    public void ForceScroll(float aAmount) => ScrollToPosition(mCurrentYStart + aAmount);

    /// <summary>What was just unfolded below its title scrolls into the frame, as far as the title stays there.</summary>
    public void Reveal(HudDMAListTitle title, HudDMAListDescription text)
    {
        var hidden = ListTop - mPageFrameHeight + RoomBelowText - (text.positionOffset.Y - text.GetHudHeight());
        if (hidden > 0)
            ForceScroll(MathF.Min(hidden, ListTop - title.positionOffset.Y));
    }

    public void ResetScrollBar()
    {
        var part = mActualPageHeight > 0 ? Math.Clamp(mCurrentYStart / mActualPageHeight, 0, 1) : 0;
        mIsMaxScroll = part >= 1;
        if (mHudPauseDMAScrollBarSelector != null)
            mHudPauseDMAScrollBarSelector.positionOffset.Y = float.Lerp(mMaxScrollY, mMinScrollY, part);
    }

    /// <summary>The list has moved by a finger: the focus of the keys stays on a row that shows, and pulls it back no more.</summary>
    public void KeepFocusInFrame()
    {
        if (mHudManager.GetFocusedElement() != null)
            mHudManager.MoveFocusedElement(OrientationBasic.Down, true);
        mGameManager.SetHudElementToScrollTo(null);
    }

    public float GetScrollPosition() => mCurrentYStart;

    /// <summary>-1 before the first layout.</summary>
    public float GetScrollPercentage() => mActualPageHeight == 0 ? -1 : mCurrentYStart / mActualPageHeight;

    public float GetActualPageHeight() => mActualPageHeight;

    public float GetMaxPageHeight() => mPageFrameHeight;

    /// <summary>The page is longer than its frame.</summary>
    public bool CanScroll() => mActualPageHeight > NoRange;

    /// <summary>Sideways.</summary>
    public float GetDisplacement() => mScrollDisplacement;

    public void AddDisplacement(float aValue) => SetDisplacement(mScrollDisplacement + aValue);

    public void SetDisplacement(float aValue)
    {
        mScrollDisplacement = aValue;
        UpdateDMAList(false, false);
    }
}
