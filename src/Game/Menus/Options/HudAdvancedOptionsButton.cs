namespace NightShift.Game;

/// <summary>Opens the graphics options, where there is anything to choose.</summary>
public class HudAdvancedOptionsButton : HudSpriteButton
{
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (mGameManager.IsIphone)
            mHudManager.DeactivateHudElement(this);
    }

    public override void DoButtonAction() => mGameManager.SetGameState(GameState.OptionsGraphics);
}
