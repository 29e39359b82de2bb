namespace NightShift.Game;

/// <summary>How fast the pointer moves.</summary>
public class GameStateOptionsControl : GameStateBase<LogicOptionsController>
{
    private HudSlider? Sensibility => mHudManager.GetHudElement<HudSlider>("SliderSensibility");

    public override void OnLoadState()
    {
        base.OnLoadState();
        ConfigureElements();
    }

    public override void StartState()
    {
        base.StartState();
        ConfigureElements();
    }

    public override void FinishState()
    {
        base.FinishState();
        if (Sensibility is not { } slider)
            return;
        DataSaveManager.GetInstance().SetTVDistance(slider.GetValue());
        DataSaveManager.GetInstance().SaveGame();
        InputManager.GetInstance().SetTVDistance(slider.GetValue());
    }

    private void ConfigureElements() => Sensibility?.SetValue(InputManager.GetInstance().mTVDistance);
}
