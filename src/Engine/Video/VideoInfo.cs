using System.Buffers.Binary;

namespace NightShift.Engine;

/// <summary>Length and size of an .mp4 file, read from its own header: no decoder is started for them.</summary>
public sealed record VideoInfo(double Duration, int Width, int Height)
{
    public static VideoInfo Read(string path)
    {
        using var file = File.OpenRead(path);
        var movie = FindBox(file, "moov", file.Length) ?? throw new InvalidDataException("not an mp4 video");
        return ReadMovie(file, movie);
    }

    private static VideoInfo ReadMovie(FileStream file, long end)
    {
        var start = file.Position;
        var header = ReadBox(file, "mvhd", end);
        var isLong = header[0] == 1;
        var scale = BinaryPrimitives.ReadUInt32BigEndian(header.AsSpan(isLong ? 20 : 12));
        var length = isLong
            ? BinaryPrimitives.ReadUInt64BigEndian(header.AsSpan(24))
            : BinaryPrimitives.ReadUInt32BigEndian(header.AsSpan(16));
        file.Position = start;
        while (FindBox(file, "trak", end) is { } trackEnd)
        {
            // The last eight bytes of a track's header are its size in 16.16; sound tracks have none.
            var track = ReadBox(file, "tkhd", trackEnd);
            var width = BinaryPrimitives.ReadInt32BigEndian(track.AsSpan(track.Length - 8)) >> 16;
            var height = BinaryPrimitives.ReadInt32BigEndian(track.AsSpan(track.Length - 4)) >> 16;
            if (width > 0 && height > 0 && scale > 0)
                return new VideoInfo((double)length / scale, width, height);
            file.Position = trackEnd;
        }
        throw new InvalidDataException("no pictures in it");
    }

    private static byte[] ReadBox(FileStream file, string type, long end)
    {
        var boxEnd = FindBox(file, type, end) ?? throw new InvalidDataException($"no {type} in it");
        var data = new byte[Math.Clamp(boxEnd - file.Position, 0, 4096)];
        file.ReadExactly(data);
        return data.Length >= 32 ? data : throw new InvalidDataException($"{type} is cut off");
    }

    /// <summary>Goes to the content of the next box of that type before the end; answers where the box ends.</summary>
    private static long? FindBox(FileStream file, string type, long end)
    {
        Span<byte> head = stackalloc byte[16];
        while (file.Position + 8 <= end)
        {
            var start = file.Position;
            file.ReadExactly(head[..8]);
            long size = BinaryPrimitives.ReadUInt32BigEndian(head);
            var matches = true;
            for (var i = 0; i < 4; i++)
                matches &= head[4 + i] == type[i];
            if (size == 1)
            {
                file.ReadExactly(head[8..]);
                size = BinaryPrimitives.ReadInt64BigEndian(head[8..]);
            }
            var boxEnd = size == 0 ? end : start + size;
            if (boxEnd <= start || boxEnd > end)
                return null;
            if (matches)
                return boxEnd;
            file.Position = boxEnd;
        }
        return null;
    }
}
