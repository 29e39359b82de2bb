using System.Numerics;

namespace NightShift.Game.Tests;

public sealed class QuadTests
{
    private readonly Quad mQuad = new(new Vector3(0, 0, 7), new Vector3(-4, 2, 0));

    [Fact]
    public void Plain_point_tests_leave_out_the_upper_edges_and_the_others_do_not()
    {
        Assert.True(mQuad.IsPointInsideQuad(new Vector2(-4, 0)));
        Assert.False(mQuad.IsPointInsideQuad(new Vector2(0, 1)));
        Assert.False(mQuad.IsPointInsideQuad(new Vector2(-1, 2)));
        Assert.True(mQuad.IsPointInsideQuad(new Vector2(0, 2), 0, 0));
        Assert.True(mQuad.IsPointInsideQuad(new Vector2(5, 2), new Vector2(5, 0), out var place));
        Assert.Equal(Vector2.One, place);
    }

    [Fact]
    public void Overlaps_count_touching_edges_borders_and_shifts()
    {
        var other = new Quad(new Vector3(1, 1, 0), 2, 2);
        Assert.True(mQuad.Overlaps(other));
        Assert.False(mQuad.Overlaps(other, -0.5f, 0));
        Assert.False(mQuad.Overlaps(other, 0, 0, Vector3.Zero, new Vector3(0, 3, 0)));
        Assert.False(mQuad.CompleteOverlaps(other));
        Assert.True(mQuad.CompleteOverlaps(other, Vector3.Zero, new Vector3(-2, 0, 0)));
        Assert.True(other.CompleteOverlaps(mQuad, new Vector3(-2, 0, 0), Vector3.Zero));
        Assert.Equal(new Vector2(0.25f, 0), mQuad.GetRelativeOverlap(other, Vector2.Zero, new Vector2(-1, 0)));

        var both = mQuad;
        both.AddQuadToTotalArea(other);
        Assert.Equal(new Vector2(-1, 1), both.center);
        Assert.Equal(6, both.width);
    }
}
