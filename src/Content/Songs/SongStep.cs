/*
 * Paints a score into a sound, packs it under Songs/ and writes a small text with the packed
 * file's name and the loop points; when Read gives no score, it writes nothing itself.
 */
namespace NightShift.Content;

/// <summary>Plays one score into a sound file, and writes beside it where the song repeats.</summary>
public sealed class SongStep(string name, string file) : IContentStep
{
    public string Name => name;
    public int Version => 6;
    public IReadOnlyList<string> Inputs { get; } = [file];

    public void Build(StepOutput output)
    {
        if (SongScore.Read(file, output) is not { } score)
            return;
        string song = Path.GetFileNameWithoutExtension(file);
        var painter = new SongPainter(score, new SongReader(score, file));
        Sound sound = painter.Paint(song);
        SoundFiles.WritePacked(output, [($"Songs/{song}", sound)]);
        // The packed file is the last of output.Files only until something else is added, so this
        // has to follow WritePacked.
        string written = Path.GetFileName(output.Files[^1]);
        output.Write($"Songs/{song}.song", $"file={written}\nloopStart={painter.LoopStart}\nloopEnd={painter.LoopEnd}\n");
    }
}
