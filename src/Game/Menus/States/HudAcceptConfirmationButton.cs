namespace NightShift.Game;

/// <summary>Yes.</summary>
public class HudAcceptConfirmationButton : HudSpriteButton
{
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        InputManager.GetInstance().ForcePressUp();
    }

    public override void DoButtonAction() => mGameStateModule.ExecuteConfirmation();
}
