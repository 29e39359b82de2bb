namespace NightShift.Engine.Tests;

public sealed class GameLoopTests : IDisposable
{
    public void Dispose() => GameLoop.Reset();

    [Theory]
    [InlineData(1 / 60f, 1)]
    [InlineData(1 / 30f, 2)]
    [InlineData(0.1f, 5)]
    [InlineData(3, 5)]
    public void A_late_picture_takes_several_short_frames(float elapsed, int frames)
    {
        GameLoop.Reset();
        GameLoop.RunToPicture(elapsed);
        Assert.Equal(frames, Time.FrameCount);
        Assert.Equal(Math.Min(elapsed, Time.LongestDelta), Time.SinceStart, 0.0001);
    }
}
