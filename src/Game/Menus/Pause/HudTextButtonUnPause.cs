namespace NightShift.Game;

/// <summary>Back to the game.</summary>
public class HudTextButtonUnPause : HudActingTextButton
{
    protected override void Act() => mGameManager.DoGameAction(EGameAction.Unpause);
}
