using System.IO.Compression;

namespace NightShift.Engine;

/// <summary>The pictures of a film, one after the other. The file holds of each only what has changed; see docs/sound.md.</summary>
internal sealed class ReelReader : IDisposable
{
    private readonly BinaryReader mRuns;

    public ReelReader(string path, VideoInfo info)
    {
        var file = File.OpenRead(path);
        file.Position = VideoInfo.Bytes;
        mRuns = new BinaryReader(new BufferedStream(new BrotliStream(file, CompressionMode.Decompress), 1 << 16));
        Pixels = new byte[info.Width * info.Height * 4];
    }

    public byte[] Pixels { get; }

    /// <summary>Throws when the file is damaged.</summary>
    public void Advance()
    {
        for (var rest = Pixels.AsSpan(); !rest.IsEmpty;)
        {
            rest = rest[(mRuns.Read7BitEncodedInt() * 4)..];
            var changed = mRuns.Read7BitEncodedInt() * 4;
            mRuns.BaseStream.ReadExactly(rest[..changed]);
            rest = rest[changed..];
        }
    }

    public void Dispose() => mRuns.Dispose();
}
