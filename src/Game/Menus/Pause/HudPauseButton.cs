using System.Numerics;

namespace NightShift.Game;

/// <summary>A button of the pause menu that takes its label along.</summary>
public abstract class HudPauseButton : HudSpriteButton
{
    /// <summary>From the middle of the button down to the label.</summary>
    public float LabelDistance = 100;

    public override Vector2 GetPositionOffsetBasedOnAlignment() =>
        base.GetPositionOffsetBasedOnAlignment() - new Vector2(0, LabelDistance);
}
