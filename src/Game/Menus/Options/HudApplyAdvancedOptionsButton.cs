namespace NightShift.Game;

/// <summary>Takes over the graphics options as they are shown and leaves their screen.</summary>
public class HudApplyAdvancedOptionsButton : HudSpriteButton
{
    public override void DoButtonAction()
    {
        GraphicsManager.GetInstance().SetHasChangedResolution(true);
        SaveData();
        mGameManager.UnstackGameState();
    }

    public void SaveData()
    {
        var graphics = GraphicsManager.GetInstance();
        if (mHudManager.GetHudElement<HudSpriteCheckbox>("CheckboxFullscreen") is { } fullscreen)
            graphics.Fullscreen = fullscreen.state;
        if (mHudManager.GetHudElement<HudSpriteCombobox>("ComboboxQuality") is { } quality)
            graphics.Quality = graphics.StringToQuality(quality.GetValue());
        graphics.ApplyFullScreen();
        graphics.QualityChanged();
        DataSaveManager.GetInstance().SaveGame();
        mGameManager.SetRunInBackground(graphics.Fullscreen);
    }
}
