namespace NightShift.Game;

/// <summary>A block of the credits.</summary>
[Placeholder]
public partial class HudCutsceneCreditsText : HudSpriteResizableXTextBox
{
    public static readonly List<HudCutsceneCreditsText> sHudCutsceneCredits = [];

    public void SetLogoVeldmarkAnimation() { }

    public void SetLogoQuenlowAnimation() { }

    public void SetLogoKellmoorAnimation() { }
}
