namespace NightShift.Game;

/// <summary>Tells of an achievement in a scene.</summary>
[Placeholder]
public partial class HudCutsceneAchievementUnlockedText : HudSpriteResizableXTextBox
{
    public void SetLogroIcon(int aIcon) { }

    public void SetTitleText(string aTitle) { }
}
