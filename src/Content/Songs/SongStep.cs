namespace NightShift.Content;

/// <summary>Plays one score into a sound file, and writes beside it where the song repeats.</summary>
public sealed class SongStep(string name, string file) : IContentStep
{
    public string Name => name;
    public int Version => 4;
    public IReadOnlyList<string> Inputs { get; } = [file];

    public void Build(StepOutput output)
    {
        if (SongScore.Read(file, output) is not { } score)
            return;
        string song = Path.GetFileNameWithoutExtension(file);
        var painter = new SongPainter(score, new SongReader(score, file));
        Sound sound = painter.Paint(song);
        byte[]? packed = VorbisEncoder.Encode(sound);
        string ending = packed is null ? ".wav" : ".ogg";
        using (Stream target = output.Create($"Songs/{song}{ending}"))
        {
            if (packed is null)
                sound.WriteWave(target);
            else
                target.Write(packed);
        }
        output.Write($"Songs/{song}.song", $"file={song}{ending}\nloopStart={painter.LoopStart}\nloopEnd={painter.LoopEnd}\n");
    }
}
