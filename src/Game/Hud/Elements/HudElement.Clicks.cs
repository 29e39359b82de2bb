using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Touches. They arrive before the updates of the frame; the element reads them in its own.
public partial class HudElement
{
    /// <summary>Second numbers of the states of elements that can be pressed; the first is always 0.</summary>
    protected const int Normal = 0;
    protected const int Over = 2;
    protected const int Clicked = 3;

    protected HudClickInfo[] mClicksInfo = [];
    protected bool mHadTouch;

    /// <summary>Pressed or held in this frame.</summary>
    protected bool mHasTouch;

    protected bool mHasTouchUp;
    protected bool mHasTouchDown;
    protected int mTouchCount;
    private ETouchId[] mLockedIds = [];
    private int lockedIdCount;

    public virtual bool CanClick() => !mTemporariliyDisabled && isTouchable;

    public virtual bool CanClick(ETouchId touchId)
    {
        if (!CanClick())
            return false;
        if (lockTouchId && IsFull && !HasLockedId(touchId))
            return false;
        return !GameManager.IsTVMode || touchId != ETouchId.Touch_Drag || acceptsRightClickOnPC;
    }

    /// <summary>
    /// Takes a click if it falls on the element. One that began here and has left is remembered, so that the element
    /// can follow it, but not taken.
    /// </summary>
    public virtual bool DoClick(ETouchId touchId, EClickPhase phase, Vector2 position)
    {
        if (!CanClick(touchId) || FindSlot(touchId) is not (>= 0 and var slot))
            return false;
        if (isMapElement)
            position = mHudManager.GetCurrentWorldClickPosition();
        var isInside = quad.IsPointInsideQuad(position, out var relative);
        if (isInside)
            Accept(phase);
        else if (!lockTouchId || !mHudManager.IsLockedTouchIdHudElement(touchId, this))
            return false;
        Record(slot, touchId, phase, position, relative, isInside);
        return isInside;
    }

    /// <summary>Takes a click wherever it falls.</summary>
    public virtual bool ForceDoClick(ETouchId clickId, EClickPhase phase, Vector2 position)
    {
        if (!CanClick(ETouchId.None) || FindSlot(clickId) is not (>= 0 and var slot))
            return false;
        if (isMapElement)
            position = mHudManager.GetCurrentWorldClickPosition();
        Accept(phase);
        Record(slot, clickId, phase, position, new Vector2(0.5f), isInside: true);
        return true;
    }

    /// <summary>A whole click: pressed, seen by the element, released.</summary>
    public bool ForceDoClick()
    {
        if (!CanClick(ETouchId.None))
            return false;
        ForceDoClick(ETouchId.None, EClickPhase.DOWN, PlanePosition);
        UpdateComponent();
        ForceDoClick(ETouchId.None, EClickPhase.UP, PlanePosition);
        return true;
    }

    // The slot of the same touch or the first free one; when all are taken the last one is given up.
    private int FindSlot(ETouchId touchId)
    {
        for (var i = 0; i < mClicksInfo.Length; i++)
        {
            if (!mClicksInfo[i].mHasClickInfo || mClicksInfo[i].mTouchId == touchId)
                return i;
        }
        return mClicksInfo.Length - 1;
    }

    private void Accept(EClickPhase phase)
    {
        if (phase is EClickPhase.DOWN or EClickPhase.STAY)
        {
            mHudManager.SetFocus(this, false);
            mHasTouch = true;
            mHasTouchDown |= phase == EClickPhase.DOWN;
        }
        mHasTouchUp |= phase == EClickPhase.UP;
        mTouchCount++;
    }

    private void Record(int slot, ETouchId touchId, EClickPhase phase, Vector2 position, Vector2 relative, bool isInside) =>
        mClicksInfo[slot] = new HudClickInfo
        {
            mHasClickInfo = true,
            mHasClickedOverQuad = isInside,
            mClickPosition = position,
            mRelativeClickPosition = relative,
            mClickPhase = phase,
            mTouchId = touchId,
        };

