using System.Numerics;

namespace NightShift.Game;

/// <summary>Where the ring of ripples sits on an object in the water. Offsets are taken away from the object's place.</summary>
public sealed class WaterBubbleConfig
{
    /// <summary>Width and height, both in heights of the bubble's sprite.</summary>
    public Vector2 SizeRatio = Vector2.One;

    /// <summary>While it stands, or moves up or down.</summary>
    public Vector2 UpDownOffset;

    /// <summary>While it moves sideways; x turns with it.</summary>
    public Vector2 LeftRightOffset;
}
