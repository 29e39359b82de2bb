namespace NightShift.Game;

/// <summary>The tab of a page of the catalogue.</summary>
[Placeholder]
public partial class HudPauseDMAChangePageButton : HudSpriteButton
{
    public int Page;

    public override bool IsDMATab() => true;
}
