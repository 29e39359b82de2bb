namespace NightShift.Game;

/// <summary>The letters of a chapter's title.</summary>
public class HudChapterTitle : HudWithGraphics
{
    public void Deactivate() { }
}
