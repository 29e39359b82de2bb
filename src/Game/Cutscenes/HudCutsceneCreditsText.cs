namespace NightShift.Game;

/// <summary>A block of the credits.</summary>
public partial class HudCutsceneCreditsText : HudSpriteResizableXTextBox
{
    public static readonly List<HudCutsceneCreditsText> sHudCutsceneCredits = [];
}
