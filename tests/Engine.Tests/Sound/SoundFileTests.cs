using NightShift.Engine;
using NightShift.Engine.Tests;

namespace NightShift.Tests;

/// <summary>Sounds as the content builder packs them.</summary>
public sealed class SoundFileTests : IDisposable
{
    public void Dispose() => GameLoop.Reset();

    private static string SongFile => Directory.GetFiles(Resources.PathOf("Songs"), "*.ogg").MinBy(file => new FileInfo(file).Length)!;

    [Theory]
    [InlineData(0)]
    [InlineData(2.5)]
    public void A_streamed_song_sounds_as_one_that_is_held_whole_through_all_its_repeats(float start)
    {
        var (whole, streamed) = (Hear(new AudioClip(SongFile)), Hear(new AudioClip(SongFile) { IsStreamed = true }));
        Assert.InRange(whole.Zip(streamed, (a, b) => Math.Abs(a - b)).Max(), 0, 0.0001);

        float[] Hear(AudioClip clip)
        {
            GameLoop.Reset();
            using var hearing = new Hearing();
            SongPlayer.Play(new Song(clip, 50_001, 140_000), start);
            Hearing.Run(9);
            Assert.InRange(hearing.Samples.Max(), 0.05, 1);
            return [.. hearing.Samples.Take(8 * 2 * SoundEngine.SampleRate)];
        }
    }

    // The scene that loads it goes, and with it the song, which still fades.
    [Fact]
    public void A_song_that_is_unloaded_is_not_cut_off()
    {
        using var hearing = new Hearing();
        var clip = new AudioClip(SongFile) { IsStreamed = true };
        SongPlayer.Play(new Song(clip, 0, clip.Frames), 2);
        Hearing.Run(0.5);
        SongPlayer.Stop();
        clip.Unload();
        hearing.TakePeak();
        Hearing.Run(0.1);
        Assert.InRange(hearing.Samples.Skip(hearing.Samples.Count / 2).Max(), 0.01, 1);
    }

    [Fact]
    public void A_packed_sound_knows_its_length_before_it_is_decoded()
    {
        var clip = new AudioClip(Directory.GetFiles(Resources.PathOf("Sounds"), "*.ogg")[0]);
        var told = (clip.Frames, clip.Channels, clip.SampleRate);
        using var hearing = new Hearing();
        clip.Load();
        Assert.Equal(AudioLoadState.Loaded, clip.State);
        Assert.Equal(told, (clip.Frames, clip.Channels, clip.SampleRate));
    }

    [Fact]
    public void A_new_scene_frees_the_sounds_that_are_over()
    {
        var file = Directory.GetFiles(Resources.PathOf("Sounds"), "*.ogg")[0];
        using var content = new TestContent();
        var (over, going) = (Resources.Get("over", _ => new AudioClip(file))!, Resources.Get("going", _ => new AudioClip(file))!);
        using var hearing = new Hearing();
        over.Load();
        SongPlayer.Play(new Song(going, 0, going.Frames));
        content.LoadScene("<scene/>");
        Assert.Equal((AudioLoadState.Unloaded, AudioLoadState.Loaded), (over.State, going.State));
    }
}
