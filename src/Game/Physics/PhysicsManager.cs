using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>All physics components; the only manager whose components get fixed steps. It lends out contact records.</summary>
public class PhysicsManager : ComponentManager
{
    private static PhysicsManager mInstance = null!;

    private GameManager mGameManager = null!;
    private List<CollisionInfo> mCollisionInfoPool = [];

    public static PhysicsManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void Initialize()
    {
        base.Initialize();
        mGameManager = GameManager.GetInstance();
        mCollisionInfoPool = [];
        PrefetchSystem.Clear();
    }

    public override void FindComponentsAndInitializeThem()
    {
        base.FindComponentsAndInitializeThem();
        FindAndAddComponentsOfTypeAndInitializeThem(typeof(PhysicsComponent));
        mCollisionInfoPool = new List<CollisionInfo>(2 * mComponents.Count);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        PrefetchSystem.Clear();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mCollisionInfoPool.Clear();
        PrefetchSystem.Clear();
    }

    public override void FixedUpdateManager()
    {
        for (var i = 0; i < mComponents.Count; i++)
        {
            var component = mComponents[i];
            if (component.IsEnabled() && !component.IsPaused())
                component.FixedUpdateComponent();
        }
    }

    /// <summary>A record of that contact; it returns to the pool when its used flag is cleared.</summary>
    public CollisionInfo GetCollisionInfo(CollisionPhase aPhase, SceneObject aOther, PhysicsComponent aOtherPhysics)
    {
        CollisionInfo? record = null;
        foreach (var candidate in mCollisionInfoPool)
        {
            if (candidate.IsUsed())
                continue;
            record = candidate;
            record.Fill(aPhase, aOther, aOtherPhysics);
            break;
        }
        if (record is null)
        {
            record = new CollisionInfo(aPhase, aOther, aOtherPhysics);
            mCollisionInfoPool.Add(record);
        }
        record.SetIsUsed(true);
        return record;
    }

    /// <summary>Whether the point lies in the box around the segment.</summary>
    public static bool PointIsInsideLine(Vector2 ps1, Vector2 pe1, Vector2 aPoint)
    {
        var (min, max) = (Vector2.Min(ps1, pe1), Vector2.Max(ps1, pe1));
        return aPoint.X >= min.X && aPoint.X <= max.X && aPoint.Y >= min.Y && aPoint.Y <= max.Y;
    }

    /// <summary>Where the two lines meet, however long; zero when they never do.</summary>
    public static Vector2 LineIntersectionPoint(Vector2 ps1, Vector2 pe1, Vector2 ps2, Vector2 pe2)
    {
        // Each line as a·x + b·y = c.
        var (a1, b1) = (pe1.Y - ps1.Y, ps1.X - pe1.X);
        var (a2, b2) = (pe2.Y - ps2.Y, ps2.X - pe2.X);
        var (c1, c2) = (a1 * ps1.X + b1 * ps1.Y, a2 * ps2.X + b2 * ps2.Y);
        var determinant = a1 * b2 - a2 * b1;
        if (Maths.Approximately(determinant, 0))
        {
            Log.Warning("[ PHYSICSMANAGER ] - LINE INTERSECTION POINT -> LINES ARE PARALLEL!");
            return Vector2.Zero;
        }
        return new Vector2(b2 * c1 - b1 * c2, a1 * c2 - a2 * c1) / determinant;
    }

    /// <summary>A vector of that length across the direction, as it looks on the tilted floor.</summary>
    public static Vector3 TransformPerpendicularVectorToIsometric(Vector3 aDirector, float aLength)
    {
        var angle = MathF.Acos(Math.Clamp(aDirector.NormalizedOrZero().Y, -1, 1)) * (aDirector.X < 0 ? -1 : 1);
        var tilt = float.DegreesToRadians(GameConstants.GetInstance().IsometricRotation);
        var across = Vector3.Transform(
            new Vector3(aLength, 0, 0),
            Matrix4x4.CreateRotationY(angle) * Matrix4x4.CreateRotationX(tilt));
        return new Vector3(-across.X, -across.Y, 0);
    }
}
