using System.Numerics;

namespace NightShift.Engine.Tests;

public sealed class QueryTests : PhysicsFixture
{
    [Fact]
    public void A_sphere_finds_what_it_touches_on_the_layers_asked_for()
    {
        var wall = Wall(100, 0, 20, 20);
        var trigger = Ball(0, 100, 10, Glass);
        trigger.IsTrigger = true;
        var found = new List<Collider>();

        Physics.FindInSphere(Vector3.Zero, 95, Physics.AllLayers, found);
        Assert.Equal([wall, trigger], found.OrderBy(c => c.Id));
        Physics.FindInSphere(Vector3.Zero, 95, 1 << Glass, found);
        Assert.Equal([trigger], found);

        wall.Owner.Layer = Glass;
        Assert.False(Physics.OverlapsSphere(Vector3.Zero, 95, 1 << Ground));
        wall.Size = new Vector3(5, 5, 5);
        wall.Transform.Position = new Vector3(50, 0, 0);
        Assert.True(Physics.OverlapsSphere(Vector3.Zero, 50, 1 << Glass));
        wall.Enabled = false;
        Assert.False(Physics.OverlapsSphere(Vector3.Zero, 50, 1 << Glass));
    }

    [Fact]
    public void A_sphere_off_the_plane_counts_with_its_section()
    {
        Wall(100, 0, 20, 20);
        Assert.True(Physics.OverlapsSphere(new Vector3(0, 0, 30), 100));
        Assert.False(Physics.OverlapsSphere(new Vector3(0, 0, 60), 100));
        Assert.False(Physics.OverlapsSphere(new Vector3(100, 0, 101), 100));
    }

    [Fact]
    public void Casts_tell_the_nearest_point_and_its_side()
    {
        var wall = Wall(5000, 0, 20, 400);
        Wall(6000, 0, 20, 400);
        Ball(0, 0, 40);

        Assert.True(Physics.CastRay(Vector3.Zero, new Vector3(3, 0, 0), 20000, Physics.AllLayers, out var hit));
        Assert.Same(wall, hit.Collider);
        Assert.Equal(new Vector3(4990, 0, 0), hit.Point);
        Assert.Equal(-Vector3.UnitX, hit.Normal);
        Assert.Equal(4990, hit.Distance);

        Assert.True(Physics.CastSphere(Vector3.Zero, 50, Vector3.UnitX, 4950, Physics.AllLayers, out hit));
        Assert.Equal(4940, hit.Distance);
        Assert.Equal(new Vector3(4990, 0, 0), hit.Point);
        Assert.False(Physics.CastSphere(Vector3.Zero, 50, Vector3.UnitX, 4930, Physics.AllLayers, out _));
        Assert.False(Physics.CastLine(Vector3.Zero, new Vector3(4980, 0, 0), Physics.AllLayers));
        Assert.True(Physics.CastLine(Vector3.Zero, new Vector3(4995, 0, 0), Physics.AllLayers));
    }

    /// <summary>Walks the way of each cast in small steps and asks at each what the sphere overlaps.</summary>
    [Fact]
    public void Casts_and_overlaps_agree_on_random_scenes()
    {
        var random = new Random(7);
        float Next(float least, float most) => least + random.NextSingle() * (most - least);
        for (var i = 0; i < 60; i++)
        {
            Wall(Next(-800, 800), Next(-800, 800), Next(5, 200), Next(5, 200));
            Ball(Next(-800, 800), Next(-800, 800), Next(5, 80));
            var stick = Ball(Next(-800, 800), Next(-800, 800), 1).Owner.AddComponent<CapsuleCollider>();
            (stick.Radius, stick.Height, stick.Axis) = (Next(5, 40), Next(20, 200), random.Next(3));
        }
        var (hits, misses) = (0, 0);
        for (var casts = 0; casts < 300; casts++)
        {
            var origin = new Vector3(Next(-900, 900), Next(-900, 900), 0);
            var radius = Next(1, 60);
            if (Physics.OverlapsSphere(origin, radius))
                continue;
            var angle = Next(0, MathF.Tau);
            var heading = new Vector3(MathF.Cos(angle), MathF.Sin(angle), 0);
            var length = Next(10, 900);
            var isHit = Physics.CastSphere(origin, radius, heading, length, Physics.AllLayers, out var hit);
            var free = isHit ? hit.Distance : length;
            for (var way = 0f; way < free; way += 5)
                Assert.False(Physics.OverlapsSphere(origin + heading * way, radius - 0.01f));
            if (!isHit)
            {
                misses++;
                continue;
            }
            hits++;
            var end = origin + heading * hit.Distance;
            Assert.True(Physics.OverlapsSphere(end, radius + 0.01f));
            Assert.Equal(radius, Vector3.Distance(end, hit.Point), 0.01f);
            Assert.False(Physics.OverlapsSphere(end + hit.Normal * 0.1f, radius - 0.01f));
        }
        Assert.True(hits > 50 && misses > 20, $"{hits} hits, {misses} misses");
    }
}