    /// <summary>Forgets the touches of the last frame.</summary>
    public void PrepareForNextInputRead()
    {
        for (var i = 0; i < mClicksInfo.Length; i++)
            mClicksInfo[i].mHasClickInfo = false;
        mHasTouchUp = false;
        mHasTouchDown = false;
        mTouchCount = 0;
        mHadTouch = mHasTouch;
        mHasTouch = false;
    }

    public int GetTouchCount() => mTouchCount;

    public bool IsClickedDownOrStay() => mHasTouch;

    /// <summary>Held in the last frame.</summary>
    public bool WasTouched() => mHadTouch;

    /// <summary>Held now, but not in the last frame.</summary>
    public bool HasBeenTouchDown() => mHasTouch && !mHadTouch;

    /// <summary>A finger has come down on it, and did not just slide there.</summary>
    public bool HasBeenTouchDownReal() => mHasTouchDown;

    public bool HasBeenTouchUp() => !mHasTouch;

    public bool HasBeenClickedAndReleased() => mHasTouchUp;

    /// <summary>The touch has ended anywhere or has left the element.</summary>
    public bool HasBeenClickedAndReleasedEvenOutsideHudQuad() => mHadTouch && !mHasTouch;

    /// <summary>No touch has used it in this frame, so a key may.</summary>
    public bool CanClickFocused() => mClicksInfo.Length > 0 && !mClicksInfo[0].mHasClickInfo;

    // The HUD manager's table of locked touches says the same from its side: change both through LockTouchId and UnlockTouchId.

    public bool Lock(ETouchId touchId)
    {
        if (HasLockedId(touchId))
            return true;
        var free = Array.IndexOf(mLockedIds, ETouchId.None);
        if (free < 0)
            return false;
        mLockedIds[free] = touchId;
        lockedIdCount++;
        return true;
    }

    public void Release(ETouchId touchId)
    {
        for (var i = 0; i < mLockedIds.Length; i++)
        {
            if (touchId == ETouchId.None || mLockedIds[i] != touchId)
                continue;
            mLockedIds[i] = ETouchId.None;
            lockedIdCount--;
        }
    }

    public bool HasLockedId(ETouchId touchId) => touchId != ETouchId.None && Array.IndexOf(mLockedIds, touchId) >= 0;

    protected ETouchId LastLockedId => mLockedIds.LastOrDefault(static id => id != ETouchId.None, ETouchId.None);

    public bool HasLockedTouch() => lockedIdCount > 0;

    /// <summary>Takes no further touch.</summary>
    protected bool IsFull => lockedIdCount >= maxNumberOfClicks;

    /// <summary>Held by something else than the confirm button.</summary>
    public bool HasLockedNonATouch() => lockedIdCount > (HasATouch() ? 1 : 0);

    public bool HasATouch() => HasLockedId(ETouchId.AButton);

    public void ClearLockedIds()
    {
        for (var i = 0; i < mLockedIds.Length; i++)
        {
            if (mLockedIds[i] != ETouchId.None)
                mHudManager.UnlockTouchId(mLockedIds[i]);
            mLockedIds[i] = ETouchId.None;
        }
        lockedIdCount = 0;
    }

    /// <summary>The pointer is over it.</summary>
    public virtual bool IsOverHudElement()
    {
        var pointer = mHudManager.ScreenToHud(mGameManager.TVModeInputPosition);
        return quad.IsPointInsideQuad(pointer)
            ? Order >= mHudManager.GetMinimumGraphicsZForHover()
            : mHudManager.IsFocusedHudElement(this);
    }

    public virtual bool IsOverHudElement(Vector2 position) =>
        quad.IsPointInsideQuad(position) && Order >= mHudManager.GetMinimumGraphicsZForHover();

    protected bool IsUnderPointer => GameManager.IsTVMode && IsOverHudElement();

    protected bool HasFocus => mHudManager.IsFocusedHudElement(this);

    /// <summary>The focus blinks: lit two thirds of the time.</summary>
    protected static bool IsBlinkOn => Math.Sin(10 * Time.SinceStart) > -0.5;
}
