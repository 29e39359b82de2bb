namespace NightShift.Game;

/// <summary>The tab of a page of the catalogue.</summary>
public class HudPauseDMAChangePageButton : HudCatalogueTab
{
    protected override string[] Row => mDMAController.mPageTab;

    protected override bool IsUnlocked => mDMAController.IsPageUnlocked(Page);

    protected override void Open() => mDMAController.SetCurrentPage(Page, 0, Orientation8.Left, -1);
}
