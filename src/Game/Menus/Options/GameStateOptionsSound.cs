namespace NightShift.Game;

/// <summary>The volumes. They can be heard while they change, and are saved when the screen closes.</summary>
public class GameStateOptionsSound : GameStateBase<LogicOptionsController>
{
    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();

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
        SaveOptions();
    }

    private HudSlider? Slider(string name) => mHudManager.GetHudElement<HudSlider>(name);

    private void ConfigureElements()
    {
        Slider("SliderMusic")?.SetValue(mDataSaveManager.GetMusicVolume());
        Slider("SliderEffects")?.SetValue(mDataSaveManager.GetEffectsVolume());
        Slider("SliderVoices")?.SetValue(mDataSaveManager.GetVoicesVolume());
    }

    private void SaveOptions()
    {
        if (Slider("SliderMusic") is { } music)
            mDataSaveManager.SetMusicVolume(music.GetValue());
        if (Slider("SliderEffects") is { } effects)
            mDataSaveManager.SetEffectsVolume(effects.GetValue());
        if (Slider("SliderVoices") is { } voices)
            mDataSaveManager.SetVoicesVolume(voices.GetValue());
        mDataSaveManager.SaveGame();
        AudioManager.GetInstance().LoadVolumesFromSave();
    }
}
