namespace NightShift.Game;

/// <summary>To the list of levels.</summary>
public class HudPauseButtonSelectLevel : HudPauseButton
{
    protected override float LabelDistance => 90;

    public override void DoButtonAction() => mGameManager.SetGameState(GameState.SelectLevel);
}
