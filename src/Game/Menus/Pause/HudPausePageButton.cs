using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One of the two tabs on top of the pause window. Selecting it unselects the other.</summary>
public abstract class HudPausePageButton(GameState page, string otherName) : HudSpriteButton
{
    /// <summary>Of the caption while the tab lies back, and while it stands out.</summary>
    public Color RestingColor = Color.White, RaisedColor = Color.Black;

    private bool mSelected;

    public void Select()
    {
        mSelected = true;
        SetButtonAnimation("Selected", mOrientation);
        UnselectOtherButton();
    }

    public void UnSelect()
    {
        mSelected = false;
        SetButtonAnimation(GameManager.IsTVMode && SubState == Over ? "Over" : "Normal", mOrientation);
    }

    public override void DoButtonAction()
    {
        var touch = LastLockedId;
        mGameManager.SetGameState(page);
        // The change of the page lets go of the pointer that is still on the tab.
        if (GameManager.IsTVMode && touch is not (ETouchId.None or ETouchId.AButton))
            mHudManager.LockTouchId(touch, this);
        Select();
    }

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation)
    {
        var look = mSelected && aAnimation == "Normal" ? "Selected" : aAnimation;
        base.SetButtonAnimation(look, aOrientation);
        if (buttonText != null && buttonText.IsInitialized())
            buttonText.SetTextColor(look == "Normal" ? RestingColor : RaisedColor);
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (mSelected && newState == ToSub(Normal))
            UnselectOtherButton();
    }

    private void UnselectOtherButton() => mHudManager.GetHudElement<HudPausePageButton>(otherName)?.UnSelect();
}
