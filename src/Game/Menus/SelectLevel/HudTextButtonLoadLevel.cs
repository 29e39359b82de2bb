namespace NightShift.Game;

/// <summary>A button that loads a level.</summary>
public partial class HudTextButtonLoadLevel : HudText
{
    public int Chapter;
    public int LevelNumber;
}
