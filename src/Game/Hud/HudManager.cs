/*
 * Registers HUD elements by name and keeps a second list of those that are activated. Elements
 * enter through AddHudElement; the activate and deactivate methods then move them in and out of
 * the list and enable or disable them along the way. The overloads that take a name look the
 * element up and do nothing when it is unknown. It also gives the size and centre of the HUD, from
 * which elements work out their scale and offsets.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>Knows every element of the HUD by name, and which of them show.</summary>
public partial class HudManager
{
    private static HudManager? mInstance;

    public HudElement? mFocusedElement;
    public HudCantControl? mHudCantControl;

    private readonly Dictionary<string, HudElement> mElements = [];
    private readonly List<HudElement> mActivated = [];

    /// <summary>
    /// Created on the first call and kept in the static field, so elements that fetch it while they
    /// initialize share one registry, whatever their order.
    /// </summary>
    public static HudManager GetInstance() => mInstance ??= new HudManager();

    /// <summary>
    /// The first element of a name keeps it: TryAdd ignores a later one with the same name.
    /// </summary>
    public void AddHudElement(HudElement aElement) => mElements.TryAdd(aElement.Name, aElement);

    /// <summary>
    /// Deactivates first, so that an element that still shows is disabled and leaves the activated
    /// list before its name is forgotten.
    /// </summary>
    public void RemoveHudElement(HudElement aElement)
    {
        DeactivateHudElement(aElement);
        mElements.Remove(aElement.Name);
    }

    public HudElement? GetHudElement(string aName) => mElements.GetValueOrDefault(aName);

    public bool IsHudElementActive(string aName) => GetHudElement(aName) is { } element && mActivated.Contains(element);

    public void ActivateHudElement(string aName)
    {
        if (GetHudElement(aName) is { } element)
            ActivateHudElement(element);
    }

    /// <summary>
    /// Can be called repeatedly: an enabled element is not enabled again, and the list holds it
    /// once.
    /// </summary>
    public void ActivateHudElement(HudElement aElement)
    {
        if (!aElement.IsEnabled())
            aElement.Enable();
        if (!mActivated.Contains(aElement))
            mActivated.Add(aElement);
    }

    public void DeactivateHudElement(string aName)
    {
        if (GetHudElement(aName) is { } element)
            DeactivateHudElement(element);
    }

    /// <summary>
    /// Disables only an element that was in the list, so a second call, such as one after the slide
    /// out has already ended, has no effect.
    /// </summary>
    public void DeactivateHudElement(HudElement aElement)
    {
        if (mActivated.Remove(aElement))
            aElement.Disable();
    }

    public Vector2 GetHudCenter() => Vector2.Zero;

    public Vector2 GetHudHalfSize() => GetHudSize() / 2;

    /// <summary>
    /// HudWithGraphics divides this by the graphic's size times the zoom: a graphic 192 wide at
    /// zoom 1 gets 1920 / 192 = 10, which its relative scale then multiplies.
    /// </summary>
    public Vector2 GetHudSize() => new(1920, 1080);

    public void OnStartLevel() { }

    public void ResetToInitialLevelState() { }

    public void PreResetLevel() { }

    public void ResetLevel() { }

    public void PostResetLevel() { }

    public void UpdateManager() { }

    public void LateUpdateManager() { }

    public void EndLevel() { }

    public void DoGameAction(EGameAction aAction) { }

    public void DoClick(Vector2 aScreenPosition, ETouchId aTouchId, EClickPhase aClickPhase) { }

    public void HudTempDisableAll() { }

    public void HudTempDisableElement(string aName) { }

    public void SaveControlEnabledAndEnableHud() { }

    public void RestoreControlEnabled() { }

    public void CancelNeedsMinimumDisplacement() { }

    /// <summary>
    /// Clears the field alone; OnUnFocus is not called on the element that had the focus.
    /// </summary>
    public void SetFocusedElementToNull() => mFocusedElement = null;

    public void SetFocusDependingOnSwitchMode() { }

    public void OnSwitchModeChange() { }

    public void MoveFocusedElement(OrientationBasic aDirection, bool aIsScrolling) { }

    public void FocusCurrentPageTab() { }

    public void ShowHudCantControl() { }

    public void PressCurrentConnectableDown() { }

    public void PressCurrentConnectableStay() { }

    public void PressCurrentConnectableUp() { }

    public void UnlockTouchId(ETouchId aTouchID) { }

    public bool IsWorldAreaInScreenQuad(Vector3 aPoint, Vector2 aGraphicsSize, bool aFullOverlap, Vector2 aScreenShare) => true;

    public float GetHudZ(GraphicsZ aLayer) => 0;

    public void PrepareForNextInputRead() { }

    public bool IsValidModeForCurrentConnectable() => false;

    public HudElement? mConnectableOnPressDown;

    public void LockTouchId(ETouchId aTouchID, HudElement aHudElement) { }

    public void CancelIgnoreMoveVavoveForResetConnectable() { }

    public Vector2 WorldToHud(Vector2 aPosition) => aPosition;

    public void HudEndTempDisableElement(string aName) { }
}
