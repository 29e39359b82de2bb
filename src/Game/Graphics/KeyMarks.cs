namespace NightShift.Game;

/// <summary>Paint that names the keys for the buttons: with a gamepad in the hands, those of the pad.</summary>
public class KeyMarks : GraphicsSprite
{
    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        SetAnimation(GameManager.GetInstance().IsUsingGamepad() ? "PressByPad" : "Press");
    }
}
