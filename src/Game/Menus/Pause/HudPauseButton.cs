using System.Numerics;

namespace NightShift.Game;

/// <summary>A large button of the pause menu, with its label below it.</summary>
public abstract class HudPauseButton : HudSpriteButton
{
    /// <summary>From the middle of the button down to the label.</summary>
    public float LabelDistance = 100;

    public override Vector2 GetPositionOffsetBasedOnAlignment() =>
        base.GetPositionOffsetBasedOnAlignment() - new Vector2(0, LabelDistance);
}
