namespace NightShift.Game;

/// <summary>A hint at the top of the screen.</summary>
public class HudCutsceneTutorialsText : HudSpriteResizableXTextBox
{
}
