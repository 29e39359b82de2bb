namespace NightShift.Game;

/// <summary>Back to the game.</summary>
public class HudPauseButtonContinue : HudPauseButton
{
    public override void DoButtonAction() => mGameManager.DoGameAction(EGameAction.Unpause);
}
