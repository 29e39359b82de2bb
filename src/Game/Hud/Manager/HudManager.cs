using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// Knows every HUD element by the name of its object, shows and hides them, and drives those that show. It lives for
/// the whole run: whoever registers an element of a scene removes it at its end.
/// </summary>
public sealed partial class HudManager
{
    /// <summary>The object that holds the HUD of all scenes.</summary>
    public const string ContainerName = "HudContainer";

    private static HudManager? sInstance;

    private readonly Dictionary<string, HudElement> allHudElements = [];
    private readonly Dictionary<string, HudElement> activatedHudElements = [];

    // Highest click priority first. Elements come and go while it is walked: walk it by index.
    private readonly List<HudElement> activatedHudElementsOrderedList = [];

    // An element on top of this one keeps a pointer away from all lower draw layers.
    private readonly List<GraphicsZ> mMinimumGraphicsZForHover = [GraphicsZ.PLANETAS];

    private GameManager mGameManager = null!;
    private CameraManager mCameraManager = null!;
    private bool hasToSortHudElements;
    private bool mControlEnabledBeforePause;
    private bool mFocusModeSignActive;
    private Vector2 mCurrentWorldClickPosition;

    /// <summary>Only exempt elements take touches.</summary>
    public bool mHudDisabled;

    /// <summary>The sign that tells the player why nothing happens; none in menus.</summary>
    public HudCantControl? mHudCantControl;

    private bool mCantControlSignEnabled = true;

    public static HudManager GetInstance() => sInstance ??= new HudManager();

    public void Initialize()
    {
        mFocusModeSignActive = false;
        mGameManager = GameManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        allHudElements.Clear();
        activatedHudElements.Clear();
        activatedHudElementsOrderedList.Clear();
        validCurrentConnectables.Clear();
        Array.Clear(lockedHudElements);
        Array.Clear(mLastPresses);
        mHudDisabled = false;
        mCurrentWorldClickPosition = Vector2.Zero;
        ResetMinimumGraphicsZForHover();
    }

    /// <summary>The first element of a name keeps it for as long as it lives.</summary>
    public void AddHudElement(HudElement aElement)
    {
        if (GetHudElement(aElement.Name) == null)
            allHudElements[aElement.Name] = aElement;
    }

    public void RemoveHudElement(HudElement aElement)
    {
        DeactivateHudElement(aElement);
        if (allHudElements.TryGetValue(aElement.Name, out var registered) && ReferenceEquals(registered, aElement))
            allHudElements.Remove(aElement.Name);
    }

    public HudElement? GetHudElement(string aName) =>
        allHudElements.TryGetValue(aName, out var element) && !element.IsDestroyed ? element : null;

    /// <summary>The element of that name, if it is of that kind.</summary>
    public T? GetHudElement<T>(string aName) where T : HudElement => GetHudElement(aName) as T;

    public bool ExistHudElement(string aName) => GetHudElement(aName) != null;

    public bool IsHudElementActive(string aName) => activatedHudElements.TryGetValue(aName, out var element) && !element.IsDestroyed;

    public bool IsHudElementDrawn(string aName) => IsHudElementActive(aName) && GetHudElement(aName)?.GetRenderer() is { Enabled: true };

    private bool IsActivated([NotNullWhen(true)] HudElement? element) =>
        element != null && activatedHudElements.TryGetValue(element.Name, out var activated) && ReferenceEquals(activated, element);

    public int GetActiveHudCount() => activatedHudElements.Count;

    public List<HudElement> GetActivatedHudElementsList() => activatedHudElementsOrderedList;

    public void ActivateHudElement(string aName)
    {
        if (GetHudElement(aName) is { } element)
            ActivateHudElement(element);
    }

    /// <summary>Shows an element in its first state. One that shows already goes on as it is.</summary>
    public void ActivateHudElement(HudElement aElement)
    {
        if (!IsInUse(aElement))
            aElement.Enable();
        if (IsHudElementActive(aElement.Name))
            return;
        mGameManager.ResetGameObject(aElement);
        aElement.RecalculateTransforms();
        AddToActivated(aElement);
    }

    /// <summary>For an element that somebody else has enabled and placed.</summary>
    public void ActivateHudElementWithoutEnable(HudElement aElement)
    {
        if (IsInUse(aElement) && !IsHudElementActive(aElement.Name))
            AddToActivated(aElement);
    }

    private void AddToActivated(HudElement element)
    {
        activatedHudElements[element.Name] = element;
        activatedHudElementsOrderedList.Add(element);
        if (element.IsMinimumHover && element.Order > GetMinimumGraphicsZForHover())
            mMinimumGraphicsZForHover.Add(element.Order);
        hasToSortHudElements = true;
        element.AfterActivateHudElement();
    }

    public void DeactivateHudElement(string aName)
    {
        if (activatedHudElements.TryGetValue(aName, out var element))
            DeactivateHudElement(element);
    }

    public void DeactivateHudElement(HudElement aElement)
    {
        if (!IsActivated(aElement))
            return;
        aElement.OnDeactivateHudElement();
        DeactivateHudElementWithoutDisable(aElement);
        PopMinimumHover(aElement);
        if (IsInUse(aElement))
            aElement.Disable();
    }

    public void DeactivateAllHudElements()
    {
        for (var i = activatedHudElementsOrderedList.Count - 1; i >= 0; i--)
        {
            if (i < activatedHudElementsOrderedList.Count)
                DeactivateHudElement(activatedHudElementsOrderedList[i].Name);
        }
    }

