namespace NightShift.Game;

/// <summary>The tab of a page within the extras of the catalogue.</summary>
[Placeholder]
public partial class HudPauseDMAChangeSubPageButton : HudSpriteButton
{
    public int Page;

    public override bool IsDMATab() => true;
}
