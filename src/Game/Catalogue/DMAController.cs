namespace NightShift.Game;

/// <summary>The catalogue.</summary>
public partial class DMAController
{
    private static DMAController? mInstance;

    public static DMAController GetInstance() => mInstance ??= new DMAController();

    public string mLastUnlocked = "";

    public void Initialize() { }

    public void ResetToInitialLevelState() { }

    public void ResetLevel() { }

    public void DeactivateDMA() { }

    public void DisableAllDMA() { }

    public void ForceHintToShowIsExtraPages() { }

    public void EndForceHintToShowIsExtraPages() { }

    public float GetScrollPercentage() => -1;

    public void Scroll(float aAmount) { }

    public void ScrollToPercentage(float aPercentage) { }

    public void OnSwitchModeChange() { }

    public void UpdateResolution() { }

    public void SetNewFont() { }

    public int mCurrentPage;

    public int mCurrentSubPage;

    public float mCurrentYStart;

    public bool IsExtraPages() => false;

    public bool IsFirstElement(HudElement element) => false;

    public bool IsMostRightTab(HudElement element) => false;
}
