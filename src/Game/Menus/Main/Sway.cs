using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Moves an object softly to and fro, for pictures that should not stand still.</summary>
public sealed class Sway : Component
{
    /// <summary>Farthest way from its place, in world units.</summary>
    public Vector2 Shift;

    /// <summary>Largest turn, in degrees.</summary>
    public float Turn;

    /// <summary>Largest growth: 0.02 is 2 %.</summary>
    public Vector2 Growth;

    /// <summary>Seconds to and fro.</summary>
    public float Period = 4;

    /// <summary>Part of the period it is ahead of the others.</summary>
    public float Ahead;

    /// <summary>Runs on to the end of its way and jumps back to the start instead of turning round.</summary>
    public bool Jumps;

    private Vector3 mPlace;
    private Vector3 mScale;

    protected override void OnCreated()
    {
        mPlace = Transform.LocalPosition;
        mScale = Transform.LocalScale;
    }

    protected override void OnFrame()
    {
        var part = (float)((Time.SinceStart / Period + Ahead) % 1);
        var way = Jumps ? 2 * part - 1 : MathF.Sin(part * MathF.Tau);
        Transform.LocalPosition = mPlace + new Vector3(Shift * way, 0);
        if (Turn != 0)
            Transform.LocalAngles = new(0, 0, Turn * way);
        if (Growth != Vector2.Zero)
            Transform.LocalScale = mScale * new Vector3(Vector2.One + Growth * way, 1);
    }
}
