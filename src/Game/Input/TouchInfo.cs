using System.Numerics;

namespace NightShift.Game;

/// <summary>One of the touches a frame can have.</summary>
public struct TouchInfo
{
    /// <summary>It was read in this frame; the rest may be older.</summary>
    public bool hasTouch;

    /// <summary>In pixels from the lower left corner.</summary>
    public Vector2 Position;

    public ETouchId touchId;
    public EClickPhase clickPhase;
}
