namespace NightShift.Game;

/// <summary>At the end of the creatures' tabs: opens the first of the extras that is unlocked.</summary>
public class HudPauseDMAGoToExtrasButton : HudSpriteButton
{
    public override bool IsDMATab() => true;

    public override void DoButtonAction()
    {
        var hadFocus = mHudManager.GetFocusedElement() == this;
        DMAController.GetInstance().SetCurrentSubPage(0, 0, Orientation8.Right);
        if (hadFocus)
            mHudManager.SetFocus(mHudManager.GetHudElement(DMAController.ReturnTab), true);
    }
}