    public void DeactivateHudElementWithoutDisable(HudElement aElement)
    {
        if (!IsActivated(aElement))
            return;
        activatedHudElements.Remove(aElement.Name);
        activatedHudElementsOrderedList.Remove(aElement);
    }

    /// <summary>For an element that has been disabled by itself.</summary>
    public void RemoveFromHudManager(HudElement aHudElement)
    {
        if (!IsActivated(aHudElement))
            return;
        PopMinimumHover(aHudElement);
        DeactivateHudElementWithoutDisable(aHudElement);
    }

    public void SuspendHudElement(HudElement aElement)
    {
        if (IsActivated(aElement))
            aElement.Suspend();
    }

    public void HideHudElement(HudElement aElement)
    {
        if (IsActivated(aElement))
            aElement.MakeInvisible();
    }

    public void ForceSortHudElements() => hasToSortHudElements = true;

    private void SortHudElementsIfNeeded()
    {
        if (!hasToSortHudElements)
            return;
        hasToSortHudElements = false;
        // Nearly sorted already, and elements of equal priority keep their order.
        var list = activatedHudElementsOrderedList;
        for (var i = 1; i < list.Count; i++)
        {
            var element = list[i];
            var place = i;
            for (; place > 0 && list[place - 1].clickPriority < element.clickPriority; place--)
                list[place] = list[place - 1];
            list[place] = element;
        }
    }

    private static bool IsInUse(HudElement element) => element.Owner.ActiveInHierarchy && element.IsEnabled();

    public GraphicsZ GetMinimumGraphicsZForHover() => mMinimumGraphicsZForHover[^1];

    public void ResetMinimumGraphicsZForHover()
    {
        mMinimumGraphicsZForHover.Clear();
        mMinimumGraphicsZForHover.Add(GraphicsZ.PLANETAS);
    }

    private void PopMinimumHover(HudElement element)
    {
        if (element.IsMinimumHover && mMinimumGraphicsZForHover.Count > 1 && element.Order == GetMinimumGraphicsZForHover())
            mMinimumGraphicsZForHover.RemoveAt(mMinimumGraphicsZForHover.Count - 1);
    }

    public void DoGameAction(EGameAction aAction)
    {
        if (aAction == EGameAction.ControlDisable)
        {
            mHudDisabled = true;
            ClearLockedHudElements();
        }
        else if (aAction == EGameAction.ControlEnable)
        {
            mHudDisabled = false;
        }
    }

    /// <summary>While the game is paused only the pause menu takes touches.</summary>
    public void SaveControlEnabledAndEnableHud()
    {
        mControlEnabledBeforePause = mHudDisabled;
        mHudDisabled = true;
    }

    public void RestoreControlEnabled() => mHudDisabled = mControlEnabledBeforePause;

    public bool IsHudDisabled() => mHudDisabled;

    public void HudTempDisableAll()
    {
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
        {
            if (!activatedHudElementsOrderedList[i].IgnoreHudTempDisabled)
                activatedHudElementsOrderedList[i].StartDisableTemporarily();
        }
        mIgnoreMoveVavoveForResetConnectable = false;
        SetCurrentConnectable(null);
    }

    public void HudEndTempDisableAll()
    {
        EndDoNotShowCantControlDueToTempDisable();
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
            activatedHudElementsOrderedList[i].EndDisableTemporarily();
        OnHudTempDisableOrEnable();
    }

    public void HudTempDisableElement(string aName)
    {
        if (activatedHudElements.TryGetValue(aName, out var element))
            element.StartDisableTemporarily();
        OnHudTempDisableOrEnable();
    }

    public void HudEndTempDisableElement(string aName)
    {
        if (activatedHudElements.TryGetValue(aName, out var element))
            element.EndDisableTemporarily();
        OnHudTempDisableOrEnable();
    }

    /// <summary>All buttons of an object of the level.</summary>
    public void HudTempDisableObject(LogicInGame aObject)
    {
        aObject.TempDisableHudElements();
        OnHudTempDisableOrEnable();
    }

    public void HudEndTempDisableObject(LogicInGame aObject)
    {
        aObject.EndTempDisableHudElements();
        OnHudTempDisableOrEnable();
    }

    private void OnHudTempDisableOrEnable()
    {
        if (mCurrentConnectable == null || !mIgnoreMoveVavoveForResetConnectable)
            ResetCurrentConnectable();
    }

    public void EnableCantControlSign() => mCantControlSignEnabled = true;

    public void DisableCantControlSign() => mCantControlSignEnabled = false;

    public void DoNotShowCantControlDueToTempDisable()
    {
        if (mHudCantControl != null)
            mHudCantControl.DoNotShowDueToTempDisable();
    }

    public void EndDoNotShowCantControlDueToTempDisable()
    {
        if (mHudCantControl != null)
            mHudCantControl.EndDoNotShowDueToTempDisable();
    }

    public void ShowHudCantControl()
    {
        if (mHudCantControl != null && !mGameManager.IsMenuState() && !mGameManager.IsGamePausedAndInMenu())
            mHudCantControl.Show(true);
    }

    public HudCantControl? GetHudCantControl() => mHudCantControl;

    public void SetFocusModeSignActive(bool aActive)
    {
        mFocusModeSignActive = aActive;
        if (aActive && mHudCantControl != null)
            mHudCantControl.SetTimeToZero();
    }

    public bool IsFocusModeSignActive() => mFocusModeSignActive;

    public LogicFire? GetFire() => mFire;

    /// <summary>Where in the level the click falls that is being dealt with.</summary>
    public Vector2 GetCurrentWorldClickPosition() => mCurrentWorldClickPosition;

    public void SetCurrentWorldClickPosition(Vector2 position) => mCurrentWorldClickPosition = position;
}
