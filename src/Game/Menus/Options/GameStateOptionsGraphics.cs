using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows the graphics options; the button "Apply" takes them over.</summary>
public class GameStateOptionsGraphics : GameStateClass
{
    public override void StartState()
    {
        base.StartState();
        var graphics = GraphicsManager.GetInstance();
        mHudManager.GetHudElement<HudSpriteCheckbox>("CheckboxFullscreen")?.SetState(Screen.IsFullScreen);
        if (mHudManager.GetHudElement<HudSpriteCombobox>("ComboboxResolution") is { } resolution)
            resolution.SetIndex(resolution.GetResolutionIndex(graphics.GetResolutionWidth(), graphics.GetResolutionHeight()));
        mHudManager.GetHudElement<HudSpriteCombobox>("ComboboxQuality")?.SetValue(graphics.Quality.ToString());
    }
}
