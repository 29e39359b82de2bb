namespace NightShift.Game;

/// <summary>No.</summary>
public class HudCancelConfirmationButton : HudSpriteButton
{
    public override void DoButtonAction() => mGameStateModule.CancelConfirmation();
}
