namespace NightShift.Game.Tests;

public class WheelScrollTests
{
    [Theory]
    [InlineData(1, "-120 -22.5 -15 -7.5 0 0")]
    [InlineData(-3, "360 22.5 15 7.5 0 0")]
    public void A_list_jumps_by_the_notches_and_then_runs_out(int notches, string expected)
    {
        var wheel = new WheelScroll();
        var steps = Enumerable.Range(0, 6).Select(frame => wheel.Advance(frame == 0 ? notches : 0, 0.05f));
        Assert.Equal(expected, string.Join(' ', steps.Select(static step => FormattableString.Invariant($"{step + 0:0.#}"))));
    }
}
