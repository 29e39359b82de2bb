using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Drifts and turns behind the ship, and comes back on the other side.</summary>
public sealed class SpaceDrift : Component
{
    /// <summary>How far out of sight it goes before it comes back, in world units.</summary>
    private const float Beyond = 500;

    /// <summary>World units a second.</summary>
    public Vector2 Speed;

    /// <summary>Degrees a second.</summary>
    public float Spin;

    public Quad Area;

    private Vector3 mPlace;
    private float mAngle;

    protected override void OnCreated() => mPlace = Transform.Position;

    protected override void OnLateFrame()
    {
        mPlace += new Vector3(Speed * Time.Delta, 0);
        mPlace.X = Wrap(mPlace.X, Area.leftBound, Area.rightBound);
        mPlace.Y = Wrap(mPlace.Y, Area.bottomBound, Area.topBound);
        Transform.Position = mPlace;
        if (Spin != 0)
            Transform.LocalAngles = new(0, 0, mAngle = (mAngle + Spin * Time.Delta) % 360);
    }

    private static float Wrap(float value, float from, float to) =>
        value > to + Beyond ? from - Beyond : value < from - Beyond ? to + Beyond : value;
}
