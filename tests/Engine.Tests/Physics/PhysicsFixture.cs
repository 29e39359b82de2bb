using System.Numerics;

namespace NightShift.Engine.Tests;

/// <summary>An empty world, and short ways to put things into it.</summary>
public abstract class PhysicsFixture : IDisposable
{
    protected const int Ground = 0;
    protected const int Glass = 5;

    protected PhysicsFixture() => GameLoop.Reset();

    public void Dispose()
    {
        Physics.SetLayersCollide(Ground, Glass, true);
        GameLoop.Reset();
        GC.SuppressFinalize(this);
    }

    protected static BoxCollider Wall(float x, float y, float width, float height, int layer = Ground)
    {
        var wall = Place<BoxCollider>($"Wall {x},{y}", x, y, layer);
        wall.Size = new Vector3(width, height, 10);
        return wall;
    }

    protected static SphereCollider Ball(float x, float y, float radius, int layer = Ground)
    {
        var ball = Place<SphereCollider>($"Ball {x},{y}", x, y, layer);
        ball.Radius = radius;
        return ball;
    }

    protected static Body Mover(float x, float y, float radius) => Ball(x, y, radius).Owner.AddComponent<Body>();

    protected static void Step() => GameLoop.RunFrame(Time.FixedDelta);

    private static T Place<T>(string name, float x, float y, int layer) where T : Collider, new()
    {
        var thing = new SceneObject(name) { Layer = layer };
        thing.Transform.Position = new Vector3(x, y, 0);
        return thing.AddComponent<T>();
    }
}
