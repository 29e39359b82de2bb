using System.Text.RegularExpressions;
using NAudio.Wave;
using NVorbis;

namespace NightShift.Content.Tests;

public sealed class SoundTests : IDisposable
{
    private const string Score = """
        tempo 240
        first A
        then B B
        bass
        kick
        [A]
        chords Dm9 | G13
        bass 1---
        [B like A]
        chords Dm9 G13 | Cmaj7
        kick x.x.
        """;

    private readonly ContentFixture mContent = new();

    public void Dispose() => mContent.Dispose();

    [Fact]
    public void Recipes_become_sounds_of_equal_loudness()
    {
        mContent.Put("sounds/a.sounds", """
            [Quiet] a whisper
            noise for=.5 volume=.01
            [Loud] a shout
            saw for=.5 pitch=200 volume=40
            [Steps] many
            like Quiet pitch=2
            variants count=3
            [Loop]
            noise
            loop for=1.5
            """);
        Assert.Empty(mContent.Build());
        Assert.Equal(Loudness("Quiet"), Loudness("Loud"), 0.05);
        Assert.True(File.Exists(mContent.Output("Sounds/Steps3.wav")));
        using var loop = new WaveFileReader(mContent.Output("Sounds/Loop.wav"));
        Assert.Equal(1.5 * Sound.Rate, loop.SampleCount);
    }

    [Fact]
    public void Long_sounds_are_packed_each_under_its_own_name_and_keep_their_length()
    {
        mContent.Put("sounds/a.sounds", "[Two]\nsine for=2\n[Three]\nsine for=3\n[Hum]\nsine\nloop for=3");
        Assert.Empty(mContent.Build());
        using VorbisReader two = new(mContent.Output("Sounds/Two.ogg")), three = new(mContent.Output("Sounds/Three.ogg"));
        Assert.Equal(2, two.TotalTime.TotalSeconds, 0.05);
        Assert.Equal(3, three.TotalTime.TotalSeconds, 0.05);
        Assert.True(File.Exists(mContent.Output("Sounds/Hum.wav")));
    }

    [Theory]
    [InlineData("sounds/a.sounds", "[A]\nsine pitch=200 volum=1", "(2): sine has no setting 'volum'")]
    [InlineData("sounds/a.sounds", "[A]\nhit jelly", "(2): hit needs one of")]
    [InlineData("sounds/a.sounds", "[A]\nsine pitch=h4", "(2): pitch: 'h4' is not a note")]
    [InlineData("songs/a.score", "then A\n[A]\nchords Cmaj7 | Hm", "(3): 'Hm'")]
    [InlineData("songs/a.score", "then A\n[A]\nchords C | | G", "(3): each bar needs a chord")]
    [InlineData("songs/a.score", "then A\nbass\n[A]\nchords C\nbass 1.%.", "(5): bar 1: '%'")]
    [InlineData("songs/a.score", "then A\nbass\n[A]\nchords C\nbass 1 | 1", "(5): bass plays 2 bars, but A has 1")]
    [InlineData("songs/a.score", "then B\n[A]\nchords C", "there is no part 'B'")]
    public void A_slip_is_named_with_its_line(string file, string text, string expected)
    {
        mContent.Put(file, text);
        string error = Assert.Single(mContent.Build());
        Assert.StartsWith(file, error);
        Assert.Contains(expected, error);
    }

    [Fact]
    public void A_song_repeats_without_a_seam()
    {
        string file = mContent.Put("songs/a.score", Score);
        SongScore score = SongScore.Read(file, new StepOutput(mContent.Output("")))!;
        var painter = new SongPainter(score, new SongReader(score, file));
        float[] left = painter.Paint("a").Channels[0];
        // Two bars of a second once, then four for ever.
        Assert.Equal(4 * Sound.Rate, painter.LoopEnd - painter.LoopStart);
        Assert.Equal(painter.LoopEnd, left.Length);
        for (int i = 1; i < 200; i++)
            Assert.Equal(left[painter.LoopStart - i], left[painter.LoopEnd - i], 0.02f);
    }

