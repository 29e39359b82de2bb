namespace NightShift.Game;

/// <summary>Asks, then starts the level anew.</summary>
public class HudTextButtonRestartLevel : HudActingTextButton
{
    protected override void Act() =>
        mGameManager.StartGameStateConfirmation(Restart, "Confirmation", "RestartLevel", true, null, false);

    private void Restart()
    {
        mGameManager.mResetLevelExtraTime = 0;
        mGameManager.DoGameAction(EGameAction.ResetLevelFromPause);
    }
}
