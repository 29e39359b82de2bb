using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Has the picture of a wet-floor sign hop aside for the intern, so that he never stands inside it.</summary>
public class WetFloorSign : GraphicsComponent
{
    private const float Reach = 130;
    private const float HopTime = 0.2f;
    private const float HopHeight = 40;

    /// <summary>Where it lands, seen from where it stood.</summary>
    public Vector2 Aside = new(85, 20);

    private Vector2 mHome;
    private float mProgress;

    public override void Initialize()
    {
        base.Initialize();
        mHome = Transform.LocalPosition.ToVector2();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        var isInTheWay = GameManager.GetInstance().mVavove is { } intern
            && Vector2.Distance(intern.GetPosition().ToVector2(), Transform.Parent!.Position.ToVector2()) < Reach;
        mProgress = Math.Clamp(mProgress + (isInTheWay ? Time.Delta : -Time.Delta) / HopTime, 0, 1);
        var hop = Vector2.UnitY * HopHeight * 4 * mProgress * (1 - mProgress);
        Transform.LocalPosition = new Vector3(mHome + Aside * mProgress + hop, Transform.LocalPosition.Z);
    }
}