    [Fact]
    public void The_bass_leads_over_to_the_part_that_follows()
    {
        string file = mContent.Put("songs/a.score", "first A\nthen B C\nbass around=c2\n[A]\nchords C\nbass <\n[B like A]\nchords D\n[C like A]\nchords E");
        SongScore score = SongScore.Read(file, new StepOutput(mContent.Output("")))!;
        var reader = new SongReader(score, file);
        int[] led = [.. reader.Read(score.First, "a").Concat(reader.Read(score.Repeated, "a")).Select(note => note.Note)];
        // Half a tone below D, below E, and below D again, where the song repeats.
        Assert.Equal([Pitch.Read("c#2"), Pitch.Read("d#2"), Pitch.Read("c#2")], led);
    }

    [Fact]
    public void Scripts_are_spoken_with_their_own_words()
    {
        mContent.Put("voices/speakers.txt", "Ro pitch=300\nAnyone");
        string texts = mContent.Put("XML/textdata/a.xml", """
            <textdata><TextPack><TextPackID>Level-Intro</TextPackID><Text><TextID>Line1</TextID><English>Hello there!</English></Text></TextPack></textdata>
            """);
        string script = """
            SetPicture("Ro","2a")
            SetTextIDS("Level-Intro","Line1")
            PlayVoice("Assets/Resources/VoicesProfessorOstrakBrakkis/Intro1.wav")
            """;
        mContent.Put("Lua/Level-Intro_LUA.txt", script);
        Assert.Empty(mContent.Build());
        Assert.True(File.Exists(mContent.Output("VoicesProfessorOstrakBrakkis/Intro1.ogg")));
        Assert.True(File.Exists(mContent.Output("Lua/Level-Intro_LUA.txt")));

        // The texts are copied anew each time, but only other words are spoken anew.
        File.AppendAllText(texts, "<!-- a remark -->");
        mContent.Build();
        Assert.Equal(1, mContent.Built);
        File.WriteAllText(texts, File.ReadAllText(texts).Replace("Hello", "Goodbye"));
        mContent.Build();
        Assert.Equal(2, mContent.Built);

        mContent.Put("Lua/Level-Intro_LUA.txt", script.Replace("Line1", "Line2"));
        Assert.Contains("(3): the voice Intro1 has no text 'Line2'", Assert.Single(mContent.Build()));
    }

    [Fact]
    public void What_two_scripts_say_is_written_once()
    {
        mContent.Put("voices/speakers.txt", "Ro pitch=300");
        mContent.Put("XML/textdata/a.xml", "<textdata><TextPack><TextPackID>Hint</TextPackID><Text><TextID>Advice</TextID><English>No.</English></Text></TextPack></textdata>");
        foreach (string script in (string[])["Hint", "Burnt"])
            mContent.Put($"Lua/{script}_LUA.txt", """
                SetPicture("Ro","2a")
                SetTextIDS("Hint","Advice")
                PlayVoice("Assets/Resources/VoicesProfessorOstrakBrakkis/HintAdvice.wav")
                """);
        Assert.Empty(mContent.Build());
        Assert.Single(Regex.Matches(File.ReadAllText(mContent.Output(".record")), @"HintAdvice\.ogg"));
    }

    [Fact]
    public void Big_heads_small_ones_and_radios_speak_equally_loud()
    {
        Speaker[] speakers =
        [
            new("Small") { Pitch = 330, Size = 1.42f, Speed = 1.3f, Lilt = 0.9f },
            new("Big") { Pitch = 78, Size = 0.68f, Speed = 0.8f, Roughness = 0.6f, Breath = 0.2f, High = 140 },
            new("Computer") { Pitch = 140, Lilt = 0, Radio = true },
        ];
        string[] texts = ["Food.", "Hey! You are not on the list!", "Nobody told me, and nobody ever does. It is a policy."];
        List<double> levels = [];
        foreach (Sound voice in speakers.SelectMany(s => texts.Select(t => new VoicePainter(s, t).Paint())))
        {
            Assert.InRange(voice.Peak, 0, 0.951f);
            levels.Add(10 * Math.Log10(voice.Channels[0].Average(sample => sample * sample)));
        }
        Assert.InRange(levels.Max() - levels.Min(), 0, 4);
    }

    private double Loudness(string sound)
    {
        using var reader = new WaveFileReader(mContent.Output($"Sounds/{sound}.wav"));
        double sum = 0;
        while (reader.ReadNextSampleFrame() is { } frame)
            sum += frame[0] * frame[0];
        return Math.Sqrt(sum / reader.SampleCount);
    }
}
