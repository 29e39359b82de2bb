namespace NightShift.Game;

/// <summary>The title of a chapter on a black screen, with its translation below where the letters can't show it.</summary>
public class HudCutsceneBlackScreenTitleText : HudTexture
{
    public void SetTextId(string aTextID, string aTextDataID) { }
}
