namespace NightShift.Game;

/// <summary>The catalogue.</summary>
[Placeholder]
public partial class DMAController
{
    private static DMAController? mInstance;

    public static DMAController GetInstance() => mInstance ??= new DMAController();

    public string mLastUnlocked = "";

    /// <summary>It is open.</summary>
    public bool mDMAActive;

    public void Initialize() { }

    public void ResetToInitialLevelState() { }

    public void ResetLevel() { }

    public void DeactivateDMA() { }

    public void DisableAllDMA() { }

    public void ForceHintToShowIsExtraPages() { }

    public void EndForceHintToShowIsExtraPages() { }

    public float GetScrollPercentage() => -1;

    public void Scroll(float aAmount) { }

    public void SetHasShownHint() { }

    public void ScrollToPercentage(float aPercentage) { }

    public void OnSwitchModeChange() { }

    public void UpdateResolution() { }

    public void SetNewFont() { }

    public int mCurrentPage;

    public int mCurrentSubPage;

    public float mCurrentYStart;

    public bool IsExtraPages() => false;

    /// <summary>Where an entry stands: first among the creatures, then among the extra pages.</summary>
    public bool FindEntry(string id, out int page, out bool isExtraPage)
    {
        (page, isExtraPage) = (0, false);
        return false;
    }

    public bool IsFirstElement(HudElement element) => false;

    public bool IsMostRightTab(HudElement element) => false;
}
