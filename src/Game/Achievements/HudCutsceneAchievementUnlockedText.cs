namespace NightShift.Game;

/// <summary>Tells of an achievement in a scene.</summary>
[Placeholder]
public partial class HudCutsceneAchievementUnlockedText : HudSpriteResizableXTextBox
{
    /// <summary>Id of the achievement that it saves when it lights up.</summary>
    public string mLogroToUnlock = "";

    public void SetLogroIcon(int aIcon) { }

    public void SetTitleText(string aTitle) { }
}
