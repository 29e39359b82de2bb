namespace NightShift.Game;

/// <summary>Loads one of the levels shown.</summary>
public partial class HudSelectLevelButton : HudSpriteButton
{
    /// <summary>The player was here last.</summary>
    public bool IsLastLevelPlayed() => false;
}
