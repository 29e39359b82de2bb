namespace NightShift.Content;

/// <summary>Packs sounds with the program ffmpeg, where it is installed.</summary>
public static class VorbisEncoder
{
    /// <summary>None when there is no ffmpeg, or one that cannot do it.</summary>
    public static byte[]? Encode(Sound sound)
    {
        string[] arguments =
        [
            "-hide_banner", "-loglevel", "error", "-f", "wav", "-i", "pipe:0",
            "-c:a", "libvorbis", "-q:a", "5", "-bitexact", "-f", "ogg", "pipe:1",
        ];
        using var wave = new MemoryStream();
        sound.WriteWave(wave);
        wave.Position = 0;
        using var packed = new MemoryStream();
        return Ffmpeg.Run(arguments, wave.CopyTo, packed) ? packed.ToArray() : null;
    }
}
