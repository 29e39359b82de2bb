using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The steps of a level and of each frame.
public sealed partial class HudManager
{
    private Vector2 mLastCameraPosition;

    public void OnStartLevel()
    {
        mDefaultConnectable = null;
        ResetMinimumGraphicsZForHover();
        RemoveNullHudElements();
        validCurrentConnectables.Clear();
        mFire = World.FindFirst<LogicFire>();
        SetFocusDependingOnSwitchMode();
    }

    public void ResetToInitialLevelState()
    {
        RemoveNullHudElements();
        validCurrentConnectables.Clear();
        for (var i = activatedHudElementsOrderedList.Count - 1; i >= 0; i--)
        {
            var element = activatedHudElementsOrderedList[i];
            if (!IsInUse(element) || element.IsPaused())
                DeactivateHudElementWithoutDisable(element);
        }
    }

    public void PreResetLevel()
    {
        mConnectableOnPressDown = null;
        mAvoidIgnoreTerminalWhenControllingFire = false;
        SetDefaultConnectable(null);
        mIgnoreResetConnectable = false;
        mConnectablesDisabled = false;
    }

    public void ResetLevel()
    {
        mIgnoreMoveVavoveForResetConnectable = false;
        mCantControlSignEnabled = true;
        mHudDisabled = false;
        mControlEnabledBeforePause = false;
        mHasToResetCurrentConnectable = false;
    }

    public void PostResetLevel()
    {
        mHudCantControl = GetHudElement<HudCantControl>("HudCantControl");
        mVavoveOutOfScreen = GetHudElement<HudVavoveOutOfScreen>("HudVavoveOutOfScreen");
        DeactivateHudElement("HudSkipCutscene");
        DeactivateHudElement("HudSkipCutsceneClickMapBlocker");
        DeactivateHudElement("HudCutsceneBackgroundImage");
        RecalculateTransformsForAllHudElements(false);
        Array.Clear(lockedHudElements);
        mIsClickTouchLocked = false;
        mSwitchConnectableIcon = GetHudElement<HudSwitchCurrentConnectable>("CurrentConnectableButton");
        if (!mGameManager.mIsMenuLevel)
            ResetCurrentConnectable();
    }

    public void EndLevel()
    {
        ClearLockedHudElements();
        validCurrentConnectables.Clear();
        mFocusedElement = null;
        mLastFocusedElement = null;
        mLastDMATab = null;
        mLastDMAElement = null;
        mFire = null;
        mDefaultConnectable = null;
        mCurrentConnectable = null;
    }

    /// <summary>Before the touches of a frame are read.</summary>
    public void PrepareForNextInputRead()
    {
        mHasBeenPressed = false;
        mHasBeenPressedClick = false;
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
            activatedHudElementsOrderedList[i].PrepareForNextInputRead();
    }

    public void UpdateManager()
    {
        GiveFocusBackToPointer();
        UpdateCurrentConnectable();
        var hovered = mGameManager.mCursor == null ? null : mGameManager.mCursor.UpdateMouseOver();
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
        {
            var element = activatedHudElementsOrderedList[i];
            if (ReferenceEquals(element, hovered))
                element.SetMouseOver();
            else
                element.SetMouseNotOver();
        }
        mLastCameraPosition = GetHudCenter();
    }

    /// <summary>The camera has moved: the elements follow it, the ones below others last.</summary>
    public void LateUpdateManager()
    {
        if (mGameManager.mCursor != null && mGameManager.mCursor.IsFocusModeActive)
            ShowFocus();
        else
            SetFocusedElementToNull();
        for (var pass = 0; pass < 2; pass++)
        {
            for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
            {
                if (activatedHudElementsOrderedList[i].GetHudUpdatePositionPriority() == pass)
                    activatedHudElementsOrderedList[i].UpdatePositionAndScale();
            }
        }
    }

    /// <summary>After a change of the zoom; after one of the screen the hidden elements hear of it too.</summary>
    public void RecalculateTransformsForAllHudElements(bool aIsDueToResolutionChange)
    {
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
            activatedHudElementsOrderedList[i].RecalculateTransforms();
        if (!aIsDueToResolutionChange)
            return;
        foreach (var element in allHudElements.Values.ToArray())
        {
            if (!element.IsDestroyed)
                element.UpdateResolution();
        }
    }

    private void RemoveNullHudElements()
    {
        activatedHudElementsOrderedList.RemoveAll(static element => element.IsDestroyed);
        foreach (var (name, element) in activatedHudElements)
        {
            if (element.IsDestroyed)
                activatedHudElements.Remove(name);
        }
        hasToSortHudElements = true;
    }
}
