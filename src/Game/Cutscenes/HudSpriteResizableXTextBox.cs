namespace NightShift.Game;

/// <summary>A box with a text of a scene.</summary>
public partial class HudSpriteResizableXTextBox : HudSpriteResizableX
{
    /// <summary>A press on it goes on with the text.</summary>
    public HudSkipCutscene? mHudSkipCutscene;
}
