namespace NightShift.Game;

/// <summary>What somebody says. Music steps back while it shows.</summary>
public class HudCutsceneDialogsText : HudSpriteResizableXTextBox
{
    public void StartIgnoreCutsceneMusicFade() { }

    public void EndIgnoreCutsceneMusicFade() { }
}
