namespace NightShift.Game;

/// <summary>Shows the best graphics options; they count once they are applied.</summary>
public class HudDefaultAdvancedOptionsButton : HudSpriteButton
{
    public override void DoButtonAction() => SetDefault();

    public void SetDefault()
    {
        mHudManager.GetHudElement<HudSpriteCheckbox>("CheckboxFullscreen")?.SetState(true);
        mHudManager.GetHudElement<HudSpriteCombobox>("ComboboxResolution")?.SetToHigherIndex();
        mHudManager.GetHudElement<HudSpriteCombobox>("ComboboxQuality")?.SetValue(nameof(EQuality.Max));
    }
}
