using System.Numerics;

namespace NightShift.Game.Tests;

public sealed class OrientationTests
{
    [Theory]
    [InlineData(1, 0.3f, 8, 1)]
    [InlineData(1, 0.2f, 8, 2)]
    [InlineData(-1, 0.3f, 8, 7)]
    [InlineData(0.156f, 0.988f, 16, 0)]
    [InlineData(0.156f, -0.988f, 16, 8)]
    [InlineData(-1, -1, 12, 7)]
    [InlineData(0, 0, 8, 2)]
    [InlineData(0, 0, 12, 3)]
    [InlineData(0, 0, 16, 4)]
    public void Directions_fall_into_sectors_of_their_own_widths(float x, float y, int sectors, int expected) =>
        Assert.Equal(expected, PhysicsOriented.GetOrientationByDirection(new Vector2(x, y), sectors));

    [Theory]
    [InlineData(8)]
    [InlineData(12)]
    [InlineData(16)]
    public void Every_facing_survives_the_way_through_sectors_and_directions(int sectors)
    {
        var oriented = new PhysicsOriented();
        oriented.SetNumberOfDirections(sectors);
        for (var facing = Orientation8.Up; facing < Orientation8.Default; facing++)
        {
            oriented.OrientateTo(facing);
            Assert.Equal(facing, oriented.GetOrientation8());
            Assert.Equal(PhysicsOriented.IsDiagonalOrientation(facing), oriented.IsLookingDiagonal());
            Assert.Equal(facing is Orientation8.UpRight or Orientation8.Right or Orientation8.DownRight, oriented.IsLookingRight(false));
            Assert.Equal(facing is Orientation8.Up or Orientation8.UpLeft or Orientation8.UpRight, oriented.IsLookingUp(false));

            var direction = oriented.GetDirectionByOrientation(oriented.GetOrientation());
            oriented.OrientateWithDirection(direction);
            Assert.Equal(facing, oriented.GetOrientation8());
        }
    }
}
