namespace NightShift.Game;

/// <summary>The list of languages. The choice is saved when the screen closes.</summary>
public class GameStateOptionsLanguage : GameStateBase<LogicOptionsController>
{
    public override void FinishState()
    {
        base.FinishState();
        DataSaveManager.GetInstance().SaveGame();
    }
}
