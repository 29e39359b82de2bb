using System.Diagnostics;
using NightShift.Engine;

namespace NightShift.Tests;

public sealed class VideoPlayerTests : IDisposable
{
    // Two seconds that turn from red to blue, made once for all tests.
    private static readonly Lazy<string> sFilm = new(MakeFilm);

    private readonly VideoPlayer mPlayer = new SceneObject("Screen").AddComponent<VideoPlayer>();
    private readonly List<VideoEvent> mEvents = [];

    public VideoPlayerTests() => mPlayer.Happened += mEvents.Add;

    public void Dispose()
    {
        VideoPlayer.ShowsPictures = false;
        GameLoop.Reset();
    }

    [Fact]
    public void Runs_by_the_clock_when_nobody_looks()
    {
        mPlayer.Open(sFilm.Value);
        Hearing.Run(0.1);
        Assert.Equal([VideoEvent.FirstFrameReady], mEvents);
        Assert.Equal(2, mPlayer.Duration, 0.01);
        Assert.Equal((64, 36), (mPlayer.PixelWidth, mPlayer.PixelHeight));
        mPlayer.Seek(1.5f);
        Assert.True(mPlayer.IsBuffering);
        Hearing.Run(0.2);
        Assert.Equal(VideoEvent.FinishedSeeking, mEvents[^1]);
        mPlayer.Pause();
        var time = mPlayer.CurrentTime;
        Assert.InRange(time, 1.6f, 1.72f);
        Hearing.Run(1);
        Assert.Equal(time, mPlayer.CurrentTime);
        mPlayer.Play();
        Hearing.Run(1);
        Assert.Equal(VideoEvent.FinishedPlaying, mEvents[^1]);
        Assert.Equal(2, mPlayer.CurrentTime, 0.01);
    }

    [Fact]
    public void Starts_over_when_it_loops()
    {
        mPlayer.Loop = true;
        mPlayer.Open(sFilm.Value);
        Hearing.Run(2.5);
        Assert.Equal(0.45, mPlayer.CurrentTime, 0.1);
        Assert.DoesNotContain(VideoEvent.FinishedPlaying, mEvents);
    }

    [Fact]
    public void Shows_the_picture_of_its_time()
    {
        VideoPlayer.ShowsPictures = true;
        mPlayer.Open(sFilm.Value, autoStart: false);
        WaitFor(VideoEvent.FirstFrameReady);
        Assert.True(mPlayer.Pixels[0] > 200 && mPlayer.Pixels[2] < 60);
        mPlayer.Seek(1.6f);
        WaitFor(VideoEvent.FinishedSeeking);
        Assert.True(mPlayer.Pixels[0] < 60 && mPlayer.Pixels[2] > 200);
        Assert.Equal(2, mPlayer.PixelVersion);
    }

    [Fact]
    public void Tells_of_a_film_that_is_not_there_and_lets_time_pass()
    {
        mPlayer.Open("/nowhere/-i.mp4");
        Hearing.Run(1);
        Assert.Equal([VideoEvent.Failed], mEvents);
        Assert.Equal(1, mPlayer.CurrentTime, 0.05);
    }

    private void WaitFor(VideoEvent awaited)
    {
        for (var watch = Stopwatch.StartNew(); !mEvents.Contains(awaited); Thread.Sleep(5))
        {
            Assert.True(watch.Elapsed.TotalSeconds < 20, $"{awaited} never came");
            GameLoop.RunFrame(1f / 60);
        }
    }

    private static string MakeFilm()
    {
        var file = Path.Combine(Directory.CreateTempSubdirectory("night-shift-film-").FullName, "film.mp4");
        var info = new ProcessStartInfo("ffmpeg") { RedirectStandardError = true };
        foreach (var argument in new[]
        {
            "-y", "-f", "lavfi", "-i", "color=red:s=64x36:d=1:r=30", "-f", "lavfi", "-i", "color=blue:s=64x36:d=1:r=30",
            "-filter_complex", "concat=n=2", "-pix_fmt", "yuv420p", file,
        })
            info.ArgumentList.Add(argument);
        using var process = Process.Start(info)!;
        process.StandardError.ReadToEnd();
        process.WaitForExit();
        return file;
    }
}
