using System.Numerics;

namespace NightShift.Engine.Tests;

public sealed class MovementTests : PhysicsFixture
{
    [Fact]
    public void A_body_moves_in_the_next_step_and_stops_at_what_is_solid()
    {
        Wall(200, 0, 20, 400);
        Wall(100, 0, 20, 400).IsTrigger = true;
        var body = Mover(0, 0, 50);

        body.MoveTo(new Vector3(80, 0, 0));
        Assert.Equal(0, body.Transform.Position.X);
        Step();
        Assert.Equal(80, body.Transform.Position.X, 3);

        body.MoveTo(new Vector3(1000, 0, 0));
        Step();
        Assert.Equal(140, body.Transform.Position.X, 1);

        body.JumpTo(new Vector3(1000, 0, 0));
        Step();
        Assert.Equal(1000, body.Transform.Position.X, 3);
    }

    // A row of tiles must feel like one wall, also far from the origin where floats are coarse.
    [Theory]
    [InlineData(0, false)]
    [InlineData(0, true)]
    [InlineData(9000, false)]
    [InlineData(9000, true)]
    public void A_body_slides_along_a_row_of_tiles_without_catching(float origin, bool isBox)
    {
        for (var i = 0; i < 12; i++)
            Wall(origin + i * 166, origin, 166, 166);
        var body = Mover(origin, origin + 83 + 50.3f, 50);
        if (isBox)
        {
            World.Destroy(body.GetComponent<SphereCollider>()!);
            body.Owner.AddComponent<BoxCollider>().Size = new Vector3(100, 100, 100);
        }
        for (var steps = 1; steps <= 200; steps++)
        {
            body.MoveTo(body.Transform.Position + new Vector3(8, -5, 0));
            Step();
            Assert.Equal(origin + 8 * steps, body.Transform.Position.X, 1f);
            Assert.Equal(origin + 133, body.Transform.Position.Y, 0.31f);
        }
    }

    [Fact]
    public void A_corner_holds_a_body_from_both_sides()
    {
        Wall(100, 0, 20, 400);
        Wall(0, 100, 400, 20);
        var body = Mover(0, 0, 50);
        for (var steps = 0; steps < 50; steps++)
        {
            body.MoveTo(body.Transform.Position + new Vector3(30, 17, 0));
            Step();
        }
        Assert.Equal(40, body.Transform.Position.X, 0.1f);
        Assert.Equal(40, body.Transform.Position.Y, 0.1f);
    }

    [Fact]
    public void A_crowd_in_a_narrow_room_neither_merges_nor_leaves()
    {
        Wall(-200, 0, 20, 420);
        Wall(200, 0, 20, 420);
        Wall(0, -200, 420, 20);
        Wall(0, 200, 420, 20);
        var crowd = Enumerable.Range(0, 30).Select(i => Mover(i % 6 * 20 - 50, i / 6 * 20 - 40, 20)).ToArray();
        for (var steps = 0; steps < 400; steps++)
        {
            foreach (var body in crowd)
                body.MoveTo(body.Transform.Position + new Vector3(steps < 200 ? 3 : 0, 0, 0));
            Step();
        }
        for (var i = 0; i < crowd.Length; i++)
        {
            var place = crowd[i].Transform.Position;
            Assert.InRange(place.X, -170.1f, 170.1f);
            Assert.InRange(place.Y, -170.1f, 170.1f);
            for (var j = 0; j < i; j++)
                Assert.True(Vector3.Distance(place, crowd[j].Transform.Position) > 38, $"{i} stands in {j}");
        }
    }

    [Fact]
    public void A_kinematic_body_yields_to_nobody_and_pushes_others_away()
    {
        Wall(100, 0, 20, 400);
        var piston = Mover(0, 0, 20);
        piston.IsKinematic = true;
        var guest = Mover(50, 0, 20);

        piston.MoveTo(new Vector3(30, 0, 0));
        Step();
        Assert.Equal(30, piston.Transform.Position.X);
        Assert.Equal(70, guest.Transform.Position.X, 0.1f);

        piston.MoveTo(new Vector3(100, 0, 0));
        Step();
        Assert.Equal(100, piston.Transform.Position.X);
    }

    [Fact]
    public void A_kinematic_body_squeezes_nobody_into_a_wall()
    {
        Wall(300, 0, 200, 400);
        var piston = Mover(0, 0, 55);
        piston.IsKinematic = true;
        var guest = Mover(100, 0, 40);
        for (var x = 0; x <= 120; x += 6)
        {
            piston.MoveTo(new Vector3(x, 0, 0));
            Step();
            // The wall is noticed a step late.
            Assert.InRange(guest.Transform.Position.X, 100, 166);
        }

        // Put down in the wall, it is deeper in that than in the piston.
        guest.JumpTo(new Vector3(210, 0, 0));
        Step();
        Assert.Equal(160, guest.Transform.Position.X, 0.1f);
    }

    [Fact]
    public void Nor_does_one_that_stops_on_the_very_spot_where_somebody_stands()
    {
        Wall(0, 150, 400, 200);
        Wall(0, -150, 400, 200);
        Mover(0, 0, 55).IsKinematic = true;
        var guest = Mover(0, 0, 40);
        Step();
        Assert.InRange(guest.Transform.Position.Y, -10.1f, 10.1f);
    }

    [Fact]
    public void Layers_that_do_not_collide_let_each_other_through()
    {
        Physics.SetLayersCollide(Glass, Ground, false);
        Wall(100, 0, 20, 400, Glass);
        var body = Mover(0, 0, 20);
        body.MoveTo(new Vector3(300, 0, 0));
        Step();
        Assert.Equal(300, body.Transform.Position.X, 3);
    }
}
