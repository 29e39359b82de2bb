namespace NightShift.Game;

/// <summary>Slime of a trapped room.</summary>
[Placeholder]
public partial class LogicBestiolaTrapGraphics : LogicInGame
{
    public static ObjectPool? sBestiolaTrapGraphicsPool;
}
