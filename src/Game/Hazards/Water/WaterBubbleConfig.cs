namespace NightShift.Game;

/// <summary>Where the bubble sits on an object under water.</summary>
public partial class WaterBubbleConfig
{
}
