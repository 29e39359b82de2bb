using System.Numerics;

namespace NightShift.Game;

/// <summary>A sprite that keeps the first text below it in place.</summary>
public class HudSpriteWithCaption : HudSprite
{
    /// <summary>Takes that text as its caption.</summary>
    public bool manipulateButtonName = true;

    protected HudText? buttonText;

    public override void Initialize()
    {
        base.Initialize();
        buttonText = manipulateButtonName ? GetComponentInChildren<HudText>(includeInactive: true) : null;
        if (buttonText == null)
            return;
        buttonText.alignment = alignment;
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        buttonText.isTouchable = false;
        buttonText.lockTouchId = false;
    }

    /// <summary>Where the caption belongs.</summary>
    public virtual Vector2 GetPositionOffsetBasedOnAlignment() =>
        alignment is HudAlignment.TopLeft or HudAlignment.TopRight or HudAlignment.BottomRight
            ? positionOffset + graphicDimensions / 2
            : positionOffset;

    public override void SetScale()
    {
        base.SetScale();
        if (buttonText == null)
            return;
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        buttonText.ForceSetScale();
    }

    public override void SetPosition()
    {
        base.SetPosition();
        if (buttonText == null)
            return;
        buttonText.positionOffset = GetPositionOffsetBasedOnAlignment();
        buttonText.ForceSetPosition();
    }
}
