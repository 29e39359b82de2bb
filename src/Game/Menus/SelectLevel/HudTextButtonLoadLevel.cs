namespace NightShift.Game;

/// <summary>A button that loads a level.</summary>
[Placeholder]
public partial class HudTextButtonLoadLevel : HudText
{
    public int Chapter;
    public int LevelNumber;
}
