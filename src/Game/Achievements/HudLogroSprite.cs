namespace NightShift.Game;

/// <summary>One of the three places that show a level's achievements.</summary>
public partial class HudLogroSprite : HudSprite
{
    /// <summary>"A", "B" or "C".</summary>
    public string id = "";
}
