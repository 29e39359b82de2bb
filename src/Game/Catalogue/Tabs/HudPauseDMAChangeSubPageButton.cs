namespace NightShift.Game;

/// <summary>The tab of a page within the extras of the catalogue.</summary>
public class HudPauseDMAChangeSubPageButton : HudCatalogueTab
{
    protected override string[] Row => mDMAController.mSubPageTab;

    protected override bool IsUnlocked => mDMAController.IsSubPageUnlocked(Page);

    protected override void Open() => mDMAController.SetCurrentSubPage(Page, 0, Orientation8.Left);
}
