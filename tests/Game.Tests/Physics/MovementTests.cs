using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class MovementTests : WalkingFixture
{
    public MovementTests() => Draw(
        "########",
        "#......#",
        "#......#",
        "#......#",
        "########");

    // Frames and physics steps do not keep time with each other; the drawn part must not show it.
    [Theory]
    [InlineData(1f / 60)]
    [InlineData(1f / 40)]
    [InlineData(1f / 144)]
    public void The_drawn_part_moves_evenly_and_the_body_keeps_up(float frame)
    {
        var walker = PlaceWalker(1, 2);
        var mover = walker.GetPhysicsMovableGuided()!;
        var last = float.NaN;
        Run(1.5f, () =>
        {
            var x = walker.GetGraphicsParentTransform().Position.X;
            if (Time.SinceStart > 0.2)
            {
                Assert.Equal(400 * frame, x - last, 0.05f);
                Assert.True(MathF.Abs(x - mover.Transform.Position.X) < 400 * (0.021f + frame));
            }
            last = x;
            mover.MoveByPathfind(Vector3.UnitX);
        }, frame);
        Assert.Equal(mover.RightDirection, mover.GetOrientation());
        Assert.Equal(Grid.GetTile(mover.Transform.Position.ToVector2()), walker.GetCurrentTile());
    }

    [Fact]
    public void A_wall_holds_the_body_and_the_drawn_part_returns_to_it()
    {
        var walker = PlaceWalker(5, 2);
        Run(1, () => walker.GetPhysicsMovableGuided()!.MoveByPathfind(Vector3.UnitX));
        Run(0.1f);
        var wall = 7 * Tile;
        Assert.Equal(wall - 50, walker.GetPhysicsParentTransform().Position.X, 0.1f);
        Assert.Equal(wall - 50, walker.GetGraphicsParentTransform().Position.X, 0.1f);
    }

    [Fact]
    public void A_jump_ends_exactly_there_and_a_blocked_mover_hears_nothing()
    {
        var walker = PlaceWalker(1, 1);
        walker.MoveToPosition(TileAt(6, 3), true, true);
        Assert.Equal(TileAt(6, 3), walker.GetCurrentTile());
        Run(0.1f);
        Assert.Equal(CenterOf(6, 3), walker.GetPhysicsParentTransform().Position);
        Assert.Equal(CenterOf(6, 3).ToVector2(), walker.GetGraphicsParentTransform().Position.ToVector2());

        walker.BlockMovement();
        Run(0.2f, () => walker.GetPhysicsMovableGuided()!.MoveByPathfind(-Vector3.UnitX));
        Assert.Equal(CenterOf(6, 3), walker.GetPhysicsParentTransform().Position);
    }

    [Fact]
    public void A_checked_move_slides_along_a_wall_it_grazes_and_stops_in_front_of_one()
    {
        var walker = PlaceWalker(3, 3);
        var mover = walker.GetPhysicsMovableGuided()!;
        walker.mIgnoreOccupyTiles = true;
        Manager.mTilesOccupied.Clear();

        Run(0.4f, () => mover.MoveByDirection(Vector3.UnitY));
        var top = 4 * Tile - 50;
        Assert.InRange(mover.Transform.Position.Y, top - 10, top);
        Assert.Equal(mover.UpDirection, mover.GetOrientation());

        var start = mover.Transform.Position;
        Run(0.4f, () => mover.MoveByDirection(Vector3.Normalize(new Vector3(1, 0.2f, 0))));
        Assert.True(mover.Transform.Position.X > start.X + 100);
        Assert.InRange(mover.Transform.Position.Y, start.Y, top);
    }
}
