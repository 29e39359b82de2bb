namespace NightShift.Game;

/// <summary>A line of the catalogue that opens the page of another entry.</summary>
public class HudDMAListLink : HudDMAListElement
{
    private int mPage;
    private int mIndex;

    public void SetLinkID(string id) => mDMAController.FindEntry(id, false, out mPage, out mIndex, out _);

    public int GetPage() => mPage;

    public int GetEntry() => mIndex;

    public override float GetHudHeight() => quad.height / mCameraManager.mZoom;

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        Normal when mHasTouch && IsCatalogueOnTop => ToSub(Over),
        Over when mHasTouchUp => Follow(),
        Over when !mHasTouch => ToSub(Normal),
        _ => currentState,
    };

    private StatePair Follow()
    {
        var direction = mDMAController.GetCurrentPage() < mPage ? Orientation8.Left : Orientation8.Right;
        mDMAController.SetCurrentPage(mPage, mIndex, direction, -1);
        // The new page has put this row away, or started it anew.
        return currentState;
    }
}
