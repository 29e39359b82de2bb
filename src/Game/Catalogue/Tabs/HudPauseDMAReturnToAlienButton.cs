namespace NightShift.Game;

/// <summary>At the end of the extras' tabs: goes back to the first creature.</summary>
public class HudPauseDMAReturnToAlienButton : HudSpriteButton
{
    public override bool IsDMATab() => true;

    public override void DoButtonAction()
    {
        var hadFocus = mHudManager.GetFocusedElement() == this;
        DMAController.GetInstance().SetCurrentPage(0, 0, Orientation8.Left, -1);
        if (hadFocus)
            mHudManager.SetFocus(mHudManager.GetHudElement(DMAController.mExtrasTab), true);
    }
}
