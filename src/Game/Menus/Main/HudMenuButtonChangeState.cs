namespace NightShift.Game;

/// <summary>Opens another screen.</summary>
public class HudMenuButtonChangeState : HudSpriteButton
{
    public GameState NewState;

    public override void DoButtonAction() => mGameManager.SetGameState(NewState);
}
