namespace NightShift.Game;

/// <summary>One of a row of tabs in the catalogue. While its page is locked it shows a question mark and cannot be pressed.</summary>
public abstract class HudCatalogueTab : HudSpriteButton
{
    /// <summary>Its place in the row.</summary>
    public int Page;

    protected readonly DMAController mDMAController = DMAController.GetInstance();

    private bool mSelected;
    private bool mPageUnlocked;

    /// <summary>Names of all tabs of its row.</summary>
    protected abstract string[] Row { get; }

    protected abstract bool IsUnlocked { get; }

    protected abstract void Open();

    public void Select()
    {
        mSelected = true;
        if (SubState == Normal)
            SetButtonAnimation("Selected", mOrientation);
        foreach (var name in Row)
        {
            if (name != Name)
                mHudManager.GetHudElement<HudCatalogueTab>(name)?.Unselect();
        }
        mHudManager.SetLastDMATabIfNull(this);
    }

    public void Unselect()
    {
        mSelected = false;
        SetButtonAnimation("Normal", mOrientation);
    }

    public override bool IsDMATab() => true;

    public override bool CanBeFocusedNow() => base.CanBeFocusedNow() && IsUnlocked;

    public override void DoButtonAction()
    {
        if (IsUnlocked)
            Open();
    }

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) => base.SetButtonAnimation(aAnimation switch
    {
        "Clicked" => aAnimation,
        _ when !mPageUnlocked => "Unknow",
        "Normal" when mSelected => "Selected",
        _ => aAnimation,
    }, aOrientation);

    public override void UpdateComponent()
    {
        if (mPageUnlocked)
            base.UpdateComponent();
    }

    protected override void ChangeState(StatePair newState)
    {
        mPageUnlocked = newState != Deactivated && IsUnlocked;
        base.ChangeState(newState);
    }
}
