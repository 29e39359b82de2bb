using System.Numerics;

namespace NightShift.Game;

/// <summary>A box to tick, with its caption to the right. Unlike other buttons it sounds when it is let go.</summary>
public class HudSpriteCheckbox : HudSpriteButton
{
    private const float CaptionDistance = 10;

    /// <summary>Ticked.</summary>
    public bool state;

    public override Vector2 GetPositionOffsetBasedOnAlignment() => alignment == HudAlignment.Center && buttonText != null
        ? positionOffset + new Vector2((buttonText.GetRenderer().Bounds.Size.X + graphicDimensions.X) * 0.5f + CaptionDistance, 0)
        : base.GetPositionOffsetBasedOnAlignment();

    public void SetState(bool isTicked)
    {
        state = isTicked;
        SetButtonAnimation("Normal", mOrientation);
    }

    public override void DoButtonAction() => state = !state;

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) => base.SetButtonAnimation(
        (state, aAnimation) switch
        {
            (true, "Normal") => "FullNormal",
            (true, "Over") => "FullOver",
            (true, _) => "FullClicked",
            (false, "Normal") => "EmptyNormal",
            (false, "Over") => "EmptyOver",
            (false, _) => "EmptyClicked",
        },
        aOrientation);

    public override void PlayFX() { }

    protected override void ActOrAsk()
    {
        base.PlayFX();
        base.ActOrAsk();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // A click may have changed the tick without changing the state.
        if (HasFocus)
            SetButtonAnimation(IsBlinkOn ? "Over" : "Normal", mOrientation);
        else if (currentState.mainState == 0)
            SetButtonAnimation(currentState.subState switch { Over => "Over", Clicked => "Clicked", _ => "Normal" }, mOrientation);
    }
}
