namespace NightShift.Game;

/// <summary>Where the bubble sits on an object under water.</summary>
[Placeholder]
public partial class WaterBubbleConfig
{
}
