namespace NightShift.Game;

/// <summary>Closes the screen on top.</summary>
public class HudBackButton : HudSpriteButton
{
    public override void DoButtonAction() => mGameManager.UnstackGameState();
}
