namespace NightShift.Game;

/// <summary>To the list of levels.</summary>
public class HudPauseButtonSelectLevel : HudPauseButton
{
    public HudPauseButtonSelectLevel() => LabelDistance = 90;

    public override void DoButtonAction() => mGameManager.SetGameState(GameState.SelectLevel);
}
