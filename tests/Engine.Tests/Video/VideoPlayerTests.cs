using System.Diagnostics;
using NightShift.Content;
using NightShift.Engine;

namespace NightShift.Tests;

public sealed class VideoPlayerTests : IDisposable
{
    private const int Width = 64;
    private const int Height = 36;

    private readonly DirectoryInfo mFolder = Directory.CreateTempSubdirectory("night-shift-film-");
    private readonly string mFilm;
    private readonly VideoPlayer mPlayer = new SceneObject("Screen").AddComponent<VideoPlayer>();
    private readonly List<VideoEvent> mEvents = [];

    public VideoPlayerTests()
    {
        mPlayer.Happened += mEvents.Add;
        // Two seconds that turn from red to blue.
        mFilm = MakeFilm(Enumerable.Range(0, 60).Select(i => i < 30 ? Filled(255, 0, 0, 255) : Filled(0, 0, 255, 255)));
    }

    public void Dispose()
    {
        VideoPlayer.ShowsPictures = false;
        GameLoop.Reset();
        mFolder.Delete(recursive: true);
    }

    [Fact]
    public void Runs_by_the_clock_when_nobody_looks()
    {
        mPlayer.Open(mFilm);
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
        mPlayer.Open(mFilm);
        Hearing.Run(2.5);
        Assert.Equal(0.45, mPlayer.CurrentTime, 0.1);
        Assert.DoesNotContain(VideoEvent.FinishedPlaying, mEvents);
    }

    [Fact]
    public void Shows_the_picture_of_its_time()
    {
        VideoPlayer.ShowsPictures = true;
        mPlayer.Open(mFilm, autoStart: false);
        WaitFor(VideoEvent.FirstFrameReady);
        Assert.True(mPlayer.Pixels[0] > 200 && mPlayer.Pixels[2] < 60);
        mPlayer.Seek(1.6f);
        WaitFor(VideoEvent.FinishedSeeking);
        Assert.True(mPlayer.Pixels[0] < 60 && mPlayer.Pixels[2] > 200);
        Assert.Equal(2, mPlayer.PixelVersion);
    }

    [Fact]
    public void No_colour_strays_from_what_was_painted_however_slowly_it_changes()
    {
        var chance = new Random(1);
        var pictures = Enumerable.Range(0, 60).Select(i => Filled((byte)i, 90, 200, 255)).ToList();
        foreach (var picture in pictures)
            chance.NextBytes(picture.AsSpan(chance.Next(picture.Length - 100), 100));
        VideoPlayer.ShowsPictures = true;
        mPlayer.Open(MakeFilm(pictures), autoStart: false);
        WaitFor(VideoEvent.FirstFrameReady);
        foreach (var number in new[] { 1, 2, 58, 17 })
        {
            mEvents.Clear();
            mPlayer.Seek((number + 0.5f) / 30);
            WaitFor(VideoEvent.FinishedSeeking);
            Assert.InRange(mPlayer.Pixels.ToArray().Zip(pictures[number], (shown, painted) => Math.Abs(shown - painted)).Max(), 0, 2);
        }
    }

    [Fact]
    public void A_film_that_is_cut_off_still_comes_to_its_end()
    {
        VideoPlayer.ShowsPictures = true;
        mPlayer.Open(MakeFilm([Filled(255, 0, 0, 255)]));
        WaitFor(VideoEvent.FinishedPlaying);
        Assert.Equal(255, mPlayer.Pixels[0]);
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

    private string MakeFilm(IEnumerable<byte[]> pictures)
    {
        var path = Path.Combine(mFolder.FullName, "film.reel");
        using var file = File.Create(path);
        using var reel = new ReelWriter(file, Width, Height, rate: 30, count: 60);
        foreach (var picture in pictures)
            reel.Add(picture);
        return path;
    }

    private static byte[] Filled(params byte[] color) => [.. Enumerable.Repeat(color, Width * Height).SelectMany(pixel => pixel)];
}
