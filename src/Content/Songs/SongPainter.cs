namespace NightShift.Content;

/// <summary>Lets the band play a score, and mixes it.</summary>
public sealed class SongPainter(SongScore score, SongReader reader)
{
    private const float Loudness = 0.135f;

    // After this long into the repeated part nothing of what came before it can be heard any more.
    private const float TailSeconds = 4;
    private const float BlendSeconds = 0.03f;

    public int LoopStart { get; private set; }
    public int LoopEnd { get; private set; }

    /// <summary>
    /// The beginning, the repeated part, and a little of its repetition: the loop is cut where the echo of the end
    /// already lies under the new start.
    /// </summary>
    public Sound Paint(string name)
    {
        int first = reader.Length(score.First), repeated = reader.Length(score.Repeated);
        int tail = Math.Min(Sound.Frames(TailSeconds), repeated);
        LoopStart = first + tail;
        LoopEnd = first + repeated + tail;
        List<SongNote> notes = reader.Read(score.First, name + " first");
        foreach (SongNote note in reader.Read(score.Repeated, name))
        {
            notes.Add(note with { Start = note.Start + first });
            if (note.Start < tail)
                notes.Add(note with { Start = note.Start + first + repeated });
        }
        Sound mix = Mix(notes, LoopEnd);
        Finish(mix);
        Blend(mix);
        return mix;
    }

    private Sound Mix(List<SongNote> notes, int length)
    {
        Sound dry = new(2, length), room = new(2, length), echo = new(2, length);
        var played = new Dictionary<(Instrument, int, int, int), Sound>();
        foreach (SongNote note in notes)
        {
            // Equal notes are played once; the ear does not miss the finer shades.
            var key = (note.Player.Instrument, note.Note, (int)(note.Seconds * 50), (int)(note.Strength * 8));
            if (!played.TryGetValue(key, out Sound? sound))
                played[key] = sound = note.Player.Instrument(note.Note, note.Seconds, note.Strength);
            Add(sound, note, dry, room, echo);
        }
        AddEcho(echo, dry, room);
        AddRoom(room, dry);
        return dry;
    }

    private static void Add(Sound sound, SongNote note, Sound dry, Sound room, Sound echo)
    {
        SongPlayer player = note.Player;
        float level = player.Volume * (0.35f + 0.65f * note.Strength);
        int count = Math.Min(sound.Length, dry.Length - note.Start);
        for (int side = 0; side < 2; side++)
        {
            float gain = level * MathF.Cos((side == 0 ? 1 + player.Side : 1 - player.Side) * MathF.PI / 4) * 1.41f;
            float[] from = sound.Channels[Math.Min(side, sound.Channels.Length - 1)];
            float[] toDry = dry.Channels[side], toRoom = room.Channels[side], toEcho = echo.Channels[side];
            for (int i = 0; i < count; i++)
            {
                float sample = from[i] * gain;
                toDry[note.Start + i] += sample;
                toRoom[note.Start + i] += sample * player.Room;
                if (player.Echo > 0)
                    toEcho[note.Start + i] += sample * player.Echo;
            }
        }
    }

    /// <summary>Every three quarters of a beat, from one side to the other, each time darker.</summary>
    private void AddEcho(Sound echo, Sound dry, Sound room)
    {
        int delay = reader.BeatFrames * 3 / 4;
        float[] left = echo.Channels[0], right = echo.Channels[1];
        float softLeft = 0, softRight = 0;
        for (int i = delay; i < echo.Length; i++)
        {
            softLeft += (right[i - delay] - softLeft) * 0.35f;
            softRight += (left[i - delay] - softRight) * 0.35f;
            left[i] += softLeft * 0.5f;
            right[i] += softRight * 0.5f;
            dry.Channels[0][i] += softLeft;
            dry.Channels[1][i] += softRight;
            room.Channels[0][i] += softLeft * 0.2f;
            room.Channels[1][i] += softRight * 0.2f;
        }
    }

    private void AddRoom(Sound send, Sound dry)
    {
        var room = new Room(score.RoomSeconds, 1, 0.45f);
        for (int i = 0; i < dry.Length; i++)
        {
            (float left, float right) = room.Push(send.Channels[0][i], send.Channels[1][i]);
            dry.Channels[0][i] += left;
            dry.Channels[1][i] += right;
        }
    }

    /// <summary>One loudness for all songs; what sticks out is rounded off, never cut.</summary>
    private static void Finish(Sound mix)
    {
        double sum = 0;
        foreach (float[] channel in mix.Channels)
        {
            SweepFilter rumble = new(), bass = new(), air = new();
            rumble.Set(34);
            bass.Set(170, sharpness: 0.5f);
            air.Set(2400);
            for (int i = 0; i < channel.Length; i++)
            {
                rumble.Push(channel[i]);
                bass.Push(rumble.High);
                air.Push(rumble.High);
                // Bass and drums would else take up to half of the power, and boom under the voices.
                channel[i] = rumble.High - 0.6f * (bass.Low + bass.Band / 2) + 0.5f * air.High;
                sum += channel[i] * channel[i];
            }
        }
        mix.Scale(Loudness / (float)Math.Sqrt(sum / mix.Length / 2 + 1e-9));
        foreach (float[] channel in mix.Channels)
        {
            for (int i = 0; i < channel.Length; i++)
            {
                float level = Math.Abs(channel[i]);
                if (level > 0.55f)
                    channel[i] = MathF.Sign(channel[i]) * (0.55f + 0.33f * MathF.Tanh((level - 0.55f) / 0.33f));
            }
        }
    }

    /// <summary>The last moment before the jump back becomes the one before the place it jumps to.</summary>
    private void Blend(Sound mix)
    {
        int count = Sound.Frames(BlendSeconds);
        foreach (float[] channel in mix.Channels)
        {
            for (int i = 0; i < count; i++)
            {
                float part = (float)i / count;
                channel[LoopEnd - count + i] = channel[LoopEnd - count + i] * (1 - part) + channel[LoopStart - count + i] * part;
            }
        }
    }
}
