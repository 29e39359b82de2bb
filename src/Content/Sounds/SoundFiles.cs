namespace NightShift.Content;

/// <summary>Writes sounds: as they are, or packed to a tenth by the program ffmpeg.</summary>
public static class SoundFiles
{
    // Starting the program takes longer than packing a voice, and a command line has an end.
    private const int MostAtOnce = 24;

    public static void WritePlain(StepOutput output, string path, Sound sound)
    {
        using Stream target = output.Create(path + ".wav");
        sound.WriteWave(target);
    }

    /// <summary>Paths have no ending. Without an ffmpeg that can do it, the sounds are written as they are.</summary>
    public static void WritePacked(StepOutput output, IEnumerable<(string Path, Sound Sound)> sounds)
    {
        foreach ((string Path, Sound Sound)[] some in sounds.Chunk(MostAtOnce))
        {
            byte[][]? packed = Pack([.. some.Select(s => s.Sound)]);
            for (int i = 0; i < some.Length; i++)
            {
                if (packed is null)
                {
                    WritePlain(output, some[i].Path, some[i].Sound);
                    continue;
                }
                using Stream target = output.Create(some[i].Path + ".ogg");
                target.Write(packed[i]);
            }
        }
    }

    private static byte[][]? Pack(Sound[] sounds)
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("sounds");
        try
        {
            string[] files = [.. sounds.Select((_, i) => Path.Combine(folder.FullName, $"{i}"))];
            List<string> arguments = ["-hide_banner", "-loglevel", "error", "-nostdin"];
            for (int i = 0; i < sounds.Length; i++)
            {
                using Stream wave = File.Create(files[i] + ".wav");
                sounds[i].WriteWave(wave);
                arguments.AddRange("-i", files[i] + ".wav");
            }
            for (int i = 0; i < sounds.Length; i++)
                arguments.AddRange("-map", $"{i}", "-c:a", "libvorbis", "-q:a", "5", "-bitexact", files[i] + ".ogg");
            return Ffmpeg.Run(arguments) ? [.. files.Select(file => File.ReadAllBytes(file + ".ogg"))] : null;
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }
}
